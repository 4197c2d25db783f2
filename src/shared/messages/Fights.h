/*
 * Declares the data of a fight and the messages that start, look up and list fights. A fight is
 * nested: FightDTO holds rounds, a round holds steps, and a step holds the stats of the fighters.
 * FightSimpleDTO carries the ids and the outcome, and both the full FightDTO and the
 * FightHistoryDTO of a history list build on it. The outcome has two parts, FightResult for who
 * won and WinTypeId for how, so code that judges a fight must pick the right one or read both.
 */
#pragma once

#include "shared/enums/FightCategory.h"
#include "shared/enums/FightResult.h"
#include "shared/enums/FightResultTypesEnum.h"
#include "shared/protocol/As.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Named here only as arguments of Record and RecordList, which needs no full definition. The
// source file includes the headers for these records.
struct CountableItemDTO;
struct FighterSimpleDTO;
struct TeamDTO;

// The state of one fighter. IsRed tells whose it is, so go by that flag and not by the position in
// FightStepDTO::Stats.
struct FightStepStatsDTO {
    std::int32_t Energy = 0;
    float Health = 0;
    bool InDaze = false;
    bool Initiative = false;
    bool IsRed = false;
    std::uint8_t SituationId = 0;
    bool Submission = false;
    std::uint8_t SubmissionLevel = 0;
    float HealthMax = 0;

    DESCRIBED(FightStepStatsDTO)
};

// One exchange of moves, and the state of both fighters after it.
struct FightStepDTO {
    // An empty value is not the same as a damage of 0, so test it before reading.
    std::optional<float> Damage;
    bool IsCombo = false;
    std::uint8_t MoveOutcomeTypeId = 0;
    RecordList<FightStepStatsDTO> Stats;
    std::int16_t Step = 0;
    std::uint8_t StorageMoveId = 0;

    DESCRIBED(FightStepDTO)
};

struct FightRoundDTO {
    // Marked Optional in the description, like RedScore. Test each for null before indexing it by
    // judge.
    Nullable<std::vector<std::uint8_t>> BlueScore; // one for each judge
    RecordList<FightStepDTO> FightSteps;
    std::uint8_t Number = 0;
    Nullable<std::vector<std::uint8_t>> RedScore; // one for each judge
    float Time = 0;                               // in seconds

    // Null beyond the last step.
    FightStepDTO* GetStep(std::int32_t stepN) const;

    DESCRIBED(FightRoundDTO)
};

struct FightSimpleDTO {
    std::int64_t BlueId = 0;
    std::int32_t Date = 0; // when it starts
    std::int64_t Id = 0;
    // The type is written with its namespace because the field has the same name. Without the
    // prefix the name would change its meaning inside the class.
    tolvex::FightResult FightResult{};
    std::int64_t RedId = 0;
    // Can be compared directly with the values of FightResultTypesEnum, as IsFighterWinner does.
    As<FightResultTypesEnum, std::uint8_t> WinTypeId;
    float RedMaxHp = 0;
    float BlueMaxHp = 0;
    double FightTime = 0; // in seconds

    DESCRIBED(FightSimpleDTO)
};

struct FightDTO : FightSimpleDTO {
    RecordList<FightRoundDTO> Rounds;
    // Both fighters and both teams are marked Optional, while RedId and BlueId are not. Use the
    // ids to tell the sides apart, as these records may be absent.
    Record<FighterSimpleDTO> RedFighter;
    Record<FighterSimpleDTO> BlueFighter;
    Record<TeamDTO> RedTeam;
    Record<TeamDTO> BlueTeam;

    // Null beyond the last round.
    FightRoundDTO* GetRound(std::int32_t roundN) const;
    // False doesn't prove that the fighter is blue: an id that took no part in the fight gives
    // false too.
    bool IsFighterRed(std::int64_t fighterId) const { return fighterId == RedId; }
    bool IsFighterWinner(std::int64_t fighterId) const;

    DESCRIBED(FightDTO)
};

// How often two fighters have won against each other.
struct FightScoreDTO {
    std::int32_t BlueScore = 0;
    std::int32_t RedScore = 0;
    // Starts as false, so while both scores are 0 it doesn't mean that red won last.
    bool IsBlueLastWinner = false;

    DESCRIBED(FightScoreDTO)
};

struct FightHistoryDTO : FightSimpleDTO {
    std::string BlueName;
    std::string RedName;
    Nullable<std::string> OpponentManagerName;
    // Can be empty, unlike the team ids below, which are plain numbers with a default of 0.
    std::optional<std::int64_t> OpponentUserId;
    tolvex::FightCategory FightCategory{};
    bool HasRecord = false; // a replay is still available
    Record<FightScoreDTO> Score;
    std::optional<std::uint8_t> WeightClass;
    double RedRankDifference = 0;
    double BlueRankDifference = 0;
    std::int32_t RedDivision = 0;
    std::int32_t BlueDivision = 0;
    std::int64_t RedTeamId = 0;
    Nullable<std::string> RedTeamTag;
    std::int64_t BlueTeamId = 0;
    Nullable<std::string> BlueTeamTag;

    // A fight against a team's boss that ended without a knockout or submission. Nobody has won: only the damage counts.
    bool IsUndecidedBossFight() const;
    // 1 when the owner's fighter won, 2 after a defeat, 0 after a tie or when the owner didn't take part.
    std::uint8_t OwnerWon(std::int64_t ownerId) const;

    DESCRIBED(FightHistoryDTO)
};

struct GetFighterOpponentRequest : BaseRequest {
    tolvex::FightCategory FightCategory{};
    std::int64_t FighterId = 0;
    // Marked Optional in the description but stored as a plain number, so it reads 0 when nobody
    // sets it.
    std::int64_t OpponentFighterId = 0;

    DESCRIBED(GetFighterOpponentRequest)
};

struct NextFighterOpponentRequest : BaseRequest {
    tolvex::FightCategory FightCategory{};
    std::int64_t FighterId = 0;

    DESCRIBED(NextFighterOpponentRequest)
};

struct NextFighterOpponentResponse : BaseResponse {
    Record<FighterSimpleDTO> FightOpponent;
    std::int64_t SelfRank = 0;
    std::int64_t TotalFighters = 0;
    double OpponentMMR = 0;
    double SelfMMR = 0;
    Record<FightScoreDTO> Score;
    std::string ManageName;
    std::string GymName;
    std::int16_t NationalityId = 0;
    double WinRatingChange = 0;
    double LoseRatingChange = 0;

    DESCRIBED(NextFighterOpponentResponse)
};

// Has everything that NextFighterOpponentResponse has, so code that reads the base can handle both
// answers.
struct GetFighterOpponentResponse : NextFighterOpponentResponse {
    std::int64_t FighterRank = 0; // the opponent's

    DESCRIBED(GetFighterOpponentResponse)
};

struct FightRequest : BaseRequest {
    tolvex::FightCategory FightCategory{};
    bool IsRematch = false;
    std::int64_t FighterId = 0;
    // Marked Optional, unlike FighterId, and 0 unless it is set.
    std::int64_t OpponentId = 0;
    ParameterDictionary Tactics; // key: tactic, value: its points; both are bytes

    DESCRIBED(FightRequest)
};

struct FightResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;
    Record<FightDTO> Fight;
    double RankDifference = 0;
    double OpponentRankDifference = 0;

    DESCRIBED(FightResponse)
};

struct FightDataRequest : BaseRequest {
    std::int64_t FightId = 0;

    DESCRIBED(FightDataRequest)
};

struct AddExtraFightRewardsRequest : BaseRequest {
    std::int64_t FightId = 0;

    DESCRIBED(AddExtraFightRewardsRequest)
};

struct AddExtraFightRewardsResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;

    DESCRIBED(AddExtraFightRewardsResponse)
};

// The two ids and the category are std::optional, so leaving one empty differs from setting it to
// 0. TakeCount is a byte and can't go above 255, and SkipIndex ends at 32767.
struct FightHistoryRequest : BaseRequest {
    std::optional<std::int64_t> FighterId;
    std::int16_t SkipIndex = 0;
    std::uint8_t TakeCount = 0;
    std::optional<std::int64_t> UserId;
    std::optional<tolvex::FightCategory> FightCategory;

    DESCRIBED(FightHistoryRequest)
};

struct FightHistoryResponse : BaseResponse {
    RecordList<FightHistoryDTO> Fights;
    // Null and an empty list are two different states here, so test for null before looping.
    Nullable<std::vector<std::int64_t>> FighterIds;

    DESCRIBED(FightHistoryResponse)
};

}
