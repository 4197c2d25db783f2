/*
 * Fills the curves of both fighters in a duel with keys. It starts from the resting poses at both
 * ends, lays the script's lines over them for the attacker, and then varies and corrects these
 * keys. Next it finds the limb that strikes, moves the attacker within reach and works out what
 * the blow does to the defender: a reaction, a fall or a dodge. Each stage edits the keys left by
 * the previous ones in the shared duel, so their order matters. Foot movements become steps at the
 * very end.
 */
#include "tools/fighters/duel/Choreographer.h"

#include "tools/fighters/duel/Reaction.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

// Matches the tolerance of Curve::Find, so a key this close to a given time counts as being at
// that time.
constexpr float moment = 0.001F;

class Choreographer {
public:
    Choreographer(const Script& script, Duel& duel)
        : script(script),
          duel(duel),
          move(*duel.wish.move),
          attacker(duel.pair[0]),
          defender(duel.pair[1]),
          misses(duel.wish.Misses()),
          // A failed hold uses the successful one: it runs partly forwards and then back.
          aim(duel.wish.Is("try") ? move.to : duel.to) {}

    void Run() {
        Rest(0, duel.from);
        Rest(duel.home, aim);
        if (duel.up) SetAll(attacker.curves, duel.length - 0.4F, duel.up->PoseOf(0));
        if (duel.approach > 0) Approach();
        // A lost move without failing lines gets none here. Other misses without them use the
        // lines of the successful move.
        if (!duel.wish.Is("lost") || !move.failing.empty())
            Set(attacker.curves, misses && !move.failing.empty() ? move.failing : move.attacker, Drift(0));
        if (duel.wish.version > 0) Change(move.versions[std::size_t(duel.wish.version - 1)]);
        Vary();
        Unwind();
        for (Fighter& fighter : duel.pair)
            fighter.Begin();
        Strike();
        // A knocked-out defender is left out, because these lines would disturb the fall that Drop
        // has written.
        if (!misses && !duel.KnocksOut()) Set(defender.curves, move.defender, Drift(1));
        if (misses) Set(defender.curves, move.defending, Drift(1));
        for (Fighter& fighter : duel.pair) {
            Weigh(fighter);
            // Has to come last: Reach, Drop and the script's lines still change where the feet
            // stand, and steps are derived from the final positions.
            MakeSteps(fighter.curves, duel.hit);
        }
    }

private:
    void Rest(float time, const End& end) {
        for (int who = 0; who < 2; ++who)
            SetAll(duel.pair[std::size_t(who)].curves, time, end.situation->PoseOf(who ^ end.swap));
    }

    // On the ground, the positions of a move are relative to the center of the pair, which may move.
    Way Drift(int who) const {
        if (!duel.from.situation->ahead || !aim.situation->ahead) return {duel.approach, false, {}};
        const float begin = duel.from.situation->Ahead(who ^ duel.from.swap);
        const float end = aim.situation->Ahead(who ^ aim.swap);
        // The values are captured by copy because the function outlives this call. With begin 0.2
        // and end 0.6, a quarter of the way home gives 0.2 + 0.4 * 0.156 = 0.26. After home it
        // stays at the end, since Ease clamps.
        return {0, false, [=, home = duel.home](float time) { return Lerp(begin, end, Ease(time / home)); }};
    }

    // If the move starts at a shorter distance, both fighters first step closer.
    void Approach() {
        for (int who = 0; who < 2; ++who) {
            const ValuePose near = move.from.situation->PoseOf(who);
            for (const auto part : {Pose::Hips, Pose::LeftFoot, Pose::RightFoot})
                duel.pair[std::size_t(who)].curves[part].Set(duel.approach, near[part]);
        }
    }

    // Another version changes some keys, or uses the other hand or leg.
    void Change(const Move::Version& version) {
        if (!version.mirrored) return Set(attacker.curves, version.lines, Drift(0));
        // Clear spares the keys at both ends, so the starting pose is written again in case the
        // unmirrored lines have changed it.
        Rest(0, duel.from);
        for (Curve& curve : attacker.curves)
            curve.Clear(0, duel.home - moment);
        Way way = Drift(0);
        way.mirrored = true;
        Set(attacker.curves, move.attacker, way);
    }

    // Adds small random differences between start, blow and end, where poses are free.
    void Vary() {
        // The seed is an FNV-1a hash of the wish's name, so the same name starts the same sequence
        // of numbers. The unsigned multiplications are meant to wrap around.
        std::uint32_t seed = 2166136261U;
        for (const char c : duel.wish.Name())
            seed = (seed ^ std::uint8_t(c)) * 16777619U;
        const auto chance = [&] {
            seed = seed * 1664525U + 1013904223U;
            // Uses the upper 24 bits, as the low bits of such a generator repeat quickly. The
            // result ranges from -1 to just below 1.
            return float(seed >> 8) / float(1 << 23) - 1;
        };
        // These draws come first; another draw before or between them would change all later
        // variations.
        for (Fighter& fighter : duel.pair)
            fighter.seed = chance();
        // Keys that touch the opponent stay exact, and so do those at the start and from home on,
        // where the move must join the resting poses.
        for (const auto& [part, much] : {std::pair(Pose::Hips, 0.008F),
                                         {Pose::Turn, 2.5F},
                                         {Pose::Spine, 2.F},
                                         {Pose::LeftElbow, 0.05F},
                                         {Pose::RightElbow, 0.05F},
                                         {Pose::LeftHand, 0.012F},
                                         {Pose::RightHand, 0.012F}})
            for (auto& key : attacker.curves[part].keys)
                if (!key.value.Touches() && key.time > 0.01F && key.time < duel.home - 0.01F)
                    key.value.numbers += Vector3(chance(), chance(), chance()) * much;
    }

    // After a spin, the attacker continues to turn until they face the opponent, instead of turning back.
    void Unwind() {
        for (const auto part : {Pose::Turn, Pose::Head, Pose::LeftStep, Pose::RightStep}) {
            auto& keys = attacker.curves[part].keys;
            // Goes forwards, so each key is compared with an already corrected one. After keys at
            // 0 and 340 degrees, a final 0 becomes 360: the attacker turns 20 degrees further
            // instead of 340 back.
            for (std::size_t k = 1; k < keys.size(); ++k)
                while (keys[k].time > duel.home - 0.01F && keys[k].value.numbers.y < keys[k - 1].value.numbers.y - 180)
                    keys[k].value.numbers.y += 360;
        }
    }

    void FindBlow() {
        // If several limbs touch at the time of the hit, the last one counts. Odd limbs are right
        // ones, so limb 1 with a fist gives rfist.
        for (int limb = 0; limb < LimbCount && move.hit > 0; ++limb)
            // Hands that only hold aren't weapons.
            if (const auto* key = attacker.curves[PartOf(Limb(limb))].Find(duel.hit);
                key && key->value.Touches() && !key->value.Holds())
                duel.blow = {limb, (limb % 2 ? "r" : "l") + key->value.weapon, key->value.place};
    }

    Vector3 Tip() const { return attacker.At(attacker.body->SpotOf(duel.blow.weapon)); }
    const Spot& Target() const { return defender.body->SpotOf(duel.blow.place); }

    void Strike() {
        FindBlow();
        if (!duel.Strikes()) return;
        Reach();
        // The direction of the blow is the path of the tip over the last 0.04 s, so Tip must be
        // read once after each Take. A strength of 0.5 gives a force of 0.6.
        duel.Take(duel.hit - 0.04F, 8);
        const Vector3 before = Tip();
        duel.Take(duel.hit, 8);
        const Vector3 force = (Tip() - before).Normalized() * (0.2F + 0.8F * move.strength);
        // Comes after the measurement, which uses the unsharpened curve, and before Miss, which
        // also has to convert the touching key added here.
        Snap();
        if (misses) return Miss(force);
        Open();
        if (duel.KnocksOut())
            Drop(force);
        else
            React(defender, Target(), force, duel.hit);
    }

    // A blow is fastest at impact, touches the target for a moment, and returns faster than it settles.
    void Snap() {
        constexpr float stays = 0.05F;
        Curve& curve = attacker.curves[PartOf(Limb(duel.blow.limb))];
        // A copy, because Set may move the keys in memory. The key itself exists, as FindBlow
        // found the blow in it.
        const Value touch = curve.Find(duel.hit)->value;
        curve.Find(duel.hit)->speed = 2.1F;
        curve.Clear(duel.hit, duel.hit + stays);
        curve.Set(duel.hit + stays, touch);
        // Finds the first key that no longer touches. The key before it is the last contact, and
        // from there the limb leaves quickly.
        const auto back = std::ranges::find_if(
            curve.keys, [&](const Curve::Key& key) { return key.time > duel.hit + 0.01F && !key.value.Touches(); });
        if (back != curve.keys.end()) std::prev(back)->leaves = 1.9F;
    }

    // Aims at the defender's position before their reaction; if it is too far away, the attacker steps closer.
    void Reach() {
        constexpr float most = 0.34F; // metres
        const Limb limb = Limb(duel.blow.limb);
        const auto& chain = attacker.body->limbs[limb];
        float stepped = 0;
        // Each shift changes the pose and with it the remaining gap, so the gap is measured again,
        // up to five times or until the correction is below 8 mm.
        for (int round = 0; round < 5; ++round) {
            duel.Take(duel.hit, 8);
            const Vector3 lack = defender.At(Target()) - Tip();
            Vector3 lean(lack.x * 0.5F, std::min(lack.y * 0.4F, 0.01F), lack.z);
            // Keeps the limb bent or stretched as the move wants: with a length of 0.6 and a reach
            // of 0.9, a limb that spans 0.6 brings the body 0.06 closer.
            if (move.reach > 0)
                lean.z +=
                    (attacker.Place(chain.end) - attacker.Place(chain.upper)).Length() - move.reach * chain.length;
            // The limit applies to all rounds together: after 0.3 forwards, only 0.04 is left.
            lean.z = std::clamp(lean.z, -0.3F, std::max(0.F, most - stepped));
            stepped += lean.z;
            if (lean.Length() < 0.008F) break;
            Lean(lean);
            if (limb == LeftLeg || attacker.Lies()) continue;
            Curve& foot = attacker.curves[Pose::LeftFoot];
            Vector3 at = foot.Plain(duel.hit);
            // The foot must be on the floor, because MakeSteps ignores keys above it and the foot
            // would slide.
            at.y = 0;
            foot.Set(duel.hit, Value::Of(at + Vector3(0, 0, lean.z)));
        }
    }

    // Starts to move while the arm is still drawn back.
    void Lean(Vector3 by) {
        Curve& hips = attacker.curves[Pose::Hips];
        hips.Set(duel.hit, Value::Of(hips.Plain(duel.hit) + by));
        // Earlier keys get a growing part of the forward shift, so the body doesn't lurch at the
        // end. Halfway between approach and hit, a shift of 0.2 adds 0.2 * 0.75 * 0.5 = 0.075. The
        // key at the hit already has all of it.
        for (Curve::Key& key : hips.keys)
            if (key.time > duel.approach + 0.01F && key.time < duel.hit - 0.01F)
                key.value.numbers.z += by.z * 0.75F * Ease((key.time - duel.approach) / (duel.hit - duel.approach));
    }

    // Opens the defender's guard: lowers a hand that is in the way.
    void Open() {
        const Vector3 at = defender.At(Target());
        for (const Limb arm : {LeftArm, RightArm}) {
            Curve& curve = defender.curves[PartOf(arm)];
            const float far = (defender.At(defender.Weapon(arm, "palm")) - at).Length();
            // A hand that holds the attacker stays where it is, even if it is in the way.
            if (far > 0.24F || curve.Held(duel.hit) > 0) continue;
            const Value usual = curve.keys.front().value;
            Value low = usual;
            // The closer the hand, the lower it goes: at 0.23 from the target it sinks by 0.075,
            // and from 0.18 on by the full 0.15.
            low.numbers += Vector3(arm == LeftArm ? -0.03F : 0.03F, -0.15F, 0.03F) * Ease((0.28F - far) / 0.1F);
            curve.Set(duel.hit - 0.2F, usual);
            curve.Set(duel.hit - 0.03F, low);
            curve.Set(duel.hit + 0.12F, low);
        }
    }

    // The blow goes to the defender's previous position and stops at any obstacle.
    void Miss(Vector3 force) {
        Curve& curve = attacker.curves[PartOf(Limb(duel.blow.limb))];
        // Replaces contacts by fixed positions. This must happen before the defender gets their
        // answer, or the blow would follow them as they dodge.
        for (auto& key : curve.keys)
            if (key.value.Touches()) {
                duel.Take(key.time, 8);
                key.value = Value::Of(attacker.Real(Limb(duel.blow.limb)));
            }
        if (const auto answer = script.answers.find(duel.wish.answer); answer != script.answers.end())
            Set(defender.curves, answer->second, {duel.hit, false, StaysAhead()});
        duel.Take(duel.hit, 8);
        const Vector3 tip = Tip();
        const Vector3 way = force.Normalized();
        // Goes back along the blow in steps of 1 cm until the tip is clear of the defender, by 0.4
        // at most. Zero means that nothing is in the way, so nothing is blocked.
        float back = 0;
        while (back < 0.4F && defender.Flesh(tip - way * back) < 0.01F)
            back += 0.01F;
        if (back <= 0) return;
        // Also covers the second contact key from Snap; otherwise the limb would push on into the
        // obstacle after the hit.
        for (auto& key : curve.keys)
            if (key.time >= duel.hit - moment && key.time < duel.hit + 0.1F)
                key.value.numbers -= attacker.Facing().Inverse() * way * back;
        if (const Spot* blocks = NearestShield(tip - way * back)) React(defender, *blocks, force, duel.hit);
    }

    std::function<float(float)> StaysAhead() const {
        if (!duel.from.situation->ahead) return {};
        return [ahead = duel.from.situation->Ahead(1 ^ duel.from.swap)](float) { return ahead; };
    }

    // The defender's spot that can best block a blow.
    const Spot* NearestShield(Vector3 to) const {
        const Spot* nearest = nullptr;
        // Spots a metre or more away don't count. If none is nearer, the result is null and the
        // defender doesn't react.
        float best = 1;
        for (const char* name : {"lforearm", "rforearm", "lwrist", "rwrist", "lshin", "rshin", "lknee", "lshoulder",
                                 "rshoulder", "lupperarm", "rupperarm"}) {
            const Spot& spot = defender.body->SpotOf(name);
            const float far = (defender.At(spot) - to).Length();
            if (far < best) best = far, nearest = &spot;
        }
        return nearest;
    }

    // How a knocked-out fighter falls depends on the spot and direction of the blow.
    void Drop(Vector3 force) {
        const bool lies = defender.Lies();
        const float side = (defender.Facing().Inverse() * force).x;
        // The force is scaled to 0.9, so a knockout looks equally heavy whatever the move's
        // strength.
        React(defender, Target(), force * (0.9F / force.Length()), duel.hit);
        defender.out = duel.hit;
        // Falls without places are for defenders who already lie; the others must list the place
        // that was hit. The first match in the script wins, and without one only the reaction
        // remains.
        const auto fall = std::ranges::find_if(script.falls, [&](const Fall& one) {
            return lies ? one.places.empty() : std::ranges::count(one.places, duel.blow.place) > 0;
        });
        if (fall == script.falls.end()) return;
        const ValuePose start = duel.from.situation->PoseOf(1 ^ duel.from.swap);
        // Removes what was planned after the hit and pins the starting pose there, so that the
        // fall's lines begin from a known pose.
        for (std::size_t part = 0; part < start.size(); ++part) {
            defender.curves[part].Clear(duel.hit, 99);
            defender.curves[part].Set(duel.hit, start[part]);
        }
        Set(defender.curves, fall->lines,
            {duel.hit, side < 0 && fall->sided, [&](float) { return start[Pose::Hips].numbers.z; }});
    }

    // A falling fighter is fastest when they land.
    static void Weigh(Fighter& fighter) {
        constexpr float lying = -0.76F; // height of the hips relative to standing
        auto& keys = fighter.curves[Pose::Hips].keys;
        // Only a real drop counts: hips going from 0 to -0.8 land fast, but from -0.7 to -0.85
        // they merely settle.
        for (std::size_t i = 1; i < keys.size(); ++i)
            if (keys[i].value.numbers.y < lying && keys[i - 1].value.numbers.y > keys[i].value.numbers.y + 0.2F)
                keys[i].speed = 1.6F;
    }

    const Script& script;
    Duel& duel;
    const Move& move;
    Fighter& attacker;
    Fighter& defender;
    bool misses;
    // Must stay below duel and move, because members are initialized in this order and its
    // initializer reads both.
    End aim;
};

}

void Choreograph(const Script& script, Duel& duel) {
    Choreographer(script, duel).Run();
}

}
