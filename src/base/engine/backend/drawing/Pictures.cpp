#include "base/engine/backend/drawing/Pictures.h"

#include "base/core/Process.h"
#include "base/core/ThreadPool.h"
#include "base/engine/backend/GlyphAtlas.h"

#include <OgreHardwarePixelBuffer.h>
#include <OgreTextureManager.h>
#include <mutex>

namespace tolvex {

namespace {

const Ogre::String& group = Ogre::RGN_INTERNAL;

void MultiplyAlpha(Pixels& pixels) {
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4)
        for (std::size_t part = i; part < i + 3; ++part)
            pixels.bytes[part] = static_cast<std::uint8_t>((pixels.bytes[part] * pixels.bytes[i + 3] + 127) / 255);
}

void Upload(Ogre::Texture& texture, const Pixels& pixels, Ogre::uint32 level = 0) {
    const Ogre::PixelBox source(static_cast<std::uint32_t>(pixels.width), static_cast<std::uint32_t>(pixels.height), 1,
                                Ogre::PF_BYTE_RGBA, const_cast<std::uint8_t*>(pixels.bytes.data()));
    texture.getBuffer(0, level)->blitFromMemory(source);
}

Pixels Halved(const Pixels& from) {
    Pixels half(std::max(from.width / 2, 1), std::max(from.height / 2, 1));
    for (int y = 0; y < half.height; ++y)
        for (int x = 0; x < half.width; ++x) {
            const int right = std::min(x * 2 + 1, from.width - 1);
            const int below = std::min(y * 2 + 1, from.height - 1);
            const std::array corners{from.At(x * 2, y * 2), from.At(right, y * 2), from.At(x * 2, below),
                                     from.At(right, below)};
            for (std::size_t part = 0; part < 4; ++part)
                half.At(x, y)[part] = static_cast<std::uint8_t>(
                    (corners[0][part] + corners[1][part] + corners[2][part] + corners[3][part] + 2) / 4);
        }
    return half;
}

}

// Decodes a texture and its mipmaps. The first caller does the work; others wait.
class Pictures::Sizes {
public:
    Sizes(const Texture& picture, Alpha alpha)
        : read(picture.Reader()),
          multiplies(alpha == Alpha::Multiplied),
          hasSmaller(picture.GetDetail() == Texture::Detail::Mipmaps) {}

    const std::vector<Pixels>& Get() {
        std::call_once(once, [this] {
            all.push_back(read());
            if (multiplies) MultiplyAlpha(all.back());
            // Without a graphics card, the driver would first compile a program for this, which takes longer.
            while (hasSmaller && (all.back().width > 1 || all.back().height > 1))
                all.push_back(Halved(all.back()));
        });
        return all;
    }

private:
    std::function<Pixels()> read;
    bool multiplies;
    bool hasSmaller;
    std::once_flag once;
    std::vector<Pixels> all;
};

Pictures::Pictures(int samples) : samples(samples) {
    Ogre::TextureManager& manager = Ogre::TextureManager::getSingleton();
    white = manager.createManual("white", group, Ogre::TEX_TYPE_2D, 1, 1, 0, Ogre::PF_BYTE_RGBA);
    Pixels pixel(1, 1);
    pixel.bytes.assign(4, 255);
    Upload(*white, pixel);
    glyphs = manager.createManual("glyphs", group, Ogre::TEX_TYPE_2D, GlyphAtlas::size, GlyphAtlas::size, 0,
                                  Ogre::PF_R8, Ogre::TU_DYNAMIC_WRITE_ONLY);
}

Pictures::Held& Pictures::HeldOf(const std::shared_ptr<const Texture>& picture, Alpha alpha) {
    Held& entry = held[{picture.get(), alpha}];
    // A new texture may have the address of a destroyed one.
    if (entry.picture.lock() != picture || entry.revision != picture->Revision()) {
        if (entry.device) Ogre::TextureManager::getSingleton().remove(entry.device);
        entry = {.picture = picture, .revision = picture->Revision()};
    }
    return entry;
}

void Pictures::Announce(const std::shared_ptr<const Texture>& picture, Alpha alpha) {
    if (!picture || dynamic_cast<const RenderTexture*>(picture.get())) return;
    Held& entry = HeldOf(picture, alpha);
    if (entry.device || entry.sizes) return;
    entry.sizes = std::make_shared<Sizes>(*picture, alpha);
    Process::Get<ThreadPool>().Run([sizes = entry.sizes](const std::stop_token&) { sizes->Get(); });
}

const Ogre::TexturePtr& Pictures::Find(const std::shared_ptr<const Texture>& picture, Alpha alpha) {
    if (!picture) return white;
    const auto* const target = dynamic_cast<const RenderTexture*>(picture.get());
    Held& entry = HeldOf(picture, target ? Alpha::Straight : alpha);
    if (entry.device) return entry.device;
    if (target) return entry.device = MakeTarget(*target);
    const auto sizes = entry.sizes ? std::exchange(entry.sizes, nullptr) : std::make_shared<Sizes>(*picture, alpha);
    return entry.device = Make(sizes->Get());
}

Ogre::TexturePtr Pictures::MakeTarget(const RenderTexture& target) {
    const bool mipmaps = target.GetDetail() == Texture::Detail::Mipmaps;
    return Ogre::TextureManager::getSingleton().createManual(
        "picture " + std::to_string(++made), group, Ogre::TEX_TYPE_2D, static_cast<Ogre::uint>(target.Width()),
        static_cast<Ogre::uint>(target.Height()), mipmaps ? Ogre::MIP_UNLIMITED : 0, Ogre::PF_BYTE_RGBA,
        mipmaps ? Ogre::TU_STATIC_WRITE_ONLY | Ogre::TU_AUTOMIPMAP : Ogre::TU_RENDERTARGET, nullptr, false,
        static_cast<Ogre::uint>(target.Samples() == RenderTexture::likeWindow ? samples : target.Samples()));
}

Ogre::TexturePtr Pictures::Make(const std::vector<Pixels>& sizes) {
    const auto texture = Ogre::TextureManager::getSingleton().createManual(
        "picture " + std::to_string(++made), group, Ogre::TEX_TYPE_2D, static_cast<Ogre::uint>(sizes[0].width),
        static_cast<Ogre::uint>(sizes[0].height), static_cast<int>(sizes.size()) - 1, Ogre::PF_BYTE_RGBA,
        Ogre::TU_STATIC_WRITE_ONLY);
    for (std::size_t level = 0; level < sizes.size(); ++level)
        Upload(*texture, sizes[level], static_cast<Ogre::uint32>(level));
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
    glyphs->_dirtyState();
}

void Pictures::ForgetUnused() {
    std::erase_if(held, [](const auto& entry) {
        if (!entry.second.picture.expired()) return false;
        if (entry.second.device) Ogre::TextureManager::getSingleton().remove(entry.second.device);
        return true;
    });
}

}
