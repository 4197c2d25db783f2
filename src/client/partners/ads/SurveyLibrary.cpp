/*
 * Fetches survey questions from the partner, has a window ask them and sends the answers back.
 * HaveSurveys must succeed before ShowSurvey, because it fills the questions that the window gets.
 * The outcome goes out through onSurveyCompleted, with either a percentage or an error.
 */
#include "client/partners/ads/SurveyLibrary.h"

#include "base/core/Texts.h"
#include "client/foundation/IFrameHookService.h"
#include "client/foundation/Service.h"
#include "client/partners/PartnerLink.h"
#include "client/partners/ads/EarnedReports.h"
#include "client/partners/ads/Screens.h"
#include "client/screens/PopupSystem.h"
#include "texts/Advertisements.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr const char* FinishPath = "Surveys/Finish";

bool CanBeAsked(const SurveyQuestion& question) {
    return question.Answers > 0 && Texts::Find("Survey/" + question.Name + "/Question");
}

}

void SurveyLibrary::HaveSurveys(const Delegate<bool>& done) {
    if (EarnedReports::IsWaiting(FinishPath)) return done(false); // the partner would ask the same again
    PartnerLink::AskAsPlayer<SurveyAnswer>("Surveys/Open", SurveyRequest(),
                                           {this, [this, done](const SurveyAnswer* answer) {
                                                questions = answer ? answer->Questions : decltype(questions)();
                                                // One question that can't be asked drops the whole
                                                // survey: the answers are sent as a bare list in the
                                                // order of the questions, so none can be left out.
                                                if (!std::ranges::all_of(questions, &CanBeAsked)) questions.clear();
                                                done(!questions.empty());
                                            }});
}

// A player who leaves early keeps the answers given so far.
void SurveyLibrary::ShowSurvey() {
    given.clear();
    // The window passes the whole list each time, so it replaces the former one. Leaving after 2
    // of 5 questions sends those 2 answers.
    const SurveyToAsk survey{questions, {this, [this](const std::vector<std::int32_t>& answers) { given = answers; }}};
    const Delegate<> closed(this, [this] { Finish(given); });
    if (!PopupSystem::Instance().Show(Popups::SurveyWindow, survey, closed))
        onSurveyCompleted({{}, "The window cannot be shown"});
}

// If the partner hears of the answers too late, the reward waits until the player's next login.
void SurveyLibrary::Finish(const std::vector<std::int32_t>& answers) {
    if (answers.empty()) return onSurveyCompleted({{}, "Nothing was answered"});
    const auto waiting = std::make_shared<PopupSystem::LoadingCover>(PopupSystem::Instance().CoverWithLoading());
    // The cover is shared by both callbacks and also tells whether the result is still open.
    // Whichever runs first takes it away and reports; the other finds null and does nothing, so a
    // late answer can't report a second time.
    const auto heard = [this, waiting](const SurveyAnswer& answer) {
        if (std::exchange(*waiting, nullptr)) onSurveyCompleted({answer.Percentage, {}});
    };
    EarnedReports::Get().Send<SurveyAnswer>(FinishPath, SurveyRequest{answers}, {this, heard});
    const auto stopWaiting = [this, waiting] {
        if (!std::exchange(*waiting, nullptr)) return;
        onSurveyCompleted({{}, "The partner does not answer"});
        PopupSystem::Instance().ShowMessagePopup(ScriptLocalization::Screens_Popup::RewardComesLater);
    };
    Service::Get<IFrameHookService>().DelayInvoke(EarnedReports::LongestWait, {this, stopWaiting});
}

}
