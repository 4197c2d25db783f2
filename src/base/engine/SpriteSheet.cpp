/*
 * Packs pictures of sprites on shared pages when they are first asked for. SpriteSheet::Find
 * returns the known spot if its page still exists; otherwise SpritePictures cuts the PNG out of
 * its file and Add puts it on the first page with room. A page stores only the pictures and their
 * cells, and pixels are copied together in Draw and Read. Spots hold weak references, so once a
 * page is gone, its sprites are simply added again.
 */
#include "base/engine/SpriteSheet.h"

#include "base/core/Log.h"
#include "base/core/Process.h"

#include <algorithm>
#include <cstring>
#include <fstream>
#include <sstream>

namespace tolvex {

namespace {

constexpr int pageWidth = 1024;
constexpr int pageHeight = 1024;
constexpr std::size_t keptPages = 6;

// With four halvings, 16 pixels shrink to one, and the border of 8 on each side to half a pixel.
constexpr int step = 1 << TexturePage::smallerVersions; // one pixel of the smallest version
constexpr int border = step / 2;

// Adds both borders and rounds up to a multiple of `step`: 20 becomes 48. As all cells have such
// sizes, their corners are multiples of `step` too.
int ToCell(int length) {
    return (length + 2 * border + step - 1) / step * step;
}

}

TexturePage::TexturePage() : Texture(pageWidth, pageHeight, Detail::Mipmaps), shelves(pageWidth, pageHeight) {}

std::optional<Rect> TexturePage::Add(std::shared_ptr<const Texture> picture) {
    const int width = ToCell(picture->Width());
    const int height = ToCell(picture->Height());
    const auto corner = shelves.Place(width, height);
    if (!corner) return std::nullopt;
    // Covers the picture without its border or the rounding: a cell at x 48 gives a left edge of
    // 56 / 1024.
    const Rect uv{static_cast<float>(corner->x + border) / pageWidth,
                  static_cast<float>(corner->y + border) / pageHeight, static_cast<float>(picture->Width()) / pageWidth,
                  static_cast<float>(picture->Height()) / pageHeight};
    // The move comes last, because the lines above still read the picture's size.
    cells.push_back({std::move(picture), corner->x, corner->y, width, height});
    return uv;
}

Pixels TexturePage::Cell::Draw() const {
    const Pixels from = picture->Read();
    Pixels cell(width, height);
    for (int y = 0; y < height; ++y) {
        // Rows outside the picture repeat its first or last one: for a height of 20, y 0 to 7 read
        // row 0 and y from 28 on reads row 19.
        const int row = std::clamp(y - border, 0, from.height - 1);
        std::memcpy(cell.At(border, y), from.At(0, row), static_cast<std::size_t>(from.width) * 4);
        for (int x = 0; x < border; ++x)
            std::memcpy(cell.At(x, y), from.At(0, row), 4);
        for (int x = border + from.width; x < width; ++x)
            std::memcpy(cell.At(x, y), from.At(from.width - 1, row), 4);
    }
    return cell;
}

Pixels TexturePage::Read() const {
    Pixels page(Width(), Height());
    for (const Cell& cell : cells) {
        const Pixels drawn = cell.Draw();
        for (int y = 0; y < cell.height; ++y)
            std::memcpy(page.At(cell.x, cell.y + y), drawn.At(0, y), static_cast<std::size_t>(cell.width) * 4);
    }
    return page;
}

std::shared_ptr<SpritePictures> SpritePictures::Load(const ResourceFile& file) {
    auto pictures = std::make_shared<SpritePictures>();
    pictures->file = file.file;
    std::ifstream stream(file.file, std::ios::binary);
    for (std::string line; std::getline(stream, line) && !line.empty();) {
        const auto tab = line.find('\t');
        // Without a tab, this leaves no numbers, so the line fails with the message below and not
        // inside substr.
        std::istringstream numbers(line.substr(std::min(tab, line.size())));
        Png png{};
        if (!(numbers >> png.begin >> png.length))
            throw std::runtime_error("a picture's place cannot be read: " + line);
        pictures->places[line.substr(0, tab)] = png;
    }
    // Reaching the end of the file before the empty line leaves the stream failed.
    if (!stream) throw std::runtime_error("the list of pictures is incomplete");
    // The stream now stands right behind the empty line. Adding this position makes the offsets
    // absolute: offset 100 after a list of 250 bytes becomes 350.
    const std::streamoff end = stream.tellg();
    for (auto& [name, png] : pictures->places)
        png.begin += end;
    return pictures;
}

std::shared_ptr<const Texture> SpritePictures::Make(std::string_view sprite) const {
    const auto place = places.find(sprite);
    if (place == places.end()) return nullptr;
    std::ifstream stream(file, std::ios::binary);
    stream.seekg(place->second.begin);
    std::vector<std::uint8_t> png(static_cast<std::size_t>(place->second.length));
    stream.read(reinterpret_cast<char*>(png.data()), place->second.length);
    if (!stream) {
        Log::e("The picture of the sprite " + place->first + " cannot be read from " + file.string(), LogGroup::Assets);
        return nullptr;
    }
    return std::make_shared<Texture>(std::move(png), Texture::Detail::Mipmaps);
}

SpriteSheet& SpriteSheet::Get() {
    return Process::Get<SpriteSheet>();
}

SpriteSheet::Place SpriteSheet::Find(const std::string& atlas, const std::string& sprite) {
    // Creates an empty spot for a new key. It stays empty if the sprite isn't found, so the next
    // call searches again.
    Spot& spot = spots[atlas + '\t' + sprite];
    if (auto texture = spot.texture.lock()) return {std::move(texture), spot.uv};
    const auto pictures = Resources::Get().Load<SpritePictures>(atlas);
    const auto picture = pictures ? pictures->Make(sprite) : nullptr;
    if (!picture) return {};
    const Place place = Add(picture);
    spot = {place.texture, place.uv};
    return place;
}

SpriteSheet::Place SpriteSheet::Add(const std::shared_ptr<const Texture>& picture) {
    for (const auto& page : pages)
        if (const auto uv = page->Add(picture)) return {page, *uv};
    const auto page = std::make_shared<TexturePage>();
    const auto uv = page->Add(picture);
    // Even an empty page had no room, which happens above 1008 pixels, as the borders need 16. The
    // picture then serves as its own texture, and no kept page is dropped for it.
    if (!uv) return {picture, {0, 0, 1, 1}}; // larger than a page
    // Drops the page created first, however recently it was used.
    if (pages.size() == keptPages) pages.pop_front();
    pages.push_back(page);
    return {page, *uv};
}

}
