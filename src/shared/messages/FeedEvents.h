/*
 * Declares the base of the feed events and one class for each kind that FeedEventDTO::Read can
 * create. The constructor of a derived class passes its own type and default duration to the base,
 * so a new object already states its kind. Readers get a pointer to the base and use FeedEventType
 * to decide which class to cast to. The type and the class therefore have to stay in step.
 */
#pragma once

#include "shared/enums/EFeedEventType.h"
#include "shared/enums/FightCategory.h"
#include "shared/enums/TournamentTierType.h"
#include "shared/protocol/As.h"
#include "shared/protocol/Nullable.h"
#include "shared/protocol/WireValue.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace tolvex {

// An event that is shown as a short notice. Each kind has its own class.
struct FeedEventDTO {
    std::int32_t Created = 0;
    // This member and Duration have no initializer because the constructor sets both.
    EFeedEventType FeedEventType;
    std::int32_t Duration; // in seconds; each kind has its own default

    explicit FeedEventDTO(EFeedEventType type = EFeedEventType::Invalid, std::int32_t duration = 0)
        : FeedEventType(type), Duration(duration) {}
    // Events are held through pointers to the base. The virtual destructor makes deletion through
    // such a pointer destroy the derived members, and it allows dynamic_cast.
    virtual ~FeedEventDTO() = default;

    // Creates the class for the kind in the parameters; null when they contain none.
    static std::shared_ptr<FeedEventDTO> Read(ParameterDictionary parameters);

    DESCRIBED(FeedEventDTO)
};

struct TournamentNextMatchupFeedEventDTO : FeedEventDTO {
    std::int64_t FighterId = 0;
    // The type is qualified because the member has the same name; inside the class, the plain name
    // refers to the member.
    tolvex::FightCategory FightCategory{};
    TournamentTierType TournamentTier{};
    std::int64_t TournamentId = 0;
    std::int32_t MatchupStart = 0;

    TournamentNextMatchupFeedEventDTO() : FeedEventDTO(EFeedEventType::TournamentNextMatchup, 3) {}

    DESCRIBED(TournamentNextMatchupFeedEventDTO)
};

struct TournamentAdvancingBracketFeedEventDTO : FeedEventDTO {
    std::int64_t FighterId = 0;
    tolvex::FightCategory FightCategory{};
    std::int64_t TournamentId = 0;
    std::int32_t MatchupStart = 0;
    std::int32_t Round = 0;
    std::int32_t TotalStages = 0;

    TournamentAdvancingBracketFeedEventDTO() : FeedEventDTO(EFeedEventType::TournamentAdvancingBracket, 3) {}

    DESCRIBED(TournamentAdvancingBracketFeedEventDTO)
};

struct TournamentResultFeedEventDTO : FeedEventDTO {
    std::int64_t FighterId = 0;
    tolvex::FightCategory FightCategory{};
    TournamentTierType TournamentTier{};
    std::int16_t PlacementStage = 0;
    std::int32_t TotalStages = 0;
    bool IsWinner = false;

    TournamentResultFeedEventDTO() : FeedEventDTO(EFeedEventType::TournamentResult, 3) {}

    DESCRIBED(TournamentResultFeedEventDTO)
};

struct StartFightFeedEventDTO : FeedEventDTO {
    std::int64_t FighterId = 0;
    std::string OpponentName;
    // Stored with a 32-bit integer beside the enum, unlike the plain FightCategory members of the
    // tournament events.
    As<FightCategory, std::int32_t> MatchType;
    std::string ManagerName;
    std::string GymName;

    StartFightFeedEventDTO() : FeedEventDTO(EFeedEventType::StartFight, 5) {}

    DESCRIBED(StartFightFeedEventDTO)
};

struct ServerMessageFeedEventDTO : FeedEventDTO {
    std::string GlobalMessage;
    // The entries stay raw dictionaries: describing this event does not decode them, so whoever
    // reads a translation has to look up its values by code.
    Nullable<std::vector<ParameterDictionary>> TranslatedMessages;
    // An empty optional means no colour was given, which a plain number could not tell apart from
    // colour 0.
    std::optional<std::int32_t> Color;
    std::optional<std::int32_t> DisplayAt;
    std::optional<std::int32_t> ExpiresAt;
    std::uint8_t IconType = 0;
    Nullable<std::string> Navigation;

    // Passes no duration, so it starts at 0, while the tournament events start at 3 seconds and a
    // fight start at 5.
    ServerMessageFeedEventDTO() : FeedEventDTO(EFeedEventType::ServerMessage) {}

    DESCRIBED(ServerMessageFeedEventDTO)
};

}
