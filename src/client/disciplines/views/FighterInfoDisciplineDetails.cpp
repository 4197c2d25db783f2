#include "client/disciplines/views/FighterInfoDisciplineDetails.h"

namespace tolvex {

DESCRIBE(FighterInfoDisciplineDetails) {
    d.Base<PopupPanel>().Field("disciplineInfoItem", &FighterInfoDisciplineDetails::disciplineInfoItem);
}

}
