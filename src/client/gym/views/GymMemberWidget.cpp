/*
 * Runs the panel that floats above a tapped fighter. Show closes an open panel and creates a new
 * one; Init records it as the active one, freezes the fighter and makes the panel follow them.
 * Disappear releases the fighter, plays the fade backwards and destroys the object. The button
 * handlers go through Leave, which closes the panel before another screen opens.
 */
#include "client/gym/views/GymMemberWidget.h"

#include "base/core/Process.h"
#include "base/ui/Markup.h"
#include "base/ui/TweenAlpha.h"
#include "client/appearance/Screens.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gym/views/GymSigns.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"
#include "client/training/MentalTrainingController.h"
#include "client/training/TrainingController.h"
#include "client/widgets/GymFollower.h"

#include <array>
#include <utility>

namespace tolvex {

namespace {

constexpr float AboveHead = 2.3F; // also the position of the ring

struct ActiveWidget {
    Ref<GymMemberWidget> widget;
};

}

DESCRIBE(GymMemberWidget, Component) {
    FIELDS(itemName, mentalTrainingBtn, editBtn, mindDot);
    HANDLERS(Disappear, TryOpenTrainView, TryOpenMentalTrainingView, TryOpenEditView);
}

void GymMemberWidget::Show(GymMember& member) {
    // Must come before Init: closing the old panel unfreezes its fighter, who may be the same one
    // that the new panel is about to freeze.
    HideActiveWidget();
    VekScreen* const screen = ScreensManager::Instance().CurrentScreen();
    GymMemberWidget* const widget =
        screen ? TemplateOf<GymMemberWidget>("GUI/GymMemberWidget").Make(&screen->Object()) : nullptr;
    if (widget) widget->Init(member);
}

GymMember* GymMemberWidget::ActiveMember() {
    const Ref<GymMemberWidget>& shown = Process::Get<ActiveWidget>().widget;
    // A panel that is fading out can still be recorded here, but its member is already null, so no
    // fighter counts as active.
    return shown ? shown->member.Get() : nullptr;
}

void GymMemberWidget::HideActiveWidget() {
    if (const Ref<GymMemberWidget> shown = Process::Get<ActiveWidget>().widget) shown->Disappear();
}

void GymMemberWidget::Init(GymMember& shown) {
    Process::Get<ActiveWidget>().widget = this;
    member = &shown;
    // Disappear undoes this, or Destroyed if the panel goes away without it.
    member->Freeze();
    itemName->SetText(ui::Markup::Escape(member->Object().Name()));
    auto* const follower = Object().GetOrAddComponent<GymFollower>();
    follower->staysWhole = true;
    if (const GymSigns* const signs = GymSigns::Current()) {
        follower->keepsFree = signs->Cards();
        if (signs->Purse()) follower->staysBelow = signs->Purse()->GetComponent<ui::Area>();
    }
    follower->Follow(&member->Object(), {0, AboveHead, 0});
    // Beginners only need one action here, without a time limit. Other buttons would be covered by the dialogue.
    for (const Ref<ui::Button>& later : {mentalTrainingBtn, editBtn})
        later->SetInteractable(!IsOnboardingRunning());
    if (IsOnboardingRunning())
        Service::Get<IDialogueService>().Hide();
    else
        CallLater({this, &GymMemberWidget::Disappear}, VanishingTime);
    const std::array ids{member->FighterData()->ID()};
    MentalTrainingController::RequestFighterAbilities(ids, {this, [this](bool) { RefreshMentalNotification(); }});
}

void GymMemberWidget::RefreshMentalNotification() {
    // The reply to the request in Init may arrive during the fade, when member is already null.
    mindDot->SetActive(member && MentalTrainingController::CheckNotification(*member->FighterData()));
}

void GymMemberWidget::Disappear() {
    // The timer, another tap and a button can all lead here; a second run would start the fade
    // again.
    if (std::exchange(isLeaving, true)) return;
    // Clearing member keeps Destroyed from unfreezing the fighter a second time. By then, a newer
    // panel may have frozen the same one.
    if (member) std::exchange(member, nullptr)->Unfreeze();
    auto* const fade = GetComponent<ui::TweenAlpha>();
    fade->PlayReverse();
    Object().DestroyAfter(fade->duration);
}

void GymMemberWidget::Destroyed() {
    // Reached with a member only if Disappear didn't run, for example when the parent screen is
    // destroyed first.
    if (member) member->Unfreeze();
}

FighterPointer GymMemberWidget::Leave() {
    // Read before Disappear clears it. A tap during the fade gets null, so the handlers below open
    // nothing.
    FighterPointer fighter = member ? member->FighterData() : nullptr;
    Disappear();
    return fighter;
}

void GymMemberWidget::TryOpenTrainView() {
    if (const FighterPointer fighter = Leave()) TrainingController::OpenTrainingScreen(fighter->ID());
}

void GymMemberWidget::TryOpenMentalTrainingView() {
    if (const FighterPointer fighter = Leave()) NavigationBundlesHelper::OpenMentalTraining(fighter);
}

void GymMemberWidget::TryOpenEditView() {
    if (const FighterPointer fighter = Leave())
        ScreensManager::Instance().Open(Screens::Recruit_CustomizationScreen, fighter);
}

}
