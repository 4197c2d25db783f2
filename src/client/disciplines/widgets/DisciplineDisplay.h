#pragma once

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/player/UserDiscipline.h"

namespace tolvex {

// The front or the back of a discipline card.
class DisciplineDisplay : public Component {
public:
    void Display(const UserDiscipline& card);
    // For when only these are known.
    void DisplayTypeAndRarity(std::int32_t discipline, DisciplineRarity rarity);
    void DisplayBack();

    DESCRIBED(DisciplineDisplay)

private:
    void ShowStars(std::int32_t level, std::int32_t most);

    Ref<ui::Sprite> rarityMark; // next to the card, in the colour of its rarity; only on some pages
    Ref<ui::Sprite> background;
    Ref<ui::Sprite> frame;
    Ref<ui::Sprite> icon;
    Ref<ui::Sprite> hero; // legendary ones extend beyond the frame
    Ref<ui::Label> label;
    std::vector<Ref<ui::Sprite>> starSigns;
};

}
