#pragma once

#include "base/engine/Component.h"
#include "shared/messages/FighterRecords.h"

namespace tolvex {

namespace ui {
class Label;
}

// The belt of one tournament type, and how often the fighter has won it.
class BeltCount : public Component {
public:
    FightCategory beltType = FightCategory::OfficialTournament;

    void Init(std::int32_t amount);

    DESCRIBED(BeltCount)

private:
    Ref<ui::Label> amountLabel;
};

// All belts of a fighter; hidden without any.
class BeltHandler : public Component {
public:
    void Init(const RecordList<FighterTournamentTierStatisticDTO>& statistics);

    DESCRIBED(BeltHandler)

private:
    std::vector<Ref<BeltCount>> displays;
};

}
