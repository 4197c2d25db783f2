#pragma once

#include "client/link/Ask.h"
#include "client/player/TeamData.h"
#include "client/player/UserTeam.h"
#include "shared/enums/CustomEventCode.h"

#include <functional>

namespace tolvex {

// Handles all teams, and holds two: the player's own and the last one viewed. Changes by others appear in these two at
// once. On failure the player sees an error, and there is no callback.
class TeamsController : public Trackable {
public:
    using TeamPointer = std::shared_ptr<TeamData>;
    using Teams = std::vector<TeamPointer>;

    static TeamsController& Instance();
    TeamsController();

    Event<std::int64_t> OnMemberJoined; // the player's own team: a new member, who may be the player
    Event<std::int64_t> OnMemberLeft;
    Event<std::int64_t> OnRejected; // a team has turned down the player's request

    // Teams

    // False when the player has no team or the request fails. Shows no error.
    void LoadUserTeamData(const Delegate<bool>& onComplete = {});
    static bool CanRequestTeamData();
    void GetTeamData(std::int64_t teamId, const Delegate<const TeamPointer&>& onRetrieved,
                     const FailCallback& onFail = {}, Failure failure = Failure::IsTold);
    TeamPointer GetCachedTeam(std::int64_t teamId) const; // null unless it is one of the two held teams

    struct Search {
        std::string name; // empty for suggestions, which never run out of pages
        bool meetRequirement = false;
        bool onlyOpen = false;
    };
    // Sorted by number of members, the largest first. Of several searches only the last one calls back.
    void GetTeamsData(const Search& search, const Delegate<const Teams&>& onComplete);
    static void UpdateNextTeamsDataSkipValue();

    // Player actions

    // Why the player can't use teams yet, or can't join this team; empty when they can.
    static std::string ReasonToWait();
    static std::string GetErrorOnJoin(const TeamData& team);
    // For a private team this only sends a request, and tells the player so.
    void JoinTeam(std::int64_t teamId, const Delegate<const TeamPointer&>& onJoined);
    // Opens the team's page, and asks there whether to join or shows why the player can't.
    void ConsiderInvitation(std::int64_t teamId);
    void CreateTeam(const TeamData& draft, const Delegate<const TeamPointer&>& onCreated);
    void EditTeam(const TeamData& edited, const Delegate<const TeamPointer&>& onEdited);
    // Asks for confirmation, or shows why the player can't leave.
    void LeaveTeam(const Delegate<>& onLeave);

    // Member management

    void RemoveMemberFromTeam(std::int64_t userId); // asks for confirmation
    void ChangeMembershipLevel(std::int64_t userId, TeamMembershipLevel newLevel);
    void RespondToNonMemberRequest(std::int64_t userId, bool accepted);
    void ShareTeamLink(const Delegate<>& onSend);
    void InviteFriendToTeam(std::int64_t friendId, const Delegate<>& onSend);

    static TeamMembershipLevel GetMembershipLevel(std::int64_t userId); // in the player's own team
    static TeamMembershipLevel NextMembershipLevelPromotion(std::int64_t userId);
    static bool CheckIfMemberCanBePromoted(TeamMembershipLevel nextLevel);

private:
    template<class Message>
    void SubscribeEvent(CustomEventCode code, std::function<void(const Message&)> handle);
    void HandleJoined(std::int64_t teamId, const Record<TeamMemberDTO>& member);
    void HandleLeft(std::int64_t teamId, std::int64_t userId);
    void CatchUp();
    static bool IsWaitingFor(const TeamPointer& team); // the player has applied, and no one has decided yet
    TeamPointer Keep(const Record<TeamDTO>& record);
    static void WearTeam();
    void Remove(std::int64_t userId);

    TeamPointer latestFetchedTeam;
    int searches = 0;
};

}
