#include "tools/fighters/Anatomy.h"

#include <algorithm>

namespace tolvex {

namespace {

std::string Sided(float side, const char* name) {
    return (side > 0 ? "Right" : "Left") + std::string(name);
}

Quaternion Along(Vector3 way, Vector3 front) {
    const Vector3 y = way.Normalized();
    const Vector3 z = (front - y * Dot(front, y)).Normalized();
    return Quaternion::Looking(z, y);
}

}

Anatomy::Anatomy(Build build) : build(build) {
    AddBones();
    AddTorso();
    for (const float side : {1.F, -1.F}) {
        AddLeg(side);
        AddArm(side);
        AddHand(side);
    }
    AddHead();
}

int Anatomy::Find(std::string_view bone) const {
    const auto found = std::ranges::find(bones, bone, &Bone::name);
    return found == bones.end() ? -1 : static_cast<int>(found - bones.begin());
}

int Anatomy::AddBone(std::string name, std::string_view parent, Vector3 head, Vector3 tail, Vector3 front) {
    bones.push_back({std::move(name), Find(parent), head, tail, Along(tail - head, front)});
    return static_cast<int>(bones.size()) - 1;
}

void Anatomy::AddBones() {
    const float shoulder = Of(0.186F, 0.155F);
    const float hip = Of(0.092F, 0.098F);
    const float reach = Of(1, 0.93F);
    bones.push_back({"Root", -1, {}, {0, 0.1F, 0}, {}});
    AddBone("Pelvis", "Root", {0, 0.985F, 0}, {0, 1.085F, 0});
    AddBone("Spine1", "Pelvis", {0, 1.085F, 0}, {0, 1.235F, -0.01F});
    AddBone("Spine2", "Spine1", {0, 1.235F, -0.01F}, {0, 1.485F, -0.025F});
    AddBone("Neck", "Spine2", {0, 1.485F, -0.025F}, {0, 1.585F, -0.005F});
    AddBone("Head", "Neck", {0, 1.585F, -0.005F}, {0, 1.8F, -0.005F});
    for (const float side : {1.F, -1.F}) {
        const Vector3 joint(side * shoulder, 1.445F, -0.025F);
        const Vector3 down = Vector3(side * 0.72F, -0.69F, 0.0F).Normalized();
        const Vector3 elbow = joint + down * (0.288F * reach);
        const Vector3 wrist = elbow + (down + Vector3(0, 0, 0.05F)).Normalized() * (0.255F * reach);
        const Vector3 knuckles = wrist + down * 0.09F;
        AddBone(Sided(side, "Shoulder"), "Spine2", {side * 0.03F, 1.455F, 0}, joint);
        AddBone(Sided(side, "Arm"), Sided(side, "Shoulder"), joint, elbow);
        AddBone(Sided(side, "ForeArm"), Sided(side, "Arm"), elbow, wrist);
        AddBone(Sided(side, "Hand"), Sided(side, "ForeArm"), wrist, knuckles);
        const Vector3 top(side * hip, 0.945F, 0);
        const Vector3 knee(side * (hip + 0.022F), 0.515F, 0.012F);
        const Vector3 ankle(side * (hip + 0.04F), 0.085F, -0.025F);
        const Vector3 ball = ankle + Vector3(side * 0.018F, -0.06F, 0.135F);
        AddBone(Sided(side, "Thigh"), "Pelvis", top, knee);
        AddBone(Sided(side, "Shin"), Sided(side, "Thigh"), knee, ankle);
        AddBone(Sided(side, "Foot"), Sided(side, "Shin"), ankle, ball, {0, 1, 0});
        AddBone(Sided(side, "Toes"), Sided(side, "Foot"), ball, ball + Vector3(side * 0.008F, 0, 0.06F), {0, 1, 0});
    }
}

Skeleton Anatomy::MakeSkeleton() const {
    Skeleton skeleton;
    for (const Bone& bone : bones) {
        if (bone.parent < 0) {
            skeleton.bones.push_back({bone.name, -1, bone.head, bone.turn, {1, 1, 1}});
            continue;
        }
        const Bone& parent = bones[static_cast<std::size_t>(bone.parent)];
        const Quaternion back = parent.turn.Inverse();
        skeleton.bones.push_back(
            {bone.name, bone.parent, back * (bone.head - parent.head), back * bone.turn, {1, 1, 1}});
    }
    return skeleton;
}

Anatomy::Place Anatomy::On(std::string_view bone, float side) const {
    const int index = Find(bone);
    const Bone& found = bones.at(static_cast<std::size_t>(index));
    return {found.head, found.turn, side, index};
}

Anatomy::Place Anatomy::InBody(std::string_view bone, float side) const {
    return {{}, {}, side, Find(bone)};
}

// In the frame of a limb, x points to the body on both sides; in that of the whole body, away from it.
void Anatomy::Egg(const Place& place, Vector3 middle, Vector3 radii, Vector3 degrees, float blend, Solid::Way way) {
    middle.x *= place.side;
    Solid solid;
    solid.way = way;
    solid.from = place.origin + place.turn * middle;
    solid.radii = radii;
    solid.turn = place.turn * Quaternion::FromEuler({degrees.x, degrees.y * place.side, degrees.z * place.side});
    solid.blend = blend;
    solid.bone = place.bone;
    body.solids.push_back(solid);
}

void Anatomy::Cone(const Place& place, Vector3 from, Vector3 to, float fromRadius, float toRadius, float blend,
                   Solid::Way way) {
    from.x *= place.side;
    to.x *= place.side;
    Solid solid;
    solid.form = Solid::Form::Cone;
    solid.way = way;
    solid.from = place.origin + place.turn * from;
    solid.to = place.origin + place.turn * to;
    solid.radii = {fromRadius, toRadius, 0};
    solid.blend = blend;
    solid.bone = place.bone;
    body.solids.push_back(solid);
}

void Anatomy::AddTorso() {
    const float fat = build.weight;
    const auto wide = [&](float man, float woman, float more) { return Of(man, woman) + fat * more; };

    const Place pelvis = InBody("Pelvis");
    const Place waist = InBody("Spine1");
    const Place chest = InBody("Spine2");
    Egg(pelvis, {0, 0.965F, -0.005F}, {wide(0.15F, 0.158F, 0.03F), 0.105F, wide(0.1F, 0.098F, 0.04F)}, {}, 0.02F);
    Egg(waist, {0, 1.09F, 0.0F}, {wide(0.132F, 0.112F, 0.05F), 0.13F, wide(0.09F, 0.078F, 0.055F)}, {}, 0.09F);
    Egg(chest, {0, 1.305F, -0.015F}, {wide(0.152F, 0.128F, 0.035F), 0.18F, wide(0.112F, 0.094F, 0.03F)}, {4, 0, 0},
        0.08F);
    Egg(chest, {0, 1.425F, -0.03F}, {wide(0.155F, 0.13F, 0.02F), 0.07F, wide(0.082F, 0.07F, 0.015F)}, {}, 0.05F);
    // A belly comes with the weight.
    if (fat > 0) Egg(waist, {0, 1.08F, 0.035F}, {0.125F, 0.115F, 0.06F + 0.07F * fat}, {}, 0.06F);

    for (const float side : {1.F, -1.F}) {
        const Place pelvisHalf = InBody("Pelvis", side);
        const Place waistHalf = InBody("Spine1", side);
        const Place half = InBody("Spine2", side);
        const float muscle = Of(1, 0.62F) + fat * 0.15F;

        // Neck to shoulder, the back, and the muscles below the arms.
        Cone(half, {0.035F, 1.535F, -0.035F}, {Of(0.15F, 0.125F), 1.462F, -0.03F}, 0.034F * Of(1.1F, 0.75F), 0.03F,
             0.05F);
        Egg(half, {0.085F, 1.385F, -0.085F}, {0.07F, 0.075F, 0.035F * muscle}, {0, 15, 10}, 0.04F);
        Egg(half, {Of(0.134F, 0.105F), 1.29F, -0.035F}, {0.052F * muscle, 0.135F, 0.074F}, {0, 10, -16}, 0.05F);
        // Chest.
        if (build.woman)
            Egg(half, {0.067F, 1.315F, 0.078F}, {0.058F, 0.058F, 0.05F + 0.01F * fat}, {12, 12, 0}, 0.035F);
        else
            Egg(half, {0.08F, 1.36F, 0.047F}, {0.094F, 0.066F, 0.056F + 0.014F * fat}, {4, 16, -12}, 0.022F);
        // The belly's muscles show on the lean.
        const float shown = std::max(0.F, 1 - fat * 1.6F) * Of(1, 0.55F);
        if (shown > 0)
            for (int row = 0; row < 4; ++row)
                Egg(waistHalf, {0.029F, 1.235F - 0.052F * float(row), 0.084F - Of(0, 0.012F) - 0.003F * float(row)},
                    {0.031F, 0.0285F, 0.011F + 0.005F * shown}, {}, 0.016F);
        Egg(waistHalf, {Of(0.108F, 0.092F) + fat * 0.03F, 1.085F, 0.02F}, {0.035F, 0.085F, 0.06F}, {0, 0, 8}, 0.04F);
        // Seat.
        Egg(pelvisHalf, {0.072F, 0.925F, -0.058F - 0.012F * fat}, {0.083F, 0.09F, Of(0.072F, 0.08F) + 0.015F * fat},
            {0, -10, 0}, 0.035F);
    }
    Egg(waist, {0, 1.06F, 0.098F + fat * 0.062F}, {0.006F, 0.008F, 0.012F}, {}, 0.01F, Solid::Way::Carve);
    Cone(InBody("Neck"), {0, 1.47F, -0.025F}, {0, 1.6F, 0.0F}, Of(0.061F, 0.049F) + 0.012F * fat,
         Of(0.053F, 0.042F) + 0.01F * fat, 0.03F);
}

void Anatomy::AddArm(float side) {
    const float muscle = Of(1, 0.72F) + build.weight * 0.22F;
    const float length = Of(1, 0.93F);
    const Place arm = On(Sided(side, "Arm"), side);
    const auto at = [&](float part) { return 0.288F * length * part; };
    Cone(arm, {0, 0.0F, 0}, {0, at(1), 0}, 0.044F * muscle, 0.035F * muscle, 0.04F);
    Egg(arm, {-0.014F, at(0.13F), 0}, {0.054F * muscle, 0.085F, 0.063F * muscle}, {0, 0, 7}, 0.03F);        // shoulder
    Egg(arm, {0.004F, at(0.58F), 0.017F * muscle}, {0.032F * muscle, 0.085F, 0.034F * muscle}, {}, 0.015F); // biceps
    Egg(arm, {-0.002F, at(0.48F), -0.018F * muscle}, {0.035F * muscle, 0.1F, 0.034F * muscle}, {}, 0.015F); // triceps
    const Place fore = On(Sided(side, "ForeArm"), side);
    const auto on = [&](float part) { return 0.255F * length * part; };
    Cone(fore, {0, 0, 0}, {0, on(1), 0}, 0.035F * muscle, 0.024F * Of(1, 0.88F), 0.025F);
    Egg(fore, {-0.006F, on(0.25F), 0.008F}, {0.037F * muscle, 0.085F, 0.04F * muscle}, {}, 0.025F);
    Egg(fore, {0.012F, on(0.32F), -0.008F}, {0.028F * muscle, 0.08F, 0.03F * muscle}, {}, 0.02F);
}

// A loose fist, thumb in front.
void Anatomy::AddHand(float side) {
    const float size = Of(1, 0.88F);
    const Place hand = On(Sided(side, "Hand"), side);
    const auto v = [&](float x, float y, float z) { return Vector3(x, y, z) * size; };
    Egg(hand, v(0.0F, 0.045F, 0), v(0.022F, 0.05F, 0.042F), {}, 0.02F);
    for (int finger = 0; finger < 4; ++finger) {
        const float z = 0.03F - 0.02F * float(finger);
        const float r = finger == 3 ? 0.0098F : 0.0112F;
        const float out = finger == 0 || finger == 3 ? 0.083F : 0.088F;
        Cone(hand, v(-0.007F, 0.06F, z), v(-0.004F, out, z), r * size, r * size, 0.006F);
        Cone(hand, v(-0.004F, out, z), v(0.03F, out - 0.006F, z), r * size, r * size, 0.004F);
        Cone(hand, v(0.03F, out - 0.006F, z), v(0.032F, 0.055F, z), r * size, r * size * 0.9F, 0.004F);
    }
    Cone(hand, v(0.005F, 0.02F, 0.032F), v(0.026F, 0.05F, 0.046F), 0.015F * size, 0.0125F * size, 0.014F);
    Cone(hand, v(0.026F, 0.05F, 0.046F), v(0.044F, 0.075F, 0.026F), 0.0115F * size, 0.0105F * size, 0.006F);
}

void Anatomy::AddLeg(float side) {
    const float fat = build.weight;
    const float muscle = Of(1, 0.95F) + fat * 0.2F;
    const Place thigh = On(Sided(side, "Thigh"), side);
    Cone(thigh, {0.002F, -0.01F, -0.006F}, {0, 0.43F, 0}, 0.086F * muscle, 0.05F * muscle, 0.045F);
    Egg(thigh, {-0.02F, 0.18F, 0.018F}, {0.062F * muscle, 0.17F, 0.064F * muscle}, {0, 0, -3}, 0.03F); // front
    Egg(thigh, {0.024F, 0.345F, 0.014F}, {0.032F * muscle, 0.062F, 0.036F * muscle}, {},
        0.018F); // above the knee, inside
    Egg(thigh, {-0.026F, 0.315F, 0.01F}, {0.027F * muscle, 0.08F, 0.036F * muscle}, {}, 0.018F); // and outside
    Egg(thigh, {0.004F, 0.24F, -0.035F}, {0.048F * muscle, 0.15F, 0.042F * muscle}, {}, 0.025F); // back
    const Place shin = On(Sided(side, "Shin"), side);
    Cone(shin, {0, 0, -0.004F}, {0, 0.42F, 0}, 0.045F * muscle, 0.029F * Of(1, 0.9F), 0.03F);
    Egg(shin, {0, -0.002F, 0.018F}, {0.027F, 0.04F, 0.024F}, {}, 0.03F);                          // knee
    Egg(shin, {0.015F, 0.125F, -0.024F}, {0.036F * muscle, 0.105F, 0.038F * muscle}, {}, 0.028F); // calf
    Egg(shin, {-0.017F, 0.115F, -0.019F}, {0.034F * muscle, 0.095F, 0.036F * muscle}, {}, 0.028F);
    Egg(shin, {-0.008F, 0.16F, 0.008F}, {0.028F * muscle, 0.12F, 0.026F}, {}, 0.025F);
    const Place foot = InBody(Sided(side, "Foot"), side);
    const Vector3 ankle = bones[static_cast<std::size_t>(foot.bone)].head;
    const float x = std::abs(ankle.x);
    const float size = Of(1, 0.9F);
    Egg(foot, {x, 0.035F, ankle.z - 0.022F}, Vector3(0.032F, 0.036F, 0.042F) * size, {}, 0.025F); // heel
    Cone(foot, {x, 0.065F, ankle.z + 0.015F}, {x + 0.014F, 0.028F, ankle.z + 0.135F}, 0.035F * size, 0.025F * size,
         0.03F);
    Egg(foot, {x + 0.016F, 0.024F, ankle.z + 0.12F}, Vector3(0.047F, 0.023F, 0.062F) * size, {0, 8, 0}, 0.015F);
    for (int toe = 0; toe < 5; ++toe) {
        const float across = (toe == 0 ? -0.02F : -0.006F + 0.0125F * float(toe - 1)) * size;
        const float out = (0.187F - 0.009F * float(toe) * (toe > 1 ? 1.2F : 0.6F)) * size;
        const float r = (toe == 0 ? 0.0135F : 0.0095F) * size;
        Place toes = InBody(Sided(side, "Toes"), side);
        Cone(toes, {x + 0.018F + across, 0.018F, ankle.z + 0.145F * size},
             {x + 0.021F + across * 1.05F, 0.013F, ankle.z + out}, r * 1.1F, r, 0.008F);
    }
}

void Anatomy::AddHead() {
    const Place head = InBody("Head");
    const float fat = build.weight;
    const float jaw = Of(1, 0.87F);
    Egg(head, {0, 1.708F, -0.016F}, {0.0755F, 0.09F, 0.0945F}, {}, 0.02F); // skull
    Egg(head, {0, 1.664F, 0.022F}, {Of(0.061F, 0.0585F) + 0.007F * fat, 0.076F, 0.064F}, {}, 0.03F);
    Cone(head, {0, 1.62F, 0.03F}, {0, 1.602F, 0.057F}, 0.04F * jaw + 0.011F * fat, 0.0275F * jaw + 0.007F * fat, 0.03F);
    Egg(head, {0, 1.592F, 0.0765F}, {0.021F * jaw, 0.0145F, 0.0155F}, {}, 0.022F); // chin
    Egg(head, {0, 1.625F, 0.065F}, {0.036F, 0.026F, 0.026F}, {}, 0.03F);           // the teeth behind the lips
    for (const float side : {1.F, -1.F}) {
        const Place half = InBody("Head", side);
        Egg(half, {0.0385F * jaw, 1.62F, 0.011F}, {0.0125F, 0.025F, 0.024F}, {0, 0, 16}, 0.02F); // jaw's corner
        Egg(half, {0.047F, 1.667F, 0.051F}, {0.0165F, 0.012F, 0.0175F}, {0, 35, 8}, 0.03F);      // cheekbone
        Egg(half, {0.0335F, 1.6865F, 0.09F}, {0.02F, 0.0125F, 0.016F}, {0, 20, 0}, 0.018F,
            Solid::Way::Carve); // eye socket
    }
    Cone(head, {0, 1.698F, 0.0775F}, {0, 1.656F, 0.1005F}, 0.0072F * Of(1, 0.85F), 0.0088F * Of(1, 0.85F),
         0.014F); // nose
    Egg(head, {0, 1.6525F, 0.1035F}, {0.0105F * Of(1, 0.88F), 0.0085F, 0.0095F}, {}, 0.007F);
    for (const float side : {1.F, -1.F}) {
        const Place half = InBody("Head", side);
        Egg(half, {0.0135F, 1.706F, 0.078F}, {0.018F, 0.007F, Of(0.0095F, 0.006F)}, {0, 14, -4}, 0.02F); // brow
        Egg(half, {0.036F, 1.7085F, 0.0685F}, {0.0185F, 0.007F, Of(0.0095F, 0.006F)}, {0, 36, 5}, 0.02F);
        // Lids round the eyeball, and the opening between them.
        Egg(half, {0.0318F, 1.6855F, 0.0655F}, {0.0175F, 0.0142F, 0.0162F}, {0, 14, 0}, 0.009F);
        Egg(half, {0.0322F, 1.685F, 0.0835F}, {0.0142F, Of(0.0048F, 0.0056F), 0.011F}, {0, 14, Of(3, 6)}, 0.0015F,
            Solid::Way::Carve);
        Egg(half, {0.0115F, 1.6495F, 0.0895F}, {0.0082F * Of(1, 0.88F), 0.0072F, 0.0115F}, {0, 14, 0},
            0.008F); // nostril
        // Lips, curved round the teeth.
        Egg(half, {0.0095F, 1.6245F, 0.0895F}, {0.0168F, Of(0.0056F, 0.0064F), 0.009F}, {-10, 22, -5}, 0.0055F);
        Egg(half, {0.0085F, 1.6135F, 0.0878F}, {0.0155F, Of(0.0062F, 0.007F), 0.009F}, {8, 22, 5}, 0.004F);
        AddEar(side);
    }
    for (const float side : {1.F, -1.F})
        eyes.push_back({side * 0.0318F, 1.6855F, 0.0675F});
    eyeRadius = 0.0122F;

    const auto bare = [&](Vector3 middle, Vector3 radii, float blend) {
        Solid solid;
        solid.way = Solid::Way::Thin;
        solid.from = middle;
        solid.radii = radii;
        solid.blend = blend;
        hairless.push_back(solid);
    };
    bare({0, 1.663F, 0.128F}, {0.125F, 0.1F, 0.1F}, 0.014F); // the face
    for (const float side : {1.F, -1.F})
        bare({side * 0.085F, 1.674F, -0.003F}, {0.03F, 0.031F, 0.019F}, 0.008F); // the ears
    Solid neck;
    neck.form = Solid::Form::Behind;
    neck.way = Solid::Way::Thin;
    neck.from = {0, 1.652F, 0};
    neck.to = Vector3(0, 1, -0.5F).Normalized();
    neck.blend = 0.014F;
    hairless.push_back(neck);
}

// A thin shell with a rolled rim, a hollow and a lobe, leaning away from the head.
void Anatomy::AddEar(float side) {
    const Vector3 middle(0.0765F, 1.674F, -0.0085F);
    const Vector3 lean(14, -13, -5);
    const Place half = InBody("Head", side);
    const Quaternion turn = Quaternion::FromEuler(lean);
    const auto at = [&](float out, float up, float front) { return middle + turn * Vector3(out, up, front); };
    Egg(half, middle, {0.0042F, 0.0255F, 0.0145F}, lean, 0.006F);
    Vector3 last;
    for (int i = 0; i <= 8; ++i) {
        const float round = -0.75F + 0.52F * float(i); // from the front over the top down to the lobe
        const Vector3 next = at(0.003F, 0.026F * std::cos(round), -0.0152F * std::sin(round));
        if (i > 0) Cone(half, last, next, 0.0031F, 0.0031F, 0.0025F);
        last = next;
    }
    Egg(half, at(0.001F, -0.024F, 0.003F), {0.0042F, 0.0075F, 0.0062F}, lean, 0.005F);
    Egg(half, at(0.0045F, -0.002F, 0.0045F), {0.0055F, 0.0115F, 0.0068F}, lean, 0.003F, Solid::Way::Carve);
    Egg(half, at(0.002F, -0.006F, 0.0125F), {0.0038F, 0.0052F, 0.0034F}, lean, 0.004F);
}

}
