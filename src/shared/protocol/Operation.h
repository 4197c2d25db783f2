#pragma once

#include "base/core/Describe.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/enums/ExtendedOperationCode.h"

#include <string>
#include <vector>

namespace tolvex {

// An operation that the game can request from its server.
class BaseOperation {
public:
    BaseOperation(const BaseOperation&) = delete;
    BaseOperation& operator=(const BaseOperation&) = delete;

    ExtendedOperationCode Code() const { return code; }
    // The last part of the request's path.
    std::string CodeName() const { return Enumeration::Name(code); }
    // The error code for failures without a more specific one.
    CustomErrorCode ErrorCode() const { return errorCode; }
    bool IsEncrypted() const { return isEncrypted; }
    const Description& RequestType() const { return requestType(); }
    const Description& ResponseType() const { return responseType(); }

    static const BaseOperation* Find(ExtendedOperationCode code);
    static const std::vector<const BaseOperation*>& All();

protected:
    using Record = const Description& (*)();

    BaseOperation(ExtendedOperationCode code, CustomErrorCode errorCode, bool isEncrypted, Record requestType,
                  Record responseType);

private:
    ExtendedOperationCode code;
    CustomErrorCode errorCode;
    bool isEncrypted;
    Record requestType;
    Record responseType;
};

struct EncryptedOperation {};
inline constexpr EncryptedOperation Encrypted;

template<class RequestRecord, class ResponseRecord>
class Operation : public BaseOperation {
public:
    using Request = RequestRecord;
    using Response = ResponseRecord;

    Operation(ExtendedOperationCode code, CustomErrorCode errorCode)
        : BaseOperation(code, errorCode, false, &Description::Of<Request>, &Description::Of<Response>) {}
    Operation(ExtendedOperationCode code, CustomErrorCode errorCode, EncryptedOperation)
        : BaseOperation(code, errorCode, true, &Description::Of<Request>, &Description::Of<Response>) {}
};

}
