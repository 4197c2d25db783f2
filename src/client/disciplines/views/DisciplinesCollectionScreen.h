/*
 * Declares the screen that lists the player's cards and offers actions for the selected one. The
 * base class supplies the grid and the selection and reports changes through the protected
 * overrides, which refresh the info section. The button handlers name a popup section and leave
 * the checks to Work.
 */
#pragma once

#include "base/ui/Button.h"
#include "client/disciplines/views/BaseDisciplineGridScreen.h"
#include "client/disciplines/views/DisciplineLesson.h"
#include "client/disciplines/views/DisciplinesCollectionPopup.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

// All cards of the player, and the actions for the selected one. Can open with a given card.
class DisciplinesCollectionScreen : public BaseDisciplineGridScreen {
public:
    // Only stores the card. RefreshScreen selects it after the grid has its data.
    void SetSubject(const tolvex::Subject& subject) override { firstCard = subject.As<std::optional<std::int64_t>>(); }
    void ReturnTo() override;
    void RefreshScreen() override;
    void Shown() override;
    void Hidden() override;
    void Destroyed() override;
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;

    // The section is a request: Work replaces it by RerollKeep for a card with a pending choice
    // and does nothing without a selection.
    void OnUpgradeClicked() { Work(DisciplinesCollectionPopupRightSectionType::Upgrade); }
    void OnBoostClicked() { Work(DisciplinesCollectionPopupRightSectionType::BoostStat); }
    void OnRerollClicked() { Work(DisciplinesCollectionPopupRightSectionType::Reroll); }
    void OnRecycleClicked() { Work(DisciplinesCollectionPopupRightSectionType::Recycle); }
    void OnToggleLock();
    void OnGetMoreCards();
    void OnMassRecyclePopup();

    DESCRIBED(DisciplinesCollectionScreen)

protected:
    void OnGridItemSelection(const DisciplinePointer& card) override;
    void HandleSelectionLost() override { UpdateInfoSection(); }
    void HandleCardsChanged() override { UpdateInfoSection(); }

private:
    void UpdateInfoSection();
    void ShutOtherWays();
    bool IsSentTo(QuestAction action) const;
    void ShowLesson();
    void Work(DisciplinesCollectionPopupRightSectionType section);

    // Holds a value only from SetSubject until the next RefreshScreen.
    std::optional<std::int64_t> firstCard;
    DisciplineLesson lesson;
    Ref<MultiCurrencyDisplay> currencies;
    Ref<SceneObject> filters;
    Ref<ui::Button> more;
    Ref<ui::Button> many;
    Ref<SceneObject> cardInfo;
    Ref<SceneObject> noCardSelected;
    Ref<DisciplineDetails> details;
    Ref<ui::Widget> grid;
    Ref<ui::Button> recycle;
    Ref<ui::Button> upgrade;
    // Takes the place of upgrade for a legendary card at its maximum level.
    Ref<ui::Button> boost;
    Ref<ui::Button> reroll;
    // What the card still needs for a reroll; empty at the maximum level.
    Ref<ui::Label> levelNote;
    Ref<ui::Button> protect;
    Ref<ui::Label> lockText;
};

}
