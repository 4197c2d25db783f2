#pragma once

#include "client/startup/ICredential.h"

namespace tolvex {

// Plays as the account with an ID that a developer has entered.
class OverrideIdCredential : public ICredential {
public:
    tolvex::LoginInfoKind LoginInfoKind() const override;
    std::string Token() const override;
    std::string LoginId() const override { return Token(); }
    AuthData Auth() const override;
};

}
