#include "client/player/RewardUIHelper.h"

#include <array>

namespace tolvex {

namespace {

struct RarityColors {
    Color edge;
    Color top;
    Color bottom;
};

// By rarity.
const std::array Colors{
    RarityColors{Color::FromBytes(157, 157, 157, 161), Color::FromBytes(217, 217, 217),
                 Color::FromBytes(152, 152, 152)},
    RarityColors{Color::FromBytes(112, 186, 255, 222), Color::FromBytes(204, 230, 255), Color::FromBytes(85, 133, 178)},
    RarityColors{Color::FromBytes(133, 64, 255), Color::FromBytes(202, 163, 255), Color::FromBytes(135, 76, 255)},
    RarityColors{Color::FromBytes(255, 167, 45), Color::FromBytes(255, 242, 134), Color::FromBytes(255, 111, 0)},
};

RarityColors ColorsOf(RewardRarity rarity) {
    const auto place = static_cast<std::size_t>(rarity);
    return place < Colors.size() ? Colors[place] : RarityColors();
}

}

Color RewardUIHelper::GetBackgroundEdgeColor(RewardRarity rarity) {
    return ColorsOf(rarity).edge;
}

Color RewardUIHelper::GetLabelGradientTopColor(RewardRarity rarity) {
    return ColorsOf(rarity).top;
}

Color RewardUIHelper::GetLabelGradientBottomColor(RewardRarity rarity) {
    return ColorsOf(rarity).bottom;
}

bool RewardUIHelper::IsConsideredIndividualItem(CurrencyType currency) {
    using enum CurrencyType;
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
    default:
        return RewardRarity::Common;
    }
}

}
