/*
 * Renders one SVG or PNG at a given pixel height onto a cairo surface and can recolor it. Paint
 * chooses the reader by extension, and both readers derive the width from the image's proportions.
 * A tint is applied last, because it needs the finished alpha. Unreadable images end in a
 * std::runtime_error.
 */
#include "tools/spritepacker/Painter.h"

#include <algorithm>
#include <cmath>
#include <librsvg/rsvg.h>
#include <stdexcept>

namespace {

using Context = std::unique_ptr<cairo_t, decltype(&cairo_destroy)>;

Context MakeContext(const Surface& surface) {
    return {cairo_create(surface.get()), cairo_destroy};
}

Surface PaintSvg(const std::filesystem::path& file, int height) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> svg(rsvg_handle_new_from_file(file.c_str(), &error),
                                                                     g_object_unref);
    if (!svg) throw std::runtime_error(error->message);

    gboolean hasBox = FALSE;
    RsvgRectangle box;
    rsvg_handle_get_intrinsic_dimensions(svg.get(), nullptr, nullptr, nullptr, nullptr, &hasBox, &box);
    // Without a viewBox there are no proportions from which to derive the width.
    if (!hasBox) throw std::runtime_error("the drawing has no viewBox");
    // A box of 100 by 50 at height 64 gives width 128; very narrow drawings still get one pixel.
    const int width = std::max(1, static_cast<int>(std::lround(height * box.width / box.height)));

    Surface surface = MakeSurface(width, height);
    const Context context = MakeContext(surface);
    const RsvgRectangle place{0, 0, static_cast<double>(width), static_cast<double>(height)};
    if (!rsvg_handle_render_document(svg.get(), context.get(), &place, &error))
        throw std::runtime_error(error->message);
    return surface;
}

// The best filter overshoots at hard edges. A color above its alpha is invalid and would wrap around in the PNG.
void LimitColors(const Surface& surface) {
    // Cairo must finish pending drawing before the bytes are changed directly, and be told about
    // the change afterwards.
    cairo_surface_flush(surface.get());
    constexpr int blueGreenRedAlpha = 4;
    unsigned char* const bytes = cairo_image_surface_get_data(surface.get());
    const int stride = cairo_image_surface_get_stride(surface.get());
    for (int y = 0; y < cairo_image_surface_get_height(surface.get()); ++y)
        for (int x = 0; x < cairo_image_surface_get_width(surface.get()); ++x) {
            // Rows are `stride` bytes apart, which can be more than the pixels need. Alpha is byte
            // 3 on little-endian machines.
            unsigned char* const pixel = bytes + y * stride + x * blueGreenRedAlpha;
            // Colors are premultiplied by alpha, so 130 with alpha 120 is lowered to 120.
            for (int part = 0; part < 3; ++part)
                pixel[part] = std::min(pixel[part], pixel[3]);
        }
    cairo_surface_mark_dirty(surface.get());
}

Surface PaintPng(const std::filesystem::path& file, int height) {
    const Surface picture(cairo_image_surface_create_from_png(file.c_str()), cairo_surface_destroy);
    // Cairo reports a failure through the surface's status, not through a null pointer.
    if (cairo_surface_status(picture.get()) != CAIRO_STATUS_SUCCESS) throw std::runtime_error("the PNG cannot be read");
    const double scale = static_cast<double>(height) / cairo_image_surface_get_height(picture.get());
    const int width = std::max(1, static_cast<int>(std::lround(cairo_image_surface_get_width(picture.get()) * scale)));
    Surface surface = MakeSurface(width, height);
    const Context context = MakeContext(surface);
    // The scale must be set before the source, because cairo fixes the source's position and size
    // by the transformation in effect at that moment.
    cairo_scale(context.get(), scale, scale);
    cairo_set_source_surface(context.get(), picture.get(), 0, 0);
    // The filter belongs to the pattern that the previous call created, so it can't be set
    // earlier.
    cairo_pattern_set_filter(cairo_get_source(context.get()), CAIRO_FILTER_BEST);
    cairo_paint(context.get());
    LimitColors(surface);
    return surface;
}

void Apply(const Tint& tint, const Surface& surface, int height) {
    const Context context = MakeContext(surface);
    cairo_pattern_t* gradient = cairo_pattern_create_linear(0, 0, 0, height);
    // The outer tenths stay in one color: at height 100 the blend runs from y 10 to 90.
    cairo_pattern_add_color_stop_rgb(gradient, 0.1, tint.top[0], tint.top[1], tint.top[2]);
    cairo_pattern_add_color_stop_rgb(gradient, 0.9, tint.bottom[0], tint.bottom[1], tint.bottom[2]);
    // IN multiplies the gradient by the alpha already there, which replaces the colors and keeps
    // the shape.
    cairo_set_operator(context.get(), CAIRO_OPERATOR_IN);
    cairo_set_source(context.get(), gradient);
    cairo_paint(context.get());
    // The context holds its own reference, so this gives up just the one from the creation.
    cairo_pattern_destroy(gradient);
}

}

Surface MakeSurface(int width, int height) {
    // A new image surface is fully transparent, so the parts not painted need no clearing.
    return {cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy};
}

Tint Tint::Read(const std::string& text) {
    // Either one color, or two with a single character between them.
    if (text.size() != 6 && text.size() != 13) throw std::runtime_error("a colour is RRGGBB or RRGGBB RRGGBB");
    Tint tint{};
    for (std::size_t part = 0; part < 3; ++part) {
        const auto at = [&](std::size_t begin) {
            return std::stoi(text.substr(begin + 2 * part, 2), nullptr, 16) / 255.0;
        };
        tint.top[part] = at(0);
        // With 6 characters this starts at 0 and repeats the top color; with 13 it starts at 7,
        // after the separator.
        tint.bottom[part] = at(text.size() - 6);
    }
    return tint;
}

Surface Paint(const std::filesystem::path& file, int height, const std::optional<Tint>& tint) {
    // The comparison is case-sensitive, and every extension other than .svg goes to the PNG
    // reader.
    Surface surface = file.extension() == ".svg" ? PaintSvg(file, height) : PaintPng(file, height);
    if (tint) Apply(*tint, surface, height);
    cairo_surface_flush(surface.get());
    return surface;
}
