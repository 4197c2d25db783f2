#pragma once

#include "base/ui/Label.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "shared/messages/Training.h"

#include <limits>

namespace tolvex {

// Over a machine in the gym while somebody trains on it: how long he still does, and then that his points wait to be
// collected. It goes by itself.
class TrainingElement : public Component {
public:
    // Over the hub, for all who train now.
    static void ShowAll();

    void Tapped();
    void Frame() override;

    DESCRIBED(TrainingElement)

private:
    void Init(const TrainingDTO& shown);
    void UpdateWidget();

    TrainingDTO training;
    double nextUpdate = std::numeric_limits<double>::infinity(); // it shows nothing yet

    Ref<ui::Sprite> skillIcon;
    Ref<SceneObject> running;
    Ref<ui::ProgressBar> timeProgressBar;
    Ref<ui::Label> leftTime;
    Ref<SceneObject> finished;
};

}
