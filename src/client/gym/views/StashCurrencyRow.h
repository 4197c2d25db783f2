#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Sprite.h"
#include "base/ui/TweenScale.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/enums/CurrencyType.h"

#include <vector>

namespace tolvex {

// One of the currencies that a gym may earn: how much of it lies there, and how much there will be at most.
struct StashCurrency {
    CurrencyType Currency{};
    double Amount = 0;
    double Most = 0;
    int UnlockedAtGymTier = 0; // 0: the player's gyms earn it

    static std::vector<StashCurrency> All();
};

class StashCurrencyRow : public ui::RowOf<StashCurrency> {
public:
    void OnInfoClicked();

    DESCRIBED(StashCurrencyRow)

protected:
    void Fill(const StashCurrency& entry) override;
    std::int64_t IdOf(const StashCurrency& entry) const override { return static_cast<std::int64_t>(entry.Currency); }

private:
    StashCurrency shown;
    Ref<SceneObject> collectGlow; // at least one lies there
    Ref<ui::TweenScale> generatingTweener;
    Ref<ui::Sprite> currencyIcon;
    Ref<ui::Label> amount;
    Ref<ui::Label> yeildLabel;
};

// Where a full stash has its cash from, or which gym brings what is still shut.
class GymStashYieldInfo : public PopupOf<StashCurrency> {
public:
    void Refresh() override;

    DESCRIBED(GymStashYieldInfo)

private:
    Ref<ui::Sprite> itemIcon;
    Ref<ui::Label> lockTitle;
    Ref<SceneObject> cashInfo;
    Ref<ui::Label> gymIncomeValue;
    Ref<ui::Label> itemsIncomeValue;
};
}
