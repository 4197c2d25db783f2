#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenAlpha.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/FighterChoice.h"

namespace tolvex {

class AdvancedLeagueDivisionIcon;
class MultiCurrencyDisplay;

// A fighter in a list: name, strength and current activity. Updates itself.
class RosterFighterInformation : public ui::RowOf<FighterSelectElementData> {
public:
    void Frame() override;
    void RefillStaminaPressed();
    void BuyGCTickets();

    DESCRIBED(RosterFighterInformation)

protected:
    void Fill(const FighterSelectElementData& entry) override;
    std::int64_t IdOf(const FighterSelectElementData& entry) const override { return entry.Fighter->ID(); }

private:
    void ShowState();
    void ShowDivision();
    void SetupGCTicketsCount();
    bool IsMostTired() const;
    bool NeedsAttention() const;
    // Only in lists where the player manages their fighters.
    bool CanRefill() const;

    FighterSelectElementData shown;
    double nextLook = 0;
    Ref<FighterPortrait> face;
    Ref<ui::Label> name;
    Ref<ui::Sprite> flag;
    Ref<ui::Label> note;
    Ref<ui::Label> level;
    Ref<AdvancedLeagueDivisionIcon> division;
    Ref<SceneObject> strength;
    Ref<ui::ProgressBar> stamina;
    Ref<ui::Label> staminaCount;
    Ref<SceneObject> more;
    Ref<SceneObject> tired; // visible if a quest requires a stamina refill
    Ref<ui::Sprite> reason; // icon of the current activity
    Ref<ui::Label> doing;
    Ref<ui::TweenAlpha> waits; // while the fighter's training can be collected
    Ref<SceneObject> dot;
    Ref<SceneObject> leaguePay; // the unclaimed league reward
    Ref<MultiCurrencyDisplay> pay;
    Ref<SceneObject> tickets; // for the championship
    Ref<ui::Label> ticketsCount;
    Ref<SceneObject> buyTickets; // a press on the tickets leads to the purchase
    Ref<SceneObject> locked;     // the fighter takes part in a team fight that has begun
    Ref<SceneObject> warning;    // the fighter has unassigned points
};

}
