#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// What goes on with the player's fighters while no screen minds it: changed game plans are saved, and stamina grows.
class IFighterService : public Trackable {
public:
    Event<std::int64_t> OnTacticsSaved;
    // The player is told by whoever subscribes here, or else by the service.
    Event<std::int64_t> OnTacticsSavingFailed;

    // Saves the fighter's plan as it then is: a moment later, so that dragging a slider makes one request.
    virtual void TacticChanged(const FighterPointer& fighter, const std::string& gameplan) = 0;
    // At once, for all kinds of fights.
    virtual void ApplyTacticsToAll(const FighterPointer& fighter, const std::string& gameplan) = 0;
    // Whatever still waits for its moment.
    virtual void SaveNow() = 0;
    virtual bool IsFighterTacticsSaved(std::int64_t fighterId) const = 0;
    // Puts into a record that has just come what the server did not know yet when it sent it.
    virtual void RestoreUnsavedTactics(FighterInfo& fighter) const = 0;

    // Called whenever he has another whole number of points.
    virtual void SubscribeToFighterStaminaChanges(const FighterPointer& fighter, const Delegate<>& changed) = 0;
    virtual void UnsubscribeToFighterStaminaChanges(const FighterPointer& fighter, const Delegate<>& changed) = 0;
};

}
