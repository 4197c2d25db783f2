#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "client/gym/GymBoughtItem.h"

namespace tolvex {

class SceneObject;

// Whose training has not been collected yet.
HOOK(IsItemTrainedOn, training, bool(std::int64_t boughtItemId));
HOOK(IsTrainerBusy, training, bool(std::int16_t trainerId));

// What the player's items yield more: in percent, and a factor while a perk that he was advertised lasts.
HOOK(VIPPrestigeIncomeModifier, shop, double());
HOOK(AdvertisedPrestigeGeneration, partners, std::optional<double>());
HOOK(AdvertisedGymCash, partners, std::optional<double>());

// The VIP level that it came with, or 0. Such things are not for sale.
HOOK(GetVIPLevelFromEquipmentID, shop, std::int32_t(std::int16_t itemId));

// The chapter of the manager's journey that opens gyms of this tier.
HOOK(ChapterToUnlockGym, quests, std::int32_t(std::int32_t tier));

// Leads the player into another manager's gym, from wherever he is.
HOOK(VisitGym, gym, void(std::int64_t managerId));
HOOK(VisitGymByLink, gym, void(std::int64_t managerId)); // from which he comes home to the hub
HOOK(VisitedManager, gym, std::int64_t()); // whose gym is in view; 0 for the player's own

// The gym in three dimensions. A press on one of its items may end with the item's panel.
struct GymItemActions {
    Delegate<> press;
    Delegate<const GymBoughtItem&> release;
};
HOOK(ShowGymWorld, gym, void(bool shown, const GymItemActions&));
HOOK(SetUpSpawnedGym, gym, void(const GymItemActions&, bool slideCameraIn));
HOOK(SlideGymCamera, gym, void(bool inwards, float speed)); // away from it, and back to where it was
HOOK(RefreshGymIndicators, gym, void()); // trainings and upgrades, over those who are at them
HOOK(LookAroundGym, gym, void(bool touches));
HOOK(ShowGymItemPanel, gym, void(std::int64_t boughtItemId));
HOOK(GymItemObject, gym, SceneObject*(std::int64_t boughtItemId)); // null while it does not stand there
HOOK(CloseGymItemPanel, gym, void());
HOOK(IsGymItemPanelOpen, gym, bool());
// Somebody who could train comes forward and waits for it. Null when there is nobody, or the player has tapped him.
HOOK(FighterToTap, gym, SceneObject*());

// Before it is the player's turn: a film of the gym that is shown. Skipped, it is at its end a moment later.
HOOK(ShowGymFilm, gym, void(const Delegate<>& onFinished));
HOOK(SkipGymFilm, gym, void());
}
