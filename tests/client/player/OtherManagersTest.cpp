/*
 * Checks what a player gets to see of other managers, by asking the server as "veteran". Best
 * takes the first manager of the highscores and then asks for the profile, which gives the tests
 * another player with a gym and fighters. Expected values mostly come from one response and are
 * compared with another, so they hold for whichever manager is on top.
 */
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "support/GameClient.h"

#include <algorithm>

namespace tolvex {
namespace {

struct OtherManagersTest : GameClient {
    OtherManagersTest() { Login("veteran"); }

    ManagerProfileInfoDTO Best() {
        GetHighscoresRequest request;
        request.Type = HighscoreType::TopManagers;
        request.TakeCount = 1;
        const auto list = Ask(Operations::GetHighscoresOp, request).List;
        ManagerProfileInfoRequest profile;
        profile.UserId = list.at(0)->Id;
        // Returns a copy, because the response that holds the record ends with this statement.
        // With no profile, at() throws and the test fails here.
        return *Ask(Operations::ManagerProfileInfoOp, profile).ManagerProfileInfos.at(0);
    }
};

}

TEST_F(OtherManagersTest, FindsAManagerByNameAndShowsTheirGym) {
    const ManagerProfileInfoDTO best = Best();
    EXPECT_GT(best.Trophies, 0);
    EXPECT_FALSE(best.TeamTag.empty());

    ManagerProfileInfoRequest search;
    // Without its last character the name can be found only by a partial match. Others may match
    // as well, so the result is searched for the id.
    search.Query = best.ManagerName.substr(0, best.ManagerName.size() - 1);
    std::vector<std::int64_t> found;
    for (const auto& profile : Ask(Operations::ManagerProfileInfoOp, search).ManagerProfileInfos)
        found.push_back(profile->UserId);
    EXPECT_NE(std::ranges::find(found, best.UserId), found.end());

    GymInfoRequest visit;
    visit.UserId = best.UserId;
    const GymInfoResponse gym = Ask(Operations::GymInfoOp, visit);
    EXPECT_EQ(gym.StorageGymTypeId, best.GymType);
    ASSERT_EQ(std::ssize(gym.Fighters), best.Fighters);
    EXPECT_EQ(std::string(gym.Fighters.at(0)->Association), best.GymName);
}

// Game plans are hidden from other players.
TEST_F(OtherManagersTest, FightersOfOtherPlayersHaveNoPlans) {
    GymInfoRequest visit;
    visit.UserId = Best().UserId;
    FighterFullRequest request;
    // The second id is fixed, and its fighter is known by name below. The answer is read in the
    // order of the ids.
    request.FighterIds = {Ask(Operations::GymInfoOp, visit).Fighters.at(0)->Id, 900005};
    const auto fighters = Ask(Operations::FighterFullOp, request).Fighters;
    ASSERT_EQ(fighters.size(), 2U);
    for (const auto& fighter : fighters) {
        EXPECT_GT(fighter->AdditionalInfo->FighterSkills.size(), 10U);
        EXPECT_TRUE(fighter->AdditionalInfo->FighterTactics.Empty());
    }
    EXPECT_EQ(fighters.at(1)->SimpleInfo->Info->LastName, "Lang");
}

TEST_F(OtherManagersTest, FriendsShowTheirFighters) {
    const auto friends = Ask(Operations::FriendsOp).List;
    ASSERT_GT(friends.size(), 3U);
    FriendsFightersRequest request;
    // Asks for one friend only, so the number of fighters must equal the count in that friend's
    // profile.
    request.UserIds = std::vector{friends.at(0)->UserId};
    EXPECT_EQ(std::ssize(Ask(Operations::FriendsFightersOp, request).Fighters), friends.at(0)->Info->Fighters);
}

}
