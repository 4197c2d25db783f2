#include "tools/fighters/SkinPainter.h"

#include "tools/fighters/Noise.h"

namespace tolvex {

namespace {

// 1 inside, and 0 at a distance of more than `soft` outside.
float Within(Vector3 place, Vector3 middle, Vector3 radii, float soft = 0.35F) {
    const Vector3 away = place - middle;
    const float far = Vector3(away.x / radii.x, away.y / radii.y, away.z / radii.z).Length();
    return Ramp(far, 1 + soft, std::max(1 - soft, 0.F));
}

Vector3 Mirrored(Vector3 place) {
    return {std::abs(place.x), place.y, place.z};
}

// 1 below the nose and the chin, which share their place in the texture with the skin in front of them, and on that skin.
float Hidden(const Tailor::Spot& spot) {
    if (spot.place.y < 1.57F || spot.place.z < 0.055F) return 0;
    return std::max(Ramp(spot.smooth.y, -0.55F, -0.85F),
                    Within(spot.place, {0, 1.6385F, 0.09F}, {0.0085F, 0.003F, 0.03F}, 0.4F));
}

// Dots of different sizes.
float Freckles(Vector3 place) {
    const Vector3 p = place * (1 / 0.0036F);
    const Vector3 cell(std::floor(p.x), std::floor(p.y), std::floor(p.z));
    float spots = 0;
    for (int i = 0; i < 27; ++i) {
        const Vector3 near = cell + Vector3(float(i % 3 - 1), float(i / 3 % 3 - 1), float(i / 9 - 1));
        const auto chance = [&](float draw) { return Noise(near + Vector3(draw, 0, 0), 1); };
        const float size = 0.2F + 0.35F * chance(150);
        spots = std::max(spots, Ramp((p - near - Vector3(chance(0), chance(50), chance(100))).Length(), size, 0));
    }
    return spots;
}

constexpr float mouth = 1.6178F; // where the lips meet

}

float SkinPainter::Lips(Vector3 place) const {
    const float x = std::abs(place.x);
    if (place.z < 0.065F || x > 0.03F) return 0;
    const float full = anatomy.build.woman ? 1.05F : 1;
    const float out = std::min(x / 0.0262F, 1.F);
    // Two peaks at the top, one curve at the bottom.
    const float dip = std::exp(-std::pow(x / 0.0036F, 2.F));
    const float top = mouth + full * (0.0094F * (1 - std::pow(out, 1.8F)) - 0.0014F * dip);
    const float bottom = mouth - full * 0.0094F * (1 - std::pow(out, 2.3F));
    const float soft = anatomy.build.woman ? 0.0009F : 0.0013F;
    return Ramp(top - place.y, -soft, soft) * Ramp(place.y - bottom, -soft, soft) * Ramp(x, 0.0268F, 0.0245F);
}

// An arc over the eye that gets thinner towards the outside.
float SkinPainter::Brow(Vector3 place) const {
    const Vector3 p = Mirrored(place);
    if (p.z < 0.03F || p.x < 0.006F || p.x > 0.057F || p.y < 1.69F || p.y > 1.725F) return 0;
    const float along = std::clamp((p.x - 0.011F) / 0.041F, 0.F, 1.F);
    const float arc = 1.7035F + 0.0068F * std::sin(along * 2.45F) - 0.0035F * along;
    const float thin = 0.0088F * (1 - 0.6F * along * along);
    // Hairs stand upright near the nose and lie flat further out.
    const float lean = 1.1F * (1 - along) - 0.25F;
    const float strands = Noise({(p.x - lean * (p.y - arc)) * 1.3F, p.y * 0.3F, 0}, 0.0008F);
    return std::max(1 - std::abs(p.y - arc) / thin - 0.2F * strands, 0.F) * Ramp(p.x, 0.0065F, 0.0155F) *
           Ramp(p.x, 0.0565F, 0.049F);
}

// 1 on chin and upper lip, less along the jaw, 0 at the edge of a full beard.
float SkinPainter::Beard(Vector3 place) const {
    const Vector3 p = Mirrored(place);
    if (anatomy.build.woman || p.y > 1.68F || p.y < 1.52F || p.z < -0.03F) return 0;
    const float edge = 0.005F * (Noise(place, 0.0012F) - 0.5F);
    // Between a line from the ear to the corner of the mouth and one from the jaw to the throat.
    // In front of the ear it rises to the hair.
    const float cheek =
        1.629F + 0.9F * std::pow(std::max(p.x - 0.026F, 0.F), 1.08F) + 0.045F * Ramp(p.z, 0.05F, 0.012F);
    const float moustache = p.x < 0.03F && p.z > 0.06F ? 1.6405F - 3.5F * p.x * p.x / 0.3F : 0;
    const float above = Ramp(std::max(cheek, moustache) - p.y + edge, -0.008F, 0.014F) * Ramp(p.y, 1.684F, 1.645F);
    const float below = Ramp(p.y - (1.56F + 0.25F * (0.07F - p.z)) + edge, -0.012F, 0.016F);
    const float side = Ramp(p.z, -0.012F, 0.004F);
    const float goatee = std::max(Within(p, {0, 1.592F, 0.085F}, {0.024F, 0.023F, 0.05F}, 0.35F),
                                  Within(p, {0.012F, 1.633F, 0.085F}, {0.019F, 0.009F, 0.04F}, 0.35F));
    return above * below * side * (1 - Lips(place)) * (0.55F + 0.45F * goatee) * (0.8F + 0.2F * Noise(place, 0.0009F));
}

float SkinPainter::Scalp(Vector3 place) const {
    if (place.y < 1.56F) return 0;
    float scalp = 1;
    const float strands = 0.008F * Noise({place.x, place.y * 0.25F, place.z}, 0.0013F);
    for (const Solid& bare : anatomy.hairless)
        scalp = std::min(scalp, Ramp(bare.Distance(place) + 0.008F - strands, 0, 0.016F));
    return scalp;
}

float SkinPainter::Furrows(Vector3 place) const {
    const Vector3 p = Mirrored(place);
    if (p.y < 1.57F || p.z < 0.02F) return 0;
    float dark = 0;
    float light = 0;
    // A dark wrinkle with a light lower edge.
    const auto line = [&](float away, float width, float strength) {
        dark = std::max(dark, strength * std::exp(-std::pow(away / width, 2.F)));
        light = std::max(light, 0.6F * strength * std::exp(-std::pow(away / width + 2, 2.F)));
    };
    const float shake = 0.003F * (Noise(place, 0.012F) - 0.5F);
    for (const float height : {1.7285F, 1.7395F, 1.7505F}) // forehead
        line(p.y - height - shake + 1.2F * p.x * p.x, 0.0013F, 0.7F * Ramp(p.x, 0.046F, 0.026F));
    if (p.y > 1.695F && p.y < 1.718F) line(p.x - 0.0065F - shake, 0.0011F, 0.7F * Ramp(p.y, 1.718F, 1.71F));
    if (p.x > 0.048F && p.x < 0.068F) // beside the eyes
        for (const float way : {-0.5F, 0.0F, 0.5F})
            line(p.y - 1.686F - way * (p.x - 0.043F) - shake * 0.5F, 0.0009F,
                 0.6F * Ramp(p.x, 0.048F, 0.052F) * Ramp(p.x, 0.068F, 0.058F));
    const float bag = Vector2{(p.x - 0.0315F) / 0.019F, (p.y - 1.685F) / 0.0165F}.Length();
    if (p.y < 1.681F && p.x > 0.015F) line((1 - bag) * 0.016F, 0.0014F, 0.5F * Ramp(p.x, 0.052F, 0.04F));
    const float down = (1.653F - p.y) / 0.045F; // from the nose to beside the mouth
    if (down > 0 && down < 1) line(p.x - (0.0205F + 0.0155F * std::sqrt(down)), 0.0019F, 0.85F * (1 - down * down));
    return dark - light;
}

Color SkinPainter::At(const Tailor::Spot& spot) const {
    const Vector3 p = Mirrored(spot.place);
    const bool woman = anatomy.build.woman;
    // Folds are dark and reddish, because some light shines through the skin. The soft hollows of a face aren't folds.
    const float face = Ramp(p.y, 1.53F, 1.6F) * Ramp(p.z, 0, 0.04F);
    const float open = std::min(Lerp(0.2F, 0.45F, face) + spot.open + Hidden(spot), 1.F);
    Color color(0.42F + 0.58F * open, 0.28F + 0.72F * open, 0.25F + 0.75F * open);
    const auto tint = [&](Color with, float amount) { color = Lerp(color, color * with, amount); };
    // Large and small patches from blood and sun.
    tint({1.03F, 0.965F, 0.93F}, Noise(spot.place, 0.035F));
    tint({0.94F, 0.93F, 0.94F}, 0.6F * Noise(spot.place, 0.008F));
    tint({0.98F, 0.9F, 0.88F}, 0.45F * Ramp(Noise(spot.place + Vector3(5, 5, 5), 0.0035F), 0.5F, 0.9F));

    const Color blood(1.0F, 0.74F, 0.7F);
    if (p.y > 1.56F) {
        tint({1, 0.985F, 0.93F}, Within(p, {0, 1.745F, 0.07F}, {0.06F, 0.03F, 0.06F}, 0.6F)); // forehead
        tint(blood, 0.3F * Within(p, {0.042F, 1.654F, 0.07F}, {0.024F, 0.018F, 0.04F}, 0.9F));
        tint(blood, 0.32F * Within(p, {0, 1.652F, 0.108F}, {0.014F, 0.011F, 0.02F}, 0.8F));
        tint(blood, 0.4F * Within(p, {0.089F, 1.675F, -0.012F}, {0.014F, 0.034F, 0.022F}, 0.3F));
        tint(blood, 0.15F * Within(p, {0, 1.588F, 0.09F}, {0.014F, 0.01F, 0.03F}, 0.8F));
        tint(woman ? Color(0.87F, 0.58F, 0.57F) : Color(0.84F, 0.63F, 0.6F), Lips(spot.place));
        // The line between the lips.
        const float line = (p.y - mouth) / 0.0008F;
        tint({0.42F, 0.25F, 0.24F}, 0.85F * std::exp(-line * line) * Ramp(p.x, 0.028F, 0.02F) * (p.z > 0.065F));
        // Thin eyelids, with lashes along their edge, mostly the upper one.
        const Solid& lid = anatomy.lids[0];
        if (p.z > 0.055F && p.y > 1.665F && p.y < 1.705F) {
            const float out = lid.Distance(p);
            tint({0.9F, 0.79F, 0.79F},
                 0.8F * Within(p, lid.from + Vector3(0, 0, 0.01F), {0.021F, 0.0145F, 0.03F}, 0.5F));
            const float above = p.y > lid.from.y + 0.0005F ? 1 : woman ? 0.5F : 0.4F;
            tint({0.2F, 0.14F, 0.12F}, above * (woman ? 1.F : 0.8F) * Ramp(out, woman ? 0.0021F : 0.0017F, 0.0003F));
        }
        tint({0.36F, 0.22F, 0.2F},
             Within(p, {0.0072F, 1.6435F, 0.0935F}, {0.0038F, 0.002F, 0.0062F}, 0.4F)); // nostrils
    } else {
        if (!woman) tint({0.76F, 0.58F, 0.54F}, Within(p, {0.09F, 1.335F, 0.1F}, {0.0125F, 0.0105F, 0.05F}, 0.3F));
        // Knees, elbows, knuckles, heels.
        tint(blood, 0.3F * Within(p, {0.116F, 0.51F, 0.05F}, {0.03F, 0.035F, 0.06F}, 0.7F));
        tint(blood, 0.35F * Within(p, {0.395F, 1.246F, -0.065F}, {0.04F, 0.035F, 0.03F}, 0.7F));
        tint(blood, 0.3F * Ramp(p.x, 0.6F, 0.66F));
        tint(blood, 0.25F * Ramp(p.y, 0.045F, 0.01F));
    }
    const float brow = Ramp(Brow(spot.place), 0.25F, 0.45F);
    return {std::min(color.r, 1.F), std::min(color.g, 1.F), std::min(color.b, 1.F),
            std::max({0.85F * brow, 0.3F * Ramp(Beard(spot.place), 0, 0.5F), 0.45F * Scalp(spot.place)})};
}

Color SkinPainter::Marks(Vector3 place) const {
    const Vector3 p = Mirrored(place);
    const float where = std::max(Within(p, {0.02F, 1.668F, 0.09F}, {0.05F, 0.024F, 0.06F}, 0.8F),
                                 0.6F * Ramp(p.y, 1.25F, 1.42F) * Ramp(p.y, 1.54F, 1.48F));
    return {0.5F - 0.5F * Furrows(place), where > 0 ? where * Freckles(place) : 0, std::max(Brow(place), Beard(place)),
            Scalp(place)};
}

Color SkinPainter::Relief(const Tailor::Spot& spot) const {
    Vector2 tilt = Tailor::Tilt(spot.smooth, spot.normal);
    const Vector3 p = Mirrored(spot.place);
    const float lips = Lips(spot.place);
    // Pores, larger on nose and cheeks, and vertical lines on the lips.
    const float nose = Within(p, {0.012F, 1.655F, 0.09F}, {0.035F, 0.022F, 0.05F}, 0.8F);
    const auto high = [&](Vector3 at) {
        return (0.09F + 0.12F * nose) * Noise(at, 0.0013F) + 0.16F * lips * Noise({at.x, 0, 0}, 0.0011F);
    };
    const float seen = 1 - Hidden(spot);
    tilt.x *= seen;
    tilt.y *= seen;
    if (p.y > 1.5F) {
        const float here = high(spot.place);
        tilt.x -= high(spot.place + Cross({0, 1, 0}, spot.smooth) * 0.0006F) - here;
        tilt.y -= high(spot.place + Vector3(0, 0.0006F, 0)) - here;
    }
    const auto pack = [](float value) { return std::clamp(0.5F + 0.5F * value, 0.F, 1.F); };
    float shine = 0.5F + 0.2F * Within(p, {0, 1.735F, 0.08F}, {0.04F, 0.03F, 0.06F}, 0.8F) + 0.3F * nose + 0.45F * lips;
    shine -= 0.25F * Ramp(Beard(spot.place), 0, 0.5F) + 0.2F * Scalp(spot.place);
    shine *= 0.85F + 0.3F * Noise(spot.place, 0.0022F);
    return {pack(tilt.x), pack(tilt.y), std::clamp(shine, 0.F, 1.F), 1};
}

}
