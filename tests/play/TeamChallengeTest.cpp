/*
 * Plays a team's fights against a shared boss in two running games. The test body drives one game
 * and sends text orders to the other, which carries each out and answers with a string, so that
 * both can be compared. What they compare is mainly the health text on their own screens, not the
 * state of the server. The order counts: the mate enters first, the team must exist before the
 * mate joins it, and the full health must be known before the first fight.
 */
#include "PlayedGame.h"
#include "client/fights/FightManager.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/player/UserTeam.h"
#include "client/social/challenge/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "shared/messages/Operations.h"
#include "support/OtherGame.h"

namespace tolvex {
namespace {

// Two games in one team: damage to a boss appears in the other game without any input.
struct PlayedTeamChallengeTest : PlayedGame {
    // Waits until the team data has arrived, since the id can't be relied on before. A player
    // without a team yields 0.
    std::int64_t Team() {
        EXPECT_TRUE(StepUntil([] { return UserController::UserTeam().IsUserTeamDataLoaded(); }));
        return UserController::UserTeam().TeamID().value_or(0);
    }
    void OpenChallenge() {
        ScreensManager::Instance().Open(Screens::Teams_TeamChallenge_TeamChallengeScreen);
        ASSERT_TRUE(StepUntil([&] { return IsShown("bossName"); }));
    }
    // Takes the first label with this name. Without one the result is an empty text and no
    // failure, so this can be polled while screens change.
    std::string Text(const std::string& name) {
        for (const ui::Label* label : world->FindComponents<ui::Label>())
            if (label->Object().Name() == name) return label->Text();
        return "";
    }
    static std::int32_t Coins() {
        return static_cast<std::int32_t>(UserController::UserEconomy().TeamChallengeCoins().Count);
    }
    // Fights the boss, up to the result with the damage.
    void FightBoss() {
        // Read before the click, because the next screen has to describe the same boss and the two
        // texts are compared there.
        const std::string boss = Text("descriptionLabel");
        Click("fightButton");
        ASSERT_TRUE(StepUntil([&] { return IsShown("selectFighterButton"); }));
        EXPECT_EQ(Text("opponentDescriptionLabel"), boss);
        Photograph("challenge-boss");
        Click("selectFighterButton");
        ASSERT_TRUE(StepUntil([&] { return IsShown("RosterFighterInformation"); }));
        Click("RosterFighterInformation");
        // A fight with a price shows confirmButton first, a free one goes straight to readyButton.
        // Waiting for either keeps this helper usable for the first fight and for later ones.
        ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton") || IsShown("confirmButton"); }));
        if (IsShown("confirmButton")) Click("confirmButton"); // only the first fight of a day is free
        ASSERT_TRUE(StepUntil([&] { return IsShown("readyButton"); }));
        world->Run(0.5);
        Click("readyButton");
        ASSERT_TRUE(StepUntil([&] { return IsShown("fight"); }, 90));
        Click("fight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("exitFight"); }));
        Click("exitFight");
        ASSERT_TRUE(StepUntil([&] { return IsShown("healthLeftLabel"); }));
        world->Run(0.3);
        Click("nameLabel"); // skips the animation of the damage
        EXPECT_EQ(Driver::Find("readyButton")->GetComponent<ui::Area>()->FinalAlpha(), 1);
    }
    // Claims the reward from the result. The count of coins is read before the click, so only a
    // real increase ends the wait; the button has to disappear as well.
    void Collect() {
        world->Run(0.5);
        Click("detailsButton");
        ASSERT_TRUE(StepUntil([&] { return IsShown("claimButton"); }));
        const std::int32_t before = Coins();
        Click("claimButton");
        ASSERT_TRUE(StepUntil([&] { return Coins() > before; }));
        EXPECT_TRUE(StepUntil([&] { return !IsShown("claimButton"); }));
    }
};

OTHER_GAME(PlayedTeamChallengeTest, TheTeamMate) {
    // Four orders are known by name. Any other text is taken as a health value, and the answer is
    // the first different value that the label shows.
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        if (order == "enter") {
            EnterGymAs("veteran-mate");
            return std::to_string(UserController::User()->Id);
        }
        if (order.starts_with("join ")) {
            // The prefix "join " has five characters, so "join 12" leaves "12" as the id.
            TeamsController::Instance().JoinTeam(std::stoll(order.substr(5)), {});
            Team();
            OpenChallenge();
            return Text("healthLabel");
        }
        if (order == "collect") {
            Collect();
            return std::to_string(Coins());
        }
        if (order == "dismissed") {
            EXPECT_TRUE(StepUntil([&] { return IsInGym() && IsShown("okayButton"); }));
            Photograph("challenge-dismissed");
            Click("okayButton");
            // A failed expectation in this game turns the answer into an empty text, which the
            // comparison with "done" in the test then catches.
            return HasFailure() ? "" : "done";
        }
        // Waits without any input.
        EXPECT_TRUE(StepUntil([&] { return Text("healthLabel") != order; }));
        Photograph("challenge-mate");
        return Text("healthLabel");
    });
}

TEST_F(PlayedTeamChallengeTest, TheBossIsDefeatedForBothAndPaysEachOnce) {
    OtherGame mate(server, "PlayedTeamChallengeTest.TheTeamMate");
    const std::string mateId = mate.Tell("enter");
    ASSERT_FALSE(mateId.empty());
    ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
    TeamsController::Instance().CreateTeam(
        TeamData(std::make_shared<TeamDTO>(TeamDTO{.Name = "Night Shift", .Tag = "NSHF", .Description = "Late."})), {});
    // The mate learns the id only through this order. Its answer is the health before any fight,
    // the reference for what follows.
    const std::string full = mate.Tell("join " + std::to_string(Team()));
    ASSERT_NO_FATAL_FAILURE(OpenChallenge());
    EXPECT_EQ(Text("healthLabel"), full);
    Photograph("challenge");

    ASSERT_NO_FATAL_FAILURE(FightBoss());
    Photograph("challenge-result");
    // The old health is itself the order. If it read "500", the mate would wait as long as its
    // label shows "500" and then answer with the new text.
    const std::string left = mate.Tell(full);
    EXPECT_NE(left, full);

    // The player tries again, but is told that a teammate was faster.
    Click("tryAgainButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("confirmButton"); })) << "another fight costs credits";
    Photograph("challenge-price");
    Click("confirmButton");
    // The result of the last fight has a readyButton too, so healthLeftLabel must be gone before
    // the button counts as that of the new fight.
    ASSERT_TRUE(StepUntil([&] { return !IsShown("healthLeftLabel") && IsShown("readyButton"); }));
    world->Run(0.5);
    // Only one Fight request is refused, so the fight against the boss further down goes through
    // again.
    Pull(R"({"path": "Fight", "times": 1, "code": 32281})");
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }, 30));
    Photograph("challenge-too-late");
    Click("okayButton");
    // The health still equals what the mate saw after the first fight, so the refused attempt did
    // no damage.
    ASSERT_TRUE(StepUntil([&] { return IsShown("bossName") && Text("healthLabel") == left; }, 30));
    EXPECT_FALSE(FightManager::Instance().IsInArena()) << "the player left the arena";
    Photograph("challenge-hurt");

    // With a single point of health left, the next fight can finish the boss without depending on
    // high damage.
    Pull(R"({"bossHealth": 1})");
    ASSERT_NO_FATAL_FAILURE(FightBoss());
    Photograph("challenge-beaten");
    Click("readyButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("detailsButton"); }));
    ASSERT_NO_FATAL_FAILURE(Collect());
    Photograph("challenge-rewards");
    EXPECT_GT(std::stoi(mate.Tell("collect")), 0) << "members who didn't fight are paid too";

    // Removed members no longer see the bosses: first on the reward screen, then on the list of bosses.
    const auto dismiss = [&] {
        Ask(Operations::RemoveTeamMemberOp, {.TeamId = Team(), .MemberId = std::stoll(mateId)});
        // This game has to run for a moment so that the request goes out, because it stands still
        // while the mate carries out an order.
        world->Run(0.5);
        EXPECT_EQ(mate.Tell("dismissed"), "done");
    };
    dismiss();
    // Joining opens the list of bosses again, so the second dismissal meets the mate there and not
    // on the reward screen.
    mate.Tell("join " + std::to_string(Team()));
    dismiss();
}

}
}
