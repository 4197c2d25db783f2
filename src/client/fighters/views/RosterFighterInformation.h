#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/FighterChoice.h"

namespace tolvex {

class AdvancedLeagueDivisionIcon;
class MultiCurrencyDisplay;

// A fighter in a list: who he is, how strong, and what he is busy with. It follows him by itself.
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
    // Only where the player looks after his fighters.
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
    Ref<SceneObject> more;
    Ref<SceneObject> tired; // where a quest wants new strength for somebody
    Ref<ui::Sprite> reason; // for which he is busy
    Ref<ui::Label> doing;
    Ref<SceneObject> dot;
    Ref<MultiCurrencyDisplay> pay; // what the league owes him
    Ref<SceneObject> tickets;      // of the championship
    Ref<ui::Label> ticketsCount;
    Ref<SceneObject> locked;  // he belongs to a fight of his team that has begun
    Ref<SceneObject> warning; // points that wait for him
};

}
