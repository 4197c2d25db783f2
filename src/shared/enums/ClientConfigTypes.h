/*
 * Numbers the client configuration entries from 1, so zero matches none; they cover update URLs,
 * sign-in, purchases and device settings.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(ClientConfigTypes, std::int32_t, android_update_url = 1, ios_update_url = 2, device_grading = 3,
            beta_iap_active = 4, android_signin_devicenames_disabled = 5, sandbox_check_enabled = 6,
            client_settings = 7);

}
