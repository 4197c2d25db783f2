#pragma once

#include "client/disciplines/DisciplineWork.h"
#include "client/disciplines/views/DisciplineSections.h"
#include "client/disciplines/widgets/ChangedCardEffect.h"
#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// A card, and the actions for it. The sections send the requests themselves; callers only choose the section.
class DisciplinesCollectionPopup : public PopupOf<DisciplineWork> {
public:
    using Section = DisciplinesCollectionPopupRightSectionType;

    void Refresh() override;
    // Does nothing while the player has to choose.
    void Hide() override;
    void Shown() override;
    void Hidden() override;

    // Used by the sections.
    DisciplinePointer Card() const;
    // Closes the popup if the card has gone since, for example on another device.
    DisciplinePointer CardForAction();
    bool IsGladiator() const { return Subject().isGladiator; }
    void Open(Section section, std::int64_t cardId);
    void Leave() { PopupPanel::Hide(); }
    void ShowCard();
    std::int64_t SelectedStatID() const { return selectedStat; }
    void Strike(std::int64_t statId); // animates an improved stat
    void OfferGladiatorStats(std::vector<DisciplineStat> stats);
    const std::vector<DisciplineStat>& GladiatorStats() const { return gladiatorStats; }

    DESCRIBED(DisciplinesCollectionPopup)

private:
    void HandleStatPressed(std::int64_t statId);

    std::int64_t selectedStat = 0;
    std::vector<DisciplineStat> gladiatorStats;
    Ref<ui::Label> title;
    Ref<SceneObject> cross;
    Ref<DisciplineDetails> details;
    Ref<ChangedCardEffect> cardFace;
    Ref<MultiCurrencyDisplay> owned;              // the currencies that the section uses
    std::vector<Ref<DisciplineSection>> sections; // indexed by type
};

}
