/*
 * Checks that the open inbox keeps up with letters that arrive, run out or change elsewhere. Enter
 * logs a player in and waits until the events are connected and the list is loaded, so it comes
 * first in each test. Changes then reach the inbox in two ways: as an event made by the test, or
 * through a request to the server that goes past the inbox. The controller is a single shared
 * instance, and the tests look at its messages and its count of new ones.
 */
#include "client/social/inbox/InboxController.h"

#include "client/foundation/FrameHookService.h"
#include "client/link/CustomNetwork.h"
#include "client/link/EventsConnected.h"
#include "shared/messages/Operations.h"
#include "shared/protocol/ServerOperationMapper.h"
#include "support/GameClient.h"

#include <algorithm>

namespace tolvex {
namespace {

struct InboxControllerTest : GameClient {
    InboxControllerTest() { Service::RegisterService<IFrameHookService>().ServiceClass<FrameHookService>().Register(); }

    void Enter(const std::string& name) {
        bool isHeard = false;
        std::optional<bool> loaded;
        // Listens before the login, so the connection can't be missed. The listener writes to a
        // local variable and has to be removed before this method returns.
        const Delegate<> hear(this, [&] { isHeard = true; });
        OnEventsConnected() += hear;
        Login(name);
        InboxController::Instance().LoadAllInboxMessages({this, [&](bool succeeded) { loaded = succeeded; }});
        ASSERT_TRUE(StepUntil([&] { return isHeard && loaded.has_value(); }));
        OnEventsConnected() -= hear;
    }
};

}

// The server would refuse to open it.
TEST_F(InboxControllerTest, ALetterLeavesTheOpenInboxWhenItRunsOut) {
    Enter("newcomer");
    InboxController& inbox = InboxController::Instance();
    // Counts are compared with those from before the letter, since the player may already have
    // others.
    const std::size_t before = inbox.GetAllValidMessages().size();
    const std::int32_t newBefore = inbox.GetNewInboxMessagesCount();

    InboxMessageDTO letter;
    letter.Id = 900;
    letter.Title = letter.Content = "Doors open at six.";
    letter.Sent = CustomDate::ServerNow().Ticks;
    letter.Expires = letter.Sent + TimeSpan::FromMinutes(5).Ticks;
    CustomNetwork::OnEvent(CustomEventCode::NewInboxMessage, ServerOperationMapper::ToDictionary(letter));
    // After 240 of the 300 seconds the letter must still be there. The 61 seconds further down
    // bring it to 301, just past its end.
    Advance(240);
    world->Run(0.1);
    ASSERT_TRUE(inbox.GetMessage(letter.Id));
    EXPECT_EQ(inbox.GetNewInboxMessagesCount(), newBefore + 1);

    std::int64_t told = 0;
    // Added only after the letter has arrived, so the call it records is the one for its removal.
    // The same callback serves both.
    inbox.OnNewMessageReceived += {this, [&](const InboxMessagePointer& gone) { told = gone->Id; }};
    Advance(61);
    world->Run(0.1);
    EXPECT_EQ(told, letter.Id) << "the inbox page removes it too";
    EXPECT_EQ(inbox.GetAllValidMessages().size(), before);
    EXPECT_EQ(inbox.GetNewInboxMessagesCount(), newBefore);
}

// The game would offer the reward again, and the server would refuse.
TEST_F(InboxControllerTest, ALetterChangesWithThePlayersOtherDevice) {
    Enter("veteran");
    const InboxController& inbox = InboxController::Instance();
    const auto letters = inbox.GetAllValidMessages();
    const auto gift = std::ranges::find(letters, InboxMessageStatusType::UNCOLLECTED,
                                        [](const InboxMessagePointer& letter) { return letter->Status(); });
    ASSERT_NE(gift, letters.end());
    const std::int64_t id = (*gift)->Id;
    // Asks the server directly, as another device would. The inbox isn't told by this call and has
    // to learn of the change from the server.
    Ask(Operations::MarkInboxMessageCollectedOp, {.MessageId = id});
    EXPECT_TRUE(StepUntil([&] { return inbox.GetMessage(id)->Status() == InboxMessageStatusType::COLLECTED; }, 10));
    Ask(Operations::DeleteInboxMessageOp, {.MessageId = id});
    EXPECT_TRUE(StepUntil([&] { return !inbox.GetMessage(id); }, 10));
}

// It tells the player what they collect with it.
TEST_F(InboxControllerTest, AWaitingLetterCanGetMoreRewards) {
    Enter("newcomer");
    InboxMessageDTO letter;
    letter.Id = 900;
    letter.Expires = DateTime::MaxTicks;
    for (const std::int32_t cash : {400, 700}) {
        // The second event has the same letter id and replaces the rewards: the count becomes 700,
        // not 1100.
        letter.Rewards = CountableItemDTO::FromItemIdCountArray({{CurrencyType::Cash, cash}});
        CustomNetwork::OnEvent(CustomEventCode::NewInboxMessage, ServerOperationMapper::ToDictionary(letter));
        EXPECT_EQ(InboxController::Instance().GetMessage(letter.Id)->Rewards.front().Count, cash);
    }
}

// As after a lost connection, when the game loads the list again. The server may have sent it before the change.
TEST_F(InboxControllerTest, ALetterThatChangesWhileTheListLoadsStaysChanged) {
    Enter("veteran");
    InboxController& inbox = InboxController::Instance();
    // Takes the letters from the server as data of the test's own. The changes below are made only
    // in this copy, so the list that the server sends still has the old state.
    const auto letters = Ask(Operations::GetInboxOp, {.Count = 100}).Messages;
    const auto hasReward = [](const auto& letter) { return !letter->Rewards.empty() && !letter->Collected; };
    const auto gift = std::ranges::find_if(letters, hasReward);
    ASSERT_NE(gift, letters.end());
    const auto change = [&] {
        std::optional<bool> loaded;
        inbox.Forget();
        inbox.LoadAllInboxMessages({this, [&](bool succeeded) { loaded = succeeded; }});
        // The event comes after the request but before the steps that let its answer in. The older
        // list thus arrives last and must not undo the change.
        CustomNetwork::OnEvent(CustomEventCode::NewInboxMessage, ServerOperationMapper::ToDictionary(**gift));
        EXPECT_TRUE(StepUntil([&] { return loaded.has_value(); }));
    };
    (*gift)->Collected = true;
    change();
    ASSERT_TRUE(inbox.GetMessage((*gift)->Id));
    EXPECT_EQ(inbox.GetMessage((*gift)->Id)->Status(), InboxMessageStatusType::COLLECTED);
    (*gift)->Expires = (*gift)->Sent; // deleted
    // An end that equals the sending time marks the letter as deleted, and the list must not bring
    // it back.
    change();
    EXPECT_FALSE(inbox.GetMessage((*gift)->Id));
}

}
