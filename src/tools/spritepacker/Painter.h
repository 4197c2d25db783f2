#pragma once

#include <cairo.h>
#include <filesystem>
#include <memory>
#include <optional>
#include <string>

using Surface = std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)>;

Surface MakeSurface(int width, int height);

// A vertical gradient that replaces the colors of an image; its shape stays.
struct Tint {
    double top[3];
    double bottom[3];

    // "FFC24B" or "FFC24B EFA426".
    static Tint Read(const std::string& text);
};

// Draws an SVG or PNG file with a height in pixels; the width keeps the proportions.
Surface Paint(const std::filesystem::path& file, int height, const std::optional<Tint>& tint);
