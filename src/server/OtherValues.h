#pragma once

#include "base/core/Json.h"

#include <string>

namespace tolvex::server {

// The static data with some values of its own, written as in its tables:
//
//   {"Configs": {"tvt_fight_duration": {"Value": "5"}}, "GameEvents": {"19": {"Duration": "40m"}}}
//
// Throws when there is no such table, row, column or value.
std::string WithOtherValues(const std::string& data, const Json& values);

}
