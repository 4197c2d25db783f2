/*
 * Declares the tournament records and the messages for viewing, joining and listing tournaments
 * and claiming rewards. TournamentDTO describes the tournament as a whole, TournamentTeamDTO an
 * entry that refers to it, and TournamentBracketDTO a single pairing whose fights are in Rounds.
 * The entry's BracketId and the bracket's TournamentId link the three. Stages are counted in two
 * directions: CurrentStage rises from 1, while a bracket's TournamentStage falls to 1 at the
 * final, and GetTournamentCurrentStage converts the first into the second.
 */
#pragma once

#include "shared/enums/FightCategory.h"
#include "shared/enums/TournamentBracketType.h"
#include "shared/enums/TournamentState.h"
#include "shared/enums/TournamentTierType.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Incomplete types suffice here because they occur only as arguments of Record and RecordList.
struct CountableItemDTO;
struct FightSimpleDTO;
struct FighterInfoDTO;

struct TournamentDTO {
    ParameterDictionary Preset;
    std::vector<ParameterDictionary> Rewards;
    std::int64_t Id = 0;
    TournamentState State{};
    // The namespace qualifier is needed because the member has the same name as its type; inside
    // the struct the bare name would refer to the member. State needs none, since its name differs
    // from TournamentState.
    tolvex::FightCategory FightCategory{};
    TournamentTierType Tier{};
    std::int16_t CurrentStage = 0; // starts at 1
    std::optional<std::int32_t> NextStagePeriod;
    // With 5 stages, CurrentStage 1 converts to TournamentStage 5 and CurrentStage 5 to 1, the
    // final. A CurrentStage still at its default of 0 would give 6, one beyond the first stage.
    std::int16_t TotalStages = 0;
    std::optional<std::int64_t> Winner;
    std::int32_t Created = 0;
    std::int32_t Changed = 0;
    std::int32_t FighterLevel = 0;

    // As a TournamentStage, where 1 is the final.
    std::int32_t GetTournamentCurrentStage() const { return TotalStages - CurrentStage + 1; }

    DESCRIBED(TournamentDTO)
};

// A fighter's entry in a tournament.
struct TournamentTeamDTO {
    Nullable<std::vector<std::int64_t>> FighterIds;
    Record<TournamentDTO> Tournament;
    std::int16_t TournamentPlacement = 0;
    std::int16_t TournamentPlacementStage = 0;
    bool RewardsAvailable = false;
    bool IsEliminated = false;
    std::int64_t BracketId = 0;
    tolvex::FightCategory FightCategory{};
    bool IsGameEvent = false;

    DESCRIBED(TournamentTeamDTO)
};

// A pairing and its fights.
struct TournamentBracketDTO {
    std::int64_t BracketId = 0;
    std::int64_t TournamentId = 0;
    TournamentBracketType BracketType{};
    // Either side can be unset, so a bracket can exist before both opponents are known. The
    // manager ids below are optional independently of the fighter ids.
    std::optional<std::int64_t> FirstFighterId;
    std::optional<std::int64_t> SecondFighterId;
    Record<FighterInfoDTO> FirstFighterInfo;
    Record<FighterInfoDTO> SecondFighterInfo;
    std::optional<std::int64_t> FirstManagerId;
    std::optional<std::int64_t> SecondManagerId;
    Nullable<std::string> FirstManagerGymName;
    Nullable<std::string> SecondManagerGymName;
    std::optional<std::int64_t> WinnerFighterId;
    // Decides UserLost, whereas GetCurrentFightID looks at WinnerFighterId; set both together or
    // the two methods disagree about whether the bracket is settled.
    std::optional<std::int64_t> WinnerManagerId;
    std::int16_t TournamentStage = 0;
    // Append new fights at the end: the id methods read only the last element. GetFights sorts its
    // own list and does not rely on this order.
    RecordList<FightSimpleDTO> Rounds;
    std::uint8_t TotalRounds = 0;
    // Compared directly with a fight's Date, so both must use the same time scale.
    std::optional<std::int32_t> NextRound;
    std::int32_t Seed = 0;
    bool IsTechnicalWin = false;
    std::int32_t Changed = 0;
    std::int32_t Created = 0;
    std::optional<std::int32_t> Finished;
    float FirstFightterHealth = 0;
    float SecondFightterHealth = 0;
    float FirstFightterHealthMax = 0;
    float SecondFightterHealthMax = 0;
    tolvex::FightCategory FightCategory{};
    bool IsGameEvent = false;
    tolvex::TournamentState TournamentState{};

    // The id of the last fight; 0 before the first.
    std::int64_t GetLatestFightID() const;
    // Like GetLatestFightID, but 0 after a draw until the fight is repeated.
    std::int64_t GetCurrentFightID() const;
    // Whether the player took part and lost.
    bool UserLost(std::int64_t userId) const;
    // In chronological order.
    std::vector<Record<FightSimpleDTO>> GetFights(bool includeDraws) const;

    DESCRIBED(TournamentBracketDTO)
};

struct GetTournamentRequest : BaseRequest {
    std::int64_t TournamentId = 0;

    DESCRIBED(GetTournamentRequest)
};

struct GetTournamentResponse : BaseResponse {
    Record<TournamentDTO> Tournament;

    DESCRIBED(GetTournamentResponse)
};

struct JoinTournamentRequest : BaseRequest {
    std::vector<std::int64_t> FighterIds;
    tolvex::FightCategory FightCategory{};
    TournamentTierType TournamentTier{};
    // The For factory always gives this a value; a request built by hand leaves it unset unless
    // the caller fills it in.
    std::optional<bool> IsFromGameEvent;

    // Throws when the list of fighters is empty.
    static JoinTournamentRequest For(std::vector<std::int64_t> fighterIds, tolvex::FightCategory fightCategory,
                                     TournamentTierType tier, bool isFromGameEvent);

    DESCRIBED(JoinTournamentRequest)
};

struct JoinTournamentResponse : BaseResponse {
    Record<TournamentDTO> Tournament;

    DESCRIBED(JoinTournamentResponse)
};

struct ListTournamentTeamsRequest : BaseRequest {
    // Optional enums keep "no filter given" apart from the enum's zero value, which can be a real
    // category or state.
    std::optional<tolvex::FightCategory> FightCategory;
    std::optional<tolvex::TournamentState> TournamentState;

    DESCRIBED(ListTournamentTeamsRequest)
};

struct ListTournamentTeamsResponse : BaseResponse {
    RecordList<TournamentTeamDTO> TournamentTeams;

    DESCRIBED(ListTournamentTeamsResponse)
};

struct ListTournamentBracketsRequest : BaseRequest {
    // Both ids are independently optional, so the struct itself does not force a choice between
    // asking by bracket and asking by tournament.
    std::optional<std::int64_t> BracketId;
    std::optional<std::int64_t> TournamentId;

    DESCRIBED(ListTournamentBracketsRequest)
};

struct ListTournamentBracketsResponse : BaseResponse {
    RecordList<TournamentBracketDTO> TournamentBrackets;

    DESCRIBED(ListTournamentBracketsResponse)
};

struct ClaimTournamentRewardsRequest : BaseRequest {
    std::int64_t TournamentId = 0;

    DESCRIBED(ClaimTournamentRewardsRequest)
};

struct ClaimTournamentRewardsResponse : BaseResponse {
    // A list of countable items, unlike TournamentDTO::Rewards, which holds parameter
    // dictionaries.
    RecordList<CountableItemDTO> TournamentRewards;

    DESCRIBED(ClaimTournamentRewardsResponse)
};

}
