/*
 * Offers AdvertisingDisabledService as a substitute implementation of IAdvertisingService.
 */
#include "client/partners/AdvertisingDisabledService.h"

#include "client/foundation/VekServiceRegistar.h"

namespace tolvex {

OFFER_SUBSTITUTE(IAdvertisingService, AdvertisingDisabledService);

}
