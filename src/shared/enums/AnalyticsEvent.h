/*
 * Tells spending from income in analytics; a zeroed value reads as Spend.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(AnalyticsEvent, std::int32_t, Spend = 0, Income = 1);

}
