// Fills the whole target with a picture and the depths of its dots.
#ifdef VERTEX

in vec4 vertex;
in vec2 uv0;

uniform mat4 viewproj_matrix;

out vec2 uv;

void main() {
    uv = uv0;
    gl_Position = viewproj_matrix * vertex;
}

#else

in vec2 uv;

uniform sampler2D colors;
uniform sampler2D depths;

out vec4 fragment;

void main() {
    fragment = vec4(texture(colors, uv).rgb, 1.0);
    gl_FragDepth = texture(depths, uv).r;
}

#endif
