/*
 * Keeps the list of all hooks and handles those with two implementations or none. Each Listing
 * links its hook into the list, which All later collects.
 */
#include "base/core/Hooks.h"

#include "base/core/Log.h"
#include "base/core/Process.h"

#include <algorithm>
#include <cstdio>
#include <cstdlib>
#include <set>

namespace tolvex {

namespace {

// Set before any constructor runs, so Listings in different source files can use it in any order.
constinit HookBase* firstHook = nullptr;

struct HooksSaidEmpty {
    std::set<std::string_view> names;
};

}

HookBase::Listing::Listing(HookBase& hook) {
    hook.next = firstHook;
    firstHook = &hook;
}

std::vector<const HookBase*> HookBase::All() {
    std::vector<const HookBase*> hooks;
    for (const HookBase* hook = firstHook; hook; hook = hook->next)
        hooks.push_back(hook);
    // The list's order depends on the order of initialization, so sorting makes the result
    // predictable.
    std::ranges::sort(hooks, {}, &HookBase::Name);
    return hooks;
}

// Ends the program: hooks are filled before `main` starts, when nothing could catch an exception.
void HookBase::RefuseSecondAnswer() const {
    std::fprintf(stderr, "The hook %s has two implementations.\n", name);
    std::abort();
}

void HookBase::SayEmpty() const {
    // The insertion succeeds only for a new name, which limits the message to one for each hook.
    if (Process::Exists() && Process::Get<HooksSaidEmpty>().names.insert(Name()).second)
        Log::i("There is no implementation of the hook " + std::string(Name()) + " yet.");
}

}
