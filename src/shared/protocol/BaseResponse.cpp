#include "shared/protocol/BaseResponse.h"

#include "shared/enums/CustomParameterCode.h"

namespace tolvex {

DESCRIBE(BaseResponse) {
    MEMBER(static_cast<int>(CustomParameterCode::RealOperationCode), RealOperationCode);
}

}
