/*
 * Loads the build's facts from a JSON resource and shares one immutable copy across the process.
 * The other readers go through Current and have to handle a null result, as AddressableBaseURL
 * does by returning an empty text.
 */
#include "client/foundation/BuildInfo.h"

#include "base/core/Format.h"
#include "base/core/Json.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/engine/Resources.h"
#include "client/foundation/Constant.h"

namespace tolvex {

DESCRIBE(BuildInfo) {
    FIELDS(BuildNumber, AddressableVersion, BuildBranch, AddressableURL);
}

std::shared_ptr<const BuildInfo> BuildInfo::Current() {
    struct Holder {
        std::shared_ptr<const BuildInfo> current;
    };
    // A reference to the shared pointer, so that the assignment below fills the cache and not a
    // local copy.
    auto& current = Process::Get<Holder>().current;
    if (current) return current;
    try {
        const auto text = Resources::Get().ReadText("BuildInfo/buildInfo");
        if (!text) {
            Log::e("There is no build information.");
            return nullptr;
        }
        current = std::make_shared<const BuildInfo>(FromJson<BuildInfo>(Json::Parse(*text)));
        Log::i(current->ToString());
    } catch (const std::exception& error) {
        // A failure isn't cached: the pointer stays null, and the next call reads and logs again.
        Log::ex("The build information cannot be read", error);
    }
    return current;
}

std::string BuildInfo::AddressableBaseURL() {
    const auto current = Current();
    return current ? current->AddressableURL : "";
}

bool BuildInfo::IsReleaseBuild() {
    // Comes from the build settings and not from the resource, so it works even when that can't be
    // read.
    return Constant::Build().IsReleaseBuild();
}

std::string BuildInfo::ToString() const {
    return Format("[BuildInfo] BuildNumber: {0}, AddressableVersion: {1}, BuildBranch: {2}, AddressableURL: {3}",
                  BuildNumber, AddressableVersion, BuildBranch, AddressableURL);
}

}
