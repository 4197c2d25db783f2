#include "server/fights/FightRecords.h"

#include "base/core/Compression.h"
#include "base/core/Seconds.h"
#include "server/foundation/Adds.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/player/Anonymity.h"
#include "server/player/Teams.h"
#include "server/tables/Fight.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "server/tables/Tournament.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Teams.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include <algorithm>

namespace tolvex::server {

std::string FightRecords::Packed(const FightDTO& fight) {
    const auto bytes = WireBinaryByteProtocolV16::Serialize(EventData{0, ServerOperationMapper::ToDictionary(fight)});
    return Pack({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, Packing::Brotli, 3);
}

Record<FightDTO> FightRecords::Unpacked(const std::string& packed) {
    const std::string bytes = Unpack(packed, Packing::Brotli);
    auto message = WireBinaryByteProtocolV16::TryParseEventData(
        {reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()});
    if (!message) throw std::runtime_error("The record of a fight cannot be read.");
    return std::make_shared<FightDTO>(ServerOperationMapper::Get<FightDTO>(std::move(message->Parameters)));
}

namespace {

constexpr std::int32_t Lifetime = 30 * day; // then the record is deleted

bool IsOfPlayer(Transaction& tx, std::optional<std::int64_t> user) {
    const Manager* manager = user ? tx.Read<Manager>(*user) : nullptr;
    return manager && !manager->IsMadeUp;
}

// A fight club stays open until its players join another one.
bool IsShownInTree(Transaction& tx, const Fight& fight) {
    using enum FightCategory;
    const bool isInTree =
        fight.Category == FightClub || fight.Category == OfficialTournament || fight.Category == PrivateTournament;
    return isInTree && tx.Read<TournamentBracket>(fight.Subject);
}

// Deletes the record of a fight. Players keep their fights, but those of server-made fighters go as well, together with
// the score of the two if they haven't fought since. Otherwise they would fill the store. While a tournament still
// shows such a fight, its record stays too, so that a later run of the job finds it.
void Forget(Transaction& tx, std::int64_t id) {
    const Fight* fight = tx.Read<Fight>(id);
    const bool isKept = !fight || IsOfPlayer(tx, fight->RedUserId) || IsOfPlayer(tx, fight->BlueUserId);
    if (!isKept && IsShownInTree(tx, *fight)) return;
    tx.GetDatabase().Run("DELETE FROM records WHERE Fight = ?", id);
    if (isKept) return;
    const auto [first, second] = std::minmax(fight->RedId, fight->BlueId);
    tx.Remove<Fight>(id);
    tx.GetDatabase().Run("DELETE FROM scores WHERE FirstId = ?1 AND SecondId = ?2 AND NOT EXISTS (SELECT 1 FROM fights"
                         " WHERE (RedId = ?1 AND BlueId = ?2) OR (RedId = ?2 AND BlueId = ?1))",
                         first, second);
}

// Also runs for each missed day, because the store never shrinks again.
const JobKind forgetRecords("ForgetRecords", [](Transaction& tx, Job& job) {
    job.ForEach(tx, "SELECT Fight FROM records INDEXED BY recordsByDate WHERE Fight > ? AND Date < ? ORDER BY Fight",
                [&](std::int64_t id) { Forget(tx, id); }, {tx.Now() - Lifetime});
});

// Removes a deleted account from a fight and its record: the fighters get new names and have no manager any more.
// Fighters whom the manager released earlier also get new names here.
void ForgetAccountIn(Transaction& tx, Fight& fight, std::int64_t manager) {
    const auto record = FightRecords::Find(tx, fight.Id);
    const auto forget = [&](std::optional<std::int64_t>& user, std::int64_t id, std::string& name,
                            const Record<FighterSimpleDTO>* recorded) {
        if (user != manager) return;
        user.reset();
        const Fighter* seen = tx.Read<Fighter>(id);
        if (!seen || seen->UserId) return;
        Fighter& fighter = *tx.Change<Fighter>(id);
        Anonymity::Rename(fighter);
        name = fighter.FullName();
        if (!recorded || !*recorded || !(*recorded)->Info) return;
        (*recorded)->Info->FirstName = fighter.Info->FirstName;
        (*recorded)->Info->LastName = fighter.Info->LastName;
    };
    forget(fight.RedUserId, fight.RedId, fight.RedName, record ? &record->RedFighter : nullptr);
    forget(fight.BlueUserId, fight.BlueId, fight.BlueName, record ? &record->BlueFighter : nullptr);
    if (record)
        tx.GetDatabase().Run("UPDATE records SET Packed = ? WHERE Fight = ?", Blob{FightRecords::Packed(*record)},
                             fight.Id);
}

// Removes a deleted account, and the names of its fighters, from all fights and records.
const JobKind forgetAccount("ForgetNames", [](Transaction& tx, Job& job) {
    job.ForEach(tx, "SELECT Id FROM fights WHERE Id > ?1 AND (RedUserId = ?2 OR BlueUserId = ?2) ORDER BY Id",
                [&](std::int64_t id) {
                    Fight& fight = *tx.Change<Fight>(id);
                    ForgetAccountIn(tx, fight, job.Subject);
                    if (!FightRecords::IsKept(tx, fight)) Forget(tx, id);
                },
                {job.Subject});
});

void ShowRecord(Player& player, const FightDataRequest& request, FightResponse& response) {
    const Fight* fight = player.Tx.Read<Fight>(request.FightId);
    response.Fight = FightRecords::Find(player.Tx, request.FightId);
    if (!fight || !response.Fight) throw Refusal(CustomErrorCode::FightDataFailed);
    response.RankDifference = fight->RedRankDifference;
    response.OpponentRankDifference = fight->BlueRankDifference;
    response.CountableItems.Emplace();
    if (fight->Category != FightCategory::TeamVsTeam) return;
    const auto teamOf = [&](std::int64_t id) {
        const Fighter* fighter = player.Tx.Read<Fighter>(id);
        const Manager* manager = fighter && fighter->UserId ? player.Tx.Read<Manager>(*fighter->UserId) : nullptr;
        return Teams::ShowBriefly(player.Tx, manager ? manager->TeamId : 0);
    };
    response.Fight->RedTeam = teamOf(fight->RedId);
    response.Fight->BlueTeam = teamOf(fight->BlueId);
}

}

Record<FightDTO> FightRecords::Find(Transaction& tx, std::int64_t fight) {
    auto row = tx.GetDatabase().Query("SELECT Packed FROM records WHERE Fight = ?", fight);
    return row.Next() ? Unpacked(row.Text(0)) : nullptr;
}

FightRecords::Health FightRecords::HealthLeft(const FightDTO& record) {
    Health left;
    if (record.Rounds.empty() || record.Rounds.back()->FightSteps.empty()) return left;
    for (const auto& stats : record.Rounds.back()->FightSteps.back()->Stats)
        (stats->IsRed ? left.red : left.blue) = stats->Health / (stats->IsRed ? record.RedMaxHp : record.BlueMaxHp);
    return left;
}

bool FightRecords::IsKept(const Transaction& tx, const Fight& fight) {
    return fight.Date >= tx.Now() - Lifetime;
}

static const Adds<ServerStart, Transaction> planForgetting([](Transaction& tx, ServerStart&) {
    if (!forgetRecords.IsPlanned(tx)) forgetRecords.Repeat(tx, tx.Now() + day, day);
});

static const Adds<AccountEnd> forgotten([](Player& player, AccountEnd&) {
    forgetAccount.Plan(player.Tx, player.Tx.Now(), player.Id());
});

static const Handles showRecord(Operations::FightDataOp, ShowRecord);

}
