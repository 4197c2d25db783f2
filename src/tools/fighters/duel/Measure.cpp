#include "tools/fighters/duel/Measure.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

class Measuring {
public:
    Measuring(const Scene& scene, const Mesh& skin) : scene(scene), skin(skin), pair(scene.pair) {
        for (const std::string& bone : skin.bones)
            bones.push_back(pair[0].body->anatomy.Find(bone));
    }

    Faults Run() {
        for (std::size_t i = 0; i < scene.frames.size(); ++i) {
            for (std::size_t who = 0; who < 2; ++who)
                pair[who].now = scene.frames[i][who];
            if (i > 0) Feet(i);
            if (i > 0 && i + 1 < scene.frames.size()) Jumps(i);
            Grips(i);
            if (i % 2 == 0)
                for (std::size_t who = 0; who < 2; ++who)
                    Skin(who, i);
        }
        if (scene.Strikes() && scene.wish.answer == "hit") {
            const auto frame = std::size_t(std::lround(scene.hit * Scene::Rate));
            for (std::size_t who = 0; who < 2; ++who)
                pair[who].now = scene.frames[frame][who];
            const Value* aimed = pair[0].curves[PartOf(Limb(scene.limb))].Touched(scene.hit);
            faults.aim = 100 * (pair[0].At(pair[0].body->SpotOf(scene.weapon)) - pair[1].Touched(*aimed)).Length();
        }
        return faults;
    }

private:
    // Those that bear weight.
    void Feet(std::size_t i) {
        for (std::size_t who = 0; who < 2; ++who)
            for (const Limb leg : {LeftLeg, RightLeg}) {
                const auto toes = std::size_t(pair[who].body->limbs[leg].end) + 1;
                const Vector3 from = scene.frames[i - 1][who].placed.places[toes];
                const Vector3 to = scene.frames[i][who].placed.places[toes];
                if (pair[who].Lies() || pair[who].Limp(leg) > 0.3F || from.y > 0.035F || to.y > 0.035F) continue;
                faults.slide = std::max(faults.slide, 100 * std::hypot(to.x - from.x, to.z - from.z));
            }
    }

    void Jumps(std::size_t i) {
        for (std::size_t who = 0; who < 2; ++who)
            for (std::size_t bone = 0; bone < pair[who].body->anatomy.bones.size(); ++bone) {
                const auto at = [&](std::size_t frame) { return scene.frames[frame][who].placed.places[bone]; };
                const std::string& name = pair[who].body->anatomy.bones[bone].name;
                if (who == 0 && scene.Strikes() && Belongs(int(bone), scene.limb)) continue;
                const float jump = 100 * (at(i + 1) - at(i) * 2 + at(i - 1)).Length();
                if (jump > faults.jump)
                    faults.jump = jump, faults.abrupt = name + (who ? "'" : "") + "@" + std::to_string(i);
            }
    }

    // To the limb, from shoulder or hip on.
    bool Belongs(int bone, int limb) const {
        const auto& bones = pair[0].body->anatomy.bones;
        while (bone >= 0 && bone != pair[0].body->limbs[std::size_t(limb)].upper)
            bone = bones[std::size_t(bone)].parent;
        return bone >= 0;
    }

    void Grips(std::size_t frame) {
        for (std::size_t who = 0; who < 2; ++who)
            for (const Limb arm : {LeftArm, RightArm}) {
                const Fighter& f = pair[who];
                const Value* value = f.curves[PartOf(arm)].Touched(scene.Clock(scene.TimeOf(frame)));
                if (f.now.held[arm] < 0.999F || !value || !value->Holds()) continue;
                const Vector3 hand = f.At(f.Weapon(arm, value->weapon));
                const float far = 100 * (pair[1 - who].Touched(*value) - hand).Length();
                if (far > faults.grip) faults.grip = far, faults.loosest = Name(PartOf(arm), who, frame);
            }
    }

    static std::string Name(Pose::Part part, std::size_t who, std::size_t frame) {
        return std::string(Pose::NameOf(part)) + (who ? "'" : "") + "@" + std::to_string(frame);
    }

    void Skin(std::size_t who, std::size_t frame) {
        const auto& own = pair[who].body->anatomy.bones;
        for (std::size_t i = who * 7; i < skin.positions.size(); i += 31) {
            const auto bone = std::size_t(bones[skin.boneIndices[i][0]]);
            const Vector3 p =
                pair[who].now.placed.places[bone] +
                pair[who].now.placed.turns[bone] * (own[bone].turn.Inverse() * (skin.positions[i] - own[bone].head));
            if (-100 * p.y > faults.floor)
                faults.floor = -100 * p.y,
                faults.lowest = own[bone].name + (who ? "'" : "") + "@" + std::to_string(frame);
            if (const float in = -100 * pair[1 - who].Flesh(p); in > faults.depth)
                faults.depth = in, faults.deepest = own[bone].name + (who ? "'" : "") + "@" + std::to_string(frame);
        }
    }

    const Scene& scene;
    const Mesh& skin;
    std::array<Fighter, 2> pair;
    std::vector<int> bones;
    Faults faults;
};

}

Faults Measure(const Scene& scene, const Mesh& skin) {
    return Measuring(scene, skin).Run();
}

}
