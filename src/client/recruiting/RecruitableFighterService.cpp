#include "client/recruiting/RecruitableFighterService.h"

#include "base/engine/World.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/Gym.h"
#include "client/link/Ask.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Operations.h"

#include <algorithm>

namespace tolvex {

namespace {

constexpr double refreshRecruitAfterXSeconds = 18000;

std::uint8_t HighestGymTier() {
    const UserGymData* const gyms = UserController::UserGymData();
    return gyms ? gyms->HighestGymTier() : 0;
}

template<class Request>
Request RequestFor(const RecruitableFighter& recruit) {
    Request request;
    request.Id = recruit.Id;
    request.CityId = recruit.CityId;
    request.FirstName = recruit.FirstName;
    request.LastName = recruit.LastName;
    request.CustomisationAssetIds = recruit.AppearanceData.GetAssetIds();
    request.CustomAssetColors = recruit.AppearanceData.GetColoredAssets();
    request.Skills = recruit.Skills;
    return request;
}

}

OFFER_SERVICE(IRecruitableFighterService, RecruitableFighterService);

void RecruitableFighterService::Disable() {
    recruitableFighters.clear();
    current.reset();
}

std::int32_t RecruitableFighterService::AdsViewsLeft() const {
    const auto* const ads = Service::TryGet<IAdvertisingService>();
    return ads && ads->IsVideoAdsAvailable(VideoAd::RecruitRefresh) ? ads->DailyViewsRemaining(VideoAd::RecruitRefresh)
                                                                    : 0;
}

void RecruitableFighterService::GetRecuitableFighters(const Delegate<const Candidates&>& onLoaded, bool force) {
    const bool isFresh = World::Current().GetTime().RealNow() <= lastCheckedTime + refreshRecruitAfterXSeconds;
    if (!recruitableFightersDirty && highestGymTierLastRequest >= HighestGymTier() && !force && isFresh)
        return onLoaded(recruitableFighters);
    recruitableFightersDirty = false;
    Ask(Operations::RefreshRecruitsOp, {},
        {.answered = {this,
                      [this, onLoaded](const RefreshRecruitsResponse& response) {
                          highestGymTierLastRequest = HighestGymTier();
                          Replace(response.Fighters);
                          onLoaded(recruitableFighters);
                      }},
         .failed = {this, [this](std::int16_t) { recruitableFightersDirty = true; }},
         // Whoever sees some of them need not wait.
         .during = recruitableFighters.empty() ? PopupSystem::Instance().CoverWithLoading() : nullptr});
}

void RecruitableFighterService::WatchAdForNewRecruits(const Delegate<const Candidates&>& onLoaded) {
    const Delegate<bool> watched(this, [this, onLoaded](bool isWatched) {
        if (isWatched) ForceRefresh({.WatchedAd = true}, onLoaded);
    });
    if (auto* const ads = Service::TryGet<IAdvertisingService>())
        ads->ShowVideoAd(VideoAd::RecruitRefresh, watched, {}, true);
}

void RecruitableFighterService::PayForNewRecruits(const Delegate<const Candidates&>& onLoaded) {
    ForceRefresh({.SpentCredits = true}, onLoaded);
}

void RecruitableFighterService::ForceRefresh(const ForceRefreshRecruitsRequest& request,
                                             const Delegate<const Candidates&>& onLoaded) {
    Ask(Operations::ForceRefreshRecruitsOp, request,
        {.answered = {this,
                      [this, onLoaded](const ForceRefreshRecruitsResponse& response) {
                          Replace(response.Fighters);
                          onLoaded(recruitableFighters);
                      }},
         .during = PopupSystem::Instance().CoverWithLoading()});
}

void RecruitableFighterService::Replace(const RecordList<RecruitableFighterDTO>& records) {
    lastCheckedTime = World::Current().GetTime().RealNow();
    recruitableFighters.clear();
    for (const auto& record : records)
        recruitableFighters.emplace_back(*record);
}

RecruitableFighter& RecruitableFighterService::StartRecruitmentFlow(const RecruitableFighter& candidate) {
    current = candidate;
    current->FighterBackground.reset();
    return *current;
}

void RecruitableFighterService::CompleteRecruitmentFlow(const Delegate<const FighterPointer&>& onSigned,
                                                        const Delegate<>& onFailed) {
    if (!current) return onFailed();
    // He is in the gym when the player's state holds what the answer changed.
    const auto signedId = std::make_shared<std::int64_t>();
    const Delegate<> settled(this, [this, signedId, onSigned, onFailed] {
        std::erase_if(recruitableFighters, [&](const auto& one) { return current && one.Id == current->Id; });
        current.reset();
        recruitableFightersDirty = true; // others can join now, if need be new ones
        ScreensManager::Instance().MarkShouldReloadGym();
        const FighterPointer fighter = Gym::Current() ? Gym::Current()->GetFighter(*signedId) : nullptr;
        if (fighter) return onSigned(fighter);
        Log::e("Can't find new recruited fighter in gym fighters");
        onFailed();
        OperationErrorHandler::SimpleMessageShowPopup(static_cast<std::int16_t>(CustomErrorCode::RecruitFighterFailed));
    });
    const FailCallback failed(this, [onFailed](std::int16_t) { onFailed(); });
    const auto during = PopupSystem::Instance().CoverWithLoading();
    if (current->IsCustomFighter) {
        AddNewCustomRecruitRequest request = RequestFor<AddNewCustomRecruitRequest>(*current);
        request.StartingSkillPoints = current->StartingSkillPoints;
        request.Age = current->Age;
        request.Gender = current->Gender;
        request.Height = current->Height;
        request.NationalityId = current->NationalityId;
        request.SkinType = static_cast<std::int16_t>(current->AppearanceData.SkinType);
        request.Weight = current->Weight;
        if (current->FighterBackground) request.FightStyle = static_cast<std::int16_t>(*current->FighterBackground);
        Ask(Operations::AddNewCustomRecruitOp, std::move(request),
            {.answered = {this, [signedId](const AddNewCustomRecruitResponse& response) {
                              *signedId = response.FighterId;
                          }},
             .settled = settled,
             .failed = failed,
             .during = during});
    } else {
        RecruitFighterRequest request = RequestFor<RecruitFighterRequest>(*current);
        request.FighterBackgroundId =
            static_cast<std::int32_t>(current->FighterBackground.value_or(FighterRecruitBackground::None));
        Ask(Operations::RecruitFighterOp, std::move(request),
            {.answered = {this, [signedId](const RecruitFighterResponse& response) { *signedId = response.FighterId; }},
             .settled = settled,
             .failed = failed,
             .during = during});
    }
}

}
