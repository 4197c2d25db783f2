/*
 * Prints entries of the game's log to the standard log stream while the service is enabled.
 * Initialise takes the switch from the developer settings, subscribes to the copied categories and
 * then replays the stored entries. Live and replayed entries both go through OutputLogEntry, so
 * the same filter and format apply to them.
 */
#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "client/device/diagnostics/IEngineLoggerService.h"
#include "client/foundation/DevTools.h"
#include "client/foundation/VekServiceRegistar.h"

#include <atomic>
#include <iostream>

namespace tolvex {

namespace {

// The program always prints errors by itself.
constexpr LogCategory copied[] = {LogCategory::Debug, LogCategory::Info, LogCategory::Warning};

std::string EditorForm(const LogEntry& entry) {
    const std::string group = Enumeration::Name(entry.logGroup);
    const bool hasTag = entry.logCategory < LogCategory::Error && !Text::IsBlank(group);
    std::string text = Format("{0}[{1}]:{2} {3}() - {4}", hasTag ? "#" + group + "#" : "", entry.fileName,
                              entry.lineNumber, entry.method, entry.message);
    if (!entry.stackTrace.empty()) text += "\nStacktrace:\n" + entry.stackTrace;
    return text;
}

class EngineLoggerService : public IEngineLoggerService, public IServiceBase, public Trackable {
public:
    void Initialise() override {
        SetEnabled(DevTools::CurrentSettings().deviceLoggingEnabled);
        LogHistoricalEntries();
    }
    bool Enabled() const override { return enabled; }
    void SetEnabled(bool value) override {
        enabled = value;
        for (const LogCategory category : copied) {
            // Removing the handler first keeps repeated calls with true from subscribing it twice,
            // which would print entries double.
            Log::Unsubscribe(category, {this, &EngineLoggerService::OutputLogEntry});
            if (enabled) Log::Subscribe(category, {this, &EngineLoggerService::OutputLogEntry});
        }
    }
    void LogHistoricalEntries() override {
        for (const LogEntryPointer& entry : Log::GetAllLogs())
            OutputLogEntry(*entry);
    }

private:
    bool IsWanted(LogCategory category) const {
        switch (category) {
        case LogCategory::Debug:
            return enableDebugOutput;
        case LogCategory::Info:
            return enableInfoOutput;
        case LogCategory::Warning:
            return enableWarningOutput;
        // The replay passes stored entries of other categories too, such as errors; they stop
        // here.
        default:
            return false;
        }
    }
    // Called on the thread that logs.
    void OutputLogEntry(const LogEntry& entry) {
        if (!enabled || !IsWanted(entry.logCategory)) return;
        // The line break is joined to the text first, so an entry reaches the stream in one
        // insertion even when several threads log.
        std::clog << (Application::Get().isEditor ? EditorForm(entry) : entry.ToString()) + "\n";
    }

    // Atomic because SetEnabled may change it while another thread is logging.
    std::atomic<bool> enabled = false;
};

}

OFFER_SERVICE(IEngineLoggerService, EngineLoggerService);

}
