/*
 * Wraps one row of the gym table and answers whether the player owns that gym, what still keeps
 * them from buying it and what it costs. An offer holds only its id and row; ownership and
 * requirements are read from the player's state at each call, so the answers change with it.
 */
#include "client/gym/GymOffer.h"

#include "client/device/assets/AssetEntry.h"
#include "client/gym/GymHooks.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserUnlocks.h"
#include "shared/data/Storage.h"
#include "texts/Shop.h"

#include <algorithm>

namespace tolvex {

GymOffer::GymOffer(std::uint8_t id) : id(id), row(Storage::GetGrid<GymTypeGSI>()->Get(id)) {}

std::vector<std::uint8_t> GymOffer::All() {
    const auto table = Storage::GetGrid<GymTypeGSI>();
    std::vector<std::uint8_t> gyms;
    // An owned gym stays in the list even when it isn't sold.
    for (const std::uint8_t id : table->Keys())
        if (GymGRSIExt::IsSold(id) || GymOffer(id).IsOwned()) gyms.push_back(id);
    // Stable, so gyms with equal order numbers keep the order of the table's keys.
    std::ranges::stable_sort(gyms, {}, [&](std::uint8_t id) { return table->Get(id)->OrderNumber; });
    return gyms;
}

bool GymOffer::IsOwned() const {
    const auto& owned = UserController::UserGymData()->OwnedGyms;
    return std::ranges::find(owned, id) != owned.end();
}

bool GymOffer::IsCurrent() const {
    return UserController::UserGymData()->CurrentGymId == id;
}

std::vector<std::string> GymOffer::Requirements() const {
    using namespace ScriptLocalization;
    std::vector<std::string> missing;
    const auto tier = TierRow();
    // Without a tier row, only the chapter can be missing.
    if (tier && UserController::UserEconomy().Prestige().Count < tier->RequiredPrestigeToUnlock)
        missing.push_back(Screens_Shop_Facilities::Prestige(
            GlobalizationServiceFormatter::NumberToString(tier->RequiredPrestigeToUnlock)));
    if (!UserController::UserUnlocks().IsGymUnlocked(row->Tier))
        missing.push_back(Screens_Shop_Facilities::ChapterNeeded(ChapterToUnlockGym(row->Tier)));
    return missing;
}

ItemIdCounts GymOffer::Price() const {
    return Util::GetGymPrice(*row);
}

}
