/*
 * Draws cards for scrolls and shows how near the player is to the next gifts. A pull button leads
 * through Pull to the controller, which hands the cards to HandleDrawn, and that opens the unlock
 * screen; the other callback runs UpdateView. UpdateView rereads the progress and decides which
 * buttons the tutorial step leaves usable, so it has to run after a step is completed. A progress
 * bar remembers its latest value and picks its animation by comparing the new one with it.
 */
#include "client/disciplines/views/GachaScreen.h"

#include "base/ui/TweenAlpha.h"
#include "client/device/audio/AudioManager.h"
#include "client/disciplines/Screens.h"
#include "client/disciplines/views/DisciplinesScrollsHelpPopup.h"
#include "client/disciplines/views/DisciplinesUnlockScreen.h"
#include "client/foundation/Constant.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserData.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/tables/QuestGSI.h"
#include "texts/Common.h"
#include "texts/Hub.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(DrawProgressBar, Component) {
    FIELDS(sign, progressLabel, bar, fullProgressFX);
}
DESCRIBE(GachaScreen, VekScreen) {
    FIELDS(currencies, drawOne, drawTen, drawLegendary, cards, store, scrollProgress, legendaryScrollProgressBar,
           boostTokenProgressBar);
    HANDLERS(OnPullDiscipline, OnPullDisciplinex10, OnPullLegendaryDiscipline, OnCommonScrollsInfoClicked,
             OnLegendaryScrollsInfoClicked, OnLegendaryScrollProgressInfoClicked, OnBoostTokenInfoClicked);
}

namespace {

// Common scrolls count towards a legendary one.
UserQuestPointer ScrollQuest() {
    // The first matching row decides, and nullptr comes back when no row matches; UpdateView then
    // hides this progress.
    for (const auto& [key, row] : Storage::GetGrid<QuestGSI>()->Values())
        if (row->Action == QuestAction::UseXCommonKnowledgeScrolls && row->Type == QuestType::OneTime &&
            row->Series.empty())
            return UserController::UserQuests().GetUserQuest(key);
    return nullptr;
}

}

void DrawProgressBar::SetProgress(int current, int max) {
    using Formatter = GlobalizationServiceFormatter;
    progressLabel->SetText(
        Game_Common::Unit1OutOfUnit2(Formatter::NumberToString(current), Formatter::NumberToString(max)));
    // A max of 0 would divide by zero, so it counts as no progress. With 3 of 10, part is 0.3 and
    // the sign swells to 1 + 0.25 * 0.3 = 1.075; the clamp keeps it at 1.25 or less.
    const float part = max > 0 ? static_cast<float>(current) / static_cast<float>(max) : 0;
    const float beat = 1 + 0.25F * std::min(part, 1.F);
    sign->to = {beat, beat, 1};
    const int before = std::exchange(latestProgress, current);
    // A lower value than before is taken as a gift reached in between. From 8 to 3 of 10 the bar
    // first fills to 1, and then BeginAnew raises it from 0 to 0.3. An unchanged value is set
    // without animation, so a mere refresh doesn't replay the growth.
    if (current < before)
        bar->TweenToValue(1, 0.8F, {this, [this, part] { BeginAnew(part); }});
    else if (current > before)
        bar->TweenToValue(part, 1);
    else
        bar->InstantValue(part);
}

// Runs once the bar is full: the effect appears at once and fades while the bar starts from 0.
void DrawProgressBar::BeginAnew(float part) {
    AudioManager::Instance().PlaySound(UISound::ClaimReward);
    fullProgressFX->GetComponent<ui::Widget>()->SetAlpha(1);
    ui::TweenAlpha::Begin(*fullProgressFX, 0.8F, 0);
    bar->TweenToValue(0, part, 0.2F);
}

const std::vector<QuestAction>& GachaScreen::ActionsToTriggerChapterQuestBanner() const {
    // Static, because the caller gets a reference that must outlive this call.
    static const std::vector actions{QuestAction::UseXCommonKnowledgeScrolls, QuestAction::ReadXDisciplineScrolls};
    return actions;
}

// Opening this screen clears the notification about scrolls.
void GachaScreen::RefreshScreen() {
    ChangeCrossPanelTitle(Screens_Main_CityMap::DisciplineAcademy);
    // Written before the refresh is requested, so that the notification can be worked out from the
    // new value.
    UserPlayerPrefs::SetInt(Constant::PlayerPref::PlayerHasAnyDisciplineScrollRedDot, 0);
    NotificationManager::Instance().RequestRefreshNotification(NotificationTypes::AnyDisciplineScrollPoints);
    // Has to come before UpdateView and ShowLesson, which both read the current step.
    DisciplineLesson::CompleteStep(1);
    UpdateView();
    ShowLesson();
}

// The player uses the first scroll, and then looks at the new card.
void GachaScreen::ShowLesson() {
    const int step = DisciplineLesson::Step();
    if (step == 2)
        lesson.Tell(2, DialoguePosition::Left, drawOne->GetComponent<ui::Widget>());
    else if (step == 3)
        lesson.Tell(3, DialoguePosition::Top, cards->GetComponent<ui::Widget>());
}

void GachaScreen::Hidden() {
    // Only the hint goes; the lesson isn't ended before Destroyed, so ShowLesson can continue when
    // the screen is refreshed.
    lesson.Hide();
    VekScreen::Hidden();
}

// Leaving the screen ends the tutorial.
void GachaScreen::Destroyed() {
    DisciplineLesson::End();
    VekScreen::Destroyed();
}

void GachaScreen::UpdateView() {
    using enum CurrencyType;
    constexpr CurrencyType owned[] = {Credits, DisciplineCommonKnowledgeScrolls, DisciplineLegendaryKnowledgeScrolls,
                                      BoostToken};
    currencies->InitUserCurrencies(owned, {.tapForInfoPopup = true});
    // In step 2 only the single draw is left usable, in step 3 only the cards button; in other
    // steps the tutorial holds nothing back.
    const int lessonStep = DisciplineLesson::Step();
    const bool isTaught = lessonStep == 2 || lessonStep == 3; // allows only the current step
    drawOne->Setup(DisciplineDrawOption::DrawOneRandom(), lessonStep != 3);
    drawTen->Setup(DisciplineDrawOption::DrawTenRandom(), !isTaught);
    drawLegendary->Setup(DisciplineDrawOption::DrawOneLegendary(), !isTaught);
    cards->SetInteractable(lessonStep != 2);
    store->SetInteractable(!isTaught);
    const UserQuestPointer quest = ScrollQuest();
    scrollProgress->SetActive(quest != nullptr);
    if (quest) legendaryScrollProgressBar->SetProgress(quest->Progress, quest->ActionCount());
    boostTokenProgressBar->SetProgress(UserController::UserBonuses().LegendaryPullsCount,
                                       DisciplinesController::MaxLegendaryPulls());
}

void GachaScreen::Pull(const DisciplineDrawOption& option) {
    // HandleDrawn gets only the cards, so the option is kept here for the unlock screen.
    drawn = option;
    DisciplinesController::TryToPullDiscipline(option, {this, &GachaScreen::HandleDrawn},
                                               {this, &GachaScreen::UpdateView});
}

void GachaScreen::HandleDrawn(const UserDisciplines::Cards& hand) {
    DisciplineLesson::CompleteStep(2);
    // front() needs at least one card; with an empty hand no card is passed to the lesson.
    if (!hand.empty()) DisciplineLesson::SetCard(hand.front()->Id);
    ScreensManager::Instance().Open(Screens::Disciplines_DisciplinesUnlockScreen, DrawnCards{hand, drawn});
}

void GachaScreen::OnCommonScrollsInfoClicked() {
    PopupSystem::Instance().Show(Popups::DisciplinesScrollsHelpPopup, DisciplinesScrollsPopupType::KnowledgeScroll);
}

void GachaScreen::OnLegendaryScrollsInfoClicked() {
    PopupSystem::Instance().Show(Popups::DisciplinesScrollsHelpPopup, DisciplinesScrollsPopupType::LegendaryScroll);
}

void GachaScreen::OnLegendaryScrollProgressInfoClicked() {
    PopupSystem::Instance().Show(Popups::DisciplinesScrollsHelpPopup,
                                 DisciplinesScrollsPopupType::LegendaryScrollProgress);
}

void GachaScreen::OnBoostTokenInfoClicked() {
    PopupSystem::Instance().Show(Popups::DisciplinesScrollsHelpPopup, DisciplinesScrollsPopupType::BoostTokenProgress);
}

}
