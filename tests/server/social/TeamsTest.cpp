/*
 * Plays out the life of teams on a stored world: founding, applying, ranks, invitations,
 * succession and the end of a team. A test sends operations as Anna, Ben or Cleo, and then checks
 * ranks, letters, member lists and money, either in a reply or in a transaction of its own.
 * Transactions also set up what the tests don't do by request, such as wallets, the time a manager
 * was last seen, or the consent of a simulated friend. The clock is frozen before the world opens;
 * the tests move it with Pass, which also lets the server catch up, so simulated managers act
 * between two steps of a test.
 */
#include "server/player/Teams.h"
#include "base/core/CustomDate.h"
#include "base/core/DeviceClock.h"
#include "server/fighters/Roster.h"
#include "server/player/Account.h"
#include "server/player/Letters.h"
#include "server/player/Wallet.h"
#include "server/social/Friends.h"
#include "server/tables/Letter.h"
#include "server/tables/Manager.h"
#include "server/tables/Team.h"
#include "shared/enums/InboxMessageType.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Chat.h"
#include "shared/messages/Friends.h"
#include "shared/messages/Highscores.h"
#include "shared/messages/Inbox.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/messages/PrivateTournaments.h"
#include "shared/messages/Teams.h"
#include "support/StoredWorld.h"

namespace tolvex::server {

namespace {

using enum TeamMembershipLevel;

struct TeamsTest : StoredWorld {
    std::int64_t anna = 0, ben = 0, cleo = 0;

    TeamsTest() {
        // The clock has to stand still before the world opens, so that the world and the three
        // players start from the same moment.
        DeviceClock::Freeze(DateTime::Utc(2026, 6, 1, 9));
        Open();
        anna = AddPlayer("anna");
        ben = AddPlayer("ben");
        cleo = AddPlayer("cleo");
    }

    // The feature for teams is unlocked here for each player, because the tests send team requests
    // right after the fixture is built.
    std::int64_t AddPlayer(const std::string& login) {
        const std::int64_t id = AddManager(login);
        Transact(
            [&](Transaction& tx) { Features::Unlock(tx.PlayerOf(id), static_cast<std::int32_t>(Unlocks::Teams)); });
        return id;
    }
    // Fields that aren't named keep their defaults. A test that needs another one, such as
    // MinimumGymTier, changes the returned copy.
    static CreateTeamRequest Draft(const std::string& name, const std::string& tag, bool isPrivate) {
        return {.Name = name,
                .Tag = tag,
                .Description = "We train at night.",
                .BadgeIcon = 3,
                .BadgeColor = 0x2471A3,
                .BadgeBackground = 2,
                .IsPrivate = isPrivate};
    }
    // Makes Anna the leader and takes the name "Night Shift" and the tag "NSH". It can succeed
    // once per test, as both must be unique and a player has one team; other teams there need
    // another founder, name and tag.
    std::int64_t Found(bool isPrivate) {
        return Ask(anna, Operations::CreateTeamOp, Draft("Night Shift", "NSH", isPrivate)).TeamDto->TeamId;
    }
    // Request is deduced from the operation alone: std::type_identity_t keeps the last parameter
    // out of deduction, which is what allows a braced list such as {.TeamId = team} there.
    template<class Request, class Response>
    CustomErrorCode Refused(std::int64_t by, const Operation<Request, Response>& operation,
                            const std::type_identity_t<Request>& request) {
        // An exception of another type isn't caught and fails the test, so it can't be mistaken
        // for a refusal.
        try {
            Ask(by, operation, request);
        } catch (const Refusal& refusal) {
            return refusal.code;
        }
        // Ok means that the request was carried out, with all its effects. A test that expects Ok
        // must reckon with the changed world afterwards.
        return CustomErrorCode::Ok;
    }
    // Asks the server's own data instead of a reply, because a reply depends on the reader: an
    // application is hidden from outsiders. Somebody who is neither member nor applicant has the
    // level None.
    TeamMembershipLevel LevelOf(std::int64_t manager, std::int64_t team) {
        return Transact([&](Transaction& tx) { return Teams::LevelOf(tx, team, manager); });
    }
    // Whether Anna sees that the newest friend is already invited to the team.
    bool IsInvited() { return Ask(anna, Operations::FriendsOp, {.UserId = anna}).List.front()->Info->IsAlreadyInvited; }
    // The clock moves first, so that the work done in CatchUp sees the new time. A span is one
    // jump, however long; a test that needs a catch-up on each day calls this once per day.
    void Pass(TimeSpan time) {
        DeviceClock::Advance(time);
        CatchUp();
    }
};

}

TEST_F(TeamsTest, APrivateTeamDecidesWhoJoinsAndEachRankHasItsRights) {
    const std::int64_t team = Found(true);
    // Ben names Cleo as the applicant, but the sender is what counts: Ben becomes Pending and Cleo
    // stays outside.
    const auto asked = Ask(ben, Operations::JoinTeamOp, {.TeamId = team, .UserId = cleo}).TeamDto;
    EXPECT_EQ(LevelOf(ben, team), Pending) << "players apply for themselves";
    EXPECT_EQ(LevelOf(cleo, team), None);
    // The reply to Ben lists Anna and his own application, which makes 2. Cleo asks for the same
    // team and gets 1, Anna alone.
    EXPECT_EQ(asked->Members.size(), 2U);
    EXPECT_EQ(Ask(cleo, Operations::GetTeamOp, {.TeamId = team}).TeamDto->Members.size(), 1U)
        << "the application is private";

    // One request serves two senders: from the applicant himself it is refused, from the leader it
    // works.
    const RespondToTeamJoinRequestRequest yes{.TeamId = team, .UserId = ben, .accepted = true};
    EXPECT_EQ(Refused(ben, Operations::RespondToTeamJoinRequestOp, yes),
              CustomErrorCode::RespondToTeamJoinRequestFailed);
    Ask(anna, Operations::RespondToTeamJoinRequestOp, yes);
    Ask(anna, Operations::PromoteTeamMemberOp, {.UserId = ben, .Rank = Veteran, .TeamId = team});
    EXPECT_EQ(LevelOf(ben, team), Veteran);

    // A veteran may accept applicants too, so this time Ben answers instead of Anna.
    Ask(cleo, Operations::JoinTeamOp, {.TeamId = team});
    Ask(ben, Operations::RespondToTeamJoinRequestOp, {.TeamId = team, .UserId = cleo, .accepted = true});
    // Ben is a veteran and Cleo a plain member by now. The pairs are veteran against leader,
    // member against veteran, member against leader, and finally two who try to remove themselves.
    const struct {
        std::int64_t by, whom;
    } refused[] = {{ben, anna}, {cleo, ben}, {cleo, anna}, {anna, anna}, {ben, ben}};
    for (const auto& [by, whom] : refused)
        EXPECT_EQ(Refused(by, Operations::RemoveTeamMemberOp, {.TeamId = team, .MemberId = whom}),
                  CustomErrorCode::RemoveTeamMemberFailed)
            << by << ' ' << whom;
    // A veteran can't raise himself; the leadership is handed over by the leader, as at the end of
    // this test.
    EXPECT_EQ(Refused(ben, Operations::PromoteTeamMemberOp, {.UserId = ben, .Rank = Leader, .TeamId = team}),
              CustomErrorCode::PromoteTeamMemberFailed);
    // A leader can't go while others are in the team. Once she is the last member she may, and the
    // team ends with her.
    EXPECT_EQ(Refused(anna, Operations::LeaveTeamOp, {.TeamId = team}), CustomErrorCode::LeaderLeaveError);

    // The same veteran who was refused against the leader may remove a plain member.
    Ask(ben, Operations::RemoveTeamMemberOp, {.TeamId = team, .MemberId = cleo});
    EXPECT_EQ(LevelOf(cleo, team), None);
    Transact([&](Transaction& tx) {
        // The highest Id comes first, so this is the newest letter, written to the removed player.
        EXPECT_EQ(tx.ReadAll<Letter>("WHERE UserId = ? ORDER BY Id DESC", cleo).front()->TitleKey, "TeamKickedPlayer");
    });
    // Making somebody else the leader is also a step down: Anna becomes a veteran in the same
    // request, so the team doesn't end up with two leaders.
    Ask(anna, Operations::PromoteTeamMemberOp, {.UserId = ben, .Rank = Leader, .TeamId = team});
    EXPECT_EQ(LevelOf(ben, team), Leader);
    EXPECT_EQ(LevelOf(anna, team), Veteran);
}

TEST_F(TeamsTest, NamesAreUniqueAndDecentAndRenamingCosts) {
    const std::int64_t team = Found(false);
    // The first two rows differ from Anna's team only in upper and lower case, one in the name and
    // one in the tag. The others have a valid partner for the part that breaks a rule; the last
    // name is 22 characters long with its spaces.
    const struct {
        const char *name, *tag;
        CustomErrorCode code;
    } refused[] = {{"night shift", "XYZ", CustomErrorCode::TeamNameExist},
                   {"Day Shift", "nsh", CustomErrorCode::TeamTagExist},
                   {"Bastard Crew", "BCR", CustomErrorCode::InvalidTeamNameOrTag},
                   {"No", "NOO", CustomErrorCode::InvalidTeamNameOrTag},
                   {"Day-Shift", "DSH", CustomErrorCode::InvalidTeamNameOrTag},
                   {"[FF0000]Reds", "RED", CustomErrorCode::InvalidTeamNameOrTag},
                   {"Night\u00AD Shift", "NSF", CustomErrorCode::InvalidTeamNameOrTag}, // looks like the first one
                   {"夜の番人", "YB", CustomErrorCode::InvalidTeamNameOrTag},
                   {"Day Shift", "D|S", CustomErrorCode::InvalidTeamNameOrTag},
                   {"Twenty and one letters", "LNG", CustomErrorCode::InvalidTeamNameOrTag}};
    // Ben must stay without a team through the whole table. If one row were accepted, the
    // following ones would be refused for his membership and not for their names.
    for (const auto& [name, tag, code] : refused)
        EXPECT_EQ(Refused(ben, Operations::CreateTeamOp, Draft(name, tag, false)), code) << name;
    // Arabic letters and a digit are fine in a name, and a tag may contain a hyphen although the
    // name "Day-Shift" may not. Cleo sends it because the team is really created, and Ben has to
    // stay free for the requests below.
    EXPECT_EQ(Refused(cleo, Operations::CreateTeamOp, Draft("فريق الليل 7", "D.-'", false)), CustomErrorCode::Ok);

    // The space at the end of the name is deliberate: it must be dropped before the comparison
    // with the stored name, or this edit would count as a paid renaming.
    EditTeamRequest edit{.TeamId = team, .Name = "Night Shift ", .Tag = "NSH", .Description = "We train at night."};
    const auto credits = [&] { return Owned(anna, CurrencyType::Credits); };
    // Enough for both renamings in this test, at 250 credits each.
    Transact([&](Transaction& tx) { Wallet::Give(tx.PlayerOf(anna), {{CurrencyType::Credits, 1000}}); });
    const int before = credits();
    Ask(anna, Operations::EditTeamOp, edit);
    EXPECT_EQ(credits(), before) << "extra spaces change nothing";
    edit.Name = "Day Shift";
    EXPECT_EQ(Ask(anna, Operations::EditTeamOp, edit).TeamDto->Name, "Day Shift");
    // A new name costs 250 credits, whereas the edit before it cost nothing.
    EXPECT_EQ(credits(), before - 250);
    edit.Name = "Day-Shift";
    EXPECT_EQ(Refused(anna, Operations::EditTeamOp, edit), CustomErrorCode::InvalidTeamNameOrTag);
    // A request with this name was just refused, so the name is written straight into the table.
    // The next edit sends it unchanged together with a new description, which shows that the rules
    // for names apply only to a name that changes.
    Transact([&](Transaction& tx) { tx.Change<Team>(team)->Name = edit.Name; });
    edit.Description = "We train by day.";
    EXPECT_EQ(Ask(anna, Operations::EditTeamOp, edit).TeamDto->Description, edit.Description)
        << "an existing name stays valid";
    // Ben isn't in the team, so he can't edit it, even with the values that Anna just stored.
    EXPECT_EQ(Refused(ben, Operations::EditTeamOp, edit), CustomErrorCode::EditTeamFailed);

    // Comparison without regard to case has to work beyond ASCII: Ben's name below differs from
    // this one only in its two capital letters.
    edit.Name = "Ночная Смена";
    Ask(anna, Operations::EditTeamOp, edit);
    EXPECT_EQ(Refused(ben, Operations::CreateTeamOp, Draft("ночная смена", "NCH", false)),
              CustomErrorCode::TeamNameExist);
    // "смен" is a lower-case piece from the second word of "Ночная Смена", so the search ignores
    // case and finds text inside a name.
    EXPECT_EQ(Ask(ben, Operations::GetTeamsListOp, {.Name = "смен", .Count = 20}).TeamListDto.size(), 1U);
}

TEST_F(TeamsTest, APlayerHasOneTeamAndATeamEndsWithItsLastMember) {
    const std::int64_t team = Found(false);
    const std::int64_t other = Ask(cleo, Operations::CreateTeamOp, Draft("Early Birds", "EB", true)).TeamDto->TeamId;
    // Early Birds is private, so this is just an application. The next request goes to an open
    // team, makes Ben a member at once and withdraws the application.
    Ask(ben, Operations::JoinTeamOp, {.TeamId = other});
    Ask(ben, Operations::JoinTeamOp, {.TeamId = team});
    EXPECT_EQ(LevelOf(ben, team), Member);
    EXPECT_EQ(LevelOf(ben, other), None) << "joining ends other applications";
    EXPECT_EQ(Refused(ben, Operations::JoinTeamOp, {.TeamId = other}), CustomErrorCode::MemberAlreadyExists);

    // Cleo searches because she belongs to another team, so the result doesn't depend on being a
    // member.
    const auto find = [&](const std::string& name) {
        return Ask(cleo, Operations::GetTeamsListOp, {.Name = name, .Count = 20}).TeamListDto.size();
    };
    EXPECT_EQ(find("night shift"), 1U);
    // Ben has to leave first, since a leader with other members in the team is refused. When Anna
    // follows, nobody is left and the search no longer finds the team.
    Ask(ben, Operations::LeaveTeamOp, {.TeamId = team});
    Ask(anna, Operations::LeaveTeamOp, {.TeamId = team});
    EXPECT_EQ(find("night shift"), 0U);
}

TEST_F(TeamsTest, ATeamIsRankedByItsMembersTrophies) {
    const std::int64_t team = Found(false);
    Ask(ben, Operations::JoinTeamOp, {.TeamId = team});
    Transact([&](Transaction& tx) {
        // The amounts are large so that the team comes out ahead of the simulated ones. They add
        // up to 3,000,000; the score may be higher, as the check allows for trophies that the two
        // had before.
        Wallet::Give(tx.PlayerOf(anna), {{CurrencyType::Trophies, 2'000'000}});
        Wallet::Give(tx.PlayerOf(ben), {{CurrencyType::Trophies, 1'000'000}});
    });
    const auto first = [&] {
        return *Ask(cleo, Operations::GetTeamsLeaderboardOp, {.Count = 5, .Type = HighscoreType::TopTeams})
                    .TeamsLeaderboardDto.front();
    };
    EXPECT_EQ(first().Id, team);
    const std::int32_t together = first().Score;
    EXPECT_GE(together, 3'000'000);
    Ask(ben, Operations::LeaveTeamOp, {.TeamId = team});
    // Ben takes at least his 1,000,000 with him. The team still has to be in first place with Anna
    // alone, because first() reads the top row without looking for the team.
    EXPECT_LE(first().Score, together - 1'000'000);

    // The team is open, but Cleo was given no trophies here and falls short of the 1,000,000, so
    // she isn't even taken as an applicant.
    Transact([&](Transaction& tx) { tx.Change<Team>(team)->MinManagerPoints = 1'000'000; });
    EXPECT_EQ(Refused(cleo, Operations::JoinTeamOp, {.TeamId = team}), CustomErrorCode::MemberNotMeetReq);
}

TEST_F(TeamsTest, SimulatedTeamsDescribeThemselvesInTheReadersLanguage) {
    // The language belongs to the reader and not to the request for the team: UserInfoOp sets it
    // for Anna, and it stays until the next call of this function.
    const auto read = [&](std::int64_t team, const char* language) {
        Ask(anna, Operations::UserInfoOp, {.LanguageCode = language});
        return std::string(Ask(anna, Operations::GetTeamOp, {.TeamId = team}).TeamDto->Description);
    };
    // Team 1 is one of the simulated teams that exist as soon as the world is open.
    const std::string english = read(1, "en");
    EXPECT_FALSE(english.empty());
    EXPECT_NE(read(1, "de"), english);

    const std::int64_t team = Found(false);
    // Gives Anna's team a text that the server can translate. The edit below sends back the German
    // version, as a leader would who reads German and changes something else. That version must
    // not replace the stored text, or the English reader would get German afterwards.
    Transact([&](Transaction& tx) { tx.Change<Team>(team)->About = english; });
    // The argument read(team, "de") is evaluated before the edit is sent, so Anna's language is
    // already German when the server handles it.
    Ask(anna, Operations::EditTeamOp,
        {.TeamId = team, .Name = "Night Shift", .Tag = "NSH", .Description = read(team, "de")});
    EXPECT_EQ(read(team, "en"), english) << "a leader who changes something else keeps it";
}

TEST_F(TeamsTest, SimulatedManagersAcceptPlayersAndJoinTheirTeams) {
    std::int64_t theirs = 0;
    // The filter leaves teams whose requirements Ben meets; of these the last private one is
    // taken, because an open team would have no application to answer.
    for (const auto& team :
         Ask(ben, Operations::GetTeamsListOp, {.Count = 50, .ShowMeetsRequirmentTeams = true}).TeamListDto)
        if (team->IsPrivate) theirs = team->TeamId;
    ASSERT_NE(theirs, 0);
    Ask(ben, Operations::JoinTeamOp, {.TeamId = theirs});
    EXPECT_EQ(LevelOf(ben, theirs), Pending);
    CreateTeamRequest demanding = Draft("Night Shift", "NSH", false);
    // This demand must not leave the team empty: simulated managers still have to come, as the
    // checks below show.
    demanding.MinimumGymTier = 6;
    const std::int64_t team = Ask(anna, Operations::CreateTeamOp, demanding).TeamDto->TeamId;
    // One wait serves both directions: a simulated team answers Ben's application, and a first
    // simulated manager joins Anna's team.
    Pass(TimeSpan::FromMinutes(45));
    EXPECT_EQ(LevelOf(ben, theirs), Member);
    const auto members = [&] { return Ask(anna, Operations::GetTeamOp, {.TeamId = team}).TeamDto->Members.size(); };
    EXPECT_EQ(members(), 2U);
    const auto newest = Ask(anna, Operations::GetTeamOp, {.TeamId = team}).TeamDto->Members.back();
    // Somebody who has just joined can't have been online for the last time before that.
    EXPECT_GE(newest->OnlineSinceDate, newest->Joined);
    // Without the call, the third member would take longer than these next 45 minutes.
    Ask(anna, Operations::ShareTeamLinkOp, {.TeamId = team});
    Pass(TimeSpan::FromMinutes(45));
    EXPECT_EQ(members(), 3U) << "a call for members brings the next one sooner";
    // Long enough for the team to fill up: members keep coming until the fighters of all members
    // together cover the 8 weight classes.
    Pass(TimeSpan::FromDays(7));
    Transact([&](Transaction& tx) {
        auto classes = tx.GetDatabase().Query("SELECT COUNT(DISTINCT f.WeightClass) FROM fighters f"
                                              " JOIN teamMembers m ON f.UserId = m.UserId WHERE m.TeamId = ?",
                                              team);
        EXPECT_TRUE(classes.Next() && classes.Number(0) == 8) << "members join until each class has a fighter";
    });
    const auto before = members();
    Transact([&](Transaction& tx) {
        // Opens a gap in class 8 and then gives Anna two fighters who must not close it: one too
        // weak, and a strong one who is a gladiator. If either counted, nobody new would join
        // during the next day.
        tx.GetDatabase().Run(
            "DELETE FROM fighters WHERE WeightClass = 8 AND UserId IN (SELECT UserId FROM teamMembers WHERE TeamId = ?)",
            team);
        Roster::AddFighter(tx.PlayerOf(anna), 8, 30);
        Roster::AddFighter(tx.PlayerOf(anna), 8, 1500).Role = FighterRole::Gladiator;
    });
    Pass(TimeSpan::FromDays(1));
    EXPECT_GT(members(), before) << "beginners are too weak for the team season, and gladiators don't take part";
    const auto afterAWeek = members();
    EXPECT_GE(afterAWeek, 7U) << "as many as in other teams";
    // Another week shows that growth stops once the classes are covered. Otherwise the check after
    // the call below couldn't tell its one new member from the usual arrivals.
    Pass(TimeSpan::FromDays(7));
    EXPECT_EQ(members(), afterAWeek);
    Ask(anna, Operations::ShareTeamLinkOp, {.TeamId = team});
    Pass(TimeSpan::FromMinutes(45));
    EXPECT_EQ(members(), afterAWeek + 1) << "a call brings somebody to a team of any size";
}

TEST_F(TeamsTest, NewManagersComeWhenPlayersTeamsHaveTakenAllOthers) {
    Transact([](Transaction& tx) {
        // Puts all simulated managers who are free into team 1, so that Anna's team can't draw on
        // any of them.
        for (const Manager* one : tx.ReadAll<Manager>("WHERE IsMadeUp AND TeamId = 0")) {
            // The team is noted on the manager as well as in the list of members, so both are set
            // here.
            tx.Change<Manager>(one->Id)->TeamId = 1;
            Teams::Place(tx, 1, one->Id, tx.Now(), 9);
        }
    });
    const std::int64_t team = Found(false);
    // Two jumps of a day give two catch-ups, where one jump of two days would give a single one.
    for (int days = 0; days < 2; ++days)
        Pass(TimeSpan::FromDays(1));
    // More than Anna alone means that somebody new was made, since nobody was free before.
    EXPECT_GT(Ask(anna, Operations::GetTeamOp, {.TeamId = team}).TeamDto->Members.size(), 1U);
}

TEST_F(TeamsTest, TeamsSometimesInvitePlayersWithoutATeam) {
    // Two players who must get nothing: Ben, because he isn't seen during the test, and Cleo,
    // because she has a team.
    const std::int64_t away = ben, member = cleo;
    Ask(member, Operations::CreateTeamOp, Draft("Early Birds", "EB", true));
    // Returns the inviting teams, one entry per letter, so the size is the number of invitations
    // and an entry can be used to join.
    const auto invitations = [&](std::int64_t manager) {
        std::vector<std::int64_t> teams;
        Transact([&](Transaction& tx) {
            for (const Letter* letter : tx.ReadAll<Letter>("WHERE UserId = ?", manager))
                if (letter->MessageTypeId == static_cast<std::int32_t>(InboxMessageType::ShareTeamLink))
                    teams.push_back(letter->AssociatedId);
        });
        return teams;
    };
    // Anna is marked as seen one hour before the day ends, so the last catch-up of the day finds
    // her active. Ben isn't marked, which is the difference between the two.
    const auto playForADay = [&] {
        Pass(TimeSpan::FromHours(23));
        Transact([&](Transaction& tx) { tx.Change<Manager>(anna)->LastSeen = tx.Now(); });
        Pass(TimeSpan::FromHours(1));
    };
    Pass(TimeSpan::FromHours(2));
    playForADay();
    // An assertion, because front() below needs at least one invitation.
    ASSERT_EQ(invitations(anna).size(), 1U);
    EXPECT_TRUE(invitations(away).empty());
    EXPECT_TRUE(invitations(member).empty());
    // Three more days bring one more letter and not three: invitations come now and then, not
    // daily.
    for (int day = 0; day < 3; ++day)
        playForADay();
    EXPECT_EQ(invitations(anna).size(), 2U);
    const std::int64_t team = invitations(anna).front();
    // The inviting team may be open or private, so the check accepts a member as well as an
    // applicant.
    Ask(anna, Operations::JoinTeamOp, {.TeamId = team});
    EXPECT_NE(LevelOf(anna, team), None) << "the team accepts players";
}

TEST_F(TeamsTest, ASimulatedFriendTakesTimeToAcceptAnInvitation) {
    const std::int64_t team = Found(true); // the invitation is enough
    // Takes the SQL condition for the manager to pick. A simulated manager sends no requests, so
    // his consent to the friendship is given directly in a transaction.
    const auto befriend = [&](const char* whom) {
        const std::int64_t pal = Transact([&](Transaction& tx) { return tx.ReadFirst<Manager>(whom)->Id; });
        Ask(anna, Operations::FriendsRequestOp, {.UserId = pal});
        Transact([&](Transaction& tx) { Friends::Accept(tx, pal, anna); });
        return pal;
    };
    const std::int64_t pal = befriend("WHERE IsMadeUp AND TeamId = 0");
    EXPECT_FALSE(IsInvited());
    Ask(anna, Operations::InviteFrientToTeamOp, {.ToUserId = pal});
    EXPECT_TRUE(IsInvited());
    // Ben gets a team and the same friend, so that a missing team or friendship can't be the
    // reason for the refusal.
    Ask(ben, Operations::CreateTeamOp, Draft("Day Shift", "DSH", true));
    Ask(ben, Operations::FriendsRequestOp, {.UserId = pal});
    Transact([&](Transaction& tx) { Friends::Accept(tx, pal, ben); });
    EXPECT_EQ(Refused(ben, Operations::InviteFrientToTeamOp, {.ToUserId = pal}),
              CustomErrorCode::InviteFrientToTeamFailed)
        << "the first invitation counts";
    // The friend answers within two hours and becomes a full member at once, although the team is
    // private. After that he no longer counts as invited.
    Pass(TimeSpan::FromHours(2));
    EXPECT_EQ(LevelOf(pal, team), Member);
    EXPECT_FALSE(IsInvited());
    // This adds a second friend to Anna's list. It comes after the last use of IsInvited, which
    // looks only at the front of that list.
    EXPECT_EQ(Refused(anna, Operations::InviteFrientToTeamOp, {.ToUserId = befriend("WHERE IsMadeUp AND TeamId <> 0")}),
              CustomErrorCode::InviteFrientToTeamFailed)
        << "who has a team stays there";
}

TEST_F(TeamsTest, AnInvitationAppearsInTheInboxOnce) {
    const std::int64_t team = Found(false);
    Ask(anna, Operations::FriendsRequestOp, {.UserId = ben});
    // The friendship has to exist first, as IsInvited reads Anna's list of friends and would have
    // no front entry without it.
    Transact([&](Transaction& tx) { Friends::Accept(tx, ben, anna); });
    const InviteFrientToTeamRequest invitation{.ToUserId = ben};
    EXPECT_FALSE(IsInvited());
    Ask(anna, Operations::InviteFrientToTeamOp, invitation);
    EXPECT_TRUE(IsInvited());
    Ask(anna, Operations::InviteFrientToTeamOp, invitation); // another officer may not know of the first one
    // Collects the inviting teams and deletes the letters on the way. Comparing with a list of one
    // element checks the number of letters and the team together, so the repeated invitation must
    // not have added a letter.
    std::vector<std::int64_t> inviting;
    Transact([&](Transaction& tx) {
        for (const Letter* letter : tx.ReadAll<Letter>("WHERE UserId = ?", ben)) {
            if (letter->MessageTypeId != static_cast<std::int32_t>(InboxMessageType::ShareTeamLink)) continue;
            inviting.push_back(letter->AssociatedId);
            tx.Remove<Letter>(letter->Id);
        }
    });
    EXPECT_EQ(inviting, std::vector{team});
    EXPECT_FALSE(IsInvited()) << "the invitation was deleted";
    Ask(ben, Operations::JoinTeamOp, {.TeamId = team});
    // Inviting a member isn't refused, but it leaves no open invitation behind.
    Ask(anna, Operations::InviteFrientToTeamOp, invitation);
    EXPECT_FALSE(IsInvited()) << "already a member";
    Ask(ben, Operations::LeaveTeamOp, {.TeamId = team});
    // Ben is outside again, so this invitation is valid. Joining uses it up, and leaving
    // afterwards doesn't bring it back.
    Ask(anna, Operations::InviteFrientToTeamOp, invitation);
    Ask(ben, Operations::JoinTeamOp, {.TeamId = team});
    Ask(ben, Operations::LeaveTeamOp, {.TeamId = team});
    EXPECT_FALSE(IsInvited()) << "the invitation was already used";

    // Looks for the letter itself, because Anna will have no team at the end and IsInvited
    // couldn't tell what became of the invitation.
    const auto hasInvitation = [&] {
        return Transact(
            [&](Transaction& tx) { return !Letters::About(tx, ben, InboxMessageType::ShareTeamLink, team).empty(); });
    };
    Ask(anna, Operations::InviteFrientToTeamOp, invitation);
    EXPECT_TRUE(hasInvitation());
    // Anna is the last member, so the team ends here. The letter is looked for after a catch-up.
    Ask(anna, Operations::LeaveTeamOp, {.TeamId = team});
    CatchUp();
    EXPECT_FALSE(hasInvitation()) << "the team no longer exists";
}

TEST_F(TeamsTest, AnInvitedFriendNeedsNoPermission) {
    const std::int64_t team = Found(true);
    // Both are friends of Anna, but they take the two steps in opposite order: Ben is invited and
    // then joins, Cleo applies and is then invited. Both must end up as members of the private
    // team.
    for (const std::int64_t one : {ben, cleo}) {
        Ask(anna, Operations::FriendsRequestOp, {.UserId = one});
        Transact([&](Transaction& tx) { Friends::Accept(tx, one, anna); });
    }
    Ask(anna, Operations::InviteFrientToTeamOp, {.ToUserId = ben});
    Ask(ben, Operations::JoinTeamOp, {.TeamId = team});
    EXPECT_EQ(LevelOf(ben, team), Member);
    Ask(cleo, Operations::JoinTeamOp, {.TeamId = team});
    EXPECT_EQ(LevelOf(cleo, team), Pending);
    Ask(anna, Operations::InviteFrientToTeamOp, {.ToUserId = cleo});
    EXPECT_EQ(LevelOf(cleo, team), Member) << "whoever invites an applicant accepts them";
}

// The sender chooses the names in these letters.
TEST_F(TeamsTest, NothingArrivesFromAnIgnoredPlayer) {
    Transact([&](Transaction& tx) {
        for (const std::int64_t one : {anna, ben})
            Features::Unlock(tx.PlayerOf(one), static_cast<std::int32_t>(Unlocks::PrivateTournament));
    });
    Found(true);
    Ask(anna, Operations::FriendsRequestOp, {.UserId = ben});
    Transact([&](Transaction& tx) { Friends::Accept(tx, ben, anna); });
    // Letters and tournaments are added up, so that one number covers both ways in which Anna's
    // names could reach Ben.
    const auto received = [&] {
        return Ask(ben, Operations::GetInboxOp, {.Count = 100}).Messages.size() +
               Ask(ben, Operations::GetPrivateTournamentsOp, {}).PrivateTournaments.size();
    };
    // Action 1 starts to ignore Anna and action 2 ends it, as the counts below show.
    const auto ignore = [&](std::uint8_t action) {
        Ask(ben, Operations::ChatIgnoreOp, {.UserId = anna, .ActionId = action});
    };
    // Counted after the friendship was made, so that its traces don't disturb the comparisons.
    const std::size_t before = received();
    ignore(1);
    Ask(anna, Operations::InviteFrientToTeamOp, {.ToUserId = ben});
    CreatePrivateTournamentRequest cup{.Level = 1, .Stages = 2, .Duration = 300};
    cup.Name.Emplace() = "Ben is a loser";
    Ask(anna, Operations::CreatePrivateTournamentOp, cup);
    Ask(anna, Operations::InviteToPrivateTournamentOp, {.UserId = ben});
    EXPECT_TRUE(IsInvited()) << "Anna isn't told";
    EXPECT_EQ(received(), before);
    // What Anna sent was kept and only hidden: once Ben stops ignoring her, all three things turn
    // up. Ignoring her again hides them once more, so the choice is made when Ben reads and not
    // when something is sent.
    ignore(2);
    EXPECT_EQ(received(), before + 3) << "two letters and a tournament";
    ignore(1);
    EXPECT_EQ(received(), before) << "earlier letters disappear as well";
}

TEST_F(TeamsTest, ATeamDoesNotAcceptAPlayerWhomItsLeaderIgnores) {
    const std::int64_t team = Found(true);
    Ask(anna, Operations::ChatIgnoreOp, {.UserId = ben, .ActionId = 1});
    for (const std::int64_t applicant : {ben, cleo})
        Ask(applicant, Operations::JoinTeamOp, {.TeamId = team});
    const auto members = [&] { return Ask(anna, Operations::GetTeamOp, {.TeamId = team}).TeamDto->Members.size(); };
    // Ben's application is stored but hidden from Anna, so the two are Anna herself and the
    // applicant Cleo.
    EXPECT_EQ(members(), 2U) << "Anna and Cleo";
    // IsPrivate isn't set, so this edit opens the team. Opening it accepts those who are waiting,
    // apart from the player whom the leader ignores.
    EditTeamRequest opened{.TeamId = team, .Description = "We train at night."};
    opened.Name = "Night Shift";
    opened.Tag = "NSH";
    Ask(anna, Operations::EditTeamOp, opened);
    EXPECT_EQ(LevelOf(cleo, team), Member);
    EXPECT_EQ(LevelOf(ben, team), Pending) << "Ben isn't told";
}

TEST_F(TeamsTest, AnActivePlayerReplacesAnAbsentLeader) {
    const std::int64_t team = Found(false);
    for (const std::int64_t one : {ben, cleo})
        Ask(one, Operations::JoinTeamOp, {.TeamId = team});
    // Ben joined before Cleo, so rank and seniority now point to different people.
    Ask(anna, Operations::PromoteTeamMemberOp, {.UserId = cleo, .Rank = Veteran, .TeamId = team});
    const auto see = [&](std::int64_t manager) {
        Transact([&](Transaction& tx) { tx.Change<Manager>(manager)->LastSeen = tx.Now(); });
    };
    // Anna isn't seen from here on. After 13 days she still leads, after 15 she doesn't, so the
    // limit lies between the two.
    Pass(TimeSpan::FromDays(13));
    // Ben and Cleo are marked as seen after the jump, so their absence is just 2 days when Anna's
    // reaches 15.
    see(ben);
    see(cleo);
    EXPECT_EQ(LevelOf(anna, team), Leader);
    Pass(TimeSpan::FromDays(2));
    EXPECT_EQ(LevelOf(cleo, team), Leader) << "veterans come before older members";
    EXPECT_EQ(LevelOf(anna, team), Veteran);
    // Now Cleo is absent too, and so is Ben. With no active player left, the team stays with her
    // instead of passing to a simulated member.
    Pass(TimeSpan::FromDays(31));
    EXPECT_EQ(LevelOf(cleo, team), Leader) << "server-made members take the team from nobody";
    EXPECT_TRUE(std::ranges::count(Ask(anna, Operations::GetInboxOp, {.Count = 100}).Messages, "TeamNewLeader",
                                   &InboxMessageDTO::TitleKey))
        << "Anna reads it when she comes back";
}

TEST_F(TeamsTest, APlayerInheritsTheTeamOfADeletedLeader) {
    const std::int64_t team = Found(false);
    Pass(TimeSpan::FromMinutes(45)); // a server-made manager joins first
    Ask(ben, Operations::JoinTeamOp, {.TeamId = team});
    // The simulated manager has been in the team longer than Ben, yet the player inherits it. This
    // happens as part of ending the account: the check follows without a catch-up.
    Transact([&](Transaction& tx) { Accounts::End(tx.PlayerOf(anna)); });
    EXPECT_EQ(LevelOf(ben, team), Leader);
}

}
