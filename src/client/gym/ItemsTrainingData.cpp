#include "client/gym/ItemsTrainingData.h"

#include "base/core/Json.h"
#include "base/core/Process.h"
#include "base/engine/Resources.h"

namespace tolvex {

DESCRIBE(GymItemAnimationData) {
    d.Field("TrainingTypeVariations", &GymItemAnimationData::TrainingTypeVariations)
        .Field("Points", &GymItemAnimationData::Points)
        .Field("IsFightType", &GymItemAnimationData::IsFightType)
        .Field("IsDisabled", &GymItemAnimationData::IsDisabled);
}

DESCRIBE(FightAnimationPair) {
    d.Field("AttackerAnimationName", &FightAnimationPair::AttackerAnimationName)
        .Field("DefenderAnimationName", &FightAnimationPair::DefenderAnimationName);
}

DESCRIBE(FightAnimationSequence) {
    d.Field("FightAnimationPairs", &FightAnimationSequence::FightAnimationPairs);
}

DESCRIBE(GymItemsTrainingAnimationData) {
    d.Field("ItemsTrainingData", &GymItemsTrainingAnimationData::ItemsTrainingData)
        .Field("FightTrainingTypesVariations", &GymItemsTrainingAnimationData::FightTrainingTypesVariations);
}

namespace {

struct Catalogue {
    GymItemsTrainingAnimationData data;

    Catalogue() {
        if (const auto text = Resources::Get().ReadText("ItemsTrainingAnimationData"))
            FromJson(Json::Parse(*text), data);
    }
};

}

const GymItemAnimationData* GymItemsTrainingAnimationData::Of(std::int16_t itemId) {
    const GymItemAnimationData* const found = Process::Get<Catalogue>().data.ItemsTrainingData.Find(itemId);
    return found && !found->IsDisabled ? found : nullptr;
}

const std::vector<FightAnimationSequence>& GymItemsTrainingAnimationData::SparringFor(std::uint8_t trainingType) {
    return Process::Get<Catalogue>().data.FightTrainingTypesVariations.At(trainingType);
}

}
