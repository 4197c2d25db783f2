/*
 * Keeps one event for each code in a table that the whole process shares: subscribing creates the
 * entry, and OnEvent raises it.
 */
#include "client/link/CustomNetwork.h"

#include "base/core/Process.h"

namespace tolvex {

namespace {
struct EventCodes {
    std::map<CustomEventCode, Event<const ParameterDictionary&>> handlers;
};
}

void CustomNetwork::SubscribeEvent(CustomEventCode code, const OnEventSubscriptionHandler& triggerEvent) {
    Process::Get<EventCodes>().handlers[code] += triggerEvent;
}

void CustomNetwork::UnsubscribeEvent(CustomEventCode code, const OnEventSubscriptionHandler& triggerEvent) {
    Process::Get<EventCodes>().handlers[code] -= triggerEvent;
}

void CustomNetwork::OnEvent(CustomEventCode code, const ParameterDictionary& parameters) {
    const auto& handlers = Process::Get<EventCodes>().handlers;
    // Looks the code up without `[]`, so that events nobody subscribed to don't add empty entries.
    const auto found = handlers.find(code);
    if (found != handlers.end()) found->second.RaiseEach(parameters);
}

}
