#include "client/foundation/VekServiceRegistar.h"
#include "client/partners/IRemoteConfigurationService.h"

namespace tolvex {

namespace {

// The desktop has no such service.
class FirebaseRemoteConfigurationService : public IRemoteConfigurationService, public IServiceBase {
public:
    void Initialise() override {}
    bool IsAvailable() const override { return false; }
    bool IsConfigurationFetched() const override { return false; }
    void FetchRemoteConfig() override { OnConfigurationFetchingError(); }
    std::string GetValue(const std::string&) const override { return {}; }
    std::vector<std::string> GetAllKeys(std::string_view) const override { return {}; }
};

}

OFFER_SERVICE(IRemoteConfigurationService, FirebaseRemoteConfigurationService);

}
