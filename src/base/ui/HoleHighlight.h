#pragma once

#include "base/ui/Area.h"

#include <array>

namespace tolvex::ui {

class Sprite;

// Covers the screen except for one hole, where the player sees and touches what they need:
//
//   guide->Show({trainButton});
//
// The hole shrinks into place and follows moving targets.
class HoleHighlight : public Component {
public:
    float padding = 15;
    float shrinkTime = 1;
    // If false, everything stays visible but only the hole can be touched; the caller must highlight the target.
    bool isDark = true;

    // Returns false and changes nothing if one of them isn't visible.
    bool Show(std::vector<Ref<Area>> around);
    // In world coordinates.
    void Show(Rect place);
    void Hide();

    void Created() override;
    void LateFrame() override;

    DESCRIBED(HoleHighlight)

private:
    void Open(std::vector<Ref<Area>> around);
    Rect Wanted() const;
    void PlaceSheets(Rect hole);

    Ref<Area> frame; // around the hole
    std::array<Ref<Sprite>, 4> sheets;
    std::vector<Ref<Area>> targets;
    Rect place; // used without a target
    double shownAt = 0;
};

}
