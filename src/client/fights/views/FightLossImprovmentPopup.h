#pragma once

#include "client/fighters/FighterInfo.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

namespace ui {
class Label;
}

// What a young fighter can do after a defeat. Each way leads out of the arena.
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
