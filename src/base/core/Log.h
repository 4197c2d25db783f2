#pragma once

#include "base/core/DateTime.h"
#include "base/core/Enumeration.h"
#include "base/core/Event.h"

#include <exception>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace tolvex {

ENUMERATION(LogCategory, std::int32_t, Unknown = 0, Debug = 1, Info = 2, Warning = 3, Error = 4, Exception = 5);

ENUMERATION(LogGroup, std::int32_t, None = 0, Server = 1, Requests = 2, Responses = 3, Bundles = 4, Audio = 5,
            Plugins = 6, Login = 7, Scenes = 8, Assets = 9, Items = 10, Fights = 11, GameManager = 12, Gym = 13,
            Editor = 14, Ui = 15, Tutorial = 16, Navigation = 17, Globalization = 18, Tests = 19, Services = 20,
            HubMessage = 21, Authentication = 22, Time = 23, Storage = 24, Social = 25, Input = 26, Http = 27,
            Operations = 28, Advertising = 29, Tournaments = 30, FightClub = 31, Device = 32, Notifications = 33,
            IAPOffer = 34, Iap = 5000);

struct LogEntry {
    LogCategory logCategory = LogCategory::Unknown;
    LogGroup logGroup = LogGroup::None;
    std::string method;
    std::int32_t lineNumber = 0;
    std::string stackTrace;
    std::string exceptionType;
    std::string exceptionMessage;
    DateTime dateTimeUTC;
    std::string message;
    std::string fileName;

    // A line of the log, with the time since its start.
    std::string ToString(bool includeException = true, bool includeStacktrace = true) const;
};

using LogEntryPointer = std::shared_ptr<const LogEntry>;

// The program's log: the last 1,500 entries, and subscribers for each level. Thread-safe.
class Log {
public:
    // The source location is filled in automatically: pass only the message and the group.
    static LogEntryPointer d(std::string message, LogGroup group = LogGroup::None, const char* file = __builtin_FILE(),
                             const char* method = __builtin_FUNCTION(), int line = __builtin_LINE());
    static LogEntryPointer i(std::string message, LogGroup group = LogGroup::None, const char* file = __builtin_FILE(),
                             const char* method = __builtin_FUNCTION(), int line = __builtin_LINE());
    static LogEntryPointer w(std::string message, LogGroup group = LogGroup::None, const char* file = __builtin_FILE(),
                             const char* method = __builtin_FUNCTION(), int line = __builtin_LINE());
    static LogEntryPointer e(std::string message, LogGroup group = LogGroup::None, const char* file = __builtin_FILE(),
                             const char* method = __builtin_FUNCTION(), int line = __builtin_LINE());
    static LogEntryPointer ex(std::string message, const std::exception& error, LogGroup group = LogGroup::None,
                              const char* file = __builtin_FILE(), const char* method = __builtin_FUNCTION(),
                              int line = __builtin_LINE());

    // The first entry of the log, then all that are still stored, the oldest first.
    static std::vector<LogEntryPointer> GetAllLogs();
    // Deletes all entries and restarts the log.
    static void Reset();

    // Subscribers are called on the thread that logs.
    static void Subscribe(LogCategory level, const Delegate<const LogEntry&>& subscriber);
    static void Unsubscribe(LogCategory level, const Delegate<const LogEntry&>& subscriber);
};

}
