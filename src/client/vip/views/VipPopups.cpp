/*
 * Fills the two popups of a VIP level-up: the progress towards a level, and the announcement of a
 * level with its new bonuses. The announcement can lead on to the VIP screen at that level.
 */
#include "client/vip/views/VipPopups.h"

#include "base/ui/Label.h"
#include "client/vip/widgets/VIPLevelBadge.h"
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
    nextLevelBadge->Init(shown.level);
    description->SetText(Screens_Popup::VIPUnlockProgressPopupDescription(std::to_string(shown.level)));
    Init(shown.before, shown.now, shown.needed);
}

void VipUnlockedPopup::Refresh() {
    const auto levels = Storage::GetGrid<VipLevelGSI>();
    const std::int32_t level = Subject();
    levelName->SetText(levels->Get(level)->Name());
    previousVIPLevelPadge->Init(level - 1);
    unlockedVIPLevelPadge->Init(level);
    // At the top level there is no next one, and 0 hides the badge. The previous badge is hidden
    // in the same way at level 1.
    nextVIPLevelPadge->Init(level < levels->GetMaxLevel() ? level + 1 : 0);
    auto perks = VIPController::GetPerks(level);
    // Bonuses carried over from lower levels are left out, so just the new and improved ones are
    // announced.
    std::erase_if(perks, [](const VipRewardData& perk) { return perk.RewardState == VIPRewardItemState::Neutral; });
    // Icons are reused between refreshes and added when there are too few. With five icons and
    // three perks, the last two are hidden below.
    while (rewardIcons.size() < perks.size())
        rewardIcons.emplace_back(rewardIcon.Make(rewardsGrid.Get()));
    for (std::size_t i = 0; i < rewardIcons.size(); ++i) {
        rewardIcons[i]->Object().SetActive(i < perks.size());
        if (i < perks.size()) rewardIcons[i]->Init(perks[i]);
    }
}

void VipUnlockedPopup::SeePressed() {
    // Read before hiding, so the level doesn't depend on what becomes of the subject afterwards.
    const std::int32_t level = Subject();
    Hide();
    VIPController::OpenVIPScreen(level);
}

}
