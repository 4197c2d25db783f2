/*
 * Works out which gym the player uses and how high the owned gyms reach, by looking ids up in the
 * static tables. A server response replaces the list of owned gyms, and choosing a gym adds it to
 * that list if needed. Tiers aren't stored but read from the table at each call.
 */
#include "client/player/UserGymData.h"

#include "base/core/Log.h"
#include "client/device/audio/AudioHooks.h"
#include "client/player/UserController.h"
#include "shared/data/Storage.h"
#include "shared/messages/Gym.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"

#include <algorithm>

namespace tolvex {

FILL_HOOK(CurrentGymType, [] {
    const UserGymData* const gym = UserController::UserGymData();
    return gym ? gym->CurrentGymType() : GymTemplateType::NotDefined;
});

GymTemplateType UserGymData::CurrentGymType() const {
    // A running tutorial decides first, without changing the chosen gym.
    if (const auto scene = TutorialGymScene()) return *scene;
    const auto type = static_cast<GymTemplateType>(CurrentGymId);
    return Enumeration::IsDefined(type) ? type : GymTemplateType::TinyBasement;
}

void UserGymData::SetChosenGym(std::optional<std::uint8_t> gymId) {
    // No value and 0 both end here and become gym 1.
    if (gymId.value_or(0) < 1) {
        Log::e("Can't set gym, fallbacking to first one");
        gymId = 1;
    }
    CurrentGymId = *gymId;
    if (std::ranges::find(OwnedGyms, CurrentGymId) != OwnedGyms.end()) return;
    OwnedGyms.push_back(CurrentGymId);
    std::ranges::sort(OwnedGyms);
}

void UserGymData::UpdateOwnedGyms(const GetGymsResponse& response) {
    OwnedGyms = response.GymTypes;
    if (!OwnedGyms.empty()) return;
    const auto gyms = Storage::GetGrid<GymTypeGSI>()->Keys();
    if (gyms.empty())
        Log::e("GymTypeGSI is null");
    else
        OwnedGyms.push_back(gyms.front());
}

std::uint8_t UserGymData::HighestGymTier() const {
    std::uint8_t highest = 0;
    const auto types = Storage::GetGrid<GymTypeGSI>();
    for (const std::uint8_t gym : OwnedGyms)
        if (const auto row = types->Get(gym)) highest = std::max(highest, row->Tier);
    if (highest == 0) Log::i("Not found any owned gyms");
    return highest;
}

std::optional<std::uint8_t> UserGymData::HighestGymTierCanBeReached() {
    std::optional<std::uint8_t> highest;
    // The result stays empty when the table has no rows, so HighestGymTierReached can't take a
    // player at tier 0 for one at the top.
    for (const auto& [gym, row] : Storage::GetGrid<GymTypeGSI>()->Values())
        highest = std::max(highest.value_or(0), row->Tier);
    return highest;
}

std::int32_t UserGymData::CurrentGymGenerativeFloorspace() const {
    const auto row = Storage::GetGrid<GymTypeGSI>()->Get(CurrentGymId);
    return row ? row->GenerativeFloorspace : 0;
}

bool UserGymData::IsGymTierUnlocked(std::uint8_t tier, std::int32_t currentPrestigePoints) {
    // If tier 3 needs 600 prestige and tier 4 only 400, a player with 500 has tier 3 unlocked too,
    // through tier 4.
    for (const auto& [key, row] : Storage::GetGrid<GymTierGSI>()->Values())
        if (key >= tier && row->RequiredPrestigeToUnlock <= currentPrestigePoints) return true;
    return false;
}

}
