/*
 * Checks that requests for locked features are refused until the player has the unlock, and that a
 * login grants unlocks which a finished chapter should have given. The fixture provides money,
 * tickets and fighters in advance, so a refusal comes from the missing unlock and not from missing
 * means. The unlocks are changed between two otherwise equal requests.
 */
#include "server/fighters/Roster.h"
#include "server/player/Account.h"
#include "server/player/Wallet.h"
#include "server/quests/QuestBook.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Gym.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Teams.h"
#include "shared/messages/Tournaments.h"
#include "support/StoredWorld.h"

#include <functional>

namespace tolvex::server {
namespace {

struct FeaturesTest : StoredWorld {
    std::int64_t manager = 0, fighter = 0, other = 0;

    FeaturesTest() {
        Open();
        manager = AddManager("newcomer");
        Transact([&](Transaction& tx) {
            Player& player = tx.PlayerOf(manager);
            // The fight club and the official tournament each get a fighter of their own, so that
            // joining one can't get in the way of the other.
            fighter = Roster::AddFighter(player, 6, 900).Id;
            other = Roster::AddFighter(player, 7, 900).Id;
            Wallet::Give(player, {{CurrencyType::Prestige, 10000},
                                  {CurrencyType::Cash, 1000000},
                                  {CurrencyType::TournamentTicket, 1},
                                  {CurrencyType::DisciplineCommonKnowledgeScrolls, 1}});
        });
    }
};

// The game hides them, but another client may ask.
TEST_F(FeaturesTest, TheServerRefusesWhatTheStoryHasNotUnlocked) {
    const auto buyGym = [&](std::uint8_t gym) { Ask(manager, Operations::BuyGymOp, {.StorageGymTypeId = gym}); };
    const auto join = [&](FightCategory category) {
        Ask(manager, Operations::JoinTournamentOp,
            JoinTournamentRequest::For({category == FightCategory::FightClub ? fighter : other}, category,
                                       TournamentTierType::Small, false));
    };
    // The order matters: the requests run from top to bottom on the same manager, and the gyms are
    // bought from the lowest to the highest.
    const std::pair<Unlocks, std::function<void()>> requests[]{
        {Unlocks::GymT2, [&] { buyGym(3); }},
        {Unlocks::GymT3, [&] { buyGym(5); }},
        {Unlocks::GymT4, [&] { buyGym(6); }},
        {Unlocks::FightClub, [&] { join(FightCategory::FightClub); }},
        {Unlocks::Tournaments, [&] { join(FightCategory::OfficialTournament); }},
        {Unlocks::Talents, [&] { Ask(manager, Operations::UnlockTalentOp, {.Rarity = TalentType::common}); }},
        {Unlocks::Disciplines, [&] { Ask(manager, Operations::DisciplinePullOp, {.Rarity = 1}); }},
        {Unlocks::Teams,
         [&] { Ask(manager, Operations::CreateTeamOp, {.Name = "Anvils", .Tag = "ANV", .Description = "Iron"}); }},
    };
    for (const auto& [feature, ask] : requests) {
        // The same request is sent twice with nothing but the unlock in between. A different
        // exception than Refusal fails the test, and so does a request that lacks something else.
        EXPECT_THROW(ask(), Refusal) << Enumeration::Name(feature);
        Unlock(manager, {feature});
        EXPECT_NO_THROW(ask()) << Enumeration::Name(feature);
    }
}

// Earlier versions opened the teams one chapter later.
TEST_F(FeaturesTest, AFeatureOfAFinishedChapterOpensAtTheNextLogin) {
    constexpr std::int16_t chapter = 400;
    const auto hasTeams = [&] {
        return Transact([&](Transaction& tx) { return Features::Has(tx.PlayerOf(manager), Unlocks::Teams); });
    };
    // This login shows that the teams don't open by themselves, so the later change must come from
    // the chapter.
    Ask(manager, Operations::LoginBatchOp, {});
    EXPECT_FALSE(hasTeams());
    Transact([&](Transaction& tx) {
        // Writes the finished quest directly, which leaves the feature locked, as in a store where
        // the chapter was rewarded before it opened the teams.
        QuestBook(tx.PlayerOf(manager)).Write({.QuestStatus = QuestStatus::Rewarded, .StorageQuestId = chapter});
    });
    Ask(manager, Operations::LoginBatchOp, {});
    EXPECT_TRUE(hasTeams());
}

}
}
