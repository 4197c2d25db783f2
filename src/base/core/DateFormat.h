#pragma once

#include "base/core/Culture.h"

#include <string>
#include <string_view>

namespace tolvex {

// `format` is one of those that FormatOne lists.
std::string FormatMoment(const Culture& culture, const DateTime& moment, std::string_view format);
std::string FormatSpan(const Culture& culture, const TimeSpan& span, std::string_view format);

}
