#pragma once

#include "base/engine/Math.h"
#include "base/engine/Resources.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// An image in an atlas.
struct Sprite {
    Vector2 size; // natural size in units
    // Edges of a sliced sprite that aren't stretched, in the same units.
    float left = 0, right = 0, top = 0, bottom = 0;
};

// A family of named images: "Sprites/Common". Each line of the file is a sprite: its name, a tab, its width and height,
// and for sliced sprites the widths of the left, right, top and bottom edges. SpritePictures contains their pixels.
class SpriteAtlas {
public:
    static constexpr std::string_view FileEndings = ".atlas";
    static std::shared_ptr<SpriteAtlas> Load(const ResourceFile& file);
    static std::shared_ptr<SpriteAtlas> Get(std::string_view path) { return Resources::Get().Load<SpriteAtlas>(path); }

    // The path of the atlas that contains this sprite; empty if there is none.
    static const std::string& PathWith(std::string_view sprite);

    // Null if the atlas doesn't contain it.
    const Sprite* Find(std::string_view name) const;
    const std::map<std::string, Sprite, std::less<>>& Sprites() const { return sprites; }

private:
    std::map<std::string, Sprite, std::less<>> sprites;
};

}
