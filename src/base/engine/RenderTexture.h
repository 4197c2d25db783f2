#pragma once

#include "base/engine/Texture.h"

namespace tolvex {

// A texture that cameras render into. Without a window, it stays empty.
class RenderTexture : public Texture {
public:
    // The window's number of samples. More would be too slow for software rendering in each frame.
    static constexpr int likeWindow = -1;
    // More samples per pixel give smoother edges.
    RenderTexture(int width, int height, int samples = 4, Detail detail = Detail::Flat)
        : Texture(width, height, detail), samples(samples) {}

    int Samples() const { return samples; }

    // If false, its cameras only render when Camera::Render is called.
    bool everyFrame = true;

    // Reads the pixels back from the GPU.
    Pixels Read() const override;

private:
    int samples;
};

}
