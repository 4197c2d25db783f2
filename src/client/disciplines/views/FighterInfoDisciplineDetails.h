#pragma once

#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/player/UserDisciplines.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// The effects of the cards that a fighter uses. A single one is shown with its picture.
class FighterInfoDisciplineDetails : public PopupOf<UserDisciplines::Cards> {
public:
    void Refresh() override;

    DESCRIBED(FighterInfoDisciplineDetails)

private:
    Ref<SceneObject> display;
    std::vector<Ref<DisciplineDetails>> cards;
};

}
