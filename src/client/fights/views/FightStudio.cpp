/*
 * Loads an arena and plays a stored fight in it, or the tutorial fight if no record is named. The
 * record supplies the rounds and both fighters, so no other source is asked for them.
 */
#include "client/fights/views/FightStudio.h"

#include "base/core/Json.h"
#include "base/engine/Resources.h"
#include "base/engine/SceneLoader.h"
#include "client/fights/FightManager.h"
#include "client/fights/views/Fight.h"
#include "client/link/StorageClient.h"

namespace tolvex {

DESCRIBE(FightStudio, Component) {
    FIELDS(arena, record, round);
}

void FightStudio::OpenArena(const std::string& name) {
    StorageClient::LoadShippedData();
    // Additive loading keeps the scene that holds this component.
    SceneLoader::Load(name, SceneLoader::Mode::Additive);
}

void FightStudio::Started() {
    OpenArena(arena);
    if (record.empty()) return FightManager::ActivateTutorialFight({});
    const auto told = Resources::Get().ReadText(record);
    if (!told) throw std::runtime_error("There is no record " + record);
    auto fight = std::make_shared<FightDTO>(FromJson<FightDTO>(Json::Parse(*told)));
    // Drops the earlier rounds, so a value of 2 starts with the third. The value must lie between
    // 0 and the number of rounds.
    fight->Rounds.erase(fight->Rounds.begin(), fight->Rounds.begin() + round);
    const auto red = std::make_shared<FighterInfo>(fight->RedFighter);
    const auto blue = std::make_shared<FighterInfo>(fight->BlueFighter);
    Fight& shown = Fight::Enter();
    shown.showsBreaks = false;
    shown.SetFight(std::make_shared<FightWrapper>(red, blue, fight, FightCategory::QuickFightUnranked, 0, 0,
                                                  ItemIdCounts(), true, 1));
    shown.Init();
}

}
