// For draw calls without text, which is the slowest part: software rendering computes all branches for each pixel.
#define WITHOUT_TEXT
#include "Widgets"
