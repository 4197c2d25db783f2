#pragma once

#include "base/core/Prefetched.h"
#include "base/engine/RenderTexture.h"
#include "base/engine/SpriteSheet.h"
#include "base/engine/backend/drawing/Budget.h"

#include <OgreTexture.h>
#include <deque>
#include <limits>
#include <map>
#include <memory>
#include <vector>

namespace tolvex {

// Textures on the GPU. They are uploaded on first use and removed with their last user.
class Pictures {
public:
    // Widgets need colours multiplied by alpha to avoid visible fringes. In textures of surfaces, alpha may have
    // another meaning.
    enum class Alpha : bool { Straight, Multiplied };

    // The number of samples used by the window.
    explicit Pictures(int samples);

    // Starts decoding on another thread, because the texture is needed soon.
    void Announce(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    // Uploads announced textures. False if some are left over.
    bool Prepare(Budget& budget);
    // A white texture for null.
    const Ogre::TexturePtr& Find(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    const Ogre::TexturePtr& White() const { return white; }
    // Uploads the changed rows of the glyph atlas.
    void UpdateGlyphs();
    const Ogre::TexturePtr& Glyphs() const { return glyphs; }

    // Call once per frame, with its duration.
    void ForgetUnused(float seconds);

private:
    using Sizes = Prefetched<std::vector<Pixels>>;
    // The properties of a texture on the GPU. A released texture is only used again for the same ones.
    struct Kind {
        int width = 0, height = 0;
        int smallerVersions = 0;
        int usage = 0;
        int samples = 0;

        std::size_t Bytes() const;
        friend bool operator==(const Kind&, const Kind&) = default;
    };
    struct Held {
        std::weak_ptr<const Texture> picture;
        std::uint32_t revision = 0;
        Ogre::TexturePtr device;
        Kind kind;
        std::vector<std::shared_ptr<Sizes>> coming; // from Announce until first use
        std::size_t cells = 0;                      // for a page: the number of uploaded cells
        double used = 0;                            // the time when a material last had it
    };
    struct Spare {
        Kind kind;
        Ogre::TexturePtr device;
        double released;
    };

    Held& HeldOf(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    Kind KindOf(const RenderTexture& target) const;
    const Ogre::TexturePtr& Create(Held& entry, const Kind& kind);
    void Release(const Held& entry);
    void DropSpare();
    // Whether a material has the texture.
    static bool IsShown(const Held& entry);
    // Whether no material has had the texture for a while, although the game still keeps its file.
    bool IsLeftOver(const Held& entry, const Texture& picture) const;

    std::map<std::pair<const Texture*, Alpha>, Held> held;
    // Recently released textures for reuse, the newest last. Allocating is slow, and players often go back and forth
    // between screens that need the same sizes.
    std::deque<Spare> spare;
    static constexpr double never = std::numeric_limits<double>::infinity();
    double now = 0;           // in seconds
    double depthsEnd = never; // when the depth buffers of released render textures are freed
    Ogre::TexturePtr white;
    Ogre::TexturePtr glyphs;
    bool glyphsAreNew = true; // the whole atlas must be copied, not only its changes
    int samples;
    int made = 0;
};

}
