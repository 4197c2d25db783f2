// Covers the whole target; `uv` is the position of each pixel.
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
out vec4 fragment;

#endif
