/*
 * Keeps a badge in step with the total of unread messages, but only while it is shown: Shown
 * subscribes to changes, and Hidden ends that. Without user data, neither touches the messages.
 */
#include "client/social/widgets/UnreadMessagesBadge.h"

#include "base/ui/Label.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/social/UnreadMessages.h"

namespace tolvex {

DESCRIBE(UnreadMessagesBadge, Component) {
    FIELDS(badge, unreadInboxMessagesLabel);
}

void UnreadMessagesBadge::Shown() {
    Component::Shown();
    if (!UserController::HasUserData()) return;
    UnreadMessages::Instance().OnChanged += {this, &UnreadMessagesBadge::ShowTotal};
    // Draws the present total, without waiting for the next change.
    ShowTotal();
}

void UnreadMessagesBadge::Hidden() {
    if (UserController::HasUserData()) UnreadMessages::Instance().OnChanged -= {this, &UnreadMessagesBadge::ShowTotal};
    Component::Hidden();
}

void UnreadMessagesBadge::ShowTotal() {
    const std::int32_t total = UnreadMessages::Instance().Total();
    badge->SetActive(total > 0);
    unreadInboxMessagesLabel->SetText(GlobalizationServiceFormatter::NumberToString(total));
}

}
