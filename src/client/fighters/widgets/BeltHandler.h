#pragma once

#include "base/engine/Component.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex {

namespace ui {
class Label;
}

// A belt of one kind of tournament, and how often somebody has won it.
class BeltCount : public Component {
public:
    FightCategory beltType = FightCategory::OfficialTournament;

    void Init(std::int32_t amount);

    DESCRIBED(BeltCount)

private:
    Ref<ui::Label> amountLabel;
};

// All belts that a fighter has won; nothing while he has none.
class BeltHandler : public Component {
public:
    void Init(const RecordList<FighterTournamentTierStatisticDTO>& statistics);

    DESCRIBED(BeltHandler)

private:
    std::vector<Ref<BeltCount>> displays;
};

}
