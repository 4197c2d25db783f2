/*
 * Repairs keys where a hand should hold the opponent but can't get there, or where its forearm
 * would be inside him. For both arms of both fighters, it adds a key at the worst slip between
 * keys, then compares the holding keys with the duel's frames and replaces bad ones by a reachable
 * spot or a free position. The results are written to the curves, not to duel.frames. On the way,
 * pair[i].now is overwritten and stays at the last frame looked at.
 */
#include "tools/fighters/duel/Grips.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

const std::vector<std::string>& PlacesToHold() {
    static const std::vector<std::string> places = [] {
        std::vector<std::string> all{"chest", "belly", "back", "nape"};
        for (const char* name : {"wrist", "forearm", "upperarm", "shoulder", "ribs", "flank", "waist", "hip", "thigh",
                                 "knee", "calf", "shin"})
            for (const char* side : {"l", "r"})
                all.push_back(side + std::string(name));
        return all;
    }();
    return places;
}

// The grips of one hand during the whole duel.
class Grip {
public:
    Grip(Duel& duel, std::size_t who, Limb arm)
        : duel(duel),
          fighter(duel.pair[who]),
          other(duel.pair[1 - who]),
          who(who),
          arm(arm),
          curve(fighter.curves[PartOf(arm)]) {}

    void Renew(bool last) {
        // Comes before the loop, because inserting a key during it could invalidate the iteration,
        // and so that the new key is checked, too.
        AddWhereItSlips();
        for (Curve::Key& key : curve.keys) {
            // Keys at the start and from home on stay as they are, since there the move has to fit
            // its neighbours.
            if (!key.value.Holds() || key.time < 0.01F || key.time > duel.home - 0.01F) continue;
            const Duel::Frame& frame = duel.At(key.time);
            for (std::size_t i = 0; i < 2; ++i)
                duel.pair[i].now = frame[i];
            const float missing = fighter.now.missing[arm].Length();
            // In the last pass, a gap of 5 cm still looks for another spot, while 7 cm lets go.
            if (last && missing > 0.06F)
                key.value = LetGo();
            else if (missing > 0.04F || Sinks(fighter.Place(fighter.body->limbs[arm].end)))
                key.value = Nearest(key.value);
        }
    }

private:
    // A hand can also lose its grip between two keys; adds a key there.
    void AddWhereItSlips() {
        // Zero stands for no slip, as the search begins at frame 3.
        std::size_t worst = 0;
        float most = 0.05F;
        for (std::size_t i = 3; i + 3 < duel.frames.size() && float(i) / Duel::Rate < duel.home; ++i) {
            const Moment& now = duel.frames[i][who];
            if (const float missing = now.missing[arm].Length(); now.held[arm] > 0.99F && missing > most)
                most = missing, worst = i;
        }
        const float time = float(worst) / Duel::Rate;
        const auto near = [&](const Curve::Key& key) { return std::abs(key.time - time) < 0.12F; };
        if (worst == 0 || std::ranges::any_of(curve.keys, near)) return;
        if (const Value* value = curve.Touched(time); value && value->Holds()) curve.Set(time, Value(*value));
    }

    // Whether the forearm would be inside the opponent with the hand at this position.
    bool Sinks(Vector3 hand) const {
        // The elbow is taken where it is now, so for a hand placed elsewhere this is an estimate.
        const Vector3 elbow = fighter.Place(fighter.body->limbs[arm].lower);
        return other.Flesh(Lerp(elbow, hand, 0.35F)) < -0.02F || other.Flesh(Lerp(elbow, hand, 0.7F)) < -0.03F;
    }

    // Keeps the hand's position, slightly closer to the body.
    Value LetGo() const {
        const auto& chain = fighter.body->limbs[arm];
        return Value::Of(fighter.Moved(arm, (fighter.Place(chain.upper) - fighter.Place(chain.end)) * 0.25F));
    }

    // The closest spot to the wanted one that the arm can reach.
    Value Nearest(Value value) const {
        constexpr float farthest = 0.5F;
        const auto& chain = fighter.body->limbs[arm];
        const Vector3 shoulder = fighter.Place(chain.upper);
        // Has to be read before the loop overwrites the value with candidates.
        const Vector3 wanted = other.Touched(value);
        float best = farthest;
        for (const std::string& name : PlacesToHold()) {
            const Spot& spot = other.body->SpotOf(name);
            const Vector3 way = other.At(spot) - shoulder;
            const float far = (other.At(spot) - wanted).Length();
            // The arm may be stretched by 3 %. Its direction and the spot's outward one have to be
            // more than about 72 degrees apart, which leaves out the far side of the body.
            const bool reaches = way.Length() < chain.length * 1.03F && Dot(way.Normalized(), other.Out(spot)) < 0.3F;
            if (far >= best || !reaches || Sinks(other.At(spot))) continue;
            best = far;
            value.weapon = "palm";
            value.place = name;
            value.beside = {};
        }
        return best < farthest ? value : LetGo();
    }

    Duel& duel;
    Fighter& fighter;
    Fighter& other;
    std::size_t who;
    Limb arm;
    Curve& curve;
};

}

void Regrip(Duel& duel, bool last) {
    for (std::size_t who = 0; who < 2; ++who)
        for (const Limb arm : {LeftArm, RightArm})
            Grip(duel, who, arm).Renew(last);
}

}
