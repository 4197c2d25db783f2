#pragma once

#include "base/engine/Component.h"
#include "shared/enums/QuestAction.h"

#include <vector>

namespace tolvex {

class TutorialHighlight;

// Frames its widget, as long as it can be pressed, while the player is on his way to do something of this kind:
//   also: { QuestLight: { actions: [RecruitFighter] } }
class QuestLight : public Component {
public:
    void Shown() override;
    void Hidden() override;
    void Frame() override;

    DESCRIBED(QuestLight)

private:
    void Refresh();

    std::vector<QuestAction> actions;
    Ref<TutorialHighlight> frame;
};

}
