/*
 * Holds an image either as plain pixels or as the compressed bytes of a file, which are decoded
 * when a reader runs. The file constructor reads just the size.
 */
#include "base/engine/Texture.h"

#include "base/core/Log.h"
#include "base/engine/backend/PictureFiles.h"

namespace tolvex {

std::shared_ptr<Texture> Texture::Load(const ResourceFile& file) {
    const std::string content = file.Read();
    return std::make_shared<Texture>(std::vector<std::uint8_t>(content.begin(), content.end()), Detail::Mipmaps,
                                     Edge::Repeat);
}

Texture::Texture(Pixels made, Detail detail, Edge edge)
    : width(made.width), height(made.height), detail(detail), edge(edge), pixels(std::move(made)) {}

Texture::Texture(std::vector<std::uint8_t> bytes, Detail detail, Edge edge)
    : detail(detail), edge(edge), file(std::make_shared<std::vector<std::uint8_t>>(std::move(bytes))) {
    const PictureSize size = ReadPictureSize(*file);
    width = size.width;
    height = size.height;
}

// The function holds a copy of the pixels or a share of the file and not `this`, so it still works
// after Replace or the end of the texture. A failed read gives zeroed pixels of the known size.
std::function<Pixels()> Texture::Reader() const {
    if (!file) return [pixels = pixels] { return pixels; };
    return [file = file, width = width, height = height] {
        try {
            return ReadPicture(*file);
        } catch (const std::exception& error) {
            Log::ex("A picture cannot be read.", error, LogGroup::Assets);
            return Pixels(width, height);
        }
    };
}

Pixels Texture::Read() const {
    return Reader()();
}

// Dropping the file makes Reader take the new pixels.
void Texture::Replace(Pixels made) {
    width = made.width;
    height = made.height;
    pixels = std::move(made);
    file.reset();
    ++revision;
}

}
