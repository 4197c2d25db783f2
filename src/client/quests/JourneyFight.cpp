#include "client/quests/JourneyFight.h"

#include "base/core/Process.h"
#include "client/fighters/FighterChoice.h"
#include "client/fights/FightManager.h"
#include "client/link/Ask.h"
#include "client/player/GameLookups.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "shared/data/Storage.h"
#include "shared/messages/Operations.h"
#include "shared/tables/CharactersGSI.h"
#include "shared/tables/ManagerJourneyFightsGSI.h"
#include "texts/Common.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// What is left to do in the current chapter.
UserQuests::Quests OpenQuests() {
    const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
    UserQuests::Quests quests = chapter ? ManagerJourneyController::QuestsOf(*chapter) : UserQuests::Quests();
    std::erase_if(quests, [](const UserQuestPointer& quest) { return !quest->IsInProgress(); });
    return quests;
}

bool IsFight(const UserQuestPointer& quest) {
    return quest->ActionCode() == QuestAction::DefeatCustomFighterX;
}

RowPointer<ManagerJourneyFightsGRSI> NextFight() {
    std::int32_t next = 0;
    for (const UserQuestPointer& quest : OpenQuests())
        if (const std::int32_t number = quest->StorageData()->ActionValue; IsFight(quest) && (next == 0 || number < next))
            next = number;
    return Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(next);
}

struct Opponents : Trackable {
    void Fetch(const FighterPointer& fighter) {
        const auto fight = NextFight();
        const auto character = fight ? Storage::GetGrid<CharactersGSI>()->Get(fight->CharacterId) : nullptr;
        if (!character || !FightManager::IsReady(fighter)) return;
        const auto found = [fighter](const GetFighterOpponentResponse& response) {
            FightManager::Instance().PrepareFight({.Fighter = fighter,
                                                   .Opponent = std::make_shared<FighterInfo>(response.FightOpponent),
                                                   .Category = FightCategory::ManagerJourneyCustomFights});
        };
        Ask(Operations::GetFighterOpponentOp,
            {.FightCategory = FightCategory::ManagerJourneyCustomFights,
             .FighterId = fighter->ID(),
             .OpponentFighterId = character->FighterId},
            {.answered = {this, found}, .during = PopupSystem::Instance().CoverWithLoading()});
    }
};

}

bool JourneyFight::IsReady(const UserQuest& fight) {
    const auto next = NextFight();
    return std::ranges::all_of(OpenQuests(), &IsFight) && next && next->InnerKey() == fight.StorageData()->ActionValue;
}

void JourneyFight::ChooseFighter(const UserQuest& fight) {
    if (!IsReady(fight))
        return PopupSystem::Instance().ShowMessagePopup(
            std::ranges::all_of(OpenQuests(), &IsFight)
                ? Screens_Popup_MangerJourneyPopup::MustFightCustomFightsInOrder
                : Screens_Popup_MangerJourneyPopup::FinishRestOfQuestsFirst);
    ScreensManager::Instance().Open(
        VekScreen_Type::ManagerJourneyCustomFightsFighterSelect,
        FighterChoice{.title = Screens_Titles::fighterSelect,
                      .onChosen = {&Session::Get<Opponents>(), &Opponents::Fetch}});
}

FILL_HOOK(ManagerJourneyArena, [] {
    const auto fight = NextFight();
    return static_cast<ArenaType>(fight ? fight->ArenaId : 1);
});

}
