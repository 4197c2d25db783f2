#pragma once

#include "tools/fighters/duel/Body.h"
#include "tools/fighters/duel/Curve.h"

namespace tolvex {

// Where the two stand from each other, always.
inline constexpr float Gap = 1.14F;

inline constexpr float degrees = 180 / Pi;

// The bones in the space of the pair.
struct Placed {
    std::vector<Quaternion> turns;
    std::vector<Vector3> places;
};

// How a body gives way to what it touches, in its own space: the hips in metres, the lean as a turn in degrees round its
// own direction, hands and feet, elbows and knees.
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

// A push that fades, such as a blow gives.
struct Impulse {
    Pose::Part part;
    Vector3 amount;
    float start, peak;
};

// One of the pair at one moment.
struct Moment {
    Pose pose;
    Placed placed;
    Yield yield;
    std::array<Vector3, Pose::PartCount> trail{}; // how far soft parts stay behind and swing on
    std::array<Vector3, LimbCount> outs{};    // where elbows and knees point, once that is settled; in his own space
    std::array<float, LimbCount> held{};      // how firmly hands and feet are where they must be
    std::array<Vector3, LimbCount> aims{};    // what their parts say, before they yield
    std::array<Vector3, LimbCount> missing{}; // what they lack to it
    std::array<Vector3, LimbCount> joints{};  // where elbow or knee must be, if they strike
};

class Fighter {
public:
    Fighter(const Body& body, bool far) : body(&body), far(far) {}

    const Body* body;
    bool far; // in the defender's place
    Curves curves;
    std::vector<Impulse> impulses;
    float length = 1;
    float seed = 0;   // for his breath
    float out = 1e9F; // from when on he is knocked out
    Moment now;

    Quaternion Facing() const { return far ? Quaternion::FromAxis({0, 1, 0}, 180) : Quaternion(); }
    Vector3 Root() const { return {0, 0, far ? Gap / 2 : -Gap / 2}; }
    Vector3 At(const Spot& spot) const;
    Vector3 Out(const Spot& spot) const { return now.placed.turns[std::size_t(spot.bone)] * spot.out; }
    Vector3 Place(int bone) const { return now.placed.places[std::size_t(bone)]; }
    // Where a value that touches him is.
    Vector3 Touched(const Value& value) const;
    const Spot& Weapon(Limb limb, const std::string& name) const { return body->SpotOf((limb % 2 ? "r" : "l") + name); }
    // What the pose would have to say for the hand or foot to be where it is.
    Vector3 Real(Limb limb) const;
    // And if it were elsewhere.
    Vector3 Moved(Limb limb, Vector3 by) const;
    float Awake(float time) const;
    float Limp(Limb leg) const { return leg == RightLeg ? now.pose[Pose::Limp].y : now.pose[Pose::Limp].x; }
    bool Lies() const { return Place(body->pelvis).y < 0.5F; }
    // Below 0 inside his flesh.
    float Flesh(Vector3 point) const;

    // All bones, each as it is turned from its parent.
    Stand Turned() const;
    void Put(const Stand& stand);

    // Where elbow or knee stands out from the line between the ends of the limb.
    Vector3 Out(Limb limb) const;

    void Begin();
    // Takes out of the floor what another change has put there deeper than allowed.
    void Surface(float allowed = 0);
    // Turns elbow or knee towards `now.outs`; hand or foot stay where they are.
    void PointJoint(Limb limb);
    // Takes a hand or foot to another place, by shoulder and elbow or hip and knee alone.
    void Bring(Limb limb, Vector3 target);
    // What curves and pushes say for this time, with hands and feet where they touch the other.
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
