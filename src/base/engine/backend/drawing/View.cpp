/*
 * Mirrors a game camera in the Ogre scene. Update copies its position, projection and widgets, one
 * AddTo turns the result into a viewport, and the fingerprint methods report the state by which a
 * caller can tell whether the picture has changed. Update has to come before rendering, since the
 * constructor only creates the camera and its node.
 */
#include "base/engine/backend/drawing/View.h"

#include "base/engine/SceneObject.h"
#include "base/engine/backend/drawing/Convert.h"

#include <OgreCamera.h>
#include <OgreRenderTarget.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreViewport.h>

namespace tolvex {

View::View(const Camera& owner, Ogre::SceneManager& scene)
    : owner(&owner), scene(scene), node(scene.getRootSceneNode()->createChildSceneNode()) {
    camera = scene.createCamera("camera " + std::to_string(reinterpret_cast<std::uintptr_t>(this)));
    node->attachObject(camera);
}

View::~View() {
    // The layer keeps a reference to the camera, so it has to go first.
    widgets.reset();
    scene.destroyCamera(camera);
    scene.destroySceneNode(node);
}

void View::Update(Surfaces& surfaces) {
    node->setPosition(ToOgre(owner->Object().Position()));
    node->setOrientation(ToOgre(owner->Object().Rotation()));
    camera->setNearClipDistance(owner->nearest);
    camera->setFarClipDistance(owner->farthest);
    const Rect area = owner->PixelArea();
    // The lower limit avoids a division by zero for an area without height.
    camera->setAspectRatio(area.width / std::max(area.height, 1.F));
    if (owner->orthographic) {
        camera->setProjectionType(Ogre::PT_ORTHOGRAPHIC);
        // The camera's size is half the visible height: 5 shows 10 units.
        camera->setOrthoWindowHeight(owner->size * 2);
    } else {
        camera->setProjectionType(Ogre::PT_PERSPECTIVE);
        camera->setFOVy(Ogre::Degree(owner->fieldOfView));
    }

    if (!owner->widgets) {
        widgets.reset();
        return;
    }
    if (!widgets) widgets = std::make_unique<WidgetLayer>(scene, *camera);
    widgets->Update(*owner->widgets, surfaces, owner->layers);
}

void View::AddTo(Fingerprint& sum) const {
    const Camera& seen = *owner;
    // A camera setting that affects the picture must be added here, or a change to it goes
    // unnoticed.
    sum.Add(&seen);
    sum.Add(seen.Object().Position());
    sum.Add(seen.Object().Rotation());
    sum.Add(std::array{seen.size, seen.fieldOfView, seen.nearest, seen.farthest});
    sum.Add(std::array{static_cast<int>(seen.orthographic), static_cast<int>(seen.clear), seen.depth});
    sum.Add(seen.viewport);
    sum.Add(seen.background);
    sum.Add(static_cast<LayerMask>(seen.layers));
}

void View::AddWidgetsTo(Fingerprint& sum) const {
    if (widgets) widgets->AddTo(sum);
}

Ogre::Viewport* View::AddTo(Ogre::RenderTarget& target, int order, RenderOptions options) {
    const Rect& place = owner->viewport;
    // The library counts from the upper edge: an area whose top is at 0.25 starts at 0.75.
    Ogre::Viewport& viewport = *target.addViewport(camera, order, place.x, 1 - place.Top(), place.width, place.height);
    viewport.setVisibilityMask(owner->layers);
    viewport.setOverlaysEnabled(false);
    viewport.setSkiesEnabled(false);
    viewport.setShadowsEnabled(options.shadows && !owner->orthographic);
    const Color ground = owner->background;
    // Multiplied by alpha, like the colours that the surfaces blend: (1, 0.5, 0, 0.5) becomes
    // (0.5, 0.25, 0, 0.5).
    viewport.setBackgroundColour(
        ToOgre(Color{ground.r * ground.a, ground.g * ground.a, ground.b * ground.a, ground.a}));
    viewport.setClearEveryFrame(options.clears && owner->clear != CameraClear::Nothing,
                                owner->clear == CameraClear::Depth ? Ogre::FBT_DEPTH
                                                                   : Ogre::FBT_COLOUR | Ogre::FBT_DEPTH);
    return &viewport;
}

}
