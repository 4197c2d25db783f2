// Stands for the partners who pay for advertisements and surveys. They report what a player really watched and
// answered, so the client isn't trusted.
#include "base/core/Errors.h"
#include "base/core/Seconds.h"
#include "base/core/SecureRandom.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/PartnerEnd.h"
#include "server/foundation/Transaction.h"
#include "server/player/Advertising.h"
#include "server/player/Wallet.h"
#include "shared/messages/Advertisements.h"

#include <algorithm>
#include <array>

namespace tolvex::server {

namespace {

// Load makes room at this number by dropping an unfinished view. Finished ones are still owed to
// the player and stay, so the list can grow beyond it.
constexpr std::size_t MostImpressions = 24;

// Advertisements that pay more load more slowly or sometimes aren't available.
struct Unit {
    std::string_view id;
    std::int32_t seconds;
    std::int32_t milliseconds; // until a page has been loaded
    std::int32_t failsEvery;   // 0 for never
    double revenue;
};
constexpr std::array units{Unit{"5f1c07ab93de4a62", 12, 1800, 5, 0.0024}, Unit{"b83e61d2470f9c15", 12, 500, 0, 0.0013},
                           Unit{"2a97c4e8f05b3d71", 7, 900, 7, 0.0021}};

constexpr std::array pages{"Towel", "MatCleaner", "Wraps", "Mouthguard", "Bell", "Bag", "Laundry", "Undercard", "Tea"};

// Each question has its id and the number of its possible answers; Survey accepts answers from 1
// up to that number.
std::vector<SurveyQuestion> Questions() {
    return {{"1", 4}, {"2", 4}, {"3", 4}};
}

AdvertisementAnswer Refuse(AdvertisementRefusal refusal) {
    return {.Refusal = refusal, .Advertisement = {}};
}

// Loading only enters the advertisement in the list, under a new random number. The client has to
// send this number with each later step, and the view earns nothing until Show has accepted its
// beginning and its end.
AdvertisementAnswer Load(Player& player, const std::string& id) {
    const auto unit = std::ranges::find(units, id, &Unit::id);
    if (unit == units.end()) return Refuse(AdvertisementRefusal::UnknownUnit);
    auto& state = player.Get<AdvertisersState>();
    // Counts loads of all units together and also those refused below. A unit that fails on turn 5
    // can therefore load on turn 6.
    const std::int32_t turn = ++state.Loads;
    if (unit->failsEvery > 0 && turn % unit->failsEvery == 0) return Refuse(AdvertisementRefusal::NothingToShow);
    Impression impression;
    impression.Number = SecureRandom::Hex(16);
    impression.Seconds = unit->seconds;
    // Forgets advertisements first that were loaded but never shown.
    const auto isIdle = [](const Impression& one) { return one.EndedAt == 0; };
    // Takes the oldest view that hasn't ended, which may be one that has begun.
    if (state.Impressions.size() >= MostImpressions)
        if (const auto idle = std::ranges::find_if(state.Impressions, isIdle); idle != state.Impressions.end())
            state.Impressions.erase(idle);
    state.Impressions.push_back(impression);
    // Page and revenue follow from the turn, so they vary but can be foreseen. On turn 4 the first
    // unit shows pages[4], "Bell", and earns 0.0024 + 1 * 0.0002 = 0.0026.
    return {.Refusal = {},
            .Advertisement = {.Number = impression.Number,
                              .Page = pages[static_cast<std::size_t>(turn) % pages.size()],
                              .Seconds = unit->seconds,
                              .LoadingMilliseconds = unit->milliseconds,
                              .Revenue = unit->revenue + (turn % 3) * 0.0002,
                              .Precision = "exact",
                              .Network = "Tallow Street"}};
}

// Takes a view from loaded to begun to ended. Times come from the server's clock, not from the
// request. An answer without a refusal means that the step is accepted, also when it was already
// done before.
AdvertisementAnswer Show(Player& player, std::string_view step, const AdvertisementRequest& request) {
    auto& state = player.Get<AdvertisersState>();
    const auto find = [&] { return std::ranges::find(state.Impressions, request.Number, &Impression::Number); };
    auto impression = find();
    if (impression == state.Impressions.end()) return Refuse(AdvertisementRefusal::NotWatched);
    const std::int32_t now = player.Tx.Now();
    // One second is allowed for rounding, as times are whole seconds: a view of 12 seconds counts
    // as complete from 11 on. Finished views have passed this test once and so are never cut
    // short.
    const auto isCutShort = [now](const Impression& one) {
        return one.BegunAt != 0 && now - one.BegunAt < one.Seconds - 1;
    };
    if (step == "Begin") {
        // The first beginning stays in force, so repeating the step doesn't start the time again.
        if (impression->BegunAt != 0) return {}; // the game has missed the first answer
        // Nobody watches two at the same time: who begins the next one has left the last before its end.
        std::erase_if(state.Impressions, isCutShort);
        // Erasing moves the entries and makes the old iterator invalid. This view hasn't begun, so
        // it wasn't erased and is found again.
        impression = find();
        impression->BegunAt = now;
        // An interstitial between two screens has its own placement name.
        const auto placement = Enumeration::Parse<VideoAd>(request.Placement);
        impression->Placement = placement.value_or(VideoAd::RewardedInterstitial);
        // Only views with a known placement count towards a reward without watching; see NeedsNone
        // in Advertising.cpp.
        if (placement) ++state.ShownSinceOffer;
        return {};
    }
    // Rejects a view that was reported as complete too early.
    if (impression->BegunAt == 0 || isCutShort(*impression)) return Refuse(AdvertisementRefusal::NotWatched);
    // A repeated end keeps the first time.
    if (impression->EndedAt == 0) impression->EndedAt = now;
    return {};
}

// Pays the player for a completed offer of a partner.
void PayCommission(Player& player, const ItemIdCounts& items) {
    IronSourceOfferwallCommissionDTO commission;
    commission.Id = SecureRandom::Hex(8);
    commission.RewardedCountableItems = Wallet::Reward(player, items);
    // The items are already paid above; this is only the news of it. A player who is online gets
    // it at once, for others it waits in the state until the login.
    if (player.Server().Online().Has(player.Id()))
        player.Tx.Push(player.Id(), CustomEventCode::IronSourceOfferwallCommission, commission);
    else
        player.Get<AdvertisingState>().Commissions.push_back(std::move(commission));
}

// Visiting the advertiser's page earns a small reward once a day.
AdvertisementAnswer Visit(Player& player, const std::string& number) {
    auto& state = player.Get<AdvertisersState>();
    // The view must have begun, but needn't have ended, for its page to be visited.
    const auto impression = std::ranges::find(state.Impressions, number, &Impression::Number);
    if (impression == state.Impressions.end() || impression->BegunAt == 0)
        return Refuse(AdvertisementRefusal::NotWatched);
    const std::int32_t today = player.Tx.Now() / day;
    // The day is stored by every visit, but only the first one of the day finds another day there
    // and pays.
    if (std::exchange(state.VisitedOn, today) != today) PayCommission(player, {{CurrencyType::Credits, 2}});
    return {};
}

// Opening gives the questions and changes nothing. Finishing stores the day and the result, from
// which the reward is later taken.
SurveyAnswer Survey(Player& player, std::string_view step, const SurveyRequest& request) {
    auto& state = player.Get<AdvertisersState>();
    const std::int32_t today = player.Tx.Now() / day;
    const auto questions = Questions();
    // The player may have missed the first response.
    if (state.SurveyedOn == today) return {.Questions = {}, .Percentage = step == "Open" ? 0 : state.SurveyPercentage};
    if (step == "Open") return {.Questions = questions, .Percentage = 0};
    std::int32_t answered = 0;
    // Missing answers count as not answered, and surplus ones are ignored.
    for (std::size_t i = 0; i < std::min(questions.size(), request.Answers.size()); ++i)
        if (request.Answers[i] >= 1 && request.Answers[i] <= questions[i].Answers) ++answered;
    state.SurveyedOn = today;
    // Whole numbers cut off the rest: two of three answers give 200 / 3 = 66. Only all three give
    // 100, which the extra reward needs.
    state.SurveyPercentage = answered * 100 / static_cast<std::int32_t>(questions.size());
    return {.Questions = questions, .Percentage = state.SurveyPercentage};
}

// Entry for the partner's page. It acts for the manager whom the visitor stands for, and an
// unknown step ends in an error instead of an answer.
const PartnerEnd advertisements("Advertisements", [](Transaction& tx, const PartnerEnd::Visitor& visitor,
                                                     std::string_view step, const Json& wish) {
    Player& player = tx.PlayerOf(visitor.manager);
    const auto request = FromJson<AdvertisementRequest>(wish);
    if (step == "Load") return ToJson(Load(player, request.Unit));
    if (step == "Visit") return ToJson(Visit(player, request.Number));
    if (step == "Begin" || step == "End") return ToJson(Show(player, step, request));
    throw FormatError("Unknown step of an advertisement.");
});

const PartnerEnd surveys("Surveys", [](Transaction& tx, const PartnerEnd::Visitor& visitor, std::string_view step,
                                       const Json& wish) {
    // Checked before the player is fetched, because Survey takes any step other than "Open" for
    // the end.
    if (step != "Open" && step != "Finish") throw FormatError("Unknown step of a survey.");
    return ToJson(Survey(tx.PlayerOf(visitor.manager), step, FromJson<SurveyRequest>(wish)));
});

}

}
