#pragma once

#include "tools/furniture/Machine.h"

#include <string>

namespace tolvex {

// The template of an object in its first tier; `mesh` selects another tier. Its children are the points where people
// train, stand and sit.
std::string ThingTemplate(const std::string& name, const Machine& machine);
// The version with moving parts, used while somebody trains on it.
std::string MovingThingTemplate(const std::string& name, const Machine& machine);

}
