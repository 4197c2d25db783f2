/*
 * Stores private tournaments under their own id, each either as a summary from a list or as a full
 * record. A full record replaces the summary inside the same object, so holders of the pointer see
 * the details as soon as they are loaded. A new list keeps objects whose status is unchanged and
 * creates the others anew from their summaries, which then have to be loaded again.
 */
#include "client/privatetournaments/PrivateTournamentData.h"

#include "base/core/CustomDate.h"
#include "client/player/UserController.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TournamentHelper.h"

#include <algorithm>

namespace tolvex {

// `Fighters`, `Created` and `TournamentId` are not filled from a summary. What depends on them
// needs the full record.
PrivateTournamentData::PrivateTournamentData(const PrivateTournamentListDTO& summary)
    : joinedCount(summary.Count), myFighter(summary.FighterId) {
    record.Id = summary.Id;
    record.Name = summary.Name;
    record.UserId = summary.UserId;
    record.Status = summary.TournamentState;
    record.Stages = summary.Stages;
    record.CreatorName = summary.CreatorName;
}

void PrivateTournamentData::Update(const PrivateTournamentDTO& newer) {
    record = newer;
    isFullyLoaded = true;
}

std::int32_t PrivateTournamentData::JoinedCount() const {
    // Once loaded, the fighters themselves are counted, so AddFighter and RemoveMyFighter change
    // the result at once. Until then the number from the list is returned.
    return isFullyLoaded ? static_cast<std::int32_t>(record.Fighters.size()) : joinedCount;
}

std::int32_t PrivateTournamentData::MaxFightersCount() const {
    return TournamentHelper::GetParticipantCount(record.Stages);
}

bool PrivateTournamentData::IsMyTournament() const {
    return record.UserId == UserController::CurrentOrLastUserID();
}

bool PrivateTournamentData::IsThisUserJoined(std::int64_t userId) const {
    // Looks only at the fighters of the record, so it finds nobody while just the summary is
    // known.
    return std::ranges::any_of(record.Fighters, [&](const auto& fighter) { return fighter->UserId == userId; });
}

std::optional<std::int64_t> PrivateTournamentData::GetMyFighterID() const {
    // The list names the player's fighter directly, so IsMeJoined works before the details are
    // loaded.
    if (!isFullyLoaded) return myFighter;
    for (const auto& fighter : record.Fighters)
        if (fighter->UserId == UserController::CurrentOrLastUserID()) return fighter->Id;
    return std::nullopt;
}

DateTime PrivateTournamentData::ExpirationDate() const {
    return CustomDate::ToDateTime(record.Created) +
           ConfigHelper::GetTimeSpan(ConfigTypes::private_tournament_expiration_time);
}

void PrivateTournamentData::AddFighter(const Record<FighterSimpleDTO>& fighter) {
    auto& fighters = record.Fighters.Emplace();
    // The check by id keeps a fighter from being counted twice if the server's record already
    // contains it.
    if (std::ranges::none_of(fighters, [&](const auto& one) { return one->Id == fighter->Id; }))
        fighters.push_back(fighter);
}

void PrivateTournamentData::RemoveMyFighter() {
    std::erase_if(record.Fighters.Emplace(),
                  [](const auto& fighter) { return fighter->UserId == UserController::CurrentOrLastUserID(); });
}

void UserPrivateTournaments::UpdatePrivateTournaments(std::span<const Record<PrivateTournamentListDTO>> list) {
    // Building a new map drops the tournaments that the list no longer names.
    OrderedMap<std::int64_t, PrivateTournamentPointer> updated;
    for (const auto& summary : list) {
        const PrivateTournamentPointer* known = privateTournaments.Find(summary->Id);
        // Replaces the cached data if the tournament's status has changed.
        const bool isCurrent = known && (*known)->Data().Status == summary->TournamentState;
        updated[summary->Id] = isCurrent ? *known : std::make_shared<PrivateTournamentData>(*summary);
    }
    privateTournaments = std::move(updated);
}

void UserPrivateTournaments::UpdatePrivateTournament(const PrivateTournamentDTO& record) {
    // An unknown id gets a null entry here, which is filled below. Loading one tournament can
    // therefore add it to the list.
    PrivateTournamentPointer& kept = privateTournaments[record.Id];
    if (kept)
        kept->Update(record);
    else
        kept = std::make_shared<PrivateTournamentData>(record);
    OnPrivateTournamentsUpdated(record.Id);
}

void UserPrivateTournaments::AddPrivateTournament(const PrivateTournamentPointer& tournament) {
    PrivateTournamentPointer& kept = privateTournaments[tournament->Id()];
    // A fully loaded tournament is kept, so after this call the stored object may be another than
    // the one passed in.
    if (!kept || !kept->IsFullyLoaded()) kept = tournament;
}

void UserPrivateTournaments::RemovePrivateTournament(std::int64_t tournamentId) {
    privateTournaments.Erase(tournamentId);
}

std::vector<PrivateTournamentPointer> UserPrivateTournaments::GetAllTournaments() const {
    std::vector<PrivateTournamentPointer> all;
    for (const auto& [id, tournament] : privateTournaments)
        all.push_back(tournament);
    return all;
}

PrivateTournamentPointer UserPrivateTournaments::GetMyOwnTournament() const {
    PrivateTournamentPointer newest;
    // Ids serve as the measure of age: of the player's tournaments 12 and 15, 15 is returned.
    for (const auto& [id, tournament] : privateTournaments)
        if (tournament->IsMyTournament() && (!newest || newest->Id() < id)) newest = tournament;
    return newest;
}

PrivateTournamentPointer UserPrivateTournaments::GetPrivateTournamentByID(std::int64_t id) const {
    const PrivateTournamentPointer* found = privateTournaments.Find(id);
    return found ? *found : nullptr;
}

PrivateTournamentPointer
UserPrivateTournaments::GetPrivateTournamentByTournamentBracketsID(std::int64_t tournamentBracketsID) const {
    // The brackets have an id other than the map's key, so this has to search all entries.
    for (const auto& [id, tournament] : privateTournaments)
        if (tournament->TournamentBracketsID() == tournamentBracketsID) return tournament;
    return nullptr;
}

}
