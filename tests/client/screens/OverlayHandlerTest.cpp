/*
 * Checks when OverlayHandler shows, hides and brings back the overlays queued with it. Each test
 * queues some types, then changes what is on the screen, and reads from log which callbacks ran.
 * OverlayFinished must follow for a shown overlay before those it keeps away can come.
 */
#include "client/screens/OverlayHandler.h"

#include "client/screens/Screens.h"
#include "client/screens/ScreensFixture.h"

namespace tolvex {
namespace {

struct OverlayHandlerTest : ScreensTest {
    std::string log;

    OverlayHandlerTest() { OverlayHandler::Setup(); }

    // Writes a sign and the type's name for each callback: + for shown, - for hidden, ~ for shown
    // again. Queueing a type that is already open adds "again" instead.
    void Queue(OverlayType type) {
        const std::string name = Enumeration::Name(type);
        const auto note = [&](const char* sign) {
            // The name and sign are copied, as the callbacks run long after Queue has returned.
            return Delegate<>(&Popups(), [this, name, sign] { log += sign + name + " "; });
        };
        OverlayHandler::QueueOverlay(type, note("+"), note("-"), note("~"),
                                     {&Popups(), [this, name](bool isInterrupted) {
                                          log += name + (isInterrupted ? " again, hidden " : " again ");
                                      }});
    }
    // Empties the log too, so each expectation covers just what happened since the last one.
    std::string Heard() { return std::exchange(log, ""); }
};

TEST_F(OverlayHandlerTest, ShowsOverlaysInOrderWhereTheScreenAllowsThem) {
    Open(First);
    Queue(OverlayType::ClaimQuestPopup);
    Queue(OverlayType::Offers);
    Queue(OverlayType::Offers);
    EXPECT_EQ(Heard(), "") << "both overlays wait for the main screen";
    Open(Screens::Main);
    // Offers comes first although it was queued second, so the type decides the order. Queued
    // twice, it is still shown once: after it finishes, ClaimQuestPopup follows.
    EXPECT_EQ(Heard(), "+Offers ");
    OverlayHandler::OverlayFinished(OverlayType::Offers);
    EXPECT_EQ(Heard(), "+ClaimQuestPopup ");
    OverlayHandler::OverlayFinished(OverlayType::ClaimQuestPopup);

    // Some overlays may be shown together, but only in one order.
    Queue(OverlayType::QuestProgression);
    Queue(OverlayType::TrainingProgressPopup);
    Queue(OverlayType::OnboardingMessage);
    EXPECT_EQ(Heard(), "+QuestProgression +TrainingProgressPopup ");
    // QuestProgression is still open here, and OnboardingMessage may join it but not
    // TrainingProgressPopup.
    OverlayHandler::OverlayFinished(OverlayType::TrainingProgressPopup);
    EXPECT_EQ(Heard(), "+OnboardingMessage ");
    Queue(OverlayType::LENS);
    EXPECT_EQ(Heard(), "");
}

// As before a fight, and during its introduction.
TEST_F(OverlayHandlerTest, TheyWaitWhileTheGameLeadsOnByItself) {
    Queue(OverlayType::LENS);
    EXPECT_TRUE(OverlayHandler::IsPlayerBusy()) << "the results of purchases wait too";
    Screens().Open(Screens::LoadingScene);
    EXPECT_TRUE(OverlayHandler::IsPlayerBusy());
    EXPECT_EQ(Heard(), "");
    Open(First);
    EXPECT_FALSE(OverlayHandler::IsPlayerBusy());
    EXPECT_EQ(Heard(), "+LENS ");
}

TEST_F(OverlayHandlerTest, APopupHidesThemTemporarily) {
    Open(Screens::Main);
    Queue(OverlayType::LENS);
    Popups().ShowMessagePopup("Ready?");
    EXPECT_EQ(Heard(), "+LENS -LENS ");
    // The overlay is open but hidden by the popup, so it is told of the repetition, with
    // isInterrupted set, and isn't shown above the popup.
    Queue(OverlayType::LENS);
    EXPECT_EQ(Heard(), "LENS again, hidden ");
    Popups().HideMessagePopup();
    EXPECT_EQ(Heard(), "~LENS ");
    auto cover = Screens().CurrentScreen()->CoverScreen();
    EXPECT_EQ(Heard(), "-LENS ");
    Queue(OverlayType::OnboardingMessage);
    EXPECT_EQ(Heard(), "") << "overlays wait until loading ends";
    // The cover lasts as long as this handle. Once it is gone, the hidden overlay returns before
    // the waiting one is shown.
    cover.reset();
    world.Run(0.5);
    EXPECT_EQ(Heard(), "~LENS +OnboardingMessage ");
}

}
}
