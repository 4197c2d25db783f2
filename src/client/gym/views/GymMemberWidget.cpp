#include "client/gym/views/GymMemberWidget.h"

#include "base/core/Process.h"
#include "base/ui/Markup.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"
#include "client/training/TrainingController.h"
#include "client/widgets/GymFollower.h"

namespace tolvex {

namespace {

constexpr float OverHisHead = 2.05F;

struct ActiveWidget {
    Ref<GymMemberWidget> widget;
};

}

DESCRIBE(GymMemberWidget) {
    d.Base<Component>()
        .Field("itemName", &GymMemberWidget::itemName)
        .Handler("TryOpenTrainView", &GymMemberWidget::TryOpenTrainView)
        .Handler("TryOpenMentalTrainingView", &GymMemberWidget::TryOpenMentalTrainingView)
        .Handler("TryOpenEditView", &GymMemberWidget::TryOpenEditView);
}

void GymMemberWidget::Show(GymMember& member) {
    HideActiveWidget();
    VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    GymMemberWidget* const widget =
        screen ? TemplateOf<GymMemberWidget>("GUI/GymMemberWidget").Make(&screen->Object()) : nullptr;
    if (widget) widget->Init(member);
}

void GymMemberWidget::HideActiveWidget() {
    if (const Ref<GymMemberWidget> shown = Process::Get<ActiveWidget>().widget) shown->Disappear();
}

void GymMemberWidget::Init(GymMember& shown) {
    Process::Get<ActiveWidget>().widget = this;
    member = &shown;
    member->Freeze();
    itemName->SetText(ui::Markup::Escape(member->Object().Name()));
    Object().GetOrAddComponent<GymFollower>()->Follow(&member->Object(), {0, OverHisHead, 0});
    CallLater({this, &GymMemberWidget::Disappear}, VanishingTime);
}

void GymMemberWidget::Destroyed() {
    if (member) member->Unfreeze();
}

void GymMemberWidget::TryOpenTrainView() {
    const FighterPointer fighter = member ? member->FighterData() : nullptr;
    Disappear();
    if (fighter) TrainingController::OpenTrainingScreen(fighter->ID());
}

void GymMemberWidget::Open(VekScreen_Type screen) {
    const FighterPointer fighter = member ? member->FighterData() : nullptr;
    Disappear();
    if (fighter) ScreensManager::Instance().Open(screen, fighter);
}

}
