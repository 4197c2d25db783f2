/*
 * Describes the feed events for the protocol and turns a ParameterDictionary into an object of the
 * matching class. FeedEventDTO::Read looks only at the event type, picks a class in its switch and
 * passes the whole dictionary to ReadAs, which maps it to that class. The base has codes 1 to 3
 * and the derived classes start at 11, so both sets fit in one dictionary without a clash. A new
 * kind needs its own description and a case in the switch.
 */
#include "shared/messages/FeedEvents.h"

#include "shared/protocol/ServerOperationMapper.h"

namespace tolvex {

DESCRIBE(FeedEventDTO) {
    MEMBER(1, Created);
    MEMBER(2, FeedEventType);
    MEMBER(3, Duration);
}

DESCRIBE(TournamentNextMatchupFeedEventDTO, FeedEventDTO) {
    MEMBER(11, FighterId);
    MEMBER(12, FightCategory);
    MEMBER(13, TournamentTier);
    MEMBER(14, TournamentId);
    MEMBER(15, MatchupStart);
}

DESCRIBE(TournamentAdvancingBracketFeedEventDTO, FeedEventDTO) {
    MEMBER(11, FighterId);
    MEMBER(12, FightCategory);
    // This kind has no tier, so TournamentId and MatchupStart are each one code lower than in
    // TournamentNextMatchupFeedEventDTO.
    MEMBER(13, TournamentId);
    MEMBER(14, MatchupStart);
    MEMBER(15, Round);
    MEMBER(16, TotalStages);
}

DESCRIBE(TournamentResultFeedEventDTO, FeedEventDTO) {
    MEMBER(11, FighterId);
    MEMBER(12, FightCategory);
    MEMBER(13, TournamentTier);
    MEMBER(16, PlacementStage);
    MEMBER(17, TotalStages);
    MEMBER(18, IsWinner);
}

DESCRIBE(StartFightFeedEventDTO, FeedEventDTO) {
    MEMBER(11, FighterId);
    MEMBER(13, OpponentName);
    MEMBER(14, MatchType);
    MEMBER(15, ManagerName);
    MEMBER(16, GymName);
}

DESCRIBE(ServerMessageFeedEventDTO, FeedEventDTO) {
    MEMBER(11, GlobalMessage);
    MEMBER(12, TranslatedMessages, Optional);
    MEMBER(13, Color, Optional);
    MEMBER(14, DisplayAt, Optional);
    MEMBER(15, ExpiresAt, Optional);
    MEMBER(16, IconType);
    MEMBER(17, Navigation, Optional);
}

namespace {

// The pointer is made for T and then converted to the base, so the object keeps its full class and
// can be cast down again.
template<class T>
std::shared_ptr<FeedEventDTO> ReadAs(ParameterDictionary parameters) {
    return std::make_shared<T>(ServerOperationMapper::Get<T>(std::move(parameters)));
}

}

std::shared_ptr<FeedEventDTO> FeedEventDTO::Read(ParameterDictionary parameters) {
    // Takes the code from the description instead of repeating the 2 here. The string has to equal
    // the member name used in DESCRIBE.
    const int code = Description::Of<FeedEventDTO>().Find("FeedEventType")->code;
    const WireValue* const value = parameters.Find(static_cast<std::uint8_t>(code));
    const auto* const type = value ? value->As<std::int32_t>() : nullptr;
    // A missing type counts as Invalid and ends in the default case with null, as does a number
    // without a case. The type is read before a case moves the parameters away.
    switch (type ? static_cast<EFeedEventType>(*type) : EFeedEventType::Invalid) {
    case EFeedEventType::TournamentNextMatchup:
        return ReadAs<TournamentNextMatchupFeedEventDTO>(std::move(parameters));
    case EFeedEventType::TournamentAdvancingBracket:
        return ReadAs<TournamentAdvancingBracketFeedEventDTO>(std::move(parameters));
    case EFeedEventType::TournamentResult:
        return ReadAs<TournamentResultFeedEventDTO>(std::move(parameters));
    case EFeedEventType::StartFight:
        return ReadAs<StartFightFeedEventDTO>(std::move(parameters));
    case EFeedEventType::ServerMessage:
        return ReadAs<ServerMessageFeedEventDTO>(std::move(parameters));
    default:
        return nullptr;
    }
}

}
