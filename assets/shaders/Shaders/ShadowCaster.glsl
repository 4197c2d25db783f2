#ifdef VERTEX

#include "Corner"

uniform mat4 viewproj_matrix;

void main() {
    gl_Position = viewproj_matrix * InWorld();
}

#else

void main() {}

#endif
