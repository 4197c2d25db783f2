/*
 * Computes textures for hair, teeth and eyes pixel by pixel from formulas, without any input
 * pictures. The functions share no state. In each one, a pixel's center is first turned into a
 * position relative to the picture, so the pattern keeps its proportions at another size. That
 * position drives masks, which blend colors step by step, and the result goes through UiColor into
 * the four channels of the pixel.
 */
#include "tools/fighters/HeadPictures.h"

#include "tools/fighters/Noise.h"

#include <vector>

namespace tolvex {

Pixels PaintHair(int size) {
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const float u = (float(x) + 0.5F) / float(size);
            const float v = (float(y) + 0.5F) / float(size);
            // The left and right edges must match.
            const Vector3 round(std::cos(u * 2 * Pi), 0, std::sin(u * 2 * Pi));
            // The noise is read along a circle, so the shift is the same at u = 0 and u = 1 and
            // the edges still match. It bends the strands a little on their way across.
            const float turn = (u + 0.04F * Noise(round * 2 + Vector3(0, v * 4, 0), 1)) * 2 * Pi;
            // Streaks of this width and length. A whole turn is 2 pi wide, and the picture is 1 long.
            const auto streak = [&](float width, float length, float draw) {
                // Moving down by `length` advances the noise by one `width`: with 0.022 and 0.5, v
                // = 0.5 gives 0.022. `draw` shifts the place of reading, so that the layers don't
                // repeat each other.
                return Noise({std::cos(turn), v * width / length + draw, std::sin(turn)}, width);
            };
            const float fine = Ramp(streak(0.022F, 0.5F, 0), 0.1F, 0.9F);
            const float lock = Ramp(0.5F * streak(0.15F, 0.7F, 1) + 0.5F * streak(0.05F, 0.6F, 4), 0.1F, 0.9F);
            // Dark gaps where locks lie beside each other.
            const float gap = std::pow(1 - std::abs(2 * streak(0.24F, 1.5F, 2) - 1), 5.F);
            // `gap` is 1 where its noise is 0.5 and drops fast beside it: noise of 0.4 gives 0.8
            // to the power of 5, about 0.33. That keeps the gaps narrow.
            const float tone = (0.45F + 0.3F * fine + 0.4F * lock) * (1 - 0.45F * gap);
            // Strong locks lower the alpha and gaps raise it, so whole locks differ in alpha and
            // not only single strands.
            const float low = std::clamp(0.25F + 0.7F * streak(0.019F, 0.5F, 3) - 0.4F * lock + 0.4F * gap, 0.F, 1.F);
            const UiColor dot(
                Color(std::min(tone, 1.F), std::min(tone * 0.97F, 1.F), std::min(tone * 0.93F, 1.F), low));
            // Copies r, g, b and a in one go, which relies on the four lying next to each other,
            // starting with r.
            std::copy_n(&dot.r, 4, pixels.At(x, y));
        }
    }
    return pixels;
}

// Needs a size of at least 24, because the rings' reach is size / 24 and is used as a divisor. 512
// gives a reach of 21 pixels.
Pixels PaintCurls(int size) {
    std::vector<float> height(static_cast<std::size_t>(size) * static_cast<std::size_t>(size));
    // A fixed start, so each run draws the same curls.
    std::uint32_t dice = 7;
    // The product wraps at 32 bits. Dropping the lowest 8 leaves 24 bits, which a float holds
    // exactly, so the result is at least 0 and below 1.
    const auto next = [&] { return float((dice = dice * 1664525U + 1013904223U) >> 8) / 16777216.F; };
    // Overlapping rings.
    const int reach = size / 24;
    for (int curl = 0; curl < 2600; ++curl) {
        const Vector2 middle{next() * float(size), next() * float(size)};
        const float radius = float(reach) * (0.35F + 0.45F * next());
        const float above = 0.35F + 0.65F * next();
        for (int dy = -reach; dy <= reach; ++dy)
            for (int dx = -reach; dx <= reach; ++dx) {
                const float away = (Vector2{float(dx), float(dy)}.Length() - radius) / (0.16F * float(reach));
                // Rings that cross an edge continue on the opposite one, so the picture can be
                // repeated. Adding size first avoids a negative remainder: 3 - 21 + 512 is column
                // 494.
                const int x = (int(middle.x) + dx + size) % size;
                const int y = (int(middle.y) + dy + size) % size;
                float& there = height[static_cast<std::size_t>(y * size + x)];
                // The highest ring wins. A sum would blur crossings and could exceed 1.
                there = std::max(there, above * std::exp(-away * away));
            }
    }
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y)
        for (int x = 0; x < size; ++x) {
            const float there = height[static_cast<std::size_t>(y * size + x)];
            const float tone = 0.45F + 0.55F * there;
            const UiColor dot(Color(tone, tone * 0.97F, tone * 0.94F, 1 - there));
            std::copy_n(&dot.r, 4, pixels.At(x, y));
        }
    return pixels;
}

Pixels PaintTeeth(int size) {
    Pixels pixels(size, size / 2);
    for (int y = 0; y < pixels.height; ++y)
        for (int x = 0; x < size; ++x) {
            const float across = std::abs((float(x) + 0.5F) / float(size) * 2 - 1);
            const float down = (float(y) + 0.5F) / float(pixels.height);
            // Towards the sides, teeth get narrower and darker.
            const float count = 5.2F * (across + 0.22F * across * across);
            // 0 in the middle of a tooth and 1 at its borders. Halfway to the side, count is 5.2 *
            // 0.555 = 2.89, so the pixel belongs to the third tooth and `within` is 0.77.
            const float within = std::abs(count - std::floor(count) - 0.5F) * 2;
            const float dark = Ramp(across, 0.45F, 1);
            // Every second tooth ends 0.05 higher, and all get shorter towards the sides. The
            // fourth power below rounds just the corners.
            const float end = 0.72F - 0.05F * (std::fmod(std::floor(count), 2.F))-0.12F * across * across;
            const float rounded = end - 0.1F * std::pow(within, 4.F);
            Color tooth = Lerp(Color(0.9F, 0.86F, 0.78F), Color(0.72F, 0.64F, 0.55F), Ramp(within, 0.8F, 1));
            tooth = tooth * Lerp(Color(0.62F, 0.5F, 0.46F), Color(), Ramp(down, 0, 0.3F)); // shadow of the lip
            const Color mouth = down > 0.86F ? Color(0.42F, 0.36F, 0.32F) : Color(0.1F, 0.04F, 0.04F);
            const Color both = Lerp(tooth, mouth, Ramp(down, rounded - 0.02F, rounded + 0.02F));
            const UiColor dot(Lerp(both, Color(0.07F, 0.03F, 0.03F), dark).WithAlpha(1));
            std::copy_n(&dot.r, 4, pixels.At(x, y));
        }
    return pixels;
}

Pixels PaintEye(int size, Color inner, Color outer) {
    constexpr float iris = 0.485F;
    constexpr float pupil = 0.19F;
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const Vector2 p{(float(x) + 0.5F) / float(size) * 2 - 1, (float(y) + 0.5F) / float(size) * 2 - 1};
            const float out = p.Length();
            const float turn = std::atan2(p.y, p.x);
            Color color = Lerp(Color(0.77F, 0.73F, 0.7F), Color(0.64F, 0.47F, 0.43F), Ramp(out, 0.6F, 1));
            const float rays = Noise({turn * 9, out * 2, 0}, 1) * 0.6F + Noise({turn * 3, out * 5, 4}, 1) * 0.4F;
            // The rays shift the border between the two colors, so that it looks frayed instead of
            // like a circle.
            Color ring = Lerp(inner, outer, Ramp(out + 0.1F * (rays - 0.5F), 0.24F, 0.47F));
            ring = ring * Lerp(Color(0.7F, 0.7F, 0.7F), Color(1.25F, 1.25F, 1.25F), rays);
            // Light that enters from above leaves the iris below.
            ring = Lerp(ring, ring * Color(1.45F, 1.4F, 1.35F), Ramp(p.y, -0.1F, 0.4F));
            // The pupil comes after the rays and the light, which would otherwise brighten it.
            ring = Lerp(ring, Color(0.012F, 0.01F, 0.01F), Ramp(out, pupil + 0.03F, pupil - 0.02F));
            ring = Lerp(ring, ring * Color(0.4F, 0.38F, 0.38F), Ramp(out, iris - 0.07F, iris));
            color = Lerp(color, ring, Ramp(out, iris + 0.035F, iris - 0.025F));
            // The lids cast shadows, mostly the upper one.
            const float shadow = Ramp(p.y + 0.12F * p.x * p.x, -0.12F, -0.5F) + 0.35F * Ramp(p.y, 0.3F, 0.5F);
            color = Lerp(color, color * Color(0.36F, 0.31F, 0.31F), std::min(shadow, 1.F));
            // The brightening steps multiply by up to 1.25 and 1.45, so light iris colors can
            // exceed 1 here.
            const UiColor dot(Color(std::min(color.r, 1.F), std::min(color.g, 1.F), std::min(color.b, 1.F), 1));
            std::copy_n(&dot.r, 4, pixels.At(x, y));
        }
    }
    return pixels;
}

}
