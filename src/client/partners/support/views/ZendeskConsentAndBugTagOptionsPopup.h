#pragma once

#include "base/ui/ListRow.h"
#include "client/partners/support/views/HelpWindows.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
class ListView;
class Sprite;
}

struct HelpIssue {
    std::int64_t Id = 0;
    ZendeskIssueTags issue{};
    bool hasNews = false;
};

class HelpIssueRow : public ui::RowOf<HelpIssue> {
public:
    void Fill(const HelpIssue& issue) override;
    DESCRIBED(HelpIssueRow)

private:
    Ref<ui::Sprite> icon;
    Ref<ui::Label> title;
    Ref<SceneObject> dot;
};

// Asks what the player's question is about, before the help desk opens. An unread answer is at the top.
class ZendeskConsentAndBugTagOptionsPopup : public PopupOf<IssueQuestion> {
public:
    void Created() override;
    void Refresh() override;
    DESCRIBED(ZendeskConsentAndBugTagOptionsPopup)

private:
    void HandleChosen(ui::ListRow& row);

    Ref<ui::ListView> issues;
};

}
