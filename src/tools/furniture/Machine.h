#pragma once

#include "base/engine/Mesh.h"
#include "base/engine/animation/Skeleton.h"

#include <map>
#include <string>
#include <vector>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// Where something is and how it is turned.
struct Place {
    Vector3 position;
    Quaternion turn;

    Vector3 operator*(Vector3 inside) const { return position + turn * inside; }
};

// What a machine offers to those who train on it: points for hands, feet and seat, and joints that let parts of it move.
// Both stand in its description; docs/rooms.md tells how.
class Machine {
public:
    Machine() = default; // bare floor
    explicit Machine(const YAML::Node& description);

    std::map<std::string, Place> points;
    std::map<std::string, Vector3> joints;
    // Ropes and cords: the names of their joints, from the end that is held on.
    std::map<std::string, std::vector<std::string>> ropes;

    // Lets the mesh follow bones: each corner that of the joint which moves it, and a rope the two next to it.
    void Bind(Mesh& mesh, const std::vector<std::string>& movedBy) const;
    static Skeleton SkeletonOf(const Mesh& mesh);
};

}
