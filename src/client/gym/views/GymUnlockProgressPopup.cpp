/*
 * Fills two popups about gyms: progress towards unlocking one gym, and a list of gyms the player
 * has just reached. Both read gym rows from Storage and build the picture name from the gym's
 * number in the same way. The progress popup hands its numbers to Init, while the list makes one
 * copy of a template for each gym. The stars, title and chapter of the list come from its first
 * gym alone.
 */
#include "client/gym/views/GymUnlockProgressPopup.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/gym/GymHooks.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/widgets/TierStars.h"
#include "shared/data/Storage.h"
#include "shared/tables/GymTierGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

std::string PictureOf(std::uint8_t gym) {
    return "GymPreRenders_" + std::to_string(gym);
}

}

DESCRIBE(GymUnlockProgressPopup, BaseUnlockProgressPopup) {
    FIELDS(prerenderSprite, tierStars);
}
DESCRIBE(GymsUnlockedPopup, PopupPanel) {
    FIELDS(titleLabel, tierStars, chapterToUnlockLabel, gymGrid, gymUnlockedItemTemplate);
}

void GymUnlockProgressPopup::Refresh() {
    const auto row = Storage::GetGrid<GymTypeGSI>()->Get(shown.gym);
    prerenderSprite->SetSpriteName(PictureOf(shown.gym));
    tierStars->ShowGymTier(row->Tier);
    description->SetText(Screens_Popup::GymUnlockProgressPopupDescription(std::to_string(row->Tier)));
    Init(shown.before, shown.now, row->GymTierGRSI()->RequiredPrestigeToUnlock);
}

void GymsUnlockedPopup::Refresh() {
    const auto grid = Storage::GetGrid<GymTypeGSI>();
    // Emptying the member first lets a repeated Refresh start a new list instead of adding to the
    // old one.
    for (const auto& old : std::exchange(gymElements, {}))
        if (old) old->Object().Destroy();
    for (const std::uint8_t gym : Subject()) {
        ui::Sprite& picture = *gymElements.emplace_back(gymUnlockedItemTemplate.Make(gymGrid.Get()));
        picture.SetSpriteName(PictureOf(gym));
        picture.Object().GetComponentInChildren<ui::Label>(Inactive::Include)->SetText(grid->Get(gym)->Name());
    }
    // The subject must hold at least one gym, because front() is read without a check.
    const std::uint8_t tier = grid->Get(Subject().front())->Tier;
    tierStars->ShowGymTier(tier);
    titleLabel->SetText(Screens_Popup::GymUnlockTitle(std::to_string(tier)));
    // Zero stands for no chapter left to reach, which leaves the label empty.
    const std::int32_t chapter = UserController::UserUnlocks().IsGymUnlocked(tier) ? 0 : ChapterToUnlockGym(tier);
    chapterToUnlockLabel->SetText(
        chapter > 0 ? std::string(Screens_Popup_GymsUnlockedPopup::ChapterRequired(std::to_string(chapter))) : "");
}

}
