/*
 * Plays a gladiator season from registration to the store: building the gladiator, its card, its
 * training, a day's fights, the rankings and the reward. The single test calls the fixture's steps
 * in a fixed order, and later steps rely on what earlier ones left, above all on the gladiator
 * that BuildGladiator creates and Own() returns. Advance moves the clock, and WaitForTurn uses it
 * to get past the next start or end of a season. Several steps lose a response on purpose through
 * Pull and then compare the GladiatorSerum that is left, because a repeated request may be paid
 * only once.
 */
#include "PlayedGame.h"

#include "base/ui/Button.h"
#include "base/ui/ListView.h"
#include "base/ui/Toggle.h"
#include "client/appearance/Screens.h"
#include "client/events/Screens.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/Screens.h"
#include "client/fights/FightScreens.h"
#include "client/gladiator/GladiatorController.h"
#include "client/gladiator/Screens.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/views/VekBundleScreens.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Fights.h"
#include "shared/messages/Operations.h"
#include "shared/rules/GladiatorHelper.h"

namespace tolvex {
namespace {

// A player who has unlocked gladiators.
struct GladiatorTest : PlayedGame {
    // Advances to one day after the next start or end of a season, and opens its page.
    void WaitForTurn() {
        const auto turn = GladiatorController::NextTurn();
        ASSERT_TRUE(turn);
        // For a turn in two hours this is 7200 + 86400 = 93600 seconds. The extra day makes sure
        // that the turn has passed, and StartAgreed then starts the game in the new phase.
        Advance(static_cast<std::int64_t>((*turn - CustomDate::ServerNow()).TotalSeconds()) + 86400);
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        OpenGladiators();
    }
    // Opens the screen directly and waits until the status is known, because the steps that follow
    // read the fighters from the controller.
    void OpenGladiators() {
        ScreensManager::Instance().Open(Screens::Gladiator_GladiatorScreen);
        ASSERT_TRUE(StepUntil([] { return Gladiators().KnowsStatus(); }));
        world->Run(1.5);
    }
    static GladiatorController& Gladiators() { return GladiatorController::Instance(); }
    // Needs at least one gladiator, so it may be called only between BuildGladiator and the
    // gladiator's departure. Whatever is needed after the departure has to be copied before, like
    // the name in the test.
    static const GladiatorFighter& Own() { return Gladiators().GladiatorFighters().front(); }
    bool IsOn(VekScreen_Type screen) const { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }
    void OpenPage(VekScreen_Type page) {
        NavigationBundlesHelper::Open({.kind = InfoBundleType::GLADIATOR,
                                       .fighter = Own().Fighter,
                                       .category = FightCategory::Gladiator,
                                       .firstPage = page});
        ASSERT_TRUE(StepUntil([&] { return IsOn(page); }));
        world->Run(0.7);
    }
    // From the gladiator's page to the arena and back.
    void WatchFight() {
        Click("fightBtn");
        ASSERT_TRUE(StepUntil([&] { return IsShown("timerAndReadyButtonParent") && IsShown("readyButton"); }));
        world->Run(0.7);
        Photograph("gladiator-opponent");
        Click("readyButton");
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Fight_Arena_Versus); }));
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
        EXPECT_TRUE(IsShown("CallButton")) << "this fighter is the player's too";
        Click("exitFight");
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Fight_Arena_Result); }));
        Photograph("gladiator-result");
        // The buttons on three screens share the name readyButton. The wait for each new screen
        // keeps a click from landing on the one before.
        Click("readyButton");
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Fight_Arena_Breakdown); }));
        Click("readyButton");
        // Own().Fights == 1 holds only after the first fight, so this method has to come before
        // any call of Fight().
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Gladiator_GladiatorScreen) && Own().Fights == 1; }));
    }
    // Fights without watching.
    std::int16_t Fight() {
        // Stays empty until the fight is answered; then it is 0 for success or the code of the
        // refusal. If the request for an opponent isn't answered, no fight is requested, the wait
        // below fails and the result is -1.
        std::optional<std::int16_t> end;
        const auto fight = [&](const GetFighterOpponentResponse& found) {
            Ask(Operations::FightOp,
                {.FightCategory = FightCategory::Gladiator,
                 .FighterId = Own().Fighter->ID(),
                 .OpponentId = found.FightOpponent->Id},
                {.settled = {this, [&] { end = 0; }},
                 .failed = {this, [&](std::int16_t code) { end = code; }},
                 .failure = Failure::IsSilent});
        };
        Ask(Operations::GetFighterOpponentOp,
            {.FightCategory = FightCategory::Gladiator, .FighterId = Own().Fighter->ID()}, {this, fight});
        EXPECT_TRUE(StepUntil([&] { return end.has_value(); }));
        return end.value_or(-1);
    }
    // Starts on the gladiator screen of a season without a gladiator and ends there with the fight
    // button.
    void BuildGladiator() {
        ASSERT_TRUE(StepUntil([&] { return IsShown("recruitBtn"); }));
        Click("recruitBtn");
        world->Run(1);
        Photograph("gladiator-idea");
        Click("proceed");
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Recruit_CustomizationScreen); }));
        world->Run(0.7);
        Click("proceed");
        ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Gladiator_GladiatorScreen) && IsShown("fightBtn"); }));
        world->Run(1);
    }
    void LearnCard() {
        OpenPage(Screens::Gladiator_GladiatorSlotsScreen);
        Photograph("gladiator-places");
        Click("learn");
        world->Run(0.7);
        Photograph("gladiator-card");
        const auto isChosen = [](const char* rarity) {
            return Driver::Find(rarity)->GetComponent<ui::Toggle>()->Value();
        };
        Click("epic");
        EXPECT_TRUE(isChosen("epic") && !isChosen("common"));
        Click("common");
        Click("learnButton");
        Click("confirmButton"); // confirms the second question
        ASSERT_TRUE(StepUntil([&] { return IsShown("boostBtn"); }));
        world->Run(0.7);
        Photograph("gladiator-learnt");
    }
    void BoostCard() {
        Click("boostBtn");
        ASSERT_TRUE(StepUntil([&] { return IsShown("boost"); }));
        world->Run(0.7);
        Click("DisciplineStatDisplay");
        const std::int32_t before = Owned(CurrencyType::GladiatorSerum);
        Click("boost");
        ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::GladiatorSerum) < before; }));
        const std::int32_t left = Owned(CurrencyType::GladiatorSerum);
        Click("boost");
        world->Run(0.5);
        EXPECT_EQ(Owned(CurrencyType::GladiatorSerum), left) << "a double click boosts once";
        Press(Key::Escape);
        world->Run(0.5);
    }
    // The response is lost, and the player closes the game.
    void RerollCard() {
        // The amount after exactly one reroll. It is worked out before the first try and compared
        // after the second: with 100 serum and a price of 10, 90 must be left, although the button
        // was pressed twice.
        const std::int32_t left = Owned(CurrencyType::GladiatorSerum) -
                                  GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::Reroll, 1).front().Count;
        // leadsTo names what must appear after the request: okayButton for the notice after a lost
        // response, keepOld for the choice between the old and the new stats.
        const auto reroll = [&](const std::string& leadsTo) {
            Click("rerollBtn");
            ASSERT_TRUE(StepUntil([&] { return IsShown("reroll"); }));
            world->Run(0.7);
            Click("DisciplineStatDisplay");
            Click("reroll");
            ASSERT_TRUE(StepUntil([&] { return IsShown(leadsTo); }));
        };
        Pull(R"({"path": "GameRequest/RerollGladiatorDiscipline", "times": 1, "body": ""})");
        ASSERT_NO_FATAL_FAILURE(reroll("okayButton"));
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
        OpenGladiators();
        OpenPage(Screens::Gladiator_GladiatorSlotsScreen);
        // The same reroll again after the restart. It leads to the choice this time and must cost
        // nothing more, which the comparison with left checks below.
        ASSERT_NO_FATAL_FAILURE(reroll("keepOld"));
        EXPECT_EQ(Driver::Find("newStats")->GetComponent<ui::ListView>()->Count(), 3) << "without the old stat";
        Photograph("gladiator-reroll");
        // Now the answer to the decision is lost as well. The choice has to stay open after the
        // notice, and the next click on keepOld completes it.
        Pull(R"({"path": "GameRequest/ConfirmGladiatorDisciplineReroll", "times": 1, "body": ""})");
        Click("keepOld");
        ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
        Click("okayButton");
        world->Run(0.5);
        ASSERT_TRUE(IsShown("keepOld")) << "the player has paid for this choice";
        Click("keepOld");
        ASSERT_TRUE(StepUntil([&] { return IsShown("reroll"); }));
        EXPECT_EQ(Owned(CurrencyType::GladiatorSerum), left) << "paid once";
        Photograph("gladiator-reroll-kept");

        // Another device replaces the card while the player chooses.
        Click("DisciplineStatDisplay");
        Click("reroll");
        ASSERT_TRUE(StepUntil([&] { return IsShown("keepOld"); }));
        const auto& [slot, card] = *Own().Fighter->Disciplines().begin();
        bool isReplaced = false;
        // Replaces the card through the controller, past the open popup, which still offers the
        // old choice. Keeping the old stats must then end in a notice, and the popup must close:
        // unlike after a lost response, nothing is left to decide.
        Gladiators().AssignGladiatorDiscipline(Own().Fighter->ID(), slot, *card.DisciplineStorageId,
                                               DisciplineRarity::Common, {this, [&](bool) { isReplaced = true; }});
        ASSERT_TRUE(StepUntil([&] { return isReplaced; }));
        Click("keepOld");
        ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
        Photograph("gladiator-reroll-gone");
        Click("okayButton");
        EXPECT_TRUE(StepUntil([&] { return !IsShown("keepOld"); }, 10)) << "there is nothing left to choose";
        world->Run(0.5);
    }
    // The first response is lost, so the player tries again.
    void TryTwice(const std::string& button, const std::string& operation, std::int32_t price) {
        // The request is carried out although its response is lost, so the serum falls by one
        // price after the notice. The second click repeats the request and must not be charged
        // again: with 500 serum and a price of 50, 450 are left after both.
        const std::int32_t left = Owned(CurrencyType::GladiatorSerum);
        Pull(R"({"path": "GameRequest/)" + operation + R"(", "times": 1, "body": ""})");
        Click(button);
        ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
        Click("okayButton");
        EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::GladiatorSerum) == left - price; }, 10));
        Click(button);
        world->Run(1);
        EXPECT_EQ(Owned(CurrencyType::GladiatorSerum), left - price) << operation << " counts once";
    }
    void TrainUntilNothingIsLeft() {
        OpenPage(Screens::Fighter_GladiatorSkills);
        Photograph("gladiator-skills");
        Click("attack"); // the plan depends on these skills
        const auto plan = [] { return Own().Fighter->GetTactic("Gladiator"); };
        const auto firstPlan = plan();
        const std::int32_t price = GladiatorHelper::GetUpgradeCost(GladiatorUpgradeType::Skill, 1).front().Count;
        TryTwice("trainButton", "TrainGladiator", price);
        // Clicks until the rest no longer pays for one more training. With 120 serum and a price
        // of 50, the clicks come at 120 and 70, and the loop ends at 20. A click that costs
        // nothing fails the ASSERT, so the loop can't run forever.
        for (std::int32_t left = Owned(CurrencyType::GladiatorSerum); left >= price;
             left = Owned(CurrencyType::GladiatorSerum)) {
            Click("trainButton");
            ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::GladiatorSerum) < left; }));
        }
        world->Run(0.5);
        // The rest is below the price, so this click has to show the tasks instead of training.
        Click("trainButton");
        world->Run(0.7);
        EXPECT_TRUE(IsShown("tasks")) << "how to get more serum";
        Photograph("gladiator-serum");
        Click("cross");
        ScreensManager::Instance().CurrentBundle()->CenterOnScreenType(Screens::Fighter_Tactics_Tactics);
        EXPECT_TRUE(StepUntil([&] { return plan() != firstPlan; }, 10)) << "the plan follows the skills";
        world->Run(0.7);
        Photograph("gladiator-plan");
    }
};

TEST_F(GladiatorTest, PlaysASeasonFromRegistrationToTheStore) {
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    // Registration belongs to the break between seasons. If a season is on, the test first waits
    // for its end.
    if (GladiatorController::IsSeasonOn()) ASSERT_NO_FATAL_FAILURE(WaitForTurn());
    OpenGladiators();
    Photograph("gladiator-break");
    Click("registrationButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("unregistrationButton"); }));
    Photograph("gladiator-registered");

    ASSERT_NO_FATAL_FAILURE(WaitForTurn());
    Photograph("gladiator-nobody");
    // The player begins twice, because a link leads to the season again.
    Click("recruitBtn");
    Click("proceed");
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://gladiator", Screens::Gladiator_GladiatorScreen));
    ASSERT_NO_FATAL_FAILURE(BuildGladiator());
    Photograph("gladiator-built");
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Recruit_CustomizationScreen); }));
    Click("proceed");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Gladiator_GladiatorScreen); })) << "one gladiator a season";
    ASSERT_NO_FATAL_FAILURE(LearnCard());
    ASSERT_NO_FATAL_FAILURE(BoostCard());
    ASSERT_NO_FATAL_FAILURE(RerollCard());
    ASSERT_NO_FATAL_FAILURE(TrainUntilNothingIsLeft());

    OpenGladiators();
    ASSERT_NO_FATAL_FAILURE(WatchFight());
    // Starts at 1 because WatchFight has used the first fight. With five fights a day, four follow
    // here and the sixth must be refused.
    for (int fight = 1; fight < GladiatorController::FightsADay(); ++fight)
        EXPECT_EQ(Fight(), 0);
    EXPECT_NE(Fight(), 0) << "only five fights a day";
    OpenGladiators();
    EXPECT_TRUE(StepUntil([] { return Own().Fights == GladiatorController::FightsADay(); }));
    Photograph("gladiator-tired");
    ScreensManager::Instance().Open(Screens::Gladiator_GladiatorLeaderboardScreen);
    ASSERT_TRUE(StepUntil([&] { return IsShown("GladiatorLeaderboardElement"); }));
    world->Run(0.5);
    Photograph("gladiator-ranking");
    Click("GladiatorLeaderboardElement");
    EXPECT_TRUE(StepUntil([&] { return IsShown("visitButton"); })) << "the manager is shown";
    Photograph("gladiator-manager");
    Press(Key::Escape);
    EXPECT_TRUE(StepUntil([&] { return !IsShown("visitButton"); })) << "the manager would cover the next pages";

    // Kept for the second look at the ranking, after the season has ended and the gladiator has
    // left.
    const auto season = GladiatorController::gladiatorData();
    PopupSystem::Instance().Show(Popups::GameEventLeaderboard, season);
    ASSERT_TRUE(StepUntil([&] { return Reads(Own().Fighter->GetFullName()); })) << "the player's place is visible";
    Photograph("gladiator-event-ranking");
    Click("rewardsTab");
    world->Run(2);
    Photograph("gladiator-event-places");
    Click("rankingTab");
    world->Run(0.5);
    Click("HighscoreFighterFiller");
    ASSERT_TRUE(StepUntil([&] { return IsOn(Screens::Fighter_Profile); }));
    EXPECT_TRUE(StepUntil([&] { return IsShown("managerName"); }));
    Photograph("gladiator-profile");

    Pull(R"({"fight": {"fighter": )" + std::to_string(Own().Fighter->ID()) + R"(, "wins": true}})");
    Advance(86400);
    EXPECT_EQ(Fight(), 0) << "a new day, new fights";
    // Copied now, because Own() can't be called once the gladiator has left, and the ranking and
    // the history are searched for the name.
    const std::string name = Own().Fighter->GetFullName();
    OpenGladiators();
    EXPECT_TRUE(Reads("New fights in"));
    // Stops one minute before the season ends: with 3 days left, 259200 - 60 = 259140 seconds. No
    // new fights come before the end then, so the page must not promise any.
    Advance(static_cast<std::int64_t>((*GladiatorController::NextTurn() - CustomDate::ServerNow()).TotalSeconds()) -
            60);
    ScreensManager::Instance().OpenMainScreen();
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    OpenGladiators();
    EXPECT_FALSE(Reads("New fights in")) << "the season ends in a minute";
    Photograph("gladiator-last-minute");
    const std::int32_t tokens = Owned(CurrencyType::TokensOfGlory);
    // The turn is about 60 seconds away, so the clock moves by about 86460 seconds, to the day
    // after the end of the season.
    ASSERT_NO_FATAL_FAILURE(WaitForTurn());
    ASSERT_TRUE(StepUntil([&] { return IsShown("claim"); }));
    Photograph("gladiator-reward");
    Click("claim");
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::TokensOfGlory) > tokens; }));
    world->Run(1);
    Click("okayButton");
    world->Run(1);
    Photograph("gladiator-leaves");
    world->Run(1.5); // the screen must stay open
    Click("next");
    ASSERT_TRUE(StepUntil([&] { return Gladiators().GladiatorFighters().empty(); })) << "the gladiator has left";

    // Another device may still offer the reward, in a popup that closes only when it is collected.
    PopupSystem::Instance().Show(Popups::GladiatorEventRewardPopup,
                                 Delegate<>([] { Gladiators().ClaimGladiatorReward({}); }));
    world->Run(0.5);
    // The reward has been collected already, so this claim brings a notice; the popup has to close
    // all the same.
    Click("claim");
    ASSERT_TRUE(StepUntil([&] { return IsShown("okayButton"); }));
    world->Run(0.5);
    Click("okayButton");
    ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); }));

    PopupSystem::Instance().Show(Popups::GameEventLeaderboard, season);
    // Grows by four with each step, and the remainder brings it back to the top: a list of 10 rows
    // goes to 0, 4, 8, 2 and 6. Each list found is scrolled by its own length, and an empty one is
    // left out, because a remainder by 0 is undefined.
    int place = 0;
    EXPECT_TRUE(StepUntil([&] { // scrolls through the ranking
        for (ui::ListView* list : world->FindComponents<ui::ListView>())
            if (list->Count() > 0) list->GoTo(place % list->Count());
        place += 4;
        return Reads(name);
    })) << "the ranking still names the gladiator";
    Photograph("gladiator-last-ranking");
    Press(Key::Escape);

    ScreensManager::Instance().Open(Screens::Gladiator_GladiatorHistoryScreen);
    ASSERT_TRUE(StepUntil([&] { return Reads(name); }));
    Photograph("gladiator-history");
    ScreensManager::Instance().Open(Screens::Gladiator_GladiatorStoreScreen);
    world->Run(1);
    Photograph("gladiator-store");
    const std::int32_t rich = Owned(CurrencyType::TokensOfGlory);
    Click("GladiatorStoreItem");
    world->Run(0.5);
    EXPECT_TRUE(Reads("Gives a tired fighter new strength at once."));
    Photograph("gladiator-purchase");
    Click("yes");
    // The payment and the count of purchases may arrive at different times, so each is awaited by
    // itself.
    EXPECT_TRUE(StepUntil([&] { return Owned(CurrencyType::TokensOfGlory) < rich; }));
    EXPECT_TRUE(StepUntil([&] { return Gladiators().GetStoreItemPurchaseCount(1) == 1; }));
}

}
}
