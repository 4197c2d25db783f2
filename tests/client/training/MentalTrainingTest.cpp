/*
 * Runs the mental training controller against a server: loading ability levels, buying focus
 * points, upgrading and resetting. The fixture logs in and receives the login batch, which fills
 * the gym with the fighters that the tests pick from. Callbacks write their name and result into
 * one shared text, and the tests step the game until that text has the expected content.
 * ApplyChanges has to follow before balances or levels are compared.
 */
#include "client/player/GameMoments.h"
#include "client/screens/PopupSystem.h"
#include "client/training/MentalTrainingController.h"
#include "client/widgets/GenericRewardPopup.h"

#include "client/gym/Gym.h"
#include "client/player/UserData.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "support/GameClient.h"

#include <algorithm>
#include <gmock/gmock.h>

namespace tolvex {
namespace {

struct MentalTrainingTest : GameClient {
    std::vector<std::int64_t> fighters;
    std::string heard;

    MentalTrainingTest() {
        Login("veteran");
        LoginBatchReceived(Ask(Operations::LoginBatchOp));
        for (const auto& [id, fighter] : Gym::Current()->AllFighters())
            fighters.push_back(id);
    }
    // A success of "a" adds "a+ " and a failure "a- ", so one text shows which callbacks came and
    // how they ended.
    Delegate<bool> Hear(const std::string& name) {
        return {this, [this, name](bool success) { heard += name + (success ? "+ " : "- "); }};
    }
    // Compares the whole text, including the space at its end. An earlier answer that wasn't
    // cleared, or one too many, makes the wait fail.
    void WaitFor(const std::string& end) {
        EXPECT_TRUE(StepUntil([&] { return heard == end; }, 20)) << heard;
        ApplyChanges();
    }
    static std::int32_t FocusPoints() { return UserController::UserEconomy().QiPoints().Count; }
};

TEST_F(MentalTrainingTest, TwoRequestsForOneFighterAreMerged) {
    const std::int64_t stranger = 1;
    MentalTrainingController::RequestFighterAbilities(std::vector{fighters[0], fighters[1]}, Hear("a"));
    // The second fighter is in all three requests, and nothing is stepped between them, so they
    // overlap.
    MentalTrainingController::RequestFighterAbilities(std::vector{fighters[1], fighters[2]}, Hear("b"));
    MentalTrainingController::RequestFighterAbilities(std::vector{fighters[1], stranger}, Hear("c"));
    // Three answers of three characters make 9. Their order isn't fixed, so each is searched for
    // by itself.
    EXPECT_TRUE(StepUntil([&] { return heard.size() == 9; }));
    EXPECT_THAT(heard, testing::HasSubstr("a+"));
    EXPECT_THAT(heard, testing::HasSubstr("b+"));
    // One unknown fighter fails the whole request, although the other one is known.
    EXPECT_THAT(heard, testing::HasSubstr("c-")) << "the server doesn't know this fighter";
}

TEST_F(MentalTrainingTest, LoadsTheLevelsThatAnotherDeviceHasRaised) {
    const std::vector fighter{fighters[0]};
    constexpr std::int32_t ability = 1;
    MentalTrainingController::RequestFighterAbilities(fighter, Hear("first"));
    WaitFor("first+ ");
    const std::int32_t before = *MentalTrainingController::GetAbilityLevel(fighter[0], ability);
    Ask(Operations::BuyFocusPointOp);
    Ask(Operations::UpgradeFighterAbilityOp, {.AbilityID = ability, .FighterId = fighter[0]}); // not by the controller
    // WaitFor compares the whole text, so "first+ " has to go before the next answer.
    heard.clear();
    MentalTrainingController::RequestFighterAbilities(fighter, Hear("again"));
    WaitFor("again+ ");
    // The level is optional, and an empty one would not equal the number, so this also proves that
    // a level was loaded.
    EXPECT_EQ(MentalTrainingController::GetAbilityLevel(fighter[0], ability), before + 1);
}

TEST_F(MentalTrainingTest, LevelsCostPointsAndCanBeRefunded) {
    // The lowest-level fighter who may reset their mental training.
    const auto levelOf = [](std::int64_t id) { return Gym::Current()->GetFighter(id)->Level(); };
    std::erase_if(fighters, [&](std::int64_t id) {
        return levelOf(id) < ConfigHelper::Get(ConfigTypes::min_fighter_level_to_show_mental_reset);
    });
    // Needs at least one fighter left after the filter, because the minimum of an empty range is
    // undefined.
    const std::int64_t fighter = std::ranges::min(fighters, {}, levelOf);
    constexpr std::int32_t ability = 1;
    MentalTrainingController::RequestFighterAbilities(std::vector{fighter}, Hear("load"));
    MentalTrainingController::BuyFocusPoint(Hear("buy"));
    // Buying shows its reward in a popup, and "buy" is only answered once that is closed.
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
    PopupSystem::Instance().HidePopup<GenericRewardPopup>(); // continues after the reward was shown
    // "load+ " has 6 characters and "buy+ " has 5, which makes 11 when both have succeeded.
    EXPECT_TRUE(StepUntil([&] { return heard.size() == 11; }));
    ApplyChanges();
    // This is the balance after the purchase and before the first upgrade, from which the cost is
    // counted below.
    const std::int32_t points = FocusPoints();
    EXPECT_GE(points, 25);
    EXPECT_EQ(MentalTrainingController::GetAvailableFocusPointsPurchases(), 2);
    EXPECT_TRUE(MentalTrainingController::CheckNotification(*Gym::Current()->GetFighter(fighter)));

    // Only a fully upgraded ability can be reset.
    const std::uint8_t level = Gym::Current()->GetFighter(fighter)->Level();
    const std::int32_t cap = MentalTrainingController::GetAbilityMaxedCap(level, ability, false);
    // Climbs one level per round and checks both places that hold it, the controller and the
    // fighter. With a cap of 3, the reset would be offered at 3 but not at 1 or 2.
    for (std::int32_t reached = 1; reached <= cap; ++reached) {
        heard.clear();
        MentalTrainingController::UpgradeFighterAbility(ability, fighter, Hear("up"));
        WaitFor("up+ ");
        const FighterInfo& trained = *Gym::Current()->GetFighter(fighter);
        EXPECT_EQ(MentalTrainingController::GetAbilityLevel(fighter, ability), reached);
        EXPECT_EQ(trained.FighterAbilities().front()->LevelId, reached);
        EXPECT_EQ(MentalTrainingController::IsFighterHasMentalTrainingReset(
                      fighter, level, trained.fighterSimpleDTO()->FreeFighterMentalResetExpireDate),
                  reached == cap);
    }
    const std::int32_t spent = points - FocusPoints();
    EXPECT_GT(spent, 0);

    // 0 means that no answer has come yet. The callback writes to this local variable, so the test
    // waits for it before going on.
    std::int32_t refund = 0;
    MentalTrainingController::ResetFighterMentalTrainingPoints(
        fighter,
        {this,
         [&](const CurrencyDataCollection& items) { refund = items.GetCurrencyData(CurrencyType::QiPoints)->Count(); }},
        {});
    EXPECT_TRUE(StepUntil([&] { return refund != 0; }));
    ApplyChanges();
    // The reset gives back exactly what the upgrades cost, which brings the balance to its old
    // value and the level to 0.
    EXPECT_EQ(refund, spent);
    EXPECT_EQ(FocusPoints(), points);
    EXPECT_EQ(MentalTrainingController::GetAbilityLevel(fighter, ability), 0);
}

}
}
