#include "client/vip/views/VipPopups.h"

#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/vip/views/VIPScreen.h"
#include "shared/data/Storage.h"
#include "shared/tables/VipLevelGSI.h"
#include "texts/Popups.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(VipUnlockProgressPopup) {
    d.Base<BaseUnlockProgressPopup>().Field("nextLevelBadge", &VipUnlockProgressPopup::nextLevelBadge);
}

DESCRIBE(VipUnlockedPopup) {
    d.Base<PopupPanel>()
        .Field("levelName", &VipUnlockedPopup::levelName)
        .Field("unlockedVIPLevelPadge", &VipUnlockedPopup::unlockedVIPLevelPadge)
        .Field("rewardsGrid", &VipUnlockedPopup::rewardsGrid)
        .Field("rewardIcon", &VipUnlockedPopup::rewardIcon)
        .Handler("SeePressed", &VipUnlockedPopup::SeePressed);
}

void VipUnlockProgressPopup::Refresh() {
    nextLevelBadge->SetSpriteName(VIPScreen::BadgeOf(shown.level));
    description->SetText(Screens_Popup::VIPUnlockProgressPopupDescription(std::to_string(shown.level)));
    Init(shown.before, shown.now, shown.needed);
}

void VipUnlockedPopup::Refresh() {
    levelName->SetText(Storage::GetGrid<VipLevelGSI>()->Get(Subject())->Name());
    unlockedVIPLevelPadge->SetSpriteName(VIPScreen::BadgeOf(Subject()));
    auto perks = VIPController::GetPerks(Subject());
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
