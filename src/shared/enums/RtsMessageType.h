/*
 * Numbers the kinds of messages; a response directly follows its request, and 5 is unassigned.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

ENUMERATION(RtsMessageType, std::uint8_t, Init = 0, InitResponse = 1, Operation = 2, OperationResponse = 3, Event = 4,
            InternalOperationRequest = 6, InternalOperationResponse = 7, Message = 8, RawMessage = 9);

}
