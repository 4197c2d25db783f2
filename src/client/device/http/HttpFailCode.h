/*
 * Names the reasons for which a request can fail.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

/* BadStatusCode is 0, so a zeroed value reads as one; HttpFailedResponse therefore sets its own
   default. A cancelled request reports Canceled if it was running and ClientCanceled if it was
   still waiting. */
ENUMERATION(HttpFailCode, std::int32_t, BadStatusCode = 0, Timeout = 1, DNSError = 2, NetworkError = 3,
            RedirectionLoop = 4, AmbiguousRedirect = 5, InternalError = 6, InvalidArguments = 7, Canceled = 8,
            ThreadCanceled = 9, ConnectFailure = 10, ReceiveFailure = 11, SendFailure = 12, PipelineFailure = 13,
            RequestCanceled = 14, ProtocolError = 15, ConnectionClosed = 16, TrustFailure = 17,
            SecureChannelFailure = 18, ServerProtocolViolation = 19, KeepAliveFailure = 20, Pending = 21,
            ProxyNameResolutionFailure = 22, UnknownError = 23, MessageLengthLimitExceeded = 24,
            CacheEntryNotFound = 25, RequestProhibitedByCachePolicy = 26, RequestProhibitedByProxy = 27,
            ClientCanceled = 28);

}
