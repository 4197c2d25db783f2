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

// An image in an atlas.
struct Sprite {
    Rect uv;      // relative to the atlas's upper left corner, 0 to 1
    Vector2 size; // natural size in units
    // Edges of a sliced sprite that aren't stretched, in the same units.
    float left = 0, right = 0, top = 0, bottom = 0;
};

// Named images in a shared texture: "Sprites/Common". The texture file has the same name. The first line contains the
// texture's width and height and the number of pixels per unit. Each further line is a sprite: name, left, top, width
// and height in pixels, and for sliced sprites the widths of the left, right, top and bottom edges.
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
    // Loaded on first use.
    const std::shared_ptr<Texture>& GetTexture() const { return texture.Get(); }

private:
    std::map<std::string, Sprite, std::less<>> sprites;
    Asset<Texture> texture;
};

}
