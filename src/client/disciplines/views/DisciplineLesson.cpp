/*
 * Runs the card tutorial on top of the general feature tutorial, which holds the current step. The
 * hook gives the invitation at step 1 and leads to the gacha screen; after that, screens ask
 * Step() and use Tell() or Light() for their own steps. The step and the drawn card are shared by
 * all screens, while each DisciplineLesson object tracks only the highlight and dialogue it opened
 * itself.
 */
#include "client/disciplines/views/DisciplineLesson.h"

#include "base/core/Texts.h"
#include "client/disciplines/Screens.h"
#include "client/foundation/Service.h"
#include "client/hub/HubHooks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

namespace {

constexpr auto cards = Unlocks::Disciplines;

// Kept in the session, so that the screen that draws the card and the one that highlights it see
// the same id.
struct FirstCard : Trackable {
    std::int64_t id = 0;
};

std::string Line(int step) {
    return Texts::Get("Tutorial/Unlocks/Disciplines/Message_" + std::to_string(step));
}

FILL_HOOK(InviteToCards, [] {
    if (DisciplineLesson::Step() != 1) return false;
    // Completed before the dialogue opens, not when the player confirms it.
    DisciplineLesson::CompleteStep(1);
    const auto enter = [] { ScreensManager::Instance().Open(Screens::Disciplines_GachaScreen); };
    Service::Get<IDialogueService>().Show({.text = Line(1),
                                           .position = DialogueData::GetPosition(DialoguePosition::Top),
                                           .character = ManagerJourneyController::GetChapterCharacterToUnlock(cards),
                                           .blockOtherActions = true,
                                           .isConfirmBtnActive = true},
                                          {&ScreensManager::Instance(), enter});
    return true;
});

}

int DisciplineLesson::Step() {
    return FeaturesTutorialController::ShouldShowFeatureTutorial(cards)
               ? FeaturesTutorialController::GetStepCount(cards)
               : 0;
}

void DisciplineLesson::CompleteStep(int fromStep) {
    FeaturesTutorialController::ProceedToNextStepOfUnlockTutorial(cards, fromStep);
}

void DisciplineLesson::End() {
    // Step 1 is only the invitation, so at that point the tutorial has not begun and is left
    // alone.
    if (Step() > 1) FeaturesTutorialController::LeaveFeatureTutorial(cards);
}

std::int64_t DisciplineLesson::Card() {
    return Session::Get<FirstCard>().id;
}

void DisciplineLesson::SetCard(std::int64_t id) {
    Session::Get<FirstCard>().id = id;
}

void DisciplineLesson::Light(ui::Widget& about) {
    Hide();
    // There may be no highlight for the widget; then nothing is remembered.
    if (auto* const made = ScreenElementsHelper::GetWidgetHighlight(about)) light = &made->Object();
}

void DisciplineLesson::Tell(int step, DialoguePosition place, ui::Widget* about, const Delegate<>& onRead) {
    Hide();
    if (about) Light(*about);
    // Set after Light(), because that calls Hide(), which resets the flag.
    isTelling = true;
    // Without onRead the dialogue has no confirm button and leaves other controls usable: the
    // player goes on by doing what it says, and Hide() removes it.
    const bool waits = static_cast<bool>(onRead);
    Service::Get<IDialogueService>().Show({.text = Line(step),
                                           .position = DialogueData::GetPosition(place),
                                           .character = ManagerJourneyController::GetChapterCharacterToUnlock(cards),
                                           .blockOtherActions = waits,
                                           .isConfirmBtnActive = waits,
                                           .canHideOnTap = waits},
                                          onRead);
}

void DisciplineLesson::Hide() {
    if (light) light->Destroy();
    // The dialogue service is shared. The flag makes sure that an object closes only a dialogue it
    // opened, so a grid row that drops its highlight leaves another screen's text alone.
    if (std::exchange(isTelling, false)) Service::Get<IDialogueService>().Hide();
}

}
