#pragma once

#include "base/engine/Texture.h"
#include "client/gym/TrainerType.h"
#include "client/player/GrsiDtoWrapper.h"
#include "shared/messages/Gym.h"
#include "shared/tables/TrainerGSI.h"

#include <memory>

namespace tolvex {

// A trainer. Hired trainers have a server record; all others can be hired.
class Trainer : public GrsiDtoWrapper<TrainerGRSI, GymTrainerDTO>, public std::enable_shared_from_this<Trainer> {
public:
    using GrsiDtoWrapper::GrsiDtoWrapper;

    std::int16_t ID() const { return static_cast<std::int16_t>(GrsiId()); }
    TrainerType Type() const { return WrappedGrsi()->IsCoach ? TrainerType::FightCoach : TrainerType::GymTrainer; }
    bool IsHired() const { return WrappedDto() != nullptr; }
    bool IsAvailableForPurchase() const { return !IsHired() && WrappedGrsi()->Enabled; }
    bool IsTraining() const;    // until the skill points are collected
    ItemIdCounts Price() const; // for this player

    // Null if the trainer has no portrait.
    void LoadCharacterPortrait(const Delegate<std::shared_ptr<Texture>>& loaded);
    void ClearPortraitTexture() { portrait = nullptr; }

private:
    std::shared_ptr<Texture> portrait;
};

using TrainerPointer = std::shared_ptr<Trainer>;

}
