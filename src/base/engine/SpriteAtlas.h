#pragma once

#include "base/engine/Asset.h"
#include "base/engine/Math.h"
#include "base/engine/Texture.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <vector>

namespace tolvex {

// One picture in an atlas.
struct Sprite {
    Rect uv;      // from the atlas's upper left corner, 0 to 1
    Vector2 size; // in units at its natural size
    // What a sliced sprite keeps unstretched at its edges, in the same units.
    float left = 0, right = 0, top = 0, bottom = 0;
};

// Pictures that share a texture, by name: "Sprites/Common". Its file lies beside the texture of the same name. The first
// line gives the texture's width and height and how many of its pixels make a unit; each further one a sprite: its name,
// left, top, width and height in pixels, and where it is sliced the widths of its left, right, top and bottom edges.
class SpriteAtlas {
public:
    static constexpr std::string_view FileEndings = ".atlas";
    static std::shared_ptr<SpriteAtlas> Load(const ResourceFile& file);
    static std::shared_ptr<SpriteAtlas> Get(std::string_view path) { return Resources::Get().Load<SpriteAtlas>(path); }

    // The path of the atlas that has a sprite of that name; empty when there is none.
    static const std::string& PathWith(std::string_view sprite);

    // Null when the atlas has none of that name.
    const Sprite* Find(std::string_view name) const;
    const std::map<std::string, Sprite, std::less<>>& Sprites() const { return sprites; }
    // Read from the disk when it is first drawn.
    const std::shared_ptr<Texture>& GetTexture() const { return texture.Get(); }

private:
    std::map<std::string, Sprite, std::less<>> sprites;
    Asset<Texture> texture;
};

}
