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

    Pictures();

    // A plain white one for null.
    const Ogre::TexturePtr& Find(const std::shared_ptr<const Texture>& picture, Alpha alpha);
    const Ogre::TexturePtr& White() const { return white; }
    // The rows of the glyph atlas that are new.
    void UpdateGlyphs();
    const Ogre::TexturePtr& Glyphs() const { return glyphs; }

    void ForgetUnused();

private:
    struct Held {
        std::weak_ptr<const Texture> picture;
        std::uint32_t revision = 0;
        Ogre::TexturePtr device;
    };

    Ogre::TexturePtr Make(const Texture& picture, Alpha alpha);

    std::map<std::pair<const Texture*, Alpha>, Held> held;
    Ogre::TexturePtr white;
    Ogre::TexturePtr glyphs;
    bool glyphsAreNew = true; // and have none of what the atlas may hold from before
    int made = 0;
};

}
