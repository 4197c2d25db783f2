/*
 * Passes each message to the one registered listener, if there is one.
 */
#include "base/core/CommonLog.h"

#include <mutex>
#include <utility>

namespace tolvex {

namespace {

// Held while the listener runs, so a listener must not log itself, and its destructor waits for a
// running call.
std::mutex lock;
std::function<void(std::string_view)> listener;

}

void CommonLog::LogError(std::string_view message) {
    const std::scoped_lock guard(lock);
    if (listener) listener(message);
}

CommonLog::Listener::Listener(std::function<void(std::string_view)> hear) {
    const std::scoped_lock guard(lock);
    listener = std::move(hear);
}

CommonLog::Listener::~Listener() {
    const std::scoped_lock guard(lock);
    listener = nullptr;
}

}
