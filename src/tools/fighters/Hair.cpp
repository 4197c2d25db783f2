// Hair and beards. At their edges, they sink into the skin, where only single strands remain.
#include "tools/fighters/Wardrobe.h"

namespace tolvex {

namespace {

using Way = Solid::Way;

// Lets hair get thinner towards an ellipsoid.
void Thin(Field& field, Vector3 middle, Vector3 radii, float over) {
    // This affects what the field already holds; solids added later keep their full thickness. The
    // functions below depend on that order.
    AddEgg(field, middle, radii, over, Way::Thin);
}

// Hair on the skull behind a line from the forehead over the temples to the neck; thicker on top and behind than at the
// sides.
Field OnSkull(const Anatomy& anatomy, float thick) {
    Field field;
    field.solids = anatomy.skull;
    // The growth is uneven: at thick 0.01, an ellipsoid rises by 0.016 at its top (0.01 of radius
    // and 0.006 of shift) but sinks by 0.004 at its bottom, and grows by 0.011 behind, 0.005 in
    // front and 0.0045 at the sides.
    for (Solid& solid : field.solids) {
        solid.radii += Vector3(0.45F, 1, 0.8F) * thick;
        solid.from += Vector3(0, 0.6F, -0.3F) * thick;
    }
    // Thick hair needs more space to get thinner.
    for (Solid bare : anatomy.hairless) {
        // `bare` is a copy, so the anatomy's own limits don't change. At thick 0.0105 the blend
        // becomes 0.024; at 0.006 the face keeps its 0.014, because 0.0138 is less. A limit's own
        // blend must not exceed 0.03, or the bounds of the clamp would be reversed.
        bare.blend = std::clamp(2.3F * thick, bare.blend, 0.03F);
        field.solids.push_back(bare);
    }
    return field;
}

// Shaved at the sides and behind, where the painted scalp is visible.
void Shave(Field& field, float height) {
    // The side ellipsoids reach 0.06 above `height`: up to 1.69 for 1.63, and 1.745 for 1.685.
    // Call this after adding the volumes that it should cut.
    for (const float side : {1.F, -1.F})
        Thin(field, {side * 0.105F, height, -0.03F}, {0.05F, 0.06F, 0.15F}, 0.024F);
    Thin(field, {0, height - 0.03F, -0.115F}, {0.1F, 0.065F, 0.06F}, 0.024F);
}

// A row of ellipsoids that roll by 28 degrees to alternating sides, like plaited strands. The ends
// must be at least 1.25 times `thick` apart: with a count of 0, `part` would be 0 / 0.
void Braid(Field& field, Vector3 from, Vector3 to, float thick) {
    const int count = static_cast<int>((to - from).Length() / (thick * 1.25F));
    for (int i = 0; i <= count; ++i) {
        const float part = float(i) / float(count);
        const float r = thick * (1.05F - 0.35F * part);
        AddEgg(field, Lerp(from, to, part), {r * 1.1F, r, r * 0.85F}, 0.004F, Way::Add, {0, 0, i % 2 ? 28.F : -28.F});
    }
}

// A position on the skull, given by the angle from the front over the top, and the angle to the side.
Vector3 OnHead(const Anatomy& anatomy, float back, float aside, float above) {
    Field skull;
    skull.solids = anatomy.skull;
    // A unit vector: with `aside` 0, a `back` of 0 points to the face, Pi / 2 straight up and Pi
    // to the back of the head. Positive `aside` turns it towards +x.
    const Vector3 way(std::sin(aside), std::cos(aside) * std::sin(back), std::cos(aside) * std::cos(back));
    // `Onto` works for nearby positions, so the search starts 0.09 from the middle, close to the
    // skull's surface.
    const Vector3 place = skull.Onto(Vector3(0, 1.713F, -0.0185F) + way * 0.09F);
    return place + way * above;
}

// Braids on the skull from the forehead to the neck, with visible scalp in between.
Field Cornrows(const Anatomy& anatomy, int rows, float thick) {
    Field field;
    for (int row = 0; row < rows; ++row) {
        // 13 rows are 0.223 radians apart, from -1.34 to 1.34, and row 6 runs along the middle.
        const float aside = (float(row) - 0.5F * float(rows - 1)) * 2.9F / float(rows);
        // Outer rows start at smaller angles: 0.4 in the middle, but 0.04 for the outermost of 13.
        const float front = 0.4F - 0.2F * aside * aside;
        constexpr int beads = 24;
        Vector3 last;
        for (int i = 0; i <= beads; ++i) {
            const float part = float(i) / beads;
            // 3.75 is past Pi, so rows end at the back below the middle of the head. Their angles
            // to the side shrink by 10% on the way.
            const Vector3 next = OnHead(anatomy, Lerp(front, 3.75F, part), aside * (1 - 0.1F * part), thick * 0.35F);
            // Neighboring cones have the same radius at their joint, full at even positions and
            // 0.72 of it at odd ones, which forms the beads. The first position has no predecessor
            // and just sets `last`.
            if (i > 0) AddCone(field, last, next, thick * (i % 2 ? 1.F : 0.72F), thick * (i % 2 ? 0.72F : 1.F), 0.001F);
            last = next;
        }
    }
    field.solids.insert(field.solids.end(), anatomy.hairless.begin(), anatomy.hairless.end());
    return field;
}

// Balls of hair on a base layer, in a spiral from the top down. They follow the hairline's limits
// in the list, so those don't thin them; instead, the loop leaves out the face and the ears.
Field Curls(const Anatomy& anatomy, float thick, float curl, int count) {
    Field field = OnSkull(anatomy, thick);
    for (int i = 0; i < count; ++i) {
        // Even steps in height cover equal areas of a sphere, so the curls are about equally
        // dense. For a count of 170, `up` runs from 0.996 to -0.196.
        const float up = 1 - 1.2F * (float(i) + 0.5F) / float(count);
        const float turn = float(i) * 2.39996F;
        const float across = std::sqrt(std::max(0.F, 1 - up * up));
        const Vector3 way(across * std::cos(turn), up, across * std::sin(turn));
        if (way.z > 0.5F && way.y < 0.5F) continue;
        if (std::abs(way.x) > 0.8F && way.y < 0 && way.z > -0.25F) continue; // skip the ears
        const Vector3 radii = Vector3(0.0765F, 0.0885F, 0.096F) + Vector3(0.75F, 1, 0.9F) * thick;
        AddEgg(field, Vector3(0, 1.713F, -0.021F) + way * radii, Vector3(1, 1, 1) * curl, curl * 0.5F);
    }
    return field;
}

// A ball that ends at the hairline.
Field Afro(const Anatomy& anatomy) {
    Field field;
    // The ball has to come first, so that the limits at the end of `OnSkull`'s solids thin it too.
    AddEgg(field, {0, 1.752F, -0.032F}, {0.115F, 0.1F, 0.115F}, 0.02F);
    const Field below = OnSkull(anatomy, 0.012F);
    field.solids.insert(field.solids.end(), below.solids.begin(), below.solids.end());
    return field;
}

// Long hair from the crown down to this height, without covering the face.
Field Falling(const Anatomy& anatomy, float low) {
    Field field = OnSkull(anatomy, 0.011F);
    // This relies on `OnSkull` putting the skull's solids first and the limits after them.
    field.solids.resize(anatomy.skull.size()); // remove the limits, because it covers ears and neck
    // The round end of the cone reaches 0.003 below `low`, and the ellipsoid 0.015.
    AddCone(field, {0, 1.715F, -0.03F}, {0, low + 0.075F, -0.032F}, 0.085F, 0.078F, 0.03F);
    AddEgg(field, {0, low + 0.03F, -0.05F}, {0.075F, 0.045F, 0.05F}, 0.03F);
    for (const float side : {1.F, -1.F}) // over the ears
        AddEgg(field, {side * 0.075F, 1.655F, -0.016F}, {0.024F, 0.08F, 0.036F}, 0.03F);
    // Index 0 is the face, which `AddHairline` has to add first. The front is thinned after the
    // volumes are in place.
    field.solids.push_back(anatomy.hairless[0]);
    Thin(field, {0, 1.56F, 0.1F}, {0.15F, 0.15F, 0.1F}, 0.045F);
    Thin(field, {0, 1.49F, 0.08F}, {0.07F, 0.1F, 0.1F}, 0.05F);
    return field;
}

// Collects the finished styles. It holds a reference to the anatomy, which has to outlive it and
// must already have its body, skull and hairline.
class HairMaker {
public:
    explicit HairMaker(const Anatomy& anatomy) : anatomy(anatomy) {}

    void AddHanging(const char* name, Field field, float tufts, const Crown& crown, std::size_t triangles) {
        Add(name, std::move(field), tufts, crown, triangles);
        styles.back().hangs = true;
    }

    // Adds hair with strands that run away from the crown, or curls without a crown.
    void Add(const char* name, Field field, float tufts, const Crown& crown = {}, std::size_t triangles = 700) {
        field.tufts = tufts;
        field.crown = crown;
        // Without a crown, the field keeps the empty one, which makes its tufts curls, but the
        // garment gets `top`, so its own crown has a direction in either case.
        styles.push_back({.name = std::string("Hair") + name,
                          .cloth = std::move(field),
                          .trim = {},
                          .lowest = {-0.2F, 1.38F, -0.3F},
                          .highest = {0.2F, 1.95F, 0.2F},
                          .cell = 0.0035F,
                          .triangles = triangles,
                          .coarseTriangles = 220,
                          .isHair = true,
                          .crown = crown.way == Vector3() ? top : crown});
    }

    // Braids have no loose strands at their edges.
    void Braided() {
        // This changes the latest style, so it has to directly follow the call that added it.
        styles.back().dense = 0.0035F;
        styles.back().crown.fine = 9;
    }

    void AddAll() {
        Field trimmed = OnSkull(anatomy, 0.0065F);
        Shave(trimmed, 1.63F);
        Add("Short", trimmed, 0.0016F, top);
        // Set after `Add`, this changes the garment's crown, but not the copy in its field.
        styles.back().crown.fine = 5;
        Field fade = OnSkull(anatomy, 0.0105F);
        Shave(fade, 1.685F);
        Add("Fade", fade, 0.0018F, top);
        styles.back().crown.fine = 5;
        {
            Field quiff = OnSkull(anatomy, 0.009F);
            // Added after the hairline's limits, so they don't flatten this volume over the
            // forehead.
            AddEgg(quiff, {0, 1.789F, 0.03F}, {0.054F, 0.024F, 0.056F}, 0.022F, Way::Add, {-16, 0, 0});
            Shave(quiff, 1.672F);
            // Strands run away from the crown; placed in front, it sweeps them back.
            Add("Quiff", quiff, 0.0026F, {{0, 0.1F, 1}});
        }
        {
            Field parted = OnSkull(anatomy, 0.01F);
            AddEgg(parted, {-0.014F, 1.782F, 0.018F}, {0.06F, 0.026F, 0.062F}, 0.022F, Way::Add, {-8, 0, 8});
            Shave(parted, 1.63F);
            Add("SidePart", parted, 0.0022F, {{0.7F, 0.75F, 0.1F}, 0.045F});
        }
        {
            Field crest;
            // The cones go from above the forehead (0.9) to the back of the head (3.06, just
            // before Pi). Their roots sink 0.004 into the skull; the tips lean back by 0.1 radians
            // and get lower, from 0.032 to 0.015.
            for (int i = 0; i < 13; ++i) {
                const float back = 0.9F + 0.18F * float(i);
                AddCone(crest, OnHead(anatomy, back, 0, -0.004F),
                        OnHead(anatomy, back + 0.1F, 0, 0.032F - 0.0014F * float(i)), 0.017F, 0.007F, 0.012F);
            }
            Add("Mohawk", crest, 0.0015F, {{0, 0.1F, 1}});
        }
        Field tight = Curls(anatomy, 0.012F, 0.0095F, 170);
        Shave(tight, 1.69F);
        Add("Curls", tight, 0.0016F, {}, 900);
        Add("Afro", Afro(anatomy), 0.004F, {}, 900);
        Add("Cornrows", Cornrows(anatomy, 13, 0.0078F), 0, {{0, 0.1F, 1}}, 2000);
        Braided();
        {
            Field ropes = OnSkull(anatomy, 0.006F);
            for (int i = 0; i < 26; ++i) {
                // From 65 to 295 degrees, where 0 is the front, so a gap remains for the face.
                const float round = Pi * (0.36F + 1.28F * float(i) / 25);
                const float low = i % 2 ? 1.575F : 1.6F;
                const Vector3 out(std::sin(round), 0, std::cos(round));
                const Vector3 root = Vector3(0, 1.765F, -0.02F) + out * Vector3(0.055F, 0, 0.068F);
                const Vector3 bend = Vector3(0, 1.7F, -0.02F) + out * Vector3(0.088F, 0, 0.1F);
                AddCone(ropes, root, bend, 0.0095F, 0.009F, 0.004F);
                AddCone(ropes, bend, bend + Vector3(0, low - bend.y, 0), 0.009F, 0.0065F, 0.003F);
            }
            AddHanging("Dreads", ropes, 0.001F, top, 1400);
            Braided();
        }
        {
            Field knot = OnSkull(anatomy, 0.006F);
            AddEgg(knot, {0, 1.815F, -0.045F}, {0.026F, 0.023F, 0.026F}, 0.007F);
            Shave(knot, 1.685F);
            // The crown is in the direction of the knot, so strands seem to be pulled towards it.
            // The ponytail and the bun work the same way.
            Add("TopKnot", knot, 0.0013F, {{0, 1, -0.25F}});
        }
        {
            Field tail = OnSkull(anatomy, 0.007F);
            AddEgg(tail, {0, 1.765F, -0.112F}, {0.02F, 0.02F, 0.022F}, 0.012F);
            // Both cones have the same position and radius (0.027) where they meet, so the tail
            // swells and tapers without a step.
            AddCone(tail, {0, 1.772F, -0.128F}, {0, 1.69F, -0.165F}, 0.019F, 0.027F, 0.015F);
            AddCone(tail, {0, 1.69F, -0.165F}, {0, 1.54F, -0.15F}, 0.027F, 0.006F, 0.015F);
            AddHanging("Ponytail", tail, 0.0013F, {{0, 0.62F, -1}}, 700);
        }
        {
            Field bun = OnSkull(anatomy, 0.007F);
            AddEgg(bun, {0, 1.775F, -0.118F}, {0.034F, 0.031F, 0.03F}, 0.008F);
            Add("Bun", bun, 0.0013F, {{0, 0.72F, -1}});
        }
        {
            Field braids = Cornrows(anatomy, 11, 0.0088F);
            // The loose braids come after the limits of `Cornrows`, so the one at the neck doesn't
            // thin them.
            for (const float side : {1.F, -1.F})
                Braid(braids, {side * 0.032F, 1.655F, -0.1F}, {side * 0.06F, 1.46F, -0.115F}, 0.013F);
            AddHanging("Braids", braids, 0, {{0, 0.1F, 1}}, 1600);
            Braided();
        }
        AddHanging("Bob", Falling(anatomy, 1.6F), 0.0022F, parting, 800);
        AddHanging("Long", Falling(anatomy, 1.47F), 0.0026F, parting, 900);
        if (!anatomy.build.woman) AddBeards();
    }

    std::vector<Garment> styles;

private:
    // Hair on the jaw and lip; `thick`, and `longer` below the chin.
    Field OnJaw(float thick, float longer, float cheeks) const {
        Field field;
        // The beard follows the face because it consists of the body's own solids, grown by
        // `thick`. Those that thin or raise stay unchanged. Carved ones are left out, or the
        // nostrils would cut into the hair.
        for (const Solid& solid : anatomy.body.solids)
            if (solid.bone == anatomy.Find("Head") && solid.Middle().y < 1.66F && solid.way != Way::Carve)
                field.solids.push_back(solid.way == Way::Add ? solid.Grown(thick) : solid);
        // The lower end is at 1.574 - 1.5 * `longer`: 1.571 for the short beard, 1.541 for the
        // long one.
        AddEgg(field, {0, 1.59F - longer / 2, 0.07F}, {0.028F, 0.016F + longer, 0.021F + 0.3F * longer}, 0.018F);
        const float edge = 3.2F * thick;
        const float lip = 2 * thick;
        for (const float side : {1.F, -1.F}) {
            // The edge on the cheek rises from the mouth to the ear.
            AddCone(field, {side * 0.03F, 1.668F, 0.085F}, {side * 0.078F, 1.693F, 0.012F}, cheeks, cheeks, edge,
                    Way::Thin);
            Thin(field, {side * 0.075F, 1.655F, -0.029F}, {0.04F, 0.085F, 0.022F}, 0.6F * edge);
        }
        // This clears the nose and the next one the lips. The strip between them, from about 1.624
        // to 1.644, is where the moustache remains.
        Thin(field, {0, 1.662F, 0.1F}, {0.05F, 0.018F, 0.05F}, lip);
        Thin(field, {0, 1.6175F, 0.1F}, {0.0255F, 0.0062F, 0.04F}, lip);
        Thin(field, {0, 1.525F, -0.005F}, {0.1F, 0.05F, 0.055F}, edge);
        return field;
    }

    // Also fills the space below the jaw.
    Field Full(float thick, float longer, float cheeks) const {
        Field field = OnJaw(thick, longer, cheeks);
        // Added after the limits of `OnJaw`, so the one at the throat doesn't thin it.
        AddEgg(field, {0, 1.588F - 0.4F * longer, 0.042F}, {0.034F, 0.01F + 0.7F * longer, 0.03F}, 0.015F);
        return field;
    }

    void AddBeards() {
        const auto add = [&](const char* name, Field field) {
            // `Add` comes first because it appends the style with a prefixed name and the values
            // for hair on the head, which the next lines replace.
            Add(name, std::move(field), 0.001F, {{0, 1, 0.3F}}, 500);
            styles.back().name = name;
            styles.back().lowest = {-0.1F, 1.5F, -0.05F};
            styles.back().highest = {0.1F, 1.72F, 0.15F};
            styles.back().coarseTriangles = 120;
            styles.back().dense = 0.004F;
            styles.back().strands = {0.0015F, 0.003F};
            styles.back().crown.fine = 12;
        };
        add("Beard", Full(0.0036F, 0.002F, 0.024F));
        add("BeardLong", Full(0.005F, 0.022F, 0.022F));
        Field goatee = OnJaw(0.0035F, 0.003F, 0.026F);
        for (const float side : {1.F, -1.F})
            Thin(goatee, {side * 0.075F, 1.61F, 0.03F}, {0.043F, 0.06F, 0.07F}, 0.008F);
        add("Goatee", goatee);
        // The moustache hangs over the corners of the mouth.
        Field moustache;
        // The inner ends are 0.004 from the middle and have a radius of 0.0066, so both sides
        // merge into one.
        for (const float side : {1.F, -1.F}) {
            AddCone(moustache, {side * 0.004F, 1.6345F, 0.093F}, {side * 0.0185F, 1.629F, 0.0865F}, 0.0066F, 0.0064F,
                    0.008F);
            AddCone(moustache, {side * 0.0185F, 1.629F, 0.0865F}, {side * 0.032F, 1.6165F, 0.0755F}, 0.0058F, 0.0032F,
                    0.006F);
        }
        add("Moustache", moustache);
    }

    const Crown top{{0.06F, 0.85F, -0.55F}};
    const Crown parting{{0.2F, 0.7F, 0.7F}, 0.02F};
    const Anatomy& anatomy;
};

}

std::vector<Garment> MakeHair(const Anatomy& anatomy) {
    HairMaker maker(anatomy);
    maker.AddAll();
    // `styles` is a member, not a local variable, so without the move it would be copied.
    return std::move(maker.styles);
}

}
