#pragma once

namespace tolvex {

// Copies the game's log to the console, for developers.
class IEngineLoggerService {
public:
    virtual ~IEngineLoggerService() = default;

    virtual bool Enabled() const = 0;
    virtual void SetEnabled(bool value) = 0;

    bool enableDebugOutput = true;
    bool enableInfoOutput = true;
    bool enableWarningOutput = true;

    // Copies what was logged before this service listened.
    virtual void LogHistoricalEntries() = 0;
};

}
