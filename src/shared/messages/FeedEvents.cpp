#include "shared/messages/FeedEvents.h"

#include "shared/protocol/ServerOperationMapper.h"

namespace tolvex {

DESCRIBE(FeedEventDTO) {
    d.Member(1, "Created", &FeedEventDTO::Created)
        .Member(2, "FeedEventType", &FeedEventDTO::FeedEventType)
        .Member(3, "Duration", &FeedEventDTO::Duration);
}

DESCRIBE(TournamentNextMatchupFeedEventDTO) {
    d.Base<FeedEventDTO>()
        .Member(11, "FighterId", &TournamentNextMatchupFeedEventDTO::FighterId)
        .Member(12, "FightCategory", &TournamentNextMatchupFeedEventDTO::FightCategory)
        .Member(13, "TournamentTier", &TournamentNextMatchupFeedEventDTO::TournamentTier)
        .Member(14, "TournamentId", &TournamentNextMatchupFeedEventDTO::TournamentId)
        .Member(15, "MatchupStart", &TournamentNextMatchupFeedEventDTO::MatchupStart);
}

DESCRIBE(TournamentAdvancingBracketFeedEventDTO) {
    d.Base<FeedEventDTO>()
        .Member(11, "FighterId", &TournamentAdvancingBracketFeedEventDTO::FighterId)
        .Member(12, "FightCategory", &TournamentAdvancingBracketFeedEventDTO::FightCategory)
        .Member(13, "TournamentId", &TournamentAdvancingBracketFeedEventDTO::TournamentId)
        .Member(14, "MatchupStart", &TournamentAdvancingBracketFeedEventDTO::MatchupStart)
        .Member(15, "Round", &TournamentAdvancingBracketFeedEventDTO::Round)
        .Member(16, "TotalStages", &TournamentAdvancingBracketFeedEventDTO::TotalStages);
}

DESCRIBE(TournamentResultFeedEventDTO) {
    d.Base<FeedEventDTO>()
        .Member(11, "FighterId", &TournamentResultFeedEventDTO::FighterId)
        .Member(12, "FightCategory", &TournamentResultFeedEventDTO::FightCategory)
        .Member(13, "TournamentTier", &TournamentResultFeedEventDTO::TournamentTier)
        .Member(16, "PlacementStage", &TournamentResultFeedEventDTO::PlacementStage)
        .Member(17, "TotalStages", &TournamentResultFeedEventDTO::TotalStages)
        .Member(18, "IsWinner", &TournamentResultFeedEventDTO::IsWinner);
}

DESCRIBE(StartFightFeedEventDTO) {
    d.Base<FeedEventDTO>()
        .Member(11, "FighterId", &StartFightFeedEventDTO::FighterId)
        .Member(13, "OpponentName", &StartFightFeedEventDTO::OpponentName)
        .Member(14, "MatchType", &StartFightFeedEventDTO::MatchType)
        .Member(15, "ManagerName", &StartFightFeedEventDTO::ManagerName)
        .Member(16, "GymName", &StartFightFeedEventDTO::GymName);
}

DESCRIBE(ServerMessageFeedEventDTO) {
    d.Base<FeedEventDTO>()
        .Member(11, "GlobalMessage", &ServerMessageFeedEventDTO::GlobalMessage)
        .Member(12, "TranslatedMessages", &ServerMessageFeedEventDTO::TranslatedMessages, Optional)
        .Member(13, "Color", &ServerMessageFeedEventDTO::Color, Optional)
        .Member(14, "DisplayAt", &ServerMessageFeedEventDTO::DisplayAt, Optional)
        .Member(15, "ExpiresAt", &ServerMessageFeedEventDTO::ExpiresAt, Optional)
        .Member(16, "IconType", &ServerMessageFeedEventDTO::IconType)
        .Member(17, "Navigation", &ServerMessageFeedEventDTO::Navigation, Optional);
}

namespace {

template<class T>
std::shared_ptr<FeedEventDTO> ReadAs(ParameterDictionary parameters) {
    return std::make_shared<T>(ServerOperationMapper::Get<T>(std::move(parameters)));
}

}

std::shared_ptr<FeedEventDTO> FeedEventDTO::Read(ParameterDictionary parameters) {
    const int code = Description::Of<FeedEventDTO>().Find("FeedEventType")->code;
    const WireValue* const value = parameters.Find(static_cast<std::uint8_t>(code));
    const auto* const type = value ? value->As<std::int32_t>() : nullptr;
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
