#pragma once

#include "base/engine/Stage.h"
#include "base/engine/backend/drawing/Backdrop.h"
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
    void Paint(const std::shared_ptr<RenderTexture>& target, const std::shared_ptr<Material>& look) override;

private:
    struct Library;

    void Update(Shaders::Detail detail);
    void UpdateSurroundings(LayerMask seen);
    std::vector<View*> ViewsOf(const RenderTexture* target) const;
    Ogre::RenderTarget& TargetOf(const std::shared_ptr<const Texture>& texture);
    // The cover lies below all. The first views, as many as told, leave it there.
    void Draw(Ogre::RenderTarget& target, std::span<View* const> views, const Ogre::ColourValue& background,
              const Ogre::MaterialPtr& cover = {}, std::size_t overCover = 0);
    void DrawScreen(Ogre::RenderTarget& screen);
    // False while the views or lamps change, as then nothing drawn earlier is of use.
    bool DrawOverBackdrop(Ogre::RenderTarget& screen, std::span<View* const> views, std::size_t world);
    void DrawBackdrop(std::span<View* const> world);
    Fingerprint Scenery(std::span<View* const> world) const;
    enum class Part : std::uint8_t { All, Still, Moving };
    void ShowOnly(Part part);
    void DrawTextures();
    void FinishFrame(float seconds);

    // The library ends last.
    std::unique_ptr<Library> library;
    std::unique_ptr<Pictures> pictures;
    std::unique_ptr<Surfaces> surfaces;
    std::unique_ptr<Enlarger> enlarger;
    std::unique_ptr<Backdrop> backdrop;
    // Something as it was in the last frame, and for how many frames before.
    struct Settling {
        Fingerprint state;
        int frames = 0;
    };
    Settling scenery; // the views, the lamps and the air
    Settling furniture;
    std::shared_ptr<Material> shadowCaster = std::make_shared<Material>("ShadowCaster");
    DeviceMeshes meshes;
    std::shared_ptr<RenderTexture> scratch;
    std::map<const Component*, std::unique_ptr<Body>> bodies;
    std::map<const Component*, std::unique_ptr<Cloud>> clouds;
    std::map<const Component*, std::unique_ptr<Lamp>> lamps;
    std::map<const Component*, std::unique_ptr<View>> views;
};

}
