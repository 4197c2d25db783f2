#pragma once

#include "base/core/Json.h"

#include <string>

namespace tolvex::server {

// Replaces some values of the static data, written as in its tables:
//
//   {"Configs": {"tvt_fight_duration": {"Value": "5"}}, "GameEvents": {"19": {"Duration": "40m"}}}
//
// Throws if a table, row or column doesn't exist or a value is invalid.
std::string WithOtherValues(const std::string& data, const Json& values);

}
