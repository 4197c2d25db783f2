#pragma once

#include "base/engine/Stage.h"
#include "base/engine/backend/drawing/Body.h"
#include "base/engine/backend/drawing/Cloud.h"
#include "base/engine/backend/drawing/Enlarger.h"
#include "base/engine/backend/drawing/Lamp.h"
#include "base/engine/backend/drawing/View.h"

#include <map>
#include <memory>
#include <span>

namespace tolvex {

// Draws what stands on the stage, into a window that is there already.
class Drawing final : public GraphicsDevice {
public:
    // With more samples for each pixel edges are smoother.
    Drawing(std::uintptr_t window, int width, int height, int samples);
    ~Drawing();
    Drawing(const Drawing&) = delete;
    Drawing& operator=(const Drawing&) = delete;

    void Resize(int width, int height);
    void DrawFrame(float seconds);
    // For a window that nobody sees: what moves by itself goes on moving.
    void PassFrame(float seconds);
    // What the window would show, in the size that the game believes it to have.
    Pixels Shoot();
    std::string DeviceName() const;

    void Render(Camera& camera) override;
    Pixels Read(const RenderTexture& texture) override;

private:
    struct Library;

    void Update();
    void UpdateSurroundings();
    std::vector<View*> ViewsOf(const RenderTexture* target) const;
    Ogre::RenderTarget& TargetOf(const std::shared_ptr<const Texture>& texture);
    void Draw(Ogre::RenderTarget& target, std::span<View* const> views, const Ogre::ColourValue& background,
              bool overEnlarged = false);
    void DrawScreen(Ogre::RenderTarget& screen);
    void DrawTextures();
    void FinishFrame(float seconds);

    // The library ends last.
    std::unique_ptr<Library> library;
    std::unique_ptr<Pictures> pictures;
    std::unique_ptr<Surfaces> surfaces;
    std::unique_ptr<Enlarger> enlarger;
    std::shared_ptr<Material> shadowCaster = std::make_shared<Material>("ShadowCaster");
    DeviceMeshes meshes;
    std::map<const Component*, std::unique_ptr<Body>> bodies;
    std::map<const Component*, std::unique_ptr<Cloud>> clouds;
    std::map<const Component*, std::unique_ptr<Lamp>> lamps;
    std::map<const Component*, std::unique_ptr<View>> views;
};

}
