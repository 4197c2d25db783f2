/*
 * Declares the static calls that connect features with the server's events, sorted by code.
 * EngineVekClient raises an event here after it has applied the property changes that came with
 * it.
 */
#pragma once

#include "base/core/Event.h"
#include "shared/enums/CustomEventCode.h"
#include "shared/protocol/WireValue.h"

#include <map>

namespace tolvex {

// Lets features subscribe to the server's events.
class CustomNetwork {
public:
    using OnEventSubscriptionHandler = Delegate<const ParameterDictionary&>;

    static void SubscribeEvent(CustomEventCode code, const OnEventSubscriptionHandler& triggerEvent);
    static void UnsubscribeEvent(CustomEventCode code, const OnEventSubscriptionHandler& triggerEvent);
    // Ignores events without subscribers.
    static void OnEvent(CustomEventCode code, const ParameterDictionary& parameters);
};

}
