#include "shared/protocol/BaseResponse.h"

#include "shared/enums/CustomParameterCode.h"

namespace tolvex {

DESCRIBE(BaseResponse) {
    d.Member(static_cast<int>(CustomParameterCode::RealOperationCode), "RealOperationCode",
             &BaseResponse::RealOperationCode);
}

}
