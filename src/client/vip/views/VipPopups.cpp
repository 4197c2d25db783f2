#include "client/vip/views/VipPopups.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/vip/views/VIPScreen.h"
#include "shared/data/Storage.h"
#include "shared/tables/VipLevelGSI.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(VipUnlockProgressPopup, BaseUnlockProgressPopup) {
    FIELDS(nextLevelBadge);
}

DESCRIBE(VipUnlockedPopup, PopupPanel) {
    FIELDS(levelName, previousVIPLevelPadge, unlockedVIPLevelPadge, nextVIPLevelPadge, rewardsGrid, rewardIcon);
    HANDLERS(SeePressed);
}

void VipUnlockProgressPopup::Refresh() {
    nextLevelBadge->SetSpriteName(VIPScreen::BadgeOf(shown.level));
    description->SetText(Screens_Popup::VIPUnlockProgressPopupDescription(std::to_string(shown.level)));
    Init(shown.before, shown.now, shown.needed);
}

void VipUnlockedPopup::Refresh() {
    const auto levels = Storage::GetGrid<VipLevelGSI>();
    const std::int32_t level = Subject();
    levelName->SetText(levels->Get(level)->Name());
    previousVIPLevelPadge->Object().SetActive(level > 1);
    previousVIPLevelPadge->SetSpriteName(VIPScreen::BadgeOf(level - 1));
    unlockedVIPLevelPadge->SetSpriteName(VIPScreen::BadgeOf(level));
    nextVIPLevelPadge->Object().SetActive(level < levels->GetMaxLevel());
    nextVIPLevelPadge->SetSpriteName(VIPScreen::BadgeOf(level + 1));
    auto perks = VIPController::GetPerks(level);
    std::erase_if(perks, [](const VipRewardData& perk) { return perk.RewardState == VIPRewardItemState::Neutral; });
    while (rewardIcons.size() < perks.size())
        rewardIcons.emplace_back(rewardIcon.Make(rewardsGrid.Get()));
    for (std::size_t i = 0; i < rewardIcons.size(); ++i) {
        rewardIcons[i]->Object().SetActive(i < perks.size());
        if (i < perks.size()) rewardIcons[i]->Init(perks[i]);
    }
}

void VipUnlockedPopup::SeePressed() {
    const std::int32_t level = Subject();
    Hide();
    VIPController::OpenVIPScreen(level);
}

}
