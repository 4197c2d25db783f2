/*
 * Declares the request for a page of highscores, the entries that come back, and a separate query
 * for a set of top ranks. Type selects the list, the optional members narrow it, and SkipIndex
 * with TakeCount picks the part to return. Entries arrive as TeamHighscoreDTO, which extends the
 * general entry with the team's name and badge.
 */
#pragma once

#include "base/core/OrderedMap.h"
#include "shared/enums/HighscoreType.h"
#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"
#include "shared/protocol/Record.h"

#include <cstdint>
#include <optional>
#include <string>

namespace tolvex {

struct HighscoreDTO {
    std::int64_t Id = 0;
    std::string ManagerName;
    std::string Name;
    std::uint8_t NatonalityId = 0;
    std::int32_t Rank = 0;
    std::int32_t Score = 0;
    OrderedMap<std::uint8_t, std::int32_t> Stats;
    std::int32_t SumSkills = 0;
    std::int64_t TeamId = 0;
    Nullable<std::string> TeamTag;
    Nullable<std::string> World;

    DESCRIBED(HighscoreDTO)
};

struct TeamHighscoreDTO : HighscoreDTO {
    std::int32_t TeamFlag = 0;
    std::int32_t TeamBadgeIcon = 0;
    std::int32_t TeamBadgeColor = 0;
    std::int32_t TeamBadgeBackground = 0;
    std::string TeamName;
    bool TvtChampion = false;

    DESCRIBED(TeamHighscoreDTO)
};

struct GetHighscoresRequest : BaseRequest {
    // Empty optionals leave a filter out. This keeps it apart from a filter for the value 0, which
    // a plain uint8_t couldn't express.
    std::optional<std::uint8_t> Gender;
    std::optional<bool> MyOnly;
    std::optional<std::uint8_t> Period;
    std::optional<std::uint8_t> Region;
    std::optional<std::uint8_t> Nationality;
    std::int32_t SkipIndex = 0;
    // A uint8_t allows at most 255 entries per request, so longer lists need several. With
    // TakeCount 100, the pages start at SkipIndex 0, 100 and 200. The default of 0 has to be
    // replaced by the caller.
    std::uint8_t TakeCount = 0;
    // The braces set the value to zero instead of leaving it undefined; callers still have to
    // choose the list they want.
    HighscoreType Type{};
    std::optional<std::uint8_t> WeightClass;
    bool Friends = false;

    DESCRIBED(GetHighscoresRequest)
};

struct GetHighscoresResponse : BaseResponse {
    RecordList<TeamHighscoreDTO> List; // teams, or players without the members of teams

    DESCRIBED(GetHighscoresResponse)
};

struct GetHighscoreRanksRequest : BaseRequest {
    DESCRIBED(GetHighscoreRanksRequest)
};

struct GetHighscoreRanksResponse : BaseResponse {
    std::int64_t TopGymRank = 0;
    std::int64_t TopLocalGymRank = 0;
    std::int64_t TopLocalManagerRank = 0;
    std::int64_t TopManagerRank = 0;
    std::int64_t TopRegionGymRank = 0;
    std::int64_t TopRegionManagerRank = 0;
    std::int64_t TopTeamRank = 0;
    std::int64_t TopTeamFightclubRank = 0;
    std::int64_t TopTeamOfficialTournamentRank = 0;
    std::int64_t TopTeamGranChampionRank = 0;
    std::int64_t TopTeamTeamVsTeamRank = 0;

    DESCRIBED(GetHighscoreRanksResponse)
};

}
