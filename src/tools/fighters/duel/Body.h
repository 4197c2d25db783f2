#pragma once

#include "tools/fighters/Anatomy.h"

#include <unordered_map>

namespace tolvex {

// In the order of hands and feet in a pose.
enum Limb : std::uint8_t { LeftArm, RightArm, LeftLeg, RightLeg, LimbCount };

// A position on the skin that follows its bone.
struct Spot {
    int bone = 0;
    Vector3 local;
    Vector3 out;
};

// A capsule inside the body, relative to its bone, for collisions.
struct Bar {
    int bone = 0;
    int limb = -1; // -1 for the trunk
    bool upper = false;
    Vector3 from, to;
    float fromRadius = 0, toRadius = 0;
};

// The skeleton and body data needed for fights.
class Body {
public:
    explicit Body(Build build);

    struct Chain {
        int upper, lower, end;
        float length;
    };

    Anatomy anatomy;
    std::array<Chain, LimbCount> limbs{};
    std::vector<Bar> bars;
    int pelvis, loin, chest, neck, head;

    // Finds a spot by name, such as "chin", "lribs" or "rfist". Throws if there is none.
    const Spot& SpotOf(const std::string& name) const;
    // The distance from a position inside the body to the skin, in the rest pose.
    float Thickness(Vector3 from, Vector3 way) const;

private:
    void AddSpots();
    void AddBars();
    void In(const std::string& name, const std::string& bone, Vector3 from, Vector3 out);
    void On(const std::string& name, const std::string& bone, float along, Vector3 out);
    void AddBar(int bone, int limb, bool upper, Vector3 from, Vector3 to, float fromRadius, float toRadius);

    std::unordered_map<std::string, Spot> spots;
};

}
