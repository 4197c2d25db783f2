/*
 * Lists trainers for hire, or the player's own staff, and opens the page of the one pressed.
 * RefreshScreen selects and sorts IDs, the list view makes a row for each, and
 * TrainerElement::Fill looks the trainer up again by ID. Rows and press handler share IsLocked, so
 * a row that looks locked also answers with the matching popup.
 */
#include "client/gym/views/shop/ShopTrainers.h"

#include "base/ui/Button.h"
#include "base/ui/Markup.h"
#include "client/fighters/SkillData.h"
#include "client/gym/Gym.h"
#include "client/gym/Screens.h"
#include "client/gym/views/shop/ShopGuide.h"
#include "client/player/UserController.h"
#include "client/player/UserGymData.h"
#include "client/player/UserInfo.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "texts/Common.h"
#include "texts/Gym.h"
#include "texts/Popups.h"
#include "texts/Shop.h"
#include "texts/Tutorial.h"

#include <algorithm>
#include <utility>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Only for IDs that are in AllTrainers(), as the result of the lookup is dereferenced directly.
const TrainerPointer& Find(std::int16_t id) {
    return *Gym::Current()->AllTrainers().Find(id);
}

// The best trainers require a good gym.
bool IsLocked(const Trainer& trainer) {
    // Hired trainers are never locked. With a highest gym tier of 2, a trainer of tier 3 is locked
    // and one of tier 2 isn't.
    return !trainer.IsHired() && !UserController::User()->IsPurchaseGatingDisabled() &&
           trainer.WrappedGrsi()->Tier > UserController::UserGymData()->HighestGymTier();
}

}

DESCRIBE(ShopTrainers, VekScreen) {
    FIELDS(trainers);
}

void ShopTrainers::Init() {
    VekScreen::Init();
    // Connected here and not in RefreshScreen, which runs repeatedly and would add the handler
    // once more each time.
    trainers->OnPressed += {this, &ShopTrainers::OnTrainerPressed};
}

void ShopTrainers::RefreshScreen() {
    // The subject decides the title, the balance, the source of the trainers and the text for an
    // empty list.
    const std::optional<TrainerType> kind = Subject();
    ChangeCrossPanelTitle(!kind                              ? Screens_Titles::staffOverview
                          : *kind == TrainerType::FightCoach ? Screens_Titles::coaches
                                                             : Screens_Titles::trainers,
                          kind ? Balance::IsShown : Balance::IsHidden);
    std::vector<std::int16_t> shown;
    for (const auto& [id, trainer] : kind ? Gym::Current()->AvailableTrainers() : Gym::Current()->HiredTrainers())
        if (!kind || trainer->Type() == *kind) shown.push_back(id);
    // Stable, so trainers of equal tier keep the gym's order: tiers 2, 1, 2 become 1, 2, 2 with
    // the first 2 still ahead of the second.
    std::ranges::stable_sort(shown, {}, [](std::int16_t id) { return Find(id)->WrappedGrsi()->Tier; });
    trainers->Object().Find("empty")->GetComponent<ui::Label>()->SetText(kind ? Screens_Shop::NoTrainers
                                                                              : Screens_Shop::NoStaff);
    trainers->Show(shown);
    if (kind && ShopGuide::IsAt(ShopGuide::ChooseTrainer))
        ShopGuide::ShowMessage(Tutorial_Unlocks_BaseSkills::Message_3, DialoguePosition::Bottom);
}

void ShopTrainers::ShowNavigation(const NavigationStep& step) {
    // The exchange stores the new IDs and returns the old ones for the comparison, so the rows are
    // refilled only after a change. At first led holds nothing, which differs even from an empty
    // list, so the first step always refreshes.
    if (std::exchange(led, step.itemIds) != step.itemIds) trainers->Refresh();
}

void ShopTrainers::OnTrainerPressed(ui::ListRow& row) {
    const TrainerPointer& trainer = Find(trainers->EntryAt<std::int16_t>(row.Index()));
    // Locked rows can be pressed too; the popup then names the tier that is needed.
    if (IsLocked(*trainer))
        return PopupSystem::Instance().ShowMessagePopup(
            Screens_Popup::HigherGymForTrainer(trainer->WrappedGrsi()->Tier, trainer->WrappedGrsi()->Name()));
    // Looking at one's own staff must not advance the lesson. The step is completed before
    // opening, as the next page checks for the Hire step when it refreshes.
    if (!trainer->IsHired()) ShopGuide::CompleteStep(ShopGuide::ChooseTrainer);
    ScreensManager::Instance().Open(Screens::Shop_Item_StaffInfo, trainer);
}

DESCRIBE(TrainerElement, ui::ListRow) {
    FIELDS(nobody, portrait, trainerName, tier, skills, busy, locked, priceDisplay, free, next);
}

void TrainerElement::Fill(const std::int16_t& id) {
    const TrainerPointer trainer = Find(id);
    const TrainerGRSI& row = *trainer->WrappedGrsi();
    trainerName->SetText(ui::Markup::Escape(row.Name()));
    tier->SetText(Game_Item::tier(row.Tier));
    busy->SetActive(trainer->IsTraining());
    const bool isLocked = IsLocked(*trainer);
    locked->SetActive(isLocked);
    portrait->SetAlpha(isLocked ? 0.4F : 1);
    for (const Ref<ui::Label>& words : {trainerName, tier})
        words->SetAlpha(isLocked ? 0.5F : 1);
    std::vector<SkillData> taught;
    for (const auto& [skill, most] : row.TrainingSkillIdPoint)
        taught.emplace_back(static_cast<AllSkillsEnum>(skill), most);
    // The map's order is replaced by the common order of skills, so that rows are easy to compare.
    std::ranges::sort(taught, {}, [](const SkillData& skill) { return SkillData::PlaceOf(skill.Skill); });
    // Unlike the trainer's own page, a row shows only skills that are taught. The index check also
    // keeps the loop within taught when there are more slots than skills.
    for (std::size_t i = 0; i < skills.size(); ++i) {
        skills[i]->Object().SetActive(i < taught.size());
        if (i < taught.size()) skills[i]->Show(static_cast<std::uint8_t>(taught[i].Skill), taught[i].Value);
    }
    // The row finds its screen through its parents, because the guidance depends on the screen as
    // well as on the trainer.
    const ShopGuide guide = ShopGuide::ToTrainer(*Object().GetComponentInParent<VekScreen>(), id);
    GetComponent<ui::Button>()->SetInteractable(!guide.IsShut);
    next->SetActive(guide.IsNext);
    free->SetActive(guide.IsFree);
    priceDisplay->Object().SetActive(!trainer->IsHired() && !guide.IsFree);
    priceDisplay->Init(trainer->Price());
    priceDisplay->ValidateAmountAgainstUserCurrencies();
    // The row may have shown another trainer before, so the old portrait goes before the new one
    // is requested.
    portrait->SetTexture(nullptr);
    nobody->SetActive(true);
    trainer->LoadCharacterPortrait({this, [this, id](const std::shared_ptr<Texture>& texture) {
                                        // A late answer may belong to an earlier trainer: if the
                                        // row was filled with 7 and then with 9, the portrait of 7
                                        // arrives while Id() is 9 and is dropped.
                                        if (Id() != id) return;
                                        portrait->SetTexture(texture);
                                        nobody->SetActive(!texture);
                                    }});
}

}
