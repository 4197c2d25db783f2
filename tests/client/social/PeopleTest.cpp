/*
 * Plays through what players do with each other, such as friendship, chat, teams and invitations,
 * and checks the controllers and the chat service instead of screens. The test itself is Anna's or
 * a veteran's game; where a second player is needed, Ben's game carries out text orders and
 * answers each with a short text that the test compares. The helpers of the fixture turn calls
 * with callbacks into plain ones by stepping the game until the callback has run. Some tests also
 * disturb the server, with a cut or delayed answer or a sudden end, to see that messages neither
 * vanish nor double. Enter has to come first, as it waits for the event connection.
 */
#include "base/core/Log.h"
#include "client/language/LanguageSource.h"
#include "client/link/EventsConnected.h"
#include "client/player/UserInfo.h"
#include "client/player/UserSocials.h"
#include "client/social/UnreadMessages.h"
#include "client/social/chat/ChatService.h"
#include "client/social/chat/LastSeenChatMessagesPrefsSaveData.h"
#include "client/social/friends/FriendsController.h"
#include "client/social/inbox/InboxController.h"
#include "client/social/teams/TeamsController.h"
#include "shared/messages/ManagerProfile.h"
#include "shared/messages/Operations.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/Teams.h"
#include "shared/rules/UserHelper.h"
#include "support/OtherGame.h"

#include <algorithm>

namespace tolvex {

namespace {

struct PeopleTest : GameClient {
    bool isHeard = false; // the event connection is open

    void Enter(const std::string& name) {
        Service::RegisterService<IChatService>().ServiceClass<ChatService>().Register();
        // Enter can run twice in one test, after a restart, so the flag is cleared before it is
        // waited for. It is a member because the handler stays subscribed after Enter returns.
        isHeard = false;
        OnEventsConnected() += {this, [&] { isHeard = true; }};
        Login(name);
        dynamic_cast<ChatService&>(Chat()).Enable();
        // The results of these two calls are dropped; the calls make sure that both controllers
        // exist before a test causes the first event for them.
        FriendsController::Instance();
        TeamsController::Instance();
        ASSERT_TRUE(StepUntil([&] { return isHeard; })) << "earlier messages would be lost";
    }
    static IChatService& Chat() { return Service::Get<IChatService>(); }
    static std::int64_t Self() { return UserController::User()->Id; }
    // The channel's id follows from the two user ids, so no search is needed. The result is null
    // until the conversation exists; Count and Begin allow for that, but whoever follows the
    // pointer directly must know that it has begun.
    static ChatChannelPointer TalkWith(std::int64_t other) {
        return Chat().GetChannel(UserHelper::GenerateUserChannelId(Self(), other));
    }
    // Counts messages whose whole text is equal, so a message that arrives twice gives 2. A
    // missing channel gives 0, which lets a test wait for the first message of a conversation that
    // doesn't exist yet.
    static int Count(const ChatChannelPointer& channel, const std::string& text) {
        return channel ? static_cast<int>(std::ranges::count(channel->Messages(), text, &ChatMessage::Message)) : 0;
    }
    // Without a relation the result is the status with the value zero, so tests should wait for
    // one particular status instead of a mere change.
    static FriendStatusType StatusOf(std::int64_t other) {
        for (const auto& relation : UserController::UserSocials().FriendsRelations())
            if (relation->UserId == other) return relation->Status;
        return {};
    }
    bool Join(const std::string& channel) {
        Chat().JoinChannels({channel});
        return StepUntil([&] { return Chat().GetChannel(channel) != nullptr; }, 20);
    }
    // Takes the known conversation if there is one, so that a second channel with the same id
    // isn't created.
    ChatChannelPointer Begin(std::int64_t other) {
        if (const auto known = TalkWith(other)) return known;
        return Chat().CreateNewPrivateChannel(UserHelper::GenerateUserChannelId(Self(), other), other);
    }
    // Whether the server accepted it.
    bool Write(const ChatChannelPointer& channel, const std::string& text) {
        // Empty means that no answer has come yet, so the wait ends with success and refusal
        // alike. If neither comes in time, the check fails and the message counts as not accepted.
        std::optional<bool> sent;
        channel->SendMessage(text, {this, [&] { sent = true; }}, {this, [&] { sent = false; }});
        EXPECT_TRUE(StepUntil([&] { return sent.has_value(); }));
        return sent.value_or(false);
    }
    bool AskToBeFriends(std::int64_t other) {
        std::optional<bool> asked;
        FriendsController::Instance().RequestFriend(other,
                                                    Completion<bool>({this, [&](bool done) { asked = done; }}, false));
        // The value is read only after the wait has succeeded; a request without an answer counts
        // as refused.
        return StepUntil([&] { return asked.has_value(); }) && *asked;
    }
    void LoadTalks() {
        bool loaded = false;
        // The callback ignores whether loading succeeded. This waits for the end of it, and the
        // tests then check the messages themselves.
        Chat().LoadAllPrivateChannels(Completion<bool>({this, [&](bool) { loaded = true; }}, false));
        ASSERT_TRUE(StepUntil([&] { return loaded; }));
    }
};

}

// Ben's game executes the orders of the tests below: a command, the user it concerns, and a text.
OTHER_GAME(PeopleTest, Ben) {
    // Remembered from "found" for the orders "admit", "greet" and "dismiss", which therefore have
    // to come later.
    std::int64_t team = 0;
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        const auto space = order.find(' ');
        const std::string word = order.substr(0, space);
        // atoll skips the space and stops at the first character that isn't a digit, so "write 17
        // Nice gym" gives 17. Without a space the text is empty and the result 0; std::min keeps
        // substr from throwing in that case. A name, as in "enter veteran-ben", gives 0 too and
        // isn't used as a number.
        const std::int64_t whom = std::atoll(order.substr(std::min(space, order.size())).c_str());
        if (word == "enter") {
            // The bare order logs in as "ben". The answer holds the id first and then the name, as
            // in "17 Some Name", so std::stoll can read the id directly and the name is what
            // follows the first space.
            Enter(space == std::string::npos ? "ben" : order.substr(space + 1));
            return std::to_string(Self()) + " " + UserController::User()->ManagerName;
        }
        if (word == "asked") {
            // The result of the wait is dropped on purpose: if no request arrives, the count in
            // the answer shows it. Ben's game asks for nothing here, so the request has to come to
            // it by itself.
            StepUntil([&] { return StatusOf(whom) == FriendStatusType::RequestTo; }, 10);
            return std::to_string(FriendsController::Instance().GetPendingFriendRequestCount());
        }
        if (word == "accept") {
            std::optional<bool> accepted;
            FriendsController::Instance().AcceptFriendRequest(
                whom, Completion<bool>({this, [&](bool done) { accepted = done; }}, false));
            StepUntil([&] { return accepted.has_value(); });
            return accepted.value_or(false) ? "yes" : "no";
        }
        if (word == "found") {
            CreateTeamRequest founded{.Name = "Night Shift", .Tag = "NSH", .Description = "We train at night."};
            founded.IsPrivate = true;
            team = Ask(Operations::CreateTeamOp, founded).TeamDto->TeamId;
            return std::to_string(team);
        }
        if (word == "apply") {
            // The number is the id of a team here, not of a user.
            Ask(Operations::JoinTeamOp, {.TeamId = whom});
            return "yes";
        }
        if (word == "admit") {
            Ask(Operations::RespondToTeamJoinRequestOp, {.TeamId = team, .UserId = whom, .accepted = true});
            return "yes";
        }
        if (word == "greet") {
            // Writes to the channel whose name is made from the team's id, for example "team_12"
            // for team 12.
            Ask(Operations::PublicChatSendOp, {.Message = "Welcome", .Channel = "team_" + std::to_string(team)});
            return "yes";
        }
        if (word == "dismiss") {
            Ask(Operations::RemoveTeamMemberOp, {.TeamId = team, .MemberId = whom});
            return "yes";
        }
        if (word == "invite") {
            CreatePrivateTournamentRequest cup{.Level = 5, .Stages = 2, .Duration = 300};
            cup.Name.Emplace() = "Friday cup";
            Ask(Operations::CreatePrivateTournamentOp, cup);
            Ask(Operations::InviteToPrivateTournamentOp, {.UserId = whom});
            return "yes";
        }
        if (word == "cancel") {
            // Neither this request nor the invitation names a tournament; both concern the one
            // that Ben has created.
            Ask(Operations::DeletePrivateTournamentOp);
            return "yes";
        }
        // The text starts after the second space: in "write 17 Nice gym" the spaces are at 5 and
        // 8, so the message is everything from 9 on, with its own spaces.
        if (word == "write") return Write(Begin(whom), order.substr(order.find(' ', space + 1) + 1)) ? "yes" : "no";
        if (word == "hears") {
            const std::string text = order.substr(order.find(' ', space + 1) + 1);
            StepUntil([&] { return Count(TalkWith(whom), text) != 0; }, 10);
            // Answers with the number of copies instead of yes or no, so the test notices a
            // message that came twice.
            return std::to_string(Count(TalkWith(whom), text));
        }
        return "?";
    });
}

TEST_F(PeopleTest, TwoPlayersBecomeFriendsAndChat) {
    // Without the server's own managers, the numbers of friends and messages below depend on these
    // two players alone.
    Pull(R"({"managers": 0})");
    OtherGame ben(server, "PeopleTest.Ben");
    const std::string answer = ben.Tell("enter");
    ASSERT_FALSE(answer.empty());
    const std::int64_t benId = std::stoll(answer);
    const std::string name = answer.substr(answer.find(' ') + 1);
    Enter("anna");
    const std::string anna = std::to_string(Self());

    ManagerProfileInfoRequest search;
    // Three letters are enough, as the search has to find a manager by a part of the name.
    search.Query = name.substr(0, 3);
    const auto found = Ask(Operations::ManagerProfileInfoOp, search).ManagerProfileInfos;
    ASSERT_TRUE(std::ranges::any_of(found, [&](const auto& one) { return one->UserId == benId; }));

    EXPECT_TRUE(AskToBeFriends(benId));
    EXPECT_EQ(ben.Tell("asked " + anna), "1") << "Ben is notified without asking";
    EXPECT_EQ(ben.Tell("accept " + anna), "yes");
    EXPECT_TRUE(StepUntil([&] { return StatusOf(benId) == FriendStatusType::Accepted; }, 10));

    EXPECT_EQ(ben.Tell("write " + anna + " Nice gym"), "yes");
    EXPECT_TRUE(StepUntil([&] { return Count(TalkWith(benId), "Nice gym") == 1; }, 10));
    EXPECT_TRUE(Chat().HasUnseenPrivateMessages());
    EXPECT_TRUE(Write(TalkWith(benId), "Thanks"));
    EXPECT_EQ(ben.Tell("hears " + anna + " Thanks"), "1");
    EXPECT_TRUE(StepUntil([&] { return Count(TalkWith(benId), "Thanks") == 1; }, 10)) << "own messages arrive too";

    Restart(); // simulates a restart of the program
    // The restarted game has to get its stored data and its way to log in back before Enter. The
    // same login leads to the same account, so what it knows of the conversation afterwards has to
    // come from the server.
    Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
    Service::Get<INetworkService>().AuthStringFactory = {this, [this] { return "0|device|" + login + "|token|||"; }};
    Enter("anna");
    LoadTalks();
    EXPECT_EQ(Count(TalkWith(benId), "Nice gym"), 1);
    // Exactly "Nice gym" and "Thanks": a message that was stored or loaded twice would raise the
    // number.
    EXPECT_EQ(TalkWith(benId)->Messages().size(), 2U);

    const auto friends = Ask(Operations::FriendsOp).List;
    // The same list is passed to FriendsAmong again after Ben is ignored. The server isn't asked
    // in between, so the second, empty result shows that the game itself leaves him out.
    EXPECT_EQ(FriendsAmong(friends).size(), 1U);
    bool ignored = false;
    Chat().AddIgnoredUser(benId, {this, [&] { ignored = true; }});
    ASSERT_TRUE(StepUntil([&] { return ignored; }));
    EXPECT_TRUE(FriendsAmong(friends).empty()) << "ignored friends are hidden";
    EXPECT_EQ(ben.Tell("write " + anna + " Are you there"), "yes") << "Ben isn't told";
    // Loads the conversations again, so that the message is missing because it is withheld and not
    // because it is late. Ben still finds it on his side.
    LoadTalks();
    EXPECT_EQ(Count(TalkWith(benId), "Are you there"), 0);
    EXPECT_EQ(ben.Tell("hears " + anna + " Are you there"), "1");
}

TEST_F(PeopleTest, TheTeamIsUpToDateAfterALostConnection) {
    Pull(R"({"managers": 0})");
    OtherGame ben(server, "PeopleTest.Ben");
    ASSERT_FALSE(ben.Tell("enter veteran-ben").empty()); // may have a team
    const std::string team = ben.Tell("found");
    Enter("veteran-anna");
    ASSERT_TRUE(Join("Global")); // Anna has opened the chat before
    const std::string anna = std::to_string(Self());
    // Makes a change happen while Anna's game is cut off. Tell waits for Ben's answer, so the
    // change is complete before the next request connects her again, and her game has to catch up
    // on what it missed.
    const auto whileAway = [&](const std::string& order) {
        Service::Get<INetworkService>().Disconnect();
        EXPECT_EQ(ben.Tell(order + " " + anna), "yes");
        Ask(Operations::ChatIgnoreListOp); // any request reconnects the events
    };
    Ask(Operations::JoinTeamOp, {.TeamId = std::stoll(team), .UserId = Self()});
    bool isLoaded = false;
    TeamsController::Instance().GetTeamData(std::stoll(team),
                                            {this, [&](const TeamsController::TeamPointer&) { isLoaded = true; }});
    ASSERT_TRUE(StepUntil([&] { return isLoaded; }));
    // Having loaded the data of a team mustn't make the player a member of it.
    EXPECT_FALSE(UserController::UserTeam().IsOnTeam()) << "the player only applied";
    // Anna looks at another team while she waits.
    const auto others = Ask(Operations::GetTeamsListOp, {.Count = 1}).TeamListDto;
    // The team loaded last is now a different one from that which will admit her, so the game
    // can't simply take the data at hand for her own team.
    isLoaded = false;
    TeamsController::Instance().GetTeamData(others.front()->TeamId,
                                            {this, [&](const TeamsController::TeamPointer&) { isLoaded = true; }});
    ASSERT_TRUE(StepUntil([&] { return isLoaded; }));
    whileAway("admit");
    EXPECT_TRUE(StepUntil([] { return UserController::UserTeam().IsUserTeamDataLoaded(); }, 15));
    // Nothing is unread right after the admission, so the unread message found next must be Ben's
    // greeting.
    EXPECT_FALSE(Chat().HasUnseenTeamMessages());
    EXPECT_EQ(ben.Tell("greet"), "yes");
    EXPECT_TRUE(StepUntil([] { return Chat().HasUnseenTeamMessages(); }, 15));
    whileAway("dismiss");
    EXPECT_TRUE(StepUntil([] { return !UserController::UserTeam().IsOnTeam(); }, 15));
    // Anna answers a question about a member that was open all the time.
    Log::Subscribe(LogCategory::Error, {this, [](const LogEntry& entry) {
                                            EXPECT_EQ(entry.ToString().find("PromoteTeamMember"), std::string::npos);
                                        }});
    // Her membership has already ended, so this comes too late. The subscription stands before the
    // call because the test fails if an error that names PromoteTeamMember is logged from here on.
    TeamsController::Instance().ChangeMembershipLevel(Self(), TeamMembershipLevel::Veteran);
    Ask(Operations::ChatIgnoreListOp); // the response to an earlier request would be here too
}

// Otherwise this game would offer what another device or another officer of the team has done already.
TEST_F(PeopleTest, ATeamIsTheSameOnAllDevicesAndForAllOfficers) {
    Pull(R"({"managers": 0})");
    OtherGame ben(server, "PeopleTest.Ben");
    const std::string applicant = ben.Tell("enter veteran-ben");
    ASSERT_FALSE(applicant.empty());
    Enter("veteran-anna");
    CreateTeamRequest founded{.Name = "Early Birds", .Tag = "EB", .Description = "We train at dawn."};
    founded.IsPrivate = true;
    const std::int64_t team = Ask(Operations::CreateTeamOp, founded).TeamDto->TeamId;
    // The team was founded with a bare request, past the controller, so the game has to hear of it
    // from the server like another device would.
    EXPECT_TRUE(StepUntil([] { return UserController::UserTeam().IsOnTeam(); }, 10));
    // Follows the pointer to the team's data without a check, so it may be called only once the
    // player is on the team.
    const auto applications = [] { return UserController::UserTeam().UserTeamData()->GetTeamApplications().size(); };
    EXPECT_EQ(ben.Tell("apply " + std::to_string(team)), "yes");
    ASSERT_TRUE(StepUntil([&] { return applications() == 1; }, 10));
    // Also sent past the controller, as if another officer had refused the applicant; the list in
    // this game has to become empty by itself.
    Ask(Operations::RespondToTeamJoinRequestOp, {.TeamId = team, .UserId = std::stoll(applicant), .accepted = false});
    EXPECT_TRUE(StepUntil([&] { return applications() == 0; }, 10));
}

TEST_F(PeopleTest, AnInvitationDisappearsTogetherWithTheTournament) {
    Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages")); // letters without texts are not shown
    Pull(R"({"managers": 0})");
    OtherGame ben(server, "PeopleTest.Ben");
    ASSERT_FALSE(ben.Tell("enter veteran-ben").empty());
    Enter("veteran-anna");
    const auto invitations = [] {
        return std::ranges::count(InboxController::Instance().GetAllValidMessages(),
                                  InboxMessageType::PrivateTournamentInvite,
                                  [](const auto& letter) { return letter->MessageTypeId; });
    };
    // The inbox may already hold invitations, so the test compares with this number: from 2 it has
    // to rise to 3 and fall back to 2.
    const auto before = invitations();
    EXPECT_EQ(ben.Tell("invite " + std::to_string(Self())), "yes");
    ASSERT_TRUE(StepUntil([&] { return invitations() == before + 1; }, 15));
    EXPECT_EQ(ben.Tell("cancel"), "yes");
    EXPECT_TRUE(StepUntil([&] { return invitations() == before; }, 15)) << "the player could only accept it in vain";
}

TEST_F(PeopleTest, AMessageArrivesOnceDespiteALostAnswer) {
    Pull(R"({"managers": 0})");
    Enter("anna");
    ASSERT_TRUE(Join("Global"));
    const auto global = Chat().GetChannel("Global");
    // The server has received it, but its answer is cut off.
    Pull(R"({"path": "GameRequest/PublicChatSend", "times": 1, "sentPart": 0.5})");
    // The sender sees success although the first answer was cut off, so the game has to send the
    // message again. The server must recognise the repetition, or the text would appear twice.
    EXPECT_TRUE(Write(global, "Can you hear me?"));
    EXPECT_TRUE(StepUntil([&] { return Count(global, "Can you hear me?") == 1; }, 10));

    std::optional<bool> sent;
    global->SendMessage("Still here?", {this, [&] { sent = true; }}, {this, [&] { sent = false; }});
    // The server ends right after the message is handed over, so it may or may not have been
    // stored. Both are allowed, but the report has to be true: success means one copy in the
    // channel, failure means none.
    server.Kill(SIGKILL);
    server.Start();
    ASSERT_TRUE(StepUntil([&] { return sent.has_value(); }));
    const int arrived = *sent ? 1 : 0;
    EXPECT_TRUE(StepUntil([&] { return Count(global, "Still here?") == arrived; }, 15));
    // The new connection after the restart mustn't bring the earlier message a second time either.
    EXPECT_EQ(Count(global, "Can you hear me?"), 1);
}

TEST_F(PeopleTest, QuickMessagesKeepTheirOrderAndMayBeEqual) {
    Pull(R"({"managers": 0})");
    Enter("anna");
    ASSERT_TRUE(Join("Global"));
    const auto global = Chat().GetChannel("Global");
    // Only the first message is delayed, so the later ones would overtake it if they didn't wait
    // their turn.
    Pull(R"({"path": "GameRequest/PublicChatSend", "times": 1, "delay": 500})");
    // The two equal lines are meant: a guard against repeated requests mustn't take the second
    // "Ha" for a copy of the first.
    const std::vector<std::string> lines{"Ha", "Ha", "What a fight"};
    for (const std::string& line : lines)
        global->SendMessage(line, {}, {});
    EXPECT_TRUE(StepUntil([&] { return Count(global, lines.back()) != 0 && Count(global, "Ha") == 2; }, 10));
    // The line sent last also has to be the last one in the channel.
    EXPECT_EQ(global->LastMessage()->Message, lines.back());
}

TEST_F(PeopleTest, CountsUnreadChannelsNotMessages) {
    Enter("veteran-anna");
    ASSERT_TRUE(Join("Global"));
    UnreadMessages& waiting = UnreadMessages::Instance();
    waiting.Check();
    ASSERT_TRUE(StepUntil([&] { return waiting.IsUnread("Global"); }, 15));
    const std::int32_t before = waiting.Total();
    // The total is smaller than the number of channels to join, so at least one of them is left
    // out.
    EXPECT_LT(before, std::ssize(Chat().GetChannelIdsToJoin())) << "the recruitment channel is not counted";
    waiting.MarkRead("Global");
    // Reading one channel lowers the total by one, however many messages were waiting in it: a
    // total of 3 becomes 2.
    EXPECT_EQ(waiting.Total(), before - 1);
}

// A broken screen, for example, throws when it hears of the change. The next request must still be sent.
TEST_F(PeopleTest, AFailureWhileReadingFriendsDoesNotBlockLaterRequests) {
    Enter("veteran");
    FriendsController& friends = FriendsController::Instance();
    // The result has three states: empty if no answer came, false for a failure and true for
    // success. An empty one equals neither false nor true, so a request that hangs fails both
    // checks below.
    const auto load = [&] {
        std::optional<bool> loaded;
        friends.GetFriends(Completion<bool>({this, [&](bool succeeded) { loaded = succeeded; }}, false));
        EXPECT_TRUE(StepUntil([&] { return loaded.has_value(); }, 20));
        return loaded;
    };
    // Kept in a variable because the same delegate has to be removed again before the second
    // attempt.
    const Delegate<> broken(this, [] { throw std::runtime_error("broken"); });
    friends.OnFriendsChanged += broken;
    EXPECT_EQ(load(), false);
    friends.OnFriendsChanged -= broken;
    // With the failing listener gone, the next request has to be sent and succeed, which it
    // couldn't if the controller still took the first one for unfinished.
    EXPECT_EQ(load(), true);
}

TEST_F(PeopleTest, ManagersTalkAnswerAndBecomeFriends) {
    Enter("anna");
    ASSERT_TRUE(Join("Global"));
    const auto global = Chat().GetChannel("Global");
    // The last check reads this list again after new messages have come, so it has to be the
    // channel's own list and not a copy.
    const auto& said = global->Messages();
    ASSERT_GT(said.size(), 5U) << "the channel already has messages";
    // No message may be empty or contain braces, which would be left over from a placeholder that
    // wasn't filled in.
    EXPECT_TRUE(std::ranges::none_of(said, [](const auto& message) {
        return message->Message.empty() || message->Message.find_first_of("{}") != std::string::npos;
    }));

    const std::int64_t manager = said.back()->Author->UserId;
    // The id is noted now because the last message changes as others go on talking. A higher id at
    // the end proves that something new was said.
    const std::int64_t before = said.back()->Id;
    EXPECT_TRUE(Write(Begin(manager), "Good evening"));
    EXPECT_TRUE(AskToBeFriends(manager));
    // Moves time ahead, as the managers' answers and their consent to a friendship aren't expected
    // at once.
    Advance(3600);
    const auto hasAnswered = [&] {
        return std::ranges::any_of(TalkWith(manager)->Messages(),
                                   [&](const auto& message) { return message->Author->UserId == manager; });
    };
    EXPECT_TRUE(StepUntil(hasAnswered, 15));
    EXPECT_TRUE(StepUntil([&] { return StatusOf(manager) == FriendStatusType::Accepted; }, 15));
    EXPECT_TRUE(StepUntil([&] { return said.back()->Id > before; }, 15)) << "other managers keep talking";
}

}
