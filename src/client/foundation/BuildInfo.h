#pragma once

#include "base/core/Describe.h"

#include <cstdint>
#include <memory>
#include <string>

namespace tolvex {

// What the build wrote about itself: the resource "BuildInfo/buildInfo".
struct BuildInfo {
    std::uint32_t BuildNumber = 999;
    std::string AddressableVersion; // of the remote content's catalogue
    std::string BuildBranch;        // the server environment that it talks to
    std::string AddressableURL;     // where the remote content lies

    // Read on first use and then kept. Null while there is none that can be read.
    static std::shared_ptr<const BuildInfo> Current();
    static std::string AddressableBaseURL();
    static bool IsReleaseBuild();

    std::string ToString() const;
    DESCRIBED(BuildInfo)
};

}
