/*
 * Reads pixels through the stage's graphics device, or without one creates Pixels of the same
 * size.
 */
#include "base/engine/RenderTexture.h"

#include "base/engine/Stage.h"

namespace tolvex {

Pixels RenderTexture::Read() const {
    GraphicsDevice* device = Stage::Get().device;
    return device ? device->Read(*this) : Pixels(Width(), Height());
}

}
