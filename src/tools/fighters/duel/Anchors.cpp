/*
 * Shifts hands and feet in the finished frames of a duel. Each correction measures how far a limb
 * is from where it should be, spreads that offset over nearby frames with a fade, then lets
 * Fighter::Bring move the limb and writes the pose back. The first and last frames are read but
 * not changed. Fighter::now serves as a scratch pose throughout: it is overwritten by measuring
 * and moving alike, so callers can't rely on it afterwards.
 */
#include "tools/fighters/duel/Anchors.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// Keeps one foot steady during the whole duel.
class Footing {
public:
    // Takes the place listed right after the foot bone as the toes. The duel needs at least one
    // frame, because the last index is computed as the size minus one.
    Footing(Duel& duel, std::size_t who, Limb leg)
        : duel(duel),
          who(who),
          leg(leg),
          fighter(duel.pair[who]),
          toes(std::size_t(fighter.body->limbs[leg].end) + 1),
          offsets(duel.frames.size()) {}

    // Horizontal offsets come first, since Lift judges the corrected movement. Moving comes last,
    // because everything before it measures the unmoved frames.
    void Plant() {
        FindStands();
        PartStands();
        if (stands.empty()) return;
        const std::size_t last = offsets.size() - 1;
        for (const Stand& stand : stands)
            for (std::size_t i = stand.from; i <= stand.to; ++i)
                offsets[i] = Flat(stand.at - At(i));
        // Slides from one stand's offset to the next. With stands ending at frame 10 and starting
        // at 14, frame 11 takes a quarter of the way.
        for (std::size_t i = 0; i + 1 < stands.size(); ++i)
            for (std::size_t k = stands[i].to + 1; k < stands[i + 1].from; ++k)
                offsets[k] = Lerp(offsets[stands[i].to], offsets[stands[i + 1].from],
                                  float(k - stands[i].to) / float(stands[i + 1].from - stands[i].to));
        // Before and after, the offset fades out.
        constexpr float fades = 0.7F;
        // The index is tested before it is decremented, so the loop reaches frame 0 without the
        // unsigned value wrapping.
        for (std::size_t i = stands.front().from; i-- > 0;)
            offsets[i] = offsets[i + 1] * fades;
        for (std::size_t i = stands.back().to + 1; i <= last; ++i)
            offsets[i] = offsets[i - 1] * fades;
        for (std::size_t i = 1; i < last; ++i)
            if (!IsStanding(i) && Bears(i)) offsets[i].y = Lift(i);
        for (std::size_t i = 1; i < last; ++i)
            Move(i);
    }

private:
    // A period in which the foot stays in one place.
    struct Stand {
        std::size_t from, to;
        Vector3 at;
    };

    Vector3 At(std::size_t frame) const { return duel.frames[frame][who].placed.places[toes]; }
    static Vector3 Flat(Vector3 v) { return {v.x, 0, v.z}; }

    // Loads the frame into the fighter first, because Lies and Limp look at its current pose. Toes
    // count as on the ground below 4 cm.
    bool Bears(std::size_t frame) {
        fighter.now = duel.frames[frame][who];
        return !fighter.Lies() && fighter.Limp(leg) < 0.3F && At(frame).y < 0.04F;
    }

    // Adds time between two stands that follow each other immediately.
    void PartStands() {
        // Stands at 4 to 9 and 10 to 15 become 4 to 8 and 11 to 15, so the foot gets frames 9 and
        // 10 to travel instead of jumping. A stand of one frame is not shortened, which keeps from
        // at or before to.
        for (std::size_t i = 0; i + 1 < stands.size(); ++i) {
            Stand& before = stands[i];
            Stand& after = stands[i + 1];
            if (after.from - before.to > 2) continue;
            if (before.to > before.from) --before.to;
            if (after.to > after.from) ++after.from;
        }
    }

    void FindStands() {
        constexpr float still = 0.011F; // maximum movement per frame, in metres
        constexpr std::size_t shortest = 3;
        const std::size_t last = duel.frames.size() - 1;
        for (std::size_t from = 0; from <= last; ++from) {
            if (!Bears(from)) continue;
            std::size_t to = from;
            // The second limit catches slow drift. At 9 mm per frame each step passes, but the
            // sixth would make 54 mm and ends the stand.
            while (to < last && Bears(to + 1) && Flat(At(to + 1) - At(to)).Length() < still &&
                   Flat(At(to + 1) - At(from)).Length() < 0.05F)
                ++to;
            // Start and end are shared with other motions, so keep their positions.
            const Vector3 at = from == 0 ? At(0) : to == last ? At(last) : At((from + to) / 2);
            // Short stands count only at the start or end of the duel. Elsewhere, a foot resting
            // for one or two frames is treated as moving.
            if (to - from + 1 >= shortest || from == 0 || to == last) stands.push_back({from, to, at});
            from = to;
        }
    }

    bool IsStanding(std::size_t frame) const {
        return std::ranges::any_of(stands, [&](const Stand& s) { return s.from <= frame && frame <= s.to; });
    }

    // A moving foot must be at least slightly above the ground.
    float Lift(std::size_t frame) const {
        constexpr float clear = 0.045F;
        // Takes the larger of the steps from the previous frame and to the next, so both
        // neighbours must exist. Toes at 2 cm that move 8 mm or more are raised by 2.5 cm.
        const float goes = std::max(Flat(At(frame) + offsets[frame] - At(frame - 1) - offsets[frame - 1]).Length(),
                                    Flat(At(frame + 1) + offsets[frame + 1] - At(frame) - offsets[frame]).Length());
        return goes < 0.008F ? 0 : std::max(0.F, clear - At(frame).y);
    }

    void Move(std::size_t frame) {
        if (offsets[frame].Length() < 1e-4F) return;
        fighter.now = duel.frames[frame][who];
        fighter.Bring(leg, fighter.Place(fighter.body->limbs[leg].end) + offsets[frame]);
        duel.frames[frame][who] = fighter.now;
    }

    Duel& duel;
    std::size_t who;
    Limb leg;
    // Must stay declared before toes, whose initial value is read through it.
    Fighter& fighter;
    std::size_t toes;
    std::vector<Stand> stands;
    std::vector<Vector3> offsets;
};

// Keeps one hand on what it holds during the whole duel.
class HeldHand {
public:
    HeldHand(Duel& duel, std::size_t who, Limb arm)
        : duel(duel), who(who), arm(arm), fighter(duel.pair[who]), offsets(duel.frames.size()) {}

    void Close() {
        std::vector<char> holds(offsets.size());
        for (std::size_t i = 1; i + 1 < offsets.size(); ++i)
            holds[i] = Measure(i);
        // Before and after, the hand moves there gradually.
        constexpr float fades = 0.78F;
        // Both fades start from the measured offsets, so they need a copy that the first pass
        // doesn't change. In a gap between two holds, the fades from both sides add up.
        const std::vector<Vector3> told = offsets;
        Vector3 before, after;
        for (std::size_t i = 1; i + 1 < offsets.size(); ++i) {
            before = holds[i] ? told[i] : before * fades;
            if (!holds[i]) offsets[i] += before;
        }
        for (std::size_t i = offsets.size() - 1; i-- > 1;) {
            after = holds[i] ? told[i] : after * fades;
            if (!holds[i]) offsets[i] += after;
        }
        for (std::size_t i = 1; i + 1 < offsets.size(); ++i)
            Move(i);
    }

private:
    // Measures the distance between the hand and what it holds; false if it holds nothing.
    bool Measure(std::size_t frame) {
        constexpr float most = 0.15F; // maximum correction in metres
        // Both poses are needed, because the target is on the other fighter.
        for (std::size_t i = 0; i < 2; ++i)
            duel.pair[i].now = duel.frames[frame][i];
        const Value* value = fighter.curves[PartOf(arm)].Touched(duel.Clock(duel.TimeOf(frame)));
        if (fighter.now.held[arm] < 0.97F || !value || !value->Holds()) return false;
        const Vector3 lack = duel.pair[1 - who].Touched(*value) - fighter.At(fighter.Weapon(arm, value->weapon));
        // Shortens a longer gap to the maximum: 0.3 m is halved to 0.15 m. The lower bound on the
        // length avoids dividing by zero.
        offsets[frame] = lack * std::min(1.F, most / std::max(lack.Length(), 1e-3F));
        return true;
    }

    void Move(std::size_t frame) {
        // Averages with the neighbours at weights of 1, 2 and 1, so a hold that begins or ends
        // abruptly doesn't jerk the arm. The offsets of the first and last frames stay zero.
        const Vector3 by = (offsets[frame - 1] + offsets[frame] * 2 + offsets[frame + 1]) * 0.25F;
        if (by.Length() < 1e-3F) return;
        fighter.now = duel.frames[frame][who];
        fighter.Bring(arm, fighter.Place(fighter.body->limbs[arm].end) + by);
        duel.frames[frame][who] = fighter.now;
    }

    Duel& duel;
    std::size_t who;
    Limb arm;
    Fighter& fighter;
    std::vector<Vector3> offsets;
};

}

void PlantFeet(Duel& duel) {
    for (std::size_t who = 0; who < 2; ++who)
        for (const Limb leg : {LeftLeg, RightLeg})
            Footing(duel, who, leg).Plant();
}

// Each hand writes its frames before the next one measures, so later hands aim at arms already
// moved.
void CloseGrips(Duel& duel) {
    // Two passes, because both may hold each other's arms.
    for (int pass = 0; pass < 2; ++pass)
        for (std::size_t who = 0; who < 2; ++who)
            for (const Limb arm : {LeftArm, RightArm})
                HeldHand(duel, who, arm).Close();
}

// The gap is measured only in the frame of the hit, between the striker, who is the first of the
// pair, and the other fighter. All other frames get a share of that one offset.
void LandBlow(Duel& duel) {
    if (!duel.Strikes() || duel.wish.Misses()) return;
    constexpr float fades = 0.65F;
    constexpr float most = 0.12F; // metres
    const Limb limb = Limb(duel.blow.limb);
    const std::size_t at = std::min(std::size_t(std::lround(duel.hit * Duel::Rate)), duel.frames.size() - 1);
    for (std::size_t i = 0; i < 2; ++i)
        duel.pair[i].now = duel.frames[at][i];
    Fighter& fighter = duel.pair[0];
    const Value* value = fighter.curves[PartOf(limb)].Touched(duel.hit);
    if (!value || value->Folds()) return;
    Vector3 lack = duel.pair[1].Touched(*value) - fighter.At(fighter.Weapon(limb, value->weapon));
    lack = lack * std::min(1.F, most / std::max(lack.Length(), 1e-3F));
    for (std::size_t i = 1; i + 1 < duel.frames.size(); ++i) {
        // A gap of 10 cm still moves the limb by about 4.2 cm two frames away. The indices become
        // floats before subtracting, because unsigned ones would wrap in frames before the hit.
        const Vector3 by = lack * std::pow(fades, std::abs(float(i) - float(at)));
        if (by.Length() < 1e-3F) continue;
        fighter.now = duel.frames[i][0];
        fighter.Bring(limb, fighter.Place(fighter.body->limbs[limb].end) + by);
        duel.frames[i][0] = fighter.now;
    }
}

}
