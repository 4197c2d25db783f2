#pragma once

#include "base/engine/Stage.h"
#include "base/engine/backend/drawing/Backdrop.h"
#include "base/engine/backend/drawing/Cast.h"
#include "base/engine/backend/drawing/Cover.h"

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
    // What lies below the first views, as many as told; they leave it there.
    struct Ground {
        Ogre::MaterialPtr surface;
        std::size_t views;
    };

    // Draws what stands still in blocks if that is quicker here.
    void Update();
    void Update(Shaders::Detail detail, bool mayJoin);
    // With what and in which light a camera sees.
    void Enter(const Camera& camera);
    Ogre::RenderTarget& TargetOf(const std::shared_ptr<const Texture>& texture);
    void Draw(Ogre::RenderTarget& target, std::span<View* const> views, const Ogre::ColourValue& background,
              const Ground& ground = {});
    void DrawTextures();
    // A single picture may take as long as one of cameras at rest.
    enum class Pace : bool { Live, Patient };
    void DrawScreen(Ogre::RenderTarget& screen, Pace pace);
    // False while it would have to be drawn anew each time.
    bool DrawOverBackdrop(Ogre::RenderTarget& screen, std::span<View* const> views, std::size_t world, Pace pace);
    void DrawBackdrop(std::span<View* const> world);
    void FinishFrame(float seconds);

    // The library ends last.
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
    std::shared_ptr<RenderTexture> scratch;
};

}
