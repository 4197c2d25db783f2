/*
 * Offers AnalyticsDisabledService as a substitute implementation of IAnalyticsService.
 */
#include "client/partners/AnalyticsDisabledService.h"

#include "client/foundation/VekServiceRegistar.h"

namespace tolvex {

OFFER_SUBSTITUTE(IAnalyticsService, AnalyticsDisabledService);

}
