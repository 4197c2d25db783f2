/*
 * Checks that DialogueService shows lines one after another in a single bubble, and that popups
 * and overlays take turns with it. Show starts a list of lines, taps or elapsed time lead on, and
 * the close callback reports the end. The tests read the visible text through Said, which is empty
 * while no dialogue is active, and count the reports in ends.
 */
#include "client/screens/DialogueService.h"

#include "base/ui/Label.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/ScreenBlockManager.h"
#include "client/screens/ScreensFixture.h"

namespace tolvex {
namespace {

struct DialogueServiceTest : ScreensTest {
    DialogueService dialogues;
    int ends = 0;
    const Delegate<> onClose{&dialogues, [this] { ++ends; }};

    DialogueServiceTest() {
        OverlayHandler::Setup();
        dialogues.Initialise();
        Open(First);
    }
    DialoguePopup* Bubble() const { return world.FindComponent<DialoguePopup>(Inactive::Include); }
    std::string Said() const {
        return dialogues.IsActiveDialog()
                   ? Bubble()->Object().FindDeepChild("textLabel")->GetComponent<ui::Label>()->Text()
                   : "";
    }
};

TEST_F(DialogueServiceTest, ShowsLinesInOrderAndReportsTheEndOnce) {
    dialogues.Show({{.text = "One"}, {.text = ""}, {.text = "Two"}}, onClose);
    EXPECT_EQ(Said(), "One");
    Bubble()->OnTapped();
    EXPECT_EQ(Said(), "Two"); // skips the empty line
    EXPECT_EQ(ends, 0);
    Bubble()->OnTapped();
    EXPECT_EQ(Said(), "");
    EXPECT_EQ(ends, 1);

    // An empty list has nothing to wait for, so its end is reported at once and ends goes from 1
    // to 2. Hide below drops two waiting lines without a report, so ends stays at 2.
    dialogues.Show(std::vector<DialogueData>{}, onClose);
    EXPECT_EQ(ends, 2);
    dialogues.Show({{.text = "Three"}, {.text = "Four"}}, onClose);
    dialogues.Hide();
    EXPECT_EQ(Said(), "");
    EXPECT_EQ(ends, 2);
}

// Such as an offer: many lessons show their next sentence when the player has closed the last one.
TEST_F(DialogueServiceTest, NothingElseOpensBetweenTwoSentences) {
    bool isOther = false;
    // Show is called from within the close callback of "One". The service has to run that callback
    // before it lets the queued overlay in, or the overlay would appear between the sentences.
    const auto goOn = [&] { dialogues.Show({.text = "Two"}, onClose); };
    dialogues.Show({.text = "One"}, {&dialogues, goOn});
    OverlayHandler::QueueOverlay(OverlayType::QuestProgression, {&dialogues, [&] { isOther = true; }});
    Bubble()->OnTapped();
    EXPECT_EQ(Said(), "Two");
    EXPECT_FALSE(isOther);
    Bubble()->OnTapped();
    EXPECT_TRUE(isOther);
    // The overlay counts as open until it is reported as finished, so this clears the way for the
    // second half of the test.
    OverlayHandler::OverlayFinished(OverlayType::QuestProgression);

    // The popup that the callback opens comes first.
    PopupPanel* popup = nullptr;
    const auto ask = [&] {
        popup = Popups().ShowPopup("TestPopup");
        goOn();
    };
    dialogues.Show({.text = "One"}, {&dialogues, ask});
    Bubble()->OnTapped();
    EXPECT_EQ(Said(), "");
    popup->Hide();
    EXPECT_EQ(Said(), "Two");
}

TEST_F(DialogueServiceTest, ALineAppearsAndDisappearsOnTime) {
    // holdDuration delays the appearance: nothing shows at first, and the text is there after 0.3
    // s.
    dialogues.Show({.text = "Soon", .duration = 1, .holdDuration = 0.25F}, onClose);
    EXPECT_EQ(Said(), "");
    world.Run(0.3);
    EXPECT_EQ(Said(), "Soon");
    dialogues.Show({.text = "Now", .duration = 2}, onClose);
    // "Now" lasts 2 s, so it is still there after 1.5 s and gone after 2.5 s. The replaced "Soon"
    // reports no end, which leaves ends at 1.
    world.Run(1.5);
    EXPECT_EQ(Said(), "Now");
    world.Run(1);
    EXPECT_EQ(Said(), "");
    EXPECT_EQ(ends, 1);
}

TEST_F(DialogueServiceTest, PopupsHideTheDialogue) {
    dialogues.Show({.text = "Before", .duration = 1}, onClose);
    PopupPanel* popup = Popups().ShowPopup("TestPopup");
    EXPECT_EQ(Said(), "");
    dialogues.Show({.text = "Meanwhile"}, onClose);
    // Longer than the 1 s of "Before", so a timer left over from the replaced line would show
    // itself by ending "Meanwhile".
    world.Run(1.5);
    EXPECT_EQ(Said(), "");
    popup->Hide();
    EXPECT_EQ(Said(), "Meanwhile");

    dialogues.Show({.text = "Soon", .holdDuration = 0.25F}, onClose);
    popup = Popups().ShowPopup("TestPopup");
    world.Run(0.5);
    EXPECT_EQ(Said(), "") << "it waits behind the popup";
    popup->Hide();
    EXPECT_EQ(Said(), "Soon");
}

TEST_F(DialogueServiceTest, APopupPausesTheTimeOfALine) {
    dialogues.Show({{.text = "One", .duration = 1}, {.text = "Two"}}, onClose);
    world.Run(0.5);
    PopupPanel* const popup = Popups().ShowPopup("TestPopup");
    world.Run(2);
    EXPECT_EQ(Said(), "");
    popup->Hide();
    EXPECT_EQ(Said(), "One");
    // The 2 s behind the popup don't count: 0.5 + 0.3 = 0.8 s is below the duration of 1 s, and
    // another 0.4 s makes 1.2 s and brings the next line.
    world.Run(0.3);
    EXPECT_EQ(Said(), "One");
    world.Run(0.4);
    EXPECT_EQ(Said(), "Two");
    EXPECT_EQ(ends, 0);
}

TEST_F(DialogueServiceTest, ABubbleStaysWithinTheScreen) {
    // The x of 5000 lies far beyond the right edge at 960, so the bubble has to be pushed back
    // until its right corner is about 30 short of that edge.
    dialogues.Show({.text = "Here", .position = {5000, -220}}, {});
    const auto& bubble = *Bubble()->Object().FindDeepChild("bubble")->GetComponent<ui::Area>();
    const Vector3 corner = Bubble()->Object().ToLocal(bubble.WorldCorners()[2]);
    EXPECT_NEAR(corner.x, 930, 20) << "the bubble still grows";
    EXPECT_LT(bubble.Width(), 600) << "short texts need little room";
}

TEST_F(DialogueServiceTest, BlocksTheScreenOnlyForAVisibleButton) {
    TestScreen& screen = Open(Second);
    auto* const button = screen.Object().GetComponentInChildren<ui::Area>();
    button->Object().SetActive(false);
    // A block that lets through a button nobody can see would leave the player with nothing to
    // press, so the call has to refuse and leave the screen free.
    EXPECT_FALSE(ScreenBlockManager::TryBlockScreen({button}));
    EXPECT_FALSE(ScreenBlockManager::IsBlocked());
    button->Object().SetActive(true);
    EXPECT_TRUE(ScreenBlockManager::TryBlockScreen({button}));
    ScreenBlockManager::UnblockScreen();
    EXPECT_FALSE(ScreenBlockManager::IsBlocked());
}

}
}
