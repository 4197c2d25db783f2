#pragma once

#include "base/engine/Texture.h"

#include <vector>

namespace tolvex {

class Camera;
class Light;
class Material;
class Renderer;
class RenderTexture;
class Surroundings;

// What the back end can do at once, while the game waits.
class GraphicsDevice {
public:
    virtual void Render(Camera& camera) = 0;
    virtual Pixels Read(const RenderTexture& texture) = 0;
    // Fills a picture with what a material makes of its own pictures.
    virtual void Paint(const std::shared_ptr<RenderTexture>& target, const std::shared_ptr<Material>& look) = 0;

protected:
    ~GraphicsDevice() = default;
};

// All that is in view now, for the back end to draw. The components enter and leave by themselves.
class Stage {
public:
    static Stage& Get();

    std::vector<Camera*> cameras;
    std::vector<Light*> lights;
    std::vector<Renderer*> renderers;
    std::vector<Surroundings*> surroundings;

    // Of the shorter side of the drawn world, whose picture then fills the window; 0: the window's.
    int renderHeight = 0;
    // Of pictures that are drawn for widgets, for each dot that they cover.
    float pictureScale = 1;
    // Whether those cast shadows who move. If not, they have a soft spot below them, and what stands still is drawn only
    // once, with its shadows, as long as the cameras rest.
    bool dynamicShadows = true;
    // For machines that draw with their processor: all that is drawn each frame is made of less, and lit at its corners.
    bool plain = false;
    // The same only for what stands still, while the cameras move.
    bool plainScenery = false;

    // Null without a window.
    GraphicsDevice* device = nullptr;
};

}
