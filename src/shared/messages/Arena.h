/*
 * Holds the data exchanged about arena play: requests paired with their responses, and the smaller
 * DTOs that some responses carry in lists. A caller fills in a request, and the answer comes back
 * in the response struct of the same name. Numbers and flags have initial values, so a member that
 * is never set has a defined value rather than a random one. Members that can be absent use
 * std::optional, Nullable or a record type; a plain number has no such state.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// Forward declarations suffice for naming these types in records and lists. Code that reads the
// members of such a record must include the header that defines the type.
struct CountableItemDTO;
struct FightHistoryDTO;
struct FighterSimpleDTO;

struct RankDTO {
    std::int64_t Id = 0;
    std::int32_t OpenWeightRating = 0;
    std::int32_t RestrictedWeightRating = 0;
    std::int32_t OpenWeightRank = 0;
    std::int32_t RestrictedWeightRank = 0;
    std::int32_t SumSkills = 0;

    DESCRIBED(RankDTO)
};

struct GcWinnerDTO {
    std::int64_t Id = 0;
    std::string ManagerName;
    std::string Name;
    std::uint8_t NatonalityId = 0;
    // A plain integer, unlike TeamTag, which can be missing. A winner without a team therefore
    // shows up here as 0.
    std::int64_t TeamId = 0;
    Nullable<std::string> TeamTag;
    std::uint8_t WeightClass = 0;
    std::uint8_t Gender = 0;
    std::uint8_t SkinType = 0;
    Nullable<std::vector<std::int32_t>> AssetIds;
    // Holds one color value per byte key, so setting the same key again replaces the color instead
    // of adding another.
    OrderedMap<std::uint8_t, std::int32_t> AssetColors;
    std::int32_t BeltCount = 0;
    std::int64_t Userid = 0;
    float Wegiht = 0;
    std::uint8_t Height = 0; // height and age determine the face
    std::uint8_t Age = 0;

    DESCRIBED(GcWinnerDTO)
};

struct ArenaMatchupChangedDTO {
    std::int64_t FighterId = 0;

    DESCRIBED(ArenaMatchupChangedDTO)
};

struct ArenaSeasonEndedDTO {
    std::int32_t NewSeasonEnd = 0;

    DESCRIBED(ArenaSeasonEndedDTO)
};

struct ArenaTypeInfoDTO {
    std::int32_t TypeId = 0;
    std::int32_t Status = 0;
    // Empty is distinct from tier 0, so test for a value before reading it.
    std::optional<std::int32_t> StorageCampaignTierId;
    Nullable<std::string> UnlockingFighterName;

    DESCRIBED(ArenaTypeInfoDTO)
};

struct GetArenaSeasonMatchupsRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(GetArenaSeasonMatchupsRequest)
};

struct GetArenaSeasonMatchupsResponse : BaseResponse {
    // Score, Dates and FighterNames are separate maps with 64-bit keys. Nothing here makes their
    // keys agree, so look an id up in each one and handle a miss.
    OrderedMap<std::int64_t, std::int32_t> Score;
    OrderedMap<std::int64_t, std::int32_t> Dates; // when each fighter's fight starts
    RecordList<FighterSimpleDTO> Fighters;
    std::int64_t Group = 0;
    std::optional<std::int64_t> LastFightId;
    std::optional<double> LastFightDuration; // in seconds
    // A single record that can be empty, unlike the Fighters list; check it before use.
    Record<FighterSimpleDTO> NextFighter;
    OrderedMap<std::int64_t, std::string> FighterNames;

    DESCRIBED(GetArenaSeasonMatchupsResponse)
};

struct GetArenaSeasonFightHistoryRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(GetArenaSeasonFightHistoryRequest)
};

struct GetArenaSeasonFightHistoryResponse : BaseResponse {
    RecordList<FightHistoryDTO> Fights;
    Nullable<std::vector<std::int64_t>> FighterIds;

    DESCRIBED(GetArenaSeasonFightHistoryResponse)
};

struct NotifyArenaFightPreparationRequest : BaseRequest {
    std::int64_t OpponentId = 0;

    DESCRIBED(NotifyArenaFightPreparationRequest)
};

struct NotifyArenaFightPreparationResponse : BaseResponse {
    DESCRIBED(NotifyArenaFightPreparationResponse)
};

struct CollectArenaEloMilestoneRewardsRequest : BaseRequest {
    // Only 16 bits wide: ids above 32767 do not fit.
    std::int16_t MilestoneId = 0;

    DESCRIBED(CollectArenaEloMilestoneRewardsRequest)
};

struct CollectArenaEloMilestoneRewardsResponse : BaseResponse {
    RecordList<CountableItemDTO> CountableItems;

    DESCRIBED(CollectArenaEloMilestoneRewardsResponse)
};

struct BuyChampionshipTicketRequest : BaseRequest {
    std::int64_t FighterId = 0;

    DESCRIBED(BuyChampionshipTicketRequest)
};

struct BuyChampionshipTicketResponse : BaseResponse {
    DESCRIBED(BuyChampionshipTicketResponse)
};

struct ChangeGcRegistrationRequest : BaseRequest {
    std::int64_t FighterId = 0;
    // Carries the wanted state, not a toggle. The initial false means that a request in which only
    // FighterId is set asks for no registration.
    bool IsRegistered = false;

    DESCRIBED(ChangeGcRegistrationRequest)
};

struct ChangeGcRegistrationResponse : BaseResponse {
    DESCRIBED(ChangeGcRegistrationResponse)
};

struct GetGcWinnersRequest : BaseRequest {
    DESCRIBED(GetGcWinnersRequest)
};

struct GetGcWinnersResponse : BaseResponse {
    RecordList<GcWinnerDTO> Winners;
    std::int32_t Season = 0;

    DESCRIBED(GetGcWinnersResponse)
};

struct ListRankingsRequest : BaseRequest {
    Nullable<std::vector<std::int64_t>> FighterIds;
    // Starts at -1 instead of the 0 used by the other ids here, so an untouched request is
    // distinguishable from one for user 0.
    std::int64_t UserId = -1; // not used when FighterIds contains single fighters
    bool WeightclassRankOnly = false;

    DESCRIBED(ListRankingsRequest)
};

struct ListRankingsResponse : BaseResponse {
    RecordList<RankDTO> FighterRanks;

    DESCRIBED(ListRankingsResponse)
};

}
