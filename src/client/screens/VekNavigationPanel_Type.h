#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The types of bars, which are also their template names.
ENUMERATION(VekNavigationPanel_Type, std::int32_t, None = 0, SubtitleChange = 1, TitleWithCross = 2,
            PageNavigationSubtitled = 3);

}
