/*
 * Brings push messages to players' devices, playing both the partner and the game server. A client
 * registers with the partner for a token, which opens a mailbox in memory, and reports this token
 * to the game server, which stores it with the player. Events plan messages through `Push::Plan`;
 * when the job is due, it goes through the players, picks those whom the message concerns and puts
 * the text in their mailboxes. The client empties its mailbox by asking for it.
 */
#include "server/partners/Push.h"

#include "base/core/Errors.h"
#include "base/core/Process.h"
#include "base/core/SecureRandom.h"
#include "server/arena/Championship.h"
#include "server/events/GameEvents.h"
#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Jobs.h"
#include "server/foundation/Operations.h"
#include "server/foundation/PartnerEnd.h"
#include "server/foundation/Phrases.h"
#include "server/player/Account.h"
#include "server/player/Wallet.h"
#include "server/seasons/Matchups.h"
#include "server/seasons/Standings.h"
#include "server/store/Login.h"
#include "server/tables/EventInstance.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Account.h"
#include "shared/messages/Operations.h"
#include "shared/messages/RedDots.h"
#include "shared/tables/GameEventGSI.h"
#include "shared/tables/PushMessagesGSI.h"
#include "shared/tables/VipLevelGSI.h"

#include <algorithm>
#include <vector>

namespace tolvex::server {

// The push token of each of the player's devices.
struct DevicesState {
    // The key is the digest of the device's ID, the value the token of its mailbox. A token can
    // outlast its mailbox.
    OrderedMap<std::string, std::string> TokenOfDevice;
    DESCRIBED(DevicesState)
};
DESCRIBE(DevicesState) {
    FIELDS(TokenOfDevice);
}

namespace {

constexpr std::size_t mostDevices = 8;
constexpr std::size_t mostAddresses = 1000;
constexpr std::size_t mostMessages = 20; // waiting messages for each token

// The partner's mailboxes. They are lost when the server restarts; clients then request a new token.
struct Boxes {
    std::map<std::string, std::vector<Json>> byToken;
};

const PartnerEnd push("Push", [](Transaction&, std::string_view step, const Json& asked) {
    auto& boxes = Process::Get<Boxes>().byToken;
    if (step == "Register") {
        // The map is sorted by token and tokens are random, so the mailbox that makes room is an
        // arbitrary one, not the oldest.
        if (boxes.size() >= mostAddresses) boxes.erase(boxes.begin());
        const std::string token = SecureRandom::Hex(16);
        // Creates the empty mailbox. Without it the token would be unknown to the steps below, and
        // `Send` would skip it.
        boxes[token];
        return Json(Json::Object{{"Token", token}});
    }
    const auto box = boxes.find(asked["Token"].AsText());
    if (box == boxes.end()) throw FormatError("Unknown token.");
    if (step == "Forget") {
        boxes.erase(box);
        return Json(Json::Object{});
    }
    if (step != "Take") throw FormatError("Unknown step of a push request.");
    // Hands out the waiting messages and leaves an empty mailbox in one go, so each message is
    // delivered once and the token stays valid.
    return Json(Json::Object{{"Messages", Json(Json::Array(std::exchange(box->second, {})))}});
});

const Handles keepDevice(Operations::UserDeviceOp, [](Player& player, const UserDeviceRequest& request,
                                                      UserDeviceResponse&) {
    if (request.DeviceId.empty() || request.DeviceId.size() > 200 || request.FirebaseRegistrationToken.size() > 400)
        throw Refusal(CustomErrorCode::UserDeviceOperationFailed);
    auto& devices = player.Get<DevicesState>().TokenOfDevice;
    const std::string device = KeptLogin::DigestOf(request.DeviceId); // anyone who knows the ID can play on its account
    // Erased before the limit is checked, so a device that renews its token doesn't push out
    // another one. With 8 devices, 7 remain here and the renewed one is the eighth again.
    devices.Erase(device);
    // By now the old token is erased, so an empty one signs the device off.
    if (request.FirebaseRegistrationToken.empty()) return; // the client has no token any more
    if (devices.Size() >= mostDevices) devices.Erase(devices.begin()->first);
    devices[device] = request.FirebaseRegistrationToken;
});

// `data` tells the client what to open when the player clicks on the message.
void Send(Player& player, const std::string& term, const Json& data) {
    auto& boxes = Process::Get<Boxes>().byToken;
    const std::string language = Accounts::LanguageOf(player.Tx, player.Id());
    const std::string& text = Process::Get<Phrases>().Get(language, "PushMessages/" + term);
    // Tokens whose mailbox is gone are skipped. A mailbox with 20 waiting messages takes no more,
    // so the newest are dropped rather than the oldest. A phrase without text sends nothing.
    for (const auto& [device, token] : player.Get<DevicesState>().TokenOfDevice)
        if (const auto box = boxes.find(token);
            box != boxes.end() && !text.empty() && box->second.size() < mostMessages)
            box->second.push_back(Json(Json::Object{{"Title", "Hollowgrip"}, {"Body", text}, {"Data", data}}));
}

// Fills a fresh set of red dots through the functions registered for this message type, so a push
// follows the same rules as the dots themselves.
bool Waits(Player& player, RedDotType reward) {
    RedDotNotificationsDataDTO waiting;
    Adds<RedDotNotificationsDataDTO>::To(player, waiting);
    return waiting.RedDotNotifications[reward] > 0;
}

// Only players who have unlocked the feature get the message.
bool Concerns(Player& player, UserSelection users) {
    const auto has = [&](Unlocks feature) { return Features::Has(player, feature); };
    switch (users) {
    case UserSelection::None:
        return false;
    case UserSelection::All:
        return true;
    case UserSelection::EligibleForEvent:
        return has(Unlocks::GameEvents);
    case UserSelection::VipUsers:
        return Storage::GetGrid<VipLevelGSI>()->GetVipLevel(Wallet::Count(player, CurrencyType::VipPoints)) > 0;
    case UserSelection::GcUsers:
        return Championship::BestOf(player) != nullptr;
    case UserSelection::GcTicketsLeft:
        return Wallet::Count(player, CurrencyType::ChampionshipTicket) > 0;
    case UserSelection::OfficialTournamentUsers:
        return has(Unlocks::Tournaments);
    case UserSelection::OfficialTournamentRewardUsers:
        return Waits(player, RedDotType::OfficialTournamentRewards);
    case UserSelection::TeamUsers:
        return player.Profile().TeamId != 0;
    case UserSelection::GladiatorUsers:
        return has(Unlocks::Gladiator);
    }
    // Reached for a value outside the cases above; such a message goes to nobody.
    return false;
}

// Some messages have additional conditions.
bool Concerns(Player& player, PushMessage message, const PushMessagesGRSI& row) {
    // The row's choice of users comes first and can only be narrowed by the cases below, not
    // widened.
    if (!Concerns(player, row.UserSelection)) return false;
    switch (message) {
    case PushMessage::NewDailyRankingReward:
    case PushMessage::DailyRankingRewardReminder:
        return Waits(player, RedDotType::DailyRankingRewards);
    case PushMessage::TeamVsTeamLockin: {
        const EventInstance* season = Standings::NewestSeason(player.Tx);
        // The message makes sense only if there is a season and the player's team has a next
        // matchup in it.
        return season && Matchups::NextOf(player.Tx, season->Id, player.Profile().TeamId);
    }
    default:
        return true;
    }
}

const JobKind deliver("PushMessage", [](Transaction& tx, Job& job) {
    // `Push::Plan` packs the message's number into the job's subject and the link into its
    // argument as JSON; both are unpacked here.
    const auto message = static_cast<PushMessage>(job.Subject);
    const auto row = Storage::GetGrid<PushMessagesGSI>()->Get(message);
    const bool isOld = tx.Server().IsCatchingUp(); // nobody needs yesterday's "one hour left"
    // Without any mailbox nobody could receive the message, which saves going through all players.
    if (!row || isOld || Process::Get<Boxes>().byToken.empty()) return;
    const Json data = Json::Parse(job.Argument);
    job.ForEach(tx, "SELECT Id FROM managers WHERE Id > ? AND NOT IsMadeUp ORDER BY Id", [&](std::int64_t id) {
        Player& player = tx.PlayerOf(id);
        // Whether there is a device is checked first because it is cheap, while `Concerns` may
        // have to work out all red dots of the player.
        if (player.Get<DevicesState>().TokenOfDevice.Size() > 0 && Concerns(player, message, *row))
            Send(player, row->LocKey, data);
    });
});

// Opens the place where players act on a message about the event. The event's own page only describes some of them.
Json::Object LinkTo(const EventInstance& event, GameEventType type) {
    const auto to = [](const std::string& place) { return Json::Object{{"Link", "hollowgrip://" + place}}; };
    switch (type) {
    case GameEventType::ChampionshipDivision:
        return to("grandchamp");
    case GameEventType::Gladiator:
        return to("gladiator");
    case GameEventType::Holiday:
        return to("shop?tab=holiday");
    case GameEventType::OfficialTournament:
        return {{"TournamentId", std::to_string(event.Id)}};
    case GameEventType::TeamVsTeam:
        return to("teamhub");
    default:
        return to("openEvent?eventId=" + std::to_string(event.Id));
    }
}

// The event's row contains the names of its messages.
void TellOfEvent(Transaction& tx, const EventInstance& event, std::string GameEventGRSI::* name) {
    // `name` selects the column of the row, for the start or the end of the event. If the event
    // has no row, or the column doesn't name a known message, nothing is planned.
    const auto row = Storage::GetGrid<GameEventGSI>()->Get(event.EventId);
    const auto message = row ? Enumeration::Parse<PushMessage>((*row).*name) : std::nullopt;
    if (message) Push::Plan(tx, *message, tx.Now(), LinkTo(event, row->Type));
}
const EventListener begins(EventMoment::Begins, [](Transaction& tx, EventInstance& event) {
    TellOfEvent(tx, event, &GameEventGRSI::StartPushNotifications);
});
const EventListener ends(EventMoment::Ends, [](Transaction& tx, EventInstance& event) {
    TellOfEvent(tx, event, &GameEventGRSI::EndPushNotifications);
});
const EventListener championshipBegins(GameEventType::ChampionshipDivision, EventMoment::Begins,
                                       [](Transaction& tx, EventInstance& event) {
                                           // Planned when the event begins but counted from its
                                           // end, so the row's offset decides how long before the
                                           // end it comes: -3600 seconds means one hour.
                                           Push::Plan(tx, PushMessage::GrandChampionTicketsExpire, event.Ends,
                                                      LinkTo(event, GameEventType::ChampionshipDivision));
                                       });

}

// A moment already past is dropped, but one that only falls into the past through its offset is
// sent at once. If it is now 1000, moment 1500 with offset -600 gives 900 and is raised to 1000,
// while moment 999 plans nothing. `IsEnabled` is checked here and not again on delivery, so a
// planned message still goes out if its row is disabled later.
void Push::Plan(Transaction& tx, PushMessage message, std::int32_t moment, const Json::Object& data) {
    const auto row = Storage::GetGrid<PushMessagesGSI>()->Get(message);
    if (!row || !row->IsEnabled || moment < tx.Now()) return;
    const auto offset = static_cast<std::int32_t>(row->Offset.TotalSeconds());
    deliver.Plan(tx, std::max(moment + offset, tx.Now()), static_cast<std::int64_t>(message), Json(data).Dump());
}

}
