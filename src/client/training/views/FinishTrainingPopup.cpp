/*
 * Shows a running training with the time it still needs, and lets the player shorten it with
 * credits or a video. Refresh fills in what belongs to the fighter and the skill, then calls
 * UpdateView for the time, the fee and the buttons. Frame repeats UpdateView at intervals with a
 * newly looked up training, and hides the popup once that training is gone or over. Both ways to
 * finish sooner end in EarlyRecoverFighter, which reports back through a callback.
 */
#include "client/training/views/FinishTrainingPopup.h"

#include "base/core/CustomDate.h"
#include "base/core/Log.h"
#include "base/engine/World.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/appearance/FighterPortrait.h"
#include "client/fighters/SkillData.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/DisplayTexts.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/Trainings.h"
#include "shared/data/Storage.h"
#include "shared/rules/TimeSpanHelper.h"
#include "shared/tables/AdV2RewardGSI.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

constexpr double UpdateInterval = 0.5;
// Options are disabled when the training would end before the player can decide.
constexpr std::int32_t SecondsToDisableAds = 55;
constexpr std::int32_t SecondsToDisableCredits = 5;

// Without an advertising service there is no video, and UpdateView disables the button.
bool IsVideoAvailable() {
    const auto* const advertising = Service::TryGet<IAdvertisingService>();
    return advertising && advertising->IsVideoAdsAvailable(VideoAd::SpeedupTraining);
}

std::string MinutesSavedByVideo() {
    const auto reward = Storage::GetGrid<AdV2RewardGSI>()->First(&AdV2RewardGRSI::AdType, VideoAd::SpeedupTraining);
    return reward ? std::string(Screens_Popup_FinishTraining::FastForward(
                        TimeSpanHelper::Parse(reward->RewardString).TotalMinutes()))
                  : std::string();
}

}

DESCRIBE(FinishTrainingPopup, PopupPanel) {
    FIELDS(fighterPortrait, skillIcon, skillName, fighterName, trainingsQueued, trainingProgressBar, timeRemaining,
           creditsButton, creditCost, adsButton, adDescription);
    HANDLERS(OnFinishWithCredits, OnFinishWithAds);
}

void FinishTrainingPopup::Refresh() {
    const TrainingDTO& training = Subject();
    const auto skill = static_cast<std::uint8_t>(training.SKillId);
    skillIcon->SetSpriteName("skills_icon_" + std::to_string(skill));
    skillName->SetText(SkillData(static_cast<AllSkillsEnum>(skill), 0).GetName());
    skillName->SetColor(ui::Ink::Named(SkillData::IsBaseStat(static_cast<AllSkillsEnum>(skill)) ? "special" : "text"));
    // The gym may not have the fighter. Then the name is empty and the portrait hidden, but the
    // training itself is still shown.
    const FighterPointer fighter = Gym::Current()->GetFighter(training.FighterId);
    fighterName->SetText(fighter ? ui::Markup::Escape(fighter->GetFullName()) : std::string());
    fighterPortrait->SetActive(fighter != nullptr);
    if (fighter)
        fighterPortrait->GetComponentInChildren<FighterPortrait>(Inactive::Include)->Show(fighter->GetAppearanceData());
    trainingsQueued->SetText(training.Multiplier > 1
                                 ? std::string(Screens_Popup_FinishTraining::TrainingsQueued(training.Multiplier))
                                 : std::string());
    adDescription->SetText(MinutesSavedByVideo());
    UpdateView();
}

void FinishTrainingPopup::Frame() {
    // Until the first Refresh, nextUpdate is infinite, so this returns before Subject is read.
    if (World::Current().GetTime().RealNow() < nextUpdate) return;
    const auto current = Trainings::Find(Subject().FighterId);
    if (!current || current->FinishesAt <= CustomDate::ToCustomDate(CustomDate::ServerNow())) return Hide();
    SetSubject(*current); // a video may have changed the end time
    UpdateView();
}

void FinishTrainingPopup::UpdateView() {
    nextUpdate = World::Current().GetTime().RealNow() + UpdateInterval;
    const TrainingDTO& training = Subject();
    // Both values are bounded: a training past its end has 0 left, and the duration is at least 1,
    // because it is a divisor. Created at 1000 and finishing at 1600, at 1450 it has 150 of 600
    // left, and the bar shows 0.75.
    const std::int32_t left = std::max(training.FinishesAt - CustomDate::ToCustomDate(CustomDate::ServerNow()), 0);
    const std::int32_t whole = std::max(training.FinishesAt - training.Created, 1);
    trainingProgressBar->SetValue(1 - static_cast<float>(left) / static_cast<float>(whole));
    timeRemaining->SetText(Screens_Popup_FinishTraining::TimeRemaining(Util::IntToTimeString(left, 2)));
    const ItemIdCount fee = TrainingCollectingFunctions::TrainingCompleteFee(training);
    creditCost->SetText(GlobalizationServiceFormatter::NumberToString(fee.Count));
    // The limits themselves are excluded. With 30 seconds left, credits still work but the video
    // doesn't; with exactly 5, neither does.
    creditsButton->SetInteractable(left > SecondsToDisableCredits);
    adsButton->SetInteractable(left > SecondsToDisableAds && IsVideoAvailable());
}

void FinishTrainingPopup::OnFinishWithCredits() {
    const FighterPointer fighter = Gym::Current()->GetFighter(Subject().FighterId);
    // Closes the popup when the answer arrives, whatever the result.
    const Delegate<bool> ended(this, [this](bool) { Hide(); });
    if (fighter) TrainingCollectingFunctions::EarlyRecoverFighter(*fighter, {}, ended, false);
}

void FinishTrainingPopup::OnFinishWithAds() {
    Service::Get<IAdvertisingService>().ShowVideoAd(
        VideoAd::SpeedupTraining, {this, &FinishTrainingPopup::HandleWatched}, {.fighterId = Subject().FighterId});
}

void FinishTrainingPopup::HandleWatched(bool earned) {
    // Without a reward the training is unchanged, and the popup stays open for another try.
    if (!earned) return void(Log::e("Finishing with ads failed , not getting the time reduction reward"));
    const FighterPointer fighter = Gym::Current()->GetFighter(Subject().FighterId);
    // If the training can't be shortened, the player has still watched the video, so the reward is
    // noted as owed. The callback captures nothing, so it doesn't depend on the popup. After a
    // success, Frame picks up the new end time.
    const auto shortened = [](bool succeeded) {
        if (!succeeded) Service::Get<IAdvertisingService>().OweReward(VideoAd::SpeedupTraining);
    };
    if (fighter) TrainingCollectingFunctions::EarlyRecoverFighter(*fighter, {}, shortened, true);
}

}
