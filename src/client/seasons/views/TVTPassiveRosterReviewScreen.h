#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Sprite.h"
#include "client/appearance/FighterPortrait.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/RealtimeTimer.h"

namespace tolvex {

// A weight class of the team's roster, with the portraits of the picked fighters.
class TVTPassiveRosterReviewElement : public ui::RowOf<std::uint8_t> {
public:
    DESCRIBED(TVTPassiveRosterReviewElement)

protected:
    void Fill(const std::uint8_t& weightClass) override;
    std::int64_t IdOf(const std::uint8_t& weightClass) const override { return weightClass; }

private:
    Ref<ui::Label> weightClassName;
    Ref<ui::Label> weightClassChosenFighterCount;
    Ref<ui::Label> appliedFightersCount;
    Ref<SceneObject> filledWeightclassIndicator;
    Ref<SceneObject> hasFighterUpdatedStatusRedDot;
    std::vector<Ref<FighterPortrait>> applicantSlots;
    std::vector<Ref<SceneObject>> freeSlots; // marks for those without a fighter
};

// The officers' progress with their picks. Each class opens its list of applicants.
class TVTPassiveRosterReviewScreen : public VekScreen {
public:
    void Init() override;
    void RefreshScreen() override;

    DESCRIBED(TVTPassiveRosterReviewScreen)

private:
    void ClassPressed(ui::ListRow& row);

    Ref<ui::ListView> classes;
    Ref<RealtimeTimer> titleTimer;
};

}
