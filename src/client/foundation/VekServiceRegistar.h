#pragma once

#include "base/core/Hooks.h"
#include "client/foundation/Service.h"
#include "shared/enums/DeviceFeature.h"

#include <string_view>
#include <vector>

namespace tolvex {

// The game's services, the order in which they start, and those that wait for a scope. A feature offers its class for a
// row of the table in the .cpp of that class:
//   OFFER_SERVICE(IChatService, ChatService);
//   OFFER_SUBSTITUTE(IAnalyticsService, AnalyticsDisabledService);
class VekServiceRegistar {
public:
    struct Row {
        std::string_view serviceInterface;
        std::string_view serviceClass;
        enum class Start : std::uint8_t { WhenAsked, ByItself, AlsoInEditor };
        Start start = Start::WhenAsked;
        std::optional<Scope> scope = {};
        std::string_view disabledClass = {}; // serves while the service is disabled
    };
    // In order of registration, including rows without a class in this build.
    static const std::vector<Row>& Rows();
    static bool IsOffered(const Row& row);

    static void RegisterAndRunAllServices();
    static void RegisterAndRunNetworkServices();
    // Call this after the device's features arrived and before the scope that depends on them begins.
    static void DisableBlockedServices();

    struct Offer {
        enum class For : bool { Serving, Disabled };

        Offer(For purpose, std::string_view interfaceName, const std::type_info& serviceInterface,
              ServiceFactory factory);

        For purpose;
        std::string_view interfaceName;
        const std::type_info* serviceInterface;
        ServiceFactory factory;
        Offer* next;
    };
};

// The features that the server blocks on this device.
HOOK(BlockedDeviceFeatures, device, std::vector<DeviceFeature>());

#define OFFER_SERVICE(INTERFACE, CLASS) OFFER_SERVICE_FOR(Serving, INTERFACE, CLASS)
#define OFFER_SUBSTITUTE(INTERFACE, CLASS) OFFER_SERVICE_FOR(Disabled, INTERFACE, CLASS)
#define OFFER_SERVICE_FOR(PURPOSE, INTERFACE, CLASS)                                                                   \
    static const ::tolvex::VekServiceRegistar::Offer CLASS##Offer {                                                    \
        ::tolvex::VekServiceRegistar::Offer::For::PURPOSE, #INTERFACE, typeid(INTERFACE),                              \
            ::tolvex::ServiceFactory::For<INTERFACE, CLASS>()                                                          \
    }

}
