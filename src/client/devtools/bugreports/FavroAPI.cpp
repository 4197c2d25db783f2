/*
 * Reads the task board account and talks to the board over HTTP. The public methods build a
 * request and pass it to Send, which adds the address, the account headers and the time limits.
 * The free function Read turns the transport's answer into a record or an error message, and this
 * result is posted to the main thread. GetAllCards chains such requests, one for each page.
 */
#include "client/devtools/bugreports/FavroAPI.h"

#include "base/core/Base64.h"
#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/core/Percents.h"
#include "base/core/ValueText.h"
#include "base/engine/Application.h"

#include <cstdlib>

namespace tolvex {

DESCRIBE(TaskBoardSettings) {
    FIELDS(url, trusted, organizationID, accountEmail, token, createBugWidgetID, bugsBoardWidgetID, bugsBacklogWidgetID,
           buildFieldID, foundInVersionID, platformsID, tags, cardPrefix);
}

namespace {

constexpr double LongestWait = 20;
constexpr double SlowestUpload = 16 << 10; // bytes per second

// Checks in order for a transport failure, a bad status, an empty body and a body that isn't a
// JSON object. Each of them sets errorMessage, because BoardAnswer counts as successful when that
// is empty. Valid JSON of another kind, such as an array, ends at the last error too.
BoardAnswer Read(const HttpAnswer& answer) {
    if (answer.outcome != HttpAnswer::Outcome::Answered)
        return {.errorMessage = "The board cannot be reached: " + answer.error};
    if (!answer.Succeeded()) return {.errorMessage = "The board answered with status " + std::to_string(answer.status)};
    if (answer.body.empty()) return {.errorMessage = "Empty response string"};
    try {
        Json record = Json::Parse(answer.body);
        if (record.IsObject()) return {.record = std::move(record)};
    } catch (const std::exception&) {
        // The error is returned below.
    }
    return {.errorMessage = "Response convertion from JSON object error"};
}

}

// A missing file returns nullopt silently, since most players have none; an unreadable or
// incomplete one is logged.
std::optional<TaskBoardSettings> TaskBoardSettings::Read() {
    const auto file = Files::Read(Application::Get().dataFolder / "taskboard.json");
    if (!file) return std::nullopt;
    try {
        auto settings = FromJson<TaskBoardSettings>(Json::Parse(*file));
        // The variable wins over the file's token. It is applied before the check below, so the
        // token in the file may be empty.
        if (const char* const token = std::getenv("HOLLOWGRIP_TASKBOARD_TOKEN")) settings.token = token;
        if (!settings.url.empty() && !settings.token.empty()) return settings;
        Log::w("taskboard.json has no board or no token");
    } catch (const std::exception& error) {
        Log::ex("taskboard.json cannot be read", error);
    }
    return std::nullopt;
}

// The transport reads settings.trusted, not the moved-from parameter. This relies on settings
// being declared before transport in the class.
FavroAPI::FavroAPI(TaskBoardSettings given)
    : settings(std::move(given)), transport(HttpTransport::Settings{.trusted = settings.trusted}) {}

void FavroAPI::Send(HttpRequest request, const std::string& path, const Done& done) {
    request.url = settings.url + path;
    request.headers.emplace_back("Authorization",
                                 "Basic " + Base64::Encode(settings.accountEmail + ":" + settings.token));
    request.headers.emplace_back("organizationId", settings.organizationID);
    request.connectLimit = LongestWait;
    // Large uploads get more time: a body of 1 MiB adds 1048576 / 16384 = 64 seconds to the 20.
    request.headerLimit = LongestWait + static_cast<double>(request.body ? request.body->size() : 0) / SlowestUpload;
    // Carries the answer that done receives if the request is dropped, which keeps the promise of
    // one callback for each request.
    const Completion<const BoardAnswer&> finish(done, BoardAnswer{.errorMessage = "The request was dropped"});
    transport.Send(std::move(request), [finish](const HttpAnswer& answer) {
        // The body is parsed here, in the transport's callback, and only the result moves to the
        // main thread.
        MainThread::Post([finish, read = Read(answer)] { finish(read); });
    });
}

void FavroAPI::CreateCard(const std::string& name, const std::string& description, const Json& customFields,
                          const Done& done) {
    Json card;
    card.Set("name", name);
    card.Set("widgetCommonId", settings.createBugWidgetID);
    for (const char* const none : {"laneId", "columnId", "parentCardId"})
        card.Set(none, "");
    card.Set("detailedDescription", description);
    card.Set("tags", Json::Array{});
    card.Set("customFields", customFields);
    Send({.method = "POST", .headers = {{"Content-Type", "application/json"}}, .body = card.Dump()}, "/cards", done);
}

void FavroAPI::SendAttachment(const std::string& cardID, const std::string& fileName, std::string content,
                              const Done& done) {
    Send({.method = "POST", .headers = {{"Content-Type", "multipart/form-data"}}, .body = std::move(content)},
         "/cards/" + EncodePercents(cardID) + "/attachment?filename=" + EncodePercents(fileName), done);
}

// The listing is shared by all the page requests: ask sends one, take adds its cards and asks for
// the next page, and finish reports the result. A failed page discards the cards collected so far.
void FavroAPI::GetAllCards(const std::string& widgetCommonId,
                           const Delegate<std::optional<std::vector<TaskCard>>>& done) {
    struct Listing : Trackable {
        std::vector<TaskCard> cards;
        std::function<void(std::int64_t page, const std::string& requestId)> ask;
    };
    const auto listing = std::make_shared<Listing>();
    const auto finish = [listing, done](std::optional<std::vector<TaskCard>> cards) {
        // The function in ask owns the listing through take and finish, a cycle that would keep it
        // in memory forever. Clearing ask breaks the cycle, and this pointer keeps the listing
        // alive while that happens.
        const auto kept = listing;
        kept->ask = {};
        done(std::move(cards));
    };
    const auto take = [listing, finish](std::int64_t page, const BoardAnswer& answer) {
        if (!answer) {
            Log::e("Getting all cards error: " + answer.errorMessage);
            return finish(std::nullopt);
        }
        // A card whose sequentialId can't be read as a number stays in the list with the number 0.
        for (const Json& card : answer.record["entities"].Elements())
            listing->cards.push_back({card["cardId"].AsText(),
                                      ReadText<std::int64_t>(card["sequentialId"].ToText()).value_or(0),
                                      card["name"].AsText()});
        // Pages count from 0: with 3 pages, the answer to page 2 is the last.
        if (page + 1 >= answer.record["pages"].AsInteger()) return finish(listing->cards);
        listing->ask(page + 1, answer.record["requestId"].AsText());
    };
    listing->ask = [this, widgetCommonId, take](std::int64_t page, const std::string& requestId) {
        std::string query =
            "/cards?todoList=false&unique=true&archived=false&descriptionFormat=plaintext&widgetCommonId=" +
            EncodePercents(widgetCommonId);
        // Later pages send back the requestId from the previous answer, so that they continue the
        // same listing.
        if (page > 0) query += "&page=" + std::to_string(page) + "&requestId=" + EncodePercents(requestId);
        Send({}, query, {this, [take, page](const BoardAnswer& answer) { take(page, answer); }});
    };
    listing->ask(0, "");
}

}
