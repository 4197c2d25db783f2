/*
 * Celebrates with a sound and a cheering fighter, names the current chapter, and clears the figure
 * again on hiding.
 */
#include "client/quests/views/OnboardingCompletedPopup.h"

#include "base/ui/Label.h"
#include "client/appearance/FighterFigure.h"
#include "client/device/audio/AudioManager.h"
#include "client/gym/Gym.h"
#include "client/quests/ManagerJourneyController.h"

namespace tolvex {

DESCRIBE(OnboardingCompletedPopup, PopupPanel) {
    FIELDS(figure, chapter);
}

void OnboardingCompletedPopup::Refresh() {
    AudioManager::Instance().PlaySound(UISound::FighterRecruited);
    // Without a gym the list is empty, and no fighter is set on the figure.
    const auto fighters = Gym::Current() ? Gym::Current()->OwnedFighters() : std::vector<FighterPointer>();
    if (!fighters.empty()) figure->Show(AppearanceData(*fighters.front()->fighterSimpleDTO()->Info));
    if (auto* const moves = figure->Moves()) moves->DisplayMoves({UI_Fighter_Moves::CHEER});
    const UserQuestPointer next = ManagerJourneyController::CurrentChapter();
    // The text is cleared if there is no current chapter, so no old name remains.
    chapter->SetText(next ? next->LocalizedName() : std::string());
}

void OnboardingCompletedPopup::Hide() {
    PopupPanel::Hide();
    figure->Show(nullptr);
}

}
