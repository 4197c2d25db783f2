/*
 * Answers the help desk interface as if there were none: the state queries return false, and
 * commands return without effect. Callers can check isActivated() before they offer help to the
 * player.
 */
#pragma once

#include "client/foundation/Service.h"
#include "client/partners/ICRMService.h"

namespace tolvex {

// Without a help desk: every request fails at once.
class CRMDisabledService : public ICRMService, public IServiceBase {
public:
    void Initialise() override {}
    void AuthenticateUser(std::int64_t, const std::string&) override {}
    void OpenHelpCenter(UserReportType, const ZendeskHelpCenterSettings&) override {}
    bool isActivated() const override { return false; }
    bool IsOpened() const override { return false; }
    bool IsInitialized() const override { return false; }
    // Calls back once, before returning, so that a caller waiting for the answer isn't left
    // hanging.
    void HasUnreadMessages(const Delegate<bool>& callback) override { callback(false); }
    void GetUserCRMTokenAndChatsData(const Delegate<bool>& callback) override { callback(false); }
    void ClearAllZendeskLocalData() override {}
    void InitializeCRMAssets() override {}
};

}
