/*
 * Finds the largest visible errors of a finished duel. A Ruler picks test points on a body's skin
 * once; for each duel, a Measuring then puts both fighters into one frame after another and
 * reports distances to Faults, which keeps the worst of each kind. The pair is a copy, so setting
 * its moments leaves the duel untouched. The members frame and who are the loop counters and also
 * label what is recorded, so they have to be right before a check is called.
 */
#include "tools/fighters/duel/Measure.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float ground = 0.035F; // toes up to this height carry weight

class Measuring {
public:
    Measuring(const Duel& duel, const std::vector<Spot>& skin) : duel(duel), skin(skin), pair(duel.pair) {}

    Faults Run() {
        for (frame = 0; frame < duel.frames.size(); ++frame) {
            // Both fighters are set before either is checked, because grips and depth depend on
            // the other one, too.
            for (who = 0; who < 2; ++who)
                pair[who].now = duel.frames[frame][who];
            for (who = 0; who < 2; ++who) {
                if (frame > 0) Feet();
                if (frame > 0 && frame + 1 < duel.frames.size()) Jumps();
                Grips();
                if (frame % 2 == 0) Skin();
            }
        }
        if (duel.Strikes() && duel.wish.Is("hit")) Blow();
        return faults;
    }

private:
    void Add(Fault fault, float metres, const std::string& part) {
        // A bone X of the second fighter in frame 12 becomes X'@12.
        faults.Add(fault, metres, part + (who ? "'" : "") + "@" + std::to_string(frame));
    }
    const std::string& NameOf(std::size_t bone) const { return pair[who].body->anatomy.bones[bone].name; }

    void Blow() {
        who = 0;
        frame = std::size_t(std::lround(duel.hit * Duel::Rate));
        for (std::size_t i = 0; i < 2; ++i)
            pair[i].now = duel.frames[frame][i];
        const Value* aimed = pair[0].curves[PartOf(Limb(duel.blow.limb))].Touched(duel.hit);
        Add(Aim, (pair[0].At(pair[0].body->SpotOf(duel.blow.weapon)) - pair[1].Touched(*aimed)).Length(),
            duel.blow.weapon);
    }

    void Feet() {
        for (const Limb leg : {LeftLeg, RightLeg}) {
            const auto toes = std::size_t(pair[who].body->limbs[leg].end) + 1;
            const Vector3 from = duel.frames[frame - 1][who].placed.places[toes];
            const Vector3 to = duel.frames[frame][who].placed.places[toes];
            // The toes have to be near the floor in both frames, so a foot that lands or lifts off
            // doesn't count.
            if (pair[who].Lies() || pair[who].Limp(leg) > 0.3F || from.y > ground || to.y > ground) continue;
            Add(Slide, std::hypot(to.x - from.x, to.z - from.z), NameOf(toes));
        }
    }

    void Jumps() {
        for (std::size_t bone = 0; bone < pair[who].body->anatomy.bones.size(); ++bone) {
            if (who == 0 && duel.Strikes() && BelongsToBlow(int(bone))) continue;
            const auto at = [&](std::size_t i) { return duel.frames[i][who].placed.places[bone]; };
            // This second difference is zero at constant speed. A bone at 0, 0.02 and again 0.02 m
            // gives 0.02, a jump of 2 cm.
            Add(Jump, (at(frame + 1) - at(frame) * 2 + at(frame - 1)).Length(), NameOf(bone));
        }
    }

    // Whether the bone is part of the striking limb, including its shoulder or hip.
    bool BelongsToBlow(int bone) const {
        const int first = pair[0].body->limbs[std::size_t(duel.blow.limb)].upper;
        // Climbs from parent to parent until it meets the limb's first bone, or a negative index
        // above the root.
        while (bone >= 0 && bone != first)
            bone = pair[0].body->anatomy.bones[std::size_t(bone)].parent;
        return bone >= 0;
    }

    void Grips() {
        const Fighter& f = pair[who];
        for (const Limb arm : {LeftArm, RightArm}) {
            // Curves are read at the duel's clock, which differs from the frame's time when a hold
            // is tried and undone.
            const Value* value = f.curves[PartOf(arm)].Touched(duel.Clock(duel.TimeOf(frame)));
            if (f.now.held[arm] < 0.999F || !value || !value->Holds()) continue;
            Add(Loose, (pair[1 - who].Touched(*value) - f.At(f.Weapon(arm, value->weapon))).Length(),
                std::string(Pose::NameOf(PartOf(arm))));
        }
    }

    void Skin() {
        for (const Spot& spot : skin) {
            const Vector3 at = pair[who].At(spot);
            // Points above the floor give negative depths, which Faults::Add drops.
            Add(Floor, -at.y, NameOf(std::size_t(spot.bone)));
            if (IsNear(pair[1 - who], at)) Add(Depth, -pair[1 - who].Flesh(at), NameOf(std::size_t(spot.bone)));
        }
    }

    // A quick test for points that may be deeper than the largest known error, before the exact one.
    bool IsNear(const Fighter& other, Vector3 at) const {
        // With a radius of 0.05 m and a worst depth of 3 cm, a point has to be within 0.05 + 0.04
        // - 0.03 = 0.06 m of the bar to deserve the exact test. The larger the known error, the
        // more points are skipped.
        const float deep = faults.worst[Depth] / 100;
        return std::ranges::any_of(other.body->bars, [&](const Bar& bar) {
            const auto bone = std::size_t(bar.bone);
            const Vector3 place = other.now.placed.turns[bone].Inverse() * (at - other.now.placed.places[bone]);
            const Vector3 line = bar.to - bar.from;
            const float along = std::clamp(Dot(place - bar.from, line) / Dot(line, line), 0.F, 1.F);
            constexpr float thicker = 0.04F; // maximum thickness of the flesh around a bar
            return (place - bar.from - line * along).Length() < std::max(bar.fromRadius, bar.toRadius) + thicker - deep;
        });
    }

    const Duel& duel;
    const std::vector<Spot>& skin;
    std::array<Fighter, 2> pair;
    std::size_t frame = 0, who = 0;
    Faults faults;
};

}

void Faults::Add(Fault fault, float metres, const std::string& place) {
    // The worst values start at zero, so negative distances are ignored, and of equal errors the
    // first keeps its place.
    if (metres * 100 <= worst[fault]) return;
    worst[fault] = metres * 100;
    where[fault] = place;
}

// Test points: rings around the bones, and the tips of hands, feet and head. Points inside other body parts are left
// out.
Ruler::Ruler(const Body& body) {
    constexpr int around = 5;
    for (const Bar& bar : body.bars) {
        const auto& bone = body.anatomy.bones[std::size_t(bar.bone)];
        const auto add = [&](Vector3 from, Vector3 way, float radius) {
            const float thick = body.Thickness(bone.head + bone.turn * from, bone.turn * way);
            // Flesh much thicker than the bar means that the line runs on into another body part.
            // At a radius of 0.05 m, points from 0.08 m on are left out.
            if (thick < 1.6F * radius) skin.push_back({bar.bone, from + way * thick, way});
        };
        const Vector3 along = (bar.to - bar.from).Normalized();
        // Crosses with an axis that isn't nearly parallel to the bar, as the product would vanish
        // otherwise.
        const Vector3 side = Cross(along, std::abs(along.x) > 0.7F ? Vector3(0, 1, 0) : Vector3(1, 0, 0)).Normalized();
        for (const float part : {0.25F, 0.75F})
            for (int i = 0; i < around; ++i)
                add(Lerp(bar.from, bar.to, part), Quaternion::FromAxis(along, 360.F / around * float(i)) * side,
                    Lerp(bar.fromRadius, bar.toRadius, part));
        const bool tip = bar.bone == body.head || (bar.limb >= 0 && bar.bone == body.limbs[std::size_t(bar.limb)].end);
        // The doubled radius only raises the limit, to 3.2 times the bar's, because flesh reaches
        // further beyond the end of a bar.
        if (tip) add(bar.to, along, 2 * bar.toRadius);
    }
}

Faults Ruler::Measure(const Duel& duel) const {
    return Measuring(duel, skin).Run();
}

}
