/*
 * Tests the login server, the storage and the game server side by side and shows the findings in
 * one popup. Start creates a Search for each and starts them; each sends its question and reports
 * through End, or runs into the time limit. Searches collects the results and counts down, and the
 * last one opens the popup. The collection lives in Process, so it outlasts the call of Start.
 */
#include "client/devtools/FullDiagnostics.h"

#include "base/core/CustomDate.h"
#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "client/device/diagnostics/DiagnosticsRunner.h"
#include "client/device/diagnostics/HTTPDiagnosticsHelper.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/link/StorageClient.h"
#include "client/screens/PopupSystem.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"

#include <list>

namespace tolvex {

namespace {

// Applies to each search separately; as they run at the same time, the limits don't add up.
constexpr float longestSearch = 10; // seconds

class Search : public DiagnosticsRunner {
public:
    using Question = void (*)(Search& search);
    Search(DiagnosticsIssueType issueType, Question ask) : DiagnosticsRunner(issueType, longestSearch), ask(ask) {}

    void StartDiagnostics(OnResult onFinished) override {
        // Comes before the question, so the runner already has `onFinished` if the answer arrives
        // at once.
        DiagnosticsRunner::StartDiagnostics(std::move(onFinished));
        ask(*this);
    }
    // `error` is empty on success. Results after the timeout are ignored.
    void End(const std::string& error) {
        // A search that timed out has already been counted; finishing it again would lower
        // `running` twice.
        if (Result().isTimedOut) return;
        Result().errorMessage = error;
        Finish();
    }

private:
    Question ask;
};

// Checks the server that is needed before the login.
void AskLoginServer(Search& search) {
    // A status means that the server answered, but with a failure, such as "Status 503"; without
    // one, no connection was made. The analytics are sent even when End ignores a late result.
    const auto failed = [&search](std::optional<int> status) {
        HTTPDiagnosticsHelper::SendAnalyticsData(status ? HttpFailCode::BadStatusCode : HttpFailCode::ConnectFailure,
                                                 status ? std::optional(HttpStatusCode{*status}) : std::nullopt);
        search.End(status ? "Status " + std::to_string(*status) : "It cannot be reached");
    };
    Service::Get<INetworkService>().GetFeatures(
        {}, {&search, [&search](const DeviceFeaturesResponseV2&) { search.End(""); }}, {&search, failed});
}

// Forces a request, even if the tables are up to date.
void AskStorage(Search& search) {
    StorageClient::SetShouldResyncFromServer();
    StorageClient::SyncStorage({&search, [&search] { search.End(""); }},
                               {&search, [&search] { search.End("The tables cannot be loaded"); }});
}

// Any valid response counts as success; the time in it isn't used.
void AskGameServer(Search& search) {
    Service::Get<INetworkService>().SendOperationRequest(
        Operations::TimeOp, {.ClientTime = CustomDate::ToCustomDate(DateTime::UtcNow())},
        {&search, [&search](const TimeResponse&) { search.End(""); }},
        {&search, [&search](std::int16_t code) { search.End("Error " + std::to_string(code)); }});
}

struct Searches : Trackable {
    // A list, because the pending callbacks hold references to its elements, and adding to a list
    // doesn't move them.
    std::list<Search> all;
    std::size_t running = 0;
    std::vector<std::string> findings;

    void HandleResult(const DiagnosticResult& result) {
        Log::i(result.ToString());
        // Findings are in the order of arrival, not of the start. The timeout is tested first, so
        // it takes precedence over an error text.
        findings.push_back(Format("{0}: {1}", result.diagnosticsIssueType,
                                  result.isTimedOut    ? "No answer"
                                  : result.IsSucceed() ? Format("Fine after {0:F2} s", result.TimeSeconds())
                                                       : result.errorMessage));
        // Relies on exactly one result per search: a missing one would keep the popup from opening
        // and block later runs.
        if (--running == 0) PopupSystem::Instance().ShowMessagePopup(Text::Join(findings, "\n"));
    }
};

}

void FullDiagnostics::Start() {
    auto& searches = Process::Get<Searches>();
    // A second start during a run would destroy searches that are still waiting for their answers.
    if (searches.running > 0) return;
    searches.findings.clear();
    searches.all.clear(); // drops the pending responses of an earlier run
    searches.all.emplace_back(DiagnosticsIssueType::LoginServer, &AskLoginServer);
    searches.all.emplace_back(DiagnosticsIssueType::Storage, &AskStorage);
    searches.all.emplace_back(DiagnosticsIssueType::GameServer, &AskGameServer);
    // Set to the full count before the first start. If it grew search by search, a quick first
    // result could reach zero and open the popup too early.
    searches.running = searches.all.size();
    for (Search& search : searches.all)
        search.StartDiagnostics({&searches, &Searches::HandleResult});
}

}
