#include "tools/fighters/SkinPainter.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// 1 within, 0 further out than `soft` beyond the edge.
float Within(Vector3 place, Vector3 middle, Vector3 radii, float soft = 0.35F) {
    const Vector3 away = place - middle;
    const float far = Vector3(away.x / radii.x, away.y / radii.y, away.z / radii.z).Length();
    return std::clamp((1 + soft - far) / soft, 0.F, 1.F);
}

Vector3 Mirrored(Vector3 place) {
    return {std::abs(place.x), place.y, place.z};
}

// Even noise between 0 and 1 that changes over `grain` metres.
float Noise(Vector3 place, float grain) {
    const auto at = [](int x, int y, int z) {
        std::uint32_t n =
            std::uint32_t(x) * 374761393U + std::uint32_t(y) * 668265263U + std::uint32_t(z) * 2147483647U;
        n = (n ^ n >> 13) * 1274126177U;
        return float((n ^ n >> 16) & 0xFFFF) / 65535.F;
    };
    const Vector3 p = place * (1 / grain);
    const int x = int(std::floor(p.x));
    const int y = int(std::floor(p.y));
    const int z = int(std::floor(p.z));
    const auto ease = [](float t) { return t * t * (3 - 2 * t); };
    const float u = ease(p.x - float(x));
    const float v = ease(p.y - float(y));
    const float w = ease(p.z - float(z));
    const auto row = [&](int dy, int dz) { return Lerp(at(x, y + dy, z + dz), at(x + 1, y + dy, z + dz), u); };
    return Lerp(Lerp(row(0, 0), row(1, 0), v), Lerp(row(0, 1), row(1, 1), v), w);
}

}

float SkinPainter::Hair(Vector3 place) const {
    const Vector3 p = Mirrored(place);
    if (p.y < 1.56F) return 0;
    // Brows: an arc over the eye, thicker towards the nose.
    const float along = std::clamp((p.x - 0.011F) / 0.041F, 0.F, 1.F);
    const float arc = 1.7045F + 0.0075F * std::sin(along * 2.3F) - 0.0035F * along;
    const float thick = (anatomy.build.woman ? 0.0026F : 0.0038F) * (1 - 0.55F * along * along);
    const float ragged = thick * (0.85F + 0.5F * Noise({place.x * 3 + place.y, 0, 0}, 0.002F));
    float brow = std::clamp((ragged - std::abs(p.y - arc)) / 0.0012F, 0.F, 1.F);
    brow *=
        std::clamp((p.x - 0.0095F) / 0.006F, 0.F, 1.F) * std::clamp((0.0535F - p.x) / 0.004F, 0.F, 1.F) * (p.z > 0.03F);
    if (brow > 0.05F) return 0.5F + 0.5F * brow;
    // The scalp a little beyond the line of the hair, and where a beard grows.
    float scalp = 1;
    const float strands = 0.008F * Noise({place.x, place.y * 0.25F, place.z}, 0.0013F);
    for (const Solid& bare : anatomy.hairless)
        scalp = std::min(scalp, std::clamp((bare.Distance(place) + 0.01F - strands) / 0.012F, 0.F, 1.F));
    scalp *= 0.45F;
    if (anatomy.build.woman) return scalp;
    const float jaw = Within(p, {0, 1.6F, 0.05F}, {0.075F, 0.044F, 0.075F}, 0.3F);
    const float cheek = Within(p, {0.06F, 1.66F, 0.055F}, {0.04F, 0.034F, 0.06F}, 0.3F);
    const float lips = Within(p, {0, 1.619F, 0.095F}, {0.025F, 0.0105F, 0.05F}, 0.3F);
    const float beard = 0.3F * jaw * (1 - cheek) * (1 - lips) * (0.75F + 0.5F * Noise(place, 0.0012F));
    return std::max(beard, scalp);
}

Color SkinPainter::At(const Tailor::Spot& spot) const {
    const Vector3 p = Mirrored(spot.place);
    // Folds are dark and warm: some light comes through the skin. A face's soft hollows are no folds.
    const float open = spot.place.y > 1.58F ? std::min(0.32F + 0.85F * spot.open, 1.F) : spot.open;
    Color color(0.42F + 0.58F * open, 0.33F + 0.67F * open, 0.31F + 0.69F * open);
    const auto tint = [&](Color with, float amount) { color = Lerp(color, color * with, amount); };
    tint({1.05F, 0.97F, 0.94F}, Noise(spot.place, 0.03F));
    tint({0.93F, 0.92F, 0.93F}, 0.7F * Noise(spot.place, 0.008F));

    const bool woman = anatomy.build.woman;
    const Color blood(1.02F, 0.78F, 0.76F);
    tint(blood, 0.28F * Within(p, {0.043F, 1.652F, 0.07F}, {0.012F, 0.01F, 0.04F}, 2));       // cheeks
    tint(blood, 0.3F * Within(p, {0, 1.652F, 0.11F}, {0.012F, 0.01F, 0.02F}, 1.2F));          // nose
    tint(blood, 0.35F * Within(p, {0.085F, 1.675F, -0.005F}, {0.012F, 0.03F, 0.025F}, 0.6F)); // ears
    const Color lips = woman ? Color(0.83F, 0.44F, 0.45F) : Color(0.84F, 0.62F, 0.6F);
    const float bow = p.y < 1.619F ? 0 : 0.0013F * std::cos(std::min(p.x / 0.0065F, 1.F) * Pi);
    tint(lips, Within({p.x, p.y + bow, 0}, {0, 1.619F, 0}, {0.0262F, 0.0103F, 1}, 0.14F) * (p.z > 0.07F));
    // The line between the lips, a little drawn up at its ends.
    const float line = std::abs(p.y - (1.6185F + 0.0014F * std::pow(p.x / 0.024F, 2.F)));
    tint({0.4F, 0.25F, 0.24F},
         std::clamp(1.5F - line / 0.0011F, 0.F, 1.F) * std::clamp((0.0265F - p.x) / 0.003F, 0.F, 1.F) * (p.z > 0.07F));
    // Lashes: dark round the opening of the lids, most above.
    const Vector3 eye(std::abs(anatomy.eyes[0].x), anatomy.eyes[0].y, anatomy.eyes[0].z);
    const Vector3 away = p - eye;
    const float rim = Vector2{away.x / 0.0158F, (away.y + 0.0003F) / (woman ? 0.0071F : 0.0062F)}.Length();
    const float above = away.y > 0 ? 1.F : 0.45F;
    tint({0.28F, 0.2F, 0.18F}, above * (woman ? 1 : 0.75F) * std::clamp(2.6F - 2 * rim, 0.F, 1.F) * (p.z > 0.06F));
    tint({0.86F, 0.78F, 0.78F}, 0.7F * Within(p, eye + Vector3(0, -0.002F, 0.01F), {0.02F, 0.015F, 0.03F}, 0.5F));
    // Nostrils.
    tint({0.3F, 0.2F, 0.18F}, Within(p, {0.0072F, 1.643F, 0.098F}, {0.0036F, 0.0024F, 0.006F}, 0.6F));
    if (!woman) tint({0.78F, 0.6F, 0.56F}, Within(p, {0.092F, 1.33F, 0.1F}, {0.0125F, 0.0105F, 0.05F}, 0.35F));
    // Knuckles, elbows, knees and soles.
    tint(blood, 0.25F * Within(p, {0.116F, 0.515F, 0.05F}, {0.02F, 0.025F, 0.05F}, 1.6F));
    return {std::min(color.r, 1.F), std::min(color.g, 1.F), std::min(color.b, 1.F), Hair(spot.place)};
}

Pixels PaintHair(int size) {
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const float u = (float(x) + 0.5F) / float(size);
            const float v = (float(y) + 0.5F) / float(size);
            // The picture goes round the head, so both of its sides must fit together.
            const Vector3 round(std::cos(u * 2 * Pi), 0, std::sin(u * 2 * Pi));
            const float wave = 0.06F * Noise(round * 2 + Vector3(0, v * 9, 0), 1);
            const Vector3 strand(std::cos((u + wave) * 2 * Pi), v * 0.12F, std::sin((u + wave) * 2 * Pi));
            const float fine = Noise(strand, 0.012F);
            const float lock = Noise(strand, 0.05F);
            const float tone = 0.55F + 0.35F * fine + 0.3F * lock;
            const float single = 0.08F + 0.8F * std::clamp(2 * Noise(strand, 0.007F) - 0.5F, 0.F, 1.F);
            const UiColor dot(
                Color(std::min(tone, 1.F), std::min(tone * 0.98F, 1.F), std::min(tone * 0.95F, 1.F), single));
            std::copy_n(&dot.r, 4, pixels.At(x, y));
        }
    }
    return pixels;
}

Pixels PaintEye(int size) {
    Pixels pixels(size, size);
    for (int y = 0; y < size; ++y) {
        for (int x = 0; x < size; ++x) {
            const Vector2 p{(float(x) + 0.5F) / float(size) * 2 - 1, (float(y) + 0.5F) / float(size) * 2 - 1};
            const float out = p.Length();
            Color color = Lerp(Color(0.93F, 0.91F, 0.88F), Color(0.78F, 0.62F, 0.58F),
                               std::clamp((out - 0.55F) * 1.6F, 0.F, 1.F));
            // The upper lid throws a shadow.
            color = Lerp(color, color * Color(0.55F, 0.53F, 0.55F), std::clamp(-p.y * 2.2F - 0.15F, 0.F, 1.F));
            constexpr float iris = 0.5F;
            if (out < iris) {
                const float turn = std::atan2(p.y, p.x);
                const float rays = 0.5F + 0.5F * std::sin(turn * 31 + 3 * std::sin(turn * 7));
                Color inner(0.44F, 0.27F, 0.13F);
                Color outer(0.16F, 0.085F, 0.045F);
                color = Lerp(inner, outer, std::clamp((out - 0.24F) / 0.26F, 0.F, 1.F)) *
                        Lerp(Color(0.8F, 0.8F, 0.8F), Color(1.15F, 1.15F, 1.15F), rays);
            }
            if (out < 0.22F) color = {0.015F, 0.012F, 0.012F};
            const UiColor dot(color.WithAlpha(1));
            std::copy_n(&dot.r, 4, pixels.At(x, y));
        }
    }
    return pixels;
}

}
