#include "shared/messages/Fights.h"

#include "base/core/CommonLog.h"
#include "shared/messages/FighterRecords.h"
#include "shared/messages/Items.h"
#include "shared/messages/Teams.h"

namespace tolvex {

DESCRIBE(FightStepStatsDTO) {
    d.Member(1, "Energy", &FightStepStatsDTO::Energy)
        .Member(2, "Health", &FightStepStatsDTO::Health)
        .Member(3, "InDaze", &FightStepStatsDTO::InDaze)
        .Member(4, "Initiative", &FightStepStatsDTO::Initiative)
        .Member(5, "IsRed", &FightStepStatsDTO::IsRed)
        .Member(6, "SituationId", &FightStepStatsDTO::SituationId)
        .Member(7, "Submission", &FightStepStatsDTO::Submission)
        .Member(8, "SubmissionLevel", &FightStepStatsDTO::SubmissionLevel)
        .Member(9, "HealthMax", &FightStepStatsDTO::HealthMax);
}

DESCRIBE(FightStepDTO) {
    d.Member(1, "Damage", &FightStepDTO::Damage, Optional)
        .Member(2, "IsCombo", &FightStepDTO::IsCombo)
        .Member(3, "MoveOutcomeTypeId", &FightStepDTO::MoveOutcomeTypeId)
        .Member(4, "Stats", &FightStepDTO::Stats)
        .Member(5, "Step", &FightStepDTO::Step)
        .Member(6, "StorageMoveId", &FightStepDTO::StorageMoveId);
}

DESCRIBE(FightRoundDTO) {
    d.Member(1, "BlueScore", &FightRoundDTO::BlueScore, Optional)
        .Member(2, "FightSteps", &FightRoundDTO::FightSteps)
        .Member(3, "Number", &FightRoundDTO::Number)
        .Member(4, "RedScore", &FightRoundDTO::RedScore, Optional)
        .Member(5, "Time", &FightRoundDTO::Time);
}

FightStepDTO* FightRoundDTO::GetStep(std::int32_t stepN) const {
    if (std::cmp_less(stepN, 0) || std::cmp_greater_equal(stepN, FightSteps.size())) {
        CommonLog::LogError("Step number exceeds the container index");
        return nullptr;
    }
    return FightSteps[static_cast<std::size_t>(stepN)].get();
}

DESCRIBE(FightSimpleDTO) {
    d.Member(1, "BlueId", &FightSimpleDTO::BlueId)
        .Member(2, "Date", &FightSimpleDTO::Date)
        .Member(3, "Id", &FightSimpleDTO::Id)
        .Member(4, "FightResult", &FightSimpleDTO::FightResult, Optional)
        .Member(5, "RedId", &FightSimpleDTO::RedId)
        .Member(6, "WinTypeId", &FightSimpleDTO::WinTypeId)
        .Member(7, "RedMaxHp", &FightSimpleDTO::RedMaxHp)
        .Member(8, "BlueMaxHp", &FightSimpleDTO::BlueMaxHp)
        .Member(9, "FightTime", &FightSimpleDTO::FightTime);
}

DESCRIBE(FightDTO) {
    d.Base<FightSimpleDTO>()
        .Member(15, "Rounds", &FightDTO::Rounds)
        .Member(16, "RedFighter", &FightDTO::RedFighter, Optional)
        .Member(17, "BlueFighter", &FightDTO::BlueFighter, Optional)
        .Member(18, "RedTeam", &FightDTO::RedTeam, Optional)
        .Member(19, "BlueTeam", &FightDTO::BlueTeam, Optional);
}

FightRoundDTO* FightDTO::GetRound(std::int32_t roundN) const {
    if (std::cmp_less(roundN, 0) || std::cmp_greater_equal(roundN, Rounds.size())) {
        CommonLog::LogError("Wrong get round index");
        return nullptr;
    }
    return Rounds[static_cast<std::size_t>(roundN)].get();
}

// A draw has no winner, even if FightResult names one.
bool FightDTO::IsFighterWinner(std::int64_t fighterId) const {
    if (WinTypeId == FightResultTypesEnum::Draw) return false;
    if (fighterId == RedId && FightResult == tolvex::FightResult::RedWinner) return true;
    return fighterId == BlueId && FightResult == tolvex::FightResult::BlueWinner;
}

DESCRIBE(FightScoreDTO) {
    d.Member(1, "BlueScore", &FightScoreDTO::BlueScore, Optional)
        .Member(2, "RedScore", &FightScoreDTO::RedScore, Optional)
        .Member(3, "IsBlueLastWinner", &FightScoreDTO::IsBlueLastWinner, Optional);
}

DESCRIBE(FightHistoryDTO) {
    d.Base<FightSimpleDTO>()
        .Member(15, "BlueName", &FightHistoryDTO::BlueName)
        .Member(16, "RedName", &FightHistoryDTO::RedName)
        .Member(17, "OpponentManagerName", &FightHistoryDTO::OpponentManagerName, Optional)
        .Member(18, "OpponentUserId", &FightHistoryDTO::OpponentUserId, Optional)
        .Member(19, "FightCategory", &FightHistoryDTO::FightCategory)
        .Member(20, "HasRecord", &FightHistoryDTO::HasRecord, Optional)
        .Member(21, "Score", &FightHistoryDTO::Score, Optional)
        .Member(22, "WeightClass", &FightHistoryDTO::WeightClass, Optional)
        .Member(23, "RedRankDifference", &FightHistoryDTO::RedRankDifference)
        .Member(24, "BlueRankDifference", &FightHistoryDTO::BlueRankDifference)
        .Member(25, "RedDivision", &FightHistoryDTO::RedDivision)
        .Member(26, "BlueDivision", &FightHistoryDTO::BlueDivision)
        .Member(27, "RedTeamId", &FightHistoryDTO::RedTeamId, Optional)
        .Member(28, "RedTeamTag", &FightHistoryDTO::RedTeamTag, Optional)
        .Member(29, "BlueTeamId", &FightHistoryDTO::BlueTeamId, Optional)
        .Member(30, "BlueTeamTag", &FightHistoryDTO::BlueTeamTag, Optional);
}

std::uint8_t FightHistoryDTO::OwnerWon(std::int64_t ownerId) const {
    using Result = tolvex::FightResult;
    if (FightResult == Result::Tie || (ownerId != RedId && ownerId != BlueId)) return 0;
    return FightResult == (ownerId == RedId ? Result::RedWinner : Result::BlueWinner) ? 1 : 2;
}

DESCRIBE(GetFighterOpponentRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FightCategory", &GetFighterOpponentRequest::FightCategory)
        .Member(2, "FighterId", &GetFighterOpponentRequest::FighterId)
        .Member(3, "OpponentFighterId", &GetFighterOpponentRequest::OpponentFighterId, Optional);
}

DESCRIBE(NextFighterOpponentRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FightCategory", &NextFighterOpponentRequest::FightCategory)
        .Member(2, "FighterId", &NextFighterOpponentRequest::FighterId);
}

DESCRIBE(NextFighterOpponentResponse) {
    d.Base<BaseResponse>()
        .Member(1, "FightOpponent", &NextFighterOpponentResponse::FightOpponent)
        .Member(3, "SelfRank", &NextFighterOpponentResponse::SelfRank)
        .Member(4, "TotalFighters", &NextFighterOpponentResponse::TotalFighters)
        .Member(5, "OpponentMMR", &NextFighterOpponentResponse::OpponentMMR)
        .Member(6, "SelfMMR", &NextFighterOpponentResponse::SelfMMR)
        .Member(7, "Score", &NextFighterOpponentResponse::Score)
        .Member(8, "ManageName", &NextFighterOpponentResponse::ManageName)
        .Member(9, "GymName", &NextFighterOpponentResponse::GymName)
        .Member(10, "NationalityId", &NextFighterOpponentResponse::NationalityId)
        .Member(11, "WinRatingChange", &NextFighterOpponentResponse::WinRatingChange)
        .Member(12, "LoseRatingChange", &NextFighterOpponentResponse::LoseRatingChange);
}

DESCRIBE(GetFighterOpponentResponse) {
    d.Base<NextFighterOpponentResponse>().Member(2, "FighterRank", &GetFighterOpponentResponse::FighterRank);
}

DESCRIBE(FightRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FightCategory", &FightRequest::FightCategory)
        .Member(2, "IsRematch", &FightRequest::IsRematch)
        .Member(3, "FighterId", &FightRequest::FighterId)
        .Member(4, "OpponentId", &FightRequest::OpponentId, Optional)
        .Member(5, "Tactics", &FightRequest::Tactics, Optional);
}

DESCRIBE(FightResponse) {
    d.Base<BaseResponse>()
        .Member(1, "CountableItems", &FightResponse::CountableItems, Optional)
        .Member(2, "Fight", &FightResponse::Fight)
        .Member(3, "RankDifference", &FightResponse::RankDifference)
        .Member(6, "OpponentRankDifference", &FightResponse::OpponentRankDifference);
}

DESCRIBE(FightDataRequest) {
    d.Base<BaseRequest>().Member(1, "FightId", &FightDataRequest::FightId);
}

DESCRIBE(AddExtraFightRewardsRequest) {
    d.Base<BaseRequest>().Member(1, "FightId", &AddExtraFightRewardsRequest::FightId);
}

DESCRIBE(AddExtraFightRewardsResponse) {
    d.Base<BaseResponse>().Member(1, "CountableItems", &AddExtraFightRewardsResponse::CountableItems, Optional);
}

DESCRIBE(FightHistoryRequest) {
    d.Base<BaseRequest>()
        .Member(1, "FighterId", &FightHistoryRequest::FighterId, Optional)
        .Member(2, "SkipIndex", &FightHistoryRequest::SkipIndex)
        .Member(3, "TakeCount", &FightHistoryRequest::TakeCount)
        .Member(4, "UserId", &FightHistoryRequest::UserId, Optional)
        .Member(5, "FightCategory", &FightHistoryRequest::FightCategory, Optional);
}

DESCRIBE(FightHistoryResponse) {
    d.Base<BaseResponse>()
        .Member(1, "Fights", &FightHistoryResponse::Fights)
        .Member(2, "FighterIds", &FightHistoryResponse::FighterIds, Optional);
}

}
