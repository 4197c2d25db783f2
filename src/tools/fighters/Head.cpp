// The neutral head; `Features` turns it into individual people. Only the right half is defined; the left half mirrors
// it.
#include "tools/fighters/Anatomy.h"

namespace tolvex {

void Anatomy::AddNeck() {
    const float fat = build.weight;
    const float strong = build.strength;
    // Weight and strength widen the base more than the upper end: a weight of 1 adds 0.014 below
    // and 0.012 above.
    Cone(InBody("Neck"), {0, 1.47F, -0.032F}, {0, 1.61F, -0.018F}, Of(0.053F, 0.042F) + 0.014F * fat + 0.012F * strong,
         Of(0.046F, 0.037F) + 0.012F * fat + 0.009F * strong, 0.03F);
    for (const float side : {1.F, -1.F}) {
        // The muscle from behind the ear to the breastbone, and the hollow between both sides.
        const Place half = InBody("Neck", side);
        Curve(half, {0.046F, 1.65F, -0.036F}, {0.041F, 1.555F, 0.0F}, {0.013F, 1.475F, 0.022F},
              Vector3(0.0115F, 0.008F, 0.0125F) * (Of(1, 0.78F) + 0.15F * strong), 0.018F);
    }
    // Weight hides this bump: it stands out by 0.0045 at weight 0, 0.0027 at 0.4 and not at all at
    // 1.
    if (!build.woman) Swell(InBody("Neck"), {0, 1.538F, 0.045F}, {0.014F, 0.018F, 0.03F}, {}, 0.0045F * (1 - fat));
}

// Carving and raising affect solids that are already there, so the base shape has to be complete
// before eyes, nose and mouth change it. The methods append to the anatomy's lists, so a second
// call would double the features.
void Anatomy::AddHead() {
    const Place head = InBody("Head");
    const float fat = build.weight;
    const float small = Of(1, 0.93F);
    Egg(head, {0, 1.713F, -0.022F}, {0.0765F, 0.085F, 0.089F}, {}, 0.02F);            // skull
    Egg(head, {0, 1.72F, 0.012F}, {0.066F, 0.068F, Of(0.0675F, 0.0665F)}, {}, 0.03F); // forehead
    Egg(head, {0, 1.685F, -0.052F}, {0.062F, 0.062F, 0.058F}, {}, 0.03F);             // back of the head
    // This copies the last three solids, so nothing may come between those ellipsoids and this
    // line, and one more for the skull needs a larger count. Hair is built from these copies,
    // without the face.
    skull.assign(body.solids.end() - 3, body.solids.end());
    Egg(head, {0, 1.652F, 0.026F}, {0.0505F * small, 0.06F, 0.0575F}, {}, 0.03F);  // face
    Egg(head, {0, 1.622F, 0.052F}, {0.035F * small, 0.034F, 0.0355F}, {}, 0.025F); // teeth behind the lips
    Egg(head, {0, 1.607F, 0.03F}, {0.04F * small + 0.008F * fat, 0.024F + 0.012F * fat, 0.04F}, {-14, 0, 0}, 0.025F);
    for (const float side : {1.F, -1.F}) {
        const Place half = InBody("Head", side);
        // Moves the corner of the jaw and the side of the chin together; a weight of 1 adds 0.004.
        const float broad = Of(0, -0.0055F) + 0.004F * fat;
        // The jaw from the ear over its corner to the chin.
        Curve(half, {0.0535F, 1.665F, -0.002F}, {0.0465F + broad, 1.598F, -0.006F}, {0.0245F + broad, 1.5925F, 0.05F},
              Vector3(0.01F, 0.009F, 0.0105F), 0.022F);
        // Starts exactly where the jaw's curve ends, so change both points together. It ends at x
        // = 0, where it meets its mirror image.
        Curve(half, {0.0245F + broad, 1.5925F, 0.05F}, {0.017F, 1.5875F, 0.073F}, {0, 1.5875F, 0.0755F},
              Vector3(0.0095F, 0.0115F, 0.01F) * small, 0.018F);
        // Cheekbone, and the flesh below it.
        Curve(half, {0.034F, 1.664F, 0.0705F}, {0.057F, 1.667F, 0.06F}, {0.0625F, 1.68F, 0.004F},
              {0.0105F, 0.0045F, 0.009F}, 0.016F);
        Egg(half, {0.0345F, 1.64F, 0.054F}, {0.02F, 0.022F, 0.021F}, {0, 35, 0}, 0.025F);
        Egg(half, {0.0405F + 0.5F * broad, 1.636F, 0.026F}, {0.0125F, 0.03F, 0.032F}, {0, 8, 10}, 0.025F);
        // Weight turns the hollow cheek into a full one: starting from -0.005, the lift is -0.0023
        // at weight 0.3 and 0.0022 at 0.8.
        Swell(half, {0.046F, 1.628F, 0.05F}, {0.022F, 0.026F, 0.04F}, {0, 0, 20}, Of(-0.005F, -0.0035F) + 0.009F * fat);
        Swell(half, {0.071F, 1.712F, 0.038F}, {0.03F, 0.026F, 0.032F}, {}, -0.004F); // temple
    }
    Swell(head, {0, 1.5895F, 0.088F}, {0.024F * small, 0.0135F, 0.022F}, {}, Of(0.0044F, 0.003F)); // chin
    AddEyes();
    AddNose();
    AddMouth();
    for (const float side : {1.F, -1.F})
        AddEar(side);
    // This leaves the body as it is and fills `hairless`, which hair appends to its own fields.
    AddHairline();
}

void Anatomy::AddEyes() {
    eyeRadius = 0.0122F;
    const float ridge = Of(1, 0.45F);
    for (const float side : {1.F, -1.F}) {
        const Place half = InBody("Head", side);
        const Vector3 eye(0.0318F, 1.6855F, 0.0672F);
        // Mirrored here, because the position doesn't go through `half`. The eye at +x comes
        // first.
        eyes.push_back(eye * Vector3(side, 1, 1));
        // The brow bone, the eye socket, and the lids around the eyeball.
        Curve(half, {0.007F, 1.7025F, 0.0785F}, {0.03F, 1.7125F, 0.0825F}, {0.052F, 1.699F, 0.0575F},
              {0.0075F, 0.0065F, 0.008F}, 0.018F);
        Swell(half, {0.03F, 1.7055F, 0.088F}, {0.03F, 0.009F, 0.03F}, {0, 20, 0}, 0.0022F * ridge);
        // The socket is cut out of the skull, face and brow before the lids are added; afterwards,
        // it would cut them away too.
        Egg(half, {0.031F, 1.6875F, 0.0895F}, {0.021F, 0.0125F, 0.0155F}, {0, 22, 0}, 0.016F, Solid::Way::Carve);
        // The lids are a ball 0.0017 larger than the eyeball, with a radius of 0.0139. The opening
        // then separates them.
        Egg(half, eye, Vector3(1, 1, 1) * (eyeRadius + 0.0017F), {}, 0.0065F);
        // Built without `half`, so it is mirrored here: for the other side, x and the turns around
        // y and z change their sign.
        Solid opening;
        opening.form = Solid::Form::Slit;
        opening.way = Solid::Way::Carve;
        opening.from = (eye + Vector3(0.0002F, -0.0008F, 0)) * Vector3(side, 1, 1);
        opening.radii = {0.0147F, Of(0.0048F, 0.0054F), Of(0.0045F, 0.0048F)};
        opening.turn = Quaternion::FromEuler({0, 10 * side, Of(3.5F, 5.5F) * side});
        opening.blend = 0.0008F;
        opening.bone = half.bone;
        // The folds above the upper lid and below the eye.
        Crease(half, {0.0185F, 1.6885F, 0.079F}, {0.033F, 1.7005F, 0.0835F}, {0.0475F, 1.6885F, 0.071F},
               {0.002F, 0.0022F, 0.0026F}, -0.0014F);
        Crease(half, {0.02F, 1.679F, 0.08F}, {0.031F, 1.6685F, 0.084F}, {0.046F, 1.677F, 0.073F},
               {0.004F, 0.004F, 0.0045F}, -0.0009F);
        // Added after the folds, so it cuts through them and the lids alike. `lids` keeps a copy
        // of the opening.
        body.solids.push_back(opening);
        lids.push_back(opening);
    }
}

void Anatomy::AddNose() {
    const Place head = InBody("Head");
    // Scales widths and sideways positions together, so that the wings, grooves and nostrils stay
    // aligned. Heights and depths don't depend on it.
    const float size = Of(1, 0.88F);
    Cone(head, {0, 1.696F, 0.0735F}, {0, 1.662F, 0.0935F}, 0.0082F * Of(1, 0.92F), 0.0086F * Of(1, 0.92F), 0.014F);
    Egg(head, {0, 1.6515F, 0.0992F}, {0.0093F * size, 0.0086F, 0.0102F}, {}, 0.009F);
    Egg(head, {0, 1.6495F, 0.0885F}, {0.0135F * size, 0.0068F, 0.0105F}, {-8, 0, 0}, 0.008F);
    for (const float side : {1.F, -1.F}) {
        const Place half = InBody("Head", side);
        Egg(half, {0.0122F * size, 1.6485F, 0.0865F}, {0.0047F * size, 0.0064F, 0.0095F}, {-14, 20, 0}, 0.006F);
        // The groove above the side of the nose, the fold behind it, and the nostril.
        Crease(half, {0.0065F * size, 1.6595F, 0.1005F}, {0.0105F * size, 1.6585F, 0.0955F},
               {0.0155F * size, 1.6568F, 0.087F}, {0.003F, 0.003F, 0.004F}, -0.0006F);
        Crease(half, {0.0175F * size, 1.6555F, 0.084F}, {0.0205F * size, 1.65F, 0.082F},
               {0.0175F * size, 1.6425F, 0.081F}, {0.004F, 0.0035F, 0.005F}, -0.0008F);
        // Carved after the tip and the wing, so it cuts into both.
        Egg(half, {0.0072F * size, 1.6412F, 0.0925F}, {0.0036F * size, 0.0042F, 0.0062F}, {0, 24, 0}, 0.0025F,
            Solid::Way::Carve);
    }
}

void Anatomy::AddMouth() {
    const Place head = InBody("Head");
    // Scales the thickness of the lips but not their positions, so the corners of the mouth stay
    // in place.
    const float full = Of(1, 1.08F);
    for (const float side : {1.F, -1.F}) {
        const Place half = InBody("Head", side);
        // Lips get thinner towards the corners.
        Curve(half, {0, 1.6212F, 0.0862F}, {0.013F, 1.6248F, 0.0868F}, {0.0252F, 1.6182F, 0.0735F},
              Vector3(0.0038F, 0.0014F, 0.0036F) * full, 0.0045F);
        // Like the upper lip, it starts at x = 0 to meet its mirror image. The radii are for the
        // start, the end at the corner and the middle.
        Curve(half, {0, 1.6132F, 0.0856F}, {0.0135F, 1.6118F, 0.0856F}, {0.0245F, 1.6175F, 0.0735F},
              Vector3(0.0046F, 0.0014F, 0.0044F) * full, 0.0045F);
        // The ridges of the upper lip, the fold beside the mouth, and the corner.
        Crease(half, {0.0045F, 1.642F, 0.09F}, {0.0055F, 1.636F, 0.09F}, {0.0062F, 1.6275F, 0.0915F},
               {0.0035F, 0.0035F, 0.0035F}, 0.0009F);
        // A negative lift makes a furrow; the ridges above have a positive one.
        Crease(half, {0.0215F, 1.65F, 0.079F}, {0.032F, 1.64F, 0.0745F}, {0.035F, 1.6205F, 0.067F},
               {0.007F, 0.008F, 0.01F}, -0.0011F);
        Swell(half, {0.029F, 1.6175F, 0.073F}, {0.008F, 0.008F, 0.012F}, {}, -0.0012F);
    }
    // The line between the lips.
    Crease(head, {-0.028F, 1.6178F, 0.072F}, {0, 1.6172F, 0.107F}, {0.028F, 1.6178F, 0.072F},
           {0.0021F, 0.0021F, 0.0024F}, -0.0012F);
    // The groove between the two ridges of the upper lip.
    Crease(head, {0, 1.641F, 0.09F}, {0, 1.635F, 0.09F}, {0, 1.628F, 0.0915F}, {0.003F, 0.003F, 0.003F}, -0.0008F);
    Swell(head, {0, 1.6005F, 0.088F}, {0.024F, 0.0085F, 0.02F}, {}, -0.0014F);
}

// A shell that stands out from the head, with a rim, an inner ridge, a hollow and a lobe.
void Anatomy::AddEar(float side) {
    const Place half = InBody("Head", side);
    const Quaternion turn = Quaternion::FromEuler({14, -24, -6});
    // Positions relative to the ear: forwards, up and away from the head. They are scaled by 0.94,
    // turned and moved to the ear's place; radii are not scaled.
    const auto at = [&](float front, float up, float out) {
        return Vector3(0.0725F, 1.674F, -0.011F) + turn * Vector3(out, up, front) * 0.94F;
    };
    // The same angles as in `turn`, for the ellipsoids themselves. Change both together, or they
    // no longer fit the curves.
    const Vector3 lean(14, -24, -6);
    Egg(half, at(-0.003F, 0.002F, 0), {0.0038F, 0.0275F, 0.018F}, lean, 0.006F);
    // The rim: up from the hollow, over the top, and down to the lobe.
    Curve(half, at(0.009F, 0.002F, 0.003F), at(0.017F, 0.034F, 0.003F), at(-0.004F, 0.0295F, 0.0045F),
          {0.0018F, 0.0032F, 0.003F}, 0.002F);
    // The parts of the rim share end points and radii, 0.0032 here and 0.0028 at the next joint,
    // so there are no steps.
    Curve(half, at(-0.004F, 0.0295F, 0.0045F), at(-0.0235F, 0.027F, 0.006F), at(-0.0175F, 0.002F, 0.0055F),
          {0.0032F, 0.0028F, 0.0034F}, 0.002F);
    Curve(half, at(-0.0175F, 0.002F, 0.0055F), at(-0.0145F, -0.015F, 0.004F), at(-0.004F, -0.0235F, 0.002F),
          {0.0028F, 0.003F, 0.0026F}, 0.002F);
    Egg(half, at(0.001F, -0.0245F, 0.0012F), {0.0036F, 0.0085F, 0.0072F}, lean, 0.004F);
    Curve(half, at(0.0005F, 0.02F, 0.003F), at(-0.0135F, 0.012F, 0.0045F), at(-0.005F, -0.0145F, 0.0035F),
          {0.002F, 0.0026F, 0.003F}, 0.003F);
    Egg(half, at(0.0015F, -0.0025F, 0.0055F), {0.0062F, 0.0115F, 0.0072F}, lean, 0.003F, Solid::Way::Carve);
    // Added after the hollow, which would otherwise cut into it.
    Egg(half, at(0.0098F, -0.005F, 0.003F), {0.0032F, 0.0052F, 0.0036F}, lean, 0.004F);
}

void Anatomy::AddHairline() {
    // Limits for hair, which are not part of the head's surface.
    const auto bare = [&](Vector3 middle, Vector3 radii, float blend) {
        Solid solid;
        solid.way = Solid::Way::Thin;
        solid.from = middle;
        solid.radii = radii;
        solid.blend = blend;
        hairless.push_back(solid);
    };
    // This has to stay first: long hair takes the face from index 0 and ignores the other limits.
    bare({0, 1.663F, 0.128F}, {0.125F, 0.1F, 0.1F}, 0.014F); // the face
    for (const float side : {1.F, -1.F}) {
        bare({side * 0.085F, 1.674F, -0.003F}, {0.03F, 0.031F, 0.019F}, 0.008F); // the ears
        bare({side * Of(0.046F, 0.049F), Of(1.734F, 1.717F), Of(0.064F, 0.062F)},
             Vector3(0.021F, 0.021F, 0.028F) * Of(1, 0.85F), 0.014F); // the temples
    }
    // The plane's height is 1.66 + z / 2, so the hairline falls towards the neck: 1.66 at z = 0,
    // but 1.61 at z = -0.1.
    Solid neck;
    neck.form = Solid::Form::Behind;
    neck.way = Solid::Way::Thin;
    neck.from = {0, 1.66F, 0};
    // Points up and back, to the side where hair remains. Its length is 1, so that distances from
    // the plane have the same scale as `blend`.
    neck.to = Vector3(0, 1, -0.5F).Normalized();
    neck.blend = 0.014F;
    hairless.push_back(neck);
}

}
