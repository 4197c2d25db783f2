#pragma once

#include "base/ui/ListRow.h"
#include "client/shop/views/IAPStoreScreen.h"
#include "shared/tables/GrowthFundRewardGSI.h"

namespace tolvex {

class SingleCurrencyDisplay;
namespace ui {
class ListView;
}

ENUMERATION(GrowthFundRewardState, std::int32_t, LockedUnattained = 0, LockedAttained = 1, UnlockedUnattained = 2,
            Claimable = 3, Claimed = 4);

// A step of the campaign, and its rewards.
struct GrowthFundStep {
    struct Reward {
        std::int32_t id = 0;
        RowPointer<GrowthFundRewardGRSI> row;
        GrowthFundRewardState state{};
        bool isNews = false; // newly available through the fund since the last visit

        bool IsFree() const { return row->IsFreeElement(); }
        bool IsReached() const;
    };
    std::int32_t requirement = 0; // in campaign coins
    std::int32_t earned = 0;
    std::vector<Reward> rewards; // the free rewards first, then those of the fund
    bool isLast = false;
    Delegate<const Reward&> onTap;
};

// The fund itself. After the purchase, its description would only repeat what the player already has.
class GrowthFundProductElement : public IAPStoreElement {
public:
    DESCRIBED(GrowthFundProductElement)

protected:
    void InitializeUI() override;
};

// One reward of a step.
class GrowthFundRewardElement : public Component {
public:
    void Init(const GrowthFundStep::Reward& reward, const Delegate<const GrowthFundStep::Reward&>& onTapCallback);
    void OnTap() { onTap(shown); }

    DESCRIBED(GrowthFundRewardElement)

private:
    GrowthFundStep::Reward shown;
    Delegate<const GrowthFundStep::Reward&> onTap;
    Ref<ui::Sprite> prerenderSprite; // larger for higher amounts
    Ref<ui::Label> amount;
    Ref<ui::Label> claimButtonText;
    Ref<SceneObject> claimHighlight;
    Ref<SceneObject> lockedSection;         // not reached yet
    Ref<SceneObject> lockedAttainedSection; // belongs to the fund, which isn't bought
    Ref<SceneObject> claimedSection;
    Ref<SceneObject> redDot;
};

class GrowthFundStepRow : public ui::RowOf<GrowthFundStep> {
public:
    DESCRIBED(GrowthFundStepRow)

protected:
    void Fill(const GrowthFundStep& step) override;
    std::int64_t IdOf(const GrowthFundStep& step) const override { return step.requirement; }

private:
    Ref<ui::Label> campaignPointProgress;
    Ref<GrowthFundRewardElement> freeReward;
    Ref<GrowthFundRewardElement> fundReward;
    Ref<SceneObject> arrow; // to the next step
};

// Pays credits for progress in the campaign: a little to all players, and much more to those who have bought the fund.
class GrowthFundScreen : public IAPStoreScreen {
public:
    void Init() override;

    DESCRIBED(GrowthFundScreen)

protected:
    void Populate() override;
    void OnElementTapped(const IAPPointer& iap) override { BuyAtOnce(iap); }

private:
    void HandleReward(const GrowthFundStep::Reward& reward);
    void RememberSeen(std::int32_t requirement);

    Ref<GrowthFundProductElement> productElement;
    Ref<ui::ListView> steps;
    Ref<ui::Label> currentCampainProgress;
    Ref<SceneObject> value; // the remaining value of the fund
    Ref<ui::Label> creditTitleLabel;
    Ref<ui::Label> creditValueLabel;
    std::int32_t seenBefore = 0; // the highest step reached at the last visit
    bool isCentered = false;
};

}
