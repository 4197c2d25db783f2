/*
 * Leads the player through a chapter's fight: check, opening scene, choice of a fighter, request
 * for the opponent, preparation and closing scene. These steps run in separate callbacks and share
 * the fight's row through the CustomFight of the session. ChooseFighter sets that row, and the
 * later steps, ShowOutcome and the arena hook read it. Which fight comes next is worked out from
 * the unfinished quests of the current chapter.
 */
#include "client/quests/JourneyFight.h"

#include "base/core/Process.h"
#include "client/fighters/FighterChoice.h"
#include "client/fights/FightManager.h"
#include "client/link/Ask.h"
#include "client/player/GameLookups.h"
#include "client/quests/CutScene.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/Screens.h"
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

// The unfinished quests of the current chapter.
UserQuests::Quests OpenQuests() {
    // Without a current chapter the list is empty, which makes NextFight find no number.
    const UserQuestPointer chapter = ManagerJourneyController::CurrentChapter();
    UserQuests::Quests quests = chapter ? ManagerJourneyController::QuestsOf(*chapter) : UserQuests::Quests();
    std::erase_if(quests, [](const UserQuestPointer& quest) { return !quest->IsInProgress(); });
    return quests;
}

bool IsFight(const UserQuestPointer& quest) {
    return quest->ActionCode() == QuestAction::DefeatCustomFighterX;
}

RowPointer<ManagerJourneyFightsGRSI> NextFight() {
    // 0 means that no fight has been found yet. With fights 7 and 5 open, the result is row 5. If
    // none is open, row 0 is requested, so callers must be ready for null.
    std::int32_t next = 0;
    for (const UserQuestPointer& quest : OpenQuests())
        if (const std::int32_t number = quest->StorageData()->ActionValue;
            IsFight(quest) && (next == 0 || number < next))
            next = number;
    return Storage::GetGrid<ManagerJourneyFightsGSI>()->Get(next);
}

// The current fight, or the one being prepared.
struct CustomFight : Trackable {
    // Null until JourneyFight::ChooseFighter sets it, which must happen before FetchOpponent reads
    // it.
    RowPointer<ManagerJourneyFightsGRSI> row;

    void ChooseFighter() {
        ScreensManager::Instance().Open(
            Screens::ManagerJourneyCustomFightsFighterSelect,
            FighterChoice{.title = Screens_Titles::fighterSelect, .onChosen = {this, &CustomFight::FetchOpponent}});
    }
    void FetchOpponent(const FighterPointer& fighter) {
        // The fight names a character, and the character's row names the fighter to request. If
        // that row is missing or the chosen fighter isn't ready, no request is sent.
        const auto character = Storage::GetGrid<CharactersGSI>()->Get(static_cast<std::int16_t>(row->CharacterId));
        if (!character || !FightManager::IsReady(fighter, FightCategory::ManagerJourneyCustomFights)) return;
        // Holds the fighter by value, because the answer arrives after this method has returned.
        const auto found = [fighter](const GetFighterOpponentResponse& response) {
            FightManager::Instance().PrepareFight({.Fighter = fighter,
                                                   .Opponent = std::make_shared<FighterInfo>(response.FightOpponent),
                                                   .Category = FightCategory::ManagerJourneyCustomFights});
        };
        Ask(Operations::GetFighterOpponentOp,
            {.FightCategory = FightCategory::ManagerJourneyCustomFights,
             .FighterId = fighter->ID(),
             .OpponentFighterId = character->FighterId},
            {.answered = {this, found}});
    }
};

}

std::string JourneyFight::ReasonToWait(const UserQuest& fight) {
    using namespace Screens_Popup_MangerJourneyPopup;
    // Any open quest that isn't a fight blocks first. With only fights 5 and 7 left, 5 may start
    // and 7 gets the message about the order until 5 is won.
    if (!std::ranges::all_of(OpenQuests(), &IsFight)) return FinishRestOfQuestsFirst;
    const auto next = NextFight();
    const bool isNext = next && next->InnerKey() == fight.StorageData()->ActionValue;
    return isNext ? std::string() : std::string(MustFightCustomFightsInOrder);
}

void JourneyFight::ChooseFighter(const UserQuest& fight) {
    if (const std::string reason = ReasonToWait(fight); !reason.empty())
        return PopupSystem::Instance().ShowMessagePopup(reason);
    auto& next = Session::Get<CustomFight>();
    // An empty reason has just shown that the next fight exists and is the requested one, so the
    // row can be read without another check. It is stored before the scene plays, because the
    // steps after the scene depend on it.
    next.row = NextFight();
    CutScene::OfFight(*next.row, CutScene::CutSceneType::Prefight).Play({&next, &CustomFight::ChooseFighter});
}

void JourneyFight::ShowOutcome(bool userWon, const Delegate<>& whenFinished) {
    using enum CutScene::CutSceneType;
    const auto& fight = Session::Get<CustomFight>().row;
    // Without a stored fight there is no scene, but the caller is still told to continue.
    if (!fight) return whenFinished();
    CutScene::OfFight(*fight, userWon ? PostFight_Win : PostFight_Lose).Play(whenFinished);
}

// Falls back to arena 1 while no fight is stored.
FILL_HOOK(ManagerJourneyArena, [] {
    const auto& fight = Session::Get<CustomFight>().row;
    return static_cast<ArenaType>(fight ? fight->ArenaId : 1);
});

}
