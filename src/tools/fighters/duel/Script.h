#pragma once

#include "tools/fighters/duel/Curve.h"

#include <map>

namespace YAML {
class Node;
}

namespace tolvex {

// What is told about one moment: a whole pose, and parts that differ from it.
struct Line {
    struct Change {
        Pose::Part part;
        std::optional<Value> value; // none takes the key away
    };
    float time = 0;
    std::optional<ValuePose> whole;
    std::vector<Change> changes;
};
using Lines = std::vector<Line>;

// How the keys of lines are set.
struct Way {
    float later = 0; // than the lines say
    bool mirrored = false;
    std::function<float(float)> ahead; // how far hips and feet are ahead of what is told, by time
};
void Set(Curves& curves, const Lines& lines, const Way& way = {});

// How two are to each other when nothing happens. Each has a role in it, such as top and bottom.
struct Situation {
    std::array<ValuePose, 2> poses;
    std::array<int, 2> rows{}; // of the game's table
    bool alike = false;        // both roles have the same pose
    // Pairs on the ground lie so far ahead of the middle; what a move tells is then seen from there.
    std::optional<float> ahead;

    float Ahead(int role) const { return ahead.value_or(0) * (role ? -1.F : 1.F); }
    ValuePose PoseOf(int role) const;
};

// A situation in which a move begins or ends; `swap` is 1 when the attacker has its second role.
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
    const Situation* also = nullptr; // where it may begin, too
    float length = 0;
    float hit = 0; // when the blow lands, if there is one
    float strength = 0.3F;
    float reach = 0; // how far the striking limb is stretched then, 0 to 1; 0 if that does not matter
    std::vector<std::string> answers;
    std::map<std::string, End> ends; // of answers that lead elsewhere
    std::vector<Version> versions;   // beside the first
    Lines attacker, defender, failing, defending;
    Vector3 view{-80, 7, 2.1F}; // for pictures: yaw, pitch, and how many metres are seen
};

// How somebody goes down who was hit there.
struct Fall {
    std::vector<std::string> places; // none: who lies already
    bool sided = false;              // mirrored for blows from the other side
    Lines lines;
};

// One of the pairs of motions that a move needs: how the other answers, and which of its versions this is.
struct Wish {
    const Move* move = nullptr;
    std::string answer;
    int version = 0;
    const Situation* from = nullptr; // when it does not begin where the move usually does

    bool Is(const char* name) const { return answer == name; }
    // A hit, a knockout, or a hold that fails because the other resists; all else is a miss.
    bool Misses() const { return !Is("hit") && !Is("out") && !Is("try"); }
    std::string Name() const;
};

// The file that tells all poses and moves. Whatever is wrong in it is thrown as a text with its line.
class Script {
public:
    explicit Script(const std::string& file);

    std::map<std::string, Situation> situations;
    std::vector<Move> moves;
    std::map<std::string, Lines> answers;
    std::vector<Fall> falls;
    std::map<const Situation*, const Situation*> alone; // where one ends who has knocked the other out

    // Those that are named, as `Jab`, `Jab/block` or `Jab/block/2`; all without names.
    std::vector<Wish> Wishes(const std::vector<std::string>& names) const;
};

}
