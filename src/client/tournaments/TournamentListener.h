#pragma once

#include "base/core/Trackable.h"
#include "shared/protocol/Record.h"
#include "shared/protocol/WireValue.h"

#include <memory>
#include <span>

namespace tolvex {

struct FeedEventDTO;
struct FighterStatusUpdatesDTO;

// Receives tournament messages from the server and forwards them by tournament type (TournamentMessages.h).
class TournamentListener : public Trackable {
public:
    // Call this before subscribing to the messages.
    static void Init();
    // Also handles events from while the player was offline.
    static void RegisterFeedEvents(std::span<const std::shared_ptr<FeedEventDTO>> events);

    TournamentListener();

private:
    void TournamentBracketUpdated(const ParameterDictionary& parameters);
    void TeamStatusUpdated(const ParameterDictionary& parameters);
    void TournamentDisbandmented(const ParameterDictionary& parameters);
    void TournamentLeft(const ParameterDictionary& parameters);
    void TournamentTeamUpdated(const ParameterDictionary& parameters);
    void TournamentFighterUpdated(const ParameterDictionary& parameters);
    void TournamentUpdated(const ParameterDictionary& parameters);
};

}
