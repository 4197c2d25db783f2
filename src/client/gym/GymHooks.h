#pragma once

#include "base/core/Delegate.h"
#include "base/core/Hooks.h"
#include "client/gym/GymBoughtItem.h"

namespace tolvex {

class GymVisitScreenInfo;
class SceneObject;

// True until the training is collected.
HOOK(IsItemTrainedOn, training, bool(std::int64_t boughtItemId));
HOOK(IsTrainerBusy, training, bool(std::int16_t trainerId));

// Bonuses on the income of the player's items: in percent, and as a factor while an advertised perk is active.
HOOK(VIPPrestigeIncomeModifier, vip, double());
HOOK(AdvertisedPrestigeGeneration, partners, std::optional<double>());
HOOK(AdvertisedGymCash, partners, std::optional<double>());

// The chapter of the manager's journey that unlocks gyms of this tier.
HOOK(ChapterToUnlockGym, quests, std::int32_t(std::int32_t tier));

// Opens another manager's gym from any screen.
HOOK(VisitGym, gym, void(std::int64_t managerId));
HOOK(VisitGymByLink, gym, void(std::int64_t managerId)); // returns to the hub afterwards

// The next gym that is loaded belongs to this visit, or to the player if there is none.
HOOK(SetNextGym, gym, void(const std::shared_ptr<const GymVisitScreenInfo>& visit));

// Callbacks of the 3D gym. Pressing an item may open its panel.
struct GymItemActions {
    Delegate<> press;
    Delegate<const GymBoughtItem&> release;
};
HOOK(ShowGymWorld, gym, void(bool shown, const GymItemActions&));
HOOK(SetUpSpawnedGym, gym, void(const GymItemActions&, bool slideCameraIn));
HOOK(SlideGymCamera, gym, void(bool inwards, float speed)); // moves away from the gym and back
HOOK(RefreshGymIndicators, gym, void());                    // signs of trainings and upgrades
HOOK(LookAroundGym, gym, void(bool touches));
HOOK(ShowGymItemPanel, gym, void(std::int64_t boughtItemId));
HOOK(GymItemObject, gym, SceneObject*(std::int64_t boughtItemId)); // null if it isn't placed
HOOK(CloseGymItemPanel, gym, void());
HOOK(IsGymItemPanelOpen, gym, bool());
// A fighter who can train moves forward and waits for a tap. Null if there is none, or the player has already tapped
// them.
HOOK(FighterToTap, gym, SceneObject*());

// Plays an intro film of the gym before the player can act. Skipping ends it a moment later.
HOOK(ShowGymFilm, gym, void(const Delegate<>& onFinished));
HOOK(SkipGymFilm, gym, void());
}
