#pragma once

#include "client/link/INetworkService.h"
#include "client/link/OperationErrorHandler.h"

namespace tolvex {

// The base of the classes that ask the server for a feature.
class OperationsHandler : public Trackable {
protected:
    // First the caller hears of the failure, then the player.
    FailCallback Fail(const Delegate<>& onFail) {
        return {this, [onFail](std::int16_t errorCode) {
                    onFail();
                    OperationErrorHandler::SimpleMessageShowPopup(errorCode);
                }};
    }
};

}
