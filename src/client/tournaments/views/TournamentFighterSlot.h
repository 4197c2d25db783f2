/*
 * Declares a slot component that reports taps through delegates and leaves acting on them to its
 * owner. The entry given to Show is kept and passed along with the taps, so the owner needn't
 * remember which slot holds which fighter.
 */
#pragma once

#include "base/engine/Component.h"
#include "client/tournaments/OfficialTournaments.h"

namespace tolvex {

class FighterFigure;
class MultiCurrencyDisplay;
namespace ui {
class Label;
class Widget;
}

// The order matters: values below Active mean a slot without a team, and Show compares with < and
// >= to choose the sections. A new value must go on the correct side of Active.
ENUMERATION(FighterSlotStatus, std::int32_t, Empty = 0, Blocked = 1, Active = 2, Live = 3, Eliminated = 4,
            Claimable = 5, Claimed = 6);

// One of the player's two slots in the official tournament.
class TournamentFighterSlot : public Component {
public:
    using Entry = TournamentController::OfficialTournaments::Entry;

    Delegate<> onSelectFighter;
    Delegate<const Entry&> onViewBrackets, onClaim, onWatch;

    // An empty entry shows a free slot.
    void Show(const Entry& entry);
    FighterSlotStatus Status() const { return currentStatus; }

    void OnTapSelectFighter() { onSelectFighter(); }
    void OnTapViewBrackets() { onViewBrackets(shown); }
    void OnTapClaim() { onClaim(shown); }
    void OnTapWatch() { onWatch(shown); }

    DESCRIBED(TournamentFighterSlot)

private:
    static FighterSlotStatus StatusOf(const Entry& entry);
    void ShowFights();

    Ref<FighterFigure> fighterPortrait;
    Ref<ui::Label> fighterNameLabel, level, weightclassLabel, eliminatedLabel;
    Ref<SceneObject> signedUpFighterSection, selectFighterSection, tooLateSection, lockedSection, claimButton,
        liveButton, replayButton;
    Ref<MultiCurrencyDisplay> rewardDisplay;
    Entry shown;
    FighterSlotStatus currentStatus{};
};

}
