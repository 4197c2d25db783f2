#pragma once

#include "base/core/Seconds.h"

namespace tolvex::RecruitHelper {

// In seconds; then others come.
inline constexpr std::int32_t recruitsStay = 5 * hour;

}
