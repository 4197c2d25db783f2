#pragma once

#include "base/engine/Material.h"
#include "base/engine/backend/drawing/Cast.h"

#include <OgreTexture.h>
#include <memory>
#include <span>

namespace Ogre {
class RenderTarget;
}

namespace tolvex {

// A cached picture of all static objects with their depth, used while the cameras don't move. Each frame starts with
// it, and only moving objects are rendered.
class Backdrop {
public:
    explicit Backdrop(int samples) : samples(samples) {}
    ~Backdrop();
    Backdrop(const Backdrop&) = delete;
    Backdrop& operator=(const Backdrop&) = delete;

    // Allocates the picture, which takes long.
    void Resize(Ogre::uint32 width, Ogre::uint32 height);
    bool HasSize(Ogre::uint32 width, Ogre::uint32 height) const;
    // Call once per frame. Useless: the cameras or lights are changing, so the picture is invalid.
    enum class State : std::uint8_t { Useless, Outdated, Right };
    State Compare(const Cast& cast, std::span<View* const> seen, const Ogre::RenderTarget& screen);

    // Starts a new picture of all objects that are static now. The caller must render them into both targets.
    void Begin(const Cast& cast);
    Ogre::RenderTarget& Colors() const;
    Ogre::RenderTarget& Depths() const;

    // A material that copies colours and depth into a target.
    const Ogre::MaterialPtr& Surface(Surfaces& surfaces) const;

private:
    void Forget();

    int samples;
    Ogre::uint32 width = 0; // required now
    Ogre::uint32 height = 0;
    Settling scenery; // cameras, lights and fog
    Settling still;   // the same and all static objects
    Fingerprint shown;
    Ogre::TexturePtr colors;
    Ogre::TexturePtr depths;
    std::shared_ptr<Material> look = std::make_shared<Material>("Backdrop");
};

}
