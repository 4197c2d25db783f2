#include "client/partners/ads/SurveyLibrary.h"

#include "client/partners/PartnerLink.h"
#include "client/partners/ads/Screens.h"
#include "client/screens/PopupSystem.h"

namespace tolvex {

void SurveyLibrary::HaveSurveys(const Delegate<bool>& done) {
    PartnerLink::AskAsPlayer<SurveyAnswer>("Surveys/Open", SurveyRequest(),
                                           {this, [this, done](const SurveyAnswer* answer) {
                                                questions = answer ? answer->Questions : decltype(questions)();
                                                done(!questions.empty());
                                            }});
}

// A player who leaves early keeps the answers given so far.
void SurveyLibrary::ShowSurvey() {
    given.clear();
    const SurveyToAsk survey{questions, {this, [this](const std::vector<std::int32_t>& answers) { given = answers; }}};
    const Delegate<> closed(this, [this] { Finish(given); });
    if (!PopupSystem::Instance().Show(Popups::SurveyWindow, survey, closed))
        onSurveyCompleted({{}, "The window cannot be shown"});
}

void SurveyLibrary::Finish(const std::vector<std::int32_t>& answers) {
    if (answers.empty()) return onSurveyCompleted({{}, "Nothing was answered"});
    PartnerLink::AskAsPlayer<SurveyAnswer>("Surveys/Finish", SurveyRequest{answers},
                                           {this, [this](const SurveyAnswer* answer) {
                                                if (answer)
                                                    onSurveyCompleted({answer->Percentage, {}});
                                                else
                                                    onSurveyCompleted({{}, "The partner does not answer"});
                                            }});
}

}
