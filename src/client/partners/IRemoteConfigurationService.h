#pragma once

#include "base/core/Event.h"

#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

// Settings that the makers of the game give to groups of devices.
class IRemoteConfigurationService {
public:
    virtual ~IRemoteConfigurationService() = default;

    Event<> OnConfigurationReceived;
    Event<> OnConfigurationUpdated; // at the same moment, for those who read what others made of it
    Event<> OnConfigurationFetchingError;

    virtual bool IsConfigurationFetched() const = 0;
    virtual void FetchRemoteConfig() = 0;

    // Empty before the configuration is there.
    virtual std::string GetValue(const std::string& key) const = 0;
    virtual std::vector<std::string> GetAllKeys(std::string_view prefix) const = 0;
};

}
