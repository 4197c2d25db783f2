#pragma once

#include <cstdint>
#include <optional>
#include <type_traits>

namespace tolvex {

class EnumerationTable;

// A screen by its number. VekScreen_Type.cpp lists all numbers with their names, which Enumeration::Name returns.
enum class VekScreen_Type : std::int32_t;
const EnumerationTable& TableOf(VekScreen_Type);

// A screen and the type of its subject: a screen about nothing is a Screen<>. Each feature declares its own in
// Screens.h:
//   inline constexpr Screen<FighterVisit> Fighter_Information{36};
//   ScreensManager::Instance().Open(Screens::Fighter_Information, {.fighter = fighter});
template<class Subject = void>
struct Screen {
    VekScreen_Type type;

    explicit constexpr Screen(std::int32_t number) : type(static_cast<VekScreen_Type>(number)) {}
    constexpr operator VekScreen_Type() const { return type; }
};

// The same for a popup, which has its template's name.
//   PopupSystem::Instance().Show(Popups::CurrencyInfoPopup, CurrencyType::Cash);
template<class Subject = void>
struct Popup {
    const char* name;
};

// Whether a screen or popup can be opened without a subject.
template<class Subject>
inline constexpr bool MayLackSubject = std::is_void_v<Subject>;
template<class Subject>
inline constexpr bool MayLackSubject<std::optional<Subject>> = true;

namespace Screens {
inline constexpr Screen<> NotReady{0};
inline constexpr Screen<> Main{41};          // the hub, below all other screens
inline constexpr Screen<> NotDefined{10000}; // no screen
}

}
