/*
 * Exercises chat, friendships and ignoring through the same operations that a client sends, in a
 * world with two players, Anna and Ben. Requests go through Ask, while Transact works on the
 * tables directly to set up a nationality, a team or many messages. The helpers reduce replies to
 * texts, an error code or a status, so that the tests compare plain values. Where simulated
 * managers have to react, a test first advances DeviceClock and then calls CatchUp, and reads the
 * channel after that.
 */
#include "server/social/Chat.h"

#include "base/core/DeviceClock.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Phrases.h"
#include "server/player/Account.h"
#include "server/social/Friends.h"
#include "server/store/Table.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "server/tables/Team.h"
#include "server/tables/TeamMember.h"
#include "shared/messages/Account.h"
#include "shared/messages/Chat.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/messages/Teams.h"
#include "shared/rules/UserHelper.h"
#include "support/StoredWorld.h"

namespace tolvex::server {

namespace {

// GoogleTest constructs the fixture anew for each test, so the constructor opens a world and adds
// both managers every time. The two ids hold for the running test only.
struct ChatTest : StoredWorld {
    std::int64_t anna = 0;
    std::int64_t ben = 0;

    ChatTest() {
        Open();
        anna = AddManager("annaGuest");
        ben = AddManager("benGuest");
    }

    // The error code of a refused request, or none.
    template<class Request, class Response>
    std::optional<CustomErrorCode> Refused(std::int64_t manager, const Operation<Request, Response>& operation,
                                           const std::type_identity_t<Request>& request) {
        // The request is really carried out if nothing refuses it, so a call has the same effects
        // as Ask and an accepted message counts as sent. Other exceptions than Refusal pass
        // through and fail the test. The type_identity_t in the signature keeps the request out of
        // template deduction: Request follows from the operation alone, and callers can pass a
        // braced list.
        try {
            Ask(manager, operation, request);
            return std::nullopt;
        } catch (const Refusal& refusal) {
            return refusal.code;
        }
    }
    // Asks as the reader, so the result is that side's view of the talk. The two views can differ:
    // once Ben ignores Anna, her new text is in TalkOf(anna, ben) but not in TalkOf(ben, anna).
    // The bytes are copied unchanged, so comparisons are made byte by byte.
    std::vector<std::string> TalkOf(std::int64_t reader, std::int64_t other) {
        std::vector<std::string> texts;
        for (const auto& message :
             Ask(reader, Operations::GetPrivateChannelFullChatOp, {.ChannelId = "", .FriendId = other}).History)
            texts.emplace_back(message->MessageBytes.begin(), message->MessageBytes.end());
        return texts;
    }
    // The history comes with the reply to a join, so reading it here also has the effects of
    // joining. One channel is requested, which is why the first entry is the right one. For a
    // channel that the reader may not join, Ask throws a Refusal.
    std::vector<std::string> HistoryOf(std::int64_t reader, const std::string& channel) {
        JoinChatChannelRequest request;
        request.Channels = {channel};
        std::vector<std::string> texts;
        const auto joined = Ask(reader, Operations::JoinChatChannelOp, request);
        for (const auto& message : joined.ChatChannels.at(0)->History)
            texts.emplace_back(message->MessageBytes.begin(), message->MessageBytes.end());
        return texts;
    }
    // Whether a manager's message is one of their lines for this topic.
    static bool IsAbout(const std::string& topic, const std::string& text, const std::string& language) {
        // Tries all 16 keys of a topic, from "Managers/Greeting/Friendly/1" to
        // "Managers/Greeting/Shy/4", because a test can't know which manner and which line a
        // manager picks.
        for (const char* const way : {"Friendly", "Proud", "Dry", "Shy"})
            for (const char* const number : {"/1", "/2", "/3", "/4"}) {
                const std::string line =
                    Process::Get<Phrases>().Get(language, "Managers/" + topic + "/" + way + number);
                // Names are filled in for the placeholders, so only the text before the first
                // brace and after the last one can be compared. For "Hi {0}, well done!" names is
                // 3 and after is 6, which leaves "Hi " and ", well done!". Without placeholders,
                // find returns npos and min cuts it to the length, so the whole line is compared.
                const std::size_t names = std::min(line.find('{'), line.size());
                const std::size_t after = line.find_last_of('}') + 1; // 0 without placeholders
                // An empty line has to be skipped, since every text starts and ends with an empty
                // string and would match.
                if (!line.empty() && text.starts_with(line.substr(0, names)) && text.ends_with(line.substr(after)))
                    return true;
            }
        return false;
    }
    // Fills the notification data by calling Adds directly in a transaction, without a request of
    // the player.
    RedDotNotificationsDataDTO RedDots(std::int64_t manager) {
        RedDotNotificationsDataDTO dots;
        Transact([&](Transaction& tx) { Adds<RedDotNotificationsDataDTO>::To(tx.PlayerOf(manager), dots); });
        return dots;
    }
    // Each side has its own status for the same relation: after Anna's request she reads
    // RequestFrom and Ben reads RequestTo.
    FriendStatusType StatusOf(std::int64_t who, std::int64_t whom) {
        for (const auto& relation : Ask(who, Operations::FriendsOp, {}).List)
            if (relation->UserId == whom) return relation->Status;
        // Without an entry for the other player the value-initialized status comes back, which the
        // tests compare with FriendStatusType{}.
        return {};
    }
};

}

TEST_F(ChatTest, OpensOnlyTheChannelsThatAPlayerMayJoin) {
    // These two fields decide which country, region and team channels are open to Anna in the
    // cases below.
    Transact([&](Transaction& tx) {
        tx.Change<Manager>(anna)->NationalityId = 27; // Germany
        tx.Change<Manager>(anna)->TeamId = 5;
    });
    // "team_55" begins with the name of her own channel "team_5", so comparing only the beginning
    // would let her in. The id of her private talk with Ben is closed here although she takes part
    // in it: private talks are read with GetPrivateChannelFullChatOp.
    const std::vector<std::pair<std::string, bool>> cases{
        {"Global", true},   {"Western Europe", true},           {"Germany", true},
        {"team_5", true},   {Chat::RecruitmentChannel(), true}, {"France", false},
        {"team_55", false}, {"North America", false},           {UserHelper::GenerateUserChannelId(anna, ben), false},
        {"", false}};
    for (const auto& [channel, isOpen] : cases) {
        JoinChatChannelRequest request;
        request.Channels = {channel};
        EXPECT_EQ(!Refused(anna, Operations::JoinChatChannelOp, request), isOpen) << channel;
        // The recruitment channel can be joined but not written to with PublicChatSendOp. Its
        // posts come from ShareTeamLinkOp, as a later test shows.
        const bool mayWrite = isOpen && channel != Chat::RecruitmentChannel();
        EXPECT_EQ(!Refused(anna, Operations::PublicChatSendOp, {.Message = "Hello", .Channel = channel}), mayWrite)
            << channel;
    }
    // A channel that the player may not join is left out; the others are joined.
    JoinChatChannelRequest several;
    several.Channels = {"Global", "team_5"};
    EXPECT_EQ(Ask(ben, Operations::JoinChatChannelOp, several).ChatChannels.size(), 1);
}

TEST_F(ChatTest, KeepsTheLatestChannelMessagesAndAllPrivateOnes) {
    // Each round has a transaction of its own and writes the same number to the public channel and
    // to the private talk, so the two limits can be compared.
    for (int i = 0; i < 130; ++i)
        Transact([&](Transaction& tx) {
            Chat::Post(tx, anna, "Global", std::to_string(i));
            Chat::Write(tx, anna, ben, std::to_string(i));
        });
    const auto history = HistoryOf(ben, "Global");
    // Of the 130 posts the reply has the latest 100, ordered from old to new, so "129" is at the
    // end. The private talk still has all 130 and begins with "0".
    EXPECT_EQ(history.size(), 100);
    EXPECT_EQ(history.back(), "129");
    EXPECT_EQ(TalkOf(ben, anna).size(), 130);
    EXPECT_EQ(TalkOf(anna, ben).front(), "0");
}

// With few speakers, chance often picks one of them twice.
TEST_F(ChatTest, AChannelKeepsItsMessagesHoweverOftenAPlayerJoins) {
    // Twenty teams mean twenty separate channels and so twenty chances for the same speaker to be
    // picked more than once.
    for (std::int64_t team = 1; team <= 20; ++team) {
        Transact([&](Transaction& tx) { tx.Change<Manager>(anna)->TeamId = team; });
        const auto history = HistoryOf(anna, Chat::TeamChannel(team));
        EXPECT_FALSE(history.empty()) << team;
        // The second join must return the very same list, so joining again may neither add, drop
        // nor reorder messages.
        EXPECT_EQ(HistoryOf(anna, Chat::TeamChannel(team)), history) << team;
    }
    EXPECT_FALSE(HistoryOf(anna, "United States").empty()) << "rows leave out this country";
}

TEST_F(ChatTest, ManagersTalkWhenTheirGladiatorsAreTheirStrongestFighters) {
    Transact([](Transaction& tx) {
        // The fighter's id is computed from the manager's, as FirstComputedId plus the manager's
        // id, so the row can be changed without searching for it. The change is made before Anna
        // reads the channel for the first time.
        for (const Manager* manager : tx.ReadAll<Manager>("WHERE IsMadeUp"))
            tx.Change<Fighter>(Table::FirstComputedId + manager->Id)->SumSkills = 5000;
    });
    EXPECT_FALSE(HistoryOf(anna, "Global").empty());
}

TEST_F(ChatTest, RefusesEmptyTooLongAndTooManyMessages) {
    // Sends a real message as Anna and returns the refusal's code. The accepted ones add up
    // towards the limit that is tested further down, so the order of the calls matters.
    const auto send = [&](const std::string& text) {
        return Refused(anna, Operations::SendPrivateChatOp, {.Message = text, .ToUserId = ben});
    };
    // Spaces and line breaks alone count as an empty message.
    EXPECT_EQ(send(" \n "), CustomErrorCode::SendPrivateChatFailed);
    EXPECT_EQ(send("\u202E\u2067"), CustomErrorCode::SendPrivateChatFailed) << "these only turn the text around";
    // One character more than the 300 that are allowed.
    EXPECT_EQ(send(std::string(301, 'a')), CustomErrorCode::SendPrivateChatFailed);
    std::string long300;
    // In UTF-8 an "ö" takes two bytes, so this text has 600 bytes but 300 characters. That it is
    // accepted shows that the limit counts characters.
    for (int i = 0; i < 300; ++i)
        long300 += "ö";
    EXPECT_EQ(send(long300), std::nullopt);
    // Nine more messages make ten with the long one, and the next is answered with
    // UserIsChatMuted. The three refused before don't count, otherwise the mute would come
    // earlier.
    for (int i = 1; i < 10; ++i)
        EXPECT_EQ(send("again"), std::nullopt);
    EXPECT_EQ(send("once more"), CustomErrorCode::UserIsChatMuted);
    // Anna has used up her messages by now and still gets SendPrivateChatFailed, so writing to
    // oneself is checked before the number of messages.
    EXPECT_EQ(Refused(anna, Operations::SendPrivateChatOp, {.Message = "me", .ToUserId = anna}),
              CustomErrorCode::SendPrivateChatFailed);
    // After Ben has reset his game, his old id is no longer a valid recipient. This too is
    // answered with its own code and not with the mute.
    Ask(ben, Operations::ResetGameDataOp, {});
    EXPECT_EQ(send("Are you there?"), CustomErrorCode::InvalidChannelKey) << "trying again wouldn't help";
}

TEST_F(ChatTest, ALetterCarriesFewAccents) {
    std::string pile = "e";
    // U+0301 is a combining accent, which is drawn on the letter before it. 120 of them on a
    // single "e" would cover the lines above.
    for (int i = 0; i < 120; ++i)
        pile += "\u0301";
    for (const std::string& text : {pile, std::string("Việt שָׁלוֹם ที่นี่")})
        Ask(anna, Operations::SendPrivateChatOp, {.Message = text, .ToUserId = ben});
    // Three accents are left of the 120. The second text must come back unchanged: Hebrew and Thai
    // letters properly carry two marks, so a limit of one would spoil real words.
    EXPECT_EQ(TalkOf(ben, anna), (std::vector<std::string>{"e\u0301\u0301\u0301", "Việt שָׁלוֹם ที่นี่"}));
}

TEST_F(ChatTest, HidesMessagesOfIgnoredPlayersWithoutTellingThem) {
    // ActionId 1 starts ignoring a player and 2 ends it, as the calls further down show.
    Ask(ben, Operations::ChatIgnoreOp, {.UserId = anna, .ActionId = 1});
    EXPECT_EQ(Ask(ben, Operations::ChatIgnoreListOp, {}).List.size(), 1);
    Ask(anna, Operations::SendPrivateChatOp, {.Message = "Are you there?", .ToUserId = ben});
    Ask(anna, Operations::FriendsRequestOp, {.UserId = ben});
    // On Anna's side everything looks as usual: her message is in the talk and her request is
    // pending.
    EXPECT_EQ(TalkOf(anna, ben), std::vector<std::string>{"Are you there?"});
    EXPECT_EQ(StatusOf(anna, ben), FriendStatusType::RequestFrom);

    // On Ben's side there is no trace: no text, no channel in his list, no friend request and no
    // red dot.
    EXPECT_TRUE(TalkOf(ben, anna).empty());
    EXPECT_TRUE(Ask(ben, Operations::GetPrivateChannelsRequestOp, {}).PrivateChatChannels.empty());
    EXPECT_EQ(StatusOf(ben, anna), FriendStatusType{});
    EXPECT_TRUE(RedDots(ben).RecentSentFromOtherPrivateMessagesDates.Empty());

    Ask(ben, Operations::ChatIgnoreOp, {.UserId = anna, .ActionId = 2});
    Ask(anna, Operations::SendPrivateChatOp, {.Message = "And now?", .ToUserId = ben});
    // The message sent while he ignored her stays hidden afterwards, and only the new one appears.
    // The friend request does appear, since a pending one can't be repeated.
    EXPECT_EQ(TalkOf(ben, anna), std::vector<std::string>{"And now?"});
    EXPECT_EQ(StatusOf(ben, anna), FriendStatusType::RequestTo) << "Anna can't send her request again";

    Ask(ben, Operations::ChatIgnoreOp, {.UserId = anna, .ActionId = 1});
    // "And now?" arrived while he didn't ignore her, so the red dot must follow the present ignore
    // list and not the one at the time of sending.
    EXPECT_TRUE(RedDots(ben).RecentSentFromOtherPrivateMessagesDates.Empty()) << "he can't see the unread message";
}

TEST_F(ChatTest, TellsBothPlayersTheirFriendStatus) {
    Ask(anna, Operations::FriendsRequestOp, {.UserId = ben});
    // The direction is seen from the reader: RequestTo marks the player who was asked and who can
    // accept.
    EXPECT_EQ(StatusOf(ben, anna), FriendStatusType::RequestTo);
    EXPECT_EQ(RedDots(ben).RedDotNotifications[RedDotType::FriendRequests], 1);
    EXPECT_EQ(Refused(anna, Operations::FriendsAcceptOp, {.UserId = ben}), CustomErrorCode::FriendsAcceptFailed)
        << "only Ben can accept";
    Ask(ben, Operations::FriendsAcceptOp, {.UserId = anna});
    EXPECT_EQ(StatusOf(anna, ben), FriendStatusType::Accepted);
    EXPECT_EQ(StatusOf(ben, anna), FriendStatusType::Accepted);
    // One side is enough to end a friendship, and it ends for both. Ben's own attempt is then
    // refused, because there is nothing left to remove.
    Ask(anna, Operations::FriendsRemoveOp, {.UserId = ben});
    EXPECT_EQ(StatusOf(ben, anna), FriendStatusType{});
    EXPECT_EQ(Refused(ben, Operations::FriendsRemoveOp, {.UserId = anna}), CustomErrorCode::FriendsRemoveFailed);
}

TEST_F(ChatTest, CountsMessagesOfOthersSinceTheLastVisit) {
    Ask(anna, Operations::SendPrivateChatOp, {.Message = "One", .ToUserId = ben});
    Ask(anna, Operations::PublicChatSendOp, {.Message = "Two", .Channel = "Global"});
    // Both players use the same key for their talk, so one id serves for counting as Ben, as Anna
    // and as an outsider.
    const std::string talk = UserHelper::GenerateUserChannelId(anna, ben);
    const std::int32_t now = server->CustomNow();
    // Returns how many messages of others in the channel are newer than the given read date. A
    // date of 0 counts from the beginning.
    const auto count = [&](std::int64_t reader, const std::string& channel, std::int32_t read) {
        GetUnreadMessageCountsRequest request;
        request.ChannelReadDates.Emplace()[channel] = read;
        return Ask(reader, Operations::GetUnreadMessageCountsOp, request).ChannelMessageCounts[channel];
    };
    EXPECT_EQ(count(ben, talk, 0), 1);
    EXPECT_EQ(count(ben, "Global", 0), 1);
    // A read date after the message leaves nothing to count.
    EXPECT_EQ(count(ben, talk, now + 10), 0);
    EXPECT_EQ(count(anna, talk, 0), 0) << "own messages don't count";
    EXPECT_EQ(count(AddManager("eveGuest"), talk, 0), 0) << "outsiders see nothing";
    EXPECT_GT(count(ben, "United States", 0), 0) << "also before anybody has opened the channel";
}

TEST_F(ChatTest, SimulatedManagersAnswerChatMessages) {
    struct Case {
        const char* language;
        const char* said;
        std::string answered; // the topic of the expected answer
    };
    // Several cases contain a word that misleads out of context. "This" contains "hi", and the
    // German "bot" is the past tense of "bieten", so neither a greeting nor a question about
    // robots is meant. "Hallo! Bist du ein Mensch?" is both a greeting and a question, and the
    // question must win. "voce e real?" is Portuguese typed without its accents.
    const Case cases[]{{"en", "Hey, what's up?", "Well"},
                       {"DE", "Vielen Dank!!", "Welcome"},
                       {"TR", "Bir dövüşe ne dersin", "TrashTalk"},
                       {"ja", "またね。", "Bye"},
                       {"ar-EG", "هل تربح؟", "Question"},
                       {"en", "This knowledge is free", "Answer"},
                       {"en", "Are you a real person?", "Human"},
                       {"DE", "Hallo! Bist du ein Mensch?", "Human"},
                       {"zh-CN", "你是机器人吗？", "Human"},
                       {"en", "Are you guys real?", "Human"},
                       {"pt-BR", "voce e real?", "Human"},
                       {"en", "That was a human mistake.", "Answer"},
                       {"en", "I'll show you a real knockout.", "TrashTalk"},
                       {"DE", "Hast du echt gewonnen?", "Question"},
                       {"DE", "Hallo, ihr Menschen!", "Answer"},
                       {"DE", "Er bot mir einen Kampf an.", "TrashTalk"}};
    std::vector<std::int64_t> managers;
    Transact([&](Transaction& tx) {
        // Fetches one manager for each case, so every talk starts empty and has exactly two
        // messages after the answer.
        for (const Manager* manager : tx.ReadAll<Manager>("WHERE IsMadeUp ORDER BY Id LIMIT ?", std::ssize(cases)))
            managers.push_back(manager->Id);
    });
    for (std::size_t i = 0; i < std::size(cases); ++i) {
        const auto& [language, said, answered] = cases[i];
        // The language belongs to Anna, the reader, and the answer is expected in it. It has to be
        // set before she writes and reads.
        Transact([&](Transaction& tx) { Accounts::SetLanguage(tx.PlayerOf(anna), language); });
        Ask(anna, Operations::SendPrivateChatOp, {.Message = said, .ToUserId = managers.at(i)});
        // Answers take some time, so the clock moves on first and CatchUp then does the work that
        // has become due.
        DeviceClock::Advance(TimeSpan::FromMinutes(5));
        CatchUp();
        const auto talk = TalkOf(anna, managers.at(i));
        ASSERT_EQ(talk.size(), 2U) << said;
        EXPECT_TRUE(IsAbout(answered, talk.back(), language)) << said << " - " << talk.back();
    }
}

TEST_F(ChatTest, AGreetingIsAnsweredInEachChannel) {
    std::int64_t team = 0;
    Transact([&](Transaction& tx) {
        // Anna joins a team that has at least one simulated manager, since otherwise nobody could
        // answer in the team's channel.
        team = tx.ReadFirst<Manager>("WHERE IsMadeUp AND TeamId > 0")->TeamId;
        tx.Change<Manager>(anna)->TeamId = team;
    });
    const std::vector<std::string> channels{std::string(Chat::Everybody), "United States", Chat::TeamChannel(team)};
    for (const std::string& channel : channels)
        Ask(anna, Operations::PublicChatSendOp,
            {.Message = channel == channels.back() ? "Hi team!" : "Hello", .Channel = channel});
    DeviceClock::Advance(TimeSpan::FromSeconds(100));
    CatchUp();
    // The answer must be the latest message in the channel, after Anna's own greeting.
    for (const std::string& channel : channels)
        EXPECT_TRUE(IsAbout("Greeting", HistoryOf(anna, channel).back(), "en"))
            << channel << " - " << HistoryOf(anna, channel).back();

    // Ben reads the same channel in German, so a manager's line is put into words for its reader
    // and not fixed when it is written.
    Transact([&](Transaction& tx) { Accounts::SetLanguage(tx.PlayerOf(ben), "DE"); });
    EXPECT_TRUE(IsAbout("Greeting", HistoryOf(ben, channels.front()).back(), "DE")) << "each reads their own language";
}

TEST_F(ChatTest, OnlyAdministratorsMakeAnnouncements) {
    // Anna is an ordinary player, and a short text like this one is accepted from her in "Global",
    // so it is the channel that makes the difference.
    const PublicChatSendRequest news{.Message = "The league begins.", .Channel = "Announcements"};
    EXPECT_EQ(Refused(anna, Operations::PublicChatSendOp, news), CustomErrorCode::PublicChatSendFailed);
}

TEST_F(ChatTest, ATeamsRecruitingMessageHasAllDataOfItsRow) {
    std::int64_t team = 0;
    Transact([&](Transaction& tx) {
        // The name contains the sign that separates the fields of MessageArgs. It must become "/",
        // or a reader would split the name in two and shift all later fields.
        team =
            tx.Add(Team{.Name = "Harbour|Crew", .Tag = "HAC", .BadgeIcon = 12, .BadgeColor = -5, .BadgeBackground = 3})
                .Id;
        // A membership is stored twice, as a TeamMember row and as the manager's TeamId, so both
        // are set.
        tx.Add(TeamMember{.TeamId = team, .UserId = anna, .Level = TeamMembershipLevel::Leader});
        tx.Change<Manager>(anna)->TeamId = team;
    });
    Ask(anna, Operations::ShareTeamLinkOp, {.TeamId = team});
    JoinChatChannelRequest request;
    request.Channels = {Chat::RecruitmentChannel()};
    const auto joined = Ask(ben, Operations::JoinChatChannelOp, request);
    ASSERT_EQ(joined.ChatChannels.at(0)->History.size(), 1);
    // The badge comes as background, color and icon, here 3, -5 and 12, which is a different order
    // from the fields of Team. The team's id is last.
    EXPECT_EQ(joined.ChatChannels.at(0)->History.at(0)->MessageArgs,
              "Harbour/Crew|HAC|1|0|0|3|-5|12|" + std::to_string(team));

    // Server-made teams with room look for members too.
    DeviceClock::Advance(TimeSpan::FromHours(5));
    CatchUp();
    EXPECT_GT(Ask(ben, Operations::JoinChatChannelOp, request).ChatChannels.at(0)->History.size(), 3);
}

}
