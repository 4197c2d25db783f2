#pragma once

#include "tools/fighters/Anatomy.h"

#include <array>
#include <optional>
#include <string_view>
#include <vector>

namespace tolvex {

// A body's pose, given by the positions of hips, hands and feet; the limbs between them are calculated. In metres and
// degrees, x to the figure's right, y up and z forward. See docs/fighters.md for the parts.
struct Pose {
    enum Part : std::uint8_t {
        Hips,
        Turn,
        Spine,
        Head,
        LeftHand,
        RightHand,
        LeftElbow,
        RightElbow,
        LeftFist,
        RightFist,
        LeftFoot,
        RightFoot,
        LeftStep,
        RightStep,
        Knees,
        Planted,
        Limp,
        Kneel,
        Carried,
        Back,
        Shoulders,
        PartCount
    };
    std::array<Vector3, PartCount> parts{};

    static std::optional<Part> Find(std::string_view name);
    static std::string_view NameOf(Part part);

    const Vector3& operator[](Part part) const { return parts[part]; }
    Vector3& operator[](Part part) { return parts[part]; }

    Pose Mirrored() const;
};

// The resulting rotation of each bone relative to its parent, and the position of the pelvis.
struct Stand {
    std::vector<Quaternion> turns;
    Vector3 pelvis;
};
Stand Bend(const Anatomy& anatomy, const Pose& pose);

}
