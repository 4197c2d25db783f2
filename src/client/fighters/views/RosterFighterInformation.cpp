#include "client/fighters/views/RosterFighterInformation.h"

#include "base/engine/World.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/arena/widgets/AdvancedLeagueDivisionIcon.h"
#include "client/fighters/FighterHelper.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/UserController.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/IDailyRewardService.h"
#include "client/screens/PopupSystem.h"
#include "client/training/FighterStatus.h"
#include "texts/Fighters.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(RosterFighterInformation) {
    d.Base<ui::ListRow>()
        .Field("face", &RosterFighterInformation::face)
        .Field("name", &RosterFighterInformation::name)
        .Field("note", &RosterFighterInformation::note)
        .Field("level", &RosterFighterInformation::level)
        .Field("division", &RosterFighterInformation::division)
        .Field("strength", &RosterFighterInformation::strength)
        .Field("stamina", &RosterFighterInformation::stamina)
        .Field("more", &RosterFighterInformation::more)
        .Field("doing", &RosterFighterInformation::doing)
        .Field("dot", &RosterFighterInformation::dot)
        .Field("pay", &RosterFighterInformation::pay)
        .Handler("RefillStaminaPressed", &RosterFighterInformation::RefillStaminaPressed);
}

void RosterFighterInformation::Fill(const FighterSelectElementData& entry) {
    shown = entry;
    const FighterInfo& fighter = *shown.Fighter;
    face->Show(fighter.GetAppearanceData());
    name->SetText(ui::Markup::Escape(fighter.GetFullName()));
    note->SetText(Screens_Roster::WeightclassAndWeightFormatting(
        FighterHelper::WeightClassString(fighter.WeightclassID()),
        FighterHelper::GetWeightString(fighter.fighterSimpleDTO()->Info->Weight)));
    level->SetText(GlobalizationServiceFormatter::NumberToString(fighter.Level()));
    division->SetupIcon(shown.Fighter);
    pay->SetActive(shown.SelectMode == FighterSelectMode::Roster &&
                   !Service::Get<IDailyRewardService>().GetFighterReward(fighter.ID()).empty());
    ShowState();
}

// Time goes on while the list stays as it is.
void RosterFighterInformation::Frame() {
    if (!shown.Fighter || World::Current().GetTime().RealNow() < nextLook) return;
    ShowState();
}

void RosterFighterInformation::ShowState() {
    nextLook = World::Current().GetTime().RealNow() + 1;
    const FighterInfo& fighter = *shown.Fighter;
    const bool isOwn = fighter.IsInMyGym();
    strength->SetActive(isOwn);
    more->SetActive(CanRefill());
    if (isOwn && fighter.StaminaMaxCap() > 0)
        stamina->SetValue(static_cast<float>(fighter.Stamina()) / static_cast<float>(fighter.StaminaMaxCap()));
    const FighterStatus status = FighterStatus::Of(fighter);
    doing->SetText(isOwn ? status.Text() : std::string());
    doing->SetColor(ui::Ink::Named(status.ColorName()));
    dot->SetActive(isOwn && NeedsAttention());
}

void RosterFighterInformation::RefillStaminaPressed() {
    if (!CanRefill()) return Press();
    PopupSystem::Instance().Show("RefillStaminaPopup", shown.Fighter);
}

bool RosterFighterInformation::CanRefill() const {
    return shown.SelectMode == FighterSelectMode::Roster || shown.SelectMode == FighterSelectMode::TrainingSelection;
}

// Points, talents and cards that wait for the player.
bool RosterFighterInformation::NeedsAttention() const {
    const FighterInfo& fighter = *shown.Fighter;
    if (CanRefill() && FighterHelper::IsAllowedToShowUnassignedSkillsButton(fighter)) return true;
    if (shown.SelectMode != FighterSelectMode::Roster) return false;
    const UserUnlocks& unlocks = UserController::UserUnlocks();
    const auto isFreeTalent = [](const auto& slot) {
        return slot.second.IsEmpty() && slot.first != TalentType::legendary;
    };
    const auto isFreeCard = [](const auto& slot) { return !slot.second.DisciplineId; };
    return (unlocks.IsUnlocked(Unlocks::Talents) && std::ranges::any_of(fighter.Talents(), isFreeTalent)) ||
           (unlocks.IsUnlocked(Unlocks::Disciplines) && std::ranges::any_of(fighter.Disciplines(), isFreeCard));
}

}
