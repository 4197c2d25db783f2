/*
 * Presents received items and clothes, with effects for a bonus and for the rarity. Show starts
 * the items' appearance, and HandlePopped continues once they are there. A reward that closes by
 * itself then waits, dissolves its items and hides; any other waits for the okay button.
 */
#include "client/widgets/GenericRewardPopup.h"

#include "base/core/Text.h"
#include "base/core/Texts.h"
#include "base/ui/Label.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/player/RewardUIHelper.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/BundleContentDisplay.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GenericRewardPopup, PopupPanel) {
    FIELDS(textLabel, note, contentDisplay, okayButton, anywhere, bonusFX, rareFX, epicFX, legendaryFX);
    HANDLERS(OnOkayClicked);
}

void GenericRewardPopup::Show() {
    StopAllRoutines(); // the previous reward may still be counting
    PopupPanel::Show();
    okayButton->SetActive(!Subject().closesByItself);
    // Reset on each Show, since an earlier reward may have left it active.
    anywhere->SetActive(false);
    contentDisplay->Pop({this, &GenericRewardPopup::HandlePopped});
}

void GenericRewardPopup::HandlePopped() {
    if (!Subject().closesByItself) return;
    anywhere->SetActive(true);
    StartRoutine([this]() -> Routine {
        co_await Seconds(Subject().secondsToRead);
        contentDisplay->Dissolve({this, &GenericRewardPopup::Hide});
    });
}

void GenericRewardPopup::Refresh() {
    const auto rewards = CurrencyDataCollection::Create(Subject().items);
    textLabel->SetText(Text::IsBlank(Subject().message) ? Texts::Get("Screens/Campaign/RewardsTitle")
                                                        : Subject().message);
    note->SetText(Subject().note);
    note->Object().SetActive(!Subject().note.empty());
    contentDisplay->ShowContent(Subject().assets, rewards);
    // One item with a bonus above 0 is enough; an unset bonus counts as 0.
    bonusFX->SetActive(
        std::ranges::any_of(Subject().items, [](const ItemIdCount& item) { return item.Bonus.value_or(0) > 0; }));
    // Clothes can only raise the rarity, never lower it. One effect at most is active, and a
    // rarity other than these three shows none.
    const RewardRarity rarity = Subject().assets.empty()
                                    ? rewards.GetCollectionRarity()
                                    : std::max(rewards.GetCollectionRarity(), RewardUIHelper::GetRarityForCosmetics());
    rareFX->SetActive(rarity == RewardRarity::Rare);
    epicFX->SetActive(rarity == RewardRarity::Epic);
    legendaryFX->SetActive(rarity == RewardRarity::Legendary);
}

}
