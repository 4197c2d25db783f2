/*
 * Follows a team through its life in two games: it is founded, receives an application, changes
 * its name, promotes and removes a member, and ends when its last member leaves. After applying,
 * the second game gets no input, and its orders wait until each change shows on the page it left
 * open. The steps build on each other, as each needs the ranks and the screen that the one before
 * has left. A further test uses a single game to join teams from a chat message and from a letter.
 */
#include "PlayedGame.h"

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TextInput.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/hub/Places.h"
#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserTeam.h"
#include "client/social/chat/Screens.h"
#include "client/social/friends/Screens.h"
#include "client/social/inbox/InboxController.h"
#include "client/social/inbox/Screens.h"
#include "client/social/teams/Screens.h"
#include "client/social/teams/TeamsController.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "support/OtherGame.h"

namespace tolvex {
namespace {

// Two players with a game each.
struct TeamsTest : PlayedGame {
    // Throws if there is no such component, so the reference can be used without a check. A
    // missing component inside a wait therefore ends the test instead of being waited for, and
    // callers make sure of the screen first.
    template<class T>
    T& Find(const std::string& name) {
        for (T* one : world->FindComponents<T>())
            if (one->Object().Name() == name) return *one;
        throw std::runtime_error("There is no " + name);
    }
    bool IsAt(VekScreen_Type type) const { return ScreensManager::Instance().CurrentScreenTypeIs(type); }
    void EnterTeamsAs(const std::string& login) {
        ASSERT_NO_FATAL_FAILURE(EnterGymAs(login));
        Places::Enter(Place::Teams);
        ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_JoinTeam); }));
        // The list fills after the screen has opened. Without a row in it, a later search for one
        // team could be confused with a list that is still empty.
        ASSERT_TRUE(StepUntil([&] { return Find<ui::ListView>("teamsGrid").Count() > 0; }));
        world->Run(0.5);
    }
    void Confirm() {
        ASSERT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); }));
        world->Run(0.4);
        // A popup has either of the two buttons; okayButton goes first if it is shown.
        Click(IsShown("okayButton") ? "okayButton" : "confirmButton");
        world->Run(0.4);
    }
    // This game was paused meanwhile and still has to receive its answers.
    void Expect(const OtherGame& other, const std::string& order) {
        // The other game answers with an empty text if one of its expectations failed, so its
        // failures appear here too.
        ASSERT_EQ(other.Tell(order), "done");
        world->Run(1);
    }
    // Without a team the level is None, so this can be polled before the player joins and after
    // the player has left.
    static TeamMembershipLevel OwnLevel() {
        const auto team = UserController::UserTeam().UserTeamData();
        return team ? team->GetMembershipLevel(UserController::CurrentOrLastUserID()) : TeamMembershipLevel::None;
    }
};

}

// Executes the orders of the test below.
OTHER_GAME(TeamsTest, Ben) {
    // The orders are separate conditions that all end at the common answer. An order that matches
    // none of them does nothing and is still answered with "done", so the names here must agree
    // with those in the test.
    OtherGame::Obey(*this, [&](const std::string& order) -> std::string {
        if (order == "apply") {
            EnterTeamsAs("veteran-ben");
            Find<ui::TextInput>("searchName").SetValue("night watch");
            // The search ignores case, as the team is called "Night Watch". It must leave exactly
            // one row, or the click on details could open another team.
            EXPECT_TRUE(StepUntil([&] { return Find<ui::ListView>("teamsGrid").Count() == 1; }));
            world->Run(0.5);
            Click("details");
            EXPECT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamInfoScreen) && IsShown("joinButton"); }));
            world->Run(0.5);
            Click("joinButton");
            EXPECT_TRUE(StepUntil([&] { return PopupSystem::Instance().IsShowingPopup(); })) << "the player applied";
            // Closed here because no later order gives this game any input, and the page beneath
            // has to stay visible.
            PopupSystem::Instance().HideMessagePopup();
            Photograph("team-applied");
        }
        // From here on, Ben's game gets no input.
        if (order == "member") {
            EXPECT_TRUE(StepUntil([&] { return OwnLevel() == TeamMembershipLevel::Member; }));
            EXPECT_TRUE(StepUntil([&] { return IsShown("memberButtonsSection"); }));
        }
        if (order == "renamed") {
            // The page of the team has been open since the application, so the new name has to
            // reach it without a reload.
            EXPECT_TRUE(StepUntil([&] { return Find<ui::Label>("teamNameLabel").Text() == "Day Watch"; }));
            EXPECT_EQ(Find<ui::Label>("descriptionLabel").Text(), "We train by day.");
            Photograph("team-renamed");
        }
        if (order == "veteran") {
            EXPECT_TRUE(StepUntil([&] { return IsShown("leaderButtonsSection"); }));
            const auto leader = UserController::UserTeam().UserTeamData()->GetLeader()->UserId();
            // Zero means that no answer has come yet. The failure is silent so that no message
            // covers the page, which later orders still look at.
            std::int16_t refusal = 0;
            Ask(Operations::RemoveTeamMemberOp, {.TeamId = *UserController::UserTeam().TeamID(), .MemberId = leader},
                {.failed = {this, [&](std::int16_t code) { refusal = code; }}, .failure = Failure::IsSilent});
            EXPECT_TRUE(StepUntil([&] { return refusal != 0; })) << "the leader can't be removed";
            Photograph("team-veteran");
        }
        if (order == "gone") {
            EXPECT_TRUE(StepUntil([&] { return !UserController::UserTeam().IsOnTeam(); }));
            EXPECT_TRUE(StepUntil([&] { return IsShown("joinButton"); }));
        }
        // One failure stays with the whole run of this game, so all later answers are empty too.
        return HasFailure() ? "" : "done";
    });
}

TEST_F(TeamsTest, APrivateTeamAcceptsAPlayerWhoseScreenFollows) {
    OtherGame ben(server, "TeamsTest.Ben");
    EnterTeamsAs("veteran");
    Photograph("team-search");
    Click("createTeamButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_CreateTeamScreen); }));
    world->Run(0.5);
    EXPECT_FALSE(Find<ui::Button>("doneButton").Interactable()) << "the team has no name";
    // The fields drop characters that aren't allowed while text is inserted: "[Night] Watch!"
    // becomes "Night Watch", and "N|W" becomes "NW".
    Find<ui::TextInput>("teamNameInput").Insert("[Night] Watch!");
    Find<ui::TextInput>("teamTagInput").Insert("N|W");
    EXPECT_EQ(Find<ui::TextInput>("teamNameInput").Value(), "Night Watch");
    EXPECT_EQ(Find<ui::TextInput>("teamTagInput").Value(), "NW");
    // The brackets and the placeholder look like markup and a format, but are a player's own text.
    // No expectation reads them back; they can only be seen in the photographs.
    Find<ui::TextInput>("teamDescriptionInput").SetValue("[FF0000]We train at {0}.");
    // The click makes the team private. Ben's joinButton therefore sends an application, which the
    // leader has to accept.
    Click("isTeamOpenCheckbox");
    Photograph("team-create");
    Click("doneButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamInfoScreen) && IsShown("memberButtonsSection"); }));
    EXPECT_EQ(OwnLevel(), TeamMembershipLevel::Leader);

    Expect(ben, "apply");
    // The leader's page has been open all along, so the dot must appear without any input here.
    ASSERT_TRUE(StepUntil([&] { return IsShown("applicationsRedDot"); })) << "the leader is told at once";
    Photograph("team-home");
    Click("applicationsButton");
    world->Run(0.5);
    Photograph("team-application");
    ASSERT_TRUE(IsAt(Screens::Teams_TeamMembersScreen));
    ASSERT_TRUE(IsShown("accept"));
    Click("accept");
    // Ben's page has to replace its joinButton with the section for members by itself.
    Expect(ben, "member");

    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamInfoScreen); }));
    world->Run(0.5);
    Click("more");
    world->Run(0.5);
    Click("changeTeamDetailsButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_CreateTeamScreen); }));
    world->Run(0.5);
    Find<ui::TextInput>("teamNameInput").SetValue("Day Watch");
    Find<ui::TextInput>("teamDescriptionInput").SetValue("We train by day.");
    Photograph("team-edit");
    Click("doneButton");
    Confirm();
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamInfoScreen); }));
    world->Run(0.5);
    EXPECT_EQ(Find<ui::Label>("teamNameLabel").Text(), "Day Watch");
    Expect(ben, "renamed");
    // The leader has the first row, so row 1 is Ben, the only other member.
    Find<ui::ListView>("members").RowAt(1)->Press();
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamMembersScreen) && IsShown("promote"); }));
    Photograph("team-members");
    Click("promote");
    Confirm();
    Expect(ben, "veteran");
    Click("remove"); // first demoted to a member, then removed
    Confirm();
    // The same button demotes first and removes afterwards, so the demotion must have arrived
    // before it is clicked again. Of the two sorted members, the last one is Ben.
    ASSERT_TRUE(StepUntil([&] {
        return UserController::UserTeam().UserTeamData()->GetSortedMembers().back()->MemberLevel() ==
               TeamMembershipLevel::Member;
    }));
    world->Run(1);
    Click("remove");
    Confirm();
    Expect(ben, "gone");

    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamInfoScreen); }));
    world->Run(0.5);
    Click("inviteButton");
    ASSERT_TRUE(StepUntil([&] { return IsShown("manage"); }));
    world->Run(0.5);
    Click("manage");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Social_Friends); }));
    world->Run(0.5);
    // Going back from the friends has to bring back the popup with the invitations, not just the
    // page of the team.
    Click("backButton");
    EXPECT_TRUE(StepUntil([&] { return IsShown("manage"); })) << "back to the invitations";
    EXPECT_TRUE(StepUntil([&] { return Find<ui::ListView>("grid").Count() > 0; }));
    Photograph("team-invite");
    // The popup would otherwise stay above the screens that follow.
    PopupSystem::Instance().HidePopup(Popups::TeamInviteFriendsPopup);

    // The team has no other members, so it is deleted when the player leaves it for another one.
    const std::int64_t team = *UserController::UserTeam().TeamID();
    Places::Enter(Place::Teams);
    ASSERT_TRUE(StepUntil([&] { return IsShown("memberButtonsSection"); }));
    // Opened on top of the team's page, so that going back would lead to a team that is gone by
    // then.
    ScreensManager::Instance().OpenOrReturn(Screens::Teams_JoinTeam);
    Find<ui::TextInput>("searchName").SetValue("day watch");
    ASSERT_TRUE(StepUntil([&] { return Find<ui::ListView>("teamsGrid").Count() == 1; }));
    world->Run(0.5);
    Click("joinTeamButton");
    Confirm();
    // The wait is for no team at all, and not for a new one.
    ASSERT_TRUE(StepUntil([] { return !UserController::UserTeam().IsOnTeam(); }));
    world->Run(0.5);
    Click("backButton");
    EXPECT_TRUE(StepUntil([&] { return IsInGym(); })) << "the old team is gone";
    world->Run(1);
    // Going back to a deleted team must end in the gym without a message. Opening it on purpose,
    // as below, has to show one.
    EXPECT_FALSE(PopupSystem::Instance().IsShowingPopup());

    ScreensManager::Instance().Open(Screens::Teams_TeamInfoScreen, team); // like a link in an old letter
    ASSERT_TRUE(StepUntil([&] { return IsInGym() && PopupSystem::Instance().IsShowingPopup(); }));
    Photograph("team-gone");
}

// Some teams look for members in a channel of the chat, and write to players without a team.
TEST_F(TeamsTest, PlayersJoinFromAMessageOrALetter) {
    EnterGymAs("veteran");
    const auto isMember = [] { return UserController::UserTeam().IsOnTeam(); };
    // Expects a popup to be open or about to open. Its assertions leave only this lambda, so each
    // call is wrapped in ASSERT_NO_FATAL_FAILURE to stop the test as well.
    const auto accept = [&] {
        Confirm();
        world->Run(0.5);
        if (IsShown("okayButton")) Click("okayButton"); // a private team has to accept first
        // These 960 seconds, or 16 minutes, give a private team the time to accept the player.
        Advance(16 * 60);
        ASSERT_TRUE(StepUntil(isMember));
        ASSERT_TRUE(StepUntil([&] { return IsShown("memberButtonsSection"); })) << "its page follows";
    };
    // The chat opens with the channel seen last, so the preference must be set before the screen
    // is opened.
    UserPlayerPrefs::SetString(Constant::PlayerPref::lastSeenChatChannel,
                               ConfigHelper::GetString(ConfigTypes::Recruitment_chat_channel));
    ScreensManager::Instance().Open(Screens::Social_Chat);
    ASSERT_TRUE(StepUntil([&] { return IsShown("joinButton"); }));
    Photograph("team-looks-for-members");
    ui::ListView& messages = Find<ui::ListView>("rows");
    // Several rows can have a button of this name, so it is looked up within the last row and not
    // on the whole screen.
    Click(*messages.RowAt(messages.Count() - 1)->Object().FindDeepChild("joinButton"));
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamInfoScreen); }));
    ASSERT_NO_FATAL_FAILURE(accept());
    // The player has to be without a team again, as only such players are sent an invitation.
    TeamsController::Instance().LeaveTeam({});
    Confirm();
    ASSERT_TRUE(StepUntil([&] { return !isMember(); }));

    Advance(3600);
    // Yields the first letter with a link to a team, or null. It is used both to wait for the
    // letter and to see that it has gone.
    const auto invitation = [&]() -> InboxMessagePointer {
        for (const auto& letter : InboxController::Instance().GetAllValidMessages())
            if (letter->MessageTypeId == InboxMessageType::ShareTeamLink) return letter;
        return nullptr;
    };
    InboxController::Instance().LoadAllInboxMessages({});
    ASSERT_TRUE(StepUntil([&] { return invitation() != nullptr; }));
    // Copied now, because the letter disappears after it has been accepted and the id is still
    // compared at the end.
    const std::int64_t team = invitation()->AssociatedId;
    // Set before the inbox opens, so that it shows this letter and the accept button belongs to
    // it.
    InboxController::Instance().PendingFocus = {invitation()->Id, {}};
    ScreensManager::Instance().Open(Screens::Social_Inbox);
    ASSERT_TRUE(StepUntil([&] { return IsShown("accept"); }));
    Photograph("team-invitation");
    // This only leads to the page of the team; joining still needs the popup that the lambda
    // confirms.
    Click("accept");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Teams_TeamInfoScreen); }));
    ASSERT_NO_FATAL_FAILURE(accept());
    EXPECT_EQ(UserController::UserTeam().TeamID(), team);
    Click("backButton");
    ASSERT_TRUE(StepUntil([&] { return IsAt(Screens::Social_Inbox); }));
    EXPECT_TRUE(StepUntil([&] { return !invitation(); })) << "the letter has done its work";
}

}
