/*
 * Turns things that happen in the game into named analytics events with parameters, and into user
 * properties for values that last. The functions for single events build their parameters and pass
 * them to SendEvent, SetProperty or SendUIEvent, which look up the analytics service on each call
 * and drop the data when there is none. Two kinds of memory prevent repeats: Told lasts for the
 * run of the process, while marks in the preferences survive a restart. Offers depend on order,
 * because closing one reuses the parameters stored when it was shown.
 */
#include "client/partners/VekAnalytics.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/core/ServerDateTime.h"
#include "base/engine/Preferences.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/partners/analytics/AnalyticsHooks.h"
#include "shared/data/Storage.h"
#include "shared/tables/FighterAbilitiesGSI.h"
#include "shared/tables/GymTypeGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainerGSI.h"

#include <algorithm>

namespace tolvex {

namespace Names = Constant::AnalyticsEvent;
namespace Properties = Constant::AnalyticsUserProperty;

namespace {

// State for one run of the process: which warnings have gone out, the offer now on screen with the
// time it appeared, and how many offers were shown so far.
struct Told {
    bool isConnectionWeak = false;
    bool isStoreWrong = false;
    std::optional<AnalyticsParameters> offer;
    DateTime offerShown;
    int offers = 0;
};

// Also only once if the game restarts.
void SendOncePerTransaction(const std::string& name, const std::string& transactionId,
                            const AnalyticsParameters& parameters) {
    // The event name is part of the key, so a resolve failure and a validation failure of the same
    // transaction are each reported once. Name "A" and transaction "77" give "A_77".
    const std::string key = name + "_" + transactionId;
    // Without a transaction id, reports couldn't be told apart and the first would silence the
    // rest, so nothing is sent.
    if (transactionId.empty() || Preferences::Get().GetInt(key) == 1) return;
    VekAnalytics::SendEvent(name, parameters);
    Preferences::Get().SetInt(key, 1);
}

// Tiers are reported as spans: StartEvent opens one, and EndEvent with the same tier closes it.
// SendOnboardingCompletion opens the first span, and SendBuyGymEvent closes the old one and opens
// the next.
void SendGymTier(ProgressionEventType type, std::int32_t tier) {
    if (auto* const service = Service::TryGet<IAnalyticsService>())
        service->RegisterProgressionEvent(type, Names::GymTierProgression, "GymTierPurchase", tier);
}

// Buying and upgrading share this; they differ only in the pair of event names, from which the
// item's IsDecoration flag picks one.
void SendItem(const ItemGRSI& item, const char* ofEquipment, const char* ofDecoration) {
    VekAnalytics::SendEvent(item.IsDecoration ? ofDecoration : ofEquipment,
                            {{"GymItemName", item.NameEN()}, {"GymItemTier", item.Tier}});
}

}

void VekAnalytics::SendEvent(const std::string& name, const AnalyticsParameters& parameters) {
    // An event sent before the service is registered is lost, since nothing is queued here.
    if (auto* const service = Service::TryGet<IAnalyticsService>()) service->RegisterCustomEvent(name, parameters);
}

void VekAnalytics::SetProperty(const std::string& key, const AnalyticsValue& value) {
    // Uses the Rewrite change type, so callers pass the complete new value and not a difference.
    if (auto* const service = Service::TryGet<IAnalyticsService>())
        service->SetUserData(key, value, AnalyticsValueChangeType::Rewrite);
}

void VekAnalytics::SendUIEvent(UIEvent kind, const std::string& screen, const std::string& button) {
    if (auto* const service = Service::TryGet<IAnalyticsService>()) service->RegisterUIEvent(screen, kind, button);
}

// The start

void VekAnalytics::SendLoadingStep(const std::string& step, float timeSeconds, bool tutorialPassed) {
    SendEvent(Names::Loading,
              {{"loading_step", step}, {"loading_time", timeSeconds}, {"tutorial_passed", tutorialPassed}});
}

void VekAnalytics::SendConnectionStuck(const std::string& loadingStep, const std::string& loadingState, int timeSeconds,
                                       std::int64_t lastOperationMilliseconds, std::int64_t averagePingMilliseconds) {
    // Empty texts become "Unknown", so both parameters are present in each report.
    const auto known = [](const std::string& text) { return text.empty() ? "Unknown" : text; };
    AnalyticsParameters parameters{{"LoadingStep", known(loadingStep)},
                                   {"LoadingState", known(loadingState)},
                                   {"Time", std::to_string(timeSeconds)}};
    // An unmeasured duration is left out, because a 0 would look like a real measurement and
    // distort averages.
    if (lastOperationMilliseconds > 0) parameters.emplace("LastOperation", std::to_string(lastOperationMilliseconds));
    if (averagePingMilliseconds > 0) parameters.emplace("PingAverage", std::to_string(averagePingMilliseconds));
    SendEvent(Names::ConnectionStuck, parameters);
}

void VekAnalytics::SendAddressableLoadFunnel(const std::string& path) {
    SendEvent(Names::AddressableLoad, {{"AddressablePath", path}, {"Stage", "Success"}});
}

void VekAnalytics::SendAddressableLoadFail(const std::string& path, const std::string& operation,
                                           const std::string& error) {
    AnalyticsParameters parameters{{"Operation", operation}, {"LocationPath", path}, {"RetryCount", 0}};
    // The parameter is missing, not empty, when there is no error text.
    if (!error.empty()) parameters.emplace("ExceptionMessage1", error);
    SendEvent(Names::AddressableLoadFailure, parameters);
}

void VekAnalytics::SendLoadingFailPopupOption(const std::string& option) {
    SendEvent(Names::LoadingGymFailure, {{"Option", option}});
}

void VekAnalytics::SendDeviceSoundData() {
    const DeviceSound sound = GetDeviceSound();
    SendEvent(Names::DeviceMuteState,
              {{"IsMuted", sound.isMuted}, {"MusicSoundLevel", sound.music}, {"GameSoundLevel", sound.effects}});
}

// The tutorial

void VekAnalytics::SendTutorialStep(std::int32_t stepIndex, std::int32_t stepRefine) {
    // The service hears of a step twice: as a tutorial event that carries only the index, and as a
    // custom event that adds the refinement. Parts of one step therefore repeat the same tutorial
    // index.
    if (auto* const service = Service::TryGet<IAnalyticsService>())
        service->RegisterTutorialEvent(Names::TutorialStep, stepIndex);
    SendEvent(Names::TutorialStep, {{"Step", stepIndex}, {"StepRefine", stepRefine}});
}

void VekAnalytics::SendOnboardingCompletion(std::int32_t highestGymTier) {
    SendEvent(Names::OnboardingComplete, {});
    SendGymTier(ProgressionEventType::StartEvent, highestGymTier);
}

void VekAnalytics::SendQuestEvent(std::int16_t questId, QuestStatus status, QuestType type, bool isOnboarding) {
    // A status value outside the enumeration is reported as Complete, so Name gets a defined
    // status. For onboarding quests, "Onboarding" replaces the quest's own type.
    SendEvent(Names::Quest,
              {{"QuestID", std::to_string(questId)},
               {"QuestStatus", Enumeration::Name(Enumeration::IsDefined(status) ? status : QuestStatus::Complete)},
               {"QuestType", isOnboarding ? "Onboarding" : Enumeration::Name(type)}});
}

void VekAnalytics::SendManagerJourneyProgressEvent(std::int32_t chapter) {
    SendEvent(Names::ManagerJourney, {{"ChapterNumberCompleted", chapter}});
    // The event records the moment, the property the latest state. Other functions here pair them
    // in the same way, and both must get matching values.
    SetProperty(Properties::CurrentManagerJourneyChapter, chapter);
}

// The gym

void VekAnalytics::SendBuyGymItemEvent(const ItemGRSI& item) {
    SendItem(item, Names::BuyGymItem, Names::BuyDecorationItem);
}

void VekAnalytics::SendUpgradeGymItemEvent(std::int16_t itemId) {
    // An id without a row in the table sends nothing, since both name and tier come from that row.
    if (const auto item = Storage::GetGrid<ItemGSI>()->Get(itemId))
        SendItem(*item, Names::UpgradeGymItem, Names::UpgradeDecorationItem);
}

void VekAnalytics::SendBuyGymEvent(const GymTypeGRSI& gym, std::uint8_t previousHighestTier) {
    SendEvent(Names::BuyGym, {{"GymName", gym.NameEN()}, {"GymTier", gym.Tier}});
    // The larger tier is taken so that buying a cheaper gym later can't lower the property. With a
    // previous highest tier of 3 and a new gym of tier 2, it stays 3.
    SetProperty(Properties::HighestGymTier, std::max(gym.Tier, previousHighestTier));
    // Only a new highest tier moves the progression. Going from 2 to 3 ends tier 2 and then starts
    // tier 3; another gym of tier 3 stops here, or its span would be opened a second time.
    if (gym.Tier <= previousHighestTier) return;
    SendGymTier(ProgressionEventType::EndEvent, previousHighestTier);
    SendGymTier(ProgressionEventType::StartEvent, gym.Tier);
}

void VekAnalytics::SendTrainerHireEvent(std::int16_t trainerId) {
    if (const auto trainer = Storage::GetGrid<TrainerGSI>()->Get(trainerId))
        SendEvent(Names::BuyTrainer, {{"TrainerName", trainer->NameEN()}, {"TrainerTier", trainer->Tier}});
}

void VekAnalytics::SendCollectPrestige(std::int32_t total) {
    SendEvent(Names::CollectPrestige, {});
    // The property takes the player's total after collecting; the event itself carries no amount.
    SetProperty(Properties::TotalPrestige, total);
}

// Fighters

void VekAnalytics::SendLevelUpEvent(std::int32_t newLevel, std::int32_t allFightersLevel, std::int32_t highestLevel) {
    SendEvent(Names::FighterLevelUp, {{"NewLevel", newLevel}, {"AllFightersLevel", allFightersLevel}});
    // The highest level comes from the caller and may differ from `newLevel`, for example when a
    // weaker fighter catches up.
    SetProperty(Properties::HighestFighterLevel, highestLevel);
}

void VekAnalytics::SendMentalTrainingUpgrade(std::int32_t abilityId, std::int32_t level) {
    const auto ability = Storage::GetGrid<FighterAbilitiesGSI>()->Get(abilityId);
    // Unlike hiring a trainer or upgrading an item, an unknown ability is still reported, with "-"
    // as its type, because the level is useful without it.
    SendEvent(Names::MentalTrainingUpgrade, {{"NewLevel", level}, {"Type", ability ? ability->LocKey : "-"}});
}

void VekAnalytics::SendEquipTalent(TalentType talentType) {
    SendEvent(Names::TalentEquip, {{"Rarity", talentType}});
}

void VekAnalytics::SendUnlockTalent(TalentType talentType) {
    SendEvent(Names::TalentUnlockFromCurrency, {{"Rarity", talentType}});
}

void VekAnalytics::SendDisciplineEvent(const std::string& action, DisciplineRarity rarity) {
    // The action selects the event's name and isn't repeated among the parameters.
    SendEvent(Names::GetDisciplineEventFullName(action), {{"DisciplineRarity", Enumeration::Name(rarity)}});
}

void VekAnalytics::SetTotalFighterTrophiesProperty(std::int32_t total) {
    SetProperty(Properties::TotalFightersTrophies, total);
}

// Fights

void VekAnalytics::SendCampaignLevelCompleted(std::int32_t stage, std::uint8_t weightClass, std::int32_t highestStage) {
    // Stages count from 1. A smaller number sends neither the event nor the property.
    if (stage < 1) return;
    SendEvent(Names::CampaignLevelCompleted,
              {{"Stage", stage}, {"WeightClass", static_cast<std::int32_t>(weightClass)}});
    SetProperty(Properties::HighestCampaignStage, highestStage);
}

void VekAnalytics::SendFightClubSignUpEvent(std::int32_t fighterLevel) {
    SendEvent(Names::FightClubSignUp, {{"FighterLevel", fighterLevel}});
}

void VekAnalytics::SendFightClubRewardCollect(std::int32_t stage) {
    SendEvent(Names::FightClubRewardCollect, {{"Stage", stage}});
}

void VekAnalytics::SendTournamentSignUpEvent(std::int32_t fighterLevel) {
    SendEvent(Names::OfficialTournamentSignUp, {{"FighterLevel", fighterLevel}});
}

void VekAnalytics::SendTournamentRewardCollect(std::int32_t placement) {
    SendEvent(Names::OfficialTournamentRewardCollect, {{"Placement", placement}});
}

// The shop

void VekAnalytics::SendUIShopEvent(const std::string& place) {
    // The shop takes the place of the screen, and the place that led there is passed as the
    // button.
    SendUIEvent(UIEvent::UINavigationCaller, Names::BankShop, place);
}

void VekAnalytics::SendIAPResolveFailure(const std::string& transactionId, const std::string& productId) {
    SendOncePerTransaction(
        Names::IAPResolveFailure, transactionId,
        {{"Transaction", transactionId}, {"Product", productId}, {"Platform", Constant::Platform().currentPlatform}});
}

void VekAnalytics::SendPurchaseValidationError(std::int64_t errorCode, const std::string& reason,
                                               const std::string& transactionId, std::optional<std::int32_t> iapDataId,
                                               const std::string& productId) {
    // SendOncePerTransaction ignores all parameters but the transaction id when it looks for
    // repeats. A second validation error for the same transaction is dropped even if its code or
    // reason differs.
    SendOncePerTransaction(
        Names::IAPValidationFailure, transactionId,
        {{"ErrorCode", std::to_string(errorCode)},
         {"VekPurchaseFailureReason", reason},
         {"TransactionID", transactionId},
         {"IapDataID", iapDataId ? AnalyticsValue(std::to_string(*iapDataId)) : AnalyticsValue(std::optional<int>())},
         {"ProductID", productId}});
}

void VekAnalytics::SendShowDealPopupEvent(const ShownOffer& offer) {
    auto& told = Process::Get<Told>();
    // The parameters are kept so that the closing event repeats them exactly. Showing another
    // offer before the last was closed replaces them, and the earlier one then gets no closing
    // event. The counter is raised after it is read: the first offer reports 0 shown before it,
    // the third reports 2.
    told.offer = {{"OfferPopup", offer.popup},
                  {"ProductID", offer.productId},
                  {"ProductName", offer.productName},
                  {"ShowingOnScreen", offer.screen},
                  {"ShownOffersNumberBefore", std::to_string(told.offers++)},
                  {"MainScreenOpenCount", std::to_string(offer.mainScreenOpenings)}};
    // Opening and closing both use the server's clock, so the difference between them is
    // meaningful.
    told.offerShown = CustomDate::ServerNow();
    SendEvent(Names::ShowPopupOffer, *told.offer);
}

void VekAnalytics::SendLastDealHideEvent() {
    auto& told = Process::Get<Told>();
    if (!told.offer) return;
    // Taking the offer out empties the stored one, so a second hide without a new show stops at
    // the check above.
    AnalyticsParameters parameters = *std::exchange(told.offer, std::nullopt);
    // Added to the copy only. An offer shown at 12:00:00 and hidden at 12:00:12 reports 12.
    parameters.emplace("ShowingTimeSeconds", (CustomDate::ServerNow() - told.offerShown).TotalSeconds());
    SendEvent(Names::ClosePopupOffer, parameters);
}

void VekAnalytics::SendNonValidStore(const std::string& store) {
    // exchange returns the old flag while setting it: the first call sees false and reports, and
    // later calls see true and leave, even if the store differs.
    if (std::exchange(Process::Get<Told>().isStoreWrong, true)) return;
    SendEvent(Names::WrongStoreType, {{"StoreType", store}});
}

void VekAnalytics::SendRedeemCodeGet(const std::string& code) {
    if (!code.empty()) SendEvent(Names::RedeemCodeGet, {{"Code", code}});
}

void VekAnalytics::SendRedeemCodeUsed(const std::string& code) {
    if (!code.empty()) SendEvent(Names::RedeemCodeUsed, {{"Code", code}});
}

// The device

void VekAnalytics::SendMemoryWarning(int allocatedSteps, int reservedSteps, int stepMB) {
    // The product isn't worked out: 3 steps of 256 give the text "3*256 MB". Counting in steps
    // keeps the number of distinct values small.
    SendEvent(Names::MemoryWarning, {{"AllocatedMemory", Format("{0}*{1} MB", allocatedSteps, stepMB)},
                                     {"ReservedMemory", Format("{0}*{1} MB", reservedSteps, stepMB)}});
}

void VekAnalytics::SendWeakConnection(int ping) {
    // Only the first weak ping of a run is sent; later ones are dropped, even if they are worse.
    if (std::exchange(Process::Get<Told>().isConnectionWeak, true)) return;
    SendEvent(Names::WeakConnection, {{"Ping", std::to_string(ping)}});
}

}
