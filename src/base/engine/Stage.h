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

// Functions that the rendering backend runs immediately while the game waits.
class GraphicsDevice {
public:
    virtual void Render(Camera& camera) = 0;
    virtual Pixels Read(const RenderTexture& texture) = 0;
    // Renders a material with its own textures into `target`.
    virtual void Paint(const std::shared_ptr<RenderTexture>& target, const std::shared_ptr<Material>& look) = 0;
    // Whether new textures or meshes need more frames. Rendering with them now would take long.
    virtual bool IsPreparing() const = 0;

protected:
    ~GraphicsDevice() = default;
};

// All visible components, for the rendering backend. They register and unregister themselves.
class Stage {
public:
    static Stage& Get();

    std::vector<Camera*> cameras;
    std::vector<Light*> lights;
    std::vector<Renderer*> renderers;
    std::vector<Surroundings*> surroundings;

    // Render height of the 3D world in pixels along the window's shorter side, scaled up to the window; 0: window size.
    int renderHeight = 0;
    // Resolution of pictures rendered for widgets, relative to the pixels that they cover.
    float pictureScale = 1;
    // Whether moving objects cast shadows. If not, they get a soft spot below them, and static objects are rendered
    // only once, including shadows, while the cameras don't move.
    bool dynamicShadows = true;
    // For software rendering: uses simpler models and per-vertex lighting for everything rendered in each frame.
    bool plain = false;
    // The same, but only for static objects while the cameras move.
    bool plainScenery = false;
    bool NeedsCoarseMeshes() const { return plain || plainScenery; }

    // Whether to draw rarely while another window has the focus. Off for fights, which players watch beside other
    // windows.
    bool restsWithoutFocus = true;

    // Null without a window.
    GraphicsDevice* device = nullptr;
    bool IsPreparing() const { return device && device->IsPreparing(); }
};

}
