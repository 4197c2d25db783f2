/*
 * Turns a machine or a trainer into one common Content and draws it, together with the
 * alternatives and an offer that solves its problem. Both public Show methods first fill the list
 * of choices and the picture, then either describe the chosen one or go to ShowNobody. The private
 * Show draws the texts and the bar and passes the offer to ShowOffer, which keeps it for Accept.
 * isAboutTrainers and skillForShop remember what was last shown, so that OpenShop finds the right
 * shelf.
 */
#include "client/training/views/TrainingComponentModule.h"

#include "base/ui/Ink.h"
#include "client/fighters/widgets/SkillsProgressBar.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Screens.h"
#include "client/gym/TrainerType.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GameLookups.h"
#include "client/screens/ScreensManager.h"
#include "client/training/views/TrainingScreenListElement.h"
#include "client/widgets/CurrencyTypeIconHelper.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Training.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(TrainingComponentModule, Component) {
    FIELDS(spark, picture, nameLabel, tierLabel, note);
    // A layout may lack these parts, so the code tests for them before use; the parts of the offer
    // are covered by the one test of offerButton.
    OPTIONAL_FIELDS(valid, skillBar, pointsLabel, offerButton, offerText, offerCurrency, offerAmount, choices);
    HANDLERS(Press, Accept, OpenShop);
}

namespace {

// Returns the icon for what prevents the use, or an empty string if nothing does. Weakness is
// tested first, since placing a machine or waiting for it would not help then: with 60 skill
// points and a cap of 60, the result is TooWeak even for a machine in storage.
std::string ObstacleOf(const TrainingEquipment& one, const TrainingSkill& skill) {
    if (one.IsUsable(skill)) return "";
    if (skill.CurrentSkillPoints() >= one.MaxSkillCap()) return TrainingChoice::TooWeak;
    return one.CanBeAnyPlaced() ? "ChestOpen" : "Timer";
}

// Works like the version for machines, but a trainer has no storage, so whoever is strong enough
// and still not usable gets the timer.
std::string ObstacleOf(const TrainingTrainer& one, const TrainingSkill& skill) {
    if (one.IsUsable(skill)) return "";
    return skill.CurrentSkillPoints() >= one.GetMaxCapForSkill(skill) ? TrainingChoice::TooWeak : "Timer";
}

}

void TrainingComponentModule::Created() {
    if (choices) choices->OnPressed += {this, &TrainingComponentModule::Choose};
}

void TrainingComponentModule::Show(const TrainingEquipment* equipment, const TrainingSkill& skill) {
    isAboutTrainers = false;
    std::vector<TrainingChoice> all;
    for (const TrainingEquipment& one : TrainingEquipment::OwnedFor(skill))
        all.push_back({one.StorageID(), false, ObstacleOf(one, skill)});
    // An ID of 0 stands for nothing chosen; ShowChoices then adds no entry of its own.
    ShowChoices(std::move(all), equipment ? equipment->StorageID() : std::int16_t{0});
    TrainingScreenListElement::ShowPicture(*picture, {equipment ? equipment->StorageID() : std::int16_t{0}, false});
    // The choices and the picture are already set here, so the player can still pick an owned
    // machine from the list.
    if (!equipment) return ShowNobody(Screens_TrainingScreen::NotOwned, skill);
    Show({equipment->Name(), equipment->Row().Description(), equipment->Tier(), equipment->MaxSkillCap(),
          TrainingOffers::ProblemOf(*equipment, skill),
          TrainingOffers::For(*equipment, skill, {this, [this] { OnChanged(); }},
                              {this, [this](std::int16_t id) { OnChosen(id); }})},
         skill);
}

void TrainingComponentModule::Show(const TrainingTrainer* trainer, const TrainingSkill& skill) {
    isAboutTrainers = true;
    std::vector<TrainingChoice> all;
    for (const TrainingTrainer& one : TrainingTrainer::HiredFor(skill))
        all.push_back({one.StorageID(), true, ObstacleOf(one, skill)});
    ShowChoices(std::move(all), trainer ? trainer->StorageID() : std::int16_t{0});
    TrainingScreenListElement::ShowPicture(*picture, {trainer ? trainer->StorageID() : std::int16_t{0}, true});
    if (!trainer) return ShowNobody(Screens_TrainingScreen::NotHired, skill);
    Show({trainer->Name(), trainer->Row().Biography(), trainer->Tier(), trainer->GetMaxCapForSkill(skill),
          TrainingOffers::ProblemOf(*trainer, skill),
          TrainingOffers::For(*trainer, skill, {this, [this] { OnChanged(); }})},
         skill);
}

void TrainingComponentModule::ShowNobody(const std::string& problem, const TrainingSkill& skill) {
    const bool isTooHigh = skill.IsSkillRequiresHigherGymTierToUnlock();
    // With a problem and no offer, Show puts the way to the shop on the button. That is why the
    // offer is taken away after this call and not before it.
    Show({.problem = isTooHigh ? std::string(Screens_TrainingScreen_InfoBox::BelowGymLevel) : problem}, skill);
    if (isTooHigh) ShowOffer(std::nullopt); // the shop has no better trainer either
}

void TrainingComponentModule::Show(const Content& content, const TrainingSkill& skill) {
    skillForShop = static_cast<AllSkillsEnum>(skill.SkillID());
    hasProblem = !content.problem.empty();
    nameLabel->SetText(content.name.empty() ? std::string(Screens_TrainingScreen::NoneSelected) : content.name);
    tierLabel->SetText(content.tier == 0 ? std::string() : Game_Item::tier(content.tier));
    tierLabel->Object().SetActive(choices || content.problem.empty()); // the problem needs the room
    // A compact module has no room for the description.
    note->SetText(content.problem.empty() && choices ? content.description : content.problem);
    note->SetColor(ui::Ink::Named(content.problem.empty() ? "secondary" : "bad"));
    if (valid) valid->SetActive(!hasProblem);
    const std::int32_t points = skill.CurrentSkillPoints();
    if (skillBar) {
        skillBar->Object().SetActive(content.cap > 0);
        // A cap of 0 hides the bar, but the value is still calculated, so the divisor is raised to
        // 1. With 30 points and a cap of 40 the bar stands at 0.75.
        skillBar->SetValue(static_cast<float>(points) / static_cast<float>(std::max(content.cap, 1)));
        SkillsProgressBar::ShowKind(*skillBar, skillForShop, points >= content.cap);
    }
    if (pointsLabel) {
        pointsLabel->Object().SetActive(content.cap > 0);
        pointsLabel->SetText(Game_Common::Unit1OutOfUnit2(GlobalizationServiceFormatter::NumberToString(points),
                                                          GlobalizationServiceFormatter::NumberToString(content.cap)));
    }
    // Leads to the shop when nothing in the gym can help.
    const bool leadsToShop = !content.offer && !content.problem.empty();
    ShowOffer(
        leadsToShop
            ? TrainingOffer{Screens_TrainingScreen::GoToShop, std::nullopt, {this, &TrainingComponentModule::OpenShop}}
            : content.offer);
}

// The chosen one first, even if it is still for sale; then those that can help.
void TrainingComponentModule::ShowChoices(std::vector<TrainingChoice> all, std::int16_t chosen) {
    if (!choices) return;
    // The list holds what the player owns, but a plan can also propose something from the shop. It
    // is added here so that Choose below finds its entry.
    if (chosen != 0 && std::ranges::find(all, chosen, &TrainingChoice::Id) == all.end())
        all.push_back({chosen, isAboutTrainers, "Shop"});
    // Sorts by two flags, true before false. With A in use, B free and C chosen from the shop, the
    // order becomes C, B, A. The sort is stable, so entries with equal flags keep the order in
    // which they were given.
    std::ranges::stable_sort(all, std::greater(), [=](const TrainingChoice& one) {
        return std::pair(one.Id == chosen, one.obstacle.empty());
    });
    choices->Show(std::move(all));
    choices->Choose(chosen);
}

void TrainingComponentModule::ShowOffer(std::optional<TrainingOffer> newOffer) {
    // Stored even if the layout has no button, and an empty value replaces the old offer, so
    // Accept can't carry out one that is no longer shown.
    offer = std::move(newOffer);
    if (!offerButton) return;
    offerButton->SetActive(offer.has_value());
    if (!offer) return;
    offerText->SetText(offer->text);
    offerCurrency->Object().SetActive(offer->price.has_value());
    offerAmount->Object().SetActive(offer->price.has_value());
    // An offer without a price, such as the way to the shop, shows its text alone.
    if (!offer->price) return;
    offerCurrency->SetSpriteName(CurrencyTypeIconHelper::GetSpriteName(offer->price->CurrencyType()));
    offerAmount->SetText(GlobalizationServiceFormatter::NumberToString(offer->price->Count));
}

void TrainingComponentModule::Choose(ui::ListRow& row) {
    OnChosen(choices->EntryAt<TrainingChoice>(row.Index()).Id);
}

void TrainingComponentModule::Accept() {
    if (offer) offer->accept();
}

void TrainingComponentModule::OpenShop() {
    // Base stats and fight skills have different kinds of trainers, while machines are sorted by a
    // category for each skill.
    if (isAboutTrainers)
        ScreensManager::Instance().Open(Screens::Shop_Trainers, SkillData::IsBaseStat(skillForShop)
                                                                    ? TrainerType::GymTrainer
                                                                    : TrainerType::FightCoach);
    else
        ScreensManager::Instance().Open(Screens::Shop_Equipments,
                                        static_cast<ItemCategory>(Util::GetShopCategoryForSkillID(skillForShop)));
}

}
