/*
 * Fills two popups that display items. The first either offers an advertisement, with buttons to
 * watch, or presents the reward with a glow and an OK button, as PressToWatch says; the second
 * only lists what was paid.
 */
#include "client/partners/ads/views/AdPopup.h"

#include "base/ui/Label.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/widgets/BundleContentDisplay.h"

namespace tolvex {

DESCRIBE(AdPopup, PopupPanel) {
    FIELDS(currencyDisplay, glow, mainTextLabel, subTextLabel, watchButtons, okButton);
    HANDLERS(OnWatch);
}

DESCRIBE(OfferwallRewardPopup, PopupPanel) {
    FIELDS(currencyDisplay);
}

void AdPopup::Refresh() {
    const AdPopupSetting& setting = Subject();
    mainTextLabel->SetText(setting.MainString);
    subTextLabel->SetText(setting.SubString);
    currencyDisplay->ShowContent({}, CurrencyDataCollection::Create(setting.Items));
    glow->SetActive(!setting.PressToWatch);
    watchButtons->SetActive(setting.PressToWatch);
    okButton->SetActive(!setting.PressToWatch);
}

void AdPopup::OnWatch() {
    // Copied first, so that the call after Hide doesn't depend on the data of a closed popup.
    const Delegate<> watch = Subject().OnWatch;
    Hide();
    watch();
}

void OfferwallRewardPopup::Refresh() {
    currencyDisplay->ShowContent({}, CurrencyDataCollection::Create(Subject()));
}

}
