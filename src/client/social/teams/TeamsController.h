#pragma once

#include "client/link/Ask.h"
#include "client/player/TeamData.h"
#include "client/player/UserTeam.h"
#include "shared/enums/CustomEventCode.h"

#include <functional>

namespace tolvex {

// The teams of the world, the player's own and the one that he looked at last. What others do to these two is seen in them
// at once. Where something fails the player has been told, and nothing follows.
class TeamsController : public Trackable {
public:
    using TeamPointer = std::shared_ptr<TeamData>;
    using Teams = std::vector<TeamPointer>;

    static TeamsController& Instance();
    TeamsController();

    Event<std::int64_t> OnMemberJoined; // the player's own team: somebody else, or the player himself
    Event<std::int64_t> OnMemberLeft;

    // Teams

    // False when he has none, or when it could not be loaded, of which he is not told.
    void LoadUserTeamData(const Delegate<bool>& onComplete = {});
    static bool CanRequestTeamData();
    void GetTeamData(std::int64_t teamId, const Delegate<const TeamPointer&>& onRetrieved,
                     const FailCallback& onFail = {}, Failure failure = Failure::IsTold);
    TeamPointer GetCachedTeam(std::int64_t teamId) const; // null when it is neither of the two

    struct Search {
        std::string name; // empty for suggestions, of which there is always another page
        bool meetRequirement = false;
        bool onlyOpen = false;
    };
    // Those with the most members first. Of several searches only the last one is answered.
    void GetTeamsData(const Search& search, const Delegate<const Teams&>& onComplete);
    static void UpdateNextTeamsDataSkipValue();

    // What the player does

    // Why he has to wait for teams, or cannot join this one; empty when he can.
    static std::string ReasonToWait();
    static std::string GetErrorOnJoin(const TeamData& team);
    // A private team only learns that he would like to, and he is told so.
    void JoinTeam(std::int64_t teamId, const Delegate<const TeamPointer&>& onJoined);
    void AskToJoin(const TeamData& team); // or tells him why he cannot
    void CreateTeam(const TeamData& draft, const Delegate<const TeamPointer&>& onCreated);
    void EditTeam(const TeamData& edited, const Delegate<const TeamPointer&>& onEdited);
    // Asks him first, or tells him why he cannot go.
    void LeaveTeam(const Delegate<>& onLeave);

    // Members, for those who may

    void RemoveMemberFromTeam(std::int64_t userId); // asks first
    void ChangeMembershipLevel(std::int64_t userId, TeamMembershipLevel newLevel);
    void RespondToNonMemberRequest(std::int64_t userId, bool accepted);
    void ShareTeamLink(const Delegate<>& onSend);
    void InviteFriendToTeam(std::int64_t friendId, const Delegate<>& onSend);

    static TeamMembershipLevel GetMembershipLevel(std::int64_t userId); // in his own team
    static TeamMembershipLevel NextMembershipLevelPromotion(std::int64_t userId);
    static bool CheckIfMemberCanBePromoted(TeamMembershipLevel nextLevel);

private:
    template<class Message>
    void Hear(CustomEventCode code, std::function<void(const Message&)> handle);
    void HandleJoined(std::int64_t teamId, const Record<TeamMemberDTO>& member);
    void HandleLeft(std::int64_t teamId, std::int64_t userId);
    void AskForTeam(std::int64_t teamId, const Delegate<const TeamPointer&>& onRetrieved, const FailCallback& onFail,
                    Failure failure);
    void CatchUp();
    TeamPointer Keep(const Record<TeamDTO>& record);
    static void WearTeam();
    void Remove(std::int64_t userId);

    TeamPointer latestFetchedTeam;
    int searches = 0;
};

}
