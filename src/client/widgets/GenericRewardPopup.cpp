#include "client/widgets/GenericRewardPopup.h"

#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/ui/Label.h"
#include "client/foundation/PopupHooks.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

DESCRIBE(GenericRewardPopup) {
    d.Base<PopupPanel>()
        .Field("textLabel", &GenericRewardPopup::textLabel)
        .Field("currencyDisplay", &GenericRewardPopup::currencyDisplay)
        .Field("rareFX", &GenericRewardPopup::rareFX)
        .Field("epicFX", &GenericRewardPopup::epicFX)
        .Field("legendaryFX", &GenericRewardPopup::legendaryFX)
        .Field("delayBeforeCurrencies", &GenericRewardPopup::delayBeforeCurrencies)
        .Field("delayBetweenCurrencies", &GenericRewardPopup::delayBetweenCurrencies)
        .Handler("OnOkayClicked", &GenericRewardPopup::OnOkayClicked);
}

void GenericRewardPopup::Refresh() {
    const auto rewards = CurrencyDataCollection::Create(Subject().items);
    textLabel->SetText(Text::IsBlank(Subject().message) ? Texts::Get("Screens/Campaign/RewardsTitle")
                                                        : Subject().message);
    currencyDisplay->InitStaggered(rewards, delayBetweenCurrencies, delayBeforeCurrencies);
    const RewardRarity rarity = rewards.GetCollectionRarity();
    rareFX->SetActive(rarity == RewardRarity::Rare);
    epicFX->SetActive(rarity == RewardRarity::Epic);
    legendaryFX->SetActive(rarity == RewardRarity::Legendary);
}

}
