/*
 * Checks the client's model of a team: the order of its members, their permissions, updates in
 * place and the team color. The fixture sets a limit of three members, builds people and teams
 * from plain records, and notes the update events of the teams it builds. Tests then compare the
 * model's answers and those events with the expected ones.
 */
#include "client/player/TeamData.h"
#include "base/core/CustomDate.h"
#include "shared/tables/ConfigGSI.h"
#include "support/TableTest.h"

#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct TeamDataTest : TableTest, Trackable {
    using enum TeamMembershipLevel;
    // Shared by the teams of a test, since Team() subscribes each of them to this one list.
    std::vector<TeamDataUpdateType> heard;

    TeamDataTest() {
        Add<ConfigGSI>("key | Value", "max_team_members | 3");
        Load();
    }

    static std::shared_ptr<TeamMemberDTO> Person(std::int64_t id, TeamMembershipLevel level, int minutesAway = 0,
                                                 int points = 0) {
        // The date counts in seconds, so five minutes away gives a value 300 lower than now. Zero
        // minutes means online.
        const std::int32_t seen = CustomDate::ToCustomDate(CustomDate::ServerNow()) - 60 * minutesAway;
        return std::make_shared<TeamMemberDTO>(TeamMemberDTO{.UserId = id,
                                                             .MemberLevel = level,
                                                             .ManagerPoints = points,
                                                             .IsOnline = minutesAway == 0,
                                                             .OnlineSinceDate = seen});
    }
    std::shared_ptr<TeamData> Team(std::initializer_list<std::shared_ptr<TeamMemberDTO>> people) {
        auto record = std::make_shared<TeamDTO>(TeamDTO{.TeamId = 5});
        record->Members.Emplace();
        for (const auto& person : people)
            record->Members.push_back(person);
        auto team = std::make_shared<TeamData>(record);
        // Subscribed after construction, so the list holds later updates only.
        team->OnUpdated += {this, [this](const TeamData&, TeamDataUpdateType type) { heard.push_back(type); }};
        return team;
    }
    static std::vector<std::int64_t> Ids(const TeamData::Members& members) {
        std::vector<std::int64_t> ids;
        for (const auto& member : members)
            ids.push_back(member->UserId());
        return ids;
    }
};

TEST_F(TeamDataTest, SortsMembersAndApplicants) {
    const auto team =
        Team({Person(1, Member, 120, 900), Person(2, Member, 5), Person(3, Member), Person(4, Pending, 9),
              Person(5, Veteran, 500), Person(6, Leader, 800), Person(7, Member, 5, 40), Person(8, Pending, 300)});
    // Level comes first: 6 and 5 lead although they were away for 800 and 500 minutes. Among plain
    // members, 3 is online, then 7 and 2 were both away for 5 minutes and the 40 points of 7
    // decide. Member 1 is last despite 900 points, as points only break ties.
    EXPECT_EQ(Ids(team->GetSortedMembers()), (std::vector<std::int64_t>{6, 5, 3, 7, 2, 1}));
    EXPECT_EQ(Ids(team->GetSortedTeamApplicants()), (std::vector<std::int64_t>{8, 4}))
        << "the longest wait comes first";
}

TEST_F(TeamDataTest, PermissionsFollowTheLevel) {
    const auto team = Team({Person(1, Leader), Person(2, Veteran), Person(3, Member), Person(4, Pending)});
    const struct {
        std::int64_t who;
        bool isMember, isOfficer, seesOwnChoices;
    } cases[] = {{1, true, true, true},
                 {2, true, true, true},
                 {3, true, false, true},
                 {4, false, false, false},
                 {9, false, false, false}};
    for (const auto& [who, isMember, isOfficer, seesOwnChoices] : cases) {
        EXPECT_EQ(team->IsTeamMember(who), isMember) << who;
        EXPECT_EQ(team->HasOfficerPrivileges(who), isOfficer) << who;
        // With true the result equals membership, with false it equals officer rank, so only
        // member 3 gets different answers from the two calls.
        EXPECT_EQ(team->IsUserAllowedToViewHiddenTVTChoices(who, true), seesOwnChoices) << who;
        EXPECT_EQ(team->IsUserAllowedToViewHiddenTVTChoices(who, false), isOfficer) << who;
    }
    // Leader, veteran and member make three, which is the limit; removing one leaves two.
    EXPECT_TRUE(team->TeamIsFull()) << "applicants don't count as members";
    team->RemoveMember(3);
    EXPECT_FALSE(team->TeamIsFull());
}

TEST_F(TeamDataTest, EachMemberKeepsOneObjectThroughUpdates) {
    const auto team = Team({Person(1, Leader), Person(2, Member)});
    const auto held = team->GetTeamMember(2);
    // This is a new object with copied values, so the comparison must go by content and not by
    // address.
    team->UpdateMember(std::make_shared<TeamMemberData>(std::make_shared<TeamMemberDTO>(*held->WrappedDTO())));
    EXPECT_TRUE(heard.empty()) << "nothing has changed";
    team->UpdateMember(std::make_shared<TeamMemberData>(Person(2, Veteran)));
    // The object fetched before the update shows the new level, so code may hold on to it.
    EXPECT_EQ(held->MemberLevel(), Veteran);
    EXPECT_EQ(heard, std::vector{TeamDataUpdateType::AddOrUpdateMember});
    team->Update(*Team({Person(1, Leader)}));
    EXPECT_FALSE(team->GetTeamMember(2)) << "an update removes missing members";
    team->UpdateBadge(7, 8, 9);
    EXPECT_EQ(team->WrappedDTO()->BadgeIcon, 7);
}

TEST_F(TeamDataTest, ItsColorIsVisibleOnDarkBackgrounds) {
    const auto colorOf = [&](std::uint32_t code) {
        const auto team = Team({});
        // Codes such as 0xFF000000 don't fit a positive 32-bit number and travel as negative ones.
        team->UpdateBadge(1, 1, static_cast<std::int32_t>(code));
        return team->GetTeamColorWithBrightnessLimit(0.85F);
    };
    // Black has no hue to keep and becomes gray at the limit. Pure red already has a channel above
    // 0.85 and stays as it is, with full alpha even though its top byte is 0. In the last case red
    // is 128 of 255, about 0.5, and is raised to 0.85.
    EXPECT_EQ(colorOf(0xFF000000), Color(0.85F, 0.85F, 0.85F, 1));
    EXPECT_EQ(colorOf(0x00FF0000), Color(1, 0, 0, 1));
    EXPECT_FLOAT_EQ(colorOf(0xFF800000).r, 0.85F);
}

}
}
