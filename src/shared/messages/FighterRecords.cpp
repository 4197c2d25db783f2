/*
 * Describes the fighter records for the protocol and computes win counts from the result
 * statistics in them. The statistics lie two levels deep, in groups under
 * FighterSimpleDTO::Records, and ForEachStatistic is the one place that walks them. The counting
 * methods go through Sum and differ only in the kinds they ask for and in whether they accept
 * every Type. Nothing is cached, so a value changed by UpdateResultStatistics shows in the next
 * count. The extra includes complete the types that the header only declares.
 */
#include "shared/messages/FighterRecords.h"

#include "base/core/Numbers.h"
#include "shared/messages/Disciplines.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Training.h"
#include "shared/rules/FighterActivityHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

using ResultKind = FightResultStatisticTypesEnum;

// Takes a const fighter but can still pass on changeable statistics, because the lists hold Record
// handles and constness stops at the handle. UpdateResultStatistics depends on this.
template<class Function>
void ForEachStatistic(const FighterSimpleDTO& fighter, Function function) {
    for (const auto& record : fighter.Records)
        for (const auto& statistic : record->FightResultStatistics)
            function(*statistic);
}

// Adds up the values of the statistics whose kind is in the list. With onlyFirstType, entries
// whose Type is not 0 are left out. Without any match, the result is 0.
std::int32_t Sum(const FighterSimpleDTO& fighter, std::initializer_list<ResultKind> kinds, bool onlyFirstType) {
    std::int32_t sum = 0;
    ForEachStatistic(fighter, [&](const FighterResultStatisticDTO& statistic) {
        const ResultKind kind = statistic.ResultType;
        // With KO entries of 3 for Type 0 and 2 for Type 1, the sum is 5, or 3 when onlyFirstType
        // is set. WrappingAdd gives an overflow a defined result, which plain signed addition
        // lacks.
        if (std::ranges::find(kinds, kind) != kinds.end() && (!onlyFirstType || statistic.Type == 0))
            sum = Numbers::WrappingAdd(sum, statistic.Value);
    });
    return sum;
}

}

DESCRIBE(LatestFighterTournamentWinDTO) {
    MEMBER(1, TournamentId);
    MEMBER(2, TournamentTier);
    MEMBER(3, FinishedAt);
    MEMBER(4, FightCategory);
}

DESCRIBE(FighterTournamentTierStatisticDTO) {
    MEMBER(1, TournamentTier);
    MEMBER(2, TournamentTierWins);
    MEMBER(3, TournamentTierLosses);
    MEMBER(4, TournamentFightCategory, Optional);
}

DESCRIBE(FighterResultStatisticDTO) {
    MEMBER(1, FighterId);
    MEMBER(2, ResultType);
    MEMBER(3, Type);
    MEMBER(4, Value);
}

DESCRIBE(FighterStatisticsSimpleDTO) {
    MEMBER(1, FightResultStatistics);
}

DESCRIBE(FighterMoveStatisticDTO) {
    MEMBER(1, Failures);
    MEMBER(2, FighterId);
    MEMBER(3, SkillId);
    MEMBER(4, SituationId);
    MEMBER(5, Successes);
    MEMBER(6, Type);
    MEMBER(7, IsDefended);
}

DESCRIBE(FighterInfoDTO) {
    MEMBER(1, Age);
    MEMBER(2, CityId);
    MEMBER(3, EthnicityId);
    MEMBER(4, FirstName);
    MEMBER(5, Height);
    MEMBER(6, LastName);
    MEMBER(7, NatonalityId);
    MEMBER(8, Weight);
    MEMBER(9, Gender);
    MEMBER(10, SkinType);
    MEMBER(11, AssetIds, Optional);
    MEMBER(12, AssetColors);
    MEMBER(13, LatestFighterTournamentWin, Optional);
    // CustomMesh is a std::optional in the struct, yet it is not marked Optional here; the
    // neighbouring lists are.
    MEMBER(14, CustomMesh);
}

DESCRIBE(FighterSimpleDTO) {
    MEMBER(1, Association, Optional);
    MEMBER(2, Id);
    MEMBER(3, Info);
    MEMBER(4, IsRecruited);
    MEMBER(5, Records, Optional);
    MEMBER(6, MaxHealth);
    MEMBER(7, MaxEnergy);
    MEMBER(8, GVGFighter);
    MEMBER(9, ActivityState);
    MEMBER(10, LastTrainingTime);
    MEMBER(11, RestedSurplus);
    MEMBER(12, LatestFighterTournamentWins, Optional);
    MEMBER(13, SumSkills);
    MEMBER(14, UserId, Optional);
    MEMBER(15, UnassignedFighterSkillPoints, Optional);
    MEMBER(16, FreeFighterResetExpireDate, Optional);
    MEMBER(17, LastStaminaValue, Optional);
    MEMBER(18, StaminaRecalculationDate, Optional);
    MEMBER(19, LastFightclubDate, Optional);
    MEMBER(20, MaxStaminaCap, Optional);
    MEMBER(21, BonusStaminaRecoverySpeed, Optional);
    MEMBER(22, SumBaseStats, Optional);
    MEMBER(23, FighterTalents, Optional);
    MEMBER(24, FighterDisciplines, Optional);
    // The codes jump from 24 to 35. A new member must take a code that is free in this list,
    // wherever it is placed.
    MEMBER(35, Division, Optional);
    MEMBER(36, TeamId, Optional);
    MEMBER(37, TeamTag, Optional);
    MEMBER(38, FighterBackgroundId, Optional);
    MEMBER(39, GrandChampionTickets, Optional);
    MEMBER(40, TimesLeftToBuyGrandChampionTickets, Optional);
    MEMBER(41, MaxSumSkills, Optional);
    MEMBER(42, FreeFighterMentalResetExpireDate, Optional);
    MEMBER(43, PreviousDivision, Optional);
    MEMBER(44, GcRegistrationStatus, Optional);
    MEMBER(45, TeamOfficialTournamentJoins, Optional);
    MEMBER(46, TeamFightClubJoins, Optional);
    MEMBER(47, Role, Optional);
}

// Counts the four winning methods over every Type. It can exceed the sum of KoTkoWins, PointsWins
// and SubmissionWins, which look at Type 0 only.
std::int32_t FighterSimpleDTO::GetWinsCount() const {
    return Sum(*this, {ResultKind::Submission, ResultKind::KO, ResultKind::TKO, ResultKind::Points}, false);
}

std::int32_t FighterSimpleDTO::KoTkoWins() const {
    return Sum(*this, {ResultKind::KO, ResultKind::TKO}, true);
}

std::int32_t FighterSimpleDTO::PointsWins() const {
    return Sum(*this, {ResultKind::Points}, true);
}

std::int32_t FighterSimpleDTO::SubmissionWins() const {
    return Sum(*this, {ResultKind::Submission}, true);
}

// Reads the separate Win, Draw and Lose counters instead of adding up methods, so Wins equals
// GetWinsCount only if the statistics agree with each other.
FightCounts FighterSimpleDTO::GetWDLCount() const {
    return {.Wins = Sum(*this, {ResultKind::Win}, false),
            .Draws = Sum(*this, {ResultKind::Draw}, false),
            .Losses = Sum(*this, {ResultKind::Lose}, false)};
}

float FighterSimpleDTO::GetWinsPercentage() const {
    // The names bind by position, so their order has to match the members of FightCounts: wins,
    // draws, losses.
    const auto [wins, draws, losses] = GetWDLCount();
    // Besides giving the right share, this return avoids dividing 0 by 0 for a fighter without
    // fights.
    if (wins == 0) return 0;
    // Draws count as fights and lower the share: 7 wins, 1 draw and 4 losses give 7 / 12, which is
    // rounded to 0.5833.
    const auto fights = static_cast<float>(Numbers::WrappingAdd(Numbers::WrappingAdd(losses, wins), draws));
    return static_cast<float>(Numbers::RoundHalfToEven(static_cast<float>(wins) / fights, 4));
}

// The new value replaces the old one and is not added to it: a held 4 and an incoming 5 give 5.
// Type, kind and fighter together identify a statistic.
void FighterSimpleDTO::UpdateResultStatistics(const Record<FighterResultStatisticDTO>& statistic) {
    bool isKnown = false;
    ForEachStatistic(*this, [&](FighterResultStatisticDTO& held) {
        // This return leaves only the lambda, so the walk goes on and reaches further matches in
        // other groups.
        if (held.Type != statistic->Type || held.ResultType != statistic->ResultType ||
            held.FighterId != statistic->FighterId)
            return;
        held.Value = statistic->Value;
        isKnown = true;
    });
    // A new statistic goes into the first group. Without any group, front() has nothing to return,
    // so nothing is added.
    if (!isKnown && !Records.empty()) Records.front()->FightResultStatistics.push_back(statistic);
}

DESCRIBE(FighterAdditionalDTO) {
    MEMBER(1, Id);
    MEMBER(2, FighterTactics, Optional);
    MEMBER(3, FighterTournamentTierStatistics, Optional);
    MEMBER(4, FightMoveStatistics);
    MEMBER(5, FighterSkills);
}

DESCRIBE(FighterFullDTO) {
    MEMBER(1, Id);
    MEMBER(2, SimpleInfo);
    MEMBER(3, AdditionalInfo);
}

DESCRIBE(RestingFighterDTO) {
    MEMBER(1, FighterId);
    MEMBER(2, FinishedAt, Optional);
}

DESCRIBE(FighterStatusUpdatesDTO) {
    MEMBER(1, FighterId);
    MEMBER(2, FighterActivity);
    MEMBER(3, FighterResting, Optional);
    MEMBER(4, FighterResultStatistics, Optional);
    MEMBER(5, FighterTraining, Optional);
}

// Uses only the activity flags; the resting and training records are not consulted.
bool FighterStatusUpdatesDTO::IsLocked() const {
    return FighterActivityHelper::IsActivityLocked(FighterActivity);
}

DESCRIBE(TeamStatusUpdatesDTO) {
    MEMBER(1, FighterStatusUpdates);
}

}
