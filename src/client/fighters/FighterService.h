#pragma once

#include "client/fighters/IFighterService.h"
#include "client/foundation/Service.h"

namespace tolvex {

// A game plan that isn't saved on the server yet.
struct UnsavedGameplan {
    std::int64_t FighterId = 0;
    std::string Gameplan;
    bool ReplaceAll = false; // also replaces the plans for all other kinds of fights
    OrderedMap<std::uint8_t, std::uint8_t> Tactics;

    DESCRIBED(UnsavedGameplan)
};

class FighterService final : public IFighterService, public IServiceBase {
public:
    void Initialise() override;

    void TacticChanged(const FighterPointer& fighter, const std::string& gameplan) override;
    void ApplyTacticsToAll(const FighterPointer& fighter, const std::string& gameplan) override;
    void SaveNow() override { Send(); }
    bool IsFighterTacticsSaved(std::int64_t fighterId) const override;
    void RestoreUnsavedTactics(FighterInfo& fighter) const override;
    void SubscribeToFighterStaminaChanges(const FighterPointer& fighter, const Delegate<>& changed) override;
    void UnsubscribeToFighterStaminaChanges(const FighterPointer& fighter, const Delegate<>& changed) override;

    // Sends plans that were unsaved when the game last closed.
    void SaveLeftGameplans();

private:
    struct Waiting {
        FighterPointer fighter; // null for a plan from the last session
        UnsavedGameplan plan;
    };
    struct Watched {
        std::weak_ptr<FighterInfo> fighter;
        std::int32_t stamina = 0;
        Event<> changed;
    };

    void Add(const FighterPointer& fighter, const std::string& gameplan, bool replaceAll);
    void SendSoon(float seconds);
    void Send();
    void HandleSaved();
    void HandleRefused();
    void KeepForNextTime();
    void CheckStamina();

    std::vector<Waiting> waiting;
    std::optional<Waiting> sent;
    bool sendsSoon = false;
    std::map<std::int64_t, Watched> watched;
    double nextStaminaCheck = 0;
};

}
