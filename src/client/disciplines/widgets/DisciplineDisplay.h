#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/player/UserDiscipline.h"

namespace tolvex {

// The face of a discipline card, or its back.
class DisciplineDisplay : public Component {
public:
    void Display(const UserDiscipline& card);
    // Where no more is known of it.
    void DisplayTypeAndRarity(std::int32_t discipline, DisciplineRarity rarity);
    void DisplayBack();

    DESCRIBED(DisciplineDisplay)

private:
    void ShowStars(std::int32_t level, std::int32_t most);

    Ref<ui::Sprite> background;
    Ref<ui::Sprite> frame;
    Ref<ui::Sprite> icon;
    Ref<ui::Sprite> hero; // a legendary one steps out of his frame
    Ref<ui::Label> label;
    std::vector<Ref<ui::Sprite>> starSigns;
};

}
