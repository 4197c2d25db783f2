/*
 * Shows the candidates as a row of cards and starts the signing of the centred one. RefreshScreen
 * asks the service for the list, and ShowCandidates turns it into cards; the refresh popup
 * delivers its list to the same method. The cards in shown keep the order of the candidates, so
 * the centred index of cards also serves as the index into shown.
 */
#include "client/recruiting/views/Recruit.h"

#include "client/appearance/Screens.h"
#include "client/device/audio/AudioManager.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/Gym.h"
#include "client/recruiting/Screens.h"
#include "client/recruiting/views/RefreshRecruitPopup.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(Recruit, VekScreen) {
    FIELDS(card, cards, recruitBtn, refreshButton, waitForNewRecruits);
    HANDLERS(BeginRecruitFlow, RefreshQueueClicked);
}

void Recruit::Open() {
    // Subscribed before the base Open, so that a card centred during that call is handled too.
    cards->onCenter += {this, &Recruit::ObjectCentered};
    VekScreen::Open();
    UpdateButtons();
}

void Recruit::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Roster::Recruit, Balance::IsShown);
    Gym& gym = *Gym::Current();
    // Removed first, so that repeated refreshes leave a single subscription for Hidden to undo.
    gym.OnFighterUpdated -= {this, &Recruit::HandleRosterChanged};
    gym.OnFighterUpdated += {this, &Recruit::HandleRosterChanged};
    // The body doesn't touch cover: capturing it makes it live as long as the callback.
    const auto loaded = [this, cover = PopupSystem::Instance().CoverWithLoading()](const auto& candidates) {
        ShowCandidates(candidates);
    };
    Service::Get<IRecruitableFighterService>().GetRecuitableFighters({this, loaded});
}

void Recruit::Hidden() {
    if (Gym* const gym = Gym::Current()) gym->OnFighterUpdated -= {this, &Recruit::HandleRosterChanged};
    VekScreen::Hidden();
}

void Recruit::ShowCandidates(const IRecruitableFighterService::Candidates& candidates) {
    const auto isShown = [](const auto& one, const RecruitableFighter& candidate) {
        return one->Fighter().Id == candidate.Id;
    };
    // The same ids in the same order leave the cards, and with them the live figure, as they are.
    // An empty screen goes on even if the new list is empty too, so that the notice about waiting
    // gets switched on.
    if (!shown.empty() && std::ranges::equal(shown, candidates, isShown)) return;
    constexpr int first = 3;
    // Read before the old cards go. A centred card keeps its position, so 5 stays 5; without one,
    // the fourth card (index 3) is centred.
    const int middle = cards->Centered() < 0 ? first : cards->Centered();
    // Must come before clear(), after which shown no longer leads to the old cards.
    for (const auto& old : shown)
        old->Object().Destroy();
    shown.clear();
    for (const RecruitableFighter& candidate : candidates) {
        auto& made = *shown.emplace_back(card.Make(&cards->Object()));
        made.OnClicked += {this, &Recruit::OnFighterClick};
        made.UpdateData(candidate);
    }
    waitForNewRecruits->SetActive(shown.empty());
    refreshButton->SetActive(!IsOnboardingRunning());
    cards->CenterOn(middle, true);
    UpdateButtons();
}

RecruitableFighterInformationElement* Recruit::CurrentCard() const {
    const int index = cards->Centered();
    // The index can lie beyond the cards, such as 3 with only two candidates; callers then get
    // null, as they do when nothing is centred.
    return index >= 0 && index < std::ssize(shown) ? shown[static_cast<std::size_t>(index)].Get() : nullptr;
}

// Only one card shows a live figure, to keep the frame rate high.
void Recruit::ObjectCentered(int index) {
    RecruitableFighterInformationElement* const now = index < 0 ? nullptr : CurrentCard();
    // Centring the live card again changes nothing and plays no sound.
    if (now && now != alive.Get()) {
        if (alive) alive->SetCentered(false);
        now->SetCentered(true);
        AudioManager::Instance().PlaySound(UISound::Swipe);
        alive = now;
    }
    recruitBtn->SetInteractable(now && now->ShouldAllowThisWeightclass());
}

void Recruit::OnFighterClick(RecruitableFighterInformationElement& pressed) {
    // A press on another card only centres it; a press on the centred one does the same as the
    // recruit button.
    if (&pressed == CurrentCard()) return BeginRecruitFlow();
    const auto place = std::ranges::find_if(shown, [&](const auto& one) { return one.Get() == &pressed; });
    cards->CenterOn(static_cast<int>(place - shown.begin()));
}

void Recruit::HandleRosterChanged() {
    for (const auto& one : shown)
        one->RefreshOwnedInWeightclass();
    UpdateButtons();
}

void Recruit::UpdateButtons() {
    const auto* const current = CurrentCard();
    recruitBtn->SetInteractable(current && current->ShouldAllowThisWeightclass());
}

void Recruit::BeginRecruitFlow() {
    const auto* const current = CurrentCard();
    // Tested again here, because a press on the card arrives without passing the button and its
    // disabled state.
    if (!current || !current->ShouldAllowThisWeightclass()) return;
    if (Gym::Current()->IsRosterFull()) return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::roaster_full);
    // Passes on a copy, so that customizing the recruit doesn't change the fighter on the card.
    ScreensManager::Instance().Open(Screens::Recruit_CustomizationScreen,
                                    std::make_shared<RecruitableFighter>(current->Fighter()));
}

void Recruit::RefreshQueueClicked() {
    PopupSystem::Instance().Show(Popups::RefreshRecruitPopup, Delegate<const IRecruitableFighterService::Candidates&>(
                                                                  this, &Recruit::ShowCandidates));
}

}
