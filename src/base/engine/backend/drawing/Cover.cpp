/*
 * Covers a render target with a material, using a separate scene that holds just a screen-sized
 * rectangle and a camera.
 */
#include "base/engine/backend/drawing/Cover.h"

#include <OgreCamera.h>
#include <OgreRectangle2D.h>
#include <OgreRenderTarget.h>
#include <OgreRoot.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreViewport.h>

namespace tolvex {

Cover::Cover(Ogre::Root& root)
    : scene(*root.createSceneManager()),
      camera(scene.createCamera("cover")),
      square(std::make_unique<Ogre::Rectangle2D>(true)) {
    square->setCorners(-1, 1, 1, -1);
    // Keeps the rectangle from being culled, wherever the camera is.
    square->setBoundingBox(Ogre::AxisAlignedBox::BOX_INFINITE);
    square->setCastShadows(false);
    scene.getRootSceneNode()->attachObject(square.get());
    scene.getRootSceneNode()->createChildSceneNode()->attachObject(camera);
}

Cover::~Cover() {
    scene.getRootSceneNode()->detachObject(square.get());
}

Ogre::Viewport* Cover::AddTo(Ogre::RenderTarget& target, const Ogre::MaterialPtr& surface) {
    // There is one square for all viewports, so the latest surface applies to each of them.
    square->setMaterial(surface);
    // The library rejects a second viewport with the same z order, so 0 must be free.
    Ogre::Viewport& viewport = *target.addViewport(camera, 0);
    viewport.setClearEveryFrame(false);
    viewport.setOverlaysEnabled(false);
    viewport.setSkiesEnabled(false);
    viewport.setShadowsEnabled(false);
    return &viewport;
}

}
