/*
 * Tells whether an asset entry is an engine resource or a web resource.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(AssetEntryLocation, std::int32_t, EngineResource = 0, WebResource = 1);

}
