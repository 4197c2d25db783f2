#pragma once

#include "base/core/Enumeration.h"

#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <typeinfo>

namespace tolvex {

// Steps of the start-up, each of which enables more services.
ENUMERATION(Scope, std::int32_t, UserInfoData = 0, GameData = 1, UserPrivacy = 2, DeviceFeatures = 3);

class IServiceBase {
public:
    virtual ~IServiceBase() = default;
    // Called once, right after the service was made.
    virtual void Initialise() = 0;
};

// A service that is told when its scope begins and ends.
class IServiceScope {
public:
    virtual ~IServiceScope() = default;
    virtual void Enable() = 0;
    virtual void Disable() = 0;
};

// Creates services of one class. An empty factory creates nothing.
class ServiceFactory {
public:
    struct Made {
        std::shared_ptr<void> object;
        void* asInterface = nullptr;
        IServiceBase* base = nullptr;
        IServiceScope* scope = nullptr; // null when the class has no scope callbacks
    };

    ServiceFactory() = default;
    template<class I, class C>
        requires std::derived_from<C, I> && std::derived_from<C, IServiceBase>
    static ServiceFactory For() {
        ServiceFactory factory;
        factory.make = [] {
            auto service = std::make_shared<C>();
            Made made{service, static_cast<I*>(service.get()), service.get(), nullptr};
            if constexpr (std::derived_from<C, IServiceScope>) made.scope = service.get();
            return made;
        };
        return factory;
    }

    explicit operator bool() const { return make != nullptr; }
    Made operator()() const { return make(); }

private:
    Made (*make)() = nullptr;
};

// Access to services: objects that implement an interface for the whole game. A service is created on first use, when
// its scope begins, or at the start. Main thread only.
class Service {
public:
    template<class I>
    static I& Get() {
        return *static_cast<I*>(Find(typeid(I), Missing::Throws));
    }
    // For services that this build may lack; null when none is registered.
    template<class I>
    static I* TryGet() {
        return static_cast<I*>(Find(typeid(I), Missing::IsNull));
    }
    template<class I>
    static bool ContainsService() {
        return Contains(typeid(I));
    }
    // Uses the substitute, if there is one and the service doesn't exist yet.
    template<class I>
    static void DisableService() {
        DisableService(typeid(I));
    }
    static void DisableService(const std::type_info& serviceInterface);

    // Creates the services that start automatically and have no scope.
    static void RunServices();
    static void EnableScope(Scope scope);
    static void DisableScope(Scope scope);

    struct Registration {
        const std::type_info* serviceInterface;
        ServiceFactory serviceClass;
        ServiceFactory disabledClass;
        bool selfStartEnabled = false;
        bool editorSelfStartEnabled = false;
        std::optional<tolvex::Scope> scope;
    };
    // Creates nothing yet. The first registration of an interface wins.
    static void Register(Registration registration);

    // Service::RegisterService<IChatService>().ServiceClass<ChatService>().Scope(Scope::GameData).Register();
    template<class I>
    class Builder {
    public:
        template<class C>
        Builder& ServiceClass() {
            registration.serviceClass = ServiceFactory::For<I, C>();
            return *this;
        }
        template<class C>
        Builder& Disabled() {
            registration.disabledClass = ServiceFactory::For<I, C>();
            return *this;
        }
        Builder& EnableSelfStart() {
            registration.selfStartEnabled = true;
            return *this;
        }
        Builder& Scope(tolvex::Scope scope) {
            registration.scope = scope;
            return *this;
        }
        void Register() { Service::Register(registration); }

    private:
        Registration registration{&typeid(I), {}, {}, false, false, {}};
    };
    template<class I>
    static Builder<I> RegisterService() {
        return {};
    }

private:
    enum class Missing : bool { Throws, IsNull };
    static void* Find(const std::type_info& serviceInterface, Missing missing);
    static bool Contains(const std::type_info& serviceInterface);
};

}
