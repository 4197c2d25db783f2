/*
 * Gives names to the status codes of HTTP answers, so that logs and callers needn't work with bare
 * numbers. The service casts the number it receives straight to this type, without looking it up
 * first.
 */
#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

/* Each name ends in its own number, and the two must agree, because the cast relies on the value
   while a log shows the name. The list has gaps, such as 306, so a received status may match no
   entry, and a switch over this type needs a default. Besides the standard codes it holds some
   that only certain servers use, such as 444 and 499. */
ENUMERATION(HttpStatusCode, std::int32_t, Continue_100 = 100, SwitchingProtocols_101 = 101, ProcessingWebDAV_102 = 102,
            OK_200 = 200, Created_201 = 201, Accepted_202 = 202, NonAuthoritativeInformation_203 = 203,
            NoContent_204 = 204, ResetContent_205 = 205, PartialContent_206 = 206, MultiStatusWebDAV_207 = 207,
            AlreadyReportedWebDAV_208 = 208, IMUsed_226 = 226, MultipleChoices_300 = 300, MovedPermanently_301 = 301,
            Found_302 = 302, SeeOther_303 = 303, NotModified_304 = 304, UseProxy_305 = 305, TemporaryRedirect_307 = 307,
            PermanentRedirect_308 = 308, BadRequest_400 = 400, Unauthorized_401 = 401, PaymentRequired_402 = 402,
            Forbidden_403 = 403, NotFound_404 = 404, MethodNotAllowed_405 = 405, NotAcceptable_406 = 406,
            ProxyAuthenticationRequired_407 = 407, RequestTimeout_408 = 408, Conflict_409 = 409, Gone_410 = 410,
            LengthRequired_411 = 411, PreconditionFailed_412 = 412, RequestEntityTooLarge_413 = 413,
            RequestURITooLong_414 = 414, UnsupportedMediaType_415 = 415, RequestedRangeNotSatisfiable_416 = 416,
            ExpectationFailed_417 = 417, ImATeapot_418 = 418, EnhanceYourCalmTwitter_420 = 420,
            UnprocessableEntityWebDAV_422 = 422, LockedWebDAV_423 = 423, FailedDependencyWebDAV_424 = 424,
            ReservedforWebDAV_425 = 425, UpgradeRequired_426 = 426, PreconditionRequired_428 = 428,
            TooManyRequests_429 = 429, RequestHeaderFieldsTooLarge_431 = 431, NoResponseNginx_444 = 444,
            RetryWithMicrosoft_449 = 449, BlockedbyWindowsParentalControlsMicrosoft_450 = 450,
            UnavailableForLegalReasons_451 = 451, ClientClosedRequestNginx_499 = 499, InternalServerError_500 = 500,
            NotImplemented_501 = 501, BadGateway_502 = 502, ServiceUnavailable_503 = 503, GatewayTimeout_504 = 504,
            HTTPVersionNotSupported_505 = 505, VariantAlsoNegotiates_506 = 506, InsufficientStorageWebDAV_507 = 507,
            LoopDetectedWebDAV_508 = 508, BandwidthLimitExceededApache_509 = 509, NotExtended_510 = 510,
            NetworkAuthenticationRequired_511 = 511, NetworkReadTimeoutError_598 = 598);

}
