#pragma once

#include "client/disciplines/widgets/DisciplineDetails.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

// What a card does that somebody wears.
class FighterInfoDisciplineDetails : public PopupOf<DisciplinePointer> {
public:
    void Refresh() override { disciplineInfoItem->Init(*Subject()); }

    DESCRIBED(FighterInfoDisciplineDetails)

private:
    Ref<DisciplineDetails> disciplineInfoItem;
};

}
