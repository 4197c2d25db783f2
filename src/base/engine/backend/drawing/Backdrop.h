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

// A picture of all that stands still before cameras at rest, with how far away each dot is. Each frame begins with it,
// and only what moves is drawn anew.
class Backdrop {
public:
    explicit Backdrop(int samples) : samples(samples) {}
    ~Backdrop();
    Backdrop(const Backdrop&) = delete;
    Backdrop& operator=(const Backdrop&) = delete;

    // Once for each frame. Useless: the views or lamps change, and nothing that was drawn earlier is right.
    enum class State : std::uint8_t { Useless, Outdated, Right };
    State Compare(const Cast& cast, std::span<View* const> seen, const Ogre::RenderTarget& screen);

    // Begins it anew with what is still now. Both are to be filled with that.
    void Begin(const Cast& cast);
    Ogre::RenderTarget& Colors() const;
    Ogre::RenderTarget& Depths() const;

    // Fills a target with both.
    const Ogre::MaterialPtr& Surface(Surfaces& surfaces) const;

private:
    void Forget();

    int samples;
    Ogre::uint32 width = 0; // as wanted now
    Ogre::uint32 height = 0;
    Settling scenery; // the views, the lamps and the air
    Settling still;   // that, and all that stands still
    Fingerprint shown;
    Ogre::TexturePtr colors;
    Ogre::TexturePtr depths;
    std::shared_ptr<Material> look = std::make_shared<Material>("Backdrop");
};

}
