/*
 * Describes a device and its client version, and the features blocked for it in reply. Versions
 * are compared part by part, not from the most significant part down, so two of them may have no
 * order at all.
 */
#pragma once

#include "shared/enums/Branch.h"
#include "shared/enums/DeviceFeature.h"
#include "shared/protocol/NumberOf.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

// The features that a device may use. Requests and responses are JSON.
namespace tolvex {

struct VersionDTO {
    std::uint8_t MajorVersion = 0;
    std::uint8_t MinorVersion = 0;
    std::uint8_t PatchVersion = 0;
    std::int32_t BuildNumber = 0;

    // "1.2.3_45".
    std::string ToString() const;

    // Compares all four parts, including BuildNumber, which the other operators ignore.
    friend bool operator==(const VersionDTO&, const VersionDTO&) = default;

    // True only if every part is smaller: neither 1.2.3 nor 1.2.4 is smaller than the other.
    friend bool operator<(const VersionDTO& left, const VersionDTO& right) {
        return left.MajorVersion < right.MajorVersion && left.MinorVersion < right.MinorVersion &&
               left.PatchVersion < right.PatchVersion;
    }
    // Not the same as smaller or equal: 1.2.3 <= 1.2.4 holds although < and == are both false. For
    // 2.0.0 and 1.5.0, neither <= nor >= holds, so never replace one operator with the negation of
    // another.
    friend bool operator<=(const VersionDTO& left, const VersionDTO& right) {
        return left.MajorVersion <= right.MajorVersion && left.MinorVersion <= right.MinorVersion &&
               left.PatchVersion <= right.PatchVersion;
    }
    friend bool operator>(const VersionDTO& left, const VersionDTO& right) { return right < left; }
    friend bool operator>=(const VersionDTO& left, const VersionDTO& right) { return right <= left; }

    DESCRIBED(VersionDTO)
};

struct ClientDeviceInfoRequestV2DTO {
    std::string OperatingSystem;
    std::string DeviceModel;
    // The enum is qualified because the member has the same name and would otherwise hide it.
    std::optional<NumberOf<tolvex::Branch>> Branch;
    VersionDTO ClientVersion;
    // Has three states. Testing the optional only tells whether an answer exists; read its value
    // to learn which.
    std::optional<bool> GooglePlayStoreAvailable;

    DESCRIBED(ClientDeviceInfoRequestV2DTO)
};

struct DeviceFeaturesResponseV2 {
    std::vector<NumberOf<DeviceFeature>> BlockedFeatures;

    DESCRIBED(DeviceFeaturesResponseV2)
};

}
