#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
}

// Ways to improve a low level fighter after a defeat. Each button leaves the arena.
class FightLossImprovmentPopup : public PopupOf<FighterPointer> {
public:
    void Refresh() override;

    void OpenTrainingScreen();
    void OpenMentalTrainingScreen();
    void OpenDisciplinesCollectionScreen();

    DESCRIBED(FightLossImprovmentPopup)

private:
    Ref<ui::Label> description;
    Ref<SceneObject> disciplineSection;
};

}
