#pragma once

#include "base/engine/Template.h"

#include <vector>

namespace tolvex {

namespace ui {
class Sprite;
}

// The tier of an item or gym as a row of stars. From the sixth tier on, high-tier stars are used and the count starts
// again at one.
class TierStars : public Component {
public:
    void Set(int tier);
    // Gyms have more plain stars, as configured.
    void ShowGymTier(std::uint8_t tier);
    void ShowStars(int amount, bool highTier);
    // Shows filled stars, and empty ones up to the maximum.
    void ShowWithMax(int filled, int max);
    // Plays an animation on the last filled star.
    void HighlightHighestStar();

    DESCRIBED(TierStars)

private:
    ui::Sprite& StarAt(std::size_t index);
    void Show(int amount, int filled, const char* sprite);

    TemplateOf<ui::Sprite> star;
    std::vector<Ref<ui::Sprite>> stars; // created on demand
    int amountOfStarsFilled = 0;
};

}
