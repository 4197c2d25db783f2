#pragma once

#include "base/engine/Material.h"

#include <OgreMaterial.h>
#include <memory>

namespace Ogre {
class Camera;
class Rectangle2D;
class RenderTarget;
class Root;
class SceneManager;
}

namespace tolvex {

class RenderTexture;

// Holds a picture that is smaller than the window, and fills the window with it.
class Enlarger {
public:
    // With as many samples for each of its pixels as the window has.
    Enlarger(Ogre::Root& root, int samples);
    ~Enlarger();
    Enlarger(const Enlarger&) = delete;
    Enlarger& operator=(const Enlarger&) = delete;

    const std::shared_ptr<RenderTexture>& Picture(int width, int height);
    const std::shared_ptr<Material>& Look() const { return look; }
    // Below all else that is drawn next.
    void AddTo(Ogre::RenderTarget& target, const Ogre::MaterialPtr& surface);

private:
    Ogre::SceneManager& scene; // of its own, so that no camera of the game sees it
    Ogre::Camera* camera;
    int samples;
    std::unique_ptr<Ogre::Rectangle2D> cover;
    std::shared_ptr<RenderTexture> picture;
    std::shared_ptr<Material> look = std::make_shared<Material>("Enlarged");
};

}
