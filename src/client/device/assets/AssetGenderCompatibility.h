/*
 * Whom an asset fits; a value-initialized field means everyone.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(AssetGenderCompatibility, std::int32_t, All = 0, FemaleOnly = 1, MaleOnly = 2);

}
