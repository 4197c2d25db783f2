#pragma once

#include "tools/fighters/Anatomy.h"

#include <array>
#include <optional>
#include <string_view>
#include <vector>

namespace tolvex {

// How a body stands, told by where its hips, hands and feet are; the limbs between them find their way. All in metres and
// degrees, x to his right, y up and z ahead. docs/fighters.md tells what each part means.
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

// Where each bone is turned then, seen from its parent, and where the pelvis is.
struct Stand {
    std::vector<Quaternion> turns;
    Vector3 pelvis;
};
Stand Bend(const Anatomy& anatomy, const Pose& pose);

}
