#pragma once

#include "base/core/Describe.h"
#include "client/foundation/ClientConfigType.h"

#include <string>

namespace tolvex {

// Reads the client's settings from the static data. They follow every new version of it.
class ClientStorageConfig {
public:
    // Null when the setting is absent or the static data has not arrived. Lasts as long as that data is in use.
    static const std::string* GetConfigStringValue(ClientConfigType configType);

    // As a bool, number or text. What is missing or of another type is logged, and reads as the default.
    template<class T>
    static T GetConfigValue(ClientConfigType configType, T defaultValue = {}) {
        Read(configType, TypeOf<T>, &defaultValue);
        return defaultValue;
    }

private:
    // Leaves the value as it is when it cannot be read.
    static void Read(ClientConfigType configType, const Type& type, void* value);
};

}
