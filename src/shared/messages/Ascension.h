/*
 * Declares request and response pairs for starting, reading, abandoning and claiming a run, and
 * for claiming a fighter package. None has members of its own, so the type itself tells one
 * message from another.
 */
#pragma once

#include "shared/protocol/BaseRequest.h"
#include "shared/protocol/BaseResponse.h"

namespace tolvex {

struct StartAscensionRunRequest : BaseRequest {
    DESCRIBED(StartAscensionRunRequest)
};

struct StartAscensionRunResponse : BaseResponse {
    DESCRIBED(StartAscensionRunResponse)
};

struct GetAscensionRunRequest : BaseRequest {
    DESCRIBED(GetAscensionRunRequest)
};

struct GetAscensionRunResponse : BaseResponse {
    DESCRIBED(GetAscensionRunResponse)
};

struct AbandonAscensionRunRequest : BaseRequest {
    DESCRIBED(AbandonAscensionRunRequest)
};

struct AbandonAscensionRunResponse : BaseResponse {
    DESCRIBED(AbandonAscensionRunResponse)
};

struct ClaimAscensionRunRewardRequest : BaseRequest {
    DESCRIBED(ClaimAscensionRunRewardRequest)
};

struct ClaimAscensionRunRewardResponse : BaseResponse {
    DESCRIBED(ClaimAscensionRunRewardResponse)
};

/* Carries no choice of package or fighter; whatever the request says beyond its type comes from
   BaseRequest. */
struct ClaimArenaFighterPackageRequest : BaseRequest {
    DESCRIBED(ClaimArenaFighterPackageRequest)
};

struct ClaimArenaFighterPackageResponse : BaseResponse {
    DESCRIBED(ClaimArenaFighterPackageResponse)
};

}
