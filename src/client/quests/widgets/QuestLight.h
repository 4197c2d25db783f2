#pragma once

#include "base/engine/Component.h"
#include "shared/enums/QuestAction.h"

#include <vector>

namespace tolvex {

class TutorialHighlight;

// Highlights its widget, if it is enabled, while the player follows a quest with one of these actions:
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
