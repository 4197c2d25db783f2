/*
 * Sends the popup's name as a UI event when PopupFirstOpened is called.
 */
#include "client/partners/VekAnalytics.h"
#include "client/screens/ScreenHooks.h"

namespace tolvex {

FILL_HOOK(PopupFirstOpened,
          [](const std::string& popupName) { VekAnalytics::SendUIEvent(UIEvent::PopupOpened, popupName); });

}
