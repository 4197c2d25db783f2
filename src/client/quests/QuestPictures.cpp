/*
 * Maps a quest's action to the name of a picture through one switch, in which related actions
 * share a group of cases. The results are string literals, so they stay valid for the whole run
 * and nobody frees them. The function keeps no state and returns a name for any value, because the
 * default catches what has no case of its own.
 */
#include "client/quests/QuestPictures.h"

namespace tolvex {

const char* PictureOf(QuestAction action) {
    using enum QuestAction;
    switch (action) {
    // Cases without a return fall through to the next, so TrainFighter and TrainFightersLevel12
    // both give "Barbell". A case inserted into a group takes that group's picture.
    case TrainFighter:
    case UnlockXMoves:
    case TrainFightersLevel2:
    case TrainFightersLevel3:
    case TrainFightersLevel4:
    case TrainFightersLevel5:
    case TrainFightersLevel6:
    case TrainFightersLevel7:
    case TrainFightersLevel8:
    case TrainFightersLevel9:
    case TrainFightersLevel10:
    case TrainFightersLevel11:
    case TrainFightersLevel12:
        return "Barbell";
    case UpgradeXAbilities:
        return "Reward_QiPoints";
    case RecruitTrainer:
    case RecruitXCoaches:
        return "Stopwatch";
    case RecruitFighter:
    case DressFighter:
    case SetAvatar:
    case ChangeName:
        return "Pass";
    case ReplenishFighterStaminaXTimes:
    case UseStaminaItem:
        return "Drink";
    case CollectGymIncomeXTimes:
    case EarnXCash:
    // Cash spent on cosmetics shows the money, while SpendXCashOnEquipment below shows the goods.
    case SpendXCashOnCosmetics:
        return "CashPile";
    case BuyItem:
    case BuyXEquipment:
    case HaveXEquipment:
    case HaveXTXEquipment:
    case SpendXCashOnEquipment:
        return "Toolbox";
    case BuyGymTierX:
        return "Reward_Keys";
    case HaveXGymDecorations:
    case JoinFightClub:
    case WinFightClub:
        return "Lantern";
    case CollectPopularity:
        return "LoudHailer";
    case BuyFreeIAP:
    case WelcomeBack:
        return "GiftBox";
    case WriteChatMessage:
        return "StageMicrophone";
    case WatchAd:
        return "Television";
    case AddFriend:
        return "Reward_Members";
    case JoinOrCreateTeam:
    case ParticipateInXTeamChallenges:
    case DealXDamageToTeamChallengeBosses:
    case ReachLevelXInAnyManagerPerk:
        return "Reward_TeamChallengeCoin";
    case ViewArenaOpponent:
        return "PlanBoard";
    case BeatCampaignLevelX:
        return "Compass";
    case FightAmateurRankedFight:
    case WinAmateurRankedFight:
    case ReachDivisionX:
    case JoinOfficialTournament:
    case WinOfficialTournament:
        return "Cup";
    case ReadXDisciplineScrolls:
        return "Scrolls";
    case RecycleXDisciplineCards:
        return "Reward_CommonDisciplinePoints";
    case UnlockXCommonTalents:
        return "Reward_CommonTalentPoints";
    case UnlockXRareTalents:
        return "Reward_RareTalentPoints";
    case UnlockXEpicTalents:
        return "Reward_EpicTalentPoints";
    case UnlockXLegendaryTalents:
        return "Reward_LegendaryTalentPoints";
    case CompleteDailyQuest:
        return "Reward_DailyObjectivePoints";
    // An action newly added to the enum shows gloves until it gets a case, without any error.
    default:
        return "GlovePair";
    }
}

}
