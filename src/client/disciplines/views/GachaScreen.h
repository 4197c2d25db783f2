/*
 * Declares a bar that animates its own changes and the screen that uses two of them. The three
 * pull handlers differ only in the option they give to Pull, and the info handlers only in the
 * help they ask for. What a pull brings arrives in HandleDrawn.
 */
#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/TweenScale.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/views/DisciplineLesson.h"
#include "client/disciplines/widgets/DisciplineDrawButton.h"
#include "client/screens/views/VekScreen.h"
#include "client/widgets/MultiCurrencyDisplay.h"
#include "client/widgets/ProgressBarTweener.h"

namespace tolvex {

// The progress towards a gift. When the gift is reached, the bar fills up and starts again.
class DrawProgressBar : public Component {
public:
    // max may be 0, which counts as no progress. A call with a lower current than the last one
    // fills the bar first.
    void SetProgress(int current, int max);

    DESCRIBED(DrawProgressBar)

private:
    void BeginAnew(float part);

    Ref<ui::TweenScale> sign;
    Ref<ui::Label> progressLabel;
    Ref<ProgressBarTweener> bar;
    Ref<SceneObject> fullProgressFX;
    // Starts at 0, so a first value above 0 is animated as growth.
    int latestProgress = 0;
};

// Draws cards for scrolls.
class GachaScreen : public VekScreen {
public:
    void RefreshScreen() override;
    void Hidden() override;
    void Destroyed() override;
    const std::vector<QuestAction>& ActionsToTriggerChapterQuestBanner() const override;

    void OnPullDiscipline() { Pull(DisciplineDrawOption::DrawOneRandom()); }
    void OnPullDisciplinex10() { Pull(DisciplineDrawOption::DrawTenRandom()); }
    void OnPullLegendaryDiscipline() { Pull(DisciplineDrawOption::DrawOneLegendary()); }
    void OnCommonScrollsInfoClicked();
    void OnLegendaryScrollsInfoClicked();
    void OnLegendaryScrollProgressInfoClicked();
    void OnBoostTokenInfoClicked();

    DESCRIBED(GachaScreen)

private:
    void Pull(const DisciplineDrawOption& option);
    void HandleDrawn(const UserDisciplines::Cards& hand);
    // Also serves as the second callback of a pull.
    void UpdateView();
    void ShowLesson();

    // The option of the latest Pull, handed on with the cards by HandleDrawn.
    DisciplineDrawOption drawn;
    DisciplineLesson lesson;
    Ref<MultiCurrencyDisplay> currencies;
    Ref<DisciplineDrawButton> drawOne;
    Ref<DisciplineDrawButton> drawTen;
    Ref<DisciplineDrawButton> drawLegendary;
    Ref<ui::Button> cards; // opens the collection
    Ref<ui::Button> store;
    Ref<SceneObject> scrollProgress; // visible while this gift is available
    Ref<DrawProgressBar> legendaryScrollProgressBar;
    Ref<DrawProgressBar> boostTokenProgressBar;
};

}
