/*
 * Declares the screens and popups of the settings as typed constants; the template argument is the
 * type of the subject that each is opened with.
 */
#pragma once

#include "base/core/Delegate.h"
#include "client/screens/Screen.h"

#include <optional>

namespace tolvex {

struct ProgressChoice;
/* The fixed underlying type allows this declaration without the enumerators; it must match the
   definition. */
enum class NameKind : std::int32_t;

namespace Screens {
inline constexpr Screen<> Settings_Settings{47};
inline constexpr Screen<std::optional<Delegate<bool>>> Settings_ChooseManagerName{48};
inline constexpr Screen<std::optional<Delegate<bool>>> Settings_Welcome{50};
inline constexpr Screen<ProgressChoice> ChooseProgressScreen{77};
}

namespace Popups {
inline constexpr Popup<NameKind> ChangeNamePopup{"ChangeNamePopup"};
inline constexpr Popup<> DeleteAccountPanel{"DeleteAccountPanel"};
inline constexpr Popup<std::optional<bool>> SettingsAccountPanel{"SettingsAccountPanel"};
inline constexpr Popup<> WorldChoosePopup{"WorldChoosePopup"};
}

}
