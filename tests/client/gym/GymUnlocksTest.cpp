/*
 * Raises a player's prestige in steps and checks which popup answers. Below the next tier's
 * requirement a progress popup appears and closes by itself; at the requirement another one
 * announces the opened gyms. GymUnlocks has to follow the player before the first change, and its
 * functions that list tiers are then asked about the same totals.
 */
#include "client/gym/GymUnlocks.h"

#include "base/engine/Application.h"
#include "base/ui/Label.h"
#include "client/gym/GymOffer.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/social/highscores/Screens.h"
#include "shared/messages/Items.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "support/GameClient.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <tuple>

namespace tolvex {
namespace {

struct GymUnlocksTest : GameClient {
    // False also when no popup is showing, as the name is read only from one that is.
    static bool IsShown(const std::string& popup) {
        const PopupPanel* const shown = PopupSystem::Instance().CurrentShowingPopup();
        return shown && shown->Object().Name() == popup;
    }
    // The count is a new total, not an increase: the test goes from required - 2 to required - 1
    // and still expects to be below the tier.
    void BecomePopular(std::int32_t popularity) {
        UserController::UserEconomy().UpdateCountableItem(
            std::array{CountableItemDTO{.BaseItemId = 1002, .Count = popularity}});
    }
};

TEST_F(GymUnlocksTest, ShowsTheProgressToTheNextGymAndWhenItOpens) {
    Login("newcomer");
    UserController::User()->OnboardCompletionTime = DateTime(1);
    OverlayHandler::Setup();
    ScreensManager::Instance().Open(Screens::Manager_HighScore_Index);
    world->Run(0.5);
    const std::int32_t start = UserController::UserEconomy().Prestige().Count;
    const auto next = GymUnlocks::GetFirstGymTierToUnlock(start);
    ASSERT_TRUE(next);
    const std::int32_t required = Storage::GetGrid<GymTypeGSI>()->Get(*next)->GymTierGRSI()->RequiredPrestigeToUnlock;

    GymUnlocks unlocks;
    unlocks.Follow();
    // The page's content remains visible.
    for (const auto& [screen, place, popularity] : {std::tuple(Vector2{1024, 768}, "overTitle", required - 2),
                                                    std::tuple(Vector2{1920, 1080}, "besideTitle", required - 1)}) {
        // The screen's size is set before the popup appears, as it decides the notice's place:
        // over the title at 4:3, beside it at 16:9.
        Application::Get().SetScreen(screen);
        BecomePopular(popularity);
        EXPECT_TRUE(IsShown("GymUnlockProgressPopup"));
        const auto* const notice = PopupSystem::Instance().CurrentShowingPopup()->Object().FindDeepChild("notice");
        EXPECT_EQ(notice->Parent()->Name(), place);
        ScreensManager::Instance().Open(Screens::Main);
        world->Run(0.1);
        EXPECT_EQ(notice->Parent()->Name(), "belowBars") << "it makes room for another page, too";
        ScreensManager::Instance().OpenPreviousBundleScreen();
        world->Run(4);
        EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup()) << "the popup closes by itself";
    }

    BecomePopular(required);
    world->Run(4);
    EXPECT_TRUE(IsShown("GymsUnlockedPopup"));
    // Counts from one below the requirement, so the tier that has just been reached is included
    // and comes first.
    const auto opened = GymUnlocks::GetAllGymTiersUnlocked(required - 1);
    EXPECT_EQ(opened.front(), *next);
    PopupSystem::Instance().CurrentShowingPopup()->Hide();
    world->Run(0.5);
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());

    constexpr std::uint8_t neverSold = 4;
    BecomePopular(GymOffer(neverSold).TierRow()->RequiredPrestigeToUnlock);
    // Starts at the old total, so the list holds what the second rise opened; the gym that isn't
    // sold is left out although its requirement is met.
    const auto later = GymUnlocks::GetAllGymTiersUnlocked(required);
    EXPECT_FALSE(later.empty());
    EXPECT_EQ(std::ranges::count(later, neverSold), 0);
}

}
}
