#pragma once

#include "base/ui/ListView.h"
#include "client/disciplines/widgets/DisciplineDisplay.h"

namespace tolvex {

// One thing that a card makes better, or the level that opens it.
struct ShownStat {
    std::int64_t Id = 0;
    DisciplineStat stat;
    bool isUnlocked = true;
};
class DisciplineStatDisplay : public ui::RowOf<ShownStat> {
public:
    void Reveal(); // it is new, or has grown

    DESCRIBED(DisciplineStatDisplay)

protected:
    void Fill(const ShownStat& entry) override;

private:
    Ref<ui::Label> statName;
    Ref<ui::Label> statValue;
};

// What a card is and does.
class DisciplineDetails : public Component {
public:
    Event<std::int64_t> OnStatPressed;

    void Init(const UserDiscipline& card);
    void Choose(std::int64_t statId) { stats->Choose(statId); }
    void Reveal(std::int64_t statId);

    void Started() override;

    DESCRIBED(DisciplineDetails)

private:
    Ref<DisciplineDisplay> display; // where there is room for it
    Ref<ui::Label> typeName;
    Ref<ui::Label> rarity;
    Ref<ui::Label> effectFrom;
    Ref<ui::Label> effect;
    Ref<ui::ListView> stats;
};

}
