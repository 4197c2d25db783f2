/*
 * Sorts currencies into rarity tiers with a fixed table, which decides how precious a reward
 * looks. It keeps no state, so the result depends on the currency type alone.
 */
#include "client/widgets/RewardUIHelper.h"

namespace tolvex {

RewardRarity RewardUIHelper::GetRarityForCurrency(CurrencyType currency) {
    using enum CurrencyType;
    switch (currency) {
    case Credits:
    case StarCoins:
    case TournamentTicket:
    case CampaignCoins:
    case DailyObjectivePoints:
    case RareTalentPoints:
    case DisciplineCommonKnowledgeScrolls:
    case TokensOfGlory:
    case GladiatorSerum:
    case Stamina:
        return RewardRarity::Rare;
    case VipPoints:
    case EpicTalentPoints:
    case EpicDisciplinePoints:
    case ChampionshipTicket:
    case FlyWeightTicket:
    case BantamWeightTicket:
    case FeatherWeightTicket:
    case LightWeightTicket:
    case WelterWeightTicket:
    case MiddleWeightTicket:
    case LightHeavyWeightTicket:
    case HeavyWeightTicket:
    case TeamChallengeCoin:
        return RewardRarity::Epic;
    case Keys:
    case QiPoints:
    case LegendaryDisciplinePoints:
    case DisciplineRerollTokens:
    case DisciplineLegendaryKnowledgeScrolls:
        return RewardRarity::Legendary;
    // Currencies not listed above look common, without any warning. A new one that should look
    // more precious needs its own case.
    default:
        return RewardRarity::Common;
    }
}

}
