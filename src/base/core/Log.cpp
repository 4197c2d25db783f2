/*
 * Keeps recent log entries in a ring buffer and passes recorded ones to the subscribers of their
 * level. The logging functions end in Record, which fills an entry, stores it under the lock and
 * notifies after releasing it. A single History, created on first use, holds the entries, the
 * start time and the subscribers, and its lock guards them. The entry that marks the start is kept
 * outside the ring, so GetAllLogs can still put it first when older entries have been overwritten.
 */
#include "base/core/Log.h"

#include "base/core/Format.h"
#include "base/core/TypeName.h"

#include <array>
#include <cstdlib>
#include <iterator>
#include <mutex>

namespace tolvex {

namespace {

constexpr std::size_t MaxHistoryEntries = 1500;

struct History {
    std::mutex lock;
    std::vector<LogEntryPointer> entries;
    // The slot for the next entry. Once the ring is full, this is also the oldest entry.
    std::size_t currentIndex = 0;
    DateTime initialisationTimeUTC;
    LogEntryPointer initialEntry;
    // One event for each LogCategory, indexed by its value from 0 to 5. A new category needs a
    // larger array and another letter in LetterOf.
    std::array<Event<const LogEntry&>, 6> subscribers;
};

// Starts or restarts the history. The subscribers stay, and they aren't told about the initial
// entry.
void Begin(History& history) {
    const std::scoped_lock guard(history.lock);
    history.entries.clear();
    history.entries.reserve(MaxHistoryEntries);
    history.currentIndex = 0;
    history.initialisationTimeUTC = DateTime::UtcNow();

    auto entry = std::make_shared<LogEntry>();
    entry->logCategory = LogCategory::Info;
    entry->dateTimeUTC = history.initialisationTimeUTC;
    entry->message =
        "Starting Tolvex.Logger.Log. Current time: " + history.initialisationTimeUTC.ToText().substr(0, 19);
    history.initialEntry = std::move(entry);
}

// The log is used before and after everything else, so it is never destroyed.
History& TheHistory() {
    static History& history = *[] {
        auto* made = new History;
        // Passes the new object directly, because calling TheHistory here would enter the static's
        // initialisation again.
        Begin(*made);
        return made;
    }();
    return history;
}

// The last part of a path with either separator; just the separator if the path ends in one.
std::string FileName(std::string_view path) {
    const auto separator = path.find_last_of("/\\");
    return std::string(separator == std::string_view::npos ? path
                                                           : path.substr(std::min(separator + 1, path.size() - 1)));
}

const char* LetterOf(LogCategory level) {
    static constexpr const char* letters[] = {"", "D", "I", "W", "E", "EX"};
    const auto index = static_cast<std::size_t>(level);
    return index < std::size(letters) ? letters[index] : "";
}

LogEntryPointer Record(LogCategory level, std::string message, const std::exception* error, LogGroup group,
                       const char* file, const char* method, int line) {
    // The entry is completed before the lock is taken, which keeps the lock short. Threads may
    // therefore store entries slightly out of the order of their times.
    auto entry = std::make_shared<LogEntry>();
    entry->logCategory = level;
    entry->logGroup = group;
    entry->method = method ? method : "";
    entry->lineNumber = line;
    entry->dateTimeUTC = DateTime::UtcNow();
    entry->message = std::move(message);
    entry->fileName = FileName(file ? file : "");
    if (error) {
        entry->exceptionType = QualifiedTypeName(typeid(*error));
        entry->exceptionMessage = error->what();
    }

    History& history = TheHistory();
    Event<const LogEntry&> subscribers;
    {
        const std::scoped_lock guard(history.lock);
        // The vector grows until it has 1,500 entries. The index then wraps to 0, which no longer
        // equals the size, so the next entry overwrites the oldest.
        if (history.currentIndex == history.entries.size())
            history.entries.push_back(entry);
        else
            history.entries[history.currentIndex] = entry;
        history.currentIndex = (history.currentIndex + 1) % MaxHistoryEntries;
        subscribers = history.subscribers[static_cast<std::size_t>(level)];
    }
    // Works on the copy without the lock, so that a subscriber can log or unsubscribe itself:
    // std::mutex can't be locked twice by the same thread.
    subscribers(*entry);
    return entry;
}

}

std::string LogEntry::ToString(bool includeException, bool includeStacktrace) const {
    History& history = TheHistory();
    DateTime began;
    {
        const std::scoped_lock guard(history.lock);
        began = history.initialisationTimeUTC;
    }
    // An entry from before a Reset is older than the current start, so the difference can be
    // negative; only its size is shown.
    const std::int64_t ticks = std::abs((dateTimeUTC - began).Ticks);
    std::string line = Format("{0:hh:mm:ss.ffff} [{1} ({2}) {3}]:{4} {5}() - {6}", TimeSpan{ticks},
                              LetterOf(logCategory), logGroup, fileName, lineNumber, method, message);
    if (includeStacktrace && !stackTrace.empty()) line += "\nStacktrace:\n" + stackTrace;
    if (includeException && !exceptionType.empty()) line += "\nException:" + exceptionType + "\n" + exceptionMessage;
    return line;
}

LogEntryPointer Log::d(std::string message, LogGroup group, const char* file, const char* method, int line) {
    return Record(LogCategory::Debug, std::move(message), nullptr, group, file, method, line);
}

LogEntryPointer Log::i(std::string message, LogGroup group, const char* file, const char* method, int line) {
    return Record(LogCategory::Info, std::move(message), nullptr, group, file, method, line);
}

LogEntryPointer Log::w(std::string message, LogGroup group, const char* file, const char* method, int line) {
    return Record(LogCategory::Warning, std::move(message), nullptr, group, file, method, line);
}

LogEntryPointer Log::e(std::string message, LogGroup group, const char* file, const char* method, int line) {
    return Record(LogCategory::Error, std::move(message), nullptr, group, file, method, line);
}

// The type name and message are copied from the error, so the entry doesn't depend on its
// lifetime.
LogEntryPointer Log::ex(std::string message, const std::exception& error, LogGroup group, const char* file,
                        const char* method, int line) {
    return Record(LogCategory::Exception, std::move(message), &error, group, file, method, line);
}

// Call it only inside a catch block: it throws the current exception again to learn its type, and
// without one, `throw` ends the program. The entry records this function as its source, so `where`
// must tell the real place.
void LogCaughtError(const char* where) {
    try {
        throw;
    } catch (const std::exception& error) {
        Log::ex(std::string("Error in ") + where, error);
    } catch (...) {
        Log::e(std::string("Unknown error in ") + where);
    }
}

std::vector<LogEntryPointer> Log::GetAllLogs() {
    History& history = TheHistory();
    const std::scoped_lock guard(history.lock);
    std::vector<LogEntryPointer> all{history.initialEntry};
    const std::size_t count = history.entries.size();
    // After 1,502 entries, currentIndex is 2, so the order is 2 to 1499, then 0 and 1. Until the
    // ring is full, the oldest is at 0. With no entries the loop doesn't run, so `% count` never
    // divides by zero.
    const std::size_t oldest = count < MaxHistoryEntries ? 0 : history.currentIndex;
    for (std::size_t i = 0; i < count; ++i)
        all.push_back(history.entries[(oldest + i) % count]);
    return all;
}

void Log::Reset() {
    Begin(TheHistory());
}

void Log::Subscribe(LogCategory level, const Delegate<const LogEntry&>& subscriber) {
    History& history = TheHistory();
    const std::scoped_lock guard(history.lock);
    // `at` throws std::out_of_range for a level outside the array.
    history.subscribers.at(static_cast<std::size_t>(level)) += subscriber;
}

void Log::Unsubscribe(LogCategory level, const Delegate<const LogEntry&>& subscriber) {
    History& history = TheHistory();
    const std::scoped_lock guard(history.lock);
    history.subscribers.at(static_cast<std::size_t>(level)) -= subscriber;
}

}
