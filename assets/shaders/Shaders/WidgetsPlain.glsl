// For draw calls without text. Text is the slowest part, and software rendering runs all branches for each pixel.
#define WITHOUT_TEXT
#include "Widgets"
