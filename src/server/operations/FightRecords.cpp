/*
 * Keeps the records of fights in the table `records` and hands them to players who ask for one. A
 * record is packed on its way into the store and unpacked by RecordOf. Two jobs change what is
 * stored: one, planned at the start of the server, deletes old records every day, and the other,
 * planned by Fights::ForgetNames, takes the names of an ended account's fighters out of fights and
 * records.
 */
#include "server/operations/FightRecords.h"

#include "base/core/Compression.h"
#include "base/core/Seconds.h"
#include "server/Adds.h"
#include "server/Jobs.h"
#include "server/Operations.h"
#include "server/operations/Anonymity.h"
#include "server/operations/Fights.h"
#include "server/operations/Teams.h"
#include "server/tables/Fighter.h"
#include "server/tables/Manager.h"
#include "server/tables/Tournament.h"
#include "shared/messages/Operations.h"
#include "shared/messages/Teams.h"
#include "shared/protocol/WireBinaryByteProtocolV16.h"

#include <algorithm>

namespace tolvex::server {

std::string PackRecord(const FightDTO& fight) {
    // The record travels as the parameters of an event whose code, 0, nobody reads again.
    // UnpackRecord undoes both steps in reverse, so a change here needs one there, and rows
    // already stored must stay readable.
    const auto bytes = WireBinaryByteProtocolV16::Serialize(EventData{0, ServerOperationMapper::ToDictionary(fight)});
    return Pack({reinterpret_cast<const char*>(bytes.data()), bytes.size()}, Packing::Brotli, 3);
}

Record<FightDTO> UnpackRecord(const std::string& packed) {
    const std::string bytes = Unpack(packed, Packing::Brotli);
    auto message = WireBinaryByteProtocolV16::TryParseEventData(
        {reinterpret_cast<const std::uint8_t*>(bytes.data()), bytes.size()});
    // Throws rather than returning null, so that null from RecordOf means just one thing: there is
    // no row.
    if (!message) throw std::runtime_error("The record of a fight cannot be read.");
    return std::make_shared<FightDTO>(ServerOperationMapper::Get<FightDTO>(std::move(message->Parameters)));
}

namespace {

constexpr std::int32_t Lifetime = 30 * day; // then the record is deleted

// False also when the manager's row is gone, so fights of ended accounts are treated like those of
// server-made fighters.
bool IsOfPlayer(Transaction& tx, std::optional<std::int64_t> user) {
    const Manager* manager = user ? tx.Read<Manager>(*user) : nullptr;
    return manager && !manager->IsMadeUp;
}

// A fight club stays open until its players join another one.
bool IsShownInTree(Transaction& tx, const Fight& fight) {
    using enum FightCategory;
    // What Subject refers to depends on the category, so it is looked up as a bracket only for
    // these three.
    const bool isInTree =
        fight.Category == FightClub || fight.Category == OfficialTournament || fight.Category == PrivateTournament;
    return isInTree && tx.Read<TournamentBracket>(fight.Subject);
}

// Deletes the record of a fight. Players keep their fights, but those of server-made fighters go as well, together with
// the score of the two if they haven't fought since. Otherwise they would fill the store. While a tournament still shows
// such a fight, its record stays too, so that a later run of the job finds it.
void Forget(Transaction& tx, std::int64_t id) {
    const Fight* fight = tx.Read<Fight>(id);
    // Without a row for the fight only the record is left to delete. Counting that as kept also
    // keeps the null pointer away from the lines below.
    const bool isKept = !fight || IsOfPlayer(tx, fight->RedUserId) || IsOfPlayer(tx, fight->BlueUserId);
    if (!isKept && IsShownInTree(tx, *fight)) return;
    tx.GetDatabase().Run("DELETE FROM records WHERE Fight = ?", id);
    if (isKept) return;
    const auto [first, second] = std::minmax(fight->RedId, fight->BlueId);
    tx.Remove<Fight>(id);
    // Scores hold the smaller id first, so red 9 and blue 4 are found as 4 and 9. Fights keep
    // their corners and are searched both ways round.
    tx.GetDatabase().Run("DELETE FROM scores WHERE FirstId = ?1 AND SecondId = ?2 AND NOT EXISTS (SELECT 1 FROM fights"
                         " WHERE (RedId = ?1 AND BlueId = ?2) OR (RedId = ?2 AND BlueId = ?1))",
                         first, second);
}

const JobKind forgetRecords(
    "ForgetRecords",
    [](Transaction& tx, Job& job) {
        // The braces fill the placeholders after the first, which takes the id to go on from;
        // hence the order by Fight. INDEXED BY makes the statement fail if that index does not
        // exist.
        job.ForEach(tx,
                    "SELECT Fight FROM records INDEXED BY recordsByDate WHERE Fight > ? AND Date < ? ORDER BY Fight",
                    [&](std::int64_t id) { Forget(tx, id); }, {tx.Now() - Lifetime});
    },
    JobKind::Missed::OnlyTheLast);

// Replaces the names of a deleted account's fighters in a fight and in its record. Fighters whom the manager released
// earlier also get new names here.
void ForgetNamesIn(Transaction& tx, Fight& fight, std::int64_t manager) {
    // May be null, as fights outlive their records; then only the names in the row are replaced.
    const auto record = Fights::RecordOf(tx, fight.Id);
    const auto forget = [&](std::optional<std::int64_t> user, std::int64_t id, std::string& name,
                            const Record<FighterSimpleDTO>* recorded) {
        const Fighter* seen = tx.Read<Fighter>(id);
        // `user` is who had the fighter at the time of the fight. A fighter who belongs to
        // somebody now keeps his name, even if this manager once had him.
        if (user != manager || !seen || seen->UserId) return;
        Fighter& fighter = *tx.Change<Fighter>(id);
        Anonymity::Rename(fighter);
        // A fighter comes by once for each of his fights. Rename repeats the same name, so they
        // all agree.
        name = fighter.FullName();
        if (!recorded || !*recorded || !(*recorded)->Info) return;
        (*recorded)->Info->FirstName = fighter.Info->FirstName;
        (*recorded)->Info->LastName = fighter.Info->LastName;
    };
    forget(fight.RedUserId, fight.RedId, fight.RedName, record ? &record->RedFighter : nullptr);
    forget(fight.BlueUserId, fight.BlueId, fight.BlueName, record ? &record->BlueFighter : nullptr);
    // The record is stored as one packed piece, so new names reach the store only when all of it
    // is written again.
    if (record)
        tx.GetDatabase().Run("UPDATE records SET Packed = ? WHERE Fight = ?", Blob{PackRecord(*record)}, fight.Id);
}

const JobKind forgetNames("ForgetNames", [](Transaction& tx, Job& job) {
    job.ForEach(tx, "SELECT Id FROM fights WHERE Id > ?1 AND (RedUserId = ?2 OR BlueUserId = ?2) ORDER BY Id",
                [&](std::int64_t id) { ForgetNamesIn(tx, *tx.Change<Fight>(id), job.Subject); }, {job.Subject});
});

void ShowRecord(Player& player, const FightDataRequest& request, FightResponse& response) {
    const Fight* fight = player.Tx.Read<Fight>(request.FightId);
    response.Fight = Fights::RecordOf(player.Tx, request.FightId);
    if (!fight || !response.Fight) throw Refusal(CustomErrorCode::FightDataFailed);
    response.RankDifference = fight->RedRankDifference;
    response.OpponentRankDifference = fight->BlueRankDifference;
    response.CountableItems.Emplace();
    if (fight->Category != FightCategory::TeamVsTeam) return;
    // Goes by the fighter's present owner, not by the one in the fight's row: after a change of
    // manager or team, the new team is shown. Without an owner it is team 0.
    const auto teamOf = [&](std::int64_t id) {
        const Fighter* fighter = player.Tx.Read<Fighter>(id);
        const Manager* manager = fighter && fighter->UserId ? player.Tx.Read<Manager>(*fighter->UserId) : nullptr;
        return Teams::ShowBriefly(player.Tx, manager ? manager->TeamId : 0);
    };
    response.Fight->RedTeam = teamOf(fight->RedId);
    response.Fight->BlueTeam = teamOf(fight->BlueId);
}

}

// The job skips fighters who still have an owner, so the account's fighters must be released
// before it runs.
void Fights::ForgetNames(Transaction& tx, std::int64_t manager) {
    forgetNames.Plan(tx, tx.Now(), manager);
}

Record<FightDTO> Fights::RecordOf(Transaction& tx, std::int64_t fight) {
    auto row = tx.GetDatabase().Query("SELECT Packed FROM records WHERE Fight = ?", fight);
    return row.Next() ? UnpackRecord(row.Text(0)) : nullptr;
}

// Judges by the date alone and asks no table, so it is also true for a fight still to come. The
// limit is the one by which the job deletes.
bool Fights::HasRecord(const Transaction& tx, const Fight& fight) {
    return fight.Date >= tx.Now() - Lifetime;
}

static const Adds<ServerStart, Transaction> planForgetting([](Transaction& tx, ServerStart&) {
    // The plan outlasts a restart; without this check each start could add another daily job.
    if (!forgetRecords.IsPlanned(tx)) forgetRecords.Repeat(tx, tx.Now() + day, day);
});

static const Handles showRecord(Operations::FightDataOp, ShowRecord);

}
