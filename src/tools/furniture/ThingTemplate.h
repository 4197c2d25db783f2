#pragma once

#include "tools/furniture/Machine.h"

#include <string>

namespace tolvex {

// The template of a thing in its first tier; `mesh` exchanges it for another one. Its children are the points at which
// people train, stand and sit.
std::string ThingTemplate(const std::string& name, const Machine& machine);
// Its twin whose parts move, for as long as somebody trains on it.
std::string MovingThingTemplate(const std::string& name, const Machine& machine);

}
