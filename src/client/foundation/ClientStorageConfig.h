#pragma once

#include "base/core/Describe.h"
#include "client/foundation/ClientConfigType.h"

#include <string>

namespace tolvex {

// Reads the client's settings from the current static data.
class ClientStorageConfig {
public:
    // Null when the setting or the static data is missing. Valid while that data is in use.
    static const std::string* GetConfigStringValue(ClientConfigType configType);

    // As a bool, number or text. A missing value or a wrong type is logged and gives the default.
    template<class T>
    static T GetConfigValue(ClientConfigType configType, T defaultValue = {}) {
        Read(configType, TypeOf<T>, &defaultValue);
        return defaultValue;
    }

private:
    // Leaves the value unchanged when the setting can't be read.
    static void Read(ClientConfigType configType, const Type& type, void* value);
};

}
