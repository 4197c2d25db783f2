/*
 * Tests the bar with the title, the back button, the cross and the countdown. Each test starts
 * with First below Second, and `bar` belongs to Second; OpenAnother puts Third with its own bar on
 * top. The outcome is read from the current screen and from `told`, where Tell's callback adds
 * "ready " or "time ". Time passes through world.Run, and a pause of 0.6 seconds separates presses
 * that should both count.
 */
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensFixture.h"

#include "base/core/CustomDate.h"
#include "base/ui/Label.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/DialogueService.h"
#include "client/screens/OverlayHandler.h"
#include "client/startup/GameManager.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {
namespace {

bool fightIsShown = false;
STAND_IN_FOR(MayLeaveScreen, [] { return !fightIsShown; });

struct TitleWithCrossTest : ScreensTest {
    TitleWithCross* bar = nullptr;
    std::string told;

    TitleWithCrossTest() {
        Open(First);
        Open(Second);
        Screens().CurrentScreen()->ChangeCrossPanelTitle("Friends");
        bar = Screens().CurrentTitleWithCross();
        world.Step(Frame);
    }

    // Each call opens Third anew on top of the stack, so the returned bar is good only until that
    // page is closed.
    static TitleWithCross& OpenAnother() { return Open(Third).BundleScreens()->GetOrCreateTitleWithCross(); }
    TitleWithCross::TimeEndCallback Tell() {
        return {&Screens(), [this](bool ready) { told += ready ? "ready " : "time "; }};
    }
};

TEST_F(TitleWithCrossTest, ADoublePressGoesBackOnce) {
    OpenAnother().OnBackButton();
    // This is the bar of another screen, yet the press is ignored: the pause after going back
    // holds across bars. Otherwise one double press would close Third and then Second.
    bar->OnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    world.Run(0.6);
    bar->CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
}

TEST_F(TitleWithCrossTest, WorksLikeTheBackKey) {
    SceneObject::Make("game")->AddComponent<GameManager>();
    const auto pressBack = [this] {
        // Waits first, so that the previous press can't swallow this one. The step between press
        // and release lets a frame see the key down.
        world.Run(0.6);
        Devices().Press(Key::Escape);
        world.Step(Frame);
        Devices().Release(Key::Escape);
        world.Run(0.1);
    };
    // One press deals with one layer: the popup goes first, then the dialogue, and only then the
    // screen.
    Popups().ShowMessagePopup("Ready?");
    pressBack();
    EXPECT_FALSE(Popups().IsShowingPopup());
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    OverlayHandler::Setup();
    Service::RegisterService<IDialogueService>().ServiceClass<DialogueService>().Register();
    auto& dialogues = Service::Get<IDialogueService>();
    // A dialogue that can't be hidden by a tap holds the key back and stays.
    dialogues.Show({.text = "Read this.", .blockOtherActions = true, .canHideOnTap = false});
    pressBack();
    EXPECT_TRUE(dialogues.IsActiveDialog());
    // With canHideOnTap left at its default the key does close the dialogue, and the screen below
    // it is untouched by that press.
    dialogues.Show({.text = "And this.", .blockOtherActions = true});
    pressBack();
    EXPECT_FALSE(dialogues.IsActiveDialog());
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    pressBack();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
    Screens().CurrentScreen()->ChangeCrossPanelTitle("Chat");
    pressBack();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
}

TEST_F(TitleWithCrossTest, AsksBeforeLeaving) {
    Delegate<> letGo;
    // The check receives the way onwards as a delegate, and the screen stays until that is called.
    bar->SetCanToGoBackCheck({bar, [&](const Delegate<>& goOn) { letGo = goOn; }});
    bar->OnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    letGo();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
}

TEST_F(TitleWithCrossTest, AsksAboutEveryUnfinishedScreen) {
    auto& below = dynamic_cast<TestScreen&>(*Screens().PreviousScreen());
    auto& middle = dynamic_cast<TestScreen&>(*Screens().CurrentScreen());
    TitleWithCross& other = OpenAnother();
    auto& top = dynamic_cast<TestScreen&>(*Screens().CurrentScreen());
    // All three have something unfinished, but the back button asks only the top one, so
    // top.leave() alone is enough to close Third.
    below.isUnfinished = middle.isUnfinished = top.isUnfinished = true;
    other.OnBackButton();
    top.leave();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "back closes only the top screen";

    // The cross leaves every screen, so it asks from the top down. The question to `below` comes
    // only after `middle` has agreed, and nothing closes until the last answer, so a refusal
    // halfway would keep both pages.
    bar->OnCrossClose();
    EXPECT_FALSE(below.leave) << "one question at a time";
    middle.leave();
    ASSERT_TRUE(below.leave);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    below.leave();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
}

TEST_F(TitleWithCrossTest, LeadsToTheMainScreen) {
    // The cover lasts as long as this handle, and the cross does nothing until it is reset.
    auto cover = Popups().CoverWithLoading();
    bar->OnCrossClose();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "not while the game is loading";
    cover.reset();
    bar->OnCrossClose();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
    // First and Second are gone from the stack, not just covered by the main screen.
    EXPECT_EQ(Screens().StackedBundles(), 1U);
    EXPECT_EQ(Screens().CurrentTitleWithCross(), nullptr);
}

TEST_F(TitleWithCrossTest, TheBackKeyWorksWhileTheBackButtonIsInSight) {
    TitleWithCross& top = OpenAnother();
    const auto plansLock = CustomDate::ServerNow() + TimeSpan::FromHours(1);
    // A running countdown normally bars the way back, and allowsGoingBack lifts that. The next
    // test leaves it out and stays on its screen.
    top.SetTimerActionMode(plansLock, "Fight in ", {}, {}, {.allowsGoingBack = true, .allowReadyButton = true});
    top.CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the fight is still far away";
    // Without this pause the next press would be ignored as part of a double press, and the check
    // would pass whether or not the buttons were hidden.
    world.Run(0.6);
    bar->SetBackButtonVisible(false);
    bar->SetCrossButtonVisible(false);
    bar->CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the screen shows no way out";
}

TEST_F(TitleWithCrossTest, CountsDownToAFight) {
    bar->SetTimerActionMode(CustomDate::ServerNow() + TimeSpan::FromSeconds(10), "Fight in ", Tell(), {},
                            {.allowReadyButton = true});
    // Setting the title must not end the countdown or bring the way back with it.
    Screens().CurrentScreen()->ChangeCrossPanelTitle(""); // as each page with tabs does when it appears
    bar->CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the player can't go back now";
    bar->InterruptTimer();
    // The second call must not tell the callback again. The 12 seconds that follow go past the end
    // at 10, which must stay silent too, since the timer was interrupted.
    bar->InterruptTimer();
    world.Run(12);
    EXPECT_EQ(told, "ready ");
    // The end already lies 10 seconds in the past, so the callback is due at once. An open popup
    // holds it back, and it is told once the popup is hidden.
    bar->SetTimerActionMode(CustomDate::ServerNow() - TimeSpan::FromSeconds(10), "Fight in ", Tell(), {},
                            {.makeCountdownAction = true});
    Popups().ShowMessagePopup("Buy it?");
    world.Run(0.5);
    EXPECT_EQ(told, "ready ") << "the fight would close the question";
    Popups().HideMessagePopup();
    world.Run(0.5);
    EXPECT_EQ(told, "ready time ") << "the time is already over";
    bar->SetTimerActionMode(CustomDate::ServerNow() + TimeSpan::FromHours(25.1), "Plan locks in ", Tell(), {});
    world.Run(0.1);
    // 25.1 hours are 90360 seconds, but the label reads like 90000: the 6 minutes beyond the full
    // hours are not shown.
    EXPECT_EQ(bar->Object().GetComponentInChildren<RealtimeTimer>()->GetComponent<ui::Label>()->Text(),
              "Plan locks in " + Util::IntToTimeString(25 * 3600, 2));
}

TEST_F(TitleWithCrossTest, CountsDownWhileAnotherScreenCoversIt) {
    const auto start = [this] {
        bar->SetTimerActionMode(CustomDate::ServerNow() + TimeSpan::FromSeconds(10), "Fight in ", Tell(), {},
                                {.allowReadyButton = true});
    };
    const auto mayBegin = [](TitleWithCross& shown) {
        // The button may exist in a hidden branch, so what counts is whether it and all its
        // parents are active.
        return shown.Object().FindDeepChild("readyButton")->ActiveInHierarchy();
    };
    start();
    TitleWithCross& other = OpenAnother();
    EXPECT_FALSE(mayBegin(other));
    world.Run(3);
    other.OnBackButton();
    EXPECT_TRUE(mayBegin(*bar));
    OpenAnother();
    // 3 and 8 seconds make 11, which is past the end at 10. The countdown runs on under Third, and
    // when it ends Third is closed so that Second is in front.
    world.Run(8);
    EXPECT_EQ(told, "time ");
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the other screen would cover the fight";

    start();
    OpenAnother();
    fightIsShown = true;
    // The time is over after 10 of these 12 seconds, but while MayLeaveScreen says no the callback
    // waits. It isn't lost: `told` gets its second "time " within a second of the flag being
    // cleared.
    world.Run(12);
    EXPECT_EQ(told, "time ");
    fightIsShown = false;
    world.Run(1);
    EXPECT_EQ(told, "time time ");
}

}
}
