#pragma once

#include "base/engine/Template.h"

#include <vector>

namespace tolvex {

namespace ui {
class Sprite;
}

// How good a thing or a gym is, as a row of stars. Above the fifth tier they are of the high kind and counted anew.
class TierStars : public Component {
public:
    void Set(int tier);
    // Gyms have more plain stars, as configured.
    void ShowGymTier(std::uint8_t tier);
    void ShowStars(int amount, bool highTier);
    // Filled ones and, up to the most there can be, empty ones.
    void ShowWithMax(int filled, int max);
    // The last filled one pops.
    void HighlightHighestStar();

    DESCRIBED(TierStars)

private:
    ui::Sprite& StarAt(std::size_t index);
    void Show(int amount, int filled, const char* sprite);

    TemplateOf<ui::Sprite> star;
    std::vector<Ref<ui::Sprite>> stars; // only as many as were ever needed
    int amountOfStarsFilled = 0;
};

}
