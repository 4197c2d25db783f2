#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// The kinds of bars, and the names of their templates.
ENUMERATION(VekNavigationPanel_Type, std::int32_t, None = 0, SubtitleChange = 1, TitleWithCross = 2,
            PageNavigationSubtitled = 3);

}
