#include "base/engine/SpriteAtlas.h"

#include "base/core/Process.h"

#include <sstream>
#include <unordered_map>

namespace tolvex {

namespace {

// Which atlas has which sprite. The first one counts.
struct AtlasIndex {
    std::unordered_map<std::string, std::string> pathOf;

    AtlasIndex() {
        for (const std::string& path : Resources::Get().PathsBelow("")) {
            const auto atlas = SpriteAtlas::Get(path);
            if (!atlas) continue;
            for (const auto& [name, sprite] : atlas->Sprites())
                pathOf.emplace(name, path);
        }
    }
};

}

std::shared_ptr<SpriteAtlas> SpriteAtlas::Load(const ResourceFile& file) {
    auto atlas = std::make_shared<SpriteAtlas>();
    atlas->texture = Asset<Texture>(file.path);

    std::istringstream lines(file.Read());
    std::string line;
    std::getline(lines, line);
    Vector2 texture;
    float pixelsPerUnit = 0;
    if (!(std::istringstream(line) >> texture.x >> texture.y >> pixelsPerUnit) || texture.x <= 0 || texture.y <= 0 ||
        pixelsPerUnit <= 0)
        throw std::runtime_error(file.path + ".atlas has no size in its first line");
    while (std::getline(lines, line)) {
        std::istringstream words(line);
        std::string name;
        Rect place;
        if (!(words >> name >> place.x >> place.y >> place.width >> place.height))
            throw std::runtime_error(file.path + ".atlas has a line that is no sprite: " + line);
        Sprite sprite;
        words >> sprite.left >> sprite.right >> sprite.top >> sprite.bottom;
        for (float* edge : {&sprite.left, &sprite.right, &sprite.top, &sprite.bottom})
            *edge /= pixelsPerUnit;
        sprite.uv = {place.x / texture.x, place.y / texture.y, place.width / texture.x, place.height / texture.y};
        sprite.size = Vector2{place.width, place.height} * (1 / pixelsPerUnit);
        atlas->sprites.emplace(std::move(name), sprite);
    }
    return atlas;
}

const std::string& SpriteAtlas::PathWith(std::string_view sprite) {
    static const std::string none;
    const auto& index = Process::Get<AtlasIndex>().pathOf;
    const auto found = index.find(std::string(sprite));
    return found == index.end() ? none : found->second;
}

const Sprite* SpriteAtlas::Find(std::string_view name) const {
    const auto found = sprites.find(name);
    return found == sprites.end() ? nullptr : &found->second;
}

}
