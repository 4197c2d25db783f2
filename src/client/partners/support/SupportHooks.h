#pragma once

#include "base/core/Hooks.h"
#include "client/partners/ICRMService.h"

namespace tolvex {

// The report about the game that goes with a ticket.
HOOK(GetUserReport, device, std::string(UserReportType));

}
