/*
 * Declares a help popup whose subject selects the text, and which refreshes itself when a card
 * event changes the chances.
 */
#pragma once

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "client/events/GameEventController.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// Refresh has a case for each value; None leaves title and text empty.
ENUMERATION(DisciplinesScrollsPopupType, std::int32_t, KnowledgeScroll = 0, LegendaryScroll = 1,
            LegendaryScrollProgress = 2, BoostTokenProgress = 3, None = 4);

// Explains scrolls and the chance of each card rarity.
class DisciplinesScrollsHelpPopup : public PopupOf<DisciplinesScrollsPopupType> {
public:
    void Refresh() override;
    void Created() override;

    DESCRIBED(DisciplinesScrollsHelpPopup)

private:
    void HandleEvent(GameEventType type, const GameEventController::Pointer&);
    static void ShowMore(ui::Label& label, float part);

    Ref<ui::Label> title;
    Ref<ui::Label> text;
    Ref<SceneObject> chances;
    std::vector<Ref<ui::Label>> percentages; // common, epic, legendary
    Ref<ui::Label> epicMore, legendaryMore;  // bonus from the manager's perk
    // In the same order as percentages, because both are filled in one loop.
    std::vector<Ref<ui::ProgressBar>> bars;
};

}
