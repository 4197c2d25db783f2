/*
 * Draws one row of the letter list. Fill turns the letter's status into an icon and a text and
 * remembers whether the letter is new; ShowChosen picks the text colours from that flag and from
 * whether the row is selected. The colours therefore fit the letter only once the row has been
 * filled.
 */
#include "client/social/inbox/views/InboxItem.h"

#include "base/ui/Ink.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "client/foundation/Constant.h"
#include "client/widgets/RealtimeTimer.h"
#include "texts/Social.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(InboxItem, ui::ListRow) {
    FIELDS(messageIcon, titleText, statusText, expireTime, redDotTemplate);
}

void InboxItem::Fill(const InboxMessageWrapper& message) {
    struct Look {
        const char* sprite;
        std::string status;
    };
    // UNREAD has no case of its own and takes the default.
    const auto look = [&]() -> Look {
        switch (message.Status()) {
        case InboxMessageStatusType::READ:
            return {Constant::SpriteName::envelope_opened, Screens_InboxScreen::Readed};
        case InboxMessageStatusType::UNCOLLECTED:
            return {Constant::SpriteName::package_closed, Screens_InboxScreen::Unclaimed};
        case InboxMessageStatusType::COLLECTED:
            return {Constant::SpriteName::package_opened, Screens_InboxScreen::Claimed};
        default:
            return {Constant::SpriteName::envelope_closed, Screens_InboxScreen::Unreaded};
        }
    }();
    // Kept for ShowChosen, which doesn't receive the letter.
    isNew = message.IsNew();
    titleText->SetText(message.LocalizedTitle());
    messageIcon->SetSpriteName(look.sprite);
    statusText->SetText(look.status);
    redDotTemplate->SetActive(isNew);
    expireTime->StartupNewCountdown(message.Expires, Screens_InboxScreen::Expires_in);
}

void InboxItem::ShowChosen(bool isChosen) {
    // On a chosen row the usual colour is ignored and all three texts take the accent colour.
    const auto ink = [&](const char* usual) { return ui::Ink::Named(isChosen ? "onAccent" : usual); };
    titleText->SetColor(ink(isNew ? "text" : "secondary"));
    statusText->SetColor(ink(isNew ? "text" : "secondary"));
    expireTime->GetComponent<ui::Label>()->SetColor(ink("secondary"));
}

}
