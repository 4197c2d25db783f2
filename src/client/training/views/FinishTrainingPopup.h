#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/screens/views/PopupPanel.h"
#include "shared/messages/Training.h"

#include <limits>

namespace tolvex {

// A running training, and ways to finish it sooner: credits or a video. Closes when the training has ended.
class FinishTrainingPopup : public PopupOf<TrainingDTO> {
public:
    void Refresh() override;
    void Frame() override;
    void OnFinishWithCredits();
    void OnFinishWithAds();

    DESCRIBED(FinishTrainingPopup)

private:
    void UpdateView();
    void HandleWatched(bool earned);

    double nextUpdate = std::numeric_limits<double>::infinity(); // nothing is shown yet

    Ref<SceneObject> fighterPortrait;
    Ref<ui::Sprite> skillIcon;
    Ref<ui::Label> skillName;
    Ref<ui::Label> fighterName;
    Ref<ui::Label> trainingsQueued;
    Ref<ui::ProgressBar> trainingProgressBar;
    Ref<ui::Label> timeRemaining;
    Ref<ui::Button> creditsButton;
    Ref<ui::Label> creditCost;
    Ref<ui::Button> adsButton;
    Ref<ui::Label> adDescription;
};

}
