#pragma once

#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/DialogueData.h"
#include "client/screens/views/VekScreen.h"

#include <cstdint>
#include <initializer_list>
#include <string>
#include <vector>

namespace tolvex {

struct ItemGRSI;
namespace ui {
class Button;
}

// Guides the player through the shop: for the first quests, and in the lesson about base stats. The lesson leads to a
// free trainer and then to a free machine.
class ShopGuide {
public:
    // Steps of the lesson.
    enum Step : std::uint8_t {
        Begin = 1,
        FindTrainers = 4,
        ChooseTrainer = 5,
        Hire = 6,
        FindEquipment = 7,
        FindGymEquipment = 8,
        ChooseItem = 9,
        Buy = 10,
        Over = FeaturesTutorialController::LeavesShop, // the part in the shop
        PutUp = 12,
        End = 13,
    };
    static bool IsAt(Step step) { return IsBetween(step, static_cast<Step>(step + 1)); }
    static bool IsBetween(Step first, Step end); // `end` is excluded
    static void CompleteStep(Step step);
    // With a text ID, the matching element is highlighted (DialogueLight).
    static void ShowMessage(const std::string& text, DialoguePosition place, std::int32_t textID = 0);

    // Highlights the next button to press, independent of quests.
    static void PointAt(VekScreen& screen, const Ref<ui::Button>& button);
    // Highlights the next button and disables all others.
    static void Lead(VekScreen& screen, std::initializer_list<Ref<ui::Button>> ways, const Ref<ui::Button>& next);

    // The state of one item or trainer in the current guide.
    static ShopGuide ToTrainer(const VekScreen& screen, std::int16_t id);
    static ShopGuide ToItem(const VekScreen& screen, std::int16_t id);

    // The chapter after which the player can train any of these skills. Empty if they already can.
    static std::string WhenUsable(const std::vector<std::uint8_t>& skills);
    // Why nobody can train with this item yet. Empty for all others.
    static std::string WhyUseless(const ItemGRSI& item);

    bool IsShut = false; // the player is guided to another one
    bool IsNext = false;
    bool IsFree = false;
};

}
