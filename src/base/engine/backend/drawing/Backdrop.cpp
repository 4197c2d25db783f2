/*
 * Keeps one picture of the still objects, as a colour and a depth texture, and decides whether it
 * can be used again. Compare stores the screen's size and follows the fingerprints of scenery and
 * bodies; Begin relies on both, so it must come after Compare. Begin also marks the bodies that
 * belong on the picture and remembers their fingerprint, against which later calls of Compare
 * check. Surface hands both textures to the material that copies them.
 */
#include "base/engine/backend/drawing/Backdrop.h"

#include <OgreHardwarePixelBuffer.h>
#include <OgrePass.h>
#include <OgreRenderSystem.h>
#include <OgreRenderTexture.h>
#include <OgreRoot.h>
#include <OgreTechnique.h>
#include <OgreTextureManager.h>

namespace tolvex {

namespace {

Ogre::TexturePtr MakeTarget(const char* name, Ogre::uint32 width, Ogre::uint32 height, Ogre::PixelFormat format,
                            int samples) {
    return Ogre::TextureManager::getSingleton().createManual(name, Ogre::RGN_INTERNAL, Ogre::TEX_TYPE_2D, width, height,
                                                             0, format, Ogre::TU_RENDERTARGET, nullptr, false,
                                                             static_cast<Ogre::uint>(samples));
}

}

Backdrop::~Backdrop() {
    Forget();
}

// The manager holds references of its own, so resetting the pointers alone wouldn't free the
// textures, and Resize couldn't create new ones under the same names.
void Backdrop::Forget() {
    for (Ogre::TexturePtr* texture : {&colors, &depths}) {
        if (*texture) Ogre::TextureManager::getSingleton().remove(*texture);
        texture->reset();
    }
}

bool Backdrop::HasSize(Ogre::uint32 wantedWidth, Ogre::uint32 wantedHeight) const {
    return colors && colors->getWidth() == wantedWidth && colors->getHeight() == wantedHeight;
}

void Backdrop::Resize(Ogre::uint32 newWidth, Ogre::uint32 newHeight) {
    Forget();
    colors = MakeTarget("backdrop", newWidth, newHeight, Ogre::PF_BYTE_RGBA, samples);
    depths = MakeTarget("depths of the backdrop", newWidth, newHeight, Ogre::PF_DEPTH32, 0);
    // The library would create this buffer in the frame that draws.
    Ogre::Root::getSingleton().getRenderSystem()->setDepthBufferFor(&Colors());
    shown = {}; // the picture is empty
}

Backdrop::State Backdrop::Compare(const Cast& cast, std::span<View* const> seen, const Ogre::RenderTarget& screen) {
    width = screen.getWidth();
    height = screen.getHeight();
    Fingerprint now = cast.Scenery(seen);
    now.Add(std::array{width, height});
    scenery.Follow(now);
    Fingerprint drawn = now; // the state that the picture shows
    // Both sums start with the same scenery. If an object on the picture moves or disappears,
    // drawn changes; if another one comes to rest, only now changes.
    for (const auto& [owner, body] : cast.Bodies()) {
        if (body->onBackdrop) body->AddTo(drawn);
        if (body->IsStill()) body->AddTo(now);
    }
    still.Follow(now);
    // If a visible object has moved, the picture is invalid immediately. Add objects that came to rest only when
    // everything is still.
    if (!colors || shown != drawn) return scenery.IsAtRest() ? State::Outdated : State::Useless;
    return shown != now && still.IsAtRest() ? State::Outdated : State::Right;
}

void Backdrop::Begin(const Cast& cast) {
    for (const auto& [owner, body] : cast.Bodies())
        body->onBackdrop = body->IsStill();
    if (!HasSize(width, height)) Resize(width, height);
    // Must come after Resize, which clears shown.
    shown = still.State();
}

Ogre::RenderTarget& Backdrop::Colors() const {
    return *colors->getBuffer()->getRenderTarget();
}

Ogre::RenderTarget& Backdrop::Depths() const {
    return *depths->getBuffer()->getRenderTarget();
}

const Ogre::MaterialPtr& Backdrop::Surface(Surfaces& surfaces) const {
    const Ogre::MaterialPtr& surface = surfaces.Find(look);
    Ogre::Pass& pass = *surface->getTechnique(0)->getPass(0);
    const std::array pictures{colors, depths}; // in the order of the shader's samplers
    for (std::size_t unit = 0; unit < pictures.size(); ++unit) {
        Ogre::TextureUnitState& state = *pass.getTextureUnitState(unit);
        // Resize creates new textures, so the units must be set again after it.
        if (state._getTexturePtr() == pictures[unit]) continue;
        state.setTexture(pictures[unit]);
        // Depths must not be blended: the mean of 0.2 and 0.8 would be a surface that doesn't
        // exist.
        state.setTextureFiltering(Ogre::TFO_NONE);
        state.setTextureAddressingMode(Ogre::TextureUnitState::TAM_CLAMP);
    }
    return surface;
}

}
