/*
 * Puts the configured prestige cap into the popup's text, reading it again on every refresh and
 * dropping any fraction before it is formatted.
 */
#include "client/hub/views/PrestigeInfoPopup.h"

#include "client/language/GlobalizationServiceFormatter.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Popups.h"

namespace tolvex {

DESCRIBE(PrestigeInfoPopup, PopupPanel) {
    FIELDS(capInfo);
}

void PrestigeInfoPopup::Refresh() {
    const auto cap = static_cast<std::int64_t>(ConfigHelper::Get(ConfigTypes::prestige_max_cap));
    capInfo->SetText(ScriptLocalization::Screens_Popup_PrestigeInfo::MaxPrestigeCapInfo(
        GlobalizationServiceFormatter::NumberToString(cap)));
}

}
