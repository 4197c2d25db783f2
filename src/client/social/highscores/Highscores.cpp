/*
 * Builds the server requests for rankings and hands the answers to the caller's page or callback.
 * The class keeps no state: ranks received through LoadRanks have to be passed to Load, which uses
 * them to start a YourRank list near the player. Fighters take another way and are requested in
 * one go.
 */
#include "client/social/highscores/Highscores.h"

#include "client/link/Ask.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/tables/WeightClassGSI.h"

#include <algorithm>

namespace tolvex {

std::int32_t Highscores::BeginningAround(std::int64_t rank) {
    constexpr std::int64_t placesAbove = 3;
    // Rank 10 gives 7, so seven places are skipped and the list begins with 8, 9 and 10. Rank 2,
    // or 0 for no rank, would fall below zero and starts at the top.
    return static_cast<std::int32_t>(std::max<std::int64_t>(rank - placesAbove, 0));
}

std::int32_t Highscores::GetModifiedStartValue(HighscoreFilter filter, const UserRanks& ranks,
                                               std::int32_t startPlace) {
    if (filter.kind != HighscoreFilter::Kind::YourRank) return startPlace;
    // Any region's ID selects the player's rank in their own region.
    const std::int64_t rank = filter.region == HighscoreFilter::Anywhere  ? ranks.world
                              : filter.region == HighscoreFilter::Country ? ranks.country
                                                                          : ranks.region;
    // Later pages keep the same shift: with rank 10, a page from 50 starts at 57.
    return startPlace + BeginningAround(rank);
}

namespace {

void Ask(GetHighscoresRequest request, HighscoreFilter filter, const ui::Page& page) {
    request.Friends = filter.kind == HighscoreFilter::Kind::Friends;
    // Country is 0 and is tested first, so it is sent as the player's nationality and never as a
    // region ID. Anywhere sets neither field.
    if (filter.region == HighscoreFilter::Country)
        request.Nationality = static_cast<std::uint8_t>(UserController::User()->NationalityID);
    else if (filter.region != HighscoreFilter::Anywhere)
        request.Region = filter.region;
    // Qualified because the helper's own name hides the general Ask.
    tolvex::Ask(Operations::GetHighscoresOp, std::move(request), page.Takes(&GetHighscoresResponse::List));
}

}

void Highscores::Load(HighscoreType type, HighscoreFilter filter, const UserRanks& ranks, const ui::Page& page) {
    Ask({.SkipIndex = GetModifiedStartValue(filter, ranks, page.from),
         .TakeCount = static_cast<std::uint8_t>(page.count),
         .Type = type},
        filter, page);
}

void Highscores::LoadFighters(std::uint8_t weightClass, HighscoreFilter filter, const ui::Page& page) {
    const auto row = Storage::GetGrid<WeightClassGSI>()->Get(weightClass);
    // The page's start and count are not used here; the page only takes the answer. YourRank
    // narrows the list to the player's fighters instead of moving its start. A weight class
    // without a row is requested without a gender.
    Ask({.Gender = row ? std::optional(row->GenderGroupId) : std::nullopt,
         .MyOnly = filter.kind == HighscoreFilter::Kind::YourRank,
         .TakeCount = 99,
         .Type = HighscoreType::TopFighters,
         .WeightClass = weightClass},
        filter, page);
}

void Highscores::LoadRanks(HighscoreType type, const Delegate<const UserRanks&>& onLoaded, const FailCallback& onFail) {
    // The answer arrives after this method has returned, so the handler shares ownership of a copy
    // of the callback.
    const auto received = std::make_shared<Delegate<const UserRanks&>>(onLoaded);
    // The values must follow the field order of UserRanks: world, region, country. Every type
    // except TopGyms gets the manager ranks.
    const auto hand = [received, type](const GetHighscoreRanksResponse& response) {
        (*received)(
            type == HighscoreType::TopGyms
                ? UserRanks{response.TopGymRank, response.TopRegionGymRank, response.TopLocalGymRank}
                : UserRanks{response.TopManagerRank, response.TopRegionManagerRank, response.TopLocalManagerRank});
    };
    tolvex::Ask(Operations::GetHighscoreRanksOp, {},
                {.answered = {received, hand},
                 .failed = onFail,
                 .failure = Failure::IsSilent,
                 .during = PopupSystem::Instance().CoverWithLoading()});
}

}
