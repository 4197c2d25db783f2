#pragma once

#include "base/engine/Resources.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <span>
#include <string>
#include <vector>

namespace tolvex {

// RGBA bytes, rows from the top.
struct Pixels {
    int width = 0;
    int height = 0;
    std::vector<std::uint8_t> bytes;

    Pixels() = default;
    Pixels(int width, int height) : width(width), height(height), bytes(std::size_t(width) * std::size_t(height) * 4) {}
    std::uint8_t* At(int x, int y) { return &bytes[(std::size_t(y) * std::size_t(width) + std::size_t(x)) * 4]; }
    const std::uint8_t* At(int x, int y) const { return const_cast<Pixels*>(this)->At(x, y); }
};

// An image for materials and widgets. It works without a window; the backend uploads it to the GPU on first use.
class Texture : public std::enable_shared_from_this<Texture> {
public:
    static constexpr std::string_view FileEndings = ".png .jpg";
    static std::shared_ptr<Texture> Load(const ResourceFile& file);
    static std::shared_ptr<Texture> Get(std::string_view path) { return Resources::Get().Load<Texture>(path); }

    enum class Detail : bool { Flat, Mipmaps };
    enum class Edge : bool { Clamp, Repeat };

    explicit Texture(Pixels pixels, Detail detail = Detail::Flat, Edge edge = Edge::Clamp);
    // Takes the bytes of a PNG or JPEG file and detects the format. Throws for other formats. If the image data is
    // damaged, logs an error and shows an empty image.
    explicit Texture(std::vector<std::uint8_t> file, Detail detail = Detail::Flat, Edge edge = Edge::Clamp);
    virtual ~Texture() = default;
    Texture(const Texture&) = delete;
    Texture& operator=(const Texture&) = delete;

    int Width() const { return width; }
    int Height() const { return height; }
    Detail GetDetail() const { return detail; }
    Edge GetEdge() const { return edge; }

    virtual Pixels Read() const;
    // A function that reads the current pixels on any thread.
    std::function<tolvex::Pixels()> Reader() const;
    void Replace(Pixels pixels);
    // Increases when the pixels are replaced.
    std::uint32_t Revision() const { return revision; }

protected:
    Texture(int width, int height, Detail detail) : width(width), height(height), detail(detail) {}

private:
    int width = 0;
    int height = 0;
    Detail detail = Detail::Flat;
    Edge edge = Edge::Clamp;
    std::uint32_t revision = 0;
    // Only one of these is set. Files stay compressed, which needs a tenth of the memory.
    Pixels pixels;
    std::shared_ptr<const std::vector<std::uint8_t>> file;
};

}
