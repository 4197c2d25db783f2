/*
 * Keeps one entry for each registered interface and makes its service on the first request or when
 * it starts by itself. Find, RunServices and EnableScope all build through ConstructService, which
 * does nothing for a service that is already made. A service with a scope is also told when that
 * scope begins and ends, if it has the interface for it. The state is in one Services object,
 * whose destructor takes the services down in reverse order of making.
 */
#include "client/foundation/Service.h"

#include "base/core/Errors.h"
#include "base/core/Event.h"
#include "base/core/Format.h"
#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/TypeName.h"
#include "base/engine/Application.h"

#include <algorithm>
#include <deque>
#include <map>

namespace tolvex {

namespace {

struct ServiceEntry {
    Service::Registration registration;
    std::string shortName;
    std::string qualifiedName;
    ServiceFactory::Made service;
    bool disabled = false;
    bool isEnabled = false; // since its scope began
    std::string failure;    // why Initialise failed

    // Already true while Initialise runs and after it has failed, so it doesn't mean that the
    // service has started.
    bool IsMade() const { return service.object != nullptr; }
    std::string ScopeName() const {
        return registration.scope ? Enumeration::Name(*registration.scope) : std::string("none");
    }
};

struct Services {
    std::deque<ServiceEntry> entries; // in order of registration; entries never move
    // In the order of making, which can differ from that of registration.
    std::vector<ServiceEntry*> made;
    std::map<Scope, bool> scopesEnabled;

    Services() = default;
    Services(const Services&) = delete;
    // Destroys the newest first, since it may use older ones.
    ~Services() {
        while (!made.empty()) {
            // The service is destroyed at the end of each round, when its entry already counts as
            // not made.
            const auto last = std::move(made.back()->service);
            made.back()->service = {};
            made.pop_back();
        }
    }

    static Services& Get() { return Process::Get<Services>(); }

    ServiceEntry* Find(const std::type_info& serviceInterface) {
        const auto found = std::ranges::find_if(entries, [&](const ServiceEntry& entry) {
            // Compares the type_info objects and not their addresses, since one type may have
            // several of them across shared libraries.
            return *entry.registration.serviceInterface == serviceInterface;
        });
        return found == entries.end() ? nullptr : &*found;
    }

    // Calls `step` for each service of the scope; a failure doesn't stop the others. By index, since a service may
    // register others when it starts.
    template<class Step>
    void ForEachOf(Scope scope, const char* what, const Step& step) {
        for (std::size_t i = 0; i < entries.size(); ++i)
            if (entries[i].registration.scope == scope) Guarded(what, [&] { step(entries[i]); });
    }

    // False for a service without a scope and for a scope that was never enabled.
    bool IsEnabled(std::optional<Scope> scope) const {
        const auto found = scope ? scopesEnabled.find(*scope) : scopesEnabled.end();
        return found != scopesEnabled.end() && found->second;
    }
};

ServiceFactory ChooseClass(const ServiceEntry& entry) {
    const auto& registration = entry.registration;
    return entry.disabled ? registration.disabledClass : registration.serviceClass;
}

// A failure of Initialise reaches the caller, but the service stays made. Later requests get the
// same instance, and TellFailure logs the kept reason once.
void ConstructService(ServiceEntry& entry) {
    if (entry.IsMade()) return;
    Log::i(Format("Constructing Service {0}. Self Start: {1} Scope: {2}", entry.shortName,
                  entry.registration.selfStartEnabled, entry.ScopeName()),
           LogGroup::Services);
    const ServiceFactory make = ChooseClass(entry);
    if (!make) throw InvalidOperationError("No class implements the service " + entry.qualifiedName + ".");
    // Stored first, so that calls from inside Initialise get the same instance.
    entry.service = make();
    Services::Get().made.push_back(&entry);
    try {
        entry.service.base->Initialise();
    } catch (const std::exception& error) {
        entry.failure = error.what();
        throw;
    }
}

// Logs that a service is used although it could not start.
void TellFailure(ServiceEntry& entry) {
    if (entry.failure.empty()) return;
    Log::e(Format("Service {0} is used although it could not start: {1}", entry.shortName, entry.failure),
           LogGroup::Services);
    entry.failure.clear();
}

// Tells a service that its scope has begun: once for each time, when the service is first requested.
void Enable(ServiceEntry& entry) {
    // The flag is set before the call, so a request from inside the service's Enable doesn't call
    // it again. Without a scope interface the flag stays false.
    if (entry.service.scope && !std::exchange(entry.isEnabled, true)) entry.service.scope->Enable();
}

void SayUnable(const char* what, Scope scope, const ServiceEntry& entry) {
    Log::i(Format("Unable to {0} scope {1} for service {2} as that service is missing {3}", what, scope,
                  entry.qualifiedName, "IServiceScope"));
}

}

void Service::Register(Registration registration) {
    const std::string qualifiedName = QualifiedTypeName(*registration.serviceInterface);
    Log::i(Format("Registering service {0}", qualifiedName), LogGroup::Services);
    // The first registration of an interface wins; a later one is only logged.
    if (Contains(*registration.serviceInterface)) {
        Log::w(Format("Service {0} already has been registered", qualifiedName));
        return;
    }
    Services::Get().entries.push_back({.registration = registration,
                                       .shortName = TypeName(*registration.serviceInterface),
                                       .qualifiedName = qualifiedName});
}

// `missing` covers only an interface that isn't registered. A service that fails to start throws
// in both cases.
void* Service::Find(const std::type_info& serviceInterface, Missing missing) {
    ServiceEntry* const entry = Services::Get().Find(serviceInterface);
    if (!entry) {
        if (missing == Missing::IsNull) return nullptr;
        throw Error(Format("Unable to retrieve service {0} as no service of that type has been registered",
                           QualifiedTypeName(serviceInterface)));
    }
    if (entry->IsMade()) {
        TellFailure(*entry);
    } else {
        ConstructService(*entry);
        // If the scope began earlier, EnableScope has already passed this service by, so it is
        // enabled here.
        if (Services::Get().IsEnabled(entry->registration.scope)) Enable(*entry);
    }
    return entry->service.asInterface;
}

bool Service::Contains(const std::type_info& serviceInterface) {
    return Services::Get().Find(serviceInterface) != nullptr;
}

// Sets a flag that ChooseClass reads when the service is made, so it must be called before the
// first request. A call that can't take effect is logged and changes nothing.
void Service::DisableService(const std::type_info& serviceInterface) {
    const std::string name = QualifiedTypeName(serviceInterface);
    ServiceEntry* const entry = Services::Get().Find(serviceInterface);
    if (!entry)
        Log::w(Format("Unable to disable service {0} as that service is not registered", name));
    else if (entry->IsMade())
        Log::e(Format("Unable to disable service {0} as the service has already been created", name));
    else if (!entry->registration.disabledClass)
        Log::w(Format("Unable to disable service {0} as the service has no registered disabled class", name));
    else
        entry->disabled = true;
}

// Starts the services without a scope; those with one wait for EnableScope or a request. Services
// that are already made are left as they are.
void Service::RunServices() {
    const bool isPlaying = Application::Get().isPlaying;
    // By index, since a service may register others when it starts.
    auto& entries = Services::Get().entries;
    for (std::size_t i = 0; i < entries.size(); ++i) {
        const auto& registration = entries[i].registration;
        const bool starts = isPlaying ? registration.selfStartEnabled : registration.editorSelfStartEnabled;
        if (!starts || registration.scope) continue;
        try {
            ConstructService(entries[i]);
        } catch (...) {
            // While playing, a failed service is logged and the others still start. Otherwise the
            // first failure ends the run and reaches the caller.
            if (!isPlaying) throw;
            LogCaughtError("the start of a service");
        }
    }
}

void Service::EnableScope(tolvex::Scope scope) {
    auto& services = Services::Get();
    if (services.IsEnabled(scope)) return;
    // Set before the loop, so that a service which another one requests while starting is enabled
    // by Find. The loop then sees its isEnabled and passes over it.
    services.scopesEnabled[scope] = true;
    Log::i(Format("Enabling scope: {0}", scope), LogGroup::Services);
    services.ForEachOf(scope, "the start of a service", [&](ServiceEntry& entry) {
        if (entry.registration.selfStartEnabled) ConstructService(entry);
        // A service that doesn't start by itself and wasn't requested yet is left to Find, which
        // enables it when it is made.
        if (!entry.IsMade() || entry.isEnabled) return;
        if (!entry.service.scope) return SayUnable("enable", scope, entry);
        Log::i(Format("Enabing Service {0}. Self Start: {1} Scope: {2}", entry.shortName,
                      entry.registration.selfStartEnabled, scope),
               LogGroup::Services);
        Enable(entry);
    });
}

// Tells the services of the scope that it has ended, without destroying them. A later EnableScope
// enables the same instances again.
void Service::DisableScope(tolvex::Scope scope) {
    auto& services = Services::Get();
    // A scope that was never enabled gets its entry here and still goes through the loop once. A
    // second call in a row returns early.
    const auto [state, isNew] = services.scopesEnabled.try_emplace(scope, false);
    if (!isNew && !state->second) return;
    // Cleared before the loop, so a service that is first made during it isn't enabled.
    state->second = false;
    Log::i(Format("Disabling scope: {0}", scope), LogGroup::Services);
    services.ForEachOf(scope, "the end of a service", [&](ServiceEntry& entry) {
        // Without this, Enable would skip the service when the scope begins again.
        entry.isEnabled = false;
        if (!entry.service.scope) return SayUnable("disable", scope, entry);
        Log::i(Format("Disabling Service {0}. Self Start: {1} Scope: {2}", entry.shortName,
                      entry.registration.selfStartEnabled, scope),
               LogGroup::Services);
        entry.service.scope->Disable();
    });
}

}
