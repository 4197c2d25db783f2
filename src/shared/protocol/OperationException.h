#pragma once

#include "base/core/Errors.h"
#include "shared/enums/BaseErrorCode.h"
#include "shared/enums/CustomErrorCode.h"

#include <cstdint>
#include <optional>

namespace tolvex {

// Thrown when a game operation fails; contains the code for the caller.
class OperationException : public Error {
public:
    OperationException(const std::string& message, std::int16_t code) : Error(message), ErrorCode(code) {}
    OperationException(const std::string& message, CustomErrorCode code)
        : OperationException(message, static_cast<std::int16_t>(code)) {}
    OperationException(const std::string& message, BaseErrorCode code)
        : OperationException(message, static_cast<std::int16_t>(code)) {}

    std::optional<std::int16_t> ErrorCode;
    std::int64_t UserId = 0;
    std::int64_t FighterId = 0;
};

}
