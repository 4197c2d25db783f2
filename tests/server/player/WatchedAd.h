/*
 * Lets tests talk to the partner end without a network and play an advertisement from start to
 * finish. AtPartner looks up the call by its path and runs it in a transaction, turning the
 * request and the answer to and from JSON. Watch chains three such calls: the number from Load
 * goes into Begin and End, and the refusal in the last answer decides the result.
 */
#pragma once

#include "base/core/DeviceClock.h"
#include "server/foundation/PartnerEnd.h"
#include "shared/enums/VideoAd.h"
#include "shared/messages/Advertisements.h"
#include "support/StoredWorld.h"

namespace tolvex::server {

template<class Answer, class Request>
Answer AtPartner(StoredWorld& world, std::int64_t manager, std::string_view path, const Request& request) {
    const std::string whole = std::string(PartnerEnd::Folder) + std::string(path);
    const PartnerEnd::Call call = PartnerEnd::Find(whole);
    Json answer;
    world.Transact(
        [&](Transaction& tx) { answer = call.partner->Answer(tx, {"phone", manager}, call.step, ToJson(request)); });
    return FromJson<Answer>(answer);
}

// Watches an advertisement for `seconds`; the clock stands still otherwise. Returns whether it counts.
inline bool Watch(StoredWorld& world, std::int64_t manager, VideoAd placement, double seconds = 12) {
    const auto ad = AtPartner<AdvertisementAnswer>(world, manager, "Advertisements/Load",
                                                   AdvertisementRequest{.Unit = "b83e61d2470f9c15"})
                        .Advertisement;
    const AdvertisementRequest shown{.Number = ad.Number, .Placement = Enumeration::Name(placement)};
    AtPartner<AdvertisementAnswer>(world, manager, "Advertisements/Begin", shown);
    // Time has to pass between Begin and End, so that `seconds` is the length the partner end
    // sees.
    DeviceClock::Advance(TimeSpan::FromSeconds(seconds));
    return AtPartner<AdvertisementAnswer>(world, manager, "Advertisements/End", shown).Refusal ==
           AdvertisementRefusal::None;
}

}
