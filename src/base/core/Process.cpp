/*
 * Keeps one store of objects for the whole process and one for the current user, both reached
 * through a global pointer that is set while a Process exists. Objects are made on first request
 * and released newest first. Session's calls throw if there is no Process.
 */
#include "base/core/Process.h"

#include "base/core/MainThread.h"

#include <stdexcept>
#include <utility>

namespace tolvex {

namespace {
Process* current = nullptr;
}

void* StateStore::Find(const void* key) const {
    const auto found = states.find(key);
    return found == states.end() ? nullptr : found->second;
}

void StateStore::Add(const void* key, std::shared_ptr<void> state) {
    states[key] = state.get();
    entries.push_back({key, std::move(state)});
}

void StateStore::Clear() {
    // A destructor may still use older state, or even create new state.
    while (!entries.empty()) {
        // The entry leaves both containers before its object is released at the end of this round,
        // so its destructor can't find a half-destroyed self.
        const auto last = std::move(entries.back());
        entries.pop_back();
        states.erase(last.key);
    }
}

Process::Process() {
    if (current) throw std::logic_error("A Process already exists.");
    current = this;
    MainThread::Claim();
}

Process::~Process() {
    // User state goes first and `current` is reset last, so destructors can still reach process
    // state.
    session->Clear();
    states.Clear();
    current = nullptr;
}

bool Process::Exists() {
    return current != nullptr;
}

Process& Process::Current() {
    if (!current) throw std::logic_error("The state of the process was requested, but no Process exists.");
    return *current;
}

StateStore& Session::Current() {
    return *Process::Current().session;
}

std::int64_t Session::UserId() {
    return Process::Current().userId;
}

bool Session::Begin(std::int64_t userId) {
    Process& process = Process::Current();
    // An id of 0 means no user yet: going from 0 to 7 keeps the state, from 7 to 8 replaces it.
    const bool another = process.userId != 0 && process.userId != userId;
    process.userId = userId;
    if (another) {
        const auto old = std::exchange(process.session, std::make_unique<StateStore>());
    }
    return another;
}

}
