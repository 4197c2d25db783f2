#pragma once

#include "base/core/Enumeration.h"

#include <concepts>
#include <memory>
#include <optional>
#include <string>
#include <typeinfo>

namespace tolvex {

// Steps of the start-up after which more services may begin their work.
ENUMERATION(Scope, std::int32_t, UserInfoData = 0, GameData = 1, UserPrivacy = 2, DeviceFeatures = 3);

class IServiceBase {
public:
    virtual ~IServiceBase() = default;
    // Called once, right after the service was made.
    virtual void Initialise() = 0;
};

// A service that minds whether its scope is on.
class IServiceScope {
public:
    virtual ~IServiceScope() = default;
    virtual void Enable() = 0;
    virtual void Disable() = 0;
};

// Makes services of one class. An empty one makes nothing.
class ServiceFactory {
public:
    struct Made {
        std::shared_ptr<void> object;
        void* asInterface = nullptr;
        IServiceBase* base = nullptr;
        IServiceScope* scope = nullptr; // null when the class minds no scope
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

// The one way to a service: an object that serves an interface for the whole game. It is made when it is first asked
// for, when its scope begins, or at the start. Main thread only.
class Service {
public:
    template<class I>
    static I& Get() {
        return *static_cast<I*>(Find(typeid(I), Missing::Throws));
    }
    // For services that this build may not have; null when nobody registered one.
    template<class I>
    static I* TryGet() {
        return static_cast<I*>(Find(typeid(I), Missing::IsNull));
    }
    template<class I>
    static bool ContainsService() {
        return Contains(typeid(I));
    }
    // Has the substitute serve, if there is one and the service was not made yet.
    template<class I>
    static void DisableService() {
        DisableService(typeid(I));
    }
    static void DisableService(const std::type_info& serviceInterface);

    // Makes the services that start by themselves and belong to no scope.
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
    // Nothing is made yet. The first registration of an interface stays.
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
