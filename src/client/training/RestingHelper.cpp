/*
 * Tracks when each resting fighter will be fit again and reports it through OnRested. The login
 * list replaces everything held, while later changes are merged into it; both end in
 * UpdateFighterStatus. That method sets the fighters' flags, removes the rests that are over and
 * starts a timer for the next end, which calls it again.
 */
#include "client/training/RestingHelper.h"

#include "base/core/Process.h"
#include "client/gym/Gym.h"
#include "client/link/PropertyChanges.h"
#include "client/player/GameMoments.h"
#include "shared/messages/Login.h"

#include <algorithm>
#include <vector>

namespace tolvex {

RestingHelper& RestingHelper::Get() {
    return Session::Get<RestingHelper>();
}

TAKE_PART(LoginBatchReceived, FeatureStage::Training,
          [](const LoginBatchResponse& response) { RestingHelper::Get().Load(response.RestingFighters); });
FILL_HOOK(AddRestingFighters,
          [](const ChangedRecords<RestingFighterDTO>& resting) { RestingHelper::Get().SetNewFighterDTO(resting); });

void RestingHelper::Load(std::span<const Record<RestingFighterDTO>> resting) {
    finishedAt.clear();
    SetNewFighterDTO(resting);
}

void RestingHelper::SetNewFighterDTO(std::span<const Record<RestingFighterDTO>> resting) {
    for (const auto& fighter : resting)
        finishedAt[fighter->FighterId] = fighter->FinishedAt;
    UpdateFighterStatus();
}

// Compares everything with one moment, so flags and removals agree. At 100, with ends at 90, 100
// and 130, the first two fighters are done and the timer is set for 130.
void RestingHelper::UpdateFighterStatus() {
    const std::int32_t now = CustomDate::ToCustomDate(CustomDate::ServerNow());
    const Gym* const gym = Gym::Current();
    // Must run before the removal below, because this pass also clears the flag of those whose
    // rest is over.
    for (const auto& [id, end] : finishedAt)
        if (const FighterPointer fighter = gym ? gym->GetFighter(id) : nullptr)
            fighter->SetActivityFlag(ActivityStateType::Resting, end > now);
    std::vector<std::int64_t> rested;
    for (const auto& [id, end] : finishedAt)
        if (end <= now) rested.push_back(id);
    for (const std::int64_t id : rested)
        finishedAt.erase(id);
    const auto first = std::ranges::min_element(finishedAt, {}, &std::pair<const std::int64_t, std::int32_t>::second);
    if (first != finishedAt.end())
        next.Start(CustomDate::ToDateTime(first->second), {this, &RestingHelper::UpdateFighterStatus});
    // Comes last and uses a separate list, so handlers find the finished rests already removed and
    // may change the map.
    for (const std::int64_t id : rested)
        OnRested(id);
}

std::int32_t RestingHelper::GetTimeToFinish(std::int64_t fighterId) const {
    const auto rest = finishedAt.find(fighterId);
    if (rest == finishedAt.end()) return 0;
    // Stays at 0 if the end has passed but the timer hasn't removed the entry yet.
    return std::max(rest->second - CustomDate::ToCustomDate(CustomDate::ServerNow()), 0);
}

}
