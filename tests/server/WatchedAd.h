/*
 * Sends requests as JSON to the handler that Desk finds for a path, as a phone of the manager
 * would. On top of this, an advertisement is played from loading to its end, with the test clock
 * as the only measure of how long it was watched.
 */
#pragma once

#include "base/core/DateTime.h"
#include "server/Desk.h"
#include "shared/enums/VideoAd.h"
#include "shared/messages/Advertisements.h"
#include "support/StoredWorld.h"

namespace tolvex::server {

template<class Answer, class Request>
Answer AtDesk(StoredWorld& world, std::int64_t manager, std::string_view path, const Request& request) {
    const Desk::Serve serve = Desk::Find(path);
    Json answer;
    world.Do([&](Transaction& work) { answer = serve(work, {"phone", manager}, path, ToJson(request)); });
    return FromJson<Answer>(answer);
}

// Somebody watches an advertisement for so long, while the clock stands still otherwise. Whether it counts.
inline bool Watch(StoredWorld& world, std::int64_t manager, VideoAd placement, double seconds = 12) {
    const auto ad = AtDesk<AdvertisementAnswer>(world, manager, "/Advertisements/Load",
                                                AdvertisementRequest{.Unit = "b83e61d2470f9c15"})
                        .Advertisement;
    // Begin and End send the same number, which comes from Load, so the three calls must stay in
    // this order.
    const AdvertisementRequest shown{.Number = ad.Number, .Placement = Enumeration::Name(placement)};
    AtDesk<AdvertisementAnswer>(world, manager, "/Advertisements/Begin", shown);
    DeviceClock::Advance(TimeSpan::FromSeconds(seconds));
    return AtDesk<AdvertisementAnswer>(world, manager, "/Advertisements/End", shown).Refusal ==
           AdvertisementRefusal::None;
}

}
