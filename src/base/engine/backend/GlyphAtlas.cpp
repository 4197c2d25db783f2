/*
 * Turns shaped lines of text into textured quads, drawing a glyph image on first use and keeping
 * it in a shared atlas. AddLine chooses a raster size and pixel position for each glyph, rounds
 * them into a key and asks Find for the picture. On a miss, Draw or DrawColored renders it with
 * FreeType and reserves a spot through Place. When no spot is left, the whole atlas is emptied and
 * the generation rises, because earlier quads then point to the wrong pixels.
 */
#include "base/engine/backend/GlyphAtlas.h"

#include "base/core/Process.h"
#include "base/engine/backend/FontFaces.h"

#include <algorithm>
#include <array>
#include <ft2build.h>
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H

namespace tolvex {

namespace {

constexpr int phases = 4;
constexpr float keySteps = 32;
constexpr float largest = 800; // maximum glyph size in pixels, because a few such glyphs fill the atlas; larger text is
                               // scaled up

// Rounds the size of scaled text. Otherwise, an animated scale would fill the atlas with sizes that are used only once.
float NearSize(float pixels) {
    // Steps grow with the size, so each doubling has at most 16 sizes: at 103 pixels the step is
    // 2^(6 - 4) = 4, and the result is 26 * 4 = 104. Below 32 pixels the step is 1.
    const float step = std::max(1.F, std::exp2(std::floor(std::log2(std::max(pixels, 1.F))) - 4));
    return std::max(step, std::round(pixels / step) * step);
}

Color At(const TextColor& color, float height) {
    return Lerp(color.bottom, color.top, std::clamp(height, 0.F, 1.F));
}

}

GlyphAtlas& GlyphAtlas::Get() {
    return Process::Get<GlyphAtlas>();
}

GlyphAtlas::GlyphAtlas() : coverage(std::size_t{size} * size) {}
GlyphAtlas::~GlyphAtlas() = default;

std::size_t GlyphAtlas::Hash::operator()(const Key& key) const {
    std::uint64_t mixed =
        (std::uint64_t{key.glyph} << 32 | std::uint64_t{key.face} << 16 | key.size) * 0x9E3779B97F4A7C15U;
    mixed ^= (std::uint64_t{key.outline} << 16 | key.phase) * 0xC2B2AE3D27D4EB4FU;
    return static_cast<std::size_t>(mixed ^ mixed >> 29);
}

void GlyphAtlas::AddLine(const TextLine& line, const TextPlacement& placement, const PixelGrid& grid,
                         std::vector<UiQuad>& quads) {
    const UiFrame& frame = placement.frame;
    const float scale = frame.up.Length();
    const float wanted = grid.ToPixels(placement.size * scale);
    const bool upright = frame.right == Vector3(1, 0, 0) && frame.up == Vector3(0, 1, 0) && wanted <= largest;
    const float pixels = upright ? wanted : std::min(NearSize(wanted), largest);
    if (!(pixels > 1)) return;

    const float toUnits = placement.size / pixels;
    const float outline = placement.outline / toUnits;
    // Upright text is aligned to whole pixels; rotated text moves smoothly.
    const Vector2 start = upright ? grid.ToPixels(frame.origin.XY()) : Vector2();
    const Vector2 pen = upright ? Vector2{start.x, std::round(start.y)} : start;
    const float step = 1 / grid.pixelsPerUnit;
    // From here on, glyphs are laid out in pixels. This frame converts them back to units; for
    // text above the largest size, that also stretches the smaller pictures.
    const UiFrame pixelFrame = upright ? UiFrame{Vector3(grid.ToUnits({}), frame.origin.z), {step, 0}, {0, step}}
                                       : UiFrame{frame.origin, frame.right * toUnits, frame.up * toUnits};

    FontFaces& faces = FontFaces::Get();
    for (const TextGlyph& glyph : line.glyphs) {
        const float x = pen.x + glyph.x * pixels;
        const float steps = faces.Shapes(glyph.face).wide ? 1 : phases;
        // At x = 10.3, four steps give 10.25, hence pixel 10 and phase 1; at 10.9 they give pixel
        // 11 and phase 0. Rounding before taking the floor keeps the phase below 4.
        const float stepped = std::round(x * steps) / steps;
        const float whole = std::floor(stepped);
        const Key key{glyph.glyph, glyph.face, static_cast<std::uint16_t>(std::lround(pixels * keySteps)),
                      static_cast<std::uint16_t>(std::lround(outline * keySteps)),
                      static_cast<std::uint16_t>((stepped - whole) * phases)};
        // The reference is only good until the next call of Find, which may empty the map.
        const Picture& picture = Find(key);
        if (picture.width == 0) continue;

        const Vector2 corner{whole + static_cast<float>(picture.left),
                             std::round(pen.y + glyph.y * pixels) + static_cast<float>(picture.bottom)};
        const auto width = static_cast<float>(picture.width);
        const auto height = static_cast<float>(picture.height);
        constexpr float texel = 1.F / size;
        const Rect uv{static_cast<float>(picture.x) * texel, static_cast<float>(picture.y) * texel, width * texel,
                      height * texel};

        // Finds the first colour that begins after this byte and steps back to the one in force.
        // With colours from 0 and 5, byte 4 gets the first and byte 5 the second.
        const auto next = std::ranges::upper_bound(placement.colors, glyph.byte, {}, &TextColor::begin);
        const TextColor& color = *std::prev(next);
        // The gradient runs from the baseline to 0.72 of the font size. At 100 pixels, an edge 36
        // pixels up gets the middle colour; edges below the baseline or above 72 are clamped.
        const float capital = pixels * 0.72F;
        UiQuad quad =
            MakeQuad(pixelFrame, {corner.x, corner.y, width, height}, uv,
                     At(color, (corner.y + height - pen.y) / capital), At(color, (corner.y - pen.y) / capital));
        for (UiVertex& vertex : quad) {
            vertex.fill = picture.isColored ? UiFill::Emoji : UiFill::Glyph;
            // For coloured pictures, this field carries the distance between two colour planes in
            // texture coordinates.
            if (picture.isColored) vertex.halfSize.y = (height + 1) * texel;
        }
        quads.push_back(quad);
    }
}

const GlyphAtlas::Picture& GlyphAtlas::Find(const Key& key) {
    const auto found = pictures.find(key);
    if (found != pictures.end()) return found->second;
    // Draw comes first because it may empty the map; the entry added afterwards survives. Empty
    // pictures are kept too, so a space is not loaded again each time.
    const Picture made = Draw(key);
    return pictures[key] = made;
}

GlyphAtlas::Picture GlyphAtlas::Draw(const Key& key) {
    const FontFaces::Face& face = FontFaces::Get().Outlines(key.face);
    FT_Face outlines = face.outlines.get();
    if (face.isEmoji) return DrawColored(key, *outlines);
    const auto pixels = static_cast<float>(key.size) / keySteps;
    // FreeType takes the size in 1/64 points, and at 72 dpi a point is a pixel. The face is shared
    // between sizes, so the size is set before each load.
    FT_Set_Char_Size(outlines, 0, std::lround(pixels * 64), 72, 72);
    if (FT_Load_Glyph(outlines, key.glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP)) return {};
    if (outlines->glyph->format != FT_GLYPH_FORMAT_OUTLINE || outlines->glyph->outline.n_points == 0) return {};

    if (face.bolder > 0) {
        const FT_Pos strength = std::lround(face.bolder * pixels * 64);
        FT_Outline_Embolden(&outlines->glyph->outline, strength);
        // Emboldening moves only the right and upper edges, so half of it is taken back to keep
        // the letter centred: a strength of 64 shifts by 32, half a pixel.
        FT_Outline_Translate(&outlines->glyph->outline, -strength / 2, -strength / 2);
    }
    FT_Outline_Translate(&outlines->glyph->outline, key.phase * 64 / phases, 0);

    FT_Glyph glyph = nullptr;
    if (FT_Get_Glyph(outlines->glyph, &glyph)) return {};
    if (key.outline > 0) {
        FT_Stroker stroker = nullptr;
        FT_Stroker_New(outlines->glyph->library, &stroker);
        FT_Stroker_Set(stroker, std::lround(static_cast<float>(key.outline) / keySteps * 64), FT_STROKER_LINECAP_ROUND,
                       FT_STROKER_LINEJOIN_ROUND, 0);
        FT_Glyph_StrokeBorder(&glyph, stroker, false, true);
        FT_Stroker_Done(stroker);
    }
    Picture picture;
    // On success this swaps the outline for a bitmap; on failure the glyph stays as it was. Either
    // way, FT_Done_Glyph below frees the one that is left.
    if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
        const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
        const FT_Bitmap& bitmap = drawn->bitmap;
        picture.width = static_cast<int>(bitmap.width);
        picture.height = static_cast<int>(bitmap.rows);
        picture.left = drawn->left;
        picture.bottom = drawn->top - picture.height;
        if (picture.width > 0 && picture.width < size / 2 && picture.height < size / 2) {
            Place(picture);
            for (int row = 0; row < picture.height; ++row)
                std::copy_n(bitmap.buffer + row * bitmap.pitch, picture.width,
                            &coverage[static_cast<std::size_t>((picture.y + row) * size + picture.x)]);
        } else {
            picture = {};
        }
    }
    FT_Done_Glyph(glyph);
    return picture;
}

// Shrinks a coloured glyph: the font has it in one size, larger than most texts. Each pixel averages those it covers.
GlyphAtlas::Picture GlyphAtlas::DrawColored(const Key& key, FT_FaceRec_& face) {
    constexpr int planes = 4;
    if (key.outline > 0 || FT_Select_Size(&face, 0) || FT_Load_Glyph(&face, key.glyph, FT_LOAD_COLOR)) return {};
    const FT_Bitmap& from = face.glyph->bitmap;
    if (from.pixel_mode != FT_PIXEL_MODE_BGRA || from.rows == 0) return {};
    const float scale = static_cast<float>(key.size) / keySteps / static_cast<float>(face.size->metrics.y_ppem);
    const auto scaled = [scale](auto length) {
        return static_cast<int>(std::lround(static_cast<float>(length) * scale));
    };
    const int width = scaled(from.width);
    const int height = scaled(from.rows);
    if (width < 1 || height < 1 || width >= size / 2 || (height + 1) * planes >= size / 2) return {};

    Picture place{.width = width, .height = (height + 1) * planes};
    Place(place);
    // Gives the source pixels that one target pixel covers. Shrinking 10 to 4, pixel 1 covers 2 up
    // to but not including 5. When enlarging, both ends can be equal, so at least one pixel is
    // taken and the average never divides by zero.
    const auto range = [](int at, int count, unsigned whole) {
        const auto begin = static_cast<unsigned>(at) * whole / static_cast<unsigned>(count);
        return std::pair(begin,
                         std::max(begin + 1, static_cast<unsigned>(at + 1) * whole / static_cast<unsigned>(count)));
    };
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const auto [top, bottom] = range(y, height, from.rows);
            const auto [left, right] = range(x, width, from.width);
            // The font's colours are already multiplied by alpha, so plain sums give transparent
            // pixels no weight.
            std::array<unsigned, planes> sums{};
            for (unsigned row = top; row < bottom; ++row)
                for (unsigned column = left; column < right; ++column)
                    for (std::size_t plane = 0; plane < planes; ++plane)
                        sums[plane] += from.buffer[row * static_cast<unsigned>(from.pitch) + column * planes + plane];
            const unsigned count = (bottom - top) * (right - left);
            constexpr std::array order{2, 1, 0, 3}; // the font stores blue, green, red and alpha
            for (int plane = 0; plane < planes; ++plane)
                coverage[static_cast<std::size_t>((place.y + plane * (height + 1) + y) * size + place.x + x)] =
                    static_cast<std::uint8_t>(sums[static_cast<std::size_t>(order[static_cast<std::size_t>(plane)])] /
                                              count);
        }
    return {.x = place.x,
            .y = place.y,
            .width = width,
            .height = height,
            .left = scaled(face.glyph->bitmap_left),
            .bottom = scaled(face.glyph->bitmap_top) - height,
            .isColored = true};
}

void GlyphAtlas::Place(Picture& picture) {
    // One empty pixel on each side prevents neighbours from showing in scaled text.
    const int width = picture.width + 2;
    const int height = picture.height + 2;
    // Callers pass only pictures smaller than half the atlas in both directions. They fit once it
    // is empty, so the second attempt is not checked.
    auto corner = shelves.Place(width, height);
    if (!corner) {
        MakeRoom();
        corner = shelves.Place(width, height);
    }
    picture.x = corner->x + 1;
    picture.y = corner->y + 1;
    changed.first = std::min(changed.first, picture.y);
    changed.end = std::max(changed.end, picture.y + picture.height);
}

void GlyphAtlas::MakeRoom() {
    pictures.clear();
    shelves.Clear();
    std::ranges::fill(coverage, std::uint8_t{0});
    // All rows count as changed, so that the erased pixels reach the texture as well.
    changed = {0, size};
    ++generation;
}

}
