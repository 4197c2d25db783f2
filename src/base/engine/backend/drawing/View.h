#pragma once

#include "base/engine/Camera.h"
#include "base/engine/backend/drawing/Fingerprint.h"
#include "base/engine/backend/drawing/WidgetLayer.h"

#include <memory>

namespace Ogre {
class RenderTarget;
class Viewport;
}

namespace tolvex {

// The library's counterpart of a camera.
class View {
public:
    View(const Camera& owner, Ogre::SceneManager& scene);
    ~View();
    View(const View&) = delete;
    View& operator=(const View&) = delete;

    void Update(Surfaces& surfaces);
    struct RenderOptions {
        bool clears = true; // as set by the camera; otherwise renders over the existing content
        bool shadows = true;
    };
    // Adds this view to the next rendering of a target.
    Ogre::Viewport* AddTo(Ogre::RenderTarget& target, int order, RenderOptions options);
    // Adds the camera, and the widgets that it shows.
    void AddTo(Fingerprint& sum) const;
    void AddWidgetsTo(Fingerprint& sum) const;
    const Ref<const Camera>& Owner() const { return owner; }
    bool ShowsWidgets() const { return widgets != nullptr; }

    // Everything that it shows, set by Cast::Watch.
    Settling content;
    bool showsObjects = false;

private:
    Ref<const Camera> owner;
    Ogre::SceneManager& scene;
    Ogre::SceneNode* node;
    Ogre::Camera* camera;
    std::unique_ptr<WidgetLayer> widgets;
};

}
