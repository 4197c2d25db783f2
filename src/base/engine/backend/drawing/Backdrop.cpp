#include "base/engine/backend/drawing/Backdrop.h"

#include "base/engine/backend/drawing/Surfaces.h"

#include <OgreHardwarePixelBuffer.h>
#include <OgrePass.h>
#include <OgreRenderTexture.h>
#include <OgreTechnique.h>
#include <OgreTextureManager.h>

namespace tolvex {

namespace {

Ogre::TexturePtr MakeTarget(const char* name, int width, int height, Ogre::PixelFormat format, int samples) {
    return Ogre::TextureManager::getSingleton().createManual(
        name, Ogre::RGN_INTERNAL, Ogre::TEX_TYPE_2D, static_cast<Ogre::uint>(width), static_cast<Ogre::uint>(height), 0,
        format, Ogre::TU_RENDERTARGET, nullptr, false, static_cast<Ogre::uint>(samples));
}

}

Backdrop::~Backdrop() {
    Forget();
}

void Backdrop::Forget() {
    for (Ogre::TexturePtr* texture : {&colors, &depths}) {
        if (*texture) Ogre::TextureManager::getSingleton().remove(*texture);
        texture->reset();
    }
}

bool Backdrop::Shows(const Fingerprint& what, int width, int height) const {
    return colors && shown == what && colors->getWidth() == static_cast<Ogre::uint32>(width) &&
           colors->getHeight() == static_cast<Ogre::uint32>(height);
}

void Backdrop::Begin(const Fingerprint& what, int width, int height) {
    if (!Shows(shown, width, height)) {
        Forget();
        colors = MakeTarget("backdrop", width, height, Ogre::PF_BYTE_RGBA, samples);
        depths = MakeTarget("depths of the backdrop", width, height, Ogre::PF_DEPTH32, 0);
    }
    shown = what;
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
    for (const auto& [unit, texture] : {std::pair(0, colors), std::pair(1, depths)}) {
        Ogre::TextureUnitState& state = *pass.getTextureUnitState(static_cast<std::size_t>(unit));
        if (state._getTexturePtr() == texture) continue;
        state.setTexture(texture);
        state.setTextureFiltering(Ogre::TFO_NONE);
        state.setTextureAddressingMode(Ogre::TextureUnitState::TAM_CLAMP);
    }
    return surface;
}

}
