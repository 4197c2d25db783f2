/*
 * Follows letters from sending through collecting to their disappearance, mostly through the inbox
 * that the receiver sees. The fixture sends one letter with 5 credits, so the inbox of the
 * receiver starts with one entry, and the tests count from there. DeviceClock makes letters expire
 * and keeps their order clear, while the last two tests watch the database itself for needless
 * writes and for a change that fails halfway.
 */
#include "server/player/Letters.h"

#include "base/core/DeviceClock.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Operations.h"
#include "server/player/Wallet.h"
#include "shared/messages/Account.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "support/StoredWorld.h"

namespace tolvex::server {

namespace {

// The second manager serves as a stranger who must not touch the receiver's letters and as a
// player with a linked login.
struct LettersTest : StoredWorld {
    std::int64_t receiver = 0;
    std::int64_t other = 0;

    LettersTest() {
        Open();
        receiver = AddManager("receiverGuest");
        other = AddManager("otherGuest");
        Transact([&](Transaction& tx) {
            Letter letter;
            letter.TitleKey = "welcome_bonus";
            Letters::Send(tx, receiver, letter, {{CurrencyType::Credits, 5}});
        });
    }

    RecordList<InboxMessageDTO> Inbox() { return Ask(receiver, Operations::GetInboxOp, {.Count = 100}).Messages; }
    // Asks for the number in a transaction of its own instead of logging in, so no login changes
    // the inbox in between.
    std::int32_t RedDots() {
        RedDotNotificationsDataDTO dots;
        Transact([&](Transaction& tx) { Adds<RedDotNotificationsDataDTO>::To(tx.PlayerOf(receiver), dots); });
        return dots.RedDotNotifications[RedDotType::Inbox];
    }
    std::int32_t Credits() { return Owned(receiver, CurrencyType::Credits); }
};

}

TEST_F(LettersTest, RewardsAreCollectedOnceAndByTheirOwnerOnly) {
    ASSERT_EQ(Inbox().size(), 1U);
    const std::int64_t id = Inbox().front()->Id;
    const std::int32_t before = Credits();
    EXPECT_EQ(RedDots(), 1);
    // The id is valid but belongs to another player's letter. Knowing it must not be enough to
    // collect or delete.
    EXPECT_THROW(Ask(other, Operations::MarkInboxMessageCollectedOp, {.MessageId = id}), Refusal);
    EXPECT_THROW(Ask(other, Operations::DeleteInboxMessageOp, {.MessageId = id}), Refusal);
    Ask(receiver, Operations::MarkInboxMessageCollectedOp, {.MessageId = id});
    EXPECT_THROW(Ask(receiver, Operations::MarkInboxMessageCollectedOp, {.MessageId = id}), Refusal);
    EXPECT_EQ(Credits(), before + 5);
    EXPECT_TRUE(Inbox().front()->Collected);
    // A collected letter stays in the inbox but no longer asks for attention.
    EXPECT_EQ(RedDots(), 0);
    Ask(receiver, Operations::DeleteInboxMessageOp, {.MessageId = id});
    EXPECT_TRUE(Inbox().empty());
}

TEST_F(LettersTest, RemindsPlayersWithOnlyADeviceLoginToLinkTheirAccount) {
    // This manager now has a login besides the device, so the reminder must skip it.
    server->GetStore().LinkLogin("ann@gym.exampleEmail", other);
    DeviceClock::Advance(TimeSpan::FromHours(25));
    // Opens the world again a day later, after which the reminder has been sent.
    Open();
    const auto reminders = [&](std::int64_t manager) {
        return std::ranges::count(Ask(manager, Operations::GetInboxOp, {.Count = 100}).Messages,
                                  "ConnectReminder.Title", &InboxMessageDTO::TitleKey);
    };
    EXPECT_EQ(reminders(receiver), 1);
    EXPECT_EQ(reminders(other), 0);
    const AuthData login{.LoginInfoKind = LoginInfoKind::Facebook, .LoginId = "bea"};
    Ask(receiver, Operations::SyncAccountOp, {{}, login.ToString()});
    // Linking an account also removes the reminder, which would now be pointless.
    EXPECT_EQ(reminders(receiver), 0);
}

TEST_F(LettersTest, AWaitingLetterGetsTheNextRewardsOfItsKind) {
    const auto send = [&](const std::string& event, std::int32_t credits) {
        // Gives each letter a time of its own, since the inbox is checked from newest to oldest.
        DeviceClock::Advance(TimeSpan::FromSeconds(1));
        Transact([&](Transaction& tx) {
            Letters::SendRest(tx.PlayerOf(receiver), {{CurrencyType::Credits, credits}}, "gameEvent.restContent",
                              {event});
        });
    };
    const auto credits = [&] {
        std::vector<std::int32_t> counts;
        for (const auto& letter : Inbox())
            counts.push_back(letter->Rewards.front()->Count);
        return counts;
    };
    send("1", 100);
    send("2", 20);
    send("1", 3);
    // The second letter of event 1 is added to the first, 100 + 3 = 103, and moves it to the top.
    // The 5 belongs to the welcome letter.
    EXPECT_EQ(credits(), (std::vector{103, 20, 5})) << "it is the newest now";
    Ask(receiver, Operations::MarkInboxMessageCollectedOp, {.MessageId = Inbox().front()->Id});
    send("1", 7);
    // The letter with 103 is collected and can't take more, so the 7 credits start a new one.
    EXPECT_EQ(credits(), (std::vector{7, 103, 20, 5}));
}

TEST_F(LettersTest, RewardsWaitForAPlayerWhoIsAwayForMonthsAndNewsDont) {
    // A letter without rewards is mere news and may expire unread. The welcome letter still holds
    // credits and has to stay.
    Transact([&](Transaction& tx) { Letters::Send(tx, receiver, {}); });
    EXPECT_EQ(Inbox().size(), 2U);
    DeviceClock::Advance(TimeSpan::FromDays(100));
    ASSERT_EQ(Inbox().size(), 1U);
    EXPECT_EQ(Inbox().front()->TitleKey, "welcome_bonus");
}

TEST_F(LettersTest, ACollectedLetterLeavesTheInboxAfterAMonth) {
    const std::int64_t id = Inbox().front()->Id;
    Ask(receiver, Operations::MarkInboxMessageCollectedOp, {.MessageId = id});
    DeviceClock::Advance(TimeSpan::FromHours(25));
    CatchUp();
    const auto isThere = [&] { return std::ranges::count(Inbox(), id, &InboxMessageDTO::Id) == 1; };
    // After one day the collected letter is still there. It takes 30 more days to go.
    EXPECT_TRUE(isThere());
    DeviceClock::Advance(TimeSpan::FromDays(30));
    EXPECT_FALSE(isThere()) << "or the inbox would grow without end";
}

// This allows logins on a full disk.
TEST_F(LettersTest, ALoginWithoutNewsWritesNothing) {
    const auto logIn = [&] { Ask(receiver, Operations::LoginBatchOp, LoginBatchRequest()); };
    // The first login may still have something to store. The second finds nothing new, so the
    // count of changed rows must stand still.
    logIn();
    const std::int64_t before = server->GetStore().GetDatabase().ChangedRows();
    logIn();
    EXPECT_EQ(server->GetStore().GetDatabase().ChangedRows(), before);
}

// On a full disk players can still read everything, and a change that can't be saved doesn't happen.
TEST_F(LettersTest, AFullDiskStillAllowsReading) {
    const std::int64_t id = Inbox().front()->Id;
    const std::int32_t before = Credits();
    Database& rows = server->GetStore().GetDatabase();
    rows.Run("PRAGMA max_page_count = 1"); // SQLite raises this to the current number of pages
    const auto writeMuch = [&] {
        Transact([&](Transaction& tx) {
            // The credits come before the letters that fill the disk, so the failure arrives when
            // they have already been given and must be undone with the rest.
            Wallet::Give(tx.PlayerOf(receiver), {{CurrencyType::Credits, 7}});
            for (int i = 0; i < 1000; ++i)
                Letters::Send(tx, receiver, {});
        });
    };
    try {
        writeMuch();
        FAIL();
    } catch (const StoreError& error) {
        EXPECT_EQ(error.Why(), StoreError::Cause::Full);
    }
    // Neither one of the thousand letters nor the 7 credits remained, and reading still works.
    ASSERT_EQ(Inbox().size(), 1U);
    EXPECT_EQ(Inbox().front()->Id, id);
    EXPECT_EQ(Credits(), before);
    rows.Run("PRAGMA max_page_count = 1000000");
    // With room again, the same change succeeds, so the failed one has left the store usable.
    writeMuch();
    EXPECT_EQ(Credits(), before + 7);
}

}
