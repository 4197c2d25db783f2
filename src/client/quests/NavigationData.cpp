#include "client/quests/NavigationData.h"

#include "base/core/Format.h"

#include <algorithm>

namespace tolvex {

std::span<const VekScreen_Type> NavigationData::Way() const {
    using enum VekScreen_Type;
    static const std::vector recruiting{Main, Roster_Index, Recruit_Recruit, Recruit_CustomizationScreen,
                                        Recruit_ChooseFighterPathScreen};
    static const std::vector campaign{Main,
                                      Fight_Campaign_Index,
                                      CampaignFighterSelect,
                                      Fighter_Information,
                                      Fight_Arena_Versus,
                                      Fight_Arena_Fight,
                                      Fight_Arena_Breakdown,
                                      Fight_Arena_Result};
    static const std::vector trainers{Main, Shop_IndexFirst, Shop_Trainers, Shop_Item_StaffInfo};
    static const std::vector equipment{Main, Shop_IndexFirst, Shop_EquipmentCategories, Shop_Equipments,
                                       Shop_Item_GymItemInfo};
    static const std::vector design{Main, Design_Inventory};
    static const std::vector training{Main, FighterSelectTraining, Training_SimpleTrainingScreen};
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
        return {};
    }
}

VekScreen_Type NavigationData::GetNextScreenType(VekScreen_Type screen) const {
    const auto way = Way();
    const auto place = std::ranges::find(way, screen);
    if (place == way.end()) return VekScreen_Type::NotReady;
    return place + 1 == way.end() ? VekScreen_Type::NotDefined : *(place + 1);
}

std::string NavigationData::ToString() const {
    return Format("QuestAction: {0} Quest: {1}", navAction, storageQuestID);
}

}
