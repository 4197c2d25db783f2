#pragma once

#include "client/startup/ICredential.h"

namespace tolvex {

// The player confirms their e-mail address with a code sent to it. After that a token identifies them until the logout.
class EmailCredential : public ICredential {
public:
    tolvex::LoginInfoKind LoginInfoKind() const override { return tolvex::LoginInfoKind::Email; }
    bool IsLoggedIn() const override;
    void Login(Completion<bool> onLogin) override;
    void Logout() override;
    void RegenerateToken(Completion<bool> onGetToken) override;

    std::string Token() const override;
    std::string LoginId() const override;
    AuthData Auth() const override;

private:
    struct SignIn;
    static void SetIdentity(const std::string& address, const std::string& token);
};

}
