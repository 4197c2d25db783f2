#include "server/fights/FightTraces.h"

#include "server/combat/FightRules.h"
#include "server/events/EventScores.h"
#include "server/fighters/Roster.h"
#include "server/player/Deeds.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/tables/QuickFightGSI.h"

#include <algorithm>
#include <cmath>

namespace tolvex::server {

namespace {

using Result = FightResultStatisticTypesEnum;

bool IsWinner(const Fight& fight, bool isRed) {
    return fight.FightResult == (isRed ? FightResult::RedWinner : FightResult::BlueWinner);
}

void CountResult(Fighter& fighter, const Fight& fight, bool isRed) {
    if (fight.FightResult == FightResult::Tie) return fighter.CountResult(Result::Draw);
    if (!IsWinner(fight, isRed)) return fighter.CountResult(Result::Lose);
    fighter.CountResult(Result::Win);
    switch (fight.WinTypeId) {
    case FightResultTypesEnum::Submission:
        return fighter.CountResult(Result::Submission);
    case FightResultTypesEnum::KO:
        return fighter.CountResult(Result::KO);
    case FightResultTypesEnum::TKO:
        return fighter.CountResult(Result::TKO);
    default:
        return fighter.CountResult(Result::Points);
    }
}

// A move counts for the fighter who made it and, with the opposite result, for the defender.
void CountMoves(Fighter& fighter, const FightDTO& record, bool isRed) {
    const auto rules = FightRules::For({});
    for (const auto& round : record.Rounds) {
        std::uint8_t situation = SituationIds::standing;
        for (const auto& step : round->FightSteps) {
            const FightMove* move = rules->Move(step->StorageMoveId);
            const auto own =
                std::ranges::find_if(step->Stats, [&](const auto& stats) { return stats->IsRed == isRed; });
            if (!move || own == step->Stats.end()) continue;
            const auto outcome = static_cast<MoveOutcomeEnum>(step->MoveOutcomeTypeId);
            const bool hasLanded = outcome == MoveOutcomeEnum::Success || outcome == MoveOutcomeEnum::Crit;
            const bool isDefended = !(*own)->Initiative;
            const bool hasWorked = hasLanded != isDefended;
            fighter.CountMoves({.Failures = hasWorked ? 0 : 1,
                                .SkillId = move->attackSkill,
                                .SituationId = situation,
                                .Successes = hasWorked ? 1 : 0,
                                .IsDefended = isDefended});
            situation = (*own)->SituationId;
        }
    }
}

// Arena and tournament fights run on schedule, even if the fighter is busy. Gladiators do nothing else.
bool IsScheduled(const Fight& fight) {
    using enum FightCategory;
    if (fight.Category == Gladiator) return true;
    return fight.Subject != 0 &&
           (fight.Category == QuickFightRanked || fight.Category == FightClub || fight.Category == OfficialTournament ||
            fight.Category == PrivateTournament || fight.Category == TeamVsTeam);
}

bool IsQuick(const Fight& fight) {
    using enum FightCategory;
    return fight.Category == QuickFightRanked || fight.Category == QuickFightFriendly ||
           fight.Category == QuickFightUnranked;
}

// A fighter who is challenged by others doesn't get tired.
bool WasSent(const Fight& fight, bool isRed) {
    return isRed || !IsQuick(fight);
}

void TellOfWin(Player& owner, const Fight& fight) {
    using enum FightResultTypesEnum;
    switch (fight.WinTypeId) {
    case KO:
        return Deeds::Report(owner, QuestAction::WinFightKO);
    case TKO:
        return Deeds::Report(owner, QuestAction::WinFightTKO);
    case Submission:
        return Deeds::Report(owner, QuestAction::WinFightSubmission);
    case Points:
        return Deeds::Report(owner, QuestAction::WinFightPoints);
    default:
        return;
    }
}

// Fighters at the top level have little left to train, so the events that count trainings also count their fights.
void CountAsTraining(Player& player, const Fighter& fighter) {
    constexpr std::int32_t fightAtTopLevel = 2; // the result in the table of objectives
    const Manager* const manager = player.Tx.Read<Manager>(player.Id());
    if (!manager || manager->IsMadeUp) return; // their scores are calculated
    if (FighterSkillHelper::IsMaxLevel(fighter.MaxSumSkills))
        EventScores::Report(player, GameEventTaskType::SkillPointTrained, 1, fightAtTopLevel);
}

// After a past fight the fighter has already rested.
bool IsTired(const Transaction& tx, const Fight& fight) {
    return tx.Now() <= fight.Date + std::ceil(fight.FightTime) + Storage::GetGrid<QuickFightGSI>()->RestingTime;
}

void LeaveTraces(Transaction& tx, const Fight& fight, const FightDTO& record, bool isRed) {
    const auto& owner = isRed ? fight.RedUserId : fight.BlueUserId;
    Fighter* fighter = owner ? tx.Change<Fighter>(isRed ? fight.RedId : fight.BlueId) : nullptr;
    if (!fighter || fighter->UserId != owner) return; // the fighter has left the manager since then
    // Nobody asks the owner of the other fighter before a friendly fight.
    if (fight.Category != FightCategory::QuickFightFriendly) {
        CountResult(*fighter, fight, isRed);
        CountMoves(*fighter, record, isRed);
    }
    Player& player = tx.PlayerOf(*owner);
    if (IsScheduled(fight)) {
        if (IsWinner(fight, isRed)) TellOfWin(player, fight);
    } else if (WasSent(fight, isRed) && IsTired(tx, fight)) {
        // Without stamina, a fighter may fight on, but not collect points without end.
        if (Roster::SpendStamina(tx, *fighter, ConfigHelper::GetInt(ConfigTypes::stamina_fight_cost)))
            CountAsTraining(player, *fighter);
        if (IsQuick(fight)) Roster::Rest(player, *fighter, Storage::GetGrid<QuickFightGSI>()->RestingTime);
        if (IsWinner(fight, isRed)) TellOfWin(player, fight);
    }
    Roster::Changed(player, *fighter);
}

void CountScore(Transaction& tx, const Fight& fight) {
    const auto [first, second] = std::minmax(fight.RedId, fight.BlueId);
    const auto* known = tx.ReadFirst<PairScore>("WHERE FirstId = ? AND SecondId = ?", first, second);
    PairScore& score =
        known ? *tx.Change<PairScore>(known->Id) : tx.Add(PairScore{.FirstId = first, .SecondId = second});
    if (fight.FightResult == FightResult::Tie) return;
    score.LastWinnerId = IsWinner(fight, true) ? fight.RedId : fight.BlueId;
    ++(score.LastWinnerId == first ? score.FirstWins : score.SecondWins);
}

}

void LeaveTraces(Transaction& tx, const Fight& fight, const FightDTO& record) {
    LeaveTraces(tx, fight, record, true);
    LeaveTraces(tx, fight, record, false);
    // The opponents of the story and the campaign have no manager, but a record.
    if (fight.Category == FightCategory::ManagerJourneyCustomFights || fight.Category == FightCategory::Campaign)
        if (Fighter* opponent = tx.Change<Fighter>(fight.BlueId)) {
            CountResult(*opponent, fight, false);
            CountMoves(*opponent, record, false);
        }
    // The opponent of a rematch may have been released since the last fight.
    if (IsQuick(fight) || (fight.RedUserId && fight.BlueUserId)) CountScore(tx, fight);
}

}
