#pragma once

#include "base/engine/Math.h"

namespace tolvex {

// Colours that code gives to texts and signs by what they mean. Templates use the palette's names.
struct UIstandardColors {
    static Color Yellow() { return Color::FromBytes(229, 200, 158); }
    static Color BlueGray() { return Color::FromBytes(144, 157, 163); }
    static Color DarkGray() { return Color::FromBytes(49, 49, 49); }
    static Color MidGray() { return Color::FromBytes(159, 159, 159); }
    static Color LightGray() { return Color::FromBytes(186, 186, 186); }
    static Color HighlightBlue() { return Color::FromBytes(0, 181, 255); }
    static Color BrightOrange() { return Color::FromBytes(255, 128, 0); }
    static Color ReddishGray() { return Color::FromBytes(172, 162, 162); }
    static Color DarkRed() { return Color::FromBytes(126, 50, 50); }
    static Color Spectral() { return Color::FromBytes(16, 146, 255, 197); }
    static Color TrainingTypeTeal() { return Color::FromBytes(118, 169, 186); }
    static Color FightSkillTeal() { return Color::FromBytes(112, 243, 255); }
    static Color AlmostWhite() { return Color::FromBytes(246, 246, 246); }
    static Color AddGreen() { return Color::FromBytes(0, 255, 60); }
    static Color SubtractRed() { return Color::FromBytes(201, 59, 49); }
    static Color BaseStatOrange() { return Color::FromBytes(255, 155, 71); }
    static Color BaseStatOrangeDarkened() { return Color::FromBytes(159, 99, 58); }
    static Color StaminaLabelYellow() { return Color::FromBytes(255, 228, 134); }
    static Color VIPUnlockPurple() { return Color::FromBytes(201, 99, 236); }
    static Color CashGold() { return Color::FromBytes(229, 200, 158); }
};

}
