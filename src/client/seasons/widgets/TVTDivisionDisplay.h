#pragma once

#include "base/engine/Component.h"
#include "base/engine/Math.h"

namespace tolvex {

namespace ui {
class Label;
class Sprite;
}

// The text colours of a division.
struct TVTDivisionColorScheme {
    Color TopGradientColor;
    Color BottomGradientColor;
    Color StrokeColor;

    static TVTDivisionColorScheme Of(std::int32_t divisionID);
    // Gold, silver, bronze, and one colour for all other places.
    static TVTDivisionColorScheme OfPlace(std::int32_t place);

    DESCRIBED(TVTDivisionColorScheme)
};

// A division of the team season: its name in its colours, and its badge. 0 is for a team without a division.
class TVTDivisionDisplay : public Component {
public:
    enum class Ground : bool { Dark, Light };
    void DisplayDivision(std::int32_t divisionID, Ground ground = Ground::Dark);
    static std::string NameOf(std::int32_t divisionID);

    DESCRIBED(TVTDivisionDisplay)

private:
    bool isOneOfAll = false; // in a list of the divisions, their names are enough
    Ref<ui::Label> divisionNameLabel;
    Ref<ui::Sprite> divisionBadgeIcon;
};

// The reward chest of a division.
class TVTDivisionChestDisplay : public Component {
public:
    void DisplayChest(std::int32_t divisionID);

    DESCRIBED(TVTDivisionChestDisplay)

private:
    Ref<ui::Sprite> divisionChestIcon;
};

}
