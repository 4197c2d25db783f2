#pragma once

#include "base/engine/Math.h"
#include "base/engine/Resources.h"
#include "base/engine/Shelves.h"
#include "base/engine/Texture.h"

#include <deque>
#include <filesystem>
#include <ios>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace tolvex {

// A texture to which pictures are added one by one. Only the pictures are kept; the backend decodes and uploads them.
class TexturePage : public Texture {
public:
    // The number of smaller versions for distant or shrunk pictures, each half as large as the one before.
    static constexpr int smallerVersions = 4;

    // A picture's part of the page. Its borders are whole pixels in all versions, so that neighbours never mix.
    struct Cell {
        std::shared_ptr<const Texture> picture;
        int x, y, width, height;

        // The picture in its cell, with repeated edges around it.
        Pixels Draw() const;
    };

    TexturePage();

    // Returns the picture's position from 0 to 1, or nothing if there is no room left.
    std::optional<Rect> Add(std::shared_ptr<const Texture> picture);
    const std::vector<Cell>& Cells() const { return cells; }

    Pixels Read() const override;

private:
    std::vector<Cell> cells;
    Shelves shelves;
};

// The separate pictures of an atlas. The file starts with one line per sprite: its name, a tab, the offset of its PNG
// after the empty line that ends this list, and the PNG's length.
class SpritePictures {
public:
    static constexpr std::string_view FileEndings = ".pictures";
    static std::shared_ptr<SpritePictures> Load(const ResourceFile& file);

    // Null if the atlas doesn't contain it.
    std::shared_ptr<const Texture> Make(std::string_view sprite) const;

private:
    struct Png {
        std::streamoff begin, length;
    };
    std::map<std::string, Png, std::less<>> places;
    std::filesystem::path file; // single pictures are read when they are needed
};

// The sprites that widgets show, packed on a few pages. So a screen loads only the pictures that it shows, and draws
// many of them at once.
class SpriteSheet {
public:
    static SpriteSheet& Get();

    // A texture and the sprite's position on it.
    struct Place {
        std::shared_ptr<const Texture> texture;
        Rect uv;
    };
    // Adds the sprite to a page if necessary. The texture is null if the atlas doesn't contain the sprite.
    Place Find(const std::string& atlas, const std::string& sprite);

private:
    struct Spot {
        std::weak_ptr<const Texture> texture;
        Rect uv;
    };

    Place Add(const std::shared_ptr<const Texture>& picture);

    // The newest pages, kept for screens that open again. Older pages are destroyed with the last widget that shows
    // them.
    std::deque<std::shared_ptr<TexturePage>> pages;
    std::unordered_map<std::string, Spot> spots; // by atlas and sprite
};

}
