/*
 * Matches each reason why a machine or a trainer can't serve a skill with an offer that deals with
 * it. ProblemOf supplies the words and For supplies the action; they test similar conditions in a
 * similar order, so a change to one usually concerns the other. An accepted offer runs through a
 * chain of delegates, for example confirm, buy and put up, and reports at its end through `done`
 * or `upgraded`. Callers then have to judge the plan again, because one offer may not remove every
 * obstacle.
 */
#include "client/training/TrainingOffers.h"

#include "base/core/Process.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/ItemGSIExt.h"
#include "client/gym/ItemUpgradeController.h"
#include "client/gym/Screens.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/TrainingHooks.h"
#include "client/training/Trainings.h"
#include "shared/data/Storage.h"
#include "shared/rules/TrainingHelper.h"
#include "texts/Common.h"
#include "texts/Hub.h"
#include "texts/Popups.h"
#include "texts/Training.h"

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Deals continue when the screen changes, and end when the player logs out.
struct Deals : Trackable {};
// The object holds no data. Only its lifetime matters, because the delegates below are bound to
// it.
Deals* Owner() {
    return &Session::Get<Deals>();
}

// The price is empty when a lesson gives the item for free.
TrainingOffer ToPay(const std::string& text, const ItemIdCounts& price, const Delegate<>& buy) {
    if (price.empty()) return {Game_Common::Free, std::nullopt, buy};
    return {text, price.front(), buy};
}

void Purchase(const ItemIdCounts& price, const std::string& question, const Delegate<>& buy) {
    // A free item skips both the confirmation and the check of the player's money. Otherwise the
    // question appears only if the player can pay.
    if (price.empty()) return buy();
    if (UserController::UserEconomy().CheckIfCanBuyWithPopup(price))
        PopupSystem::Instance().ShowConfirmationPopupWithCost(question, buy, {}, price);
}

// If there is no room, the player makes some.
void PutUp(std::int16_t itemId, const Delegate<>& done) {
    const GymItemPointer stored = TrainingEquipment(itemId).FirstStored();
    // With nothing in storage there is nothing to place, but the caller must still hear that its
    // deal is complete.
    if (!stored) return done();
    // The lambda captures this without using it, which keeps the loading cover up until the answer
    // has arrived.
    const auto cover = PopupSystem::Instance().CoverWithLoading();
    PutUpInGym(stored->BoughtID(), {Owner(), [itemId, done, cover](bool stands) {
                                        // `done` follows in both cases, so it doesn't promise that
                                        // the machine now stands in the gym.
                                        if (!stands)
                                            ScreensManager::Instance().Open(Screens::Design_Inventory,
                                                                            std::optional(itemId));
                                        done();
                                    }});
}

void Buy(std::int16_t itemId, const Delegate<>& done) {
    const TrainingEquipment equipment(itemId);
    // PutUp searches the storage, so it has to wait until the purchase is settled. Called earlier,
    // it could miss the new piece and report at once.
    const auto buy = [=] { Gym::BuyGymItem(itemId, {.settled = {Owner(), [=] { PutUp(itemId, done); }}}); };
    Purchase(ItemGSIExt::GetItemPrice(equipment.Row()), Screens_Popup::ConfirmPurchaseEquipment(equipment.Name()),
             {Owner(), buy});
}

void Hire(const TrainerPointer& trainer, const Delegate<>& done) {
    // A trainer needs no place in the gym, so `done` can follow the hiring directly.
    const auto hire = [=] { Gym::HireTrainer(trainer->ID(), {.settled = done}); };
    Purchase(trainer->Price(), Screens_Popup::purchase_trainerConfirm(trainer->WrappedGrsi()->Name()), {Owner(), hire});
}

// Offers to end the training that blocks this one.
std::optional<TrainingOffer> ToEnd(const std::optional<TrainingDTO>& training, const Delegate<>& done) {
    if (!training) return std::nullopt;
    // Another training may have started here since, even with the same fighter.
    const Delegate<bool> ended(Owner(), [=](bool) {
        // A training is recognised by its fighter and its creation time. If the same one is still
        // there, nothing has been solved and `done` isn't called. If there is none, or one with
        // another creation time, the blocking training is gone. The flag that was passed in plays
        // no part in this.
        const auto now = Trainings::Find(training->FighterId);
        if (!now || now->Created != training->Created) done();
    });
    const Delegate<> end(Owner(), [=] {
        TrainingCollectingFunctions::MakeFree(*training, Screens_Popup::fighters_occupiedTraining, ended);
    });
    // A finished training only has to be collected, so this offer has no price.
    if (TrainingHelper::IsTrainingFinished(training->FinishesAt))
        return TrainingOffer{Screens_InterruptActivityButton::CollectTraining, std::nullopt, end};
    std::optional<ItemIdCount> fee;
    if (!TrainingCollectingFunctions::CompleteTrainingForFree())
        fee = TrainingCollectingFunctions::TrainingCompleteFee(*training);
    return TrainingOffer{Screens_InterruptActivityButton::finishTraining, fee, end};
}

TrainingOffer ToUpgrade(const GymItemPointer& item, const Delegate<>& done, const Delegate<std::int16_t>& upgraded) {
    // The id and the state are copied now, to be compared with the item when the popup closes. If
    // a machine of kind 12 has become kind 13, `upgraded` receives 13. If the kind is the same but
    // the state differs, `done` is called. If neither has changed, the player has only closed the
    // popup and nobody is told.
    const Delegate<> closed(Owner(), [=, before = item->ID(), state = item->State()] {
        if (item->ID() != before)
            upgraded(item->ID());
        else if (item->State() != state)
            done(); // only the training on it has ended
    });
    return {Screens_Main::UpgradeItem, std::nullopt, {Owner(), [=] { TrainingOffers::OfferUpgrade(item, closed); }}};
}

void ShowUpgrade(const GymItemPointer& item, const Delegate<>& closed) {
    const auto training = Trainings::AtItem(item->BoughtID());
    const Delegate<> show(Owner(), [=] { PopupSystem::Instance().Show(Popups::GymItemUpgradePopup, item, closed); });
    if (!training || !item->CanUpgrade()) return show(); // it says whether a better gym is needed
    // The CanUpgrade test above must come first, because the row of the next tier is dereferenced
    // here.
    ItemIdCounts price = ItemGSIExt::GetItemPrice(*Storage::GetGrid<ItemGSI>()->GetNextUpgradeItem(*item->ItemGRSI()));
    // Both prices are added before anything is paid. If the upgrade costs 500 and the end of the
    // training 20 in the same currency, the player needs 520. Otherwise they could pay the 20 and
    // then be unable to upgrade.
    ItemIdCountArrayExt::AddTo(price, TrainingCollectingFunctions::PriceToFinish(*training));
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen(price)) return;
    // If the machine isn't made free, the popup that would report its closing never opens, so
    // `closed` is called directly.
    TrainingCollectingFunctions::MakeFree(*training, Screens_Popup::fighters_occupiedTraining,
                                          {Owner(), [=](bool isFree) { isFree ? show() : closed(); }});
}

TrainingOffer ToFinishUpgrade(const GymItemPointer& item, const Delegate<std::int16_t>& upgraded) {
    const Delegate<bool> finished(Owner(), [=](bool isFinished) {
        // The id is read after the finish and not when the offer is made, so that it is the id of
        // the upgraded kind.
        if (isFinished) upgraded(item->ID());
    });
    return {Game_Common::finish,
            item->GetUpgradeCostDependingOnRemainingTime(),
            {Owner(), [=] { ItemUpgradeController::FinishUpgrading(item, finished); }}};
}

}

std::string TrainingOffers::ProblemOf(const TrainingEquipment& equipment, const TrainingSkill& skill) {
    // The comparison is strict: at 50 points, a machine with a limit of 50 has nothing left to
    // give.
    const bool isGoodEnough = skill.CurrentSkillPoints() < equipment.MaxSkillCap();
    if (!isGoodEnough && skill.IsSkillMaxedForCurrentGymTier()) return Screens_TrainingScreen_InfoBox::BelowGymLevel;
    if (!equipment.IsOwned()) return Screens_TrainingScreen::NotOwned;
    if (!isGoodEnough) return Screens_TrainingScreen::RequiresHigherTierEquipmentToTrain; // also while it is in use
    if (equipment.AreAnyAvailable(true)) return {};
    // No piece is placed and free at this point. A stored piece is mentioned before the busy ones
    // because the player can place it without waiting.
    if (equipment.CanBeAnyPlaced()) return Screens_TrainingScreen::InInventory;
    return equipment.IsItemUnderUpgrading() ? std::string(Screens_TrainingScreen::Upgrading)
                                            : std::string(Screens_TrainingScreen_Element::Occupied);
}

std::string TrainingOffers::ProblemOf(const TrainingTrainer& trainer, const TrainingSkill& skill) {
    if (!trainer.IsOwned()) return Screens_TrainingScreen::NotHired;
    if (skill.CurrentSkillPoints() >= trainer.GetMaxCapForSkill(skill))
        return Screens_TrainingScreen::TrainerHasInsufficentSkills; // waiting for them would be in vain
    return trainer.IsBusy() ? std::string(Screens_TrainingScreen_Element::TrainerBusy) : std::string();
}

std::optional<TrainingOffer> TrainingOffers::For(const TrainingEquipment& equipment, const TrainingSkill& skill,
                                                 const Delegate<>& done, const Delegate<std::int16_t>& upgraded) {
    const std::int16_t id = equipment.StorageID();
    const bool isGoodEnough = skill.CurrentSkillPoints() < equipment.MaxSkillCap();
    // If the gym allows no better equipment, only a better gym helps.
    if (!isGoodEnough && skill.IsSkillMaxedForCurrentGymTier())
        return TrainingOffer{Screens_TrainingScreen::GoToShop,
                             std::nullopt,
                             {Owner(), [] { ScreensManager::Instance().Open(Screens::Shop_Gyms); }}};
    if (!equipment.IsOwned())
        return ToPay(Screens_TrainingScreen::Buy, ItemGSIExt::GetItemPrice(equipment.Row()),
                     {Owner(), [=] { Buy(id, done); }});
    // It may take several upgrades.
    if (const GymItemPointer item = equipment.FirstFree())
        return isGoodEnough ? std::nullopt : std::optional(ToUpgrade(item, done, upgraded));
    // The limit of the next tier counts here, because a placed machine can be upgraded afterwards.
    // With 55 points and limits of 50 now and 60 next, placing it is worthwhile. With 65 points it
    // isn't, and the piece in use is considered instead.
    if (skill.CurrentSkillPoints() < equipment.NextTierMaxSkillCap() && equipment.CanBeAnyPlaced())
        return TrainingOffer{Screens_TrainingScreen::PlaceEquipment, std::nullopt, {Owner(), [=] { PutUp(id, done); }}};
    const GymItemPointer used = equipment.FirstInUse();
    if (!used) return std::nullopt;
    // A ready date means that an upgrade is running on the piece, so the offer is to finish that
    // and not to end a training.
    if (used->ReadyDate()) return ToFinishUpgrade(used, upgraded);
    // A machine that is good enough only has to be freed. A weaker one gets the upgrade offer,
    // which also deals with a training that is running on it.
    return isGoodEnough ? ToEnd(Trainings::AtItem(used->BoughtID()), done) : ToUpgrade(used, done, upgraded);
}

void TrainingOffers::OfferUpgrade(const GymItemPointer& item, const Delegate<>& closed) {
    // Nothing is shown or charged for this item until the check for another running upgrade has
    // passed.
    ItemUpgradeController::CheckIfNoneIsUpgraded({Owner(), [=] { ShowUpgrade(item, closed); }});
}

std::optional<TrainingOffer> TrainingOffers::For(const TrainingTrainer& trainer, const TrainingSkill& skill,
                                                 const Delegate<>& done) {
    const TrainerPointer person = Gym::Current()->AllTrainers().At(trainer.StorageID());
    if (!trainer.IsOwned()) return ToPay(Game_Trainer::hire, person->Price(), {Owner(), [=] { Hire(person, done); }});
    // Don't offer to free a trainer who can't teach this fighter anything.
    const bool isGoodEnough = skill.CurrentSkillPoints() < trainer.GetMaxCapForSkill(skill);
    // No offer is made for a free trainer, nor for a busy one who is too weak. ProblemOf tells
    // these two cases apart.
    return trainer.IsBusy() && isGoodEnough ? ToEnd(Trainings::WithTrainer(trainer.StorageID()), done) : std::nullopt;
}

}
