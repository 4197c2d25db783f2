#include "base/engine/backend/drawing/Pictures.h"

#include "base/engine/backend/GlyphAtlas.h"

#include <OgreHardwarePixelBuffer.h>
#include <OgreTextureManager.h>

namespace tolvex {

namespace {

const Ogre::String& group = Ogre::RGN_INTERNAL;

void MultiplyAlpha(Pixels& pixels) {
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4)
        for (std::size_t part = i; part < i + 3; ++part)
            pixels.bytes[part] = static_cast<std::uint8_t>((pixels.bytes[part] * pixels.bytes[i + 3] + 127) / 255);
}

void Upload(Ogre::Texture& texture, Pixels& pixels) {
    const Ogre::PixelBox source(static_cast<std::uint32_t>(pixels.width), static_cast<std::uint32_t>(pixels.height), 1,
                                Ogre::PF_BYTE_RGBA, pixels.bytes.data());
    texture.getBuffer()->blitFromMemory(source);
}

}

Pictures::Pictures() {
    Ogre::TextureManager& manager = Ogre::TextureManager::getSingleton();
    white = manager.createManual("white", group, Ogre::TEX_TYPE_2D, 1, 1, 0, Ogre::PF_BYTE_RGBA);
    Pixels pixel(1, 1);
    pixel.bytes.assign(4, 255);
    Upload(*white, pixel);
    glyphs = manager.createManual("glyphs", group, Ogre::TEX_TYPE_2D, GlyphAtlas::size, GlyphAtlas::size, 0,
                                  Ogre::PF_R8, Ogre::TU_DYNAMIC_WRITE_ONLY);
}

const Ogre::TexturePtr& Pictures::Find(const std::shared_ptr<const Texture>& picture, Alpha alpha) {
    if (!picture) return white;
    if (dynamic_cast<const RenderTexture*>(picture.get())) alpha = Alpha::Straight;
    Held& entry = held[{picture.get(), alpha}];
    // Another picture may have taken the place of one that is gone.
    if (entry.picture.lock() != picture || entry.revision != picture->Revision()) {
        if (entry.device) Ogre::TextureManager::getSingleton().remove(entry.device);
        entry = {picture, picture->Revision(), Make(*picture, alpha)};
    }
    return entry.device;
}

Ogre::TexturePtr Pictures::Make(const Texture& picture, Alpha alpha) {
    Ogre::TextureManager& manager = Ogre::TextureManager::getSingleton();
    const Ogre::String name = "picture " + std::to_string(++made);
    const auto width = static_cast<Ogre::uint>(picture.Width());
    const auto height = static_cast<Ogre::uint>(picture.Height());
    if (const auto* target = dynamic_cast<const RenderTexture*>(&picture))
        return manager.createManual(name, group, Ogre::TEX_TYPE_2D, width, height, 0, Ogre::PF_BYTE_RGBA,
                                    Ogre::TU_RENDERTARGET, nullptr, false, static_cast<Ogre::uint>(target->Samples()));

    const bool mipmaps = picture.GetDetail() == Texture::Detail::Mipmaps;
    Ogre::TexturePtr texture = manager.createManual(
        name, group, Ogre::TEX_TYPE_2D, width, height, mipmaps ? Ogre::MIP_UNLIMITED : 0, Ogre::PF_BYTE_RGBA,
        mipmaps ? Ogre::TU_STATIC_WRITE_ONLY | Ogre::TU_AUTOMIPMAP : Ogre::TU_STATIC_WRITE_ONLY);
    Pixels pixels = picture.Read();
    if (alpha == Alpha::Multiplied) MultiplyAlpha(pixels);
    Upload(*texture, pixels);
    return texture;
}

void Pictures::UpdateGlyphs() {
    GlyphAtlas& atlas = GlyphAtlas::Get();
    GlyphAtlas::Rows rows = atlas.TakeChangedRows();
    if (std::exchange(glyphsAreNew, false)) rows = {0, GlyphAtlas::size};
    if (rows.end <= rows.first) return;
    constexpr auto width = static_cast<std::uint32_t>(GlyphAtlas::size);
    const auto first = static_cast<std::uint32_t>(rows.first);
    const auto end = static_cast<std::uint32_t>(rows.end);
    auto* bytes = const_cast<std::uint8_t*>(atlas.Coverage().data()) + std::size_t{first} * width;
    glyphs->getBuffer()->blitFromMemory(Ogre::PixelBox(width, end - first, 1, Ogre::PF_R8, bytes),
                                        Ogre::Box(0, first, width, end));
}

void Pictures::ForgetUnused() {
    std::erase_if(held, [](const auto& entry) {
        if (!entry.second.picture.expired()) return false;
        Ogre::TextureManager::getSingleton().remove(entry.second.device);
        return true;
    });
}

}
