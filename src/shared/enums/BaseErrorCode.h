#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Return codes of the base protocol.
ENUMERATION(BaseErrorCode, std::int16_t, OperationDenied = -3, OperationInvalid = -2, InternalServerError = -1, Ok = 0,
            OkSecond = 1, InvalidAuthentication = 32767, GameIdAlreadyExists = 32766, GameFull = 32765,
            GameClosed = 32764, AlreadyMatched = 32763, ServerFull = 32762, UserBlocked = 32761, NoMatchFound = 32760,
            RedirectRepeat = 32759, GameIdNotExists = 32758, MaxCcuReached = 32757, InvalidRegion = 32756,
            CustomAuthenticationFailed = 32755, OperationFailed = 32725);

}
