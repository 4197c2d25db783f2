#pragma once

#include "base/core/OrderedMap.h"
#include "shared/data/GridStorageItem.h"

#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>

namespace tolvex {

// The source of the player's test groups.
ENUMERATION(CohortSource, std::int32_t, remoteFirebase = 0, localOverride = 1, backendUser = 2);

// The player's group in each test: "ab_key_pack_breakdown_test" and "B". In messages they are one text,
// "ab_key_pack_breakdown_test_B".
class UserCohort : public Trackable {
public:
    using Groups = OrderedMap<std::string, std::string>;

    UserCohort();

    // The server uses these to calculate prices and rewards.
    const Cohorts& OfServer() const { return serverCohorts; }

    CohortSource CurrentCohortSource() const { return source; }
    void SetCohortsSource(CohortSource cohortSource, bool save);
    static void SetCohortOverrides(const Groups& groups);

    Groups ClientCohorts() const;
    // Empty for a test that the player is not in.
    std::string GetTestValue(const std::string& key) const;
    bool IsAnyTestRunning(const std::string& cohortName) const { return !GetTestValue(cohortName).empty(); }

    // The groups that this device decides and the server doesn't know yet. Nothing before the login.
    std::vector<std::string> SendingCohortsArray() const;
    bool HasCohortsToSendToServer() const { return !SendingCohortsArray().empty(); }
    Groups SendingCohort() const;
    void UpdateWithServerCohorts(const Cohorts& cohorts) { serverCohorts = cohorts; }

    static std::optional<std::pair<std::string, std::string>> TryParseCohortFullName(std::string_view text);

private:
    static Groups Parse(std::span<const std::string> cohorts);

    CohortSource source;
    Cohorts serverCohorts;
};

}
