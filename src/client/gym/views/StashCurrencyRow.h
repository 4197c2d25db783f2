#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListRow.h"
#include "base/ui/Pulse.h"
#include "base/ui/Sprite.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/enums/CurrencyType.h"

#include <vector>

namespace tolvex {

// A currency of the gym's income: the current amount and the maximum.
struct StashCurrency {
    CurrencyType Currency{};
    double Amount = 0;
    double Most = 0;
    int UnlockedAtGymTier = 0; // 0: already unlocked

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
    Ref<SceneObject> collectGlow; // visible from an amount of 1
    Ref<ui::Pulse> generatingTweener;
    Ref<ui::Sprite> currencyIcon;
    Ref<SceneObject> locked;
    Ref<ui::Label> amount;
    Ref<ui::Label> yeildLabel;
};

// Lists the sources of a full stash's cash, or the gym that unlocks a currency.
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
