#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <memory>
#include <string>

namespace tolvex {

// Facts about the build, from the resource "BuildInfo/buildInfo".
struct BuildInfo {
    std::uint32_t BuildNumber = 999;
    std::string AddressableVersion; // of the remote content's catalogue
    std::string BuildBranch;        // the server environment that it connects to
    std::string AddressableURL;     // address of the remote content

    // Loaded on first use and cached. Null when it can't be read.
    static std::shared_ptr<const BuildInfo> Current();
    static std::string AddressableBaseURL();
    static bool IsReleaseBuild();

    std::string ToString() const;
    DESCRIBED(BuildInfo)
};

}
