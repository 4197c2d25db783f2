#pragma once

#include "client/partners/IAnalyticsService.h"
#include "shared/enums/DisciplineRarity.h"
#include "shared/enums/QuestStatus.h"
#include "shared/enums/QuestType.h"
#include "shared/enums/TalentType.h"

#include <optional>

namespace tolvex {

struct GymTypeGRSI;
struct ItemGRSI;
struct TrainerGRSI;

// The game's analytics events, one function each. Without the service nothing is sent. Long-term facts about players
// are sent as user properties.
class VekAnalytics {
public:
    // The start. `timeSeconds` is the time since the previous step. The other durations only count when they are known
    // (above 0).
    static void SendLoadingStep(const std::string& step, float timeSeconds, bool tutorialPassed);
    static void SendConnectionStuck(const std::string& loadingStep, const std::string& loadingState, int timeSeconds,
                                    std::int64_t lastOperationMilliseconds, std::int64_t averagePingMilliseconds);
    static void SendAddressableLoadFunnel(const std::string& path);
    static void SendAddressableLoadFail(const std::string& path, const std::string& operation,
                                        const std::string& error);
    static void SendLoadingFailPopupOption(const std::string& option);
    static void SendDeviceSoundData();

    // The tutorial. `stepRefine` distinguishes the parts of a step.
    static void SendTutorialStep(std::int32_t stepIndex, std::int32_t stepRefine);
    static void SendOnboardingCompletion(std::int32_t highestGymTier);
    static void SendQuestEvent(std::int16_t questId, QuestStatus status, QuestType type, bool isOnboarding);
    static void SendManagerJourneyProgressEvent(std::int32_t chapter);

    // The gym.
    static void SendBuyGymItemEvent(const ItemGRSI& item);
    static void SendUpgradeGymItemEvent(std::int16_t itemId);
    static void SendBuyGymEvent(const GymTypeGRSI& gym, std::uint8_t previousHighestTier);
    static void SendTrainerHireEvent(std::int16_t trainerId);
    static void SendCollectPrestige(std::int32_t total);

    // Fighters.
    static void SendLevelUpEvent(std::int32_t newLevel, std::int32_t allFightersLevel, std::int32_t highestLevel);
    static void SendMentalTrainingUpgrade(std::int32_t abilityId, std::int32_t level);
    static void SendEquipTalent(TalentType talentType);
    static void SendUnlockTalent(TalentType talentType);
    static void SendDisciplineEvent(const std::string& action, DisciplineRarity rarity);
    static void SetTotalFighterTrophiesProperty(std::int32_t total);

    // Fights.
    static void SendCampaignLevelCompleted(std::int32_t stage, std::uint8_t weightClass, std::int32_t highestStage);
    static void SendFightClubSignUpEvent(std::int32_t fighterLevel);
    static void SendFightClubRewardCollect(std::int32_t stage);
    static void SendTournamentSignUpEvent(std::int32_t fighterLevel);
    static void SendTournamentRewardCollect(std::int32_t placement);

    // The shop. Failures of a purchase are reported once per device.
    static void SendUIShopEvent(const std::string& place);
    static void SendIAPResolveFailure(const std::string& transactionId, const std::string& productId);
    static void SendPurchaseValidationError(std::int64_t errorCode, const std::string& reason,
                                            const std::string& transactionId, std::optional<std::int32_t> iapDataId,
                                            const std::string& productId);
    // An offer comes and goes by itself. Only one that was shown can be closed.
    struct ShownOffer {
        std::string popup;
        std::string productId;
        std::string productName;
        std::string screen;
        int mainScreenOpenings = 0;
    };
    static void SendShowDealPopupEvent(const ShownOffer& offer);
    static void SendLastDealHideEvent();
    // A store in which players can't pay; reported once per run.
    static void SendNonValidStore(const std::string& store);
    static void SendRedeemCodeGet(const std::string& code);
    static void SendRedeemCodeUsed(const std::string& code);

    // The device. A weak connection is reported once per run. Memory is counted in steps of `stepMB`.
    static void SendMemoryWarning(int allocatedSteps, int reservedSteps, int stepMB);
    static void SendWeakConnection(int ping);

    static void SendUIEvent(UIEvent kind, const std::string& screen, const std::string& button = {});
    static void SendEvent(const std::string& name, const AnalyticsParameters& parameters);
    static void SetProperty(const std::string& key, const AnalyticsValue& value);
};

}
