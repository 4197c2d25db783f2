#include "shared/messages/Ascension.h"

namespace tolvex {

DESCRIBE(StartAscensionRunRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(StartAscensionRunResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(GetAscensionRunRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(GetAscensionRunResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(AbandonAscensionRunRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(AbandonAscensionRunResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ClaimAscensionRunRewardRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(ClaimAscensionRunRewardResponse) {
    d.Base<BaseResponse>();
}

DESCRIBE(ClaimArenaFighterPackageRequest) {
    d.Base<BaseRequest>();
}

DESCRIBE(ClaimArenaFighterPackageResponse) {
    d.Base<BaseResponse>();
}

}
