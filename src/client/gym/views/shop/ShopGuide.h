#pragma once

#include "client/screens/DialogueData.h"
#include "client/screens/views/VekScreen.h"

#include <cstdint>
#include <initializer_list>

namespace tolvex {

struct ItemGRSI;
namespace ui {
class Button;
}

// How the player is led through the shop: by his first quests, and by the lesson about a fighter's body. That one takes him
// to a trainer and then to a machine, which are his for nothing.
class ShopGuide {
public:
    // The steps of the lesson.
    enum Step : std::uint8_t {
        Begin = 1,
        FindTrainers = 4,
        ChooseTrainer = 5,
        Hire = 6,
        FindEquipment = 7,
        FindGymEquipment = 8,
        ChooseItem = 9,
        Buy = 10,
        Over = 11, // in the shop
        PutUp = 12,
        End = 13,
    };
    static constexpr std::int16_t FirstMachine = 5; // a row of the table of items
    static bool IsAt(Step step) { return IsBetween(step, static_cast<Step>(step + 1)); }
    static bool IsBetween(Step first, Step end); // without `end` itself
    static void GoOnFrom(Step step);
    // With its number, what it speaks of is framed (DialogueLight).
    static void Say(const std::string& text, DialoguePosition place, std::int32_t textID = 0);

    // The next thing to press, whatever quest it waits for.
    static void PointAt(VekScreen& screen, const Ref<ui::Button>& button);
    // The one way on; all others are shut.
    static void Lead(VekScreen& screen, std::initializer_list<Ref<ui::Button>> ways, const Ref<ui::Button>& next);

    // What one thing for sale means to him now.
    static ShopGuide ToTrainer(const VekScreen& screen, std::int16_t id);
    static ShopGuide ToItem(const VekScreen& screen, std::int16_t id);

    // What is bought for a feature that is not open yet says when it can be used. Empty for all others.
    static std::string WhenUsable(const ItemGRSI& item);

    bool IsShut = false; // he is led to another one
    bool IsNext = false;
    bool IsFree = false;
};

}
