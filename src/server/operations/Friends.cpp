/*
 * Answers requests about a player's friends and about the fighters of other managers, and clears
 * his relations when his account ends. InfoOf describes the manager behind each entry of the
 * friends list. The flag that one handler stores with the manager decides in another whether his
 * fighters are shown to others.
 */
#include "shared/messages/Friends.h"
#include "server/Adds.h"
#include "server/Operations.h"
#include "server/operations/Managers.h"
#include "server/operations/Roster.h"
#include "server/operations/Teams.h"
#include "server/tables/Manager.h"
#include "server/tables/Relation.h"
#include "shared/messages/Fighters.h"
#include "shared/messages/Operations.h"

namespace tolvex::server {

namespace {

Record<FriendDTO> InfoOf(Transaction& work, const Manager& manager) {
    Record<FriendDTO> info(std::make_shared<FriendDTO>());
    info->Id = manager.Id;
    info->ManagerName = manager.ManagerName;
    info->GymName = manager.GymName;
    info->SelectedAvatarId = manager.AvatarId;
    info->StorageGymTypeId = manager.Gym;
    info->Popularity = manager.Points;
    info->ManagerScore = manager.Trophies;
    info->Country = manager.NationalityId;
    info->LastSeen = Managers::LastSeen(work, manager);
    info->Fighters = static_cast<std::uint8_t>(Managers::CountFighters(work, manager.Id));
    Teams::Show(work, manager.TeamId, *info);
    // Looked up separately from what Teams::Show fills in; when no such team is found, TeamName is
    // left alone.
    if (const Team* team = work.See<Team>(manager.TeamId)) info->TeamName = team->Name;
    return info;
}

}

static const Adds<AccountEnd> friendsPart([](Player& player, AccountEnd&) {
    // A relation has a direction, from UserId to OtherId. Both are cleared, so the player also
    // vanishes from the lists of others.
    for (const Relation* relation : player.Work.SeeAll<Relation>("WHERE UserId = ?1 OR OtherId = ?1", player.Id()))
        player.Work.Remove<Relation>(relation->Id);
});

// Only one's own: whose friends others are is theirs to tell.
static const Handles friends(Operations::FriendsOp, [](Player& player, const FriendsRequest&,
                                                       FriendsResponse& response) {
    response.List.Give();
    // Only the rows that start from this player, with the latest change first. The status shown is
    // the one in his own row.
    for (const Relation* relation :
         player.Work.SeeAll<Relation>("WHERE UserId = ? ORDER BY Changed DESC", player.Id())) {
        const Manager* other = player.Work.See<Manager>(relation->OtherId);
        // A relation whose other manager has no row is left out, and the rest of the list still
        // goes out.
        if (!other) continue;
        Record<FriendRelationDTO> shown(std::make_shared<FriendRelationDTO>());
        shown->UserId = other->Id;
        shown->Name = other->ManagerName;
        shown->Status = relation->Status;
        shown->Changed = relation->Changed;
        shown->Info = InfoOf(player.Work, *other);
        response.List.push_back(shown);
    }
});

static const Handles hideFighters(Operations::SetFightersToPrivateOp,
                                  [](Player& player, const SetFightersToPrivateRequest& request,
                                     SetFightersToPrivateResponse&) {
                                      player.Work.Change<Manager>(player.Id())->FightersArePrivate = request.IsPrivate;
                                  });

static const Handles theirFighters(Operations::FriendsFightersOp, [](Player& player,
                                                                     const FriendsFightersRequest& request,
                                                                     FriendsFightersResponse& response) {
    response.Fighters.Give();
    for (const std::int64_t id : request.UserIds) {
        const Manager* owner = player.Work.See<Manager>(id);
        // An unknown id is passed over without a refusal.
        if (!owner) continue;
        // The owner always sees his own fighters. IsPrivate is one flag for the whole answer: if
        // one of three managers hides his fighters, it is true and the list still holds those of
        // the other two.
        if (owner->FightersArePrivate && id != player.Id()) {
            response.IsPrivate = true;
            continue;
        }
        // Fighters follow the order of the requested ids, and by their own id within each manager.
        // Those in any role but User are left out.
        for (const Fighter* fighter : player.Work.SeeAll<Fighter>("WHERE UserId = ? AND Role = ? ORDER BY Id", id, FighterRole::User))
            response.Fighters.push_back(Roster::Show(player.Work, *fighter));
    }
});

}
