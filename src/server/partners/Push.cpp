#include "base/core/Errors.h"
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "server/Adds.h"
#include "server/Operations.h"
#include "server/partners/PartnerEnd.h"
#include "server/tables/EventInstance.h"
#include "server/world/GameEvents.h"
#include "server/world/Phrases.h"
#include "server/world/Voices.h"
#include "shared/data/Storage.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GameEventGSI.h"

#include <algorithm>
#include <vector>

namespace tolvex::server {

// Where a player can be reached: the address of each of his devices.
struct DevicesState {
    OrderedMap<std::string, std::string> TokenOfDevice;
    DESCRIBED(DevicesState)
};
DESCRIBE(DevicesState) {
    d.Field("TokenOfDevice", &DevicesState::TokenOfDevice);
}

namespace {

constexpr std::size_t mostDevices = 8;
constexpr std::size_t mostAddresses = 1000;
constexpr std::size_t mostMessages = 20; // that wait at one address

// The partner's letter boxes. They are there as long as he is: a game that finds its own gone asks for a new one.
struct Boxes {
    std::map<std::string, std::vector<Json>> byToken;
};

const PartnerEnd push("Push", [](Transaction&, std::string_view step, const Json& asked) {
    auto& boxes = Process::Get<Boxes>().byToken;
    if (step == "Register") {
        if (boxes.size() >= mostAddresses) boxes.erase(boxes.begin());
        const std::string token = SecureRandom::Hex(16);
        boxes[token];
        return Json(Json::Object{{"Token", token}});
    }
    const auto box = boxes.find(asked["Token"].AsText());
    if (box == boxes.end()) throw FormatError("Nobody has this address.");
    if (step == "Forget") {
        boxes.erase(box);
        return Json(Json::Object{});
    }
    if (step != "Take") throw FormatError("Messages are not carried this way.");
    return Json(Json::Object{{"Messages", Json(Json::Array(std::exchange(box->second, {})))}});
});

const Handles keepDevice(Operations::UserDeviceOp, [](Player& player, const UserDeviceRequest& request,
                                                      UserDeviceResponse&) {
    if (request.DeviceId.empty() || request.DeviceId.size() > 200 || request.FirebaseRegistrationToken.size() > 400)
        throw Refusal(CustomErrorCode::UserDeviceOperationFailed);
    auto& devices = player.Get<DevicesState>().TokenOfDevice;
    devices.Erase(request.DeviceId);
    if (request.FirebaseRegistrationToken.empty()) return; // no address any more
    if (devices.Size() >= mostDevices) devices.Erase(devices.begin()->first);
    devices[request.DeviceId] = request.FirebaseRegistrationToken;
});

// The game leads whoever clicks on it to what its data tell.
void Send(Transaction& work, std::int64_t manager, const std::string& term, const Json::Object& data) {
    auto& boxes = Process::Get<Boxes>().byToken;
    const std::string& text = Process::Get<Phrases>().Get(Voices::LanguageOf(work, manager), "PushMessages/" + term);
    for (const auto& [device, token] : work.PlayerOf(manager).Get<DevicesState>().TokenOfDevice)
        if (const auto box = boxes.find(token); box != boxes.end() && !text.empty() && box->second.size() < mostMessages)
            box->second.push_back(Json(Json::Object{{"Title", "Hollowgrip"}, {"Body", text}, {"Data", Json(data)}}));
}

// Whom an event concerns is told in the words that its row names.
void TellOfEvent(Transaction& work, const EventInstance& event, std::string GameEventGRSI::*words) {
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(event.EventId);
    if (!row || ((*row).*words).empty() || Process::Get<Boxes>().byToken.empty()) return;
    const char* const kind = row->Type == GameEventType::OfficialTournament ? "TournamentId" : "EventId";
    const Json::Object data{{kind, std::to_string(event.Id)}};
    for (auto players = work.Rows().Query("SELECT Id FROM managers WHERE NOT IsMadeUp"); players.Next();)
        Send(work, players.Number(0), (*row).*words, data);
}
const EventListener begins(EventMoment::Begins, [](Transaction& work, EventInstance& event) {
    TellOfEvent(work, event, &GameEventGRSI::StartPushNotifications);
});
const EventListener ends(EventMoment::Ends, [](Transaction& work, EventInstance& event) {
    TellOfEvent(work, event, &GameEventGRSI::EndPushNotifications);
});

}

}
