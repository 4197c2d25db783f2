#pragma once

#include "base/core/DateTime.h"

// The format of a time in preferences: a decimal 64-bit number whose two highest bits are its kind.
namespace tolvex::StoredDate {

std::string Write(DateTime moment);
// Nothing when the text is no valid time.
std::optional<DateTime> Read(std::string_view text);

}
