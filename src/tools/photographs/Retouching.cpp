/*
 * Crops and resizes pictures with transparency and fills their transparent parts with a gradient.
 * Fit finds the bounds of what is visible and how many source pixels one new pixel covers; for
 * each new pixel, Span::Behind names the block of source pixels and Average blends it.
 */
#include "tools/photographs/Retouching.h"

#include <algorithm>
#include <array>
#include <cmath>

namespace tolvex {

namespace {

// Pixels along one side, from the first to the one after the last.
struct Span {
    int begin;
    int end;
    float Length() const { return static_cast<float>(end - begin); }
    // Also works on a reversed span, which stands for "nothing yet": {100, 0} with 40 becomes {40,
    // 41}.
    void Include(int at) {
        begin = std::min(begin, at);
        end = std::max(end, at + 1);
    }
    // Those that the pixel `at` of `size` covers, if each covers `scale` and the middles are at the same place.
    Span Behind(int at, int size, float scale) const {
        // For the span 100 to 300, size 50 and scale 4, the middle is 200, so pixel 0 begins at
        // 200 + 4 * (0 - 25) = 100 and ends at 104, where pixel 1 begins.
        const auto edge = [&](int pixel) {
            return static_cast<int>(std::lround(static_cast<float>(begin + end) / 2 +
                                                scale * (static_cast<float>(pixel) - static_cast<float>(size) / 2)));
        };
        // At least one pixel long, even if a scale below 1 rounds both edges to the same number.
        // The result may lie outside the picture.
        return {edge(at), std::max(edge(at + 1), edge(at) + 1)};
    }
};

std::array<std::uint8_t, 4> Average(const Pixels& picture, Span across, Span down) {
    std::array<int, 4> sum{};
    for (int y = std::max(down.begin, 0); y < std::min(down.end, picture.height); ++y)
        for (int x = std::max(across.begin, 0); x < std::min(across.end, picture.width); ++x) {
            const std::uint8_t* const pixel = picture.At(x, y);
            for (std::size_t part = 0; part < 3; ++part)
                sum[part] += pixel[part] * pixel[3]; // transparent pixels have no colour
            sum[3] += pixel[3];
        }
    std::array<std::uint8_t, 4> average{};
    // Nothing visible here, and the division below would be by zero.
    if (sum[3] == 0) return average;
    for (std::size_t part = 0; part < 3; ++part)
        average[part] = static_cast<std::uint8_t>(sum[part] / sum[3]);
    // Divided by the whole block, including what lies outside the picture, which thus counts as
    // transparent.
    average[3] = static_cast<std::uint8_t>(static_cast<float>(sum[3]) / (across.Length() * down.Length()));
    return average;
}

}

Pixels Fit(const Pixels& picture, int width, int height, float share, bool stands) {
    Span across{picture.width, 0}, down{picture.height, 0};
    for (int y = 0; y < picture.height; ++y)
        for (int x = 0; x < picture.width; ++x)
            if (picture.At(x, y)[3] > 0) {
                across.Include(x);
                down.Include(y);
            }
    // The larger ratio decides, so that both directions fit. 400 x 300 visible pixels in 200 x 100
    // give max(2, 3) / 0.97, about 3.09.
    const float scale =
        std::max(across.Length() / static_cast<float>(width), down.Length() / static_cast<float>(height)) / share;
    // Moves the middle so that the lower edge stays 1.5% of the height above the bottom, whatever
    // `share` is. Must follow the scale, which needs the true height.
    if (stands) down.begin = down.end - static_cast<int>(std::lround(AlmostAll * scale * static_cast<float>(height)));
    Pixels fitted(width, height);
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x)
            std::ranges::copy(Average(picture, across.Behind(x, width, scale), down.Behind(y, height, scale)),
                              fitted.At(x, y));
    return fitted;
}

void AddBackground(Pixels& picture, Color above, Color below) {
    for (int y = 0; y < picture.height; ++y) {
        const Color wall = Lerp(above, below, static_cast<float>(y) / static_cast<float>(picture.height));
        for (int x = 0; x < picture.width; ++x) {
            std::uint8_t* const pixel = picture.At(x, y);
            const float share = static_cast<float>(pixel[3]) / 255;
            // Wall colours run from 0 to 1, pixels from 0 to 255. A pixel of 200 with alpha 51
            // over 0.4 gives 102 + 0.2 * 98 = 121.6, rounded to 122.
            for (const auto& [part, behind] : {std::pair(0, wall.r), {1, wall.g}, {2, wall.b}})
                pixel[part] = static_cast<std::uint8_t>(Lerp(255 * behind, pixel[part], share) + 0.5F);
            pixel[3] = 255;
        }
    }
}

}
