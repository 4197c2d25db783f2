#pragma once

#include "base/core/DateTime.h"

// How preferences keep a moment: as the decimal text of 64 bits, with its kind in the two highest.
namespace tolvex::StoredDate {

std::string Write(DateTime moment);
// Nothing for a text that holds no moment.
std::optional<DateTime> Read(std::string_view text);

}
