#pragma once

#include "tools/fighters/duel/Body.h"
#include "tools/fighters/duel/Curve.h"

namespace tolvex {

// The distance between the two fighters.
inline constexpr float Gap = 1.14F;

inline constexpr float degrees = 180 / Pi;

// All bones in the pair's coordinates.
struct Placed {
    std::vector<Quaternion> turns;
    std::vector<Vector3> places;
};

// How a body is displaced by contacts, in its own coordinates: hips in metres, lean as a rotation vector in degrees,
// then hands and feet, elbows and knees.
struct Yield {
    enum Part : std::uint8_t { Hips, Lean, Ends, Joints = Ends + LimbCount, Count = Joints + LimbCount };
    std::array<Vector3, Count> parts{};

    Vector3& operator[](std::size_t i) { return parts[i]; }
    const Vector3& operator[](std::size_t i) const { return parts[i]; }
    friend Yield Lerp(const Yield& a, const Yield& b, float t) {
        Yield c;
        for (std::size_t i = 0; i < Count; ++i)
            c[i] = tolvex::Lerp(a[i], b[i], t);
        return c;
    }
};

// A push that fades out, for example from a blow.
struct Impulse {
    Pose::Part part;
    Vector3 amount;
    float start, peak;
};

// One fighter's state in one frame.
struct Moment {
    Pose pose;
    Placed placed;
    Yield yield;
    std::array<Vector3, Pose::PartCount> trail{}; // how far soft parts lag behind and swing
    std::array<Vector3, LimbCount> outs{};        // directions of elbows and knees after smoothing, in the fighter's
                                                  // coordinates
    std::array<float, LimbCount> held{};          // how firmly hands and feet are at their targets
    std::array<Vector3, LimbCount> aims{};        // their targets before contacts displace them
    std::array<Vector3, LimbCount> missing{};     // remaining distance to the targets
    std::array<Vector3, LimbCount> joints{};      // positions of striking elbows and knees
};

class Fighter {
public:
    Fighter(const Body& body, bool far) : body(&body), far(far) {}

    const Body* body;
    bool far; // stands at the defender's place
    Curves curves;
    std::vector<Impulse> impulses;
    float length = 1;
    float seed = 0;   // for breathing
    float out = 1e9F; // time of the knockout
    Moment now;

    Quaternion Facing() const { return far ? Quaternion::FromAxis({0, 1, 0}, 180) : Quaternion(); }
    Vector3 Root() const { return {0, 0, far ? Gap / 2 : -Gap / 2}; }
    Vector3 At(const Spot& spot) const;
    Vector3 Out(const Spot& spot) const { return now.placed.turns[std::size_t(spot.bone)] * spot.out; }
    Vector3 Place(int bone) const { return now.placed.places[std::size_t(bone)]; }
    // The position of a value that touches this fighter.
    Vector3 Touched(const Value& value) const;
    const Spot& Weapon(Limb limb, const std::string& name) const { return body->SpotOf((limb % 2 ? "r" : "l") + name); }
    // The value in the pose that matches the current position of the hand or foot.
    Vector3 Real(Limb limb) const;
    // The same for a position moved by `by`.
    Vector3 Moved(Limb limb, Vector3 by) const;
    float Awake(float time) const;
    float Limp(Limb leg) const { return leg == RightLeg ? now.pose[Pose::Limp].y : now.pose[Pose::Limp].x; }
    bool Lies() const { return Place(body->pelvis).y < 0.5F; }
    // Distance to the skin; negative: inside.
    float Flesh(Vector3 point) const;

    // The current pose, with each bone's rotation relative to its parent.
    Stand Turned() const;
    void Put(const Stand& stand);

    // The direction of the elbow or knee, away from the line between the limb's ends.
    Vector3 Out(Limb limb) const;

    void Begin();
    // Moves parts that are deeper in the floor than allowed.
    void Surface(float allowed = 0);
    // Turns the elbow or knee towards `now.outs`, without moving the hand or foot.
    void PointJoint(Limb limb);
    // Moves a hand or foot by changing only the joints of its limb.
    void Bring(Limb limb, Vector3 target);
    // Sets the pose for this time from curves and pushes, with hands and feet at the spots that they touch.
    void Take(float time, const Fighter& other);

private:
    Pose Read(float time, const Fighter& other);
    Vector3 Touching(Limb limb, const Value& value, const Fighter& other) const;
    Vector3 Joint(Limb limb, Vector3 target) const;
    Vector3 Fold(Limb limb, Vector3 target) const;
    void Push(Pose& pose, float time) const;
    void Settle(Pose& pose);
    void Give(Pose& pose) const;
    void Land(Pose& pose);
    void Breathe(Pose& pose, float time) const;
    void Look(Pose& pose, const Fighter& other, float time) const;
    void Grip(Pose& pose, const Fighter& other, float time);
    void Put(const Pose& pose);
    void Swing(Limb limb, Vector3 by);
    void Swing(Limb limb, float angle);
    void Raise(Limb limb);
    void Level(Limb leg, float allowed = 0);
    void Flatten(Limb arm);
};

inline Pose::Part PartOf(Limb limb) {
    constexpr std::array parts{Pose::LeftHand, Pose::RightHand, Pose::LeftFoot, Pose::RightFoot};
    return parts[limb];
}

}
