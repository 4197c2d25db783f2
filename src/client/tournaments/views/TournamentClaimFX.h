#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/data/ItemIdCount.h"

namespace tolvex {

class FighterFigure;
class MultiCurrencyDisplay;
struct TournamentTeamDTO;
namespace ui {
class Label;
}

// The result of a tournament run, from before it was claimed.
struct TournamentClaim {
    FighterPointer fighter;
    bool hasWon = false;
    std::int32_t stage = 0;
    ItemIdCounts rewards;
    std::int32_t skillPoints = 0;

    static TournamentClaim Of(const FighterPointer& fighter, const TournamentTeamDTO& team);
};

// Celebrates a fighter's result in a tournament. The winner puts on the new belt.
class TournamentClaimFX : public PopupOf<TournamentClaim> {
public:
    void Refresh() override;
    void Shown() override;

    DESCRIBED(TournamentClaimFX)

private:
    Routine PutOnBelt();

    Ref<FighterFigure> figure;
    Ref<ui::Label> fighterName, what, stageName, skillPoints;
    Ref<MultiCurrencyDisplay> rewards;
    Ref<SceneObject> cup, belt;
};

}
