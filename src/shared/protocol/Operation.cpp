#include "shared/protocol/Operation.h"

#include <algorithm>
#include <stdexcept>

namespace tolvex {

namespace {

std::vector<const BaseOperation*>& Registry() {
    static std::vector<const BaseOperation*> operations;
    return operations;
}

}

BaseOperation::BaseOperation(ExtendedOperationCode code, CustomErrorCode errorCode, bool isEncrypted,
                             Record requestType, Record responseType)
    : code(code), errorCode(errorCode), isEncrypted(isEncrypted), requestType(requestType), responseType(responseType) {
    if (Find(code)) throw std::logic_error("The operation " + CodeName() + " is declared twice.");
    Registry().push_back(this);
}

const BaseOperation* BaseOperation::Find(ExtendedOperationCode wanted) {
    const auto found = std::ranges::find(Registry(), wanted, &BaseOperation::Code);
    return found == Registry().end() ? nullptr : *found;
}

const std::vector<const BaseOperation*>& BaseOperation::All() {
    return Registry();
}

}
