#pragma once

#include "base/ui/ListRow.h"
#include "client/social/inbox/InboxMessageWrapper.h"

namespace tolvex {

class RealtimeTimer;
namespace ui {
class Label;
class Sprite;
}

// A letter in the list: read or unread, with or without a reward, and its expiry time.
class InboxItem : public ui::RowOf<InboxMessageWrapper> {
public:
    DESCRIBED(InboxItem)

protected:
    void Fill(const InboxMessageWrapper& message) override;
    void ShowChosen(bool isChosen) override;

private:
    Ref<ui::Sprite> messageIcon;
    Ref<ui::Label> titleText;
    Ref<ui::Label> statusText;
    Ref<RealtimeTimer> expireTime;
    Ref<SceneObject> redDotTemplate;
    bool isNew = false;
};

}
