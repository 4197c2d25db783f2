#pragma once

#include "tools/fighters/Anatomy.h"

#include <unordered_map>

namespace tolvex {

// In the order in which a pose names hands and feet.
enum Limb : std::uint8_t { LeftArm, RightArm, LeftLeg, RightLeg, LimbCount };

// A place on the flesh. It goes with its bone.
struct Spot {
    int bone = 0;
    Vector3 local;
    Vector3 out;
};

// A bar with round ends inside the flesh, in the frame of its bone: what cannot go through another one.
struct Bar {
    int bone = 0;
    int limb = -1; // or the trunk
    bool upper = false;
    Vector3 from, to;
    float fromRadius = 0, toRadius = 0;
};

// What a fight needs to know about a skeleton and the flesh on it.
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

    // By name, such as "chin", "lribs" or "rfist". Throws if there is none.
    const Spot& SpotOf(const std::string& name) const;
    // How far it is from a place inside the body, as it stands at rest, to the skin.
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
