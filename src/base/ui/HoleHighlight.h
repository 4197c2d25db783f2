#pragma once

#include "base/ui/Area.h"

#include <array>

namespace tolvex::ui {

class Sprite;

// A sheet over everything with one hole, through which the player sees and touches what he is to use:
//   guide->Show({trainButton});
// The hole shrinks to its place, and follows what moves.
class HoleHighlight : public Component {
public:
    float padding = 15;
    float shrinkTime = 1;
    // False: nothing but the hole can be touched, but all can be seen; whoever asks for it lights the target himself.
    bool isDark = true;

    // False when one of them is out of view: then nothing changes.
    bool Show(std::vector<Ref<Area>> around);
    // A place in the world.
    void Show(Rect place);
    void Hide();

    void Created() override;
    void LateFrame() override;

    DESCRIBED(HoleHighlight)

private:
    void Open(std::vector<Ref<Area>> around);
    Rect Wanted() const;
    void PlaceSheets(Rect hole);

    Ref<Area> frame; // on the edge of the hole
    std::array<Ref<Sprite>, 4> sheets;
    std::vector<Ref<Area>> targets;
    Rect place; // when there is no target
    double shownAt = 0;
};

}
