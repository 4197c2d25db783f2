#pragma once

#include "base/ui/ListView.h"
#include "client/disciplines/widgets/DisciplineDisplay.h"

namespace tolvex {

// A stat that a card improves, or the level that unlocks it.
struct ShownStat {
    std::int64_t Id = 0;
    DisciplineStat stat;
    bool isUnlocked = true;
};
class DisciplineStatDisplay : public ui::RowOf<ShownStat> {
public:
    void Reveal(); // animates a new or improved stat

    DESCRIBED(DisciplineStatDisplay)

protected:
    void Fill(const ShownStat& entry) override;

private:
    Ref<ui::Label> statName; // or the level
    Ref<ui::Label> statValue;
    Ref<SceneObject> lockedIndicator;
};

// A card's name, rarity and effects.
class DisciplineDetails : public Component {
public:
    Event<std::int64_t> OnStatPressed;

    void Init(const UserDiscipline& card);
    void Choose(std::int64_t statId) { stats->Choose(statId); }
    void Reveal(std::int64_t statId);

    void Started() override;

    DESCRIBED(DisciplineDetails)

private:
    bool showHiddenStats = true;    // with the levels that unlock them
    Ref<DisciplineDisplay> display; // only where there is room for it
    Ref<ui::Label> typeName;
    Ref<ui::Label> rarity;
    Ref<ui::Label> effectHeader;
    Ref<ui::Label> effect;
    Ref<ui::ListView> stats;
};

}
