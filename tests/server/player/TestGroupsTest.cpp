/*
 * Checks how a manager's test groups are given out, changed by a device and restored. SetUp
 * remembers the groups that a new manager gets, and With derives the expected list from them by
 * swapping the group of the ad test. The lists are compared without regard to order.
 */
#include "server/player/Account.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "support/StoredWorld.h"

#include <gmock/gmock.h>

namespace tolvex::server {
namespace {

using testing::UnorderedElementsAreArray;

struct TestGroupsTest : StoredWorld {
    std::int64_t manager = 0;
    std::vector<std::string> given;

    void SetUp() override {
        Open();
        manager = AddManager("guest");
        given = Groups();
        // A new manager starts with several groups, so a change to one can be told apart from the
        // loss of the others.
        ASSERT_GE(given.size(), 4U);
    }
    std::vector<std::string> Groups() { return Ask(manager, Operations::UserInfoOp, {}).Cohorts; }
    // The given groups, with `others` in place of the one for the ad test.
    std::vector<std::string> With(const std::vector<std::string>& others) const {
        std::vector<std::string> groups = given;
        std::erase(groups, "ab_ad_perk_test_B");
        groups.insert(groups.end(), others.begin(), others.end());
        return groups;
    }
};

TEST_F(TestGroupsTest, ADeviceChangesOnlyTheTestsItNames) {
    const std::vector<std::string> chosen{"ab_ad_perk_test_C", "ab_promo_3"};
    std::vector<std::string> wanted = chosen;
    wanted.emplace_back("economy_generous"); // only the operator gives larger rewards
    EXPECT_THAT(Ask(manager, Operations::SetCohortsOp, {.Cohorts = wanted}).Cohorts,
                UnorderedElementsAreArray(With(chosen)));
    // Asking again shows that the choice was stored and not just echoed in the answer.
    EXPECT_THAT(Groups(), UnorderedElementsAreArray(With(chosen)));
    Ask(manager, Operations::SetCohortsOp, {});
    EXPECT_THAT(Groups(), UnorderedElementsAreArray(given)) << "an empty list resets them";
}

TEST_F(TestGroupsTest, AnOlderAccountGetsItsMissingGroupsBack) {
    const std::vector<std::string> left{"ab_ad_perk_test_C"};
    Transact([&](Transaction& tx) {
        auto& account = tx.PlayerOf(manager).Get<AccountState>();
        // Leaves one chosen group and no record of those given, as in an account from before that
        // record existed. The missing groups must return, but the chosen one must not give way to
        // the usual one of its test.
        account.GivenCohorts.clear();
        account.Cohorts = left;
    });
    EXPECT_THAT(Groups(), UnorderedElementsAreArray(With(left)));
}

}
}
