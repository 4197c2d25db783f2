/*
 * Reads an object's size, points and joints from YAML and ties its mesh to them. The constructor
 * breaks each rope into a chain of numbered joints; Bind then gives every joint a bone and every
 * corner its weights. SkeletonOf gets the resting positions back from the bound mesh, so it has to
 * run after Bind.
 */
#include "tools/furniture/Machine.h"

#include "tools/furniture/Reading.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

namespace tolvex {

namespace {

// A position, and a rotation in degrees.
Place ReadPlace(const YAML::Node& node) {
    std::istringstream numbers(node.Scalar());
    Place spot;
    float turn = 0;
    if (!(numbers >> spot.position.x >> spot.position.y >> spot.position.z))
        throw std::runtime_error("not a position: " + node.Scalar());
    // The rotation about the vertical axis may be left out; turn is then 0.
    numbers >> turn;
    spot.turn = Quaternion::FromAxis({0, 1, 0}, turn);
    return spot;
}

}

Machine::Machine(const YAML::Node& thing) {
    size = ReadTwo(thing["size"], size);
    for (const auto& point : thing["points"])
        points[point.first.Scalar()] = ReadPlace(point.second);
    for (const auto& joint : thing["joints"]) {
        const std::string joined = joint.first.Scalar();
        if (joint.second.IsScalar()) {
            joints[joined] = ReadPlace(joint.second).position;
            continue;
        }
        for (const YAML::Node& place : joint.second) {
            auto& rope = ropes[joined];
            // The number is the count before adding, so a rope called "chain" gets chain0, chain1
            // and so on. Bind relies on this list for the order along the rope, because the map of
            // joints sorts chain10 before chain2.
            rope.push_back(joined + std::to_string(rope.size()));
            joints[rope.back()] = ReadPlace(place).position;
        }
    }
}

// Takes one joint name for each corner, where an empty name means static. The matrices, indices
// and weights are appended, so a mesh must not be bound twice. Indices are stored in a byte, which
// allows 256 bones including the three fixed ones.
void Machine::Bind(Mesh& mesh, const std::vector<std::string>& movedBy) const {
    // Static parts use the first bone. Two more bones move nothing, but define the object's bounds.
    const Bounds bounds = mesh.GetBounds();
    std::vector<Vector3> rests{{}, bounds.lowest, bounds.highest};
    mesh.bones = {"still", "lowest", "highest"};
    for (const auto& [joint, rest] : joints) {
        mesh.bones.push_back(joint);
        rests.push_back(rest);
    }
    for (const Vector3 rest : rests)
        mesh.intoBones.push_back({1, 0, 0, -rest.x, 0, 1, 0, -rest.y, 0, 0, 1, -rest.z});
    const auto boneOf = [&](const std::string& joint) {
        const auto found = std::ranges::find(mesh.bones, joint);
        if (found == mesh.bones.end()) throw std::runtime_error("there is no joint " + joint);
        return static_cast<std::uint8_t>(found - mesh.bones.begin());
    };
    for (std::size_t corner = 0; corner < mesh.positions.size(); ++corner) {
        auto& bones = mesh.boneIndices.emplace_back();
        auto& weights = mesh.boneWeights.emplace_back();
        weights[0] = 255;
        // Ropes are looked up first, because the rope's own name is not a bone, only its numbered
        // joints are.
        const auto rope = ropes.find(movedBy[corner]);
        if (rope == ropes.end()) {
            bones[0] = movedBy[corner].empty() ? 0 : boneOf(movedBy[corner]);
            continue;
        }
        float nearest = 1e9F;
        for (std::size_t i = 0; i + 1 < rope->second.size(); ++i) {
            const Vector3 from = joints.at(rope->second[i]);
            const Vector3 way = joints.at(rope->second[i + 1]) - from;
            const Vector3 place = mesh.positions[corner] - from;
            // Finds the closest point on this segment, from 0 at its start to 1 at its end.
            // Neighbouring places of a rope must differ, or the length here is zero.
            const float along = std::clamp(Dot(place, way) / Dot(way, way), 0.F, 1.F);
            const float far = (place - way * along).Length();
            if (far >= nearest) continue;
            nearest = far;
            bones = {boneOf(rope->second[i]), boneOf(rope->second[i + 1])};
            // A corner a quarter of the way along gets 63 for the second joint and 192 for the
            // first. Subtracting instead of rounding both keeps the sum at exactly 255.
            weights[1] = static_cast<std::uint8_t>(along * 255);
            weights[0] = static_cast<std::uint8_t>(255 - weights[1]);
        }
    }
}

Skeleton Machine::SkeletonOf(const Mesh& mesh) {
    Skeleton skeleton;
    for (std::size_t i = 0; i < mesh.bones.size(); ++i) {
        const Rows& into = mesh.intoBones[i];
        // Each bone has the parent -1, so the joints of a rope don't inherit movement from each
        // other.
        skeleton.bones.push_back({mesh.bones[i], -1, {-into[3], -into[7], -into[11]}, {}, {1, 1, 1}});
    }
    return skeleton;
}

}
