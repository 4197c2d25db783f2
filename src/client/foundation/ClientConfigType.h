#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Client settings that designers can change without a release.
ENUMERATION(ClientConfigType, std::int32_t, DevToDevSendErrors = 0, SecondsToShowItemUpgradeFX = 1,
            MinutesUntilShowingIAPPopup = 2, MinutesGlobalCooldownShowingIAPPopup = 3, RingsAreUnlockedAtGymTier = 4,
            EnableCrowds = 5, ClientTimeScale = 6, BaldHeadAssetID = 7, AnalyticsSendNetworkErrors = 8,
            ShowSpecialDealsPopupOnMain = 9, EnableCrowdsInTutorial = 10, MinutesStarterPackPopupCooldown = 11,
            StarterPackExpireTime = 12, MinutesToShowCashStashNotificationPopup = 13,
            PopularSpecialDealIDsForOfferPopup = 14, NotShowSameOfferTimeMinutes = 15,
            MaxMJChapterNumberToShowMJIndicator = 16, CombineLowPolyMeshesInGym = 17,
            DefaultOnboardingSkillBackgroundID = 18, TVTPauseTimeAllocatedToVersus = 19,
            TrainerTipBaseStatsTriggerOneLess = 20, TrainerTipBaseStatsTiggerAllLess = 21,
            GameplanTrainerTipTriggerAttackAttemptPercentage = 22, GameplanTrainerTipTriggerSkillValue = 23,
            GameplanTrainerTipTriggerSkillPercentage = 24, ArenaTrainerTipTriggerSumSkillDifferencePercentage = 25,
            ShowGCWinnersPopup = 26);

}
