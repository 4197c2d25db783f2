#include "client/disciplines/views/FighterInfoDisciplineDetails.h"

namespace tolvex {

DESCRIBE(FighterInfoDisciplineDetails, PopupPanel) {
    FIELDS(disciplineInfoItem);
}

}
