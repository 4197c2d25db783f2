/*
 * Starts, describes and ends player accounts, and keeps their features, language and test groups.
 * The first user info request of a player whose gym is 0 runs Accounts::Begin, which passes an
 * AccountStart and then an AccountBegun to the registered Adds handlers. The handlers here fill
 * AccountState and the Manager row, from which later responses are made. Accounts::End passes on
 * an AccountEnd, whose handler sets the gym back to 0, so that the next user info request begins a
 * new account.
 */
#include "server/player/Account.h"

#include "server/foundation/Adds.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Operations.h"
#include "server/foundation/Report.h"
#include "server/foundation/Transaction.h"
#include "server/foundation/Worlds.h"
#include "server/player/Anonymity.h"
#include "server/player/Letters.h"
#include "server/tables/Manager.h"
#include "shared/data/Storage.h"
#include "shared/enums/Unlocks.h"
#include "shared/messages/Account.h"
#include "shared/messages/ChangeProperties.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/rules/NameGuru.h"
#include "shared/tables/IapGSI.h"
#include "shared/tables/NationalityGSI.h"
#include "shared/tables/UnlocksGSI.h"

#include <algorithm>
#include <array>
#include <vector>

namespace tolvex::server {

DESCRIBE(AccountState) {
    FIELDS(ClientData, OnboardingCompletedTicks, GivenCohorts, Cohorts, Unlocks, UnlockedAt);
}

// A group is the name of its test, an underscore and a suffix. "ab_ad_perk_test" matches
// "ab_ad_perk_test_B", but not "ab_ad_perk_testing_B", where an "i" follows, nor a bare
// "ab_ad_perk_test", which is too short.
bool AccountState::IsInTest(std::string_view test) const {
    return std::ranges::any_of(Cohorts, [&](const std::string& cohort) {
        return cohort.size() > test.size() && cohort.starts_with(test) && cohort[test.size()] == '_';
    });
}

// Empty until SetLanguage accepts a language; until then LanguageOf answers "en".
struct LanguageState {
    std::string Language;
    DESCRIBED(LanguageState)
};

DESCRIBE(LanguageState) {
    FIELDS(Language);
}

// Unlocking a feature again adds no duplicate and keeps its first time, but still reports it among
// the player's changes.
void Features::Unlock(Player& player, std::int32_t feature) {
    auto& account = player.Get<AccountState>();
    if (!std::ranges::count(account.Unlocks, feature)) {
        account.Unlocks.push_back(feature);
        account.UnlockedAt[feature] = player.Tx.Now();
    }
    // Null for a feature that the player started with, because FirstUnlocks fills only the list.
    // The creation time of the account is reported instead, as in the profile below.
    const std::int32_t* since = account.UnlockedAt.Find(feature);
    Report(player.Changes.ChangedUnlocks, UserUnlocksDTO{feature, true, since ? *since : player.Profile().Created},
           &UserUnlocksDTO::FeatureUnlockedKey);
}

void Features::Lock(Player& player, Unlocks feature) {
    const auto id = static_cast<std::int32_t>(feature);
    auto& account = player.Get<AccountState>();
    // A feature that isn't unlocked changes nothing and isn't reported.
    if (std::erase(account.Unlocks, id) == 0) return;
    account.UnlockedAt.Erase(id);
    player.Changes.ChangedUnlocks.Emplace().push_back(
        std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{id, false, player.Tx.Now()}));
}

bool Features::Has(Player& player, Unlocks feature) {
    return std::ranges::count(player.Get<AccountState>().Unlocks, static_cast<std::int32_t>(feature)) > 0;
}

void Features::Require(Player& player, Unlocks feature, CustomErrorCode refusal) {
    // None means that nothing is required, so it passes without a look at the account.
    if (feature != Unlocks::None && !Has(player, feature)) throw Refusal(refusal);
}

// A new account doesn't include paid features: the fight pass, the growth fund, and the removal of advertisements.
static std::vector<std::int32_t> FirstUnlocks(bool isSeasoned) {
    // One product that contains the feature is enough to make it a sold one.
    const auto isSold = [](std::int32_t key) {
        return std::ranges::any_of(Storage::GetGrid<IapGSI>()->Values(), [key](const auto& product) {
            return std::ranges::count(product.second->UnlocksContents, key) > 0;
        });
    };
    std::vector<std::int32_t> features;
    const auto& unlocks = *Storage::GetGrid<UnlocksGSI>();
    // Without a career, only the default features count. With one, those that no product contains
    // are added; a sold feature still gets in if its row makes it a default.
    for (const auto key : unlocks.Keys())
        if ((isSeasoned && !isSold(key)) || unlocks.Get(key)->Default)
            features.push_back(static_cast<std::int32_t>(key));
    return features;
}

static const Adds<AccountStart> names([](Player& player, AccountStart& start) {
    auto& account = player.Get<AccountState>();
    // The lists start out equal. A device later changes only Cohorts, so GivenCohorts still has
    // the server's choice for the tests that the device leaves out.
    account.Cohorts = account.GivenCohorts = start.Cohorts;
    auto& manager = player.Profile();
    // Players choose their names in the tutorial; those who skip it get generated names.
    const auto names = start.IsTutorialDone ? NameGuru::SuggestNames() : NameGuru::NamePair();
    manager.ManagerName = names.manager;
    manager.GymName = names.gym;
    // A career has fixed names, which replace either kind of generated ones.
    if (start.IsSeasoned) {
        manager.ManagerName = "Old Hand";
        manager.GymName = "The Iron Room";
    }
    // Assigned directly and not through Features::Unlock, so UnlockedAt gets no times and nothing
    // is reported as a change.
    account.Unlocks = FirstUnlocks(start.IsSeasoned);
});

static const Adds<AccountEnd> fame([](Player& player, AccountEnd&) {
    auto& manager = player.Profile();
    manager.Points = manager.Trophies = 0;
    // The handler of user info requests takes gym 0 as the sign of an account that has yet to
    // begin.
    manager.Gym = 0;
    manager.Created = player.Tx.Now(); // signing in again after deletion creates a new account
});

static const Adds<LoginBatchResponse> onboarding([](Player& player, LoginBatchResponse& response) {
    // 0 ticks mean that the tutorial isn't completed; the response then gets no time.
    const std::int64_t completed = player.Get<AccountState>().OnboardingCompletedTicks;
    if (completed != 0) response.OnboardingCompletionTimeUTCTicks = completed;
});

static const Adds<UserInfoResponse> profile([](Player& player, UserInfoResponse& response) {
    const Manager& manager = *player.Tx.Read<Manager>(player.Id());
    response.ManagerName = manager.ManagerName;
    response.GymName = manager.GymName;
    response.NatonalityId = manager.NationalityId;
    response.SelectedAvatarId = manager.AvatarId;
    response.Created = manager.Created;
    response.ShowVipStatus = manager.ShowVipStatus;
    response.FightersArePrivate = manager.FightersArePrivate;
    const auto& account = player.Get<AccountState>();
    response.HasCompletedOnboardingOnAnyWorld = account.OnboardingCompletedTicks != 0;
    response.Cohorts = account.Cohorts;
    response.UserUnlocks.Emplace();
    for (const std::int32_t feature : account.Unlocks) {
        const std::int32_t* const later = account.UnlockedAt.Find(feature);
        response.UserUnlocks.push_back(
            std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{feature, true, later ? *later : manager.Created}));
    }
});

namespace {

// Chooses the start of a new account by the player's login and the server's settings.
AccountStart StartOf(const Player& player) {
    // Worked out anew from the logins and the current settings at each call, and stored nowhere.
    // UnlockFirst and RestoreGroups call this for existing accounts, so changed settings also
    // affect what those get.
    const Json wanted = player.Server().Settings();
    Store& store = player.Server().GetStore();
    const auto logins = store.LoginsOf(player.Id());
    AccountStart start;
    // The start of a login counts only where GivesCareers and Worlds::IsFirst both hold. Otherwise
    // "captain" and "veteran" begin like any other login.
    const auto begins = [&](std::string_view name) {
        return player.Server().GivesCareers() && Worlds::IsFirst(store, player.Id()) &&
               std::ranges::any_of(logins, [&](const KeptLogin& login) { return login.start == name; });
    };
    const bool isCaptain = begins("captain");
    // A captain is seasoned too, so code that gives careers needs to check only IsSeasoned.
    start.IsSeasoned = isCaptain || begins("veteran");
    start.LeadsTeam = isCaptain;
    if (const Json* done = wanted.Find("tutorialDone")) start.IsTutorialDone = done->AsBool();
    // Default test groups, unless the settings name some. Some tests include only every second or third player.
    if (!wanted.Contains("cohorts")) {
        start.Cohorts = {"ab_key_pack_breakdown_test_B", "ab_ad_perk_test_B", "ab_ads_watching_incentive_test_B",
                         "ab_morvisk_survey_test_B"};
        // Player 6 gets both groups, 8 only the first, 9 only the second and 7 neither. This hangs
        // on the id alone, so a later call makes the same choice.
        if (player.Id() % 2 == 0) start.Cohorts.emplace_back("ab_individual_package_test_B");
        if (player.Id() % 3 == 0) start.Cohorts.emplace_back("ab_rewarded_interstitial_test_B");
    }
    // Groups in the settings replace the default ones altogether: an empty list leaves only the
    // group for seasoned players below.
    for (const Json& cohort : wanted["cohorts"].Elements())
        start.Cohorts.push_back(cohort.AsText());
    if (start.IsSeasoned) start.Cohorts.emplace_back("ab_new_recruiting_flow_test_A");
    return start;
}

// Guesses a player's country from the language: "DE", "BR" or "AR-EG" name a country, others a language.
std::uint8_t OriginOf(const std::string& language) {
    // Codes that name a language but not its country: "JA" is looked up as "JP".
    constexpr std::array<std::pair<std::string_view, std::string_view>, 2> homes{{{"JA", "JP"}, {"KO", "KR"}}};
    // Without a hyphen, find returns npos, and npos + 1 wraps to 0, so "DE" stays whole. For
    // "AR-EG" the sum is 3, which leaves "EG".
    std::string_view country = std::string_view(language).substr(language.find('-') + 1);
    for (const auto& [tongue, home] : homes)
        if (country == tongue) country = home;
    const auto row = Storage::GetGrid<NationalityGSI>()->First(&NationalityGRSI::CountryCodeISOAlpha2, country);
    // If no row has this code, the player gets the nationality of a default Manager.
    return row ? row->InnerKey() : Manager().NationalityId;
}

// Turns "ab_ad_perk_test_B" into "ab_ad_perk_test".
std::string_view TestOf(std::string_view cohort) {
    // Without an underscore, rfind returns npos and the whole name is kept.
    return cohort.substr(0, cohort.rfind('_'));
}

// Adds the server's groups for all tests that `groups` doesn't name.
std::vector<std::string> WithOthers(std::vector<std::string> groups, const std::vector<std::string>& ofServer) {
    // A copy, because the call below appends to `groups` while the condition searches the names.
    const std::vector<std::string> named = groups;
    std::ranges::copy_if(ofServer, std::back_inserter(groups), [&](const std::string& given) {
        // If "ab_ad_perk_test_A" is named, the server's "ab_ad_perk_test_B" is left out, while
        // "ab_key_pack_breakdown_test_B" is added.
        return std::ranges::count(named, TestOf(given), TestOf) == 0;
    });
    return groups;
}

// Accounts of earlier versions may have lost groups when a device named others.
void RestoreGroups(Player& player) {
    auto& account = player.Get<AccountState>();
    // Accounts that know the server's choice are left alone. For the others, the groups in Cohorts
    // take precedence and only the missing tests are added.
    if (!account.GivenCohorts.empty()) return;
    account.GivenCohorts = StartOf(player).Cohorts;
    account.Cohorts = WithOthers(account.Cohorts, account.GivenCohorts);
}

}

void Accounts::Begin(Player& player) {
    AccountStart start = StartOf(player);
    // Handlers get `start` by reference and may change it. AccountBegun is made from it only
    // afterwards, when they have filled the account.
    Adds<AccountStart>::To(player, start);
    Adds<AccountBegun>::To(player, {.IsSeasoned = start.IsSeasoned, .LeadsTeam = start.LeadsTeam});
    EndRequest(player); // the initial state may already complete quests
}

void Accounts::UnlockFirst(Player& player) {
    // Replaces the whole list. Features that were earned or bought since the start are gone until
    // the caller unlocks them again, as RenewState does.
    player.Get<AccountState>().Unlocks = FirstUnlocks(StartOf(player).IsSeasoned);
}

std::string Accounts::LanguageOf(Transaction& tx, std::int64_t player) {
    const std::string& chosen = tx.PlayerOf(player).Get<LanguageState>().Language;
    return chosen.empty() ? "en" : chosen;
}

void Accounts::SetLanguage(Player& player, const std::string& language) {
    constexpr std::size_t longest = 20;
    // An empty language or one of more than 20 bytes is ignored, and the earlier choice stays.
    if (!language.empty() && language.size() <= longest) player.Get<LanguageState>().Language = language;
}

void Accounts::End(Player& player) {
    Anonymity::Begin(player);
    // The handlers can still use the player's data, because Forget comes last.
    Adds<AccountEnd>::To(player, {});
    Adds<AccountGone>::To(player, {});
    Letters::Forget(player); // with those that this has caused
    player.Forget();
}

static const Handles userInfo(Operations::UserInfoOp,
                              [](Player& player, const UserInfoRequest& request, UserInfoResponse& response) {
                                  if (player.Tx.Read<Manager>(player.Id())->Gym == 0) {
                                      // Set before Begin, so that the handlers of a new account
                                      // already find the nationality.
                                      player.Profile().NationalityId = OriginOf(request.LanguageCode);
                                      Accounts::Begin(player);
                                  }
                                  // Has to precede the handlers of the response at the end, which
                                  // copy the groups into it.
                                  RestoreGroups(player);
                                  Accounts::SetLanguage(player, request.LanguageCode);
                                  response.Id = player.Id();
                                  response.WorldName = Worlds::NameOf(player.Server().GetStore(), player.Id());
                                  response.UserDisciplines.Emplace();
                                  response.Logins.Emplace();
                                  Adds<UserInfoResponse>::To(player, response);
                              });

static const Handles getClientData(Operations::GetClientDataOp,
                                   [](Player& player, const GetClientDataRequest&, GetClientDataResponse& response) {
                                       response.ClientData = player.Get<AccountState>().ClientData;
                                   });

static const Handles setClientData(Operations::SetClientDataOp,
                                   [](Player& player, const SetClientDataRequest& request, SetClientDataResponse&) {
                                       // Exactly 4096 bytes are still accepted. The check comes
                                       // before the assignment, so a refused request leaves the
                                       // kept data as it was.
                                       if (request.ClientData.size() > 4096)
                                           throw Refusal(CustomErrorCode::InvalidOperation);
                                       player.Get<AccountState>().ClientData = request.ClientData;
                                   });

static const Handles setCohorts(Operations::SetCohortsOp,
                                [](Player& player, const SetCohortsRequest& request, SetCohortsResponse& response) {
                                    // Other groups change the rewards and prices, so only the operator chooses them.
                                    std::vector<std::string> tests = request.Cohorts;
                                    std::erase_if(tests, [](const auto& group) { return !group.starts_with("ab_"); });
                                    auto& account = player.Get<AccountState>();
                                    // Starts from GivenCohorts each time and not from the last
                                    // result. A request without groups thus brings back the
                                    // server's own ones.
                                    account.Cohorts = WithOthers(std::move(tests), account.GivenCohorts);
                                    // The answer is the merged list: it may lack groups that the
                                    // device named and have others that it didn't.
                                    response.Cohorts = account.Cohorts;
                                });

}
