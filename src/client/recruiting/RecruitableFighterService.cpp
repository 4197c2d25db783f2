/*
 * Provides the list of available recruits and signs fighters through server requests. The list is
 * kept and handed out again until it is marked dirty, gets too old or the highest gym tier rises;
 * an ad or a payment replaces it regardless. Signing chooses one of three requests by the kind of
 * recruit, and looks for the fighter in the gym once the request has settled. A finished signing
 * and a failed one both mark the list dirty, so that the next query asks the server.
 */
#include "client/recruiting/RecruitableFighterService.h"

#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/GameMoments.h"
#include "client/player/UserBonuses.h"
#include "client/player/UserController.h"
#include "client/player/UserCustomizationAssets.h"
#include "client/player/UserGymData.h"
#include "shared/enums/CustomErrorCode.h"
#include "shared/messages/Operations.h"
#include "shared/rules/RecruitHelper.h"

#include <algorithm>

namespace tolvex {

namespace {

std::uint8_t HighestGymTier() {
    const UserGymData* const gyms = UserController::UserGymData();
    // Without gym data the tier is 0, which never counts as growth when compared with the last
    // request.
    return gyms ? gyms->HighestGymTier() : 0;
}

template<class Request>
Request NamesOf(const RecruitableFighter& recruit) {
    // All three signing requests start from these fields; BodyOf adds to them for bonus and custom
    // fighters.
    Request request;
    request.CityId = recruit.CityId;
    request.FirstName = recruit.FirstName;
    request.LastName = recruit.LastName;
    request.Skills = recruit.Skills;
    return request;
}

// For recruits that aren't from the server.
template<class Request>
Request BodyOf(const RecruitableFighter& recruit) {
    Request request = NamesOf<Request>(recruit);
    request.Age = recruit.Age;
    request.Gender = recruit.Gender;
    request.Height = recruit.Height;
    // The requests may declare SkinType with different types, so the cast takes its target from
    // the field.
    request.SkinType = static_cast<decltype(request.SkinType)>(recruit.AppearanceData.SkinType);
    request.Weight = recruit.Weight;
    return request;
}

FighterRecruitBackground BackgroundOf(const RecruitableFighter& recruit) {
    return recruit.FighterBackground.value_or(FighterRecruitBackground::None);
}

ClaimBonusFighterRequest RequestForBonus(const RecruitableFighter& recruit) {
    ClaimBonusFighterRequest request = BodyOf<ClaimBonusFighterRequest>(recruit);
    request.NatonalityId = recruit.NationalityId;
    request.AssetIds = recruit.AppearanceData.GetAssetIds();
    request.AssetColors = recruit.AppearanceData.GetColoredAssets();
    request.FighterBackgroundId = static_cast<std::int32_t>(BackgroundOf(recruit));
    return request;
}

AddNewCustomRecruitRequest RequestForCustom(const RecruitableFighter& recruit) {
    AddNewCustomRecruitRequest request = BodyOf<AddNewCustomRecruitRequest>(recruit);
    request.CustomisationAssetIds = recruit.AppearanceData.GetAssetIds();
    request.CustomAssetColors = recruit.AppearanceData.GetColoredAssets();
    request.StartingSkillPoints = recruit.StartingSkillPoints;
    request.NationalityId = recruit.NationalityId;
    // Left unset if no background was chosen, whereas the other two requests then send the value
    // of None.
    if (recruit.FighterBackground) request.FightStyle = static_cast<std::int16_t>(BackgroundOf(recruit));
    return request;
}

RecruitFighterRequest RequestForOffered(const RecruitableFighter& recruit) {
    RecruitFighterRequest request = NamesOf<RecruitFighterRequest>(recruit);
    request.Id = recruit.Id;
    request.CustomisationAssetIds = recruit.AppearanceData.GetAssetIds();
    request.CustomAssetColors = recruit.AppearanceData.GetColoredAssets();
    request.FighterBackgroundId = static_cast<std::int32_t>(BackgroundOf(recruit));
    return request;
}

}

OFFER_SERVICE(IRecruitableFighterService, RecruitableFighterService);

// The game may have missed that a recruit was signed or that new ones came, for example when a response was lost.
TAKE_PART(LoginBatchReceived, FeatureStage::Gym, [](const LoginBatchResponse&) {
    if (auto* const recruits = Service::TryGet<IRecruitableFighterService>())
        recruits->ClearClientRecruitableFighters();
});

std::int32_t RecruitableFighterService::AdsViewsLeft() const {
    const auto* const ads = Service::TryGet<IAdvertisingService>();
    return ads && ads->IsVideoAdsAvailable(VideoAd::RecruitRefresh) ? ads->DailyViewsRemaining(VideoAd::RecruitRefresh)
                                                                    : 0;
}

void RecruitableFighterService::GetRecuitableFighters(const Delegate<const Candidates&>& onLoaded) {
    const bool isFresh = World::Current().GetTime().RealNow() <= lastCheckedTime + RecruitHelper::recruitsStay;
    // A tier of 2 at the last request and 3 now means asking again, even if the list is clean and
    // fresh.
    if (!recruitableFightersDirty && highestGymTierLastRequest >= HighestGymTier() && isFresh)
        return onLoaded(recruitableFighters);
    // Cleared before the request rather than in its answer: if a signing marks the list while the
    // request runs, the mark isn't lost when the answer arrives.
    recruitableFightersDirty = false;
    Ask(Operations::RefreshRecruitsOp, {},
        {.answered = {this,
                      [this, onLoaded](const RefreshRecruitsResponse& response) {
                          highestGymTierLastRequest = HighestGymTier();
                          Replace(response.Fighters);
                          // Hands out a reference to the kept list; whoever needs the recruits
                          // beyond the next Replace has to copy them.
                          onLoaded(recruitableFighters);
                      }},
         .failed = {this, [this](std::int16_t) { recruitableFightersDirty = true; }}});
}

void RecruitableFighterService::WatchAdForNewRecruits(const Delegate<const Candidates&>& onLoaded,
                                                      const FailCallback& onFailed) {
    const Delegate<bool> watched(this, [this, onLoaded, onFailed](bool isWatched) {
        // Without a watched ad, no request is sent.
        if (!isWatched) return onFailed(static_cast<std::int16_t>(CustomErrorCode::RefreshRecruitsFailed));
        const auto failed = [onFailed](std::int16_t code) {
            // The ad was watched but brought no recruits, so the player is owed its reward.
            Service::Get<IAdvertisingService>().OweReward(VideoAd::RecruitRefresh);
            onFailed(code);
        };
        ForceRefresh({.WatchedAd = true}, onLoaded, {this, failed});
    });
    if (auto* const ads = Service::TryGet<IAdvertisingService>())
        ads->ShowVideoAd(VideoAd::RecruitRefresh, watched, {.autoShowReward = true});
}

void RecruitableFighterService::PayForNewRecruits(const Delegate<const Candidates&>& onLoaded) {
    ForceRefresh({.SpentCredits = true}, onLoaded);
}

void RecruitableFighterService::ForceRefresh(const ForceRefreshRecruitsRequest& request,
                                             const Delegate<const Candidates&>& onLoaded,
                                             const FailCallback& onFailed) {
    // Unlike GetRecuitableFighters, this touches neither the dirty mark nor the noted gym tier, so
    // the next query may still ask the server.
    Ask(Operations::ForceRefreshRecruitsOp, request,
        {.answered = {this,
                      [this, onLoaded](const ForceRefreshRecruitsResponse& response) {
                          Replace(response.Fighters);
                          onLoaded(recruitableFighters);
                      }},
         .failed = onFailed});
}

void RecruitableFighterService::Replace(const RecordList<RecruitableFighterDTO>& records) {
    // Restarts the period in which the list counts as fresh, also after an ad or a payment.
    lastCheckedTime = World::Current().GetTime().RealNow();
    recruitableFighters.clear();
    for (const auto& record : records)
        recruitableFighters.emplace_back(*record);
}

void RecruitableFighterService::CompleteRecruitmentFlow(const RecruitPointer& recruit,
                                                        const Delegate<const FighterPointer&>& onSigned) {
    // The response tells the fighter's ID; the gym contains the fighter once the player's state is updated.
    const auto signedId = std::make_shared<std::int64_t>();
    // The inner callbacks may run after this method has returned. They share signedId, which one
    // writes and the other reads, and the copied pointer keeps the recruit alive until the request
    // has settled.
    const auto sign = [&](const auto& operation, const auto& request) {
        Ask(operation, request,
            {.answered = {this, [signedId](const auto& response) { *signedId = response.FighterId; }},
             .settled = {this, [=, this] { FinishRecruitment(*recruit, *signedId, onSigned); }},
             // The recruit may have left: another device of the player shows newer ones.
             .failed = {this, [this](std::int16_t) { recruitableFightersDirty = true; }}});
    };
    // Must be checked first: bonus fighters made by the factory also have IsCustomFighter set and
    // would otherwise go out as custom recruits.
    if (recruit->IsBonusFighter)
        sign(Operations::ClaimBonusFighterOp, RequestForBonus(*recruit));
    else if (recruit->IsCustomFighter)
        sign(Operations::AddNewCustomRecruitOp, RequestForCustom(*recruit));
    else
        sign(Operations::RecruitFighterOp, RequestForOffered(*recruit));
}

void RecruitableFighterService::FinishRecruitment(const RecruitableFighter& recruit, std::int64_t signedId,
                                                  const Delegate<const FighterPointer&>& onSigned) {
    // Takes a signed recruit from the server out of the list by ID. Bonus and custom fighters have
    // the ID 0, which no recruit from the server uses.
    std::erase_if(recruitableFighters, [&](const auto& one) { return one.Id == recruit.Id; });
    if (recruit.IsBonusFighter) {
        // Only a bonus fighter changes what the client keeps about bonuses and unlocked assets.
        UserController::UserBonuses().SetBonusFighterClaimState(BonusFighterClaimState::Claimed);
        UserController::UserCustomizationAssets().UpdateUnlockedAssets(recruit.AppearanceData.GetAssetIds(), false);
    }
    recruitableFightersDirty = true; // the available recruits may have changed
    // Having no current gym counts as not found too. In that case onSigned isn't called, and the
    // player sees an error instead.
    const FighterPointer fighter = Gym::Current() ? Gym::Current()->GetFighter(signedId) : nullptr;
    if (fighter) return onSigned(fighter);
    Log::e("Can't find new recruited fighter in gym fighters");
    OperationErrorHandler::SimpleMessageShowPopup(static_cast<std::int16_t>(CustomErrorCode::RecruitFighterFailed));
}
}
