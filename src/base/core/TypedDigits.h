#pragma once

#include <string>
#include <string_view>

namespace tolvex {

// The digits of a code that somebody has typed or pasted, as 0 to 9. Codes are often pasted with spaces, and Arabic, Thai
// or Japanese keyboards have digits of their own.
std::string TypedDigits(std::string_view text);

}
