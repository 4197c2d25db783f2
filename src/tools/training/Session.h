#pragma once

#include "tools/fighters/duel/Body.h"
#include "tools/furniture/Machine.h"
#include "tools/training/Way.h"

namespace tolvex {

// Somebody who trains on a machine: one run of the motion, which begins anew where it ends.
class Session {
public:
    Session(const Body& body, const Machine& machine, const Way& way);

    struct Frame {
        Stand stand;                   // his bones, each seen from its parent
        std::vector<Quaternion> turns; // and in his own space
        std::vector<Vector3> places;
        std::map<std::string, Place> joints; // of the machine, in its space
    };
    std::vector<Frame> frames; // the last one is the first again
    float length = 0;
    Place root; // where he is, in the machine's space

    struct Worst {
        float missed = 0; // how far a hand, a foot or the seat is from what it must touch, in metres
        std::string what;
        float slid = 0; // how fast a foot moves on the ground, in metres a second
        float jump = 0; // the highest change of speed of a hand or foot, in metres a second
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
    // What the part of the pose would have to say for the spot of the body to be at the target.
    Vector3 Bringing(const Reached& now, Pose::Part part, const Aim& aim) const;
    Vector3 Folded(const Frame& frame, const Body::Chain& chain, Vector3 target) const;
    Vector3 Target(const Frame& frame, const Aim& aim) const; // in his space
    Vector3 SpotOn(const Frame& frame, const std::string& name) const;
    void Check();

    // How the parts of the machine move; Movers.cpp has a rule for each verb of the descriptions.
    struct Verb {
        std::string_view name;
        Place (Session::*rule)(const Way::Mover& mover, const Frame& frame, float time) const;
        bool held; // goes where he goes, and not by itself
    };
    static const std::array<Verb, 11> verbs;
    void Move(Frame& frame, float time, bool held) const;
    void MoveRope(const Way::Mover& mover);
    Vector3 Held(const Frame& frame, const std::string& by) const; // in the machine's space
    Place Rocks(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Swings(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Rebounds(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Turns(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Rides(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Runs(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Follows(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Slides(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Gripped(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Swung(const Way::Mover& mover, const Frame& frame, float time) const;
    Place Spins(const Way::Mover& mover, const Frame& frame, float time) const;

    const Body& body;
    const Machine& machine;
    const Way& way;
    std::map<const Aim*, Vector3> lunges; // how far the hips move along with a blow
};

}
