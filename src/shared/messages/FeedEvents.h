#pragma once

#include "shared/enums/FightCategory.h"
#include "shared/enums/TournamentTierType.h"
#include "shared/protocol/Nullable.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

struct FeedEventDTO {
    std::int32_t Created = 0;
    std::int32_t FeedEventType = 0;
    std::int32_t Duration = 0;

    DESCRIBED(FeedEventDTO)
};

struct TournamentNextMatchupFeedEventDTO : FeedEventDTO {
    std::int64_t FighterId = 0;
    tolvex::FightCategory FightCategory{};
    TournamentTierType TournamentTier{};
    std::int64_t TournamentId = 0;
    std::int32_t MatchupStart = 0;

    DESCRIBED(TournamentNextMatchupFeedEventDTO)
};

struct TournamentAdvancingBracketFeedEventDTO : FeedEventDTO {
    std::int64_t FighterId = 0;
    tolvex::FightCategory FightCategory{};
    std::int64_t TournamentId = 0;
    std::int32_t MatchupStart = 0;
    std::int32_t Round = 0;
    std::int32_t TotalStages = 0;

    DESCRIBED(TournamentAdvancingBracketFeedEventDTO)
};

struct TournamentResultFeedEventDTO : FeedEventDTO {
    std::int64_t FighterId = 0;
    tolvex::FightCategory FightCategory{};
    TournamentTierType TournamentTier{};
    std::int16_t PlacementStage = 0;
    std::int32_t TotalStages = 0;
    bool IsWinner = false;

    DESCRIBED(TournamentResultFeedEventDTO)
};

struct StartFightFeedEventDTO : FeedEventDTO {
    std::int64_t FighterId = 0;
    std::string OpponentName;
    std::int32_t MatchType = 0;
    std::string ManagerName;
    std::string GymName;

    DESCRIBED(StartFightFeedEventDTO)
};

struct ServerMessageFeedEventDTO : FeedEventDTO {
    std::string GlobalMessage;
    Nullable<std::vector<ParameterDictionary>> TranslatedMessages;
    std::optional<std::int32_t> Color;
    std::optional<std::int32_t> DisplayAt;
    std::optional<std::int32_t> ExpiresAt;
    std::uint8_t IconType = 0;
    Nullable<std::string> Navigation;

    DESCRIBED(ServerMessageFeedEventDTO)
};

}
