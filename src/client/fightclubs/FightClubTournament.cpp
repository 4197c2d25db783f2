/*
 * Holds the stages and brackets of one club and works out its current stage, its winner and the
 * time of the next fight. UpdateGeneralInfo must run first, because it creates the stages into
 * which AddOrUpdateBracket sorts the brackets. Both end by setting the countdown, which raises
 * OnTimeToFightStage with the club's id. The user's own fighter and latest bracket are picked out
 * as brackets arrive.
 */
#include "client/fightclubs/FightClubTournament.h"

#include "client/gym/Gym.h"
#include "client/player/UserController.h"
#include "client/tournaments/TournamentRecords.h"

#include <algorithm>

namespace tolvex {

void FightClubTournament::UpdateGeneralInfo(const TournamentDTO& info) {
    const auto total = static_cast<std::size_t>(std::max<std::int16_t>(info.TotalStages, 0));
    // Rebuilt only if the number of stages changes, since assign discards the brackets already
    // held.
    if (stages.size() != total) {
        stages.assign(total, {});
        std::int32_t seed = 1;
        for (std::size_t i = 0; i < total; ++i) {
            // Seeds are numbered across all stages. With 3 stages the sizes are 4, 2 and 1, and
            // SeedFrom is 1, 5 and 7.
            stages[i].SeedFrom = seed;
            stages[i].Size = 1 << (total - 1 - i);
            seed += stages[i].Size;
        }
    }
    currentStage = info.CurrentStage;
    changed = info.Changed;
    winner = info.Winner;
    UpdateCountdownTimer();
}

void FightClubTournament::AddOrUpdateBracket(const BracketPointer& bracket) {
    const auto stage = static_cast<std::size_t>(std::max<std::int16_t>(bracket->TournamentStage, 0));
    // Stages count from 1, while the vector starts at 0. This check also rejects brackets that
    // arrive before the stages exist.
    if (stage < 1 || stage > stages.size() || bracket->BracketId == 0) return;
    auto& held = stages[stage - 1].AllBrackets;
    const BracketPointer* known = held.Find(bracket->BracketId);
    // An equal date counts as new, so only a strictly older copy is refused.
    const bool isNew = !known || (*known)->Changed <= bracket->Changed;
    if (isNew) held[bracket->BracketId] = bracket;

    // Compares with the date of the club, not of the held bracket: an older bracket can fill a gap
    // in the list without moving the club's stage or winner back.
    if (bracket->Changed >= changed) {
        currentStage = std::max(currentStage, bracket->TournamentStage);
        if (stage == stages.size() && bracket->WinnerManagerId) winner = bracket->WinnerManagerId;
        changed = bracket->Changed;
        OnFightClubActiveStageChange();
    }
    if (state == TournamentState::Recruitment) state = bracket->TournamentState;

    const Gym* gym = Gym::Current();
    // The first own fighter found is kept for the life of this object; later brackets are compared
    // with that one.
    for (const auto& fighter : {bracket->FirstFighterId, bracket->SecondFighterId})
        if (!userFighter && fighter && gym) userFighter = gym->GetFighter(*fighter);
    const auto isOwn = [&](const std::optional<std::int64_t>& fighter) {
        return userFighter && fighter == userFighter->ID();
    };
    // A higher stage wins even with an older date, so brackets may arrive in any order when the
    // whole list is loaded.
    if ((isOwn(bracket->FirstFighterId) || isOwn(bracket->SecondFighterId)) &&
        (!lastUserBracket || bracket->Changed >= lastUserBracket->Changed ||
         bracket->TournamentStage > lastUserBracket->TournamentStage)) {
        lastUserBracket = bracket;
    }
    UpdateCountdownTimer();
    if (isNew) OnBracketUpdated(*bracket);
}

// After a draw, the fighter fights again while the winners of the other fights wait in the next stage.
std::int16_t FightClubTournament::CurrentStage() const {
    // Example: if the own fighter has a rematch in stage 2 while the club has reached 3, this
    // gives 2, and the countdown follows the rematch.
    const BracketPointer own = GetHighestActiveUserBracket();
    return own ? own->TournamentStage : currentStage;
}

void FightClubTournament::UpdateCountdownTimer() {
    const std::int16_t stage = CurrentStage();
    if (stage < 1 || stage > TotalStages()) return;
    std::optional<std::int32_t> next;
    // Finds the earliest date still to come. Of an expired date and dates 30 and 60 seconds ahead,
    // it takes the one 30 seconds ahead.
    for (const auto& [id, bracket] : stages[static_cast<std::size_t>(stage - 1)].AllBrackets)
        if (bracket->NextRound && !ServerDateTime::TimeHasExpired(*bracket->NextRound) &&
            (!next || *bracket->NextRound < *next))
            next = bracket->NextRound;
    if (!next) return;
    stageFightCountdownTimer.Start(CustomDate::ToDateTime(*next), {this, [this] { OnTimeToFightStage(id); }});
}

std::optional<std::int32_t> FightClubTournament::GetNextFightTime() const {
    return lastUserBracket ? lastUserBracket->NextRound : std::nullopt;
}

bool FightClubTournament::IsUserEliminated() const {
    // An undecided bracket doesn't count as elimination. userFighter can be used here because
    // lastUserBracket is set only when one of its fighters is userFighter.
    return lastUserBracket && lastUserBracket->WinnerFighterId && lastUserBracket->WinnerFighterId != userFighter->ID();
}

bool FightClubTournament::DidUserWin() const {
    return winner == UserController::CurrentOrLastUserID();
}

BracketPointer FightClubTournament::GetHighestActiveUserBracket() const {
    BracketPointer highest;
    // Stages are visited from first to last without stopping at a match, so the last match found
    // is the highest.
    for (const Stage& stage : stages)
        for (const auto& [id, bracket] : stage.AllBrackets)
            if (TournamentBracketDTOExt::IsUserInvolved(*bracket) && !bracket->WinnerFighterId) highest = bracket;
    return highest;
}

BracketPointer FightClubTournament::GetWinner() const {
    if (stages.empty() || stages.back().AllBrackets.Empty()) return nullptr;
    // The last stage has room for one bracket, so its first entry is the final. The result stays
    // null until that has a winner.
    const BracketPointer& final = stages.back().AllBrackets.PairAt(0).second;
    return final->WinnerFighterId ? final : nullptr;
}

std::size_t FightClubTournament::GetHighestInitializedStageIndex() const {
    // Index 0 is also the answer when no stage has brackets or there are no stages at all, so
    // callers can't take it as proof that a first stage exists.
    for (std::size_t i = stages.size(); i > 1; --i)
        if (!stages[i - 1].AllBrackets.Empty()) return i - 1;
    return 0;
}

std::int32_t FightClubTournament::SignedUpParticipants() const {
    std::int32_t count = 0;
    if (!stages.empty())
        for (const auto& [id, bracket] : stages.front().AllBrackets)
            count += (bracket->FirstFighterId ? 1 : 0) + (bracket->SecondFighterId ? 1 : 0);
    return count;
}

}
