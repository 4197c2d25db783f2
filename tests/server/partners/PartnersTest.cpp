/*
 * Speaks for outside services such as push messages and the help desk by calling the server's
 * partner end directly inside a transaction, while the players' own operations go through
 * StoredWorld. The tests about messages share one rhythm: add players, move DeviceClock, let the
 * server catch up, then collect what each phone has received. The token from registration ties
 * these steps together, as it is given to the server with the device and later opens the same
 * mailbox.
 */
#include "base/core/DeviceClock.h"
#include "base/core/Files.h"
#include "server/foundation/PartnerEnd.h"
#include "server/player/Account.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Account.h"
#include "shared/messages/Gladiator.h"
#include "shared/messages/HelpDesk.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Teams.h"
#include "support/StoredWorld.h"

#include <map>
#include <set>

namespace tolvex::server {

namespace {

struct PartnersTest : StoredWorld {
    PartnersTest() { Open(); }

    // The path is relative to PartnerEnd::Folder, and Find splits the whole into a partner and the
    // step it shall answer. This function hides the Ask of StoredWorld, so the tests must write
    // StoredWorld::Ask for operations of players.
    Json Ask(const std::string& path, const Json& question) {
        Json answer;
        const std::string whole = std::string(PartnerEnd::Folder) + path;
        Transact([&](Transaction& tx) {
            const auto call = PartnerEnd::Find(whole);
            answer = call.partner->Answer(tx, {}, call.step, question);
        });
        return answer;
    }
    // Adds a player whose phone receives push messages.
    std::int64_t AddPlayer(const std::string& login) {
        // The token has to come from the push partner first, because the device operation passes
        // it on to the server. Keeping it by manager lets Heard ask for the same mailbox later.
        const std::int64_t manager = AddManager(login);
        tokens[manager] = Ask("Push/Register", {})["Token"].AsText();
        StoredWorld::Ask(manager, Operations::UserDeviceOp,
                         {.DeviceId = "phone", .FirebaseRegistrationToken = tokens[manager]});
        return manager;
    }
    // The push messages since the last call.
    std::set<std::string> Heard(std::int64_t manager) {
        // Taking empties the mailbox, so a test that asks twice sees each message once. The texts
        // go into a set: their order doesn't matter, and two equal messages in one answer count as
        // one.
        const Json answer = Ask("Push/Take", Json(Json::Object{{"Token", tokens[manager]}}));
        std::set<std::string> texts;
        for (const Json& message : answer["Messages"].Elements())
            texts.insert(message["Body"].AsText());
        return texts;
    }
    // Requests and answers pass through JSON in both directions, so these tests cover the
    // conversion of the message types too.
    HelpDeskAnswer AskDesk(const std::string& step, const HelpDeskRequest& request) {
        return FromJson<HelpDeskAnswer>(Ask("HelpDesk/" + step, ToJson(request)));
    }

    std::map<std::int64_t, std::string> tokens;
};

// The token returned by the first Write is what identifies the asker from then on. A Write without
// a ticket number opens a ticket, here number 1; with a number it is meant for an existing one.
TEST_F(PartnersTest, TheHelpDeskAnswersOnlyTheAsker) {
    const std::string token =
        AskDesk(
            "Write",
            {.Language = "de", .Name = "Ada", .Subject = "[Vek2-BugFull#1.0]", .Tags = {"iap"}, .Text = "Wo ist es?"})
            .Token;
    ASSERT_FALSE(token.empty());
    EXPECT_TRUE(AskDesk("Tickets", {.Token = "somebody else"}).Tickets.empty());
    EXPECT_THROW(AskDesk("Write", {.Token = "somebody else", .Ticket = 1, .Text = "Ha!"}), std::exception);
    EXPECT_THROW(AskDesk("Read", {.Ticket = 1}), std::exception);
    // The log is compared as a whole, so this also proves that the refused "Ha!" left no trace in
    // the ticket.
    EXPECT_EQ(Files::Read(PartnerEnd::Files() / "reports" / "ticket-1.log"), "Ada: Wo ist es?\n\n");

    // The reply is written while the server catches up, so time must pass before there is news.
    DeviceClock::Advance(TimeSpan::FromMinutes(10));
    CatchUp();
    const auto tickets = AskDesk("Tickets", {.Token = token}).Tickets;
    ASSERT_EQ(tickets.size(), 1U);
    EXPECT_TRUE(tickets[0].HasNews);
    EXPECT_EQ(tickets[0].Entries.back().Text.substr(0, 9), "Hallo Ada");
    // Reading marks the ticket as seen, and the answer to Read itself already says so.
    EXPECT_FALSE(AskDesk("Read", {.Token = token, .Ticket = 1}).Tickets[0].HasNews);
}

TEST_F(PartnersTest, TheHelpDeskKnowsALanguageByAllItsNames) {
    const auto title = [&](const char* language) {
        return AskDesk("Articles", {.Language = language}).Articles.at(1).Title;
    };
    // Unknown, empty and path-like names all fall back to English, as do regional forms and
    // capitals.
    for (const char* english : {"en", "en-AU", "EN", "", "tlh", "../en"})
        EXPECT_EQ(title(english), "How fights are decided") << english;
    EXPECT_EQ(title("de"), title("DE"));
    for (const char* other : {"de", "fr", "ar-EG", "BR", "CN"})
        EXPECT_NE(title(other), title("en")) << other;
}

// The team's fight club begins during these days; no player is notified of its end.
TEST_F(PartnersTest, AnEventNotifiesOnlyThePlayersItConcerns) {
    const std::int64_t member = AddPlayer("member");
    const std::int64_t loner = AddPlayer("loner");
    Transact(
        [&](Transaction& tx) { Features::Unlock(tx.PlayerOf(member), static_cast<std::int32_t>(Unlocks::Teams)); });
    StoredWorld::Ask(member, Operations::CreateTeamOp,
                     {.Name = "Night Shift", .Tag = "NSH", .Description = "At night."});
    // The sets are compared as a whole, so any further message during this week would fail the
    // test as well.
    DeviceClock::Advance(TimeSpan::FromDays(7));
    CatchUp();
    const std::string call = "Your team is off to the fight club. Are you coming?";
    EXPECT_EQ(Heard(member), std::set{call});
    EXPECT_EQ(Heard(loner), std::set<std::string>{});
}

// Registration is open until midnight; the message is due an hour before.
TEST_F(PartnersTest, RemindsPlayersBeforeRegistrationCloses) {
    const std::int64_t manager = AddPlayer("ann");
    const std::int64_t newcomer = AddPlayer("newcomer");
    Transact([&](Transaction& tx) {
        Features::Unlock(tx.PlayerOf(manager), static_cast<std::int32_t>(Unlocks::Tournaments));
    });
    // Each call moves on from where the last one stopped and hears only the messages of its own
    // step.
    const auto heardAfter = [&](TimeSpan time) {
        DeviceClock::Advance(time);
        CatchUp();
        return Heard(manager);
    };
    // The numbers fit a world that opens at noon: 10:59 hours later it is 22:59 and still too
    // early, and two minutes more make it 23:01, just past the hour before midnight.
    EXPECT_EQ(heardAfter(TimeSpan::FromMinutes(10 * 60 + 59)), std::set<std::string>{});
    EXPECT_EQ(heardAfter(TimeSpan::FromMinutes(2)),
              std::set<std::string>{"One hour left to sign up for the tournament."});
    EXPECT_EQ(heardAfter(TimeSpan::FromDays(5)), std::set<std::string>{}) << "nothing is about to expire";
    // The newcomer lacks the unlock. Their mailbox was not emptied before, so this one look covers
    // the whole time.
    EXPECT_EQ(Heard(newcomer), std::set<std::string>{});
}

// Nobody can sign up while a season is on.
TEST_F(PartnersTest, CallsGladiatorsWhenTheyCanSignUp) {
    const std::int64_t manager = AddPlayer("ann");
    Unlock(manager, {Unlocks::Gladiator});
    bool isCalled = false;
    // The day of the call isn't fixed, so the test looks daily for four weeks. It must stop on the
    // day of the call, since the registration below needs the sign-up to be open still.
    for (int day = 0; day < 28 && !isCalled; ++day) {
        DeviceClock::Advance(TimeSpan::FromDays(1));
        CatchUp();
        isCalled = Heard(manager).contains("You can sign up for the next gladiator season.");
    }
    EXPECT_TRUE(isCalled);
    // A refusal would be thrown and fail the test, so no further check is needed.
    StoredWorld::Ask(manager, Operations::RegisterForGladiatorEventOp, {});
}

TEST_F(PartnersTest, ACodeLinksTwoAccountsOnce) {
    const std::int64_t phone = AddManager("phoneGuest");
    const std::int64_t web = AddManager("webGuest");
    const auto credits = [&](std::int64_t manager) { return Owned(manager, CurrencyType::Credits); };
    const std::int32_t before = credits(phone);
    const std::string code = StoredWorld::Ask(phone, Operations::GetZazeLinkCodeOp, {}).Code;
    // Trying one's own code must neither use it up nor pay anything: the next lines still redeem
    // it and find exactly 50 credits more.
    EXPECT_THROW(StoredWorld::Ask(phone, Operations::VerifyZazeLinkCodeOp, {.Code = code}), Refusal)
        << "it's their own code";
    EXPECT_EQ(StoredWorld::Ask(web, Operations::VerifyZazeLinkCodeOp, {.Code = code}).Reward.size(), 1U);
    EXPECT_EQ(credits(phone), before + 50);
    EXPECT_THROW(StoredWorld::Ask(web, Operations::VerifyZazeLinkCodeOp, {.Code = code}), Refusal);
}

}

}
