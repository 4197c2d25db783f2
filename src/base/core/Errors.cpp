/*
 * Follows an error to its causes by rethrowing each stored exception pointer and catching it by
 * reference. The chain ends at an error without a cause, at a cause that isn't a std::exception,
 * or at the limit.
 */
#include "base/core/Errors.h"

namespace tolvex {

namespace {

const std::exception* CauseOf(const std::exception& error) {
    const auto* known = dynamic_cast<const Error*>(&error);
    if (!known || !known->Cause()) return nullptr;
    try {
        std::rethrow_exception(known->Cause());
    } catch (const std::exception& cause) {
        return &cause; // kept alive by the pointer in `error`
    } catch (...) {
        return nullptr;
    }
}

}

std::vector<const std::exception*> ExceptionExtensions::GetInnerExceptions(const std::exception& error, int limit) {
    std::vector<const std::exception*> chain{&error};
    while (static_cast<int>(chain.size()) < limit) {
        const std::exception* cause = CauseOf(*chain.back());
        if (!cause) break;
        chain.push_back(cause);
    }
    return chain;
}

}
