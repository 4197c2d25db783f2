/*
 * Turns the server's answer about a gym into the objects that a visit works with. The constructor
 * does all the converting, and the methods only search the result. Trainings are compared with the
 * server time at each call, so one can end during the visit without new data.
 */
#include "client/gym/visit/GymVisitScreenInfo.h"

#include "base/core/ServerDateTime.h"
#include "shared/data/Storage.h"
#include "shared/tables/ItemGSI.h"

#include <algorithm>

namespace tolvex {

namespace {

// An undefined gym number falls back to TinyBasement, so that the visit still has a scene.
GymTemplateType SceneOf(std::uint8_t gym) {
    const auto type = static_cast<GymTemplateType>(gym);
    return Enumeration::IsDefined(type) ? type : GymTemplateType::TinyBasement;
}

}

// BoughtItems is keyed by the item's own ID, not by its table row, so two items of the same kind
// are both kept.
GymVisitScreenInfo::GymVisitScreenInfo(const Record<tolvex::ManagerProfileInfoDTO>& profile, const GymInfoResponse& gym)
    : ManagerID(profile->UserId),
      ManagerProfileInfoDTO(profile),
      GymType(SceneOf(gym.StorageGymTypeId)),
      trainings(gym.Trainings) {
    // Skip items that this version doesn't know.
    for (const auto& item : gym.GymItems)
        if (Storage::GetGrid<ItemGSI>()->Get(item->StorageItemId))
            BoughtItems[item->Id] = std::make_shared<GymBoughtItem>(item);
    for (const auto& fighter : gym.Fighters)
        Fighters.push_back(std::make_shared<FighterInfo>(fighter));
}

std::optional<TrainingDTO> GymVisitScreenInfo::TrainingAt(std::int64_t boughtItemId) const {
    for (const auto& training : trainings)
        if (training->GymItemId == boughtItemId && !ServerDateTime::TimeHasExpired(training->FinishesAt))
            return *training;
    return std::nullopt;
}

bool GymVisitScreenInfo::IsTraining(std::int64_t fighterId) const {
    return std::ranges::any_of(trainings, [&](const auto& training) {
        return training->FighterId == fighterId && !ServerDateTime::TimeHasExpired(training->FinishesAt);
    });
}

// Null if no fighter of this gym has the ID.
FighterPointer GymVisitScreenInfo::GetFighter(std::int64_t id) const {
    const auto found = std::ranges::find_if(Fighters, [&](const auto& fighter) { return fighter->ID() == id; });
    return found == Fighters.end() ? nullptr : *found;
}

}
