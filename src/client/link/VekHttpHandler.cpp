/*
 * Carries each request through as many attempts as its total time allows. Send creates a shared
 * Running record, Attempt hands it to the transport, and Answered either passes the answer to the
 * caller or calls Again, which pauses and returns to Attempt. The active address is read anew for
 * each attempt, so a fallback or redirect caused by one exchange also affects the others. The
 * callbacks hold the record but only a plain pointer to the handler, which must therefore outlive
 * its exchanges.
 */
#include "client/link/VekHttpHandler.h"

#include <algorithm>
#include <array>
#include <chrono>
#include <cstdio>
#include <ctime>

namespace tolvex {

namespace {

// Also goes on while the machine sleeps, unlike std::chrono::steady_clock. The server only remembers for a short time
// which requests it has carried out, so a request from before must not be repeated.
struct BootClock {
    using duration = std::chrono::nanoseconds;
    using time_point = std::chrono::time_point<BootClock, duration>;

    static time_point now() {
        timespec time{};
        clock_gettime(CLOCK_BOOTTIME, &time);
        return time_point(std::chrono::seconds(time.tv_sec) + std::chrono::nanoseconds(time.tv_nsec));
    }
};

// One row of the table below. GetAttemptTimeout finds rows by binary search on the path.
struct ExpectedDuration {
    std::string_view path;
    int milliseconds;
};

// The server's usual durations, sorted by path.
constexpr std::array expectedDurations = std::to_array<ExpectedDuration>({
    {"/AssetDatabase/Download", 100},
    {"/DeviceFeaturesV2/GetFeatureList", 50},
    {"/GameRequest/CampaignProgress", 174},
    {"/GameRequest/CampaignStageProgress", 8},
    {"/GameRequest/ChatIgnoreList", 79},
    {"/GameRequest/CompleteOnboarding", 16},
    {"/GameRequest/CompleteTraining", 211},
    {"/GameRequest/DeleteInboxMessage", 81},
    {"/GameRequest/EditTeam", 66},
    {"/GameRequest/FightData", 61},
    {"/GameRequest/FightHistory", 431},
    {"/GameRequest/FighterAdditional", 109},
    {"/GameRequest/FighterFull", 162},
    {"/GameRequest/FighterProfileInfo", 36},
    {"/GameRequest/FighterSimple", 214},
    {"/GameRequest/Friends", 375},
    {"/GameRequest/GetAccountInfo", 105},
    {"/GameRequest/GetArenaSeasonFightHistory", 24},
    {"/GameRequest/GetArenaSeasonMatchups", 82},
    {"/GameRequest/GetClientData", 87},
    {"/GameRequest/GetCurrentTeamVsTeamBrackets", 9},
    {"/GameRequest/GetDailyRankingRewardsOperation", 88},
    {"/GameRequest/GetDailyWebReward", 27},
    {"/GameRequest/GetEmailOtp", 755},
    {"/GameRequest/GetFighterAbilities", 187},
    {"/GameRequest/GetFighterOpponent", 301},
    {"/GameRequest/GetGameEventStatus", 251},
    {"/GameRequest/GetGameEventTeamContributions", 34},
    {"/GameRequest/GetGameEventToplist", 175},
    {"/GameRequest/GetGcWinners", 691},
    {"/GameRequest/GetGladiatorDiscipline", 20},
    {"/GameRequest/GetGladiatorHistory", 9},
    {"/GameRequest/GetGladiatorStatus", 500},
    {"/GameRequest/GetGymItems", 343},
    {"/GameRequest/GetGyms", 120},
    {"/GameRequest/GetGymstash", 97},
    {"/GameRequest/GetHighscoreRanks", 1039},
    {"/GameRequest/GetHighscores", 136},
    {"/GameRequest/GetInbox", 193},
    {"/GameRequest/GetManagerPerks", 80},
    {"/GameRequest/GetManagerScore", 24},
    {"/GameRequest/GetPrivateChannelFullChat", 692},
    {"/GameRequest/GetPrivateChannels", 352},
    {"/GameRequest/GetPrivateTournament", 276},
    {"/GameRequest/GetPrivateTournaments", 149},
    {"/GameRequest/GetRedDotNotificationsData", 1000},
    {"/GameRequest/GetTeam", 126},
    {"/GameRequest/GetTeamChallengeProgress", 52},
    {"/GameRequest/GetTeamVsTeamBracket", 1063},
    {"/GameRequest/GetTeamVsTeamBrackets", 144},
    {"/GameRequest/GetTeamVsTeamDivisionStatus", 1500},
    {"/GameRequest/GetTeamVsTeamHistory", 111},
    {"/GameRequest/GetTeamVsTeamRoster", 1334},
    {"/GameRequest/GetTeamsLeaderboard", 27},
    {"/GameRequest/GetTeamsList", 1973},
    {"/GameRequest/GetTournament", 10},
    {"/GameRequest/GetUnreadMessageCounts", 460},
    {"/GameRequest/GetUserGymInfo", 78},
    {"/GameRequest/GetWorlds", 306},
    {"/GameRequest/GetZazeLinkCode", 48},
    {"/GameRequest/GymInfo", 311},
    {"/GameRequest/GymItemGenerate", 328},
    {"/GameRequest/JoinChatChannel", 245},
    {"/GameRequest/JoinSocial", 33},
    {"/GameRequest/ListRankings", 216},
    {"/GameRequest/ListTournamentBrackets", 188},
    {"/GameRequest/ListTournamentTeams", 139},
    {"/GameRequest/LoginBatch", 343},
    {"/GameRequest/ManagerProfileInfo", 1210},
    {"/GameRequest/MarkInboxMessageCollected", 1434},
    {"/GameRequest/MarkInboxMessageRead", 478},
    {"/GameRequest/NotifyArenaFightPreparation", 248},
    {"/GameRequest/NotifyTempIapOfferSeen", 16},
    {"/GameRequest/SetCohorts", 176},
    {"/GameRequest/Time", 50},
    {"/GameRequest/TrackUserEcpm", 223},
    {"/GameRequest/UserCountableItems", 57},
    {"/GameRequest/UserDeviceOperation", 123},
    {"/GameRequest/UserInfo", 255},
    {"/Server/Status", 50},
    {"/SyncStorage", 561},
});
// The binary search would miss entries in an unsorted table, so a row in the wrong place stops the
// build.
static_assert(std::ranges::is_sorted(expectedDurations, {}, &ExpectedDuration::path));

// The key for the table: "GameRequest/Time?x=1" becomes "/GameRequest/Time". Without a query the
// whole text is kept.
std::string PathOf(const std::string& uri) {
    return "/" + uri.substr(0, uri.find('?'));
}

std::string StatusText(const HttpAnswer& answer) {
    return std::to_string(answer.status);
}

}

// The state of one exchange across all its attempts. The callbacks share it, and it lives until
// the last of them is gone.
struct VekHttpHandler::Running {
    Exchange exchange;
    HttpTransport::Done done;
    // Set once in Send. Retries and pauses use up this time and don't extend it.
    BootClock::time_point end;
    int attempt = 0;
    // Kept because another exchange may change the active address in the meantime, while Fallback
    // must learn which host failed.
    std::string url{}; // of the last attempt

    double SecondsLeft() const { return std::chrono::duration<double>(end - BootClock::now()).count(); }
    bool IsOver() const { return SecondsLeft() <= 0; }
};

// Starts with the live environment. The last initializer reads the member `setups`, since the
// parameter of that name has already been moved from.
VekHttpHandler::VekHttpHandler(HttpTransport& transport, std::shared_ptr<const VekServerSetupFactory> setups,
                               Times times, Reports reports)
    : transport(transport),
      setups(std::move(setups)),
      times(times),
      reports(std::move(reports)),
      serverSetup(this->setups->Find(Branch::Live)) {}

// Returns a shared pointer, so the caller's setup stays valid even if SetServerSetup replaces it
// right afterwards.
ServerSetupPointer VekHttpHandler::ServerSetup() const {
    const std::scoped_lock guard(lock);
    return serverSetup;
}

void VekHttpHandler::SetServerSetup(ServerSetupPointer setup) {
    const std::scoped_lock guard(lock);
    serverSetup = std::move(setup);
}

// A path with a usual 126 ms gets 1260 ms at first and 2520 ms on the second attempt. One with 8
// ms is raised from 80 to 100 ms, and an unlisted path gets 10 seconds per attempt number. The
// clamp applies before the multiplication, so later attempts may exceed 60 seconds.
int VekHttpHandler::GetAttemptTimeout(std::string_view path, int attempt) {
    if (path.starts_with("/translations")) return attempt * 500;
    // Yields the first entry that doesn't sort before the path, which for an unlisted path is
    // another path or the end. Hence the comparison that follows.
    const auto found = std::ranges::lower_bound(expectedDurations, path, {}, &ExpectedDuration::path);
    const bool known = found != expectedDurations.end() && found->path == path;
    return attempt * (known ? std::clamp(found->milliseconds * 10, 100, 60'000) : 10'000);
}

// Returns without waiting for the answer's retries; the outcome arrives through `done`.
void VekHttpHandler::Send(Exchange exchange, HttpTransport::Done done) {
    const auto whole = std::chrono::duration<double>(times.wholeExchange * times.factor);
    Attempt(
        std::make_shared<Running>(Running{std::move(exchange), std::move(done),
                                          BootClock::now() + std::chrono::duration_cast<BootClock::duration>(whole)}));
}

// Many short failures, such as refused connections, make the next timeout very long. If the server then stays silent,
// the player must not wait for minutes: such an attempt ends with the whole exchange, but gets the time of a first one.
double VekHttpHandler::LimitOf(const Running& running) const {
    const std::string path = PathOf(running.exchange.uri);
    const auto limit = [&](int attempt) {
        return std::max(GetAttemptTimeout(path, attempt) / 1000.0, times.shortestAttempt) * times.factor;
    };
    // For an unlisted path, with a factor of 1, the fifth attempt could take 50 seconds. With 20
    // seconds left it gets 20, and with 4 left it gets the 10 of a first attempt, so it may run
    // past the end of the exchange.
    return std::min(limit(running.attempt), std::max(limit(1), running.SecondsLeft()));
}

void VekHttpHandler::Attempt(const std::shared_ptr<Running>& running) {
    // Counted before LimitOf reads it, so the first attempt has number 1; 0 would give a timeout
    // of nothing.
    ++running->attempt;
    HttpRequest request;
    request.method = running->exchange.method;
    request.url = running->url = ServerSetup()->ActiveUrl() + "/" + running->exchange.uri;
    // Headers, body and progress callback are copied, not moved, because a later attempt needs
    // them again.
    request.headers = running->exchange.headers;
    request.body = running->exchange.body;
    request.progress = running->exchange.progress;
    request.headerLimit = LimitOf(*running);
    request.connectLimit = times.reachServer * times.factor;
    // Scales the request's own default, as no entry in Times sets this limit.
    request.stallLimit *= times.factor;
    transport.Send(std::move(request), [this, running](HttpAnswer answer) { Answered(running, std::move(answer)); });
}

// Whether the attempt timed out before it reached the server. Very short attempts don't count, since distant servers
// take longer to reach.
bool VekHttpHandler::GaveUpConnecting(const HttpAnswer& answer) const {
    // With a factor of 1, an attempt must have lasted at least one second to count.
    return answer.outcome == HttpAnswer::Outcome::TimedOut && !answer.reached && answer.seconds >= times.factor;
}

// Decides how an attempt ends: a cancelled one goes straight to the caller, a failed one is
// reported and repeated, and an answer is examined by its status.
void VekHttpHandler::Answered(const std::shared_ptr<Running>& running, HttpAnswer answer) {
    const std::string& url = running->url;
    const std::string elapsed = std::to_string(static_cast<int>(answer.seconds * 1000)) + "ms";
    // Only for the log. The limit that really applied came from LimitOf, which also considers the
    // factor, the minimum and the remaining time.
    const int timeout = GetAttemptTimeout(PathOf(running->exchange.uri), running->attempt);
    const std::string attempt =
        " attempt " + std::to_string(running->attempt) + " timeout " + std::to_string(timeout) + "ms ";

    if (answer.outcome == HttpAnswer::Outcome::Cancelled) return running->done(std::move(answer));
    if (answer.outcome != HttpAnswer::Outcome::Answered) {
        reports.error(url + " " + elapsed + " 0kb" + attempt + "Exception " + answer.error);
        if (answer.outcome == HttpAnswer::Outcome::NoConnection || GaveUpConnecting(answer))
            reports.unreachable(PathOf(running->exchange.uri), answer.error);
        // Switches hosts before the retry is scheduled, so the next attempt already goes to the
        // origin if the content host has failed.
        ServerSetup()->Fallback(url);
        return Again(running);
    }

    std::array<char, 32> kilobytes{};
    std::snprintf(kilobytes.data(), kilobytes.size(), " %.2fkb", static_cast<double>(answer.body.size()) / 1024);
    reports.message(url + " " + elapsed + kilobytes.data() + attempt + StatusText(answer));
    // Once the time is over, the caller gets whatever the server said, even a 503, because no
    // further attempt could follow.
    if (running->IsOver()) return running->done(std::move(answer));
    // Gateway errors are treated like a failed host. Other statuses, such as 404 or 500, are the
    // caller's to handle.
    if (answer.status >= 502 && answer.status <= 504) {
        ServerSetup()->Fallback(url);
        return Again(running);
    }
    // If the redirect is refused, the caller receives the 301 itself.
    if (answer.status == 301 && Redirect(answer, *running)) return Again(running);
    running->done(std::move(answer));
}

// After a permanent redirect all requests go to the new address, if that server is known.
bool VekHttpHandler::Redirect(const HttpAnswer& answer, Running& running) {
    const std::string* location = FindHeader(answer.headers, "Location");
    // A relative Location also gives an empty origin, because OriginOf requires a full https
    // address.
    const std::string origin = location ? OriginOf(*location) : "";
    if (!setups->IsKnown(origin)) {
        reports.error("Redirected to the unknown place " + (location ? *location : std::string("(none)")) +
                      ", which is not followed.");
        return false;
    }
    // Affects every later attempt of this handler, not just this exchange.
    SetServerSetup(setups->Find(origin));
    const std::string rest = location->substr(origin.size());
    if (rest.size() > 1) running.exchange.uri = rest.substr(1);
    return true;
}

// Every retry passes through here, so even servers that redirect to each other can't keep an
// exchange going past its time.
void VekHttpHandler::Again(const std::shared_ptr<Running>& running) {
    transport.After(times.retryDelay * times.factor, [this, running] {
        // Checked after the pause: with the default times, a failure at 59.8 seconds would be
        // retried at 60.3, so the exchange ends instead. The caller then sees Cancelled, not the
        // last failure.
        if (!running->IsOver()) return Attempt(running);
        HttpAnswer answer;
        answer.outcome = HttpAnswer::Outcome::Cancelled;
        answer.error = "Failed to send message";
        running->done(std::move(answer));
    });
}

}
