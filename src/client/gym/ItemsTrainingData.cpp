/*
 * Loads the training animations from a JSON resource and answers lookups by item and by training
 * type. The catalogue is read in its constructor and kept at process level, so the pointers and
 * references handed out belong to it and not to the caller.
 */
#include "client/gym/ItemsTrainingData.h"

#include "base/core/Json.h"
#include "base/core/Process.h"
#include "base/engine/Resources.h"

namespace tolvex {

DESCRIBE(GymItemAnimationData) {
    FIELDS(TrainingTypeVariations, Points, IsFightType, IsDisabled);
}

DESCRIBE(FightAnimationPair) {
    FIELDS(AttackerAnimationName, DefenderAnimationName);
}

DESCRIBE(FightAnimationSequence) {
    FIELDS(FightAnimationPairs);
}

DESCRIBE(GymItemsTrainingAnimationData) {
    FIELDS(ItemsTrainingData, FightTrainingTypesVariations);
}

namespace {

struct Catalogue {
    GymItemsTrainingAnimationData data;

    Catalogue() {
        // Without the resource the catalogue stays empty, and Of finds no item.
        if (const auto text = Resources::Get().ReadText("ItemsTrainingAnimationData"))
            FromJson(Json::Parse(*text), data);
    }
};

}

const GymItemAnimationData* GymItemsTrainingAnimationData::Of(std::int16_t itemId) {
    const GymItemAnimationData* const found = Process::Get<Catalogue>().data.ItemsTrainingData.Find(itemId);
    // A disabled entry counts as missing.
    return found && !found->IsDisabled ? found : nullptr;
}

const std::vector<FightAnimationSequence>& GymItemsTrainingAnimationData::SparringFor(std::uint8_t trainingType) {
    return Process::Get<Catalogue>().data.FightTrainingTypesVariations.At(trainingType);
}

}
