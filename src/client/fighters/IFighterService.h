#pragma once

#include "client/fighters/FighterInfo.h"

namespace tolvex {

// Background work for the player's fighters: saves changed game plans and tracks stamina.
class IFighterService : public Trackable {
public:
    // Subscribers must tell the player. Without subscribers, the service does.
    Event<std::int64_t> OnTacticsSavingFailed;

    // Saves the fighter's current plan after a short delay, so that dragging a slider sends only one request.
    virtual void TacticChanged(const FighterPointer& fighter, const std::string& gameplan) = 0;
    // Saves immediately, for all kinds of fights.
    virtual void ApplyTacticsToAll(const FighterPointer& fighter, const std::string& gameplan) = 0;
    // Saves all delayed changes now.
    virtual void SaveNow() = 0;
    virtual bool IsFighterTacticsSaved(std::int64_t fighterId) const = 0;
    // Applies unsaved changes to a record that the server sent before it received them.
    virtual void RestoreUnsavedTactics(FighterInfo& fighter) const = 0;

    // Called each time the whole number of stamina points changes.
    virtual void SubscribeToFighterStaminaChanges(const FighterPointer& fighter, const Delegate<>& changed) = 0;
    virtual void UnsubscribeToFighterStaminaChanges(const FighterPointer& fighter, const Delegate<>& changed) = 0;
};

}
