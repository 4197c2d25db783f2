#pragma once

#include "client/startup/ICredential.h"

namespace tolvex {

// A guest from before devices had an identity of their own.
class GuestCredential : public ICredential {
public:
    tolvex::LoginInfoKind LoginInfoKind() const override { return tolvex::LoginInfoKind::Guest; }
    std::string Token() const override;
    std::string LoginId() const override { return "User"; }
    AuthData Auth() const override;
};

}
