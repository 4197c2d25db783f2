/*
 * Rewrites rows of the static data for the player's cohorts, and tells the server which groups he
 * is in. Init() subscribes to what can change the outcome: loaded static data, an updated user and
 * a new remote configuration. These lead to Refresh(), which resets the rows, applies the tests in
 * order, announces a change and then synchronises; a configuration without cohorts only
 * synchronises. Nothing is applied until Init() has run and both the static data and the source of
 * the cohorts are ready. One State per process holds the progress, including the flag that keeps
 * requests from overlapping.
 */
#include "client/player/CohortsABTestingController.h"

#include "base/core/Format.h"
#include "base/core/Guarded.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/core/Text.h"
#include "client/foundation/Constant.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/PlayerPrefs.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/partners/IRemoteConfigurationService.h"
#include "client/partners/VekAnalytics.h"
#include "client/player/UserCohort.h"
#include "client/player/UserController.h"
#include "client/player/UserOperations.h"
#include "shared/data/Storage.h"
#include "shared/tables/CohortOverrideGSI.h"

#include <algorithm>
#include <utility>

namespace tolvex {

namespace {

// Only these tables are reset. A table that a test names in its CohortStorageKeys has to be here
// too, or its changed rows would outlast the cohort.
constexpr StorageKeyType cohortAffectedStorageKeys[] = {StorageKeyType::Configs, StorageKeyType::Iap,
                                                        StorageKeyType::Quests};

using OverriddenRows = CohortOverrideGSI::ByName<CohortOverrideGSI::ByName<const CohortOverrideGRSI*>>;

// Null when the cohort changes nothing in the table. The sheet refers to tables by the
// enumerator's name.
const OverriddenRows* FindRows(const CohortOverrideGSI::ByName<OverriddenRows>& byTable, StorageKeyType table) {
    const auto rows = byTable.find(Enumeration::Name(table));
    return rows == byTable.end() ? nullptr : &rows->second;
}

// Restores the original values of all rows that any cohort may have changed.
void ResetCohortAffectedRows(const CohortOverrideGSI::Cache& cache) {
    // Goes through every cohort of the sheet, not just the applied ones, because the rows may
    // still carry the values of a previous player or group.
    for (const StorageKeyType table : cohortAffectedStorageKeys) {
        const auto grid = Storage::Implementation()->GetGrid(table);
        for (const auto& [cohort, byTable] : cache)
            if (const OverriddenRows* const rows = FindRows(byTable, table))
                for (const auto& [id, properties] : *rows)
                    grid->ResetRowFromBaseStorage(id);
    }
}

void ApplyCohortToStorage(StorageKeyType table, const OverriddenRows& rows) {
    const auto grid = Storage::Implementation()->GetGrid(table);
    // Each property is applied and guarded by itself, so a bad value costs only that property and
    // not the rest of the row.
    for (const auto& [id, properties] : rows)
        for (const auto& [property, change] : properties)
            Guarded("a cohort's override, which is left out", [&] { grid->OverrideRow(id, {&change, 1}); });
}

// In order, since a later test may depend on an earlier one. Returns the names of the cohorts.
std::vector<std::string> ApplyCohortsOverwrites(const CohortOverrideGSI::Cache& cache) {
    std::vector<std::string> names;
    for (const UserAbTest* test : UserABTests::AllTests()) {
        // Ask for the name here and not in a loop beforehand: by now the rows of the earlier tests
        // have been changed.
        const std::string name = test->GetCohortNameToApply();
        if (name.empty() || test->CohortStorageKeys.empty()) continue;
        // Noted before the sheet is searched, so a cohort without override values still counts as
        // applied when Apply() compares the lists.
        names.push_back(name);
        const auto cohort = cache.find(name);
        if (cohort == cache.end()) {
            Log::e(Format("Cohorts storage sheet doesn't contain the cohort override values for name: {0}", name));
            continue;
        }
        for (const StorageKeyType table : test->CohortStorageKeys)
            if (const OverriddenRows* const rows = FindRows(cohort->second, table)) ApplyCohortToStorage(table, *rows);
    }
    return names;
}

bool HasRemoteCohorts() {
    const auto* const remote = Service::TryGet<IRemoteConfigurationService>();
    return remote && !remote->GetAllKeys("ab").empty();
}

struct State : Trackable {
    Event<> onCohortsApplied;
    Event<> onServerAdoptedCohorts;
    // Actions that wait for the first application; the list is emptied when they run.
    Event<> onceApplied;
    bool isInitialised = false;
    bool isApplied = false;
    std::vector<std::string> appliedCohorts;
    // Weak, so that it can tell a newly loaded storage from the old one without keeping the old
    // one alive.
    std::weak_ptr<StorageImplementation> appliedTo;
    bool isSending = false;

    void Listen();
    bool IsSourceReady() const;
    void Apply();
    void Refresh();
    void OnRemoteConfigurationReady();
};

State& GetState() {
    return Process::Get<State>();
}

void State::Listen() {
    // Init() may run again, and a second subscription would handle each event twice.
    if (std::exchange(isInitialised, true)) return;
    Storage::OnLoaded() += {this, &State::Refresh};
    MessageHub::Instance().Subscribe<UserInfoUpdatedGM>({this, [this](const UserInfoUpdatedGM&) { Refresh(); }});
    if (auto* const remote = Service::TryGet<IRemoteConfigurationService>()) {
        remote->OnConfigurationUpdated += {this, &State::OnRemoteConfigurationReady};
    }
}

// Uses the game server's groups, unless the remote configuration names some itself.
void State::OnRemoteConfigurationReady() {
    // Reads the preference and not CurrentCohortSource(), which Init() may have switched to
    // backendUser before the configuration arrived.
    const IntPlayerPrefs kept(Constant::PlayerPref::CurrentCohortsSource); // set by developers
    if (static_cast<CohortSource>(kept.GetValue()) != CohortSource::remoteFirebase) return;
    // The rows stay as they are, but groups sent earlier may have to be withdrawn from the server.
    if (!HasRemoteCohorts()) return CohortsABTestingController::SyncCohortsToServerIfNeeded();
    UserController::UserCohort().SetCohortsSource(CohortSource::remoteFirebase, false);
    Refresh();
}

// Until the source is ready, the tests could give groups that change a moment later. Sources that
// are not listed here have nothing to wait for.
bool State::IsSourceReady() const {
    switch (UserController::UserCohort().CurrentCohortSource()) {
    case CohortSource::remoteFirebase: {
        const auto* const remote = Service::TryGet<IRemoteConfigurationService>();
        return remote && remote->IsConfigurationFetched();
    }
    case CohortSource::backendUser:
        return UserController::HasUserData();
    default:
        return true;
    }
}

void State::Apply() {
    if (!isInitialised || !Storage::IsLoaded() || !IsSourceReady()) return;
    const auto overrides = Storage::GetGrid<CohortOverrideGSI>();
    // The reset must come first: a row that only the former cohort changed would otherwise keep
    // its value.
    ResetCohortAffectedRows(overrides->GetCache());
    std::vector<std::string> cohorts = ApplyCohortsOverwrites(overrides->GetCache());

    const auto storage = Storage::Implementation();
    // The rows have been rewritten by now, so this skips only the announcement. The same names in
    // the same storage stay silent, but the same names in a new storage are announced, since its
    // rows are new to the listeners. The first run is announced even without any cohort, so that
    // waiting actions don't hang.
    if (isApplied && cohorts == appliedCohorts && appliedTo.lock() == storage) return;
    Log::i("Applied the cohorts: " + Text::Join(cohorts, ", "));
    isApplied = true;
    appliedCohorts = std::move(cohorts);
    appliedTo = storage;
    for (const auto& [test, group] : UserController::UserCohort().ClientCohorts())
        if (!group.empty()) VekAnalytics::SetProperty(test, group);
    onCohortsApplied();
    // Takes the list out before running it, so each action runs once. One that is registered
    // meanwhile runs at once, as isApplied is already true.
    std::exchange(onceApplied, {})();
}

void State::Refresh() {
    Apply();
    // Stays true after the first success, so later calls synchronise even when Apply() had to stop
    // early.
    if (isApplied) CohortsABTestingController::SyncCohortsToServerIfNeeded();
}

}

void CohortsABTestingController::Init() {
    State& state = GetState();
    // Comes before Refresh(), because Apply() refuses to work until isInitialised is set.
    state.Listen();
    // The game doesn't wait for a configuration that may never come.
    if (UserController::UserCohort().CurrentCohortSource() == CohortSource::remoteFirebase && !HasRemoteCohorts())
        UserController::UserCohort().SetCohortsSource(CohortSource::backendUser, false);
    // Covers static data and a user that were loaded before the subscriptions existed.
    state.Refresh();
}

Event<>& CohortsABTestingController::OnCohortsApplied() {
    return GetState().onCohortsApplied;
}

Event<>& CohortsABTestingController::OnServerAdoptedCohorts() {
    return GetState().onServerAdoptedCohorts;
}

void CohortsABTestingController::RunAfterCohortsOverrideApply(const Delegate<>& action) {
    if (GetState().isApplied)
        action();
    else
        GetState().onceApplied += action;
}

void CohortsABTestingController::ApplyEcpmCohorts(bool shouldSyncWithServer) {
    // Before the first application there is nothing to renew; Refresh() will evaluate the tests
    // with the new state anyway.
    if (!GetState().isApplied) return;
    GetState().Apply();
    if (shouldSyncWithServer) SyncCohortsToServerIfNeeded();
}

// One request at a time, since the server keeps the last one that arrives. An empty list restores the server's groups
// when the remote configuration names none any more.
void CohortsABTestingController::SyncCohortsToServerIfNeeded() {
    constexpr const char* sentKey = "SentCohorts"; // what the server has confirmed
    State& state = GetState();
    if (state.isSending || !UserController::HasUserData()) return;
    const auto cohorts = UserController::UserCohort().SendingCohortsArray();
    const Cohorts& known = UserController::UserCohort().OfServer();
    const bool areKnown =
        std::ranges::all_of(cohorts, [&](const std::string& cohort) { return std::ranges::count(known, cohort) > 0; });
    const std::string text = Text::Join(cohorts, ",");
    // Both checks are needed. If the server knows A and B but only A is left to send, areKnown is
    // true, and just the text "A" against the confirmed "A,B" shows the change. If the server has
    // lost A, the text still matches and areKnown shows it.
    if (areKnown && text == UserPlayerPrefs::GetString(sentKey)) return;
    const auto* const remote = Service::TryGet<IRemoteConfigurationService>();
    if (cohorts.empty() && remote && !remote->IsConfigurationFetched()) return; // the configuration may still name some
    state.isSending = true;
    // Remembered because another account may be open when the answer comes, and the confirmation
    // belongs to the one that asked.
    const std::int64_t player = UserController::CurrentOrLastUserID();
    UserOperations::SyncCohortsToServer(
        {&state, [&state, cohorts, text, player](bool worked) {
             // Cleared first, or the repeated call below would return at once.
             state.isSending = false;
             const bool isCurrentPlayer = player == UserController::CurrentOrLastUserID();
             if (worked && isCurrentPlayer) UserPlayerPrefs::SetString(sentKey, text);
             // Sends changes that were made during the request.
             const bool isLatest = isCurrentPlayer && cohorts == UserController::UserCohort().SendingCohortsArray();
             // Also sends the groups of a new player. A failed request with unchanged groups isn't
             // repeated here; it waits for the next call.
             if (!isLatest) return SyncCohortsToServerIfNeeded();
             if (worked) state.onServerAdoptedCohorts();
         }});
}

std::string CohortsABTestingController::GetTemplateVariantSuffix(std::string_view templateName) {
    if (templateName != "DealsPackPopup") return {};
    const std::string group = UserABTests::IndividualPackageTest.GetTestValue();
    // Group "b" gives "_variantB"; without a group the plain template is used.
    return group.empty() ? "" : "_variant" + Text::ToUpper(group);
}

}
