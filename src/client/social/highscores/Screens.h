/*
 * Numbers the ranking screens from 10 to 13; the fighter ranking alone takes a subject, which may
 * be left out.
 */
#pragma once

#include "client/screens/Screen.h"

#include <memory>
#include <optional>

namespace tolvex {

class FighterInfo;

namespace Screens {
inline constexpr Screen<> Manager_HighScore_Index{10};
inline constexpr Screen<std::optional<std::shared_ptr<FighterInfo>>> Manager_HighScore_TopFighter{11};
inline constexpr Screen<> Manager_HighScore_TopGym{12};
inline constexpr Screen<> Manager_HighScore_TopManager{13};
}

}
