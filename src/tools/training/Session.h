#pragma once

#include "tools/fighters/duel/Body.h"
#include "tools/furniture/Machine.h"
#include "tools/training/Exercise.h"

namespace tolvex {

// A fighter who trains on a machine: one looped run of the animation.
class Session {
public:
    Session(const Body& body, const Machine& machine, const Exercise& exercise);

    struct Frame {
        Stand stand;                   // the bones, relative to their parents
        std::vector<Quaternion> turns; // rotations in the fighter's space
        std::vector<Vector3> places;
        std::map<std::string, Place> joints; // of the machine, in the machine's space
    };
    std::vector<Frame> frames; // the last frame equals the first
    float length = 0;
    Place root; // the fighter's position in the machine's space

    struct Worst {
        float missed = 0; // distance in meters between a hand, a foot or the seat and its target
        std::string what;
        float outside = 0; // distance in meters that the fighter reaches beyond the machine's cells
        float slid = 0;    // speed of a foot on the ground, in meters per second
        float jump = 0;    // the largest change in the speed of a hand or foot, in meters per second
    };
    Worst worst;

private:
    struct Reached {
        Pose pose;
        Frame frame;
    };
    void Solve(Reached& now, float time) const;
    void Lunge();
    float Floats(const Reached& now) const;
    void Breathe(Pose& pose, float time) const;
    void Put(Reached& now) const;
    // The value of a part of the pose that brings the spot of the body to its target.
    Vector3 Bringing(const Reached& now, Pose::Part part, const Aim& aim) const;
    Vector3 Folded(const Frame& frame, const Body::Chain& chain, Vector3 target) const;
    Vector3 Target(const Frame& frame, const Aim& aim) const; // in the fighter's space
    Vector3 SpotOn(const Frame& frame, const std::string& name) const;
    void Check();

    // The movement of the machine's parts; Movers.cpp has a rule for each verb of the descriptions.
    struct Verb {
        std::string_view name;
        Place (Session::*rule)(const Exercise::Mover& mover, const Frame& frame, float time) const;
        bool held; // moves with the fighter, not by itself
    };
    static const std::array<Verb, 11> verbs;
    void Move(Frame& frame, float time, bool held) const;
    void MoveRope(const Exercise::Mover& mover);
    Vector3 Held(const Frame& frame, const std::string& by) const; // in the machine's space
    Place Rocks(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Swings(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Rebounds(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Turns(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Rides(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Runs(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Follows(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Slides(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Gripped(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Swung(const Exercise::Mover& mover, const Frame& frame, float time) const;
    Place Spins(const Exercise::Mover& mover, const Frame& frame, float time) const;

    const Body& body;
    const Machine& machine;
    const Exercise& exercise;
    std::map<const Aim*, Vector3> lunges; // the movement of the hips for each strike
};

}
