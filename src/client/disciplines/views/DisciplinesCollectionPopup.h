#pragma once

#include "client/disciplines/DisciplineWork.h"
#include "client/disciplines/views/DisciplineSections.h"
#include "client/disciplines/widgets/CardUnderHammer.h"
#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// A card, and beside it what can be made of it. The sections ask the server themselves; whoever opens it only says which one.
class DisciplinesCollectionPopup : public PopupOf<DisciplineWork> {
public:
    using Section = DisciplinesCollectionPopupRightSectionType;

    void Refresh() override;
    // Not while he has to choose.
    void Hide() override;
    void Shown() override;
    void Hidden() override;

    // For its sections.
    DisciplinePointer Card() const;
    bool IsGladiator() const { return Subject().isGladiator; }
    void Open(Section section, std::int64_t cardId);
    void Leave() { PopupPanel::Hide(); }
    void ShowCard();
    std::int64_t SelectedStatID() const { return selectedStat; }
    void Strike(std::int64_t statId); // it has become better in this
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
    Ref<CardUnderHammer> cardFace;
    Ref<MultiCurrencyDisplay> owned;              // of what the section asks or gives
    std::vector<Ref<DisciplineSection>> sections; // by their types
};

}
