/*
 * Registers the Ascension requests and responses with empty descriptions, because they add no
 * members to their base types; a member added to a struct also needs a code here.
 */
#include "shared/messages/Ascension.h"

namespace tolvex {

DESCRIBE(StartAscensionRunRequest, BaseRequest) {}

DESCRIBE(StartAscensionRunResponse, BaseResponse) {}

DESCRIBE(GetAscensionRunRequest, BaseRequest) {}

DESCRIBE(GetAscensionRunResponse, BaseResponse) {}

DESCRIBE(AbandonAscensionRunRequest, BaseRequest) {}

DESCRIBE(AbandonAscensionRunResponse, BaseResponse) {}

DESCRIBE(ClaimAscensionRunRewardRequest, BaseRequest) {}

DESCRIBE(ClaimAscensionRunRewardResponse, BaseResponse) {}

DESCRIBE(ClaimArenaFighterPackageRequest, BaseRequest) {}

DESCRIBE(ClaimArenaFighterPackageResponse, BaseResponse) {}

}
