#include "shared/protocol/BaseRequest.h"

#include "shared/enums/CustomParameterCode.h"

namespace tolvex {

DESCRIBE(BaseRequest) {
    MEMBER(static_cast<int>(CustomParameterCode::RealOperationCode), RealOperationCode);
}

}
