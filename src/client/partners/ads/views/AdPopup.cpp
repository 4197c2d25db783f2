#include "client/partners/ads/views/AdPopup.h"

#include "base/ui/Label.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/widgets/BundleContentDisplay.h"

namespace tolvex {

DESCRIBE(AdPopup) {
    d.Base<PopupPanel>()
        .Field("currencyDisplay", &AdPopup::currencyDisplay)
        .Field("glow", &AdPopup::glow)
        .Field("mainTextLabel", &AdPopup::mainTextLabel)
        .Field("subTextLabel", &AdPopup::subTextLabel)
        .Field("watchButtons", &AdPopup::watchButtons)
        .Field("okButton", &AdPopup::okButton)
        .Handler("OnWatch", &AdPopup::OnWatch);
}

DESCRIBE(OfferwallRewardPopup) {
    d.Base<PopupPanel>().Field("currencyDisplay", &OfferwallRewardPopup::currencyDisplay);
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
    const Delegate<> watch = Subject().OnWatch;
    Hide();
    watch();
}

void OfferwallRewardPopup::Refresh() {
    currencyDisplay->ShowContent({}, CurrencyDataCollection::Create(Subject()));
}

}
