/*
 * Gives each card screen and popup a compile-time constant that ties its number or name to the
 * type of argument it is opened with. Code that opens one passes the constant to the screen or
 * popup manager, so a wrong argument type fails to compile.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

/* Declarations are enough here, because the constants use these types only as template arguments. */
struct DisciplineWork;
struct DrawnCards;
struct SelectedDiscipline;
class UserDiscipline;
/* The underlying type has to match the one in the enum's definition. */
enum class DisciplinesScrollsPopupType : std::int32_t;

namespace Screens {
inline constexpr Screen<> Disciplines_GachaScreen{121};
inline constexpr Screen<DrawnCards> Disciplines_DisciplinesUnlockScreen{122};
inline constexpr Screen<SelectedDiscipline> Disciplines_DisciplinesEquipScreen{123};
inline constexpr Screen<std::optional<std::int64_t>> Disciplines_DisciplinesCollectionScreen{124};
inline constexpr Screen<> Disciplines_DisciplineStoreScreen{145};
}

namespace Popups {
inline constexpr Popup<std::int64_t> CardDetailsPopup{"CardDetailsPopup"};
inline constexpr Popup<DisciplineWork> DisciplinesCollectionPopup{"DisciplinesCollectionPopup"};
inline constexpr Popup<DisciplinesScrollsPopupType> DisciplinesScrollsHelpPopup{"DisciplinesScrollsHelpPopup"};
inline constexpr Popup<std::vector<std::shared_ptr<UserDiscipline>>> FighterInfoDisciplineDetails{
    "FighterInfoDisciplineDetails"};
inline constexpr Popup<> MassRecyclePopup{"MassRecyclePopup"};
inline constexpr Popup<SelectedDiscipline> SelectedDisciplineInfoPopup{"SelectedDisciplineInfoPopup"};
}

}
