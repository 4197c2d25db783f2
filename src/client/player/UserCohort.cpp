/*
 * Works out which test group the player is in, from the server's groups and those that this device
 * decides. The source chooses between remote configuration, local overrides and the server alone.
 * ClientCohorts merges them for reading, while SendingCohortsArray turns the device's part into
 * texts for the server.
 */
#include "client/player/UserCohort.h"

#include "client/foundation/Constant.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Service.h"
#include "client/partners/IRemoteConfigurationService.h"
#include "client/player/UserABTests.h"
#include "client/player/UserController.h"

namespace tolvex {

namespace {

const IntPlayerPrefs cohortSourcePrefs(Constant::PlayerPref::CurrentCohortsSource);
const ObjectPlayerPrefs<UserCohort::Groups> cohortOverrides(Constant::PlayerPref::OverrideUserCohorts);

UserCohort::Groups RemoteCohorts() {
    UserCohort::Groups groups;
    // Without the service there are no remote groups, and the server's remain in force.
    if (const auto* const remote = Service::TryGet<IRemoteConfigurationService>())
        for (const std::string& key : remote->GetAllKeys("ab"))
            groups[key] = remote->GetValue(key);
    return groups;
}

// The groups that this device decides.
UserCohort::Groups DeviceCohorts(CohortSource source) {
    if (source == CohortSource::backendUser) return {};
    return source == CohortSource::localOverride ? cohortOverrides.GetValue() : RemoteCohorts();
}

}

UserCohort::UserCohort() : source(static_cast<CohortSource>(cohortSourcePrefs.GetValue())) {}

// Without saving, the choice lasts until the next start, when the constructor reads the stored
// one.
void UserCohort::SetCohortsSource(CohortSource cohortSource, bool save) {
    if (save) cohortSourcePrefs.SetValue(static_cast<std::int32_t>(cohortSource));
    source = cohortSource;
}

void UserCohort::SetCohortOverrides(const Groups& groups) {
    cohortOverrides.SetValue(groups);
}

// The remote configuration decides the groups for the tests that it names. In all others the player keeps the server's
// groups.
UserCohort::Groups UserCohort::ClientCohorts() const {
    // Local overrides stand alone: a test missing from them has no group, even if the server
    // assigned one.
    if (source == CohortSource::localOverride) return DeviceCohorts(source);
    Groups groups = Parse(serverCohorts);
    // An empty remote group doesn't remove the server's. If the server says "A" and the remote
    // value is empty, "A" stays.
    for (const auto& [test, group] : DeviceCohorts(source))
        if (!group.empty()) groups[test] = group;
    return groups;
}

std::string UserCohort::GetTestValue(const std::string& key) const {
    const Groups groups = ClientCohorts();
    const std::string* const group = groups.Find(key);
    return group ? *group : "";
}

std::vector<std::string> UserCohort::SendingCohortsArray() const {
    std::vector<std::string> cohorts;
    // GetCohortNameToApply may ask for the player's purchases, which throws before the login.
    if (!UserController::HasUserData()) return cohorts;
    for (const auto& [name, group] : DeviceCohorts(source)) {
        const UserAbTest* const test = UserABTests::GetTest(name);
        // A known test can withhold its name, for example when its revenue condition isn't met. An
        // unknown one is sent exactly as configured.
        const std::string cohort = test ? test->GetCohortNameToApply() : group.empty() ? "" : name + "_" + group;
        if (!cohort.empty()) cohorts.push_back(cohort);
    }
    return cohorts;
}

UserCohort::Groups UserCohort::SendingCohort() const {
    return Parse(SendingCohortsArray());
}

UserCohort::Groups UserCohort::Parse(std::span<const std::string> cohorts) {
    Groups groups;
    for (const std::string& cohort : cohorts)
        if (const auto pair = TryParseCohortFullName(cohort)) groups[pair->first] = pair->second;
    return groups;
}

std::optional<std::pair<std::string, std::string>> UserCohort::TryParseCohortFullName(std::string_view text) {
    // Test names contain underscores themselves, so the last one separates the group:
    // "ab_x_test_B" gives "ab_x_test" and "B". A group therefore can't contain an underscore. "_B"
    // and "ab_" are rejected because one side would be empty.
    const auto end = text.rfind('_');
    if (end == std::string_view::npos || end == 0 || end + 1 == text.size()) return std::nullopt;
    return std::pair(std::string(text.substr(0, end)), std::string(text.substr(end + 1)));
}

}
