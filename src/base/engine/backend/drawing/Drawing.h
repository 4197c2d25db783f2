#pragma once

#include "base/engine/Stage.h"
#include "base/engine/backend/drawing/Backdrop.h"
#include "base/engine/backend/drawing/Cast.h"
#include "base/engine/backend/drawing/Cover.h"
#include "base/engine/backend/drawing/Underlay.h"

#include <deque>
#include <map>
#include <memory>
#include <optional>
#include <span>

namespace tolvex {

// Renders all visible objects into an existing window.
class Drawing final : public GraphicsDevice {
public:
    // More samples per pixel give smoother edges.
    Drawing(std::uintptr_t window, int width, int height, int samples);
    ~Drawing();
    Drawing(const Drawing&) = delete;
    Drawing& operator=(const Drawing&) = delete;

    void Resize(int width, int height);
    // Draws the window again, even if nothing in it changes.
    void Invalidate();
    // Draws the window only if something in it has changed. With an end, the window keeps its old picture while new
    // textures need more time, and the next frame continues.
    void DrawFrame(float seconds, std::optional<Budget::Clock::time_point> end = std::nullopt);
    // For a hidden window: continues animations without rendering.
    void PassFrame(float seconds);
    // A screenshot in the window size known to the game.
    Pixels Shoot();
    std::string DeviceName() const;

    void Render(Camera& camera) override;
    Pixels Read(const RenderTexture& texture) override;
    // Takes effect before anything else is drawn.
    void Paint(const std::shared_ptr<RenderTexture>& target, const std::shared_ptr<Material>& look) override;
    bool IsPreparing() const override { return late.has_value(); }

private:
    struct Library;
    // An image behind the first views, whose number is given; they don't clear it.
    struct Ground {
        Ogre::MaterialPtr surface;
        std::size_t views;
        WindowCopy* copy; // replaces the image from the second drawing on; may be null
    };
    // The content of a texture's views at its last drawing, and the state of the texture after it.
    struct Drawn {
        std::vector<Fingerprint> views;
        std::size_t state;

        friend bool operator==(const Drawn&, const Drawn&) = default;
    };

    struct Painting {
        std::shared_ptr<RenderTexture> target;
        std::shared_ptr<Material> look;
    };
    void PaintNow(const Painting& painting);
    void FinishPaintings();
    // False if something is left over.
    bool Prepare(Budget::Clock::time_point end);
    bool PrepareBuffers(Budget& budget);
    bool PrepareBackdrop(Budget& budget);

    // Renders static objects as blocks if that is faster.
    void Update();
    void Update(Shaders::Detail detail, bool mayJoin);
    // Selects the objects and the surroundings for a camera.
    void Enter(const Camera& camera);
    Ogre::RenderTarget& TargetOf(const std::shared_ptr<const Texture>& texture);
    void Draw(Ogre::RenderTarget& target, std::span<View* const> views, const Ogre::ColourValue& background,
              const Ground& ground = {}, Underlay* underlay = nullptr);
    // Draws only the textures that have changed.
    void DrawTextures();
    // Whether the window must be redrawn because its picture is outdated.
    bool IsOutdated();
    // Patient: for single pictures, which can use the full quality of resting cameras.
    enum class Pace : bool { Live, Patient };
    void DrawScreen(Ogre::RenderTarget& screen, Pace pace);
    // False if the backdrop would have to be rendered in each frame.
    bool DrawOverBackdrop(Ogre::RenderTarget& screen, std::span<View* const> views, std::size_t world, Pace pace);
    void DrawBackdrop(std::span<View* const> world);
    void FinishFrame(float seconds);
    void ForgetUnused(float seconds);

    // The library must be destroyed last.
    std::unique_ptr<Library> library;
    std::unique_ptr<Pictures> pictures;
    std::unique_ptr<Surfaces> surfaces;
    std::unique_ptr<Cover> cover;
    std::unique_ptr<Backdrop> backdrop;
    std::unique_ptr<Cast> cast;
    Shaders::Detail detail = Shaders::Detail::Full;
    std::shared_ptr<Material> shadowCaster = std::make_shared<Material>("ShadowCaster");
    std::shared_ptr<RenderTexture> smallWorld;
    std::shared_ptr<Material> enlarged = std::make_shared<Material>("Enlarged");
    std::deque<Painting> paintings;
    std::map<Ogre::ResourceHandle, Drawn> drawnTextures;
    // Since when the window has kept an old picture.
    std::optional<Budget::Clock::time_point> late;
    Settling shown;
    bool isExposed = true;
    bool hasShadows = false; // whether the texture for shadows exists
    // Null with multisampling: copies can't replace such pixels.
    std::unique_ptr<Underlay> underlay;
    std::unique_ptr<WindowCopy> backdropCopy;
};

}
