/*
 * Fills the widgets in the order of the subject's cards and switches off those left over, so fewer
 * cards than widgets leave no stale entries.
 */
#include "client/disciplines/views/FighterInfoDisciplineDetails.h"

namespace tolvex {

DESCRIBE(FighterInfoDisciplineDetails, PopupPanel) {
    FIELDS(display, cards);
}

void FighterInfoDisciplineDetails::Refresh() {
    display->SetActive(Subject().size() == 1);
    for (std::size_t i = 0; i < cards.size(); ++i) {
        cards[i]->Object().SetActive(i < Subject().size());
        if (i < Subject().size()) cards[i]->Init(*Subject()[i]);
    }
}

}
