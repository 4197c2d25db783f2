/*
 * Maps a currency to a rarity and a rarity to an edge colour. All answers come from fixed lists,
 * so the calls depend on no state and can be made in any order.
 */
#include "client/player/RewardUIHelper.h"

#include <array>

namespace tolvex {

namespace {

// By rarity.
const std::array EdgeColors{
    Color::FromBytes(157, 157, 157, 161),
    Color::FromBytes(112, 186, 255, 222),
    Color::FromBytes(133, 64, 255),
    Color::FromBytes(255, 167, 45),
};

}

Color RewardUIHelper::GetBackgroundEdgeColor(RewardRarity rarity) {
    // The rarity's number is the index, so EdgeColors must keep the order of the enumeration: Epic
    // = 2 takes the third colour. A value outside the array makes at() throw.
    return EdgeColors.at(static_cast<std::size_t>(rarity));
}

bool RewardUIHelper::IsConsideredIndividualItem(CurrencyType currency) {
    using enum CurrencyType;
    // Only the sums are listed, so a new currency counts as individual until it is added here.
    return currency != Cash && currency != Credits && currency != Prestige && currency != VipPoints &&
           currency != TeamChallengeCoin;
}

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
    // Cash ends here, and so does any currency that has no case above.
    default:
        return RewardRarity::Common;
    }
}

}
