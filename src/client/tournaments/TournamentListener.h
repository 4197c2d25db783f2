#pragma once

#include "base/core/Trackable.h"
#include "shared/protocol/Record.h"
#include "shared/protocol/WireValue.h"

#include <memory>
#include <span>

namespace tolvex {

struct FeedEventDTO;
struct FighterStatusUpdatesDTO;

// Hears what the server tells of tournaments, and passes it on to those who follow that kind (TournamentMessages.h).
class TournamentListener : public Trackable {
public:
    // Whoever follows a kind calls this before he subscribes to its messages.
    static void Init();
    // Also those that came while the player was away.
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
