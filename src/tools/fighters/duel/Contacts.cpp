#include "tools/fighters/duel/Contacts.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

constexpr float softness = 0.012F; // metres by which flesh can be compressed
constexpr float noses = 0.04F;     // metres between two heads, because faces are longer than the heads' bars
constexpr float gain = 0.6F;       // fraction of the error corrected per pass

struct Segment {
    Vector3 from, to;
};

// The current position of a bar.
Segment PositionOf(const Fighter& f, const Bar& bar) {
    const auto bone = std::size_t(bar.bone);
    const auto& [turns, places] = f.now.placed;
    return {places[bone] + turns[bone] * bar.from, places[bone] + turns[bone] * bar.to};
}

// The closest points of two segments, as positions along each.
std::pair<float, float> Nearest(const Segment& a, const Segment& b) {
    const Vector3 u = a.to - a.from;
    const Vector3 v = b.to - b.from;
    const Vector3 w = a.from - b.from;
    const float uu = Dot(u, u), uv = Dot(u, v), vv = Dot(v, v), uw = Dot(u, w), vw = Dot(v, w);
    const float both = uu * vv - uv * uv;
    float s = both > 1e-8F ? std::clamp((uv * vw - vv * uw) / both, 0.F, 1.F) : 0.5F;
    const float t = std::clamp((uv * s + vw) / std::max(vv, 1e-8F), 0.F, 1.F);
    s = std::clamp((uv * t - uw) / std::max(uu, 1e-8F), 0.F, 1.F);
    return {s, t};
}

// Pushes a limb away with both of its ends. A push against the trunk moves the hips and makes the body lean.
void Push(Fighter& f, const Bar& bar, float along, Vector3 at, Vector3 push) {
    const Vector3 own = f.Facing().Inverse() * push;
    Yield& yield = f.now.yield;
    if (bar.limb < 0) {
        // The legs carry a standing fighter, so they mostly move sideways.
        yield[Yield::Hips] += own * Vector3(0.75F, f.Lies() ? 0.75F : 0.2F, 0.75F);
        const Vector3 arm = at - f.Place(f.body->pelvis);
        if (arm.Length() > 0.15F)
            yield[Yield::Lean] += f.Facing().Inverse() * Cross(arm, push) * (0.5F * degrees / Dot(arm, arm));
        return;
    }
    const auto limb = std::size_t(bar.limb);
    const bool end = bar.bone == f.body->limbs[limb].end;
    const float joint = end ? 0 : bar.upper ? along : 1 - along;
    const float tip = end ? 1 : bar.upper ? 0 : along;
    const bool stands = limb >= LeftLeg && f.now.pose[PartOf(Limb(limb))].y < 0.012F && f.Limp(Limb(limb)) < 0.3F;
    const float firm = stands ? 1 : f.now.held[limb];
    yield[Yield::Joints + limb] += own * joint;
    yield[Yield::Ends + limb] += own * (tip * (1 - firm));
    yield[Yield::Hips] += own * (limb < LeftLeg ? 0.06F : 0.12F + 0.3F * tip * firm);
}

// Limits how far a body yields, and lets it return.
void Limit(Yield& yield) {
    for (Vector3& part : yield.parts)
        part = part * 0.98F;
    const auto limit = [](Vector3& v, float most) {
        if (const float length = v.Length(); length > most) v = v * (most / length);
    };
    limit(yield[Yield::Hips], 0.34F);
    limit(yield[Yield::Lean], 32);
    for (std::size_t limb = 0; limb < LimbCount; ++limb) {
        limit(yield[Yield::Ends + limb], 0.25F);
        limit(yield[Yield::Joints + limb], 0.3F);
    }
}

// Keeps a fighter's own forearms and fists out of their head and chest.
void Self(Fighter& f) {
    const auto trunk = [&](const Bar& bar) {
        return bar.bone == f.body->head || bar.bone == f.body->neck || bar.bone == f.body->chest;
    };
    for (const Bar& arm : f.body->bars) {
        if (arm.limb < 0 || arm.limb >= LeftLeg || arm.upper) continue;
        const Segment line = PositionOf(f, arm);
        for (const Bar& bar : f.body->bars) {
            if (!trunk(bar)) continue;
            const Segment other = PositionOf(f, bar);
            const auto [s, t] = Nearest(line, other);
            const Vector3 way = Lerp(line.from, line.to, s) - Lerp(other.from, other.to, t);
            const float in =
                Lerp(arm.fromRadius, arm.toRadius, s) + Lerp(bar.fromRadius, bar.toRadius, t) - softness - way.Length();
            if (in > 0) Push(f, arm, s, {}, way.Normalized() * (in * gain));
        }
    }
}

void KeepAbove(Fighter& f) {
    // Fighters who lie or sit according to the script stay down, even when pushed.
    float& up = f.now.yield[Yield::Hips].y;
    const bool down = f.now.pose[Pose::Hips].y - up < -0.78F;
    float lowest = 1;
    for (const Bar& bar : f.body->bars) {
        const bool foot = bar.limb >= LeftLeg && bar.bone == f.body->limbs[std::size_t(bar.limb)].end;
        if (foot && f.Limp(Limb(bar.limb)) < 0.3F) continue;
        const Segment line = PositionOf(f, bar);
        for (const float along : {0.F, 1.F}) {
            const Vector3 at = Lerp(line.from, line.to, along);
            const float in = Lerp(bar.fromRadius, bar.toRadius, along) - at.y;
            if (bar.limb < 0) lowest = std::min(lowest, -in);
            if (in > 0) Push(f, bar, along, at, {0, in * gain, 0});
        }
    }
    if (down && lowest > 0) up -= lowest * gain;
}

bool Holds(const Fighter& f, const Bar& bar) {
    return bar.limb >= 0 && !bar.upper && f.now.held[std::size_t(bar.limb)] > 0.5F &&
           bar.bone == f.body->limbs[std::size_t(bar.limb)].end;
}

// The first fighter's share of the separation: limbs yield to trunks, and a fighter on the floor can't move down.
float ShareOf(const Fighter& first, const Bar& mine, const Fighter& second, const Bar& other, Vector3 way) {
    constexpr float most = 0.85F;
    const bool meetsTrunk = mine.limb >= 0 && other.limb < 0;
    const bool meetsLimb = mine.limb < 0 && other.limb >= 0;
    const float share = meetsTrunk ? most : meetsLimb ? 1 - most : 0.5F;
    if (way.y > 0.4F && second.Lies()) return std::max(share, most);
    if (way.y < -0.4F && first.Lies()) return std::min(share, 1 - most);
    return share;
}

bool AreFar(const Bar& mine, const Segment& line, const Bar& other, const Segment& others) {
    const Vector3 between = (line.from + line.to - others.from - others.to) * 0.5F;
    const float reach = ((line.to - line.from).Length() + (others.to - others.from).Length()) / 2 +
                        std::max(mine.fromRadius, mine.toRadius) + std::max(other.fromRadius, other.toRadius) + noses;
    return Dot(between, between) > reach * reach;
}

void Meet(Fighter& first, const Bar& mine, const Segment& line, Fighter& second, const Bar& other,
          const Segment& others) {
    if (AreFar(mine, line, other, others)) return;
    const auto [s, t] = Nearest(line, others);
    const Vector3 a = Lerp(line.from, line.to, s);
    const Vector3 b = Lerp(others.from, others.to, t);
    const float apart = (a - b).Length();
    const bool areHeads = mine.bone == first.body->head && other.bone == second.body->head;
    const float room = areHeads ? noses : -2 * softness;
    const float in = Lerp(mine.fromRadius, mine.toRadius, s) + Lerp(other.fromRadius, other.toRadius, t) + room - apart;
    if (in <= 0) return;
    const Vector3 way = apart > 1e-4F ? (a - b) * (1 / apart) : Vector3(0, 1, 0);
    const float share = ShareOf(first, mine, second, other, way);
    Push(first, mine, s, a, way * (in * gain * share));
    Push(second, other, t, b, way * (-in * gain * (1 - share)));
}

// Moves a fighter closer to what they can't reach, but not while the hand is still on its way.
void ComeNearer(Fighter& f, int strikes) {
    for (int limb = 0; limb < LimbCount; ++limb) {
        if (f.now.held[std::size_t(limb)] < 0.999F) continue;
        Vector3 lack = f.Facing().Inverse() * f.now.missing[std::size_t(limb)];
        lack.y *= f.Lies() ? 0.3F : 0;
        const float far = lack.Length();
        if (far > 0.02F)
            f.now.yield[Yield::Hips] += lack * ((limb == strikes ? 0.3F : 0.15F) * std::min(1.F, 0.15F / far));
    }
}

}

void Separate(Fighter& first, Fighter& second, int strikes) {
    std::vector<Segment> lines;
    for (const Bar& bar : second.body->bars)
        lines.push_back(PositionOf(second, bar));
    for (const Bar& mine : first.body->bars) {
        if (Holds(first, mine) || (strikes >= 0 && mine.limb == strikes && !mine.upper)) continue;
        const Segment line = PositionOf(first, mine);
        for (std::size_t i = 0; i < lines.size(); ++i)
            if (const Bar& other = second.body->bars[i]; !Holds(second, other))
                Meet(first, mine, line, second, other, lines[i]);
    }
    for (Fighter* f : {&first, &second}) {
        KeepAbove(*f);
        Self(*f);
        ComeNearer(*f, f == &first ? strikes : -1);
        Limit(f->now.yield);
    }
}

}
