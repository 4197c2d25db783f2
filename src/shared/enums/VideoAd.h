#pragma once

#include "base/core/Enumeration.h"

namespace tolvex {

// Places in the game that offer a rewarded video.
ENUMERATION(VideoAd, std::int16_t, Unknown = 0, GetCredits_MainScreen = 1, GetCash_MainScreen = 2,
            GetStamina_TrainingPopup = 3, RecruitRefresh = 4, CollectStashBoost = 5, CampaignRewardBoost = 6,
            GetVIP_VIPScreen = 7, DailyGift = 8, SpeedupTraining = 9, GottaAskSurvey = 10, AdPerk = 11,
            RewardedInterstitial = 12, PurchasePath = 13);

}
