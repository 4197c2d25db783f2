#pragma once

#include "base/engine/Texture.h"

namespace tolvex {

// What cameras draw into a picture instead of the window. Without a window it stays empty.
class RenderTexture : public Texture {
public:
    static constexpr int likeWindow = -1; // what is drawn each frame costs a processor too much with more
    // With more samples for each pixel edges are smoother.
    RenderTexture(int width, int height, int samples = 4, Detail detail = Detail::Flat)
        : Texture(width, height, detail), samples(samples) {}

    int Samples() const { return samples; }

    // Its cameras draw each frame, or only when they are told to with Camera::Render.
    bool everyFrame = true;

    // Reads the pixels back from the graphics device.
    Pixels Read() const override;

private:
    int samples;
};

}
