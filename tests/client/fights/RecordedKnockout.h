/*
 * Loads the resource index, the tables and the recorded fight from the build folder for each test,
 * and wraps both fighters of the record.
 */
#pragma once

#include "base/core/Files.h"
#include "base/core/Json.h"
#include "base/engine/Resources.h"
#include "base/engine/World.h"
#include "client/fighters/FighterInfo.h"
#include "shared/data/Storage.h"
#include "shared/messages/Fights.h"
#include "support/Folders.h"

#include <gtest/gtest.h>

namespace tolvex {

// A recorded fight that ends with a knockout, and its two fighters.
class RecordedKnockout : public testing::Test {
protected:
    RecordedKnockout() {
        Resources::Get().ReadIndex(InBuild("share/resources.index"));
        Storage::LoadStorageData(Files::Read(InBuild("share/data/storage.blob")).value(), 1);
        record = std::make_shared<FightDTO>(
            FromJson<FightDTO>(Json::Parse(Resources::Get().ReadText("Fights/Knockout").value())));
        red = std::make_shared<FighterInfo>(record->RedFighter);
        blue = std::make_shared<FighterInfo>(record->BlueFighter);
    }

    // Declared first, so it exists before the constructor loads anything and is destroyed after
    // the record and the fighters.
    World world;
    // Read anew for each test, so a test may change it freely.
    Record<FightDTO> record;
    FighterPointer red, blue;
};

}
