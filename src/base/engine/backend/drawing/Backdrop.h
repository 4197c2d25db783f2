#pragma once

#include "base/engine/Material.h"
#include "base/engine/backend/drawing/Fingerprint.h"

#include <OgreMaterial.h>
#include <OgreTexture.h>
#include <memory>

namespace Ogre {
class RenderTarget;
}

namespace tolvex {

class Surfaces;

// A picture of all that stands still before a camera that stands still, with how far away each dot is. Each frame begins
// with it, and only what moves is drawn anew.
class Backdrop {
public:
    explicit Backdrop(int samples) : samples(samples) {}
    ~Backdrop();
    Backdrop(const Backdrop&) = delete;
    Backdrop& operator=(const Backdrop&) = delete;

    // Whether it shows what has this fingerprint, in this size.
    bool Shows(const Fingerprint& what, int width, int height) const;
    void Begin(const Fingerprint& what, int width, int height);
    Ogre::RenderTarget& Colors() const;
    Ogre::RenderTarget& Depths() const;
    // Fills a target with both.
    const Ogre::MaterialPtr& Surface(Surfaces& surfaces) const;

private:
    void Forget();

    int samples;
    Fingerprint shown;
    Ogre::TexturePtr colors;
    Ogre::TexturePtr depths;
    std::shared_ptr<Material> look = std::make_shared<Material>("Backdrop");
};

}
