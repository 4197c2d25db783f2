/*
 * Reads lists of sprites, one per line with the name before a tab. Load parses a list into sizes
 * and edges, while PathWith needs only the names: it searches an index over all lists below
 * "Sprites", kept once per process.
 */
#include "base/engine/SpriteAtlas.h"

#include "base/core/Process.h"

#include <sstream>

namespace tolvex {

namespace {

// Maps sprites to atlases; all lists are read once.
struct SpritePlaces {
    std::map<std::string, std::string, std::less<>> atlases;

    SpritePlaces() {
        for (const std::string& path : Resources::Get().PathsBelow("Sprites"))
            if (const auto file = Resources::Get().Find(path, SpriteAtlas::FileEndings)) Read(path, file->Read());
    }
    // emplace keeps the first entry, so if two atlases contain the same name, the path read first
    // wins.
    void Read(const std::string& path, const std::string& list) {
        std::istringstream lines(list);
        for (std::string line; std::getline(lines, line);)
            atlases.emplace(line.substr(0, line.find('\t')), path);
    }
};

Sprite ReadSprite(const std::string& numbers) {
    std::istringstream values(numbers);
    Sprite sprite;
    if (!(values >> sprite.size.x >> sprite.size.y >> sprite.left))
        throw std::runtime_error("a sprite cannot be read: " + numbers);
    // Edges that the line omits take the width of the left one: "40 20 6" gives 6 on all four
    // sides.
    sprite.right = sprite.top = sprite.bottom = sprite.left;
    values >> sprite.right >> sprite.top >> sprite.bottom;
    return sprite;
}

}

std::shared_ptr<SpriteAtlas> SpriteAtlas::Load(const ResourceFile& file) {
    auto atlas = std::make_shared<SpriteAtlas>();
    std::istringstream lines(file.Read());
    for (std::string line; std::getline(lines, line);) {
        const auto tab = line.find('\t');
        if (tab == std::string::npos) continue;
        atlas->sprites[line.substr(0, tab)] = ReadSprite(line.substr(tab + 1));
    }
    return atlas;
}

const std::string& SpriteAtlas::PathWith(std::string_view sprite) {
    static const std::string none;
    const auto& atlases = Process::Get<SpritePlaces>().atlases;
    const auto found = atlases.find(sprite);
    return found == atlases.end() ? none : found->second;
}

// The pointer leads into this atlas's map, so the caller must keep the atlas while using it.
const Sprite* SpriteAtlas::Find(std::string_view name) const {
    const auto found = sprites.find(name);
    return found == sprites.end() ? nullptr : &found->second;
}

}
