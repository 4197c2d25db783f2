#include "client/screens/views/TitleWithCross.h"
#include "client/screens/NavigationPanelHelper.h"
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

struct TitleWithCrossTest : ScreensTest {
    TitleWithCross* bar = nullptr;
    std::string told;

    TitleWithCrossTest() {
        Open(First);
        Open(Second);
        NavigationPanelHelper::ChangeCrossPanelTitle("Friends");
        bar = &Screens().GetOrCreateTitleWithCross();
        world.Step(Frame);
    }
};

TEST_F(TitleWithCrossTest, ADoublePressGoesBackOnce) {
    Open(Third);
    bar->OnBackButton();
    bar->OnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    world.Run(0.6);
    bar->CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
}

TEST_F(TitleWithCrossTest, WorksLikeTheBackKey) {
    SceneObject::Make("game")->AddComponent<GameManager>();
    const auto pressBack = [this] {
        world.Run(0.6);
        Devices().Press(Key::Escape);
        world.Step(Frame);
        Devices().Release(Key::Escape);
        world.Run(0.1);
    };
    Popups().ShowMessagePopup("Ready?");
    pressBack();
    EXPECT_FALSE(Popups().IsShowingPopup());
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    OverlayHandler::Setup();
    Service::RegisterService<IDialogueService>().ServiceClass<DialogueService>().Register();
    auto& dialogues = Service::Get<IDialogueService>();
    dialogues.Show({.text = "Read this.", .blockOtherActions = true, .canHideOnTap = false});
    pressBack();
    EXPECT_TRUE(dialogues.IsActiveDialog());
    dialogues.Show({.text = "And this.", .blockOtherActions = true});
    pressBack();
    EXPECT_FALSE(dialogues.IsActiveDialog());
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    pressBack();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
    bar->SetBackButton();
    pressBack();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
}

TEST_F(TitleWithCrossTest, AsksBeforeLeaving) {
    Delegate<> letGo;
    bar->SetCanToGoBackCheck({bar, [&](const Delegate<>& goOn) { letGo = goOn; }});
    bar->OnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));
    letGo();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First));
}

TEST_F(TitleWithCrossTest, AsksAboutEveryUnfinishedScreen) {
    auto& below = dynamic_cast<TestScreen&>(*Screens().PreviousScreen());
    auto& top = dynamic_cast<TestScreen&>(*Screens().CurrentScreen());
    below.isUnfinished = top.isUnfinished = true;
    bar->OnCrossClose();
    EXPECT_FALSE(below.leave) << "one question at a time";
    top.leave();
    ASSERT_TRUE(below.leave);
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second));

    bar->OnBackButton();
    top.leave();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(First)) << "back closes only the top screen";
    below.leave();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
}

TEST_F(TitleWithCrossTest, LeadsToTheMainScreen) {
    Popups().ShowLoadingAnimation();
    bar->OnCrossClose();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "not while the game is loading";
    Popups().HideLoadingAnimation();
    bar->OnCrossClose();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Screens::Main));
    EXPECT_EQ(Screens().StackedBundles(), 1U);
    EXPECT_EQ(Screens().CurrentTitleWithCross(), nullptr);
}

TEST_F(TitleWithCrossTest, TheBackKeyWorksWhileTheBackButtonIsInSight) {
    Open(Third);
    const auto plansLock = CustomDate::ServerNow() + TimeSpan::FromHours(1);
    bar->SetTimerActionMode(plansLock, "Fight in ", {}, {}, {.makeCountdownAction = true, .allowReadyButton = true});
    bar->CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the fight is still far away";
    world.Run(0.6);
    bar->ShowWaysOut();
    bar->SetBackButtonVisible(false);
    bar->SetCrossButtonVisible(false);
    bar->CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the screen shows no way out";
}

TEST_F(TitleWithCrossTest, CountsDownToAFight) {
    const TitleWithCross::TimeEndCallback onEnd(bar, [this](bool ready) { told += ready ? "ready " : "time "; });
    bar->SetTimerActionMode(CustomDate::ServerNow() + TimeSpan::FromSeconds(10), "Fight in ", onEnd, {},
                            {.allowReadyButton = true});
    bar->CloseOnBackButton();
    EXPECT_TRUE(Screens().CurrentScreenTypeIs(Second)) << "the player can't go back now";
    bar->InterruptTimer();
    bar->InterruptTimer();
    world.Run(12);
    EXPECT_EQ(told, "ready time ");
    bar->SetTimerActionMode(CustomDate::ServerNow() - TimeSpan::FromSeconds(10), "Fight in ", onEnd, {},
                            {.makeCountdownAction = true});
    world.Run(0.1);
    EXPECT_EQ(told, "ready time time ") << "the time is already over";
    bar->SetTimerActionMode(CustomDate::ServerNow() + TimeSpan::FromHours(25.1), "Plan locks in ", onEnd, {});
    world.Run(0.1);
    EXPECT_EQ(bar->Object().GetComponentInChildren<RealtimeTimer>()->GetComponent<ui::Label>()->Text(),
              "Plan locks in " + Util::IntToTimeString(25 * 3600, 2));
}

}
}
