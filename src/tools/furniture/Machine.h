#pragma once

#include "base/engine/Mesh.h"
#include "base/engine/animation/Skeleton.h"

#include <map>
#include <string>
#include <vector>
#include <yaml-cpp/yaml.h>

namespace tolvex {

// A position and rotation.
struct Place {
    Vector3 position;
    Quaternion turn;

    Vector3 operator*(Vector3 inside) const { return position + turn * inside; }
};

// A machine's points for hands, feet and seat, and joints that move its parts. Both are defined in its description; see
// docs/rooms.md.
class Machine {
public:
    Machine() = default; // an empty floor
    explicit Machine(const YAML::Node& description);

    Vector2 size{1000, 1000}; // of its cells, in meters; an empty floor has no limits
    std::map<std::string, Place> points;
    std::map<std::string, Vector3> joints;
    // Ropes and cables: the names of their joints, starting at the end that is held.
    std::map<std::string, std::vector<std::string>> ropes;

    // Adds bones to the mesh: each corner follows its joint, and a rope the two closest joints.
    void Bind(Mesh& mesh, const std::vector<std::string>& movedBy) const;
    static Skeleton SkeletonOf(const Mesh& mesh);
};

}
