#pragma once

#include "client/startup/ICredential.h"

namespace tolvex {

// A guest account from the time before device IDs.
class GuestCredential : public ICredential {
public:
    tolvex::LoginInfoKind LoginInfoKind() const override { return tolvex::LoginInfoKind::Guest; }
    std::string Token() const override;
    std::string LoginId() const override { return "User"; }
    AuthData Auth() const override;
};

}
