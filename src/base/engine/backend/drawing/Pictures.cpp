/*
 * Keeps GPU textures for the game's pictures, with one entry for each pair of picture and alpha
 * mode. Announce starts decoding, Prepare uploads what is ready within a budget, and Find finishes
 * whatever remains, so it also works for a picture that was not announced. When a picture is
 * destroyed or has a new revision, its GPU texture moves to a spare list, from which Create takes
 * one of the same kind before it allocates. ForgetUnused advances the clock that all the delays
 * are measured with, so they stand still unless it is called.
 */
#include "base/engine/backend/drawing/Pictures.h"

#include "base/engine/backend/GlyphAtlas.h"

#include <OgreHardwarePixelBuffer.h>
#include <OgreRenderSystem.h>
#include <OgreResourceGroupManager.h>
#include <OgreRoot.h>
#include <OgreTextureManager.h>
#include <algorithm>

namespace tolvex {

namespace {

const Ogre::String& group = Ogre::RGN_INTERNAL;
constexpr std::size_t MostSpareBytes = std::size_t{32} << 20;
constexpr double SecondsKept = 8; // for textures that nothing shows

// Adding 127 before the division rounds to the nearest value: colour 200 with alpha 128 becomes
// 25727 / 255 = 100. Alpha itself stays as it is.
void MultiplyAlpha(Pixels& pixels) {
    for (std::size_t i = 0; i < pixels.bytes.size(); i += 4)
        for (std::size_t part = i; part < i + 3; ++part)
            pixels.bytes[part] = static_cast<std::uint8_t>((pixels.bytes[part] * pixels.bytes[i + 3] + 127) / 255);
}

// `sizes` contains the picture and its smaller versions.
void Upload(Ogre::Texture& texture, const std::vector<Pixels>& sizes, int x = 0, int y = 0) {
    for (std::size_t level = 0; level < sizes.size(); ++level) {
        const auto width = static_cast<std::uint32_t>(sizes[level].width);
        const auto height = static_cast<std::uint32_t>(sizes[level].height);
        // The position shrinks with each level like the picture does: a cell at x = 64 starts at
        // 16 in level 2. Positions should be divisible by 2 for each level, or the shift drops a
        // remainder.
        const auto left = static_cast<std::uint32_t>(x >> level);
        const auto top = static_cast<std::uint32_t>(y >> level);
        // PixelBox takes a pointer to mutable data, but the blit only reads from it.
        auto* const bytes = const_cast<std::uint8_t*>(sizes[level].bytes.data());
        texture.getBuffer(0, level)->blitFromMemory(Ogre::PixelBox(width, height, 1, Ogre::PF_BYTE_RGBA, bytes),
                                                    Ogre::Box(left, top, left + width, top + height));
    }
    texture._dirtyState();
}

// Averages blocks of 2 x 2 pixels, rounded to nearest: 10, 11, 11 and 11 give 45 / 4 = 11. A side
// of length 1 stays 1, and the clamped coordinates then read the same pixel twice. With an odd
// side above 1, the last row or column is left out.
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

// The texture and its smaller versions.
std::vector<Pixels> Decode(const std::function<Pixels()>& read, Pictures::Alpha alpha, std::size_t smallerVersions) {
    std::vector<Pixels> all;
    all.push_back(read());
    // Done before halving, so that the colour of transparent pixels does not bleed into the
    // averages of the smaller versions.
    if (alpha == Pictures::Alpha::Multiplied) MultiplyAlpha(all.back());
    // Without a graphics card, the driver would first compile a program for this, which takes longer.
    while (all.size() <= smallerVersions && (all.back().width > 1 || all.back().height > 1))
        all.push_back(Halved(all.back()));
    // The count excludes the full size. A picture of 8 x 2 with unlimited versions gives 8 x 2, 4
    // x 1, 2 x 1 and 1 x 1.
    return all;
}

}

Pictures::Pictures(int samples) : samples(samples) {
    Ogre::TextureManager& manager = Ogre::TextureManager::getSingleton();
    white = manager.createManual("white", group, Ogre::TEX_TYPE_2D, 1, 1, 0, Ogre::PF_BYTE_RGBA);
    Pixels pixel(1, 1);
    pixel.bytes.assign(4, 255);
    Upload(*white, {pixel});
    glyphs = manager.createManual("glyphs", group, Ogre::TEX_TYPE_2D, GlyphAtlas::size, GlyphAtlas::size, 0,
                                  Ogre::PF_R8, Ogre::TU_DYNAMIC_WRITE_ONLY);
}

// Returns the entry for this picture and its current revision, and starts a fresh one if either
// differs. References to entries stay valid while others are added, because a map does not move
// its elements.
Pictures::Held& Pictures::HeldOf(const std::shared_ptr<const Texture>& picture, Alpha alpha) {
    Held& entry = held[{picture.get(), alpha}];
    // A new texture may have the address of a destroyed one.
    if (entry.picture.lock() != picture || entry.revision != picture->Revision()) {
        // Must come before the assignment, which drops the entry's device. Does nothing for an
        // entry that was just inserted.
        Release(entry);
        entry = {.picture = picture, .revision = picture->Revision(), .used = now};
    }
    return entry;
}

void Pictures::Announce(const std::shared_ptr<const Texture>& picture, Alpha alpha) {
    if (!picture) return;
    const bool isTarget = dynamic_cast<const RenderTexture*>(picture.get());
    // A rendered picture is not decoded, so both alpha modes share one entry and one GPU texture.
    Held& entry = HeldOf(picture, isTarget ? Alpha::Straight : alpha);
    if (isTarget) return;
    const auto start = [&](std::function<Pixels()> read, std::size_t smallerVersions) {
        // Captures by value, since the task may outlive this call.
        entry.coming.push_back(Sizes::Start(
            [read = std::move(read), alpha, smallerVersions] { return Decode(read, alpha, smallerVersions); }));
    };
    if (const auto* const page = dynamic_cast<const TexturePage*>(picture.get())) {
        // Skips cells that are uploaded or already being decoded. With 5 cells, 2 uploaded and 1
        // coming, this starts cells 3 and 4.
        for (std::size_t i = entry.cells + entry.coming.size(); i < page->Cells().size(); ++i)
            start([cell = page->Cells()[i]] { return cell.Draw(); }, TexturePage::smallerVersions);
    } else if (!entry.device && entry.coming.empty()) {
        start(picture->Reader(), picture->GetDetail() == Texture::Detail::Mipmaps ? Ogre::MIP_UNLIMITED : 0);
    }
}

bool Pictures::Prepare(Budget& budget) {
    // The shared pointers keep the pictures alive until their upload below.
    std::vector<std::pair<std::shared_ptr<const Texture>, Alpha>> missing;
    for (const auto& [key, entry] : held)
        if (!entry.device || !entry.coming.empty())
            if (auto picture = entry.picture.lock()) missing.emplace_back(std::move(picture), key.second);
    bool isComplete = true;
    for (const auto& [picture, alpha] : missing) {
        const auto& coming = HeldOf(picture, alpha).coming;
        // An entry without a device and with nothing coming, such as a render texture, passes this
        // test and only needs the budget.
        const auto isDecoded = [&](const auto& sizes) { return sizes->IsDoneBefore(budget.End()); };
        if (std::ranges::all_of(coming, isDecoded) && budget.Allows())
            Find(picture, alpha);
        else
            isComplete = false;
    }
    return isComplete;
}

const Ogre::TexturePtr& Pictures::Find(const std::shared_ptr<const Texture>& picture, Alpha alpha) {
    if (!picture) return white;
    const auto* const target = dynamic_cast<const RenderTexture*>(picture.get());
    Held& entry = HeldOf(picture, target ? Alpha::Straight : alpha);
    const auto* const page = dynamic_cast<const TexturePage*>(picture.get());
    // A page can gain cells after its first upload, so having a device is not enough for it.
    if (entry.device && (!page || entry.cells == page->Cells().size())) return entry.device;
    if (target) return Create(entry, KindOf(*target));

    // Starts only what is not yet coming, so an announced picture is not decoded twice.
    Announce(picture, alpha);
    if (page && !entry.device)
        Create(entry, {page->Width(), page->Height(), TexturePage::smallerVersions, Ogre::TU_STATIC_WRITE_ONLY});
    // Taking the list out leaves the entry with nothing pending, which Prepare reads as finished.
    for (const auto& coming : std::exchange(entry.coming, {})) {
        const std::vector<Pixels>& sizes = coming->Get();
        if (page) {
            // The tasks were started in the order of the cells, so counting up pairs each result
            // with its own cell.
            const TexturePage::Cell& cell = page->Cells()[entry.cells++];
            Upload(*entry.device, sizes, cell.x, cell.y);
        } else {
            // The number of levels follows from the decoded sizes, so each level of the GPU
            // texture is filled.
            Create(entry,
                   {sizes[0].width, sizes[0].height, static_cast<int>(sizes.size()) - 1, Ogre::TU_STATIC_WRITE_ONLY});
            Upload(*entry.device, sizes);
        }
    }
    return entry.device;
}

Pictures::Kind Pictures::KindOf(const RenderTexture& target) const {
    const bool mipmaps = target.GetDetail() == Texture::Detail::Mipmaps;
    return {.width = target.Width(),
            .height = target.Height(),
            .smallerVersions = mipmaps ? Ogre::MIP_UNLIMITED : 0,
            .usage = mipmaps ? Ogre::TU_STATIC_WRITE_ONLY | Ogre::TU_AUTOMIPMAP : Ogre::TU_RENDERTARGET,
            .samples = target.Samples() == RenderTexture::likeWindow ? samples : target.Samples()};
}

// Ignores smaller versions. Each sample has a colour and a depth.
std::size_t Pictures::Kind::Bytes() const {
    return static_cast<std::size_t>(width) * static_cast<std::size_t>(height) *
           (4 + 8 * static_cast<std::size_t>(samples));
}

// A reused texture still has its old content, which the caller has to overwrite.
const Ogre::TexturePtr& Pictures::Create(Held& entry, const Kind& kind) {
    entry.kind = kind;
    const auto same = std::ranges::find(spare, kind, &Spare::kind);
    if (same != spare.end()) {
        entry.device = std::move(same->device);
        spare.erase(same);
        return entry.device;
    }
    return entry.device = Ogre::TextureManager::getSingleton().createManual(
               "picture " + std::to_string(++made), group, Ogre::TEX_TYPE_2D, static_cast<Ogre::uint>(kind.width),
               static_cast<Ogre::uint>(kind.height), kind.smallerVersions, Ogre::PF_BYTE_RGBA, kind.usage, nullptr,
               false, static_cast<Ogre::uint>(kind.samples));
}

void Pictures::Release(const Held& entry) {
    if (!entry.device) return;
    // Appending with the current time keeps the list sorted by age, which DropSpare and
    // ForgetUnused rely on.
    spare.push_back({entry.kind, entry.device, now});
    // Each released render texture postpones the cleanup, so it happens after a quiet period and
    // not in the middle of a series of releases.
    if (entry.kind.usage & Ogre::TU_RENDERTARGET) depthsEnd = now + SecondsKept;
    std::size_t bytes = 0;
    for (const Spare& one : spare)
        bytes += one.kind.Bytes();
    // Drops the oldest first, and even the one just added if it is too large alone: 1024 x 1024
    // with 4 samples counts as 36 MiB, above the limit of 32.
    for (; bytes > MostSpareBytes; DropSpare())
        bytes -= spare.front().kind.Bytes();
}

void Pictures::DropSpare() {
    Ogre::TextureManager::getSingleton().remove(spare.front().device);
    spare.pop_front();
}

void Pictures::UpdateGlyphs() {
    GlyphAtlas& atlas = GlyphAtlas::Get();
    GlyphAtlas::Rows rows = atlas.TakeChangedRows();
    // The changed rows are taken even when the whole atlas is copied, so they are not uploaded
    // again in the next frame.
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

void Pictures::ForgetUnused(float seconds) {
    while (!spare.empty() && now - spare.front().released > SecondsKept)
        DropSpare();
    for (auto next = held.begin(); next != held.end();) {
        const auto one = next++;
        Held& entry = one->second;
        const auto picture = entry.picture.lock();
        // Refreshed before IsLeftOver looks at it, so a texture in use does not expire.
        if (IsShown(entry)) entry.used = now;
        if (picture && !IsLeftOver(entry, *picture)) continue;
        if (!picture)
            Release(entry);
        else if (entry.device)
            Ogre::TextureManager::getSingleton().remove(entry.device);
        // The iterator has already moved on, so erasing this entry does not invalidate it. A
        // picture that still exists gets a new entry when it is next needed.
        held.erase(one);
    }
    // The library keeps a depth buffer for each size. It makes those that are still needed again.
    if (now > depthsEnd) {
        Ogre::Root::getSingleton().getRenderSystem()->_cleanupDepthBuffers();
        // Infinity switches the check off until the next render texture is released.
        depthsEnd = never;
    }
    now += seconds;
}

bool Pictures::IsShown(const Held& entry) {
    // OGRE's own references and the one in the entry are expected; any further one belongs to a
    // user such as a material. It must hold a copy of the pointer, as a reference from Find is not
    // counted.
    const long ownReferences = Ogre::ResourceGroupManager::RESOURCE_SYSTEM_NUM_REFERENCE_COUNTS + 1;
    return entry.device && entry.device.use_count() > ownReferences;
}

bool Pictures::IsLeftOver(const Held& entry, const Texture& picture) const {
    // Rendered pictures have no file, and a page consists of many.
    return now - entry.used > SecondsKept && !dynamic_cast<const RenderTexture*>(&picture) &&
           !dynamic_cast<const TexturePage*>(&picture);
}

}
