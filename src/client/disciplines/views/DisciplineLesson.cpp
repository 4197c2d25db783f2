#include "client/disciplines/views/DisciplineLesson.h"

#include "base/core/Texts.h"
#include "client/foundation/Service.h"
#include "client/hub/HubHooks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/ScreenElementsHelper.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

namespace {

constexpr auto cards = Unlocks::Disciplines;

std::string Line(int step) {
    return Texts::Get("Tutorial/Unlocks/Disciplines/Message_" + std::to_string(step));
}

FILL_HOOK(InviteToCards, [] {
    if (DisciplineLesson::Step() != 1) return false;
    DisciplineLesson::GoOn(1);
    const auto enter = [] { ScreensManager::Instance().Open(VekScreen_Type::Disciplines_GachaScreen); };
    Service::Get<IDialogueService>().Show({.text = Line(1),
                                           .position = DialogueData::GetPosition(DialoguePosition::Top),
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

void DisciplineLesson::GoOn(int fromStep) {
    FeaturesTutorialController::ProceedToNextStepOfUnlockTutorial(cards, fromStep);
}

void DisciplineLesson::End() {
    if (Step() != 0) FeaturesTutorialController::MarkFeatureTutorialAsSeen(cards);
}

void DisciplineLesson::Tell(int step, DialoguePosition place, ui::Widget* about, const Delegate<>& onRead) {
    Hide();
    TutorialHighlight* const made =
        about ? ScreenElementsHelper::GetWidgetHighlight(*about, 0, 0, true, HighlightColor::Blue) : nullptr;
    if (made) light = &made->Object();
    const bool waits = static_cast<bool>(onRead);
    Service::Get<IDialogueService>().Show({.text = Line(step),
                                           .position = DialogueData::GetPosition(place),
                                           .blockOtherActions = waits,
                                           .isConfirmBtnActive = waits,
                                           .canHideOnTap = waits},
                                          onRead);
}

void DisciplineLesson::Hide() {
    if (light) light->Destroy();
    if (Step() != 0) Service::Get<IDialogueService>().Hide();
}

}
