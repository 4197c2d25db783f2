#pragma once

#include "base/core/Event.h"

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Remote settings for groups of devices.
class IRemoteConfigurationService {
public:
    virtual ~IRemoteConfigurationService() = default;

    Event<> OnConfigurationUpdated;

    virtual bool IsConfigurationFetched() const = 0;
    virtual void FetchRemoteConfig() = 0;

    // Empty until the configuration has arrived.
    virtual std::string GetValue(const std::string& key) const = 0;
    virtual std::vector<std::string> GetAllKeys(std::string_view prefix) const = 0;
};

}
