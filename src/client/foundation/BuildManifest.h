#pragma once

#include "base/core/Enumeration.h"

#include <string>

namespace tolvex {

ENUMERATION(BuildLocation, std::int32_t, Editor = 0, Local = 1, Cloud = 2, Jenkins = 3);

// The sources that the program was built from, for bug reports. Read once, from the first manifest found.
struct BuildManifest {
    tolvex::BuildLocation buildLocation{};
    std::string commit;
    std::string branch;
    std::string buildTime;
    std::string buildId;
    std::int32_t buildNumber = 0; // of a cloud build
    std::string engineVersion;
    std::string json; // the manifest as it was written

    // Only a cloud build has these.
    struct CloudDetails {
        std::string projectId;
        std::string bundleId;
        std::string xCodeVersion;
        std::string buildTarget;
    } Cloud;

    static const BuildManifest& Current();
};

}
