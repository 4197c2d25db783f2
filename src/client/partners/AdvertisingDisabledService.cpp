#include "client/partners/AdvertisingDisabledService.h"

#include "client/foundation/VekServiceRegistar.h"

namespace tolvex {

OFFER_DISABLED_SERVICE(IAdvertisingService, AdvertisingDisabledService);

}
