/*
 * Computes fourteen square textures from formulas and writes each as a PNG into the given folder.
 * Paint calls a painter once per pixel with u and v between 0 and 1, and the painter returns a
 * color from its position alone. The painters build on Random, a hash without state, so each run
 * gives the same pictures; salts separate patterns that share a grid. Alpha mostly carries the
 * height, but Fence uses it for opacity, Grain for a fourth pattern, and Night sets it to 1.
 */
#include "base/core/Files.h"
#include "base/engine/Texture.h"
#include "base/engine/UiDrawList.h"
#include "base/engine/backend/PictureFiles.h"
#include "tools/Tool.h"

#include <algorithm>
#include <cmath>
#include <functional>

namespace tolvex {
namespace {

// A surface's colour at a position; alpha contains its height, for lighting.
using Painter = std::function<Color(float u, float v)>;

float Random(int x, int y, int salt = 0) {
    // Unsigned arithmetic lets the products wrap around in a defined way, for negative coordinates
    // too.
    std::uint32_t n = std::uint32_t(x) * 374761393U + std::uint32_t(y) * 668265263U + std::uint32_t(salt) * 2246822519U;
    n = (n ^ n >> 13) * 1274126177U;
    // The low 16 bits give a value from 0 to 1, both included.
    return float((n ^ n >> 16) & 0xFFFF) / 65535.F;
}

float Smooth(float t) {
    // The clamp lets callers pass any number. They use it for soft thresholds: Smooth((d - start)
    // / width) is 0 up to `start` and 1 from `start + width`.
    t = std::clamp(t, 0.F, 1.F);
    return t * t * (3 - 2 * t);
}

// Noise that repeats without seams, with this many cells per side.
float Noise(float u, float v, int cells, int salt = 0) {
    const float x = u * float(cells);
    const float y = v * float(cells);
    const int ix = int(std::floor(x));
    const int iy = int(std::floor(y));
    const auto at = [&](int dx, int dy) {
        // The remainder of a negative number is negative in C++, hence the second step: with 4
        // cells, column -1 becomes 3. Column 4 becomes 0, which joins the right edge to the left.
        return Random(((ix + dx) % cells + cells) % cells, ((iy + dy) % cells + cells) % cells, salt);
    };
    // Smoothed weights flatten the slope at the grid points; plain linear ones would show creases
    // there.
    const float tx = Smooth(x - float(ix));
    const float ty = Smooth(y - float(iy));
    return Lerp(Lerp(at(0, 0), at(1, 0), tx), Lerp(at(0, 1), at(1, 1), tx), ty);
}

// Noise with several levels of detail.
float Cloud(float u, float v, int cells, int salt = 0) {
    float sum = 0;
    float weight = 0.5F;
    // The weights 0.5, 0.25 and so on add up to 0.96875, so the result averages a little below
    // 0.5, which many painters subtract. Doubling keeps the cells whole, and with them the
    // seamless repeat. Salt 40 uses 40 to 44.
    for (int octave = 0; octave < 5; ++octave, cells *= 2, weight /= 2)
        sum += weight * Noise(u, v, cells, salt + octave);
    return sum;
}

Color Gray(float value, float height) {
    return {value, value, value, height};
}

// Eight rows of painted bricks; some of the paint has come off.
Color Bricks(float u, float v) {
    constexpr int rows = 8;
    constexpr int columns = 4;
    const int row = int(v * rows);
    // Odd rows move by half a brick.
    const float along = u * columns + (row % 2 ? 0.5F : 0);
    // In odd rows `along` reaches 4.5, and the remainder gives the half brick on the right the
    // number, and so the tone, of the one on the left.
    const int column = int(along) % columns;
    const float x = along - std::floor(along);
    const float y = v * rows - float(row);
    // Distance to the nearest joint. A brick is twice as long as high, so x counts twice as much
    // as y and all joints get the same width. The noise makes the edges uneven.
    const float edge =
        std::min({x * 0.5F, (1 - x) * 0.5F, y * 0.25F, (1 - y) * 0.25F}) + 0.008F * (Noise(u, v, 48) - 0.5F);
    // Below 0.008 is mortar, from 0.022 on full brick.
    const float brick = Smooth((edge - 0.008F) / 0.014F);
    const float tone = 0.82F + 0.18F * Random(column, row, 5) + 0.12F * (Cloud(u, v, 8) - 0.5F);
    // Paint comes off where the cloud exceeds 0.62; the factor `brick` keeps the mortar out of it.
    const float worn = Smooth((Cloud(u, v, 6, 40) - 0.62F) * 9) * brick;
    Color color = Lerp(Color(0.46F, 0.45F, 0.44F), Color(tone, tone, tone), brick);
    color = Lerp(color, Color(1.0F, 0.66F, 0.5F) * Color(tone, tone, tone), worn * 0.6F);
    color.a = 0.25F + 0.6F * brick + 0.15F * Cloud(u, v, 32, 9) - 0.08F * worn;
    return color;
}

// A concrete floor with stains, scratches and a few fine cracks.
Color Concrete(float u, float v) {
    const float cloud = Cloud(u, v, 5, 3);
    // Close to 0 along the curves where the cloud crosses 0.5, which gives thin, winding lines.
    const float crack = std::abs(Cloud(u, v, 4, 70) - 0.5F);
    // The coarse noise hides long stretches of those curves, so that separate cracks remain
    // instead of closed loops.
    const float line = Smooth(1 - crack / 0.0035F) * Smooth((Noise(u, v, 3, 12) - 0.45F) * 5);
    const float scuff = Smooth((Noise(u * 1, v, 24, 30) * Noise(u, v, 6, 31) - 0.5F) * 6);
    const float tone = 0.74F + 0.36F * (cloud - 0.5F) + 0.08F * (Noise(u, v, 128) - 0.5F) - 0.3F * line - 0.08F * scuff;
    // The same fine noise as in the tone, so lighter grains are also higher.
    return Gray(tone, 0.7F + 0.2F * (Noise(u, v, 128) - 0.5F) - 0.6F * line);
}

// Rubber tiles with light grains, four per texture.
Color Rubber(float u, float v) {
    const float x = std::fmod(u * 2, 1.F);
    const float y = std::fmod(v * 2, 1.F);
    const float seam = Smooth(std::min({x, 1 - x, y, 1 - y}) / 0.006F);
    const int grain = 220;
    // About one grain in 22 is light; a second salt chooses its brightness independently of that
    // choice.
    const float speck =
        Random(int(u * grain), int(v * grain), 8) > 0.955F ? Random(int(u * grain), int(v * grain), 9) : 0;
    const float tone = (0.66F + 0.16F * (Cloud(u, v, 6, 22) - 0.5F) + 0.34F * speck) * (0.55F + 0.45F * seam);
    return Gray(tone, 0.2F + 0.6F * seam + 0.12F * Noise(u, v, 160));
}

Color Planks(float u, float v) {
    constexpr int boards = 6;
    const int board = int(v * boards);
    const float y = v * boards - float(board);
    // Moves the joint and the grain of each board by its own amount, so that the joints don't line
    // up.
    const float shift = Random(board, 0, 3);
    // 0 at the board's single joint, 0.5 at the farthest point from it.
    const float end = std::abs(std::fmod(u + shift, 1.F) - 0.5F);
    // Both kinds of gap look equally wide: 0.025 of a board is about 0.0042 of the texture, close
    // to the 0.004 at the joint.
    const float gap = Smooth(std::min({y / 0.025F, (1 - y) / 0.025F, end / 0.004F}));
    // The pattern repeats nine times across the boards but once along them, which stretches it
    // into fibres. The board's number as salt varies them.
    const float grain =
        Cloud(std::fmod(u + shift, 1.F), v * 9 - std::floor(v * 9), 4, board) * 0.5F + Noise(u, v, 90, board) * 0.2F;
    const float tone = (0.72F + 0.2F * Random(board, end > 0.25F, 4) + 0.3F * (grain - 0.35F)) * (0.4F + 0.6F * gap);
    return {tone, tone * 0.84F, tone * 0.66F, 0.2F + 0.7F * gap + 0.1F * grain};
}

// Stretched cloth with the marks of many fights.
Color Canvas(float u, float v) {
    // 160 threads in each direction, a little over three pixels each; the sum stays between 0 and
    // 1.
    const float weave = 0.5F + 0.25F * (std::sin(u * 2 * Pi * 160) + std::sin(v * 2 * Pi * 160));
    const float stain = Smooth((Cloud(u, v, 5, 55) - 0.58F) * 6);
    const float tone = 0.93F + 0.05F * (weave - 0.5F) + 0.1F * (Cloud(u, v, 7, 51) - 0.5F);
    return Lerp(Gray(tone, 0.4F + 0.2F * weave), Color(0.74F, 0.66F, 0.62F, 0.4F), 0.35F * stain);
}

// Distances to the nearest and second-nearest of many random points; `y` is 0 on the borders between their cells.
Vector2 Cells(float u, float v, int cells) {
    // Distances are measured in cells. Each cell has one random point, so the search covers the
    // cell and its eight neighbors.
    float nearest = 1;
    float second = 1;
    const int cx = int(u * cells);
    const int cy = int(v * cells);
    for (int dx = -1; dx <= 1; ++dx)
        for (int dy = -1; dy <= 1; ++dy) {
            // The wrapped numbers choose the point, while the distance uses the unwrapped ones; so
            // cells at the edge see the points from the opposite side in the right place.
            const int x = (cx + dx + cells) % cells;
            const int y = (cy + dy + cells) % cells;
            const float px = float(cx + dx) + Random(x, y, 1) - u * cells;
            const float py = float(cy + dy) + Random(x, y, 2) - v * cells;
            const float far = std::sqrt(px * px + py * py);
            // Must come before `nearest` changes: with 0.5 and 0.8, a new distance of 0.3 moves
            // the old 0.5 into `second`. A distance of 0.6 replaces just `second`.
            second = std::min(second, std::max(far, nearest));
            nearest = std::min(nearest, far);
        }
    // Both distances are equal on a border; a difference of 0.25 or more counts as inside.
    return {nearest, Smooth((second - nearest) / 0.25F)};
}

Color Leather(float u, float v) {
    // The borders between the cells serve as creases, darker and lower than the rest.
    const float fold = Cells(u, v, 36).y;
    const float tone = 0.86F + 0.12F * fold + 0.12F * (Cloud(u, v, 4, 17) - 0.5F);
    return Gray(tone, 0.3F + 0.5F * fold);
}

Color Steel(float u, float v) {
    // The second noise has a fixed u, so it varies along v alone and draws straight lines across
    // the texture. Their sum averages 0.35, which is subtracted below.
    const float brushed = Noise(u, v * 0.999F, 4, 1) * 0.2F + Noise(0.5F, v, 250, 2) * 0.5F;
    const float rust = Smooth((Cloud(u, v, 5, 90) - 0.68F) * 10);
    return Lerp(Gray(0.78F + 0.25F * (brushed - 0.35F), 0.5F), Color(0.62F, 0.42F, 0.3F, 0.45F), 0.6F * rust);
}

// A wire fence, transparent in between.
Color Fence(float u, float v) {
    const auto wire = [](float t) {
        // Distance from the middle of a period. Subtracting the floor also works for the negative
        // values of u - v.
        const float away = std::abs(t - std::floor(t) - 0.5F);
        return Smooth((0.085F - away) / 0.03F);
    };
    // A whole number of periods lets the diagonal wires meet at the texture's edges.
    const float a = wire((u + v) * 8);
    const float b = wire((u - v) * 8);
    const float cover = std::max(a, b);
    return {0.55F + 0.4F * cover, 0.55F + 0.4F * cover, 0.58F + 0.4F * cover, cover};
}

// Glazed tiles, six by six, a few of them chipped.
Color Tiles(float u, float v) {
    constexpr int across = 6;
    const int column = int(u * across);
    const int row = int(v * across);
    const float x = u * across - float(column);
    const float y = v * across - float(row);
    // About 7 percent of the tiles are chipped: the noise widens their joint unevenly, by up to
    // 0.09 of a tile.
    const float chip = Random(column, row, 6) > 0.93F ? 0.09F * Noise(u, v, 40, 7) : 0;
    const float tile = Smooth((std::min({x, 1 - x, y, 1 - y}) - 0.025F - chip) / 0.03F);
    const float tone = 0.86F + 0.12F * Random(column, row, 5) + 0.1F * (Cloud(u, v, 5, 8) - 0.5F);
    return Lerp(Color(0.42F, 0.41F, 0.39F, 0.3F), Color(tone, tone, tone, 0.8F), tile);
}

// Corrugated metal with running rust.
Color Sheet(float u, float v) {
    // Twelve ribs; the wave sets the brightness and the height together.
    const float wave = 0.5F + 0.5F * std::sin(u * 2 * Pi * 12);
    // Half the frequency along v draws the rust out into streaks.
    const float rust = Smooth((Cloud(u, v * 0.5F, 7, 91) - 0.6F) * 8);
    const float tone = 0.55F + 0.4F * wave + 0.12F * (Cloud(u, v, 6, 92) - 0.5F);
    // The rust color is multiplied by the tone, so the ribs stay visible through it.
    return Lerp(Gray(tone, wave), Color(0.6F * tone, 0.36F * tone, 0.24F * tone, wave), 0.5F * rust);
}

// Polished slabs with veins, two by two.
Color Marble(float u, float v) {
    // Veins follow the curves where the cloud crosses 0.5, as the cracks in Concrete do; the added
    // noise bends them.
    const float vein = std::abs(Cloud(u, v, 3, 33) - 0.5F + 0.3F * (Noise(u, v, 5, 34) - 0.5F));
    const float fine = std::abs(Cloud(u, v, 6, 36) - 0.5F);
    const float x = std::fmod(u * 2, 1.F);
    const float y = std::fmod(v * 2, 1.F);
    // 0 in the seams and 1 on the slabs, which lowers both the tone and the height there.
    const float seam = Smooth(std::min({x, 1 - x, y, 1 - y}) / 0.005F);
    const float tone = 0.97F - 0.2F * Smooth(1 - vein / 0.03F) - 0.08F * Smooth(1 - fine / 0.02F) +
                       0.08F * (Cloud(u, v, 4, 35) - 0.5F) - 0.3F * (1 - seam);
    return {tone, tone * 0.985F, tone * 0.96F, 0.5F + 0.4F * seam};
}

// Smooth plaster with fresh paint.
Color Plaster(float u, float v) {
    const float tone = 0.93F + 0.07F * (Cloud(u, v, 5, 44) - 0.5F) + 0.05F * (Noise(u, v, 150, 45) - 0.5F);
    // The relief has its own salt and a finer grid, so the bumps don't follow the stains in the
    // paint.
    return Gray(tone, 0.5F + 0.4F * Cloud(u, v, 40, 46));
}

// Distant houses at night: 24 storeys with 24 windows each. Some are offices with lights on all night.
Color Night(float u, float v) {
    constexpr int windows = 24;
    const int column = int(u * windows);
    const int row = int(v * windows);
    const float x = std::abs(u * windows - float(column) - 0.5F);
    const float y = std::abs(v * windows - float(row) - 0.5F);
    // The comparison counts as 0 or 1: a lighter band separates the storeys.
    const Color wall = Lerp(Color(0.045F, 0.06F, 0.1F), Color(0.07F, 0.085F, 0.13F), y > 0.42F);
    const float inside = Smooth((0.34F - x) / 0.08F) * Smooth((0.3F - y) / 0.08F);
    // Eight neighboring windows share one draw, so whole groups of a storey become offices.
    const bool office = Random(row, column / 8, 71) > 0.82F;
    // About 92 percent of an office's windows are lit, and 34 percent of the others, with a
    // brightness from 0.35 to 1.
    const float lit = Random(column, row, 72) < (office ? 0.92F : 0.34F) ? 0.35F + 0.65F * Random(column, row, 73) : 0;
    const Color warm = Lerp(Color(1, 0.72F, 0.36F), Color(1, 0.88F, 0.66F), Random(column, row, 74));
    // Offices have cold light throughout, as do about 15 percent of the other windows.
    const Color lamp = office || Random(column, row, 75) > 0.85F ? Color(0.72F, 0.86F, 1) : warm;
    const Color glass(0.03F, 0.045F, 0.085F);
    Color color = Lerp(wall, Lerp(glass, lamp, lit), inside);
    color.a = 1;
    return color;
}

// Four patterns for Furniture.glsl: leather grain, fibres along u, woven cloth, and clouds for dirt.
Color Grain(float u, float v) {
    // Bends v slightly along u, so that the fibres below wave instead of running straight.
    const float bent = v + 0.012F * Noise(u, v, 3, 61) + 0.003F * Noise(u, v, 9, 62);
    const float fibres =
        0.5F * Noise(0.5F, bent, 46, 63) + 0.3F * Noise(0.25F, bent, 150, 64) + 0.2F * Noise(u, v, 12, 65);
    // The product of the sines gives a checkered weave, where the sum in Canvas gives crossing
    // threads.
    const float weave =
        0.5F + 0.25F * (std::sin(u * 2 * Pi * 110) * std::sin(v * 2 * Pi * 110)) + 0.5F * (Noise(u, v, 200, 66) - 0.5F);
    // The channels are four separate masks, not a color, so their order matters to whatever reads
    // them.
    return {Cells(u, v, 84).y, fibres, weave, Cloud(u, v, 4, 67)};
}

void Paint(const std::filesystem::path& folder, const char* name, int size, const Painter& painter) {
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            // Samples the middle of the pixel: at size 512, u runs from about 0.001 to 0.999. It
            // never reaches 1, so int(u * cells) stays a valid cell number.
            const UiColor dot(painter((float(x) + 0.5F) / float(size), (float(y) + 0.5F) / float(size)));
            // Copies four values starting at r, so UiColor must keep its channels next to each
            // other in the order of the pixels.
            std::copy_n(&dot.r, 4, pixels.At(x, y));
        }
    Files::Write(folder / (std::string(name) + ".png"), WritePng(pixels));
}

}
}

int main(int count, char** given) {
    using namespace tolvex;
    constexpr auto usage = "surfaces FOLDER\n"
                           "Paints the surfaces of rooms and furniture.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() != 1) throw WrongWords();
        // The name becomes the file name; a new surface needs its painter and an entry here.
        const std::pair<const char*, Color (*)(float, float)> surfaces[] = {
            {"Bricks", Bricks},   {"Concrete", Concrete}, {"Rubber", Rubber}, {"Planks", Planks}, {"Canvas", Canvas},
            {"Leather", Leather}, {"Steel", Steel},       {"Grain", Grain},   {"Tiles", Tiles},   {"Sheet", Sheet},
            {"Marble", Marble},   {"Plaster", Plaster},   {"Night", Night},   {"Fence", Fence}};
        for (const auto& [name, painter] : surfaces)
            Paint(words[0], name, 512, painter);
        return 0;
    });
}
