/*
 * Declares the two popups of a VIP level-up and the data for the first. The progress popup keeps
 * its own copy of a VipProgress, while the unlock popup takes just the level as its subject.
 */
#pragma once

#include "base/engine/Template.h"
#include "client/vip/views/VIPPerkItem.h"
#include "client/widgets/BaseUnlockProgressPopup.h"

namespace tolvex {

class VIPLevelBadge;

// The points are totals, and `needed` is the total at which `level` is reached. VipLevelUps fills
// the members by position, and since they share one type, a changed order would still compile but
// mix up the values.
struct VipProgress {
    std::int32_t before = 0;
    std::int32_t now = 0;
    std::int32_t needed = 0;
    std::int32_t level = 0; // the next level
};

class VipUnlockProgressPopup : public BaseUnlockProgressPopup {
public:
    void SetSubject(const Subject& given) override { shown = given.As<VipProgress>(); }
    void Refresh() override;

    DESCRIBED(VipUnlockProgressPopup)

private:
    VipProgress shown;
    Ref<VIPLevelBadge> nextLevelBadge;
};

// Announces a new VIP level: its badge between its neighbours, and its bonuses.
class VipUnlockedPopup : public PopupOf<std::int32_t> {
public:
    void Refresh() override;
    void SeePressed();

    DESCRIBED(VipUnlockedPopup)

private:
    Ref<ui::Label> levelName;
    Ref<VIPLevelBadge> previousVIPLevelPadge;
    Ref<VIPLevelBadge> unlockedVIPLevelPadge;
    Ref<VIPLevelBadge> nextVIPLevelPadge;
    Ref<SceneObject> rewardsGrid;
    TemplateOf<VIPPerkItem> rewardIcon;
    // Made from the template as needed and kept for the next refresh.
    std::vector<Ref<VIPPerkItem>> rewardIcons;
};

}
