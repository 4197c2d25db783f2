/*
 * Answers whether a trainer is busy and what hiring costs this player, and loads the portrait on
 * demand.
 */
#include "client/gym/Trainer.h"

#include "client/device/assets/AssetsDatabase.h"
#include "client/foundation/FirstSteps.h"
#include "client/gym/GymHooks.h"
#include "client/player/GameLookups.h"

namespace tolvex {

bool Trainer::IsTraining() const {
    return IsHired() && IsTrainerBusy(ID());
}

ItemIdCounts Trainer::Price() const {
    // An empty price means that the trainer is free.
    if (IsGiftOfFirstSteps(QuestAction::RecruitFreeTrainer, ID())) return {};
    return Util::GetPrice(*WrappedGrsi());
}

void Trainer::LoadCharacterPortrait(const Delegate<std::shared_ptr<Texture>>& loaded) {
    // Both cases answer at once, without a request.
    if (portrait || WrappedGrsi()->BackgroundId == 0) return loaded(portrait);
    const auto keep = [this, loaded](std::int32_t, const std::shared_ptr<Texture>& texture) {
        portrait = texture;
        loaded(texture);
    };
    // shared_from_this requires that the trainer is already held by a shared_ptr.
    AssetsDatabase::RequestFile<Texture>(WrappedGrsi()->BackgroundId, {shared_from_this(), keep},
                                         static_cast<int>(RequestPriority::High));
}

}
