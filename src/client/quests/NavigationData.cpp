/*
 * Turns a quest action into a fixed route of screens and tells which screen comes after a given
 * one. Way chooses the route by navAction alone, and GetNextScreenType looks up the current screen
 * in it. No progress is stored, so a player who goes back a step simply gets the same answer
 * again.
 */
#include "client/quests/NavigationData.h"

#include "base/core/Format.h"
#include "client/appearance/Screens.h"
#include "client/campaign/Screens.h"
#include "client/fighters/PageScreens.h"
#include "client/fighters/RosterScreens.h"
#include "client/fights/FightScreens.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Screens.h"
#include "client/recruiting/Screens.h"
#include "client/training/Screens.h"

#include <algorithm>

namespace tolvex {

std::span<const VekScreen_Type> NavigationData::Way() const {
    using namespace Screens;
    // The routes have to be static: the returned span does not own its elements, and a local
    // vector would be destroyed on return.
    static const std::vector<VekScreen_Type> recruiting{Main, Roster_Index, Recruit_Recruit,
                                                        Recruit_CustomizationScreen, Recruit_ChooseFighterPathScreen};
    static const std::vector<VekScreen_Type> campaign{Main,
                                                      Fight_Campaign_Index,
                                                      CampaignFighterSelect,
                                                      Fighter_Information,
                                                      Fight_Arena_Versus,
                                                      Fight_Arena_Fight,
                                                      Fight_Arena_Breakdown,
                                                      Fight_Arena_Result};
    static const std::vector<VekScreen_Type> trainers{Main, Shop_IndexFirst, Shop_Trainers, Shop_Item_StaffInfo};
    static const std::vector<VekScreen_Type> equipment{Main, Shop_IndexFirst, Shop_EquipmentCategories, Shop_Equipments,
                                                       Shop_Item_GymItemInfo};
    static const std::vector<VekScreen_Type> design{Main, Design_Inventory};
    static const std::vector<VekScreen_Type> training{Main, FighterSelectTraining, Training_SimpleTrainingScreen};
    switch (navAction) {
    case QuestAction::RecruitFighter:
        return recruiting;
    case QuestAction::WinCampaignFight:
        return campaign;
    case QuestAction::RecruitFreeTrainer:
    case QuestAction::RecruitTrainer:
    case QuestAction::RecruitXCoaches:
        return trainers;
    case QuestAction::BuyFreeItem:
    case QuestAction::BuyItem:
    case QuestAction::BuyItemX:
        return equipment;
    case QuestAction::PlaceItem:
        return design;
    case QuestAction::TrainFighter:
        return training;
    default:
        // With an empty route, GetNextScreenType answers NotReady for every screen.
        return {};
    }
}

VekScreen_Type NavigationData::GetNextScreenType(VekScreen_Type screen) const {
    const auto way = Way();
    const auto place = std::ranges::find(way, screen);
    // This has to come before the next line, because the end of the route can't be advanced.
    if (place == way.end()) return Screens::NotReady;
    // For TrainFighter, Main gives FighterSelectTraining, and Training_SimpleTrainingScreen gives
    // NotDefined because nothing follows it.
    return place + 1 == way.end() ? Screens::NotDefined : *(place + 1);
}

std::string NavigationData::ToString() const {
    // The required items are left out of the text.
    return Format("QuestAction: {0} Quest: {1}", navAction, storageQuestID);
}

}
