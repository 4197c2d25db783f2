/*
 * Handles players' requests for tournaments that managers host themselves. A handler first checks
 * the request against the state in the player's transaction and refuses with the error code of its
 * own operation. The entries and the cup's progress are then left to PrivateCups, while prizes and
 * fees are paid from the wallet here, after the checks. Once a cup exists, these handlers change
 * it only while its Status is Recruitment.
 */
#include "shared/messages/PrivateTournaments.h"
#include "base/core/NameCharacters.h"
#include "base/core/Text.h"
#include "server/foundation/Operations.h"
#include "server/player/Account.h"
#include "server/player/Letters.h"
#include "server/player/Wallet.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "server/tournaments/PrivateCups.h"
#include "server/tournaments/Trees.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterActivityHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/NameGuru.h"
#include "shared/rules/TournamentHelper.h"
#include "shared/tables/PrivateTournamentDurationBetweenFightsGSI.h"
#include "shared/tables/PrivateTournamentParticipantsCountGSI.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex::server {

namespace {

// Inclusive: a name of length 30 as counted by Text::Length passes, 31 is refused.
constexpr std::size_t longestName = 30;

// Asked about the acting player when creating or joining, and about the guest when inviting.
bool MayPlay(Player& player) {
    return Features::Has(player, Unlocks::PrivateTournament);
}

// The result may already be running, because OwnOf only leaves out tournaments that are over.
// Callers that need an open one must check Status themselves.
PrivateTournament& FindOwn(Player& player, CustomErrorCode refusal) {
    PrivateTournament* cup = PrivateCups::OwnOf(player.Tx, player.Id());
    if (!cup) throw Refusal(refusal);
    return *cup;
}

// An unknown id and a tournament past recruitment get the same refusal, so callers needn't check
// either again.
PrivateTournament& FindOpen(Player& player, std::int64_t id, CustomErrorCode refusal) {
    PrivateTournament* cup = player.Tx.Change<PrivateTournament>(id);
    if (!cup || cup->Status != TournamentState::Recruitment) throw Refusal(refusal);
    return *cup;
}

// The size and the duration must match a row of their grids, so the client can't choose values in
// between. Weight class 0 stands for no restriction and has no row to look up. Level and reward
// limits are inclusive, and a reward of 0 is allowed.
bool IsOffered(const CreatePrivateTournamentRequest& request) {
    const std::int32_t size = TournamentHelper::GetParticipantCount(request.Stages);
    const auto most = ConfigHelper::GetInt(ConfigTypes::private_tournament_max_reward);
    return Storage::GetGrid<PrivateTournamentParticipantsCountGSI>()->First(
               &PrivateTournamentParticipantsCountGRSI::Count, size) &&
           Storage::GetGrid<PrivateTournamentDurationBetweenFightsGSI>()->First(
               &PrivateTournamentDurationBetweenFightsGRSI::Duration, request.Duration) &&
           (request.Weightclass == 0 || Storage::GetGrid<WeightClassGSI>()->Get(request.Weightclass)) &&
           request.Level >= 1 && request.Level <= FighterSkillHelper::GetMaxLevel() && request.Reward >= 0 &&
           request.Reward <= most;
}

void Create(Player& player, const CreatePrivateTournamentRequest& request, CreatePrivateTournamentResponse& response) {
    constexpr auto refusal = CustomErrorCode::CreatePrivateTournamentFailed;
    const std::string& name = request.Name;
    if (!MayPlay(player) || PrivateCups::OwnOf(player.Tx, player.Id()) || !IsOffered(request) ||
        Text::Length(name) > longestName || !NameCharacters::AreAllowed(name, NameCharacters::AllowedTeamNameChars) ||
        NameGuru::TeamNameValidCheck(name) != NameStatus::Valid)
        throw Refusal(refusal);
    // The creator needs enough credits for the prize, even if the participants will share the cost.
    if (Wallet::Count(player, CurrencyType::Credits) < request.Reward)
        throw Refusal(CustomErrorCode::InsufficientFunds);
    // With a split reward the host pays nothing at this point, although the check above still
    // asked for the full sum. For a reward of 500, a host with 400 credits is refused either way;
    // one with 600 keeps them all if the reward is split, and otherwise has 100 left.
    if (!request.SplitReward && request.Reward > 0) Wallet::Pay(player, {{CurrencyType::Credits, request.Reward}});
    PrivateTournament cup;
    cup.UserId = player.Id();
    cup.Name = request.Name;
    cup.Level = request.Level;
    cup.Weightclass = request.Weightclass;
    cup.SplitReward = request.SplitReward;
    cup.Reward = request.Reward;
    cup.Stages = request.Stages;
    cup.Duration = request.Duration;
    // The local cup is moved away here, so the response is built from the record that
    // PrivateCups::Create returns.
    response.PrivateTournament = PrivateCups::Show(player.Tx, PrivateCups::Create(player.Tx, std::move(cup)));
}

void Start(Player& player, const StartPrivateTournamentRequest&, StartPrivateTournamentResponse&) {
    constexpr auto refusal = CustomErrorCode::StartPrivateTournamentFailed;
    PrivateTournament& cup = FindOwn(player, refusal);
    // Both counts become floats because the division below would otherwise cut every share under 1
    // down to 0. For example, 5 entries for 8 places give 0.625.
    const auto joined = static_cast<float>(Trees::EntriesOf(player.Tx, cup.TournamentId).size());
    const auto places = static_cast<float>(TournamentHelper::GetParticipantCount(cup.Stages));
    // Reaching the minimum share exactly is enough. The status check keeps a running tournament
    // from being started a second time.
    if (cup.Status != TournamentState::Recruitment ||
        joined / places < ConfigHelper::Get(ConfigTypes::private_tournament_min_participation_percentage))
        throw Refusal(refusal);
    PrivateCups::Start(player.Tx, cup);
}

void Join(Player& player, const JoinPrivateTournamentRequest& request, JoinPrivateTournamentResponse&) {
    constexpr auto refusal = CustomErrorCode::JoinPrivateTournamentFailed;
    const PrivateTournament& cup = FindOpen(player, request.PrivateTournamentId, refusal);
    // First, because the player may try again after a lost response: then the fighter is busy with this tournament.
    if (std::ranges::count(Trees::EntriesOf(player.Tx, cup.TournamentId), player.Id(), &TournamentEntry::UserId) > 0)
        throw Refusal(CustomErrorCode::AlreadyInTournament);
    const Fighter& fighter = Trees::FindEntrant(player, request.FighterId, FightCategory::PrivateTournament);
    // The level must match exactly: a cup for level 10 takes neither level 9 nor level 11. The
    // weight class only counts if the cup has one.
    if (!MayPlay(player) || PrivateCups::IsFull(player.Tx, cup) || fighter.Level != cup.Level ||
        (cup.Weightclass != 0 && fighter.WeightClass != cup.Weightclass) ||
        FighterActivityHelper::IsInActivity(fighter.ActivityState, ActivityStateType::PrivateTournament))
        throw Refusal(refusal);
    // Paid only after every check above has passed, so a refused player keeps the credits. A cup
    // without a fee skips the wallet.
    if (cup.Fee > 0) Wallet::Pay(player, {{CurrencyType::Credits, cup.Fee}});
    PrivateCups::Join(player.Tx, cup, fighter);
}

// Leaving also removes the invitation, so the tournament disappears from the player's list.
void Leave(Player& player, const LeavePrivateTournamentRequest& request, LeavePrivateTournamentResponse&) {
    PrivateTournament& cup =
        FindOpen(player, request.PrivateTournamentId, CustomErrorCode::LeavePrivateTournamentFailed);
    PrivateCups::Leave(player.Tx, cup, player.Id());
    Letters::End(player.Tx, player.Id(), InboxMessageType::PrivateTournamentInvite, cup.Id);
    auto& invited = cup.InvitedUserIds.Emplace();
    const auto own = std::ranges::find(invited, player.Id());
    if (own == invited.end()) return;
    // Answered counts entries from the front of the list, so removing one of those must shrink it
    // too. With guests A, B, C and Answered 2, removing B (index 1) leaves A, C and Answered 1.
    // Without this, C would wrongly be counted among them. Removing C itself leaves Answered at 2.
    if (own - invited.begin() < cup.Answered) --cup.Answered;
    invited.erase(own);
}

void Delete(Player& player, const DeletePrivateTournamentRequest&, DeletePrivateTournamentResponse&) {
    constexpr auto refusal = CustomErrorCode::DeletePrivateTournamentFailed;
    PrivateTournament& cup = FindOwn(player, refusal);
    // FindOwn also finds a running tournament, which the host can no longer call off.
    if (cup.Status != TournamentState::Recruitment) throw Refusal(refusal);
    PrivateCups::CallOff(player.Tx, cup);
}

// Refuses managers who can't come, because the host would wait for their answer.
void Invite(Player& player, const InviteToPrivateTournamentRequest& request, InviteToPrivateTournamentResponse&) {
    constexpr auto refusal = CustomErrorCode::InviteToPrivateTournamentFailed;
    PrivateTournament& cup = FindOwn(player, refusal);
    const Manager* guest = player.Tx.Read<Manager>(request.UserId);
    // The order matters: guest is tested for null before its fields are read. A server-made
    // manager needs a fighter who could join this cup, a real one needs the unlock. Hosts can't
    // invite themselves.
    if (cup.Status != TournamentState::Recruitment || !guest || guest->Id == player.Id() ||
        !(guest->IsMadeUp ? PrivateCups::FindEntrant(player.Tx, cup, guest->Id) != nullptr
                          : MayPlay(player.Tx.PlayerOf(guest->Id))))
        throw Refusal(refusal);
    PrivateCups::Invite(player.Tx, cup, guest->Id);
}

// Lists the player's own tournaments, those they take part in, and those they are invited to, unless they ignore the
// creator.
void List(Player& player, const GetPrivateTournamentsRequest&, GetPrivateTournamentsResponse& response) {
    // Ignoring the creator only hides invitations: the condition is bracketed with the invited
    // part, so a tournament the player has entered stays listed. The guests are stored as a JSON
    // array in Rest, hence json_each. Status isn't filtered.
    constexpr auto concerned =
        "WHERE UserId = ?1 OR TournamentId IN (SELECT TournamentId FROM tournamentEntries WHERE UserId = ?1)"
        " OR (?1 IN (SELECT value FROM json_each(Rest, '$.InvitedUserIds'))"
        " AND UserId NOT IN (SELECT OtherId FROM ignored WHERE UserId = ?1)) ORDER BY Id";
    Transaction& tx = player.Tx;
    response.PrivateTournaments.Emplace();
    for (const PrivateTournament* cup : tx.ReadAll<PrivateTournament>(concerned, player.Id())) {
        const auto entries = Trees::EntriesOf(tx, cup->TournamentId);
        const auto own = std::ranges::find(entries, player.Id(), &TournamentEntry::UserId);
        auto shown = std::make_shared<PrivateTournamentListDTO>();
        shown->Id = cup->Id;
        shown->Name = cup->Name;
        shown->UserId = cup->UserId;
        shown->TournamentState = cup->Status;
        // Stays unset for a host or guest who has no fighter in the tournament.
        if (own != entries.end()) shown->FighterId = (*own)->FighterId;
        shown->Count = static_cast<std::int32_t>(entries.size());
        shown->Stages = cup->Stages;
        shown->CreatorName = cup->CreatorName;
        response.PrivateTournaments.push_back(std::move(shown));
    }
}

void Get(Player& player, const GetPrivateTournamentRequest& request, GetPrivateTournamentResponse& response) {
    // Unlike FindOpen, this accepts any status, so running and finished tournaments can be viewed
    // too.
    const PrivateTournament* cup = player.Tx.Read<PrivateTournament>(request.PrivateTournamentId);
    if (!cup) throw Refusal(CustomErrorCode::GetPrivateTournamentFailed);
    response.PrivateTournament = PrivateCups::Show(player.Tx, *cup);
}

}

// The handlers are local to this file, so these objects are what ties them to their operations. A
// new handler needs its own line here.
static const Handles create(Operations::CreatePrivateTournamentOp, Create);
static const Handles start(Operations::StartPrivateTournamentOp, Start);
static const Handles joinPrivateTournament(Operations::JoinPrivateTournamentOp, Join);
static const Handles leave(Operations::LeavePrivateTournamentOp, Leave);
static const Handles removePrivateTournament(Operations::DeletePrivateTournamentOp, Delete);
static const Handles invite(Operations::InviteToPrivateTournamentOp, Invite);
static const Handles listPrivateTournaments(Operations::GetPrivateTournamentsOp, List);
static const Handles getPrivateTournament(Operations::GetPrivateTournamentOp, Get);

}
