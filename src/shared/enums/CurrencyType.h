#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Item ids of currencies and counted items.
ENUMERATION(CurrencyType, std::int16_t, None = 0, Cash = 1000, Credits = 1001, Prestige = 1002, Members = 1003,
            PrestigeStash = 1004, Trophies = 1005, MaxTrophies = 1006, Keys = 1010, StarCoins = 1011,
            TournamentTicket = 1012, CampaignCoins = 1013, DailyObjectivePoints = 1015, OfficialTournamentTicket = 1016,
            QiPoints = 1017, SkillpointTokens = 1018, VipPoints = 1019, CommonTalentPoints = 1020,
            RareTalentPoints = 1021, EpicTalentPoints = 1022, LegendaryTalentPoints = 1023,
            CommonDisciplinePoints = 1024, EpicDisciplinePoints = 1025, LegendaryDisciplinePoints = 1026,
            DisciplineRerollTokens = 1027, DisciplineCommonKnowledgeScrolls = 1028,
            DisciplineLegendaryKnowledgeScrolls = 1029, ChampionshipTicket = 1030, FlyWeightTicket = 1031,
            BantamWeightTicket = 1032, FeatherWeightTicket = 1033, LightWeightTicket = 1034, WelterWeightTicket = 1035,
            MiddleWeightTicket = 1036, LightHeavyWeightTicket = 1037, HeavyWeightTicket = 1038,
            TeamChallengeCoin = 1039, AscensionTicket = 1040, AscensionCoin = 1041, BoostToken = 1042,
            TokensOfGlory = 1043, GladiatorSerum = 1044, CashStash = 5000, Stamina = 6000);

}
