#pragma once

#include "client/partners/ads/SurveyLibrary.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class BundleContentDisplay;
namespace ui {
class Button;
class Label;
class Toggle;
}

// Asks one question after the other. A player who leaves early keeps their answers.
class SurveyWindow : public PopupOf<SurveyToAsk> {
public:
    void Refresh() override;
    void Choose();
    void Next();
    void Skip();

    DESCRIBED(SurveyWindow)

private:
    void Ask();
    void GoOn(std::int32_t answer);

    std::vector<std::int32_t> given;
    Ref<ui::Label> progress;
    Ref<ui::Label> question;
    std::vector<Ref<ui::Toggle>> answers;
    Ref<ui::Button> next;
};

// Invites the player to a survey.
class GottaAskSurveyPopup : public PopupPanel {
public:
    void Refresh() override;
    void CloseOnBackButton() override;
    void ShowSurvey();

    DESCRIBED(GottaAskSurveyPopup)

private:
    Ref<BundleContentDisplay> possibleRewards;
};

}
