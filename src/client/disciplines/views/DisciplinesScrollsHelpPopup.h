#pragma once

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

ENUMERATION(DisciplinesScrollsPopupType, std::int32_t, KnowledgeScroll = 0, LegendaryScroll = 1,
            LegendaryScrollProgress = 2, BoostTokenProgress = 3);

// What scrolls are good for, and how likely which card is.
class DisciplinesScrollsHelpPopup : public PopupOf<DisciplinesScrollsPopupType> {
public:
    void Refresh() override;

    DESCRIBED(DisciplinesScrollsHelpPopup)

private:
    Ref<ui::Label> title;
    Ref<ui::Label> text;
    Ref<SceneObject> chances;
    std::vector<Ref<ui::Label>> percentages; // common, epic, legendary
    std::vector<Ref<ui::ProgressBar>> bars;
};

}
