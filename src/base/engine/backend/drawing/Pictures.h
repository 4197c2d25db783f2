#pragma once

#include "base/engine/RenderTexture.h"
#include "base/engine/SpriteSheet.h"

#include <OgreTexture.h>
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
    // A white texture for null.
    const Ogre::TexturePtr& Find(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    const Ogre::TexturePtr& White() const { return white; }
    // Uploads the changed rows of the glyph atlas.
    void UpdateGlyphs();
    const Ogre::TexturePtr& Glyphs() const { return glyphs; }

    void ForgetUnused();

private:
    class Sizes;
    struct Held {
        std::weak_ptr<const Texture> picture;
        std::uint32_t revision = 0;
        Ogre::TexturePtr device;
        std::vector<std::shared_ptr<Sizes>> coming; // from Announce until first use
        std::size_t cells = 0;                      // of a page: how many are uploaded
    };

    Held& HeldOf(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    Ogre::TexturePtr MakeTarget(const RenderTexture& target);
    Ogre::TexturePtr Make(int width, int height, int smallerVersions);

    std::map<std::pair<const Texture*, Alpha>, Held> held;
    Ogre::TexturePtr white;
    Ogre::TexturePtr glyphs;
    bool glyphsAreNew = true; // and doesn't contain older content of the atlas yet
    int samples;
    int made = 0;
};

}
