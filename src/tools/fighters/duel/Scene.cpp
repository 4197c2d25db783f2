/*
 * Builds the curves of both fighters for one wished move and its answer. The constructor works out
 * times and the situations at both ends, Write fills in the keys, and Solve follows. In Write, the
 * order matters: poses at both ends first, then the attacker's keys and small variations, then the
 * strike, which aims at an opponent who hasn't answered yet, and finally the defender's keys,
 * falls and steps. Strike places the fighters with Take to see where the weapon really gets, then
 * corrects the keys and hands over to a miss, a fall or a reaction.
 */
#include "tools/fighters/duel/Scene.h"

#include "tools/fighters/duel/Reaction.h"

#include <algorithm>
#include <cmath>

namespace tolvex {

namespace {

float Number(const YAML::Node& node, float otherwise) {
    return node ? node.as<float>() : otherwise;
}

// Some pairs lie ahead of the middle.
float Ahead(const YAML::Node& situation, int role) {
    // The second role gets the opposite sign because he faces the other way: both shifts move the
    // pair in the same direction.
    return Number(situation[2], 0) * (role ? -1.F : 1.F);
}

ValuePose RestOf(const Script& script, const YAML::Node& situation, int role) {
    ValuePose pose = script.PoseOf(situation[role]);
    const float shift = Ahead(situation, role);
    for (const auto part : {Pose::Hips, Pose::LeftFoot, Pose::RightFoot})
        if (!pose[part].Touches()) pose[part].numbers.z += shift;
    return pose;
}

}

Rests::Rests(const Script& script, const Body& body) {
    for (const auto& situation : script.root["situations"]) {
        std::array pair{Fighter(body, false), Fighter(body, true)};
        for (int role = 0; role < 2; ++role)
            SetAll(pair[std::size_t(role)].curves, 0, RestOf(script, situation.second, role));
        for (Fighter& f : pair)
            f.Begin();
        // Where both do the same, either may make the next move: neither pose may differ from the other.
        const bool alike = situation.second[0].Scalar() == situation.second[1].Scalar();
        const auto copy = [&] {
            pair[1].now = pair[0].now;
            pair[1].Put(pair[0].Turned());
        };
        for (int round = 0; round < 90; ++round) {
            for (int pass = 0; pass < 3; ++pass) {
                if (alike)
                    copy();
                else
                    pair[1].Take(0, pair[0]);
                pair[0].Take(0, pair[1]);
            }
            // The last ten rounds only let the fighters adapt to each other, so that the result
            // isn't left pushed out of its contacts.
            if (round < 80) Separate(pair[0], pair[1], {});
        }
        if (alike) copy();
        for (std::size_t role = 0; role < 2; ++role) {
            Moment& now = pair[role].now;
            for (std::size_t i = 0; i < LimbCount; ++i) {
                now.outs[i] = pair[role].Out(Limb(i));
                now.yield[Yield::Joints + i] = {};
            }
            rests[situation.first.Scalar()][role] = {now, pair[role].Turned()};
        }
    }
}

Scene::Scene(const Script& script, const Body& body, const Rests& rests, Wish wished)
    : wish(std::move(wished)),
      move(script.root["moves"][wish.move]),
      length(move["length"].as<float>()),
      hit(Number(move["hit"], length * 0.5F)),
      home(length * 0.88F),
      pair{Fighter(body, false), Fighter(body, true)},
      script(script),
      below(move["under"] && move["under"].as<bool>() ? 1 : 0),
      fails(wish.answer != "hit" && wish.answer != "out" && wish.answer != "try") {
    // Roles can be swapped: with below at 1, fighter 0, who makes the move, takes the second role
    // of the situation. Unless something else is set here, the end equals the beginning, as it
    // does for a hold that is only tried.
    from = to = {move["from"].Scalar(), below};
    const YAML::Node ends = move["ends"] ? move["ends"][wish.answer] : YAML::Node();
    if (fails && ends && ends.IsSequence())
        to = {ends[0].Scalar(), ends[1].as<int>()};
    else if (!fails && wish.answer != "try")
        to = {move["to"] ? move["to"].Scalar() : from.situation, move["turns"] ? 1 - below : below};
    if (!wish.from.empty()) {
        // The move begins in another situation and gets eight more frames to come closer. Length
        // and hit shift by the same time, and home is derived again from the new length.
        from = {wish.from, below};
        later = 8 / Rate;
        length += later;
        hit += later;
        home = length * 0.88F;
    }
    if (wish.answer == "out") {
        // Leaves 2.1 seconds after the blow for the fall. The end pose stays at the old home.
        length = hit + 2.1F;
        // Nobody goes on holding him.
        if (const YAML::Node alone = script.root["alone"][to.situation]) to = {alone.Scalar(), 0};
    }
    for (Fighter& f : pair)
        f.length = length;
    Write(from, to);
    Solve(rests, from, to);
}

void Scene::Rest(float time, const End& end) {
    for (int i = 0; i < 2; ++i)
        SetAll(pair[std::size_t(i)].curves, time,
               RestOf(script, script.root["situations"][end.situation], i ^ end.swap));
}

// On the ground, what a move says is seen from the middle of the pair, wherever that goes.
Way Scene::Drift(int who, const End& from, const End& to) const {
    const YAML::Node first = script.root["situations"][from.situation];
    const YAML::Node last = script.root["situations"][to.situation];
    if (!first[2] || !last[2]) return {later, false, {}};
    const float begin = Ahead(first, who ^ from.swap);
    const float end = Ahead(last, who ^ to.swap);
    // Goes from one shift to the other until home. The function holds the scene's address and
    // reads home when it is called, so it mustn't outlive the scene.
    return {0, false, [=, this](float time) { return Lerp(begin, end, Ease(time / home)); }};
}

void Scene::Write(const End& from, const End& to) {
    Rest(0, from);
    // A hold that fails is the one that succeeds, run some way and back.
    const End aim = wish.answer == "try" ? End{move["to"] ? move["to"].Scalar() : from.situation,
                                               move["turns"] ? 1 - from.swap : from.swap}
                                         : to;
    // The end pose is set before the move's own keys, and for a tried hold it is the pose of
    // success, which the clock approaches but doesn't reach.
    Rest(home, aim);
    if (later > 0) Approach();
    if (wish.answer != "lost" || move["failing"])
        script.Set(pair[0].curves, fails && move["failing"] ? move["failing"] : move["attacker"], Drift(0, from, aim));
    if (wish.version > 0) {
        // Another version changes some keys, or is the same with the other hand or leg.
        const YAML::Node version = move["versions"][wish.version - 1];
        if (version.IsMap())
            script.Set(pair[0].curves, version, Drift(0, from, aim));
        else {
            Rest(0, from);
            // Drops the keys of the unmirrored move but stops just before home, so that the end
            // pose stays as it is.
            for (Curve& curve : pair[0].curves)
                curve.Clear(0, home - 0.001F);
            Way way = Drift(0, from, aim);
            way.mirrored = true;
            script.Set(pair[0].curves, move["attacker"], way);
        }
    }
    Vary();
    // Who has spun round goes on to face the other, not back.
    for (const auto part : {Pose::Turn, Pose::Head, Pose::LeftStep, Pose::RightStep}) {
        auto& keys = pair[0].curves[part].keys;
        // If the key before is at 300 degrees and the end at 0, the end becomes 360, and he turns
        // on by 60 instead of back by 300.
        for (std::size_t k = 1; k < keys.size(); ++k)
            while (keys[k].time > home - 0.01F && keys[k].value.numbers.y < keys[k - 1].value.numbers.y - 180)
                keys[k].value.numbers.y += 360;
    }
    for (Fighter& f : pair)
        f.Begin();
    // Comes after the variations, so that aiming makes up for them, and before the defender's
    // keys, so that it aims at where he stands without them.
    Strike();
    if (!fails && wish.answer != "out" && move["defender"])
        script.Set(pair[1].curves, move["defender"], Drift(1, from, aim));
    if (fails && move["defending"]) script.Set(pair[1].curves, move["defending"], Drift(1, from, aim));
    // Has to follow the strike, which may have added the keys of a fall.
    Weigh();
    for (Fighter& f : pair)
        MakeSteps(f.curves, hit);
}

// Before a move that is told from nearer, both close in.
void Scene::Approach() {
    const YAML::Node situation = script.root["situations"][move["from"].Scalar()];
    for (int who = 0; who < 2; ++who) {
        const ValuePose near = RestOf(script, situation, who);
        // Hips and feet alone are set, so the other parts move on towards the first keys of the
        // move.
        for (const auto part : {Pose::Hips, Pose::LeftFoot, Pose::RightFoot})
            pair[std::size_t(who)].curves[part].Set(later, near[part]);
    }
}

// No two are the same: between beginning, blow and end, free parts differ by a little.
void Scene::Vary() {
    // The seed depends on the wish's name alone, so the same wish gets the same variation each
    // time. Another call of chance before the existing ones would change the later numbers.
    std::uint32_t seed = 2166136261U;
    for (const char c : wish.Name())
        seed = (seed ^ std::uint8_t(c)) * 16777619U;
    const auto chance = [&] {
        seed = seed * 1664525U + 1013904223U;
        // Uses the upper 24 bits, which gives numbers from -1 to just under 1.
        return float(seed >> 8) / float(1 << 23) - 1;
    };
    for (Fighter& f : pair)
        f.seed = chance();
    for (const auto& [part, much] : {std::pair(Pose::Hips, 0.008F),
                                     {Pose::Turn, 2.5F},
                                     {Pose::Spine, 2.F},
                                     {Pose::LeftElbow, 0.05F},
                                     {Pose::RightElbow, 0.05F},
                                     {Pose::LeftHand, 0.012F},
                                     {Pose::RightHand, 0.012F}})
        for (auto& key : pair[0].curves[part].keys)
            if (!key.value.Touches() && key.time > 0.01F && key.time < home - 0.01F)
                key.value.numbers += Vector3(chance(), chance(), chance()) * much;
}

void Scene::Take(float time, int passes) {
    // Each fighter adapts to where the other is at that moment, so several passes are needed until
    // both agree.
    for (int i = 0; i < passes; ++i) {
        pair[1].Take(time, pair[0]);
        pair[0].Take(time, pair[1]);
    }
}

float Scene::TimeOf(std::size_t frame) const {
    const float last = float(frames.size() - 1);
    const float at = std::round(hit / length * last);
    const float i = float(frame);
    // Shifts the evenly spread times so that one frame falls exactly on the hit. With a length of
    // 1, a hit at 0.52 and frames 0 to 10, frame 5 moves from 0.5 to 0.52 and frame 3 from 0.3 to
    // 0.312, while both ends stay. The hit has to be nearer to a later frame than to frame 0,
    // because its number is a divisor.
    return length * i / last + (hit - length * at / last) * (i <= at ? i / at : (last - i) / (last - at));
}

float Scene::Clock(float time) const {
    if (wish.answer != "try") return time;
    // A tried hold runs forward in the first 38 % of the time, to 42 % of home, and back in the
    // last 38 %. In between, two slips of a tenth, strongest at 0.44 and 0.56, look like a
    // struggle.
    const float x = std::clamp(time / home, 0.F, 1.F);
    const float struggle = x > 0.38F && x < 0.62F ? 0.1F * std::pow(std::sin(2 * Pi * (x - 0.38F) / 0.24F), 2.F) : 0;
    return 0.42F * home * (Ease(x < 0.5F ? x / 0.38F : (1 - x) / 0.38F) - struggle);
}

void Scene::Strike() {
    if (!move["hit"]) return;
    for (int i = 0; i < LimbCount; ++i)
        if (const auto* key = pair[0].curves[PartOf(Limb(i))].Find(hit); key && key->value.Touches()) {
            // Hands that only hold strike nothing.
            if (key->value.weapon == "palm" || key->value.weapon == "arm") continue;
            // If several limbs touch at the hit, the last one counts. Odd limbs are on the right:
            // limb 3 with the weapon "knee" becomes "rknee".
            limb = i;
            weapon = (i % 2 ? "r" : "l") + key->value.weapon;
            place = key->value.place;
        }
    if (limb < 0) return;
    Reach();
    // The weapon's path in the last 0.04 seconds gives the direction of the blow. It is measured
    // after Reach has moved the hips, and before the keys below change the speed.
    Take(hit - 0.04F, 8);
    const Vector3 before = pair[0].At(pair[0].body->SpotOf(weapon));
    Take(hit, 8);
    const Vector3 at = pair[0].At(pair[0].body->SpotOf(weapon));
    const float strength = Number(move["strength"], 0.3F);
    // The strength is mapped to 0.2 to 1, so even the weakest blow has an effect. The default of
    // 0.3 gives 0.44.
    const Vector3 force = (at - before).Normalized() * (0.2F + 0.8F * strength);
    // A blow is fastest when it lands, stays on the flesh for a moment, and comes back faster than it settles.
    Curve& curve = pair[0].curves[PartOf(Limb(limb))];
    // A copy, because the keys are changed below.
    const Value touch = curve.Find(hit)->value;
    curve.Find(hit)->speed = 2.1F;
    curve.Clear(hit, hit + 0.05F);
    curve.Set(hit + 0.05F, touch);
    for (auto& key : curve.keys)
        if (key.time > hit + 0.01F && !key.value.Touches()) {
            (&key)[-1].leaves = 1.9F;
            break;
        }
    if (!fails) Open();
    if (fails)
        Miss(force);
    else if (wish.answer == "out")
        Fall(force);
    else
        React(pair[1], pair[1].body->SpotOf(place), force, hit);
}

// Where the other stands before he answers is aimed at; who is too far away steps nearer.
void Scene::Reach() {
    Fighter& f = pair[0];
    const auto& chain = f.body->limbs[std::size_t(limb)];
    float stepped = 0;
    for (int i = 0; i < 5; ++i) {
        Take(hit, 8);
        const Vector3 lack = pair[1].At(pair[1].body->SpotOf(place)) - f.At(f.body->SpotOf(weapon));
        // Sideways, half of the gap is closed by the hips, and they rise by at most 1 cm, so that
        // the arm or leg does the rest.
        Vector3 lean(lack.x * 0.5F, std::min(lack.y * 0.4F, 0.01F), lack.z);
        if (move["reach"]) // how far the arm or leg is stretched then
            lean.z += (f.Place(chain.end) - f.Place(chain.upper)).Length() - move["reach"].as<float>() * chain.length;
        // Limits the way forward to 0.34 m in all rounds together.
        lean.z = std::clamp(lean.z, -0.3F, std::max(0.F, 0.34F - stepped));
        stepped += lean.z;
        if (lean.Length() < 0.008F) break;
        Curve& hips = f.curves[Pose::Hips];
        hips.Set(hit, Value::Of(hips.Plain(hit) + lean));
        // He is on his way while he still draws back his arm.
        for (Curve::Key& key : hips.keys)
            if (key.time > later + 0.01F && key.time < hit - 0.01F)
                key.value.numbers.z += lean.z * 0.75F * Ease((key.time - later) / (hit - later));
        // The left foot steps along with the hips, unless it is the one that strikes or he is on
        // the ground.
        if (limb == LeftLeg || f.Lies()) continue;
        Curve& foot = f.curves[Pose::LeftFoot];
        Vector3 at = foot.Plain(hit);
        at.y = 0;
        foot.Set(hit, Value::Of(at + Vector3(0, 0, lean.z)));
    }
}

// Who is hit has just left a gap in his guard: a hand in the way has sunk.
void Scene::Open() {
    Fighter& f = pair[1];
    // Both positions are those at the hit, where Strike has just placed the fighters.
    const Vector3 at = f.At(f.body->SpotOf(place));
    for (const Limb arm : {LeftArm, RightArm}) {
        Curve& curve = f.curves[PartOf(arm)];
        const float far = (f.At(f.Weapon(arm, "palm")) - at).Length();
        // A hand that holds something stays, even in the way.
        if (far > 0.24F || curve.Held(hit) > 0) continue;
        // Here, home is the arm's first value, not the time of the same name.
        const Value home = curve.keys.front().value;
        Value low = home;
        // The nearer the hand, the deeper it sinks: by the full 0.15 m from a distance of 0.18 m
        // down, and by less up to 0.24 m.
        low.numbers += Vector3(arm == LeftArm ? -0.03F : 0.03F, -0.15F, 0.03F) * Ease((0.28F - far) / 0.1F);
        curve.Set(hit - 0.2F, home);
        curve.Set(hit - 0.03F, low);
        curve.Set(hit + 0.12F, low);
    }
}

// It goes where he was, and stops at whatever is in its way.
void Scene::Miss(Vector3 force) {
    Fighter& f = pair[0];
    Curve& curve = f.curves[PartOf(Limb(limb))];
    // Replaces contacts by the places reached so far. This has to happen before the answer is
    // written, or the blow would follow the opponent as he evades.
    for (auto& key : curve.keys)
        if (key.value.Touches()) {
            Take(key.time, 8);
            key.value = Value::Of(f.Real(Limb(limb)));
        }
    script.Set(pair[1].curves, script.root["answers"][wish.answer], {hit, false, Drift(1, from, from).ahead});
    Take(hit, 8);
    const Vector3 tip = f.At(f.body->SpotOf(weapon));
    const Vector3 way = force.Normalized();
    float back = 0;
    // Goes back along the blow in steps of 1 cm until the tip is at least 1 cm outside the
    // opponent, or 0.4 m back. A tip 3 cm deep goes back by about 4 cm.
    while (back < 0.4F && pair[1].Flesh(tip - way * back) < 0.01F)
        back += 0.01F;
    // Nothing was in the way, so he doesn't react.
    if (back <= 0) return;
    // Includes the key that kept the limb in place for 0.05 seconds after the hit, so it stops in
    // front of the obstacle for as long.
    for (auto& key : curve.keys)
        if (key.time >= hit - 0.001F && key.time < hit + 0.1F) key.value.numbers -= f.Facing().Inverse() * way * back;
    const Spot* nearest = nullptr;
    float best = 1;
    for (const char* name : {"lforearm", "rforearm", "lwrist", "rwrist", "lshin", "rshin", "lknee", "lshoulder",
                             "rshoulder", "lupperarm", "rupperarm"}) {
        const Spot& spot = pair[1].body->SpotOf(name);
        const float far = (pair[1].At(spot) - (tip - way * back)).Length();
        if (far < best) best = far, nearest = &spot;
    }
    // The spot nearest to the stopped tip takes the blow with its full force.
    if (nearest) React(pair[1], *nearest, force, hit);
}

// The way down of somebody who is knocked out depends on what hit him, and from which side.
void Scene::Fall(Vector3 force) {
    Fighter& f = pair[1];
    const bool lies = f.Lies();
    const float side = (f.Facing().Inverse() * force).x;
    // The strength is set to 0.9 whatever the move says. Fitting falls clear the foot keys that
    // this adds after the hit, but its impulses stay.
    React(f, f.body->SpotOf(place), force * (0.9F / force.Length()), hit);
    f.out = hit;
    for (const auto& fall : script.root["falls"]) {
        const YAML::Node places = fall.second["places"];
        const bool fits =
            places ? std::ranges::any_of(places, [&](const YAML::Node& p) { return p.Scalar() == place; }) : lies;
        // A fall without places is for somebody who already lies, one with places for somebody who
        // stands. The first that fits is used.
        if (!fits || lies != !places) continue;
        // The struck fighter has the role that the attacker doesn't have.
        const ValuePose start = RestOf(script, script.root["situations"][from.situation], 1 - below);
        for (std::size_t i = 0; i < f.curves.size(); ++i) {
            // Removes what was planned after the hit, including the end pose, and starts the fall
            // from the pose at the beginning.
            f.curves[i].Clear(hit, 99);
            f.curves[i].Set(hit, start[i]);
        }
        script.Set(f.curves, fall.second["keys"],
                   {hit, side < 0 && fall.second["sided"], [&](float) { return start[Pose::Hips].numbers.z; }});
        return;
    }
}

// Who falls is fastest when he lands.
void Scene::Weigh() {
    for (Fighter& f : pair) {
        auto& keys = f.curves[Pose::Hips].keys;
        for (std::size_t i = 1; i < keys.size(); ++i)
            if (keys[i].value.numbers.y < -0.76F && keys[i - 1].value.numbers.y > keys[i].value.numbers.y + 0.2F)
                keys[i].speed = 1.6F;
    }
}

}
