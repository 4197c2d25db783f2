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

template<class Function>
void ForEachStatistic(const FighterSimpleDTO& fighter, Function function) {
    for (const auto& record : fighter.Records)
        for (const auto& statistic : record->FightResultStatistics)
            function(*statistic);
}

std::int32_t Sum(const FighterSimpleDTO& fighter, std::initializer_list<ResultKind> kinds, bool onlyFirstType) {
    std::int32_t sum = 0;
    ForEachStatistic(fighter, [&](const FighterResultStatisticDTO& statistic) {
        const ResultKind kind = statistic.ResultType;
        if (std::ranges::find(kinds, kind) != kinds.end() && (!onlyFirstType || statistic.Type == 0))
            sum = Numbers::WrappingAdd(sum, statistic.Value);
    });
    return sum;
}

}

DESCRIBE(LatestFighterTournamentWinDTO) {
    d.Member(1, "TournamentId", &LatestFighterTournamentWinDTO::TournamentId)
        .Member(2, "TournamentTier", &LatestFighterTournamentWinDTO::TournamentTier)
        .Member(3, "FinishedAt", &LatestFighterTournamentWinDTO::FinishedAt)
        .Member(4, "FightCategory", &LatestFighterTournamentWinDTO::FightCategory);
}

DESCRIBE(FighterTournamentTierStatisticDTO) {
    d.Member(1, "TournamentTier", &FighterTournamentTierStatisticDTO::TournamentTier)
        .Member(2, "TournamentTierWins", &FighterTournamentTierStatisticDTO::TournamentTierWins)
        .Member(3, "TournamentTierLosses", &FighterTournamentTierStatisticDTO::TournamentTierLosses)
        .Member(4, "TournamentFightCategory", &FighterTournamentTierStatisticDTO::TournamentFightCategory, Optional);
}

DESCRIBE(FighterResultStatisticDTO) {
    d.Member(1, "FighterId", &FighterResultStatisticDTO::FighterId)
        .Member(2, "ResultType", &FighterResultStatisticDTO::ResultType)
        .Member(3, "Type", &FighterResultStatisticDTO::Type)
        .Member(4, "Value", &FighterResultStatisticDTO::Value);
}

DESCRIBE(FighterStatisticsSimpleDTO) {
    d.Member(1, "FightResultStatistics", &FighterStatisticsSimpleDTO::FightResultStatistics);
}

DESCRIBE(FighterMoveStatisticDTO) {
    d.Member(1, "Failures", &FighterMoveStatisticDTO::Failures)
        .Member(2, "FighterId", &FighterMoveStatisticDTO::FighterId)
        .Member(3, "SkillId", &FighterMoveStatisticDTO::SkillId)
        .Member(4, "SituationId", &FighterMoveStatisticDTO::SituationId)
        .Member(5, "Successes", &FighterMoveStatisticDTO::Successes)
        .Member(6, "Type", &FighterMoveStatisticDTO::Type)
        .Member(7, "IsDefended", &FighterMoveStatisticDTO::IsDefended);
}

DESCRIBE(FighterInfoDTO) {
    d.Member(1, "Age", &FighterInfoDTO::Age)
        .Member(2, "CityId", &FighterInfoDTO::CityId)
        .Member(3, "EthnicityId", &FighterInfoDTO::EthnicityId)
        .Member(4, "FirstName", &FighterInfoDTO::FirstName)
        .Member(5, "Height", &FighterInfoDTO::Height)
        .Member(6, "LastName", &FighterInfoDTO::LastName)
        .Member(7, "NatonalityId", &FighterInfoDTO::NatonalityId)
        .Member(8, "Weight", &FighterInfoDTO::Weight)
        .Member(9, "Gender", &FighterInfoDTO::Gender)
        .Member(10, "SkinType", &FighterInfoDTO::SkinType)
        .Member(11, "AssetIds", &FighterInfoDTO::AssetIds, Optional)
        .Member(12, "AssetColors", &FighterInfoDTO::AssetColors)
        .Member(13, "LatestFighterTournamentWin", &FighterInfoDTO::LatestFighterTournamentWin, Optional)
        .Member(14, "CustomMesh", &FighterInfoDTO::CustomMesh);
}

DESCRIBE(FighterSimpleDTO) {
    d.Member(1, "Association", &FighterSimpleDTO::Association, Optional)
        .Member(2, "Id", &FighterSimpleDTO::Id)
        .Member(3, "Info", &FighterSimpleDTO::Info)
        .Member(4, "IsRecruited", &FighterSimpleDTO::IsRecruited)
        .Member(5, "Records", &FighterSimpleDTO::Records, Optional)
        .Member(6, "MaxHealth", &FighterSimpleDTO::MaxHealth)
        .Member(7, "MaxEnergy", &FighterSimpleDTO::MaxEnergy)
        .Member(8, "GVGFighter", &FighterSimpleDTO::GVGFighter)
        .Member(9, "ActivityState", &FighterSimpleDTO::ActivityState)
        .Member(10, "LastTrainingTime", &FighterSimpleDTO::LastTrainingTime)
        .Member(11, "RestedSurplus", &FighterSimpleDTO::RestedSurplus)
        .Member(12, "LatestFighterTournamentWins", &FighterSimpleDTO::LatestFighterTournamentWins, Optional)
        .Member(13, "SumSkills", &FighterSimpleDTO::SumSkills)
        .Member(14, "UserId", &FighterSimpleDTO::UserId, Optional)
        .Member(15, "UnassignedFighterSkillPoints", &FighterSimpleDTO::UnassignedFighterSkillPoints, Optional)
        .Member(16, "FreeFighterResetExpireDate", &FighterSimpleDTO::FreeFighterResetExpireDate, Optional)
        .Member(17, "LastStaminaValue", &FighterSimpleDTO::LastStaminaValue, Optional)
        .Member(18, "StaminaRecalculationDate", &FighterSimpleDTO::StaminaRecalculationDate, Optional)
        .Member(19, "LastFightclubDate", &FighterSimpleDTO::LastFightclubDate, Optional)
        .Member(20, "MaxStaminaCap", &FighterSimpleDTO::MaxStaminaCap, Optional)
        .Member(21, "BonusStaminaRecoverySpeed", &FighterSimpleDTO::BonusStaminaRecoverySpeed, Optional)
        .Member(22, "SumBaseStats", &FighterSimpleDTO::SumBaseStats, Optional)
        .Member(23, "FighterTalents", &FighterSimpleDTO::FighterTalents, Optional)
        .Member(24, "FighterDisciplines", &FighterSimpleDTO::FighterDisciplines, Optional)
        .Member(35, "Division", &FighterSimpleDTO::Division, Optional)
        .Member(36, "TeamId", &FighterSimpleDTO::TeamId, Optional)
        .Member(37, "TeamTag", &FighterSimpleDTO::TeamTag, Optional)
        .Member(38, "FighterBackgroundId", &FighterSimpleDTO::FighterBackgroundId, Optional)
        .Member(39, "GrandChampionTickets", &FighterSimpleDTO::GrandChampionTickets, Optional)
        .Member(40, "TimesLeftToBuyGrandChampionTickets", &FighterSimpleDTO::TimesLeftToBuyGrandChampionTickets,
                Optional)
        .Member(41, "MaxSumSkills", &FighterSimpleDTO::MaxSumSkills, Optional)
        .Member(42, "FreeFighterMentalResetExpireDate", &FighterSimpleDTO::FreeFighterMentalResetExpireDate, Optional)
        .Member(43, "PreviousDivision", &FighterSimpleDTO::PreviousDivision, Optional)
        .Member(44, "GcRegistrationStatus", &FighterSimpleDTO::GcRegistrationStatus, Optional)
        .Member(45, "TeamOfficialTournamentJoins", &FighterSimpleDTO::TeamOfficialTournamentJoins, Optional)
        .Member(46, "TeamFightClubJoins", &FighterSimpleDTO::TeamFightClubJoins, Optional)
        .Member(47, "Role", &FighterSimpleDTO::Role, Optional);
}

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

FightCounts FighterSimpleDTO::GetWDLCount() const {
    return {.Wins = Sum(*this, {ResultKind::Win}, false),
            .Draws = Sum(*this, {ResultKind::Draw}, false),
            .Losses = Sum(*this, {ResultKind::Lose}, false)};
}

float FighterSimpleDTO::GetWinsPercentage() const {
    const auto [wins, draws, losses] = GetWDLCount();
    if (wins == 0) return 0;
    const auto fights = static_cast<float>(Numbers::WrappingAdd(Numbers::WrappingAdd(losses, wins), draws));
    return static_cast<float>(Numbers::RoundHalfToEven(static_cast<float>(wins) / fights, 4));
}

void FighterSimpleDTO::UpdateResultStatistics(const Record<FighterResultStatisticDTO>& statistic) {
    bool isKnown = false;
    ForEachStatistic(*this, [&](FighterResultStatisticDTO& held) {
        if (held.Type != statistic->Type || held.ResultType != statistic->ResultType ||
            held.FighterId != statistic->FighterId)
            return;
        held.Value = statistic->Value;
        isKnown = true;
    });
    if (!isKnown && !Records.empty()) Records.front()->FightResultStatistics.push_back(statistic);
}

DESCRIBE(FighterAdditionalDTO) {
    d.Member(1, "Id", &FighterAdditionalDTO::Id)
        .Member(2, "FighterTactics", &FighterAdditionalDTO::FighterTactics, Optional)
        .Member(3, "FighterTournamentTierStatistics", &FighterAdditionalDTO::FighterTournamentTierStatistics, Optional)
        .Member(4, "FightMoveStatistics", &FighterAdditionalDTO::FightMoveStatistics)
        .Member(5, "FighterSkills", &FighterAdditionalDTO::FighterSkills);
}

DESCRIBE(FighterFullDTO) {
    d.Member(1, "Id", &FighterFullDTO::Id)
        .Member(2, "SimpleInfo", &FighterFullDTO::SimpleInfo)
        .Member(3, "AdditionalInfo", &FighterFullDTO::AdditionalInfo);
}

DESCRIBE(RestingFighterDTO) {
    d.Member(1, "FighterId", &RestingFighterDTO::FighterId)
        .Member(2, "FinishedAt", &RestingFighterDTO::FinishedAt, Optional);
}

DESCRIBE(FighterStatusUpdatesDTO) {
    d.Member(1, "FighterId", &FighterStatusUpdatesDTO::FighterId)
        .Member(2, "FighterActivity", &FighterStatusUpdatesDTO::FighterActivity)
        .Member(3, "FighterResting", &FighterStatusUpdatesDTO::FighterResting, Optional)
        .Member(4, "FighterResultStatistics", &FighterStatusUpdatesDTO::FighterResultStatistics, Optional)
        .Member(5, "FighterTraining", &FighterStatusUpdatesDTO::FighterTraining, Optional);
}

bool FighterStatusUpdatesDTO::IsLocked() const {
    return FighterActivityHelper::IsActivityLocked(FighterActivity);
}

DESCRIBE(TeamStatusUpdatesDTO) {
    d.Member(1, "FighterStatusUpdates", &TeamStatusUpdatesDTO::FighterStatusUpdates);
}

}
