/*
 * Builds gyms for tests: a layout read from the asset file becomes a list of items with their
 * places, and Furnished turns such a list into a login response. Fighters, items and trainings are
 * linked by numbers that start at 1, in the order in which they are added.
 */
#pragma once

#include "base/core/CustomDate.h"
#include "client/gym/Gym.h"
#include "client/gym/ItemsTrainingData.h"
#include "shared/messages/Login.h"
#include "shared/messages/Training.h"
#include "support/Folders.h"

#include <string>
#include <vector>
#include <yaml-cpp/yaml.h>

namespace tolvex {

struct LaidItem {
    std::int16_t row = 0; // key in the table of items
    GymSpot spot;
};

// A gym layout from assets/rooms/layouts.yaml: "few" or "full".
inline std::vector<LaidItem> GymLayout(int gym, const std::string& name) {
    constexpr int Families = 61; // number of rows per tier
    std::vector<LaidItem> layout;
    for (const YAML::Node& item : YAML::LoadFile(InSource("assets/rooms/layouts.yaml"))[gym][name]) {
        const auto number = [&](int i) { return item[i].as<int>(); };
        // The cells are the row within the tier, the tier, x, y and turns: 5, 2, 3, 4, 1 gives row
        // 5 + 61 * (2 - 1) = 66 at corner 3, 4 with one turn.
        layout.push_back(
            {static_cast<std::int16_t>(number(0) + Families * (number(1) - 1)), {{number(2), number(3)}, number(4)}});
    }
    return layout;
}

// A player with these items and a number of fighters. `training` of them train for the next hour, each at the next
// suitable item.
inline LoginBatchResponse Furnished(const std::vector<LaidItem>& layout, int fighters, int training) {
    LoginBatchResponse response;
    for (int i = 1; i <= fighters; ++i) {
        auto fighter = std::make_shared<FighterSimpleDTO>();
        fighter->Id = i;
        fighter->Info = std::make_shared<FighterInfoDTO>();
        fighter->Info->FirstName = "Fighter " + std::to_string(i);
        fighter->Info->Gender = static_cast<std::uint8_t>(i % 2 + 1);
        // Cycles through 1 to 9: fighter 1 gets 2, fighter 8 gets 9, fighter 9 gets 1.
        fighter->Info->EthnicityId = fighter->Info->SkinType = static_cast<std::uint8_t>(i % 9 + 1);
        response.Fighters.emplace_back(fighter);
    }
    for (const LaidItem& laid : layout) {
        auto item = std::make_shared<GymItemDTO>();
        item->Id = static_cast<std::int64_t>(response.GymItems.size()) + 1;
        item->StorageItemId = laid.row;
        item->PositionX = static_cast<std::uint8_t>(laid.spot.corner.x);
        item->PositionY = static_cast<std::uint8_t>(laid.spot.corner.y);
        item->Rotation = static_cast<std::uint8_t>(laid.spot.turns);
        response.GymItems.emplace_back(item);
        const auto* const ways = GymItemsTrainingAnimationData::Of(laid.row);
        // The item is already in the gym here, so one without training data, or beyond the wanted
        // number, just stays unused.
        if (!ways || static_cast<int>(response.Trainings.size()) >= training) continue;
        auto lesson = std::make_shared<TrainingDTO>();
        // Takes the next fighter, so `training` must not exceed `fighters`, or a lesson would name
        // a fighter who isn't in the response.
        lesson->FighterId = static_cast<std::int64_t>(response.Trainings.size()) + 1;
        lesson->GymItemId = item->Id;
        lesson->StorageTrainingId = ways->IsFightType ? std::uint8_t{2} : ways->TrainingTypeVariations.begin()->first;
        lesson->FinishesAt = CustomDate::ToCustomDate(CustomDate::ServerNow()) + 3600;
        response.Trainings.emplace_back(lesson);
    }
    return response;
}

}
