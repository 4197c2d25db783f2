#pragma once

#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// The effects of a card that a fighter uses.
class FighterInfoDisciplineDetails : public PopupOf<DisciplinePointer> {
public:
    void Refresh() override { disciplineInfoItem->Init(*Subject()); }

    DESCRIBED(FighterInfoDisciplineDetails)

private:
    Ref<DisciplineDetails> disciplineInfoItem;
};

}
