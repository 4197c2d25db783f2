// Fills the whole target with one picture.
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

uniform sampler2D _MainTex;

out vec4 fragment;

void main() {
    fragment = vec4(texture(_MainTex, uv).rgb, 1.0);
}

#endif
