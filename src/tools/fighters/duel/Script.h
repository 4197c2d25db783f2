#pragma once

#include "tools/fighters/duel/Curve.h"

#include <map>

namespace YAML {
class Node;
}

namespace tolvex {

// The script for one moment: a whole pose, and parts that differ from it.
struct Line {
    struct Change {
        Pose::Part part;
        std::optional<Value> value; // empty: removes the key
    };
    float time = 0;
    std::optional<ValuePose> whole;
    std::vector<Change> changes;
};
using Lines = std::vector<Line>;

// Options for setting the keys of lines.
struct Way {
    float later = 0; // delay relative to the lines
    bool mirrored = false;
    std::function<float(float)> ahead; // forward offset of hips and feet, by time
};
void Set(Curves& curves, const Lines& lines, const Way& way = {});

// The poses of two fighters between moves. Each fighter has a role, such as top and bottom.
struct Situation {
    std::array<ValuePose, 2> poses;
    std::array<int, 2> rows{}; // in the game's table
    bool alike = false;        // both roles have the same pose
    // The forward offset of pairs on the ground from the center; positions of moves are then relative to it.
    std::optional<float> ahead;

    float Ahead(int role) const { return ahead.value_or(0) * (role ? -1.F : 1.F); }
    ValuePose PoseOf(int role) const;
};

// The situation at the start or end of a move; `swap` is 1 if the attacker has the second role.
struct End {
    const Situation* situation = nullptr;
    int swap = 0;
};

struct Move {
    struct Version {
        bool mirrored = false;
        Lines lines;
    };
    std::string name;
    End from, to;
    const Situation* also = nullptr; // another situation where it can start
    float length = 0;
    float hit = 0; // time of the blow, if there is one
    float strength = 0.3F;
    float reach = 0; // extension of the striking limb at that time, 0 to 1; 0: any
    std::vector<std::string> answers;
    std::map<std::string, End> ends; // of answers that end in another situation
    std::vector<Version> versions;   // in addition to the first
    Lines attacker, defender, failing, defending;
    Vector3 view{-80, 7, 2.1F}; // for pictures: yaw, pitch, and the visible size in metres
};

// How a fighter falls after a hit on one of these spots.
struct Fall {
    std::vector<std::string> places; // empty: for fighters who already lie
    bool sided = false;              // mirrored for blows from the other side
    Lines lines;
};

// One of the animation pairs needed for a move: the defender's answer and the version.
struct Wish {
    const Move* move = nullptr;
    std::string answer;
    int version = 0;
    const Situation* from = nullptr; // if it differs from the move's usual start

    bool Is(const char* name) const { return answer == name; }
    // False for a hit, a knockout, or a hold that fails because the opponent resists.
    bool Misses() const { return !Is("hit") && !Is("out") && !Is("try"); }
    std::string Name() const;
};

// The file that defines all poses and moves. Throws errors with their line.
class Script {
public:
    explicit Script(const std::string& file);

    std::map<std::string, Situation> situations;
    std::vector<Move> moves;
    std::map<std::string, Lines> answers;
    std::vector<Fall> falls;
    std::map<const Situation*, const Situation*> alone; // the attacker's final situation after a knockout

    // Pairs by name: `Jab`, `Jab/block` or `Jab/block/2`; without names, all.
    std::vector<Wish> Wishes(const std::vector<std::string>& names) const;
};

}
