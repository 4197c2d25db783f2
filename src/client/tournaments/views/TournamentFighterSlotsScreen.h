/*
 * Declares a screen with two fighter slots, a day name, a label for tickets and a timer for the
 * next event. Load is the way back to fresh data: a changed tournament stage and a team update
 * both lead to it, so what is shown is loaded again and not patched from the event.
 */
#pragma once

#include "client/screens/views/VekScreen.h"
#include "client/tournaments/views/TournamentFighterSlot.h"

namespace tolvex {

class RealtimeTimer;

ENUMERATION(TournamentTimerTarget, std::int32_t, NextFight = 0, UnfilledSlots = 1, RewardsToClaim = 2,
            TournamentOver = 3);

// The official tournament of the week: the player's two fighters in it, and the next date.
class TournamentFighterSlotsScreen : public VekScreen {
public:
    void RefreshScreen() override;
    void Hidden() override;

    DESCRIBED(TournamentFighterSlotsScreen)

private:
    using Entry = TournamentController::OfficialTournaments::Entry;

    void Load();
    void ShowEntries(const std::vector<Entry>& entries, bool success);
    void ShowDay(const std::vector<Entry>& relevant);
    // Static, so the choice can depend on the passed entries but not on the labels or slots of the
    // screen.
    static TournamentTimerTarget TargetOf(const std::vector<Entry>& relevant);
    // The number of the stage is ignored because the reload covers whatever has changed.
    void OnTournamentStageChanged(std::int32_t) { Load(); }
    void HandleTeam(const TournamentTeamDTO&) { Load(); }

    void OnSelectFighter();
    void OnFighterSelected(const FighterPointer& fighter);
    void WarnOfTeamEvent(const FighterPointer& fighter);
    void Join(const FighterPointer& fighter);
    void OnViewBrackets(const Entry& entry);
    void OnClaim(const Entry& entry);
    void OnWatch(const Entry& entry);

    Ref<TournamentFighterSlot> firstSlot, secondSlot;
    Ref<ui::Label> dayNameLabel, whatIsNextEventLabel, ticketsLabel;
    Ref<RealtimeTimer> nextEventTimer;
    Ref<SceneObject> tacticsInfoLabel, slots; // hidden until the entries are loaded
    bool spamlock = false;
};

}
