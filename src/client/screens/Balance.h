#pragma once

namespace tolvex {

// Whether a screen or a question shows how much money the player has.
enum class Balance : bool { IsHidden, IsShown };

}
