/*
 * Fills the page of one trainer or coach and carries out hiring and firing. Hiring goes from
 * OnPurchase, usually through a confirmation, to Gym::HireTrainer and ends in HandleHired. Firing
 * goes from OnFire, which first frees a busy trainer, through a confirmation to the server
 * request. The steps are chained by callbacks and read Subject() again each time, so they rely on
 * the trainer that RefreshScreen put there. Outside the lesson, both paths end in GoBackFrom.
 */
#include "client/gym/views/shop/ShopStaffItemInfo.h"

#include "base/ui/Markup.h"
#include "client/fighters/SkillData.h"
#include "client/foundation/BuildInfo.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/gym/Gym.h"
#include "client/gym/Screens.h"
#include "client/gym/views/shop/ShopGuide.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/Trainings.h"
#include "shared/messages/Operations.h"
#include "texts/Gym.h"
#include "texts/Popups.h"
#include "texts/Tutorial.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(ShopStaffItemInfo, VekScreen) {
    FIELDS(nobody, portrait, nameLabel, tier, description, usableLabel, skills, priceDisplay, freeIndicator, hireButton,
           fireButton);
    HANDLERS(OnPurchase, OnFire);
}

void ShopStaffItemInfo::RefreshScreen() {
    // Must come first: everything below reads the subject, and the old pointer would still hold
    // the state from before the loading.
    SetSubject(tolvex::Subject(Gym::Current()->AllTrainers().At(Subject()->ID()))); // new after each loading
    const TrainerGRSI& row = *Subject()->WrappedGrsi();
    // The balance matters only while there is something to buy, so it is hidden for hired
    // trainers.
    ChangeCrossPanelTitle({}, Subject()->IsHired() ? Balance::IsHidden : Balance::IsShown);
    nameLabel->SetText(ui::Markup::Escape(row.Name()));
    tier->SetText(Game_Item::tier(row.Tier));
    description->SetText(row.Biography());
    usableLabel->SetText(ShopGuide::WhenUsable(row.TrainingTypeIds));
    ShowSkills();
    hireButton->Object().SetActive(!Subject()->IsHired());
    // Firing is offered in non-release builds only, and not during onboarding, where the lesson
    // needs the hired trainer.
    fireButton->Object().SetActive(Subject()->IsHired() && !BuildInfo::IsReleaseBuild() && !IsOnboardingRunning());
    priceDisplay->Init(Subject()->Price());
    priceDisplay->ValidateAmountAgainstUserCurrencies();
    // Follows the filling of the price, since it decides whether the price is visible at all.
    ShowGuide();
    // The texture can arrive later, or be null; in that case nobody stays visible in its place.
    Subject()->LoadCharacterPortrait({this, [this](const std::shared_ptr<Texture>& texture) {
                                          portrait->SetTexture(texture);
                                          nobody->SetActive(!texture);
                                      }});
}

// All skills of the trainer's kind, so that trainers can be compared.
void ShopStaffItemInfo::ShowSkills() {
    const TrainerGRSI& row = *Subject()->WrappedGrsi();
    std::size_t shown = 0;
    for (const auto skill : Enumeration::Values<AllSkillsEnum>()) {
        // The comparison picks the kind: for a coach, a base stat gives true == true and is
        // skipped; for other trainers, false == false skips everything that isn't a base stat.
        if (skill == AllSkillsEnum::Generic || SkillData::IsBaseStat(skill) == row.IsCoach) continue;
        if (shown == skills.size()) break;
        const auto id = static_cast<std::uint8_t>(skill);
        // Null if the trainer doesn't teach the skill. It is then shown with 0 points, which
        // TrainerSkill dims.
        const std::int16_t* const points = row.TrainingSkillIdPoint.Find(id);
        skills[shown++]->Show(id, points ? *points : 0);
    }
    // Slots are filled from the front without gaps. With 5 skills and 8 slots, 0 to 4 stay active
    // and 5 to 7 are hidden.
    for (std::size_t i = 0; i < skills.size(); ++i)
        skills[i]->Object().SetActive(i < shown);
}

void ShopStaffItemInfo::ShowGuide() {
    const ShopGuide guide = ShopGuide::ToTrainer(*this, Subject()->ID());
    // Also true for an empty price, as all_of holds for an empty range.
    const bool costsNothing = std::ranges::all_of(Subject()->Price(), [](const auto& item) { return item.Count <= 0; });
    const bool isFree = !Subject()->IsHired() && (guide.IsFree || costsNothing);
    freeIndicator->SetActive(isFree);
    // The price and the free indicator exclude each other, and a hired trainer shows neither.
    priceDisplay->Object().SetActive(!Subject()->IsHired() && !isFree);
    if (guide.IsNext) ShopGuide::PointAt(*this, hireButton);
    if (!Subject()->IsHired() && ShopGuide::IsAt(ShopGuide::Hire))
        ShopGuide::ShowMessage(Tutorial_Onboarding::message_7, DialoguePosition::BottomLeft, 7);
}

// The step isn't read, because ShopGuide::ToTrainer works out the guidance from this screen and
// the trainer's ID.
void ShopStaffItemInfo::ShowNavigation(const NavigationStep&) {
    ShowGuide();
}

// Hiring

void ShopStaffItemInfo::OnPurchase() {
    const ShopGuide guide = ShopGuide::ToTrainer(*this, Subject()->ID());
    // Removes the lesson's message before a popup appears.
    Service::Get<IDialogueService>().Hide();
    // A trainer that the guide gives for free skips the check. When the check fails, it has
    // already shown its own popup, so there is nothing left to do here.
    if (!guide.IsFree && !UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(Subject()->Price()))
        return;
    // Skips the confirmation only for an empty price during onboarding. A price with entries of 0
    // still asks.
    if (IsOnboardingRunning() && Subject()->Price().empty()) return OnPurchaseConfirmed();
    // The cost is left empty if the guide makes the trainer free, even when the table has a price.
    PopupSystem::Instance().ShowConfigurableMessagePopup(
        {.Text = Screens_Popup::purchase_trainerConfirm(Subject()->WrappedGrsi()->Name()),
         .OnConfirmCallback = {this, &ShopStaffItemInfo::OnPurchaseConfirmed},
         .HighLightConfirmButton = guide.IsNext,
         .ForceShowCancelButton = true,
         .Cost = guide.IsFree ? ItemIdCounts() : Subject()->Price()});
}

void ShopStaffItemInfo::OnPurchaseConfirmed() {
    Gym::HireTrainer(Subject()->ID(), {.settled = {this, &ShopStaffItemInfo::HandleHired}});
}

void ShopStaffItemInfo::HandleHired() {
    // Read before CompleteStep, which moves the guide on; afterwards the lesson could no longer be
    // recognized.
    const bool isLesson = ShopGuide::IsAt(ShopGuide::Hire);
    if (isLesson) ShopGuide::CompleteStep(ShopGuide::Hire);
    const std::string news = Screens_Popup::purchase_trainerSucceed(Subject()->WrappedGrsi()->Name());
    if (!isLesson) return GoBackFrom(news);
    const auto goOn = [] {
        if (Gym::Current()->FreeItem() == 0)
            return ScreensManager::Instance().OpenMainScreen(); // nothing to fetch here
        // A free item is still waiting, so the player returns to the shop's first page, where
        // ShowLesson takes over.
        ScreensManager::Instance().ReturnToScreentype(Screens::Shop_IndexFirst, Screens::Main);
    };
    PopupSystem::Instance().ShowMessagePopup(news, {this, goOn}, true);
}

// Firing

// The trainer's training ends first; the player must pay for the remaining time.
void ShopStaffItemInfo::OnFire() {
    const auto training = Trainings::WithTrainer(Subject()->ID());
    // An idle trainer needs no freeing, so the confirmation comes at once.
    if (!training) return AskToLetGo();
    TrainingCollectingFunctions::MakeFree(*training, Screens_Popup::fighters_occupiedTraining,
                                          {this, [this](bool isFree) {
                                               // If the training goes on, the firing ends here
                                               // without a further message.
                                               if (isFree) AskToLetGo();
                                           }});
}

void ShopStaffItemInfo::AskToLetGo() {
    const TrainerGRSI& row = *Subject()->WrappedGrsi();
    PopupSystem::Instance().ShowConfirmationPopupWithCost(Screens_Popup::sellTrainerConfirm(row.Name()),
                                                          {this, &ShopStaffItemInfo::OnSellConfirmed}, {},
                                                          TrainerGRSIExt::GetRefund(row), Balance::IsHidden);
}

void ShopStaffItemInfo::OnSellConfirmed() {
    const auto gone = [this] { GoBackFrom(Screens_Popup::sellTrainerSuccess(Subject()->WrappedGrsi()->Name())); };
    // The success message and the way back wait until the request has settled.
    Ask(Operations::RemoveGymTrainerOp, {.StorageTrainerId = Subject()->ID()}, {.settled = {this, gone}});
}

// Leaving is the popup's callback, so this page stays open until the player has dismissed the
// news.
void ShopStaffItemInfo::GoBackFrom(const std::string& news) {
    PopupSystem::Instance().ShowMessagePopup(news, {this, &ShopStaffItemInfo::OnBack});
}

}
