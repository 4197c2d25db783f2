#pragma once

#include "client/startup/ICredential.h"

namespace tolvex {

// The player shows that an e-mail address is his by typing a code that was sent there. From then on a token stands for
// that, until he logs out.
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
