/*
 * Asks the questions of a survey one after another, and has a second popup that invites the player
 * to it. The list of given answers also marks the position: its size is the index of the question
 * being asked. Each answer or skip adds one entry and passes the whole list on, so closing the
 * window early loses nothing. After the last question the window closes itself.
 */
#include "client/partners/ads/views/SurveyWindow.h"

#include "base/core/Texts.h"
#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/Toggle.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/partners/IAdvertisingService.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/screens/PopupSystem.h"
#include "client/widgets/BundleContentDisplay.h"
#include "client/widgets/ButtonText.h"
#include "shared/data/Storage.h"
#include "shared/tables/MorviskRewardGSI.h"
#include "texts/Advertisements.h"
#include "texts/Errors.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(SurveyWindow, PopupPanel) {
    FIELDS(progress, question, answers, next);
    HANDLERS(Choose, Next, Skip);
}

DESCRIBE(GottaAskSurveyPopup, PopupPanel) {
    FIELDS(possibleRewards);
    HANDLERS(ShowSurvey);
}

void SurveyWindow::Refresh() {
    given.clear();
    Ask();
}

void SurveyWindow::Ask() {
    // Needs given to be shorter than the questions. Refresh therefore requires at least one
    // question, and GoOn closes the window instead of asking past the last one.
    const SurveyQuestion& asked = Subject().questions[given.size()];
    const std::string term = "Survey/" + asked.Name + "/";
    progress->SetText(Survey::Progress(std::to_string(given.size() + 1), std::to_string(Subject().questions.size())));
    question->SetText(Texts::Get(term + "Question"));
    for (std::size_t i = 0; i < answers.size(); ++i) {
        // The toggles are fixed and the questions vary: one with 3 answers shows the first 3
        // toggles and hides the others.
        answers[i]->Object().SetActive(i < static_cast<std::size_t>(asked.Answers));
        // Silent, so that clearing the old choice doesn't count as a choice by the player. The
        // next button is therefore switched off separately below.
        answers[i]->SetValueSilently(false);
        for (auto* const label : answers[i]->Object().GetComponentsInChildren<ui::Label>(Inactive::Include))
            label->SetText(Texts::Get(term + "Answer" + std::to_string(i + 1)));
    }
    const bool isLast = given.size() + 1 == Subject().questions.size();
    SetButtonText(*next, isLast ? Survey::Done : Survey::Next);
    next->SetInteractable(false);
}

void SurveyWindow::Choose() {
    // Looks at all toggles instead of the one just touched, so the button goes off again if none
    // is left on.
    next->SetInteractable(std::ranges::any_of(answers, [](const auto& answer) { return answer->Value(); }));
}

void SurveyWindow::Next() {
    const auto chosen = std::ranges::find_if(answers, [](const auto& answer) { return answer->Value(); });
    // Answers count from 1, because 0 stands for a skipped question: the third toggle gives 3.
    if (chosen != answers.end()) GoOn(static_cast<std::int32_t>(chosen - answers.begin()) + 1);
}

void SurveyWindow::Skip() {
    GoOn(0);
}

void SurveyWindow::GoOn(std::int32_t answer) {
    given.push_back(answer);
    Subject().answered(given);
    if (given.size() == Subject().questions.size()) return Hide();
    Ask();
}

void GottaAskSurveyPopup::Refresh() {
    VekAnalytics::SendEvent(Constant::AnalyticsEvent::SurveyPopupOpened, {});
    // Without the row the popup still opens, with no rewards on display.
    const auto row = Storage::GetGrid<MorviskRewardGSI>()->Get(1);
    possibleRewards->ShowContent({}, CurrencyDataCollection::Create(row ? row->Reward : ItemIdCounts()));
}

void GottaAskSurveyPopup::CloseOnBackButton() {
    // Sent only on this way out; ShowSurvey hides the popup without counting it as closed by the
    // player.
    VekAnalytics::SendEvent(Constant::AnalyticsEvent::SurveyPopupClosed, {});
    Hide();
}

// The questions replace this popup. If it is still open, there were no questions.
void GottaAskSurveyPopup::ShowSurvey() {
    const auto ended = [this](bool) {
        if (!IsActive()) return;
        Hide();
        PopupSystem::Instance().ShowMessagePopup(ErrorMessages::OperationNotAllowedInCurrentState);
    };
    Service::Get<IAdvertisingService>().ShowSurveyAd(VideoAd::GottaAskSurvey, {this, ended});
}

}
