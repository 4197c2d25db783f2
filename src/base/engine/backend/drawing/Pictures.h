#pragma once

#include "base/engine/RenderTexture.h"

#include <OgreTexture.h>
#include <map>
#include <memory>

namespace tolvex {

// The game's pictures on the graphics device. They go there when they are first drawn, and leave with their last user.
class Pictures {
public:
    // Widgets want colours that are already multiplied with their alpha, or edges get a fringe. In the pictures of
    // surfaces alpha may mean something else.
    enum class Alpha : bool { Straight, Multiplied };

    // With as many samples as the window has.
    explicit Pictures(int samples);

    // It will be drawn soon: another thread reads it meanwhile.
    void Announce(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    // A plain white one for null.
    const Ogre::TexturePtr& Find(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    const Ogre::TexturePtr& White() const { return white; }
    // The rows of the glyph atlas that are new.
    void UpdateGlyphs();
    const Ogre::TexturePtr& Glyphs() const { return glyphs; }

    void ForgetUnused();

private:
    class Sizes;
    struct Held {
        std::weak_ptr<const Texture> picture;
        std::uint32_t revision = 0;
        Ogre::TexturePtr device;
        std::shared_ptr<Sizes> sizes; // from its announcement until it is drawn
    };

    Held& HeldOf(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    Ogre::TexturePtr MakeTarget(const RenderTexture& target);
    Ogre::TexturePtr Make(const std::vector<Pixels>& sizes);

    std::map<std::pair<const Texture*, Alpha>, Held> held;
    Ogre::TexturePtr white;
    Ogre::TexturePtr glyphs;
    bool glyphsAreNew = true; // and have none of what the atlas may hold from before
    int samples;
    int made = 0;
};

}
