/*
 * Offers CRMDisabledService as a substitute implementation of ICRMService.
 */
#include "client/partners/CRMDisabledService.h"

#include "client/foundation/VekServiceRegistar.h"

namespace tolvex {

OFFER_SUBSTITUTE(ICRMService, CRMDisabledService);

}
