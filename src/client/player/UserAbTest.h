#pragma once

#include "shared/enums/ConfigTypes.h"
#include "shared/enums/StorageKeyType.h"

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// A feature that only some groups of players have. A player takes part when their cohorts contain a group for it.
class UserAbTest {
public:
    std::string_view suffix;
    std::optional<ConfigTypes> ConfigType;         // a setting that must be on as well
    bool IsEcpmTest = false;                       // only for players whose advertisements earn a certain amount
    bool UsesEcpmCohortStorage = false;            // that revenue selects the variant, not the group
    bool DeactivateOnPurchasingAny = true;         // a purchase ends the test: ad revenue doesn't matter for paying
                                                   // players
    std::vector<StorageKeyType> CohortStorageKeys; // the tables that its variants change

    std::string Name() const;
    // The player's group, or empty.
    std::string GetTestValue() const;
    bool IsAnyRunning() const { return !GetTestValue().empty(); }

    // Whether the player has the feature.
    bool IsActive() const;
    bool IsEcpmFeatureActive() const;

    // The player's variant of the static data in this test; empty for none.
    std::string GetCohortNameToApply() const;

private:
    std::string GetEcpmCohortSendValue() const;
    bool ShouldDeactivateForPurchases() const;
};

}
