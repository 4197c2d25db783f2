/*
 * Checks the inbox from the arrival of a letter to its reading: gifts, scrolling, pushed letters,
 * links, championship news, and the notices shown over other screens. The fixture opens the page
 * and can count new letters in two ways, from the client's InboxController and from a fresh server
 * answer, so that the two can be compared. Pushes go in through Pull as JSON, and the tests then
 * step the world until the screen or the count follows.
 */
#include "PlayedGame.h"

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/arena/Screens.h"
#include "client/fighters/Screens.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/OverlayHandler.h"
#include "client/social/feed/FeedManager.h"
#include "client/social/friends/Screens.h"
#include "client/social/inbox/InboxController.h"
#include "client/social/inbox/Screens.h"
#include "shared/data/Storage.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GameEventGSI.h"
#include "texts/Startup.h"

namespace tolvex {
namespace {

struct InboxTest : PlayedGame {
    // Waits for the first row, so it suits only a player who has letters; with an empty inbox the
    // assertion fails.
    void Open() {
        ScreensManager::Instance().Open(Screens::Social_Inbox);
        ASSERT_TRUE(StepUntil([&] { return Rows().Count() > 0; }));
        world->Run(0.5);
    }
    // Looks the list up anew on every call, because the result depends on the current screen,
    // which must be the one with the list.
    ui::ListView& Rows() {
        return *ScreensManager::Instance().CurrentScreen()->Object().GetComponentInChildren<ui::ListView>();
    }
    static int NewLetters() { return InboxController::Instance().GetNewInboxMessagesCount(); }
    // Fetches up to 100 letters and counts the new ones without the client's own counter. The
    // optional tells a missing answer from a count of zero; without an answer the test is marked
    // as failed and 0 is returned.
    int NewLettersOnServer() {
        std::optional<int> count;
        const auto answered = [&](const GetInboxResponse& response) {
            const auto isNew = [](const auto& letter) { return InboxMessageWrapper(*letter).IsNew(); };
            count = static_cast<int>(std::ranges::count_if(response.Messages, isNew));
        };
        Ask(Operations::GetInboxOp, {.Count = 100}, {.answered = {this, answered}});
        EXPECT_TRUE(StepUntil([&] { return count.has_value(); }));
        return count.value_or(0);
    }
};

TEST_F(InboxTest, GiftsAreClaimedOnceAndNewLettersArriveAutomatically) {
    EnterGymAs("veteran");
    ASSERT_TRUE(StepUntil([&] { return NewLetters() == 2; })) << "new letters are counted early";
    Open();
    Photograph("inbox");
    const int cash = Owned(CurrencyType::Cash);
    Click("claimButton");
    ASSERT_TRUE(StepUntil([&] { return Owned(CurrencyType::Cash) > cash; }));
    EXPECT_TRUE(StepUntil([&] { return !IsShown("claimButton") && IsShown("claimLabel"); }));
    // The count goes from 2 at the start to 1 after the gift is claimed, to 0 after the second row
    // is opened, and back to 1 after the push below.
    EXPECT_EQ(NewLetters(), 1);
    ASSERT_TRUE(StepUntil([&] { return !PopupSystem::Instance().IsShowingPopup(); })) << "the popup closes by itself";

    Click(Rows().RowAt(1)->Object());
    ASSERT_TRUE(StepUntil([&] { return NewLetters() == 0; }));
    Photograph("inbox-read");

    std::string news;
    for (int line = 1; line <= 25; ++line)
        news += "Seat " + std::to_string(line) + " is yours if you come before the doors close.\n";
    SceneObject& letter = *Driver::Find("message");
    letter.GetComponent<ui::Label>()->SetText(news);
    Photograph("inbox-long");
    const float before = Driver::PlaceOf(letter).y;
    // The mouse goes over the letter's parent first, so that the wheel turns there. Scrolling
    // towards the end moves the text up, which raises y.
    Process::Get<Input>().MoveMouse(Driver::PlaceOf(*letter.Parent()));
    Process::Get<Input>().TurnWheel({0, -3});
    Photograph("inbox-long-end");
    EXPECT_GT(Driver::PlaceOf(letter).y, before + 100) << "a long letter can be scrolled";

    Pull(R"({"push": {"to": "veteran", "code": 103, "parameters":
        {"1": 900, "6": 700000000000000000, "9": "Doors open at [FF0000]six", "7": "{0} Come early."}}})");
    // Nothing reopens the inbox after the push, so the sixth row proves that the open list updates
    // itself.
    ASSERT_TRUE(StepUntil([&] { return Rows().Count() == 6; }));
    world->Run(0.3);
    EXPECT_TRUE(Reads("Doors open at"));
    EXPECT_EQ(NewLetters(), 1);
    Photograph("inbox-new");
}

TEST_F(InboxTest, ALinkedLetterStaysOnTopUntilThePlayerLeaves) {
    EnterGymAs("veteran");
    Open();
    // The last letter is not on top by itself, so finding it in row 0 shows that PendingFocus has
    // worked. The focus is set before the page opens, outlasts a visit to another screen, and ends
    // when the inbox is left.
    const std::int64_t last = InboxController::Instance().GetAllValidMessages().back()->Id;
    ScreensManager& screens = ScreensManager::Instance();
    screens.OpenPreviousBundleScreen();
    InboxController::Instance().PendingFocus = {last, {}};
    Open();
    EXPECT_EQ(Rows().RowAt(0)->Id(), last);
    screens.Open(Screens::AllHistory);
    world->Run(0.5);
    screens.OpenPreviousBundleScreen();
    world->Run(0.5);
    EXPECT_EQ(Rows().RowAt(0)->Id(), last);
    screens.OpenPreviousBundleScreen();
    Open();
    EXPECT_NE(Rows().RowAt(0)->Id(), last);

    // Links lead to the page that is already open.
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://inbox", Screens::Social_Inbox));
    // Counted with the inbox already open; the two links that follow must not make the stack grow.
    const std::size_t pages = screens.StackedBundles();
    const std::string letter = "hollowgrip://inbox?messageId=" + std::to_string(last);
    ASSERT_NO_FATAL_FAILURE(FollowLink(letter, Screens::Social_Inbox));
    EXPECT_TRUE(StepUntil([&] { return Rows().RowAt(0)->Id() == last; }, 5));
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://friend?userId=20", Screens::Social_Friends));
    EXPECT_TRUE(StepUntil([&] { return IsShown("ManagerProfile"); }, 5));
    EXPECT_EQ(screens.StackedBundles(), pages);
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://inbox?messageId=99", Screens::Social_Inbox));
    EXPECT_TRUE(Reads(ScriptLocalization::DeepLink::MessageExpired));

    // The same page may also wait below another one.
    screens.Open(Screens::AllHistory);
    ASSERT_NO_FATAL_FAILURE(FollowLink("hollowgrip://friend?userId=20", Screens::Social_Friends));
    EXPECT_TRUE(StepUntil([&] { return IsShown("ManagerProfile"); }, 5));
}

TEST_F(InboxTest, ShowsTheChampionsAndLeadsToThem) {
    EnterGymAs("veteran");
    const auto championship =
        Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::ChampionshipDivision);
    const DateTime next = championship->GetNextInstance(CustomDate::ServerNow());
    // A minute after the next start, the most recent instance is the coming championship and not
    // the one before it.
    const DateTime end = championship->GetMostRecentInstanceEnd(next + TimeSpan::FromMinutes(1));
    // Goes one minute past the end: with 3600 seconds left, for example, the clock advances by
    // 3660.
    Advance(static_cast<std::int64_t>(ServerDateTime::LeftUntil(end).TotalSeconds()) + 60);
    const int sent = NewLettersOnServer();
    // The veteran starts with two new letters, so a higher count means that the advance in time
    // has brought more.
    EXPECT_GT(sent, 2);
    EXPECT_TRUE(StepUntil([&] { return NewLetters() == sent; })) << "letters count before the inbox is opened";
    Open();
    const auto letters = InboxController::Instance().GetAllValidMessages();
    const auto news = std::ranges::find(letters, InboxMessageType::GrandChampionUpdate,
                                        [](const auto& letter) { return letter->MessageTypeId; });
    ASSERT_NE(news, letters.end());
    Photograph("inbox-champions");
    int row = 0; // the list keeps its order when a letter is read
    // Compares ids because a letter's row may differ from its position in GetAllValidMessages. The
    // search relies on the letter having a row.
    while (Rows().RowAt(row)->Id() != (*news)->Id)
        ++row;
    Click(Rows().RowAt(row)->Object());
    ASSERT_TRUE(
        StepUntil([&] { return ScreensManager::Instance().CurrentScreenTypeIs(Screens::GrandChampionWinnersScreen); }));
    Photograph("champions");
    ScreensManager::Instance().OpenPreviousBundleScreen();
    world->Run(1);
    EXPECT_TRUE(ScreensManager::Instance().CurrentScreenTypeIs(Screens::Social_Inbox));
}

// Notices wait while a screen must not be disturbed.
TEST_F(InboxTest, NoticesAppearAtTheTopOfTheScreen) {
    EnterGymAs("veteran");
    world->Run(4);
    Pull(R"({"push": {"to": "", "code": 91, "parameters":
        {"1": 5, "2": 5, "3": 4, "11": "The harbour is open again."}}})");
    ASSERT_TRUE(StepUntil([&] { return Reads("The harbour is open again."); }));
    Photograph("notice");
    // A second notice arrives while a popup hides the first.
    PopupSystem::Instance().ShowMessagePopup("Wait.");
    Pull(R"({"push": {"to": "", "code": 91, "parameters":
        {"1": 6, "2": 5, "3": 4, "11": "The ring is free."}}})");
    world->Run(1);
    PopupSystem::Instance().HideMessagePopup();
    ASSERT_TRUE(StepUntil([&] { return Reads("The ring is free."); }, 10));
    Click("skip");
    // An entry that arrives while the notice disappears must not block other overlays.
    FeedManager::Instance().Tell(FeedEntryData::CreateFromDTO(TournamentNextMatchupFeedEventDTO()));
    bool isFree = false;
    // No step lies between this call and the check, so the callback must run at once. An overlay
    // still holding the queue would leave isFree false.
    OverlayHandler::QueueOverlay(OverlayType::VIPProgress, {&PopupSystem::Instance(), [&] { isFree = true; }});
    EXPECT_TRUE(isFree);
    OverlayHandler::OverlayFinished(OverlayType::VIPProgress);
    EXPECT_TRUE(StepUntil([&] { return !IsShown("messageText"); }, 10));
}

}
}
