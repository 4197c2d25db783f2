#include "client/shop/views/AdPerksPopup.h"

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/widgets/RealtimeTimer.h"
#include "shared/data/Storage.h"
#include "texts/Popups.h"

#include <numeric>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(AdPerkElement) {
    d.Base<Component>()
        .Field("icon", &AdPerkElement::icon)
        .Field("nameLabel", &AdPerkElement::nameLabel)
        .Field("effect", &AdPerkElement::effect)
        .Field("progress", &AdPerkElement::progress)
        .Field("bar", &AdPerkElement::bar)
        .Field("watch", &AdPerkElement::watch)
        .Handler("WatchPressed", &AdPerkElement::WatchPressed);
}

DESCRIBE(AdPerksPopup) {
    d.Base<PopupPanel>()
        .Field("perks", &AdPerksPopup::perks)
        .Field("perkTemplate", &AdPerksPopup::perkTemplate)
        .Field("perkExpirationTimer", &AdPerksPopup::perkExpirationTimer);
}

namespace {

std::string IconOf(AdPerkRewardType type) {
    if (type == AdPerkRewardType::StaminaGeneration) return "StaminaRegen";
    return type == AdPerkRewardType::PrestigeGeneration ? "PrestigeIncome" : "GymIncome";
}

}

void AdPerkElement::UpdatePerk(std::int32_t perkId, const AdPerkGRSI& perk, std::int32_t watched) {
    id = perkId;
    const int level = perk.GetLevel(watched);
    const bool isFull = watched >= perk.TotalAdsToMax();
    const std::int32_t before = std::accumulate(perk.PerkLevels.begin(), perk.PerkLevels.begin() + level, 0);
    const std::int32_t needed = isFull ? 0 : perk.PerkLevels[static_cast<std::size_t>(level)];
    icon->SetSpriteName(IconOf(perk.Type));
    nameLabel->SetText(perk.LocalisedName());
    effect->SetText(
        Screens_Popup_AdPerksPopup::Bonus(GlobalizationServiceFormatter::PercentToString(perk.GetModifier(watched))));
    progress->Object().SetActive(!isFull);
    progress->SetText(Screens_Popup_AdPerksPopup::Progress(std::to_string(watched - before), std::to_string(needed)));
    bar->SetValue(isFull ? 1 : static_cast<float>(watched - before) / static_cast<float>(needed));
    watch->SetActive(!isFull);
}

void AdPerksPopup::Refresh() {
    const auto grid = Storage::GetGrid<AdPerksGSI>();
    for (std::size_t i = 0; const auto& [id, perk] : grid->Values()) {
        if (i == elements.size()) elements.emplace_back(perkTemplate.Make(perks.Get()));
        elements[i++]->UpdatePerk(static_cast<std::int32_t>(id), *perk, AdPerkWatchCount(static_cast<std::int32_t>(id)));
    }
    const auto end = AdPerksExpiry();
    perkExpirationTimer->Object().SetActive(end.has_value());
    if (end)
        perkExpirationTimer->StartupNewCountdown(*end, Screens_Popup_AdPerksPopup::PerksExpireIn,
                                                 {{0, {this, &AdPerksPopup::Hide}}});
}

void AdPerksPopup::Shown() {
    subscription = MessageHub::Instance().Subscribe<AdPerksChanged>({this, &AdPerksPopup::HandleChange});
}

void AdPerksPopup::Hidden() {
    MessageHub::Instance().Unsubscribe(subscription);
}

}
