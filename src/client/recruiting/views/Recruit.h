/*
 * Declares a screen whose state is a card template, a list of cards, one card held apart, and the
 * carousel and buttons around them. ShowCandidates has the same signature as the callback that
 * RefreshRecruitPopup takes as its subject, so a new batch can be delivered straight to it.
 */
#pragma once

#include "base/ui/Button.h"
#include "base/ui/Carousel.h"
#include "client/recruiting/IRecruitableFighterService.h"
#include "client/recruiting/views/RecruitableFighterInformationElement.h"
#include "client/screens/views/VekScreen.h"

namespace tolvex {

// Available recruits, side by side. The one in the middle can be signed.
class Recruit : public VekScreen {
public:
    void Open() override;
    void RefreshScreen() override;
    void Hidden() override;

    void BeginRecruitFlow();
    void RefreshQueueClicked();

    DESCRIBED(Recruit)

private:
    void ShowCandidates(const IRecruitableFighterService::Candidates& candidates);
    void ObjectCentered(int index);
    // Matches the card's OnClicked event, which passes the clicked card itself.
    void OnFighterClick(RecruitableFighterInformationElement& card);
    void HandleRosterChanged();
    void UpdateButtons();
    // The result is a pointer, so callers have to allow for null.
    RecruitableFighterInformationElement* CurrentCard() const;

    TemplateOf<RecruitableFighterInformationElement> card;
    std::vector<Ref<RecruitableFighterInformationElement>> shown;
    Ref<RecruitableFighterInformationElement> alive;
    Ref<ui::Carousel> cards;
    Ref<ui::Button> recruitBtn;
    Ref<SceneObject> refreshButton;
    Ref<SceneObject> waitForNewRecruits;
};

}
