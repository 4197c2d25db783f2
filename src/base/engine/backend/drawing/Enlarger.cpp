/*
 * Fills a render target with a picture through a separate OGRE scene of one rectangle and one
 * camera: Picture supplies the texture to draw into and passes each new one to the look, and AddTo
 * shows the rectangle with a given material.
 */
#include "base/engine/backend/drawing/Enlarger.h"

#include "base/engine/RenderTexture.h"

#include <OgreCamera.h>
#include <OgreRectangle2D.h>
#include <OgreRenderTarget.h>
#include <OgreRoot.h>
#include <OgreSceneManager.h>
#include <OgreSceneNode.h>
#include <OgreViewport.h>

namespace tolvex {

Enlarger::Enlarger(Ogre::Root& root, int samples)
    : scene(*root.createSceneManager()),
      camera(scene.createCamera("enlarger")),
      samples(samples),
      cover(std::make_unique<Ogre::Rectangle2D>(true)) {
    cover->setCorners(-1, 1, 1, -1);
    // An infinite box keeps the rectangle from being culled.
    cover->setBoundingBox(Ogre::AxisAlignedBox::BOX_INFINITE);
    cover->setCastShadows(false);
    scene.getRootSceneNode()->attachObject(cover.get());
    scene.getRootSceneNode()->createChildSceneNode()->attachObject(camera);
}

Enlarger::~Enlarger() {
    scene.getRootSceneNode()->detachObject(cover.get());
}

const std::shared_ptr<RenderTexture>& Enlarger::Picture(int width, int height) {
    if (!picture || picture->Width() != width || picture->Height() != height) {
        picture = std::make_shared<RenderTexture>(width, height, samples);
        look->SetTexture("_MainTex", picture);
    }
    return picture;
}

void Enlarger::AddTo(Ogre::RenderTarget& target, const Ogre::MaterialPtr& surface) {
    cover->setMaterial(surface);
    // OGRE refuses a second viewport with the same order in one target, so order 0 must still be
    // free.
    Ogre::Viewport& viewport = *target.addViewport(camera, 0);
    viewport.setClearEveryFrame(false);
    viewport.setOverlaysEnabled(false);
    viewport.setSkiesEnabled(false);
    viewport.setShadowsEnabled(false);
}

}
