/*
 * Typed handles for the gym's screens and popups. The template argument is the type of the value
 * passed on opening; an empty list means that none is passed.
 */
#pragma once

#include "client/screens/Screen.h"

#include <cstdint>
#include <memory>
#include <optional>
#include <vector>

namespace tolvex {

/* Used only as template arguments here, so declarations are enough. */
struct GymProgress;
struct NewGym;
class Trainer;
enum class TrainerType : std::int32_t;

namespace Screens {
inline constexpr Screen<> Shop_IndexFirst{51};
inline constexpr Screen<std::uint8_t> Shop_Item_FacilityInfo{55};
inline constexpr Screen<std::shared_ptr<Trainer>> Shop_Item_StaffInfo{56};
inline constexpr Screen<std::optional<TrainerType>> Shop_Trainers{58};
inline constexpr Screen<> Shop_Gyms{62};
}

namespace Popups {
inline constexpr Popup<NewGym> GymProgressInfo{"GymProgressInfo"};
inline constexpr Popup<GymProgress> GymUnlockProgressPopup{"GymUnlockProgressPopup"};
inline constexpr Popup<std::vector<std::uint8_t>> GymsUnlockedPopup{"GymsUnlockedPopup"};
}

}
