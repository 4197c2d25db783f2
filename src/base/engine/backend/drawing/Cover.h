#pragma once

#include <OgreMaterial.h>
#include <memory>

namespace Ogre {
class Camera;
class Rectangle2D;
class RenderTarget;
class Root;
class SceneManager;
class Viewport;
}

namespace tolvex {

// Fills a whole render target with one material.
class Cover {
public:
    explicit Cover(Ogre::Root& root);
    ~Cover();
    Cover(const Cover&) = delete;
    Cover& operator=(const Cover&) = delete;

    // Everything rendered there next covers it.
    Ogre::Viewport* AddTo(Ogre::RenderTarget& target, const Ogre::MaterialPtr& surface);

private:
    Ogre::SceneManager& scene; // separate, so that the game's cameras don't see it
    Ogre::Camera* camera;
    std::unique_ptr<Ogre::Rectangle2D> square;
};

}
