#include "client/widgets/GenericRewardPopup.h"

#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/ui/Label.h"
#include "client/foundation/PopupHooks.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/CurrencyCountDisplay.h"
#include "client/widgets/MultiCurrencyDisplay.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GenericRewardPopup) {
    d.Base<PopupPanel>()
        .Field("textLabel", &GenericRewardPopup::textLabel)
        .Field("currencyDisplay", &GenericRewardPopup::currencyDisplay)
        .Field("okayButton", &GenericRewardPopup::okayButton)
        .Field("bonusFX", &GenericRewardPopup::bonusFX)
        .Field("rareFX", &GenericRewardPopup::rareFX)
        .Field("epicFX", &GenericRewardPopup::epicFX)
        .Field("legendaryFX", &GenericRewardPopup::legendaryFX)
        .Field("delayBeforeCurrencies", &GenericRewardPopup::delayBeforeCurrencies)
        .Field("delayBetweenCurrencies", &GenericRewardPopup::delayBetweenCurrencies)
        .Field("timeToRead", &GenericRewardPopup::timeToRead)
        .Handler("OnOkayClicked", &GenericRewardPopup::OnOkayClicked);
}

void GenericRewardPopup::Show() {
    PopupPanel::Show();
    currencyDisplay->InitStaggered(CurrencyDataCollection::Create(Subject().items), delayBetweenCurrencies,
                                   delayBeforeCurrencies);
    okayButton->SetActive(!Subject().closesByItself);
    StopAllRoutines();
    if (Subject().closesByItself) StartRoutine(CloseAfterTime());
}

Routine GenericRewardPopup::CloseAfterTime() {
    const std::vector<Ref<CurrencyCountDisplay>> amounts = currencyDisplay->CountDisplays();
    co_await Seconds(delayBeforeCurrencies + delayBetweenCurrencies * static_cast<float>(amounts.size()) + timeToRead);
    for (const auto& amount : amounts) {
        if (!amount || !amount->Object().ActiveSelf()) continue;
        amount->Dissolve();
        co_await Seconds(delayBetweenCurrencies);
    }
    co_await Seconds(0.4);
    Hide();
}

void GenericRewardPopup::Refresh() {
    const auto rewards = CurrencyDataCollection::Create(Subject().items);
    textLabel->SetText(Text::IsBlank(Subject().message) ? Texts::Get("Screens/Campaign/RewardsTitle")
                                                        : Subject().message);
    bonusFX->SetActive(
        std::ranges::any_of(Subject().items, [](const ItemIdCount& item) { return item.Bonus.value_or(0) > 0; }));
    const RewardRarity rarity = rewards.GetCollectionRarity();
    rareFX->SetActive(rarity == RewardRarity::Rare);
    epicFX->SetActive(rarity == RewardRarity::Epic);
    legendaryFX->SetActive(rarity == RewardRarity::Legendary);
}

}
