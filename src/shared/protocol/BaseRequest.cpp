#include "shared/protocol/BaseRequest.h"

#include "shared/enums/CustomParameterCode.h"

namespace tolvex {

DESCRIBE(BaseRequest) {
    d.Member(static_cast<int>(CustomParameterCode::RealOperationCode), "RealOperationCode",
             &BaseRequest::RealOperationCode);
}

}
