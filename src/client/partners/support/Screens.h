/*
 * Ties each popup's name to its parameter type, for which a forward declaration is enough.
 */
#pragma once

#include "client/screens/Screen.h"

namespace tolvex {

struct HelpCenterVisit;
struct IssueQuestion;

namespace Popups {
inline constexpr Popup<HelpCenterVisit> HelpCenter{"HelpCenter"};
inline constexpr Popup<IssueQuestion> ZendeskConsentAndBugTagOptionsPopup{"ZendeskConsentAndBugTagOptionsPopup"};
}

}
