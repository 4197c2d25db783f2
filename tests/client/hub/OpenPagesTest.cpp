/*
 * Leaves pages open while the server's day changes and compares them with the same pages opened
 * afresh. A page is reduced to its visible texts and usable buttons. These are read once from the
 * page left open and once after it has been closed and opened again, and any difference means that
 * the page missed something at midnight. The clock moves on by a day with each page, so the order
 * of the pages decides which date each one meets.
 */
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "client/arena/Screens.h"
#include "client/disciplines/Screens.h"
#include "client/events/Screens.h"
#include "client/gladiator/Screens.h"
#include "client/gym/Gym.h"
#include "client/hub/EnteredGame.h"
#include "client/hub/Screens.h"
#include "client/quests/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/seasons/Screens.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/social/challenge/Screens.h"
#include "client/social/chat/Screens.h"
#include "client/social/feed/views/LiveEventNotifier.h"
#include "client/tournaments/Screens.h"
#include "client/training/Screens.h"
#include "shared/messages/Fights.h"
#include "shared/messages/TeamChallenge.h"

#include <algorithm>
#include <set>

namespace tolvex {
namespace {

// A player leaves a page open while a day, a week or a month begins.
struct OpenPagesTest : EnteredGame {
    // Looks at the object and then up through its parents, so that a text deep inside a notice is
    // recognised too. Notices come and go by themselves and would make the two readings differ.
    static bool IsOfNotice(const SceneObject& object) {
        return object.GetComponent<LiveEventNotifier>() || (object.Parent() && IsOfNotice(*object.Parent()));
    }
    // The arrows beside a row depend on how far the player has scrolled it.
    static bool IsOfScrolling(const SceneObject& object) {
        return object.Name() == "minIndicator" || object.Name() == "maxIndicator";
    }
    // The texts on the page, and its active buttons.
    std::multiset<std::string> Contents() {
        // Closes popups first and gives them half a second to go, so that their texts and buttons
        // aren't counted as the page's.
        PopupSystem::Instance().HideAll();
        world->Run(0.5);
        // Repeated entries are kept: a list with three equal rows differs from one with two. The
        // entries are also sorted, which the comparison of two readings needs.
        std::multiset<std::string> all;
        for (const ui::Label* label : world->FindComponents<ui::Label>())
            if (label->Object().ActiveInHierarchy() && label->Alpha() > 0 && !label->Text().empty() &&
                !IsOfNotice(label->Object()) && label->Object().Name() != "since")
                all.insert(label->Object().Name() + ": " + label->Text());
        // A button that can't be pressed is left out, so one that is locked on the old page and
        // usable on the new one shows up as a difference.
        for (const ui::Button* button : world->FindComponents<ui::Button>())
            if (button->Object().ActiveInHierarchy() && button->Interactable() && !IsOfNotice(button->Object()) &&
                !IsOfScrolling(button->Object()))
                all.insert("button " + button->Object().Parent()->Name() + "/" + button->Object().Name());
        return all;
    }
    // Closes all screens before opening, so that the page is built up again instead of being found
    // open.
    std::multiset<std::string> Open(const std::function<void()>& open) {
        PopupSystem::Instance().HideAll();
        ScreensManager::Instance().CloseAllScreens();
        open();
        world->Run(2);
        return Contents();
    }
    void LeaveOpenOverMidnight(const std::string& page, const std::function<void()>& open) {
        // Fixed before the clock moves. Asked again after midnight, it would give the following
        // day.
        const DateTime midnight = ServerDateTime::UtcBeginOfNextDay().DateTime;
        // Moves the clock to the given number of seconds after midnight, or before it if negative.
        // With 7200 seconds left, -10 advances by 7190. One second past midnight, 70 advances by
        // 69.
        const auto until = [&](double seconds) {
            Advance(static_cast<int>(ServerDateTime::LeftUntil(midnight).TotalSeconds() + seconds));
        };
        until(-10);
        Open(open);
        // Jumps to the last second of the day and lets the page run over midnight frame by frame,
        // as it would for a waiting player. The later jump leaves over a minute for changes that
        // come with a delay.
        until(-1);
        world->Run(2);
        until(70);
        // The condition is never met, so this waits for its whole time.
        StepUntil([] { return false; }, 2); // the server's events also need some real time
        // Has to be read before the page is opened anew, which closes the old one.
        const auto left = Contents();
        const auto fresh = Open(open);
        std::string differences;
        // Compares in both directions. A text that changed from 5 to 7 gives two lines: the 5 only
        // when left open, the 7 only when opened anew.
        for (const auto& [all, others, name] :
             {std::tuple(&left, &fresh, "left open"), {&fresh, &left, "opened anew"}}) {
            std::vector<std::string> only;
            std::ranges::set_difference(*all, *others, std::back_inserter(only));
            for (const std::string& one : only)
                differences += std::string("\n  only when ") + name + ": " + one;
        }
        EXPECT_EQ(differences, "") << page << " on " << midnight.ToText();
    }
};

// Each page meets another midnight: the league on 8 June, a Monday, and the official tournament a week later.
TEST_F(OpenPagesTest, ShowTheNewDayAsIfOpenedAnew) {
    Enter("captain");
    // Today's free fight against a boss is over, so another one has a price.
    const FighterPointer own = Gym::Current()->OwnedFighters().front();
    // Fights just the boss whose slot is the weight class of the player's first fighter.
    for (const auto& boss : Ask(Operations::GetTeamChallengeProgressOp).Fighters)
        if (boss->Slot == own->WeightclassID())
            Ask(Operations::FightOp,
                {.FightCategory = FightCategory::TeamChallenge, .FighterId = own->ID(), .OpponentId = boss->Id});
    // The screen is held by reference, which is enough because the constants passed below outlive
    // the call that uses them.
    const auto plain = [](const auto& screen) { return [&screen] { ScreensManager::Instance().Open(screen); }; };
    const auto shop = [](ShopTabsType tab) { return [tab] { ShopBundlesHelper::OpenShopBundleScreens(tab); }; };
    // Each call uses up one midnight. As the seventh meets 8 June, this one meets 2 June and the
    // last one 17 June. Adding, removing or moving a page shifts the dates of those after it.
    LeaveOpenOverMidnight("boss of the team", plain(Screens::Teams_TeamChallenge_TeamChallengeScreen));
    LeaveOpenOverMidnight("daily tasks", plain(Screens::Manager_DailyObjectives));
    LeaveOpenOverMidnight("daily deals", shop(ShopTabsType::DailySpecialDeals));
    LeaveOpenOverMidnight("clothing deals", shop(ShopTabsType::ClothingSpecialDeals));
    LeaveOpenOverMidnight("card store", plain(Screens::Disciplines_DisciplineStoreScreen));
    LeaveOpenOverMidnight("boss of the team, end of the event",
                          plain(Screens::Teams_TeamChallenge_TeamChallengeScreen));
    LeaveOpenOverMidnight("league", plain(Screens::Fight_ArenaFightMode_ArenaLandingScreen));
    LeaveOpenOverMidnight("championship", plain(Screens::Fight_GrandChampion_GrandChampionRegistrationScreen));
    LeaveOpenOverMidnight("gladiator", plain(Screens::Gladiator_GladiatorScreen));
    LeaveOpenOverMidnight("team season", plain(Screens::TeamVsTeam_LandingScreen));
    LeaveOpenOverMidnight("fight pass", plain(Screens::FightPass_FightPassScreen));
    LeaveOpenOverMidnight("events", plain(Screens::GameEvents_GameEventsOverview));
    LeaveOpenOverMidnight("chat", plain(Screens::Social_Chat));
    LeaveOpenOverMidnight("official tournament", plain(Screens::Fight_Tournament_TournamentFighterSlotsScreen));
    LeaveOpenOverMidnight("gift calendar", plain(Screens::WebDailyRewardsScreen));
    LeaveOpenOverMidnight("mental training, which becomes cheaper", plain(Screens::Training_MentalTrainingScreen));
}

}
}
