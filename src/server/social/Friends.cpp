/*
 * Keeps friendships and friend requests as directed rows, one for each side, with the status as
 * that side sees it. A request gives the sender RequestFrom and the recipient RequestTo, Accept
 * turns both into Accepted, and Part removes both. Status changes go through Set, which also
 * pushes the new state to the owner of the row. If the recipient ignores the sender, only the
 * sender's row is written, and DeliverRequest adds the other one when the ignoring ends.
 */
#include "server/social/Friends.h"

#include "server/fighters/Roster.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/player/Deeds.h"
#include "server/player/Relations.h"
#include "server/player/Teams.h"
#include "server/social/Managers.h"
#include "server/social/TeamLife.h"
#include "server/social/Voices.h"
#include "server/tables/Manager.h"
#include "server/tables/Relation.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"

namespace tolvex::server {

Record<FriendDTO> Friends::Show(Transaction& tx, const Manager& manager) {
    Record<FriendDTO> info(std::make_shared<FriendDTO>());
    info->Id = manager.Id;
    info->ManagerName = manager.ManagerName;
    info->GymName = manager.GymName;
    info->SelectedAvatarId = manager.AvatarId;
    info->StorageGymTypeId = manager.Gym;
    info->Popularity = manager.Points;
    info->ManagerScore = manager.Trophies;
    info->Country = manager.NationalityId;
    info->LastSeen = Managers::LastSeen(tx, manager);
    info->Fighters = static_cast<std::uint8_t>(Managers::CountFighters(tx, manager.Id));
    Teams::Show(tx, manager.TeamId, *info);
    // TeamName stays unset if the manager has no team that can be found.
    if (const Team* team = tx.Read<Team>(manager.TeamId)) info->TeamName = team->Name;
    return info;
}

namespace {

// Direction matters: (a, b) is what a holds about b, and (b, a) is a separate row that may be
// missing. Returns null if there is none.
const Relation* Find(Transaction& tx, std::int64_t from, std::int64_t to) {
    return tx.ReadFirst<Relation>("WHERE UserId = ? AND OtherId = ?", from, to);
}

Record<FriendRelationDTO> Show(Transaction& tx, const Relation& relation) {
    const Manager* other = tx.Read<Manager>(relation.OtherId);
    // Gives an empty record if the other manager is gone; Set and the friends list test for it.
    if (!other) return {};
    Record<FriendRelationDTO> shown(std::make_shared<FriendRelationDTO>());
    shown->UserId = other->Id;
    shown->Name = other->ManagerName;
    shown->Status = relation.Status;
    shown->Changed = relation.Changed;
    shown->Info = Friends::Show(tx, *other);
    // Asks about the team of the row's owner, so the flag tells the viewer whether their own team
    // has already invited the other.
    shown->Info->IsAlreadyInvited = TeamLife::IsInvited(tx, tx.Read<Manager>(relation.UserId)->TeamId, other->Id);
    return shown;
}

// Sets the relation of one manager to another and tells the client at once.
void Set(Transaction& tx, std::int64_t from, std::int64_t to, FriendStatusType status) {
    const Relation* held = Find(tx, from, to);
    // Reuses the row if there is one, which keeps it to one row for each direction.
    Relation& relation = held ? *tx.Change<Relation>(held->Id) : tx.Add(Relation{.UserId = from, .OtherId = to});
    relation.Status = status;
    relation.Changed = tx.Now();
    if (const auto shown = Show(tx, relation)) tx.Push(from, CustomEventCode::FriendRequest, *shown);
}

// Removes the relation on both sides.
void Part(Transaction& tx, std::int64_t one, std::int64_t other) {
    for (const auto& [from, to] : {std::pair(one, other), std::pair(other, one)}) {
        const Relation* held = Find(tx, from, to);
        // One side can be missing, for instance when the recipient of a request ignores its
        // sender.
        if (!held) continue;
        // The row is set to Declined just to tell the client that the relation is over, so this
        // must come before the removal. Afterwards no row is left, and either manager can send a
        // new request.
        Set(tx, from, to, FriendStatusType::Declined);
        tx.Remove<Relation>(held->Id);
    }
}

// If the other manager has already sent a request, this accepts it. Managers who ignore the sender don't see the
// request until they stop ignoring them.
void RequestFriend(Player& player, const FriendsRequestRequest& request, FriendsRequestResponse&) {
    Transaction& tx = player.Tx;
    const std::int64_t from = player.Id();
    const std::int64_t to = request.UserId;
    const Manager* other = tx.Read<Manager>(to);
    if (!other || other->Gym == 0 || to == from) throw Refusal(CustomErrorCode::FriendsRequestFailed);
    const Relation* known = Find(tx, from, to);
    if (known && known->Status == FriendStatusType::RequestTo) return Friends::Accept(tx, from, to);
    // A request that is still waiting, or an existing friendship, is left as it is without an
    // error.
    if (known) return;
    Set(tx, from, to, FriendStatusType::RequestFrom);
    // The sender's row is already written, so the request looks sent to them either way. Voices
    // hears of it only if it was delivered.
    if (Relations::Ignores(tx, to, from)) return;
    Set(tx, to, from, FriendStatusType::RequestTo);
    Voices::HandleFriendRequest(tx, from, to);
}

void AcceptRequest(Player& player, const FriendsAcceptRequest& request, FriendsAcceptResponse&) {
    const Relation* asked = Find(player.Tx, player.Id(), request.UserId);
    // Only the side that was asked holds RequestTo, so senders can't accept their own requests.
    if (!asked || asked->Status != FriendStatusType::RequestTo) throw Refusal(CustomErrorCode::FriendsAcceptFailed);
    Friends::Accept(player.Tx, player.Id(), request.UserId);
}

void DeclineRequest(Player& player, const FriendsDeclineRequest& request, FriendsDeclineResponse&) {
    const Relation* asked = Find(player.Tx, player.Id(), request.UserId);
    if (!asked || asked->Status != FriendStatusType::RequestTo) throw Refusal(CustomErrorCode::FriendsDeclineFailed);
    // Removes the sender's row too, and their client is told through the Declined push.
    Part(player.Tx, player.Id(), request.UserId);
}

void RemoveFriend(Player& player, const FriendsRemoveRequest& request, FriendsRemoveResponse&) {
    // Accepts a relation of any status, so players can also withdraw a request that they sent.
    if (!Find(player.Tx, player.Id(), request.UserId)) throw Refusal(CustomErrorCode::FriendsRemoveFailed);
    Part(player.Tx, player.Id(), request.UserId);
}

}

void Friends::Accept(Transaction& tx, std::int64_t manager, std::int64_t whoAsked) {
    const Relation* asked = Find(tx, manager, whoAsked);
    // Checked again because other callers may come without a waiting request. Here that is no
    // error and nothing changes.
    if (!asked || asked->Status != FriendStatusType::RequestTo) return;
    for (const auto& [one, other] : {std::pair(manager, whoAsked), std::pair(whoAsked, manager)}) {
        Set(tx, one, other, FriendStatusType::Accepted);
        // Made-up managers have no quests to advance, so only real players get the report.
        if (!tx.Read<Manager>(one)->IsMadeUp) Deeds::Report(tx.PlayerOf(one), QuestAction::AddFriend);
    }
}

void Friends::DeliverRequest(Transaction& tx, std::int64_t manager, std::int64_t whoAsked) {
    const Relation* sent = Find(tx, whoAsked, manager);
    // Goes by the sender's row: nothing is delivered if they have withdrawn the request or the two
    // are already friends.
    if (sent && sent->Status == FriendStatusType::RequestFrom) Set(tx, manager, whoAsked, FriendStatusType::RequestTo);
}

// Picks the rows that friends hold about this manager, so each push goes to a friend and carries
// this manager's current data. The manager must still exist, since the result of Show is used
// unchecked. The name is qualified because Friends::Show would hide the function for relations.
void Friends::ShowChanges(Transaction& tx, std::int64_t manager) {
    for (const Relation* relation :
         tx.ReadAll<Relation>("WHERE OtherId = ? AND Status = ?", manager, FriendStatusType::Accepted))
        if (tx.Server().Online().Reaches(relation->UserId))
            tx.Push(relation->UserId, CustomEventCode::FriendRequest, *server::Show(tx, *relation));
}

static const Adds<AccountEnd> friendsPart([](Player& player, AccountEnd&) {
    // Uses Part instead of a plain DELETE so that the clients on the other side learn that the
    // relation has ended.
    for (const Relation* relation : player.Tx.ReadAll<Relation>("WHERE UserId = ?1 OR OtherId = ?1", player.Id()))
        Part(player.Tx, relation->UserId, relation->OtherId);
});

// Returns only the player's own friends: other lists are private.
static const Handles friends(Operations::FriendsOp, [](Player& player, const FriendsRequest&,
                                                       FriendsResponse& response) {
    response.List.Emplace();
    // Includes requests in both directions as well as accepted friends; the client tells them
    // apart by Status.
    for (const Relation* relation : player.Tx.ReadAll<Relation>("WHERE UserId = ? ORDER BY Changed DESC", player.Id()))
        if (const auto shown = Show(player.Tx, *relation)) response.List.push_back(shown);
});

static const Handles theirFighters(Operations::FriendsFightersOp, [](Player& player,
                                                                     const FriendsFightersRequest& request,
                                                                     FriendsFightersResponse& response) {
    response.Fighters.Emplace();
    for (const std::int64_t id : FewOf(request.UserIds)) {
        const Manager* owner = player.Tx.Read<Manager>(id);
        if (!owner) continue;
        if (Relations::HidesFightersFrom(player, *owner)) {
            // One manager who hides their fighters marks the whole answer as private, but the
            // fighters of the others are still listed.
            response.IsPrivate = true;
            continue;
        }
        for (const Fighter* fighter :
             player.Tx.ReadAll<Fighter>("WHERE UserId = ? AND Role = ? ORDER BY Id", id, FighterRole::User))
            response.Fighters.push_back(Roster::Show(player.Tx, *fighter));
    }
});

static const Adds<RedDotNotificationsDataDTO> requests([](Player& player, RedDotNotificationsDataDTO& data) {
    // A request that came before the player began to ignore its sender keeps its row, but isn't
    // counted while the ignoring lasts.
    auto row = player.Tx.GetDatabase().Query("SELECT COUNT(*) FROM relations WHERE UserId = ?1 AND Status = ?2"
                                             " AND OtherId NOT IN (SELECT OtherId FROM ignored WHERE UserId = ?1)",
                                             player.Id(), FriendStatusType::RequestTo);
    if (row.Next()) data.RedDotNotifications[RedDotType::FriendRequests] = static_cast<std::int32_t>(row.Number(0));
});

static const Handles request(Operations::FriendsRequestOp, RequestFriend);
static const Handles accept(Operations::FriendsAcceptOp, AcceptRequest);
static const Handles decline(Operations::FriendsDeclineOp, DeclineRequest);
static const Handles removeFriend(Operations::FriendsRemoveOp, RemoveFriend);

}
