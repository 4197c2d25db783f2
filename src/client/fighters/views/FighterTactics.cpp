/*
 * Edits a fighter's gameplans: one approach and one defence for the style, and a limited number of
 * points to divide in each of the other places. Controls lead to Choose or SetPoints, which write
 * into the selected plan through OwnPlan, report it to the fighter service for saving, and refresh
 * the figures that depend on it. ShowPlan goes the opposite way and sets the controls from the
 * plan. Leaving or applying a plan with unspent points asks for confirmation, unless the player
 * has switched that question off.
 */
#include "client/fighters/views/FighterTactics.h"

#include "base/core/Text.h"
#include "base/ui/Ink.h"
#include "base/ui/Markup.h"
#include "client/disciplines/widgets/GameplanDisciplineSlotsDisplay.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/IFighterService.h"
#include "client/fighters/ShownMoves.h"
#include "client/fighters/TalentScreens.h"
#include "client/fighters/TalentsController.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/player/GameLookups.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/TitleWithCross.h"
#include "client/screens/views/VekBundleScreens.h"
#include "shared/data/Storage.h"
#include "shared/rules/TacticConstants.h"
#include "shared/tables/EffectTacticGSI.h"
#include "texts/Fighters.h"
#include "texts/Fights.h"
#include "texts/Popups.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// This place is handled differently throughout: its tactics are either chosen or not, stored as 1
// or 0, while the other places divide points.
constexpr std::uint8_t stylePlace = 1;
constexpr std::uint8_t approachGroup = 1;
constexpr std::uint8_t defenceGroup = 5;
constexpr const char* noMoreReadyCheck = "noMoreReadyCheck";

// In the order in which players choose from them.
constexpr std::string_view everyPlan[] = {TacticConstants::Defense,          TacticConstants::Arena,
                                          TacticConstants::Default,          TacticConstants::OfficialTournament,
                                          TacticConstants::TeamChallenge,    TacticConstants::TeamVsTeam,
                                          TacticConstants::PrivateTournament};

// In the table's order.
std::vector<std::pair<std::uint8_t, RowPointer<TacticGRSI>>> TacticsOf(std::uint8_t place, std::uint8_t group = 0) {
    // A group of 0 accepts every group of the place.
    std::vector<std::pair<std::uint8_t, RowPointer<TacticGRSI>>> tactics;
    for (const auto& [id, row] : Storage::GetGrid<TacticGSI>()->Values())
        if (row->DisciplineId == place && (group == 0 || row->TacticGroupId == group)) tactics.emplace_back(id, row);
    // The approach buttons are matched to this result by position, so the order must be the same
    // on every call; rows with equal GroupOrder keep the grid's order.
    std::ranges::stable_sort(tactics, {}, [](const auto& tactic) { return tactic.second->GroupOrder; });
    return tactics;
}

}

DESCRIBE(FighterTactics, VekScreen) {
    FIELDS(figure, preview, tacticName, tacticText, talents, plan, context, places, stylePart, approaches, defence,
           outcomes, stancePart, sliders, cards, free, done, fightPlace);
    HANDLERS(PlacePressed, ApproachPressed, ToggleTalentsInfo, OnApplyToAll, Done);
}

// Before a fight, only its own plan is available.
std::vector<std::string> FighterTactics::Plans() const {
    if (Subject().IsBeforeFight() || Subject().kind == InfoBundleType::GLADIATOR)
        return {std::string(TacticConstants::GetGameplanName(Subject().category, false))};
    return {std::begin(everyPlan), std::end(everyPlan)};
}

void FighterTactics::Open() {
    std::vector<ui::DropDownItemData> plans;
    for (const std::string& name : Plans())
        plans.push_back({name, FighterHelper::GetGameplanName(name)});
    const auto category = Subject().category;
    // Without a fight category, the first available plan is selected. It is read here because the
    // list is moved away below.
    selectedTacticKey =
        category == FightCategory::None ? plans.front().id : TacticConstants::GetGameplanName(category, false);
    plan->Init(std::move(plans), {this, &FighterTactics::PlanChosen}, selectedTacticKey);
    std::vector<ui::DropDownItemData> defences;
    for (const auto& [id, row] : TacticsOf(stylePlace, defenceGroup))
        defences.push_back({std::to_string(id), row->Name()});
    // Sorted by the translated name, unlike the approaches. That is possible because each entry
    // carries its tactic's ID, so its position has no meaning.
    defence->Init(ui::SortedByText(std::move(defences)), {this, &FighterTactics::DefenceChosen});
    sliders->OnPressed += {this, [this](ui::ListRow& row) { ShowTactic(static_cast<std::uint8_t>(row.Id())); }};
    VekScreen::Open(); // last, because it shows the plan
}

void FighterTactics::RefreshScreen() {
    NavigationBundlesHelper::ShowPageTitle(*this, Screens_FighterInformation::SetYourGameplan);
    auto& service = Service::Get<IFighterService>();
    const Delegate<std::int64_t> hear(this, &FighterTactics::HandleSavingFailed);
    // Removed first, so that a second refresh doesn't make one failure show two messages.
    service.OnTacticsSavingFailed -= hear;
    service.OnTacticsSavingFailed += hear;
    // Must match the figure shown below. If an old move stayed remembered, ShowTactic would take
    // it for already visible and leave the preview hidden.
    shownMove = UI_Fighter_Moves::IDLE_CALM_COLLECTION;
    preview->Object().SetActive(false);
    figure->Object().SetActive(true);
    figure->Show(Fighter()->GetAppearanceData());
    cards->Show(Fighter());
    // The same position serves two cases: either the page has its own button to finish, or it
    // belongs to the start of a fight.
    done->SetActive(!Subject().beginsFight);
    fightPlace->SetActive(Subject().beginsFight);
    talents->SetActive(!TalentsController::GetEquippedTalents(*Fighter()).empty());
    // Shows what is known at once; if details are missing, the plan is drawn a second time when
    // they arrive.
    ShowPlan();
    // The usual plan follows the skills, which may have changed on another page.
    if (Fighter()->NeedsFighterAdditional()) Gym::LoadSingleAdditionalDTO(Fighter(), {this, &FighterTactics::ShowPlan});
}

void FighterTactics::Hidden() {
    Service::Get<IFighterService>().OnTacticsSavingFailed -= {this, &FighterTactics::HandleSavingFailed};
    VekScreen::Hidden();
}

bool FighterTactics::FeedMessageAllowed(EFeedEventType type) const {
    return !Subject().IsBeforeFight() || Util::FeedMessageAllowedDuringFight(type);
}

std::uint8_t FighterTactics::ValueOf(std::uint8_t tactic) {
    const auto held = Plan().find(tactic);
    // A plan needn't mention every tactic; one it lacks counts as 0.
    return held == Plan().end() ? 0 : held->second;
}

int FighterTactics::PointsLeft(std::uint8_t place) {
    int left = TacticConstants::MaxSectionPoints;
    // Sums over the table's tactics for this place, so values held for other places don't count.
    // With a maximum of 100 and tactics at 60 and 30, 10 are left.
    for (const auto& [id, row] : TacticsOf(place))
        left -= ValueOf(id);
    return left;
}

std::uint8_t FighterTactics::SetPoints(std::uint8_t tactic, std::uint8_t wished) {
    const auto row = Storage::GetGrid<TacticGSI>()->Get(tactic);
    const std::uint8_t before = ValueOf(tactic);
    // A tactic can keep its own points and take what is still free. At 30 with 10 left, the most
    // is 40, so a wish of 55 is cut to 40. If a place already holds too much, the lower bound of 0
    // lets the tactic keep its value or go down, but not up.
    const int most = before + std::max(PointsLeft(row->DisciplineId), 0);
    const auto value = static_cast<std::uint8_t>(std::min<int>(wished, most));
    ShowTactic(tactic);
    // A slider that rests at its limit keeps asking for more; without this test each of those
    // calls would report a change to be saved.
    if (value != before) {
        OwnPlan()[tactic] = value;
        Changed();
        ShowFree();
    }
    // After ShowFree, which sets the usual colour and would cover this one.
    if (wished > most) free->SetColor(ui::Ink::Named("bad")); // until the player releases the slider
    // The value actually kept, which may be lower than the wish.
    return value;
}

// The figure repeats the last selected tactic; 0 for none.
void FighterTactics::ShowTactic(std::uint8_t tactic) {
    const auto row = Storage::GetGrid<TacticGSI>()->Get(tactic);
    tacticName->SetText(row ? row->Name() : std::string());
    tacticText->SetText(row ? row->Description() : std::string());
    const UI_Fighter_Moves move = GetMoveFromTactic(static_cast<AllTacticsEnum>(tactic));
    // Stores the new move and compares it with the previous one in one step. Tactics that share a
    // move, or repeated calls from a slider, don't restart the preview.
    if (std::exchange(shownMove, move) == move) return;
    // The calm idle move stands for having nothing to demonstrate, so the still figure is used.
    const bool isSeen = move != UI_Fighter_Moves::IDLE_CALM_COLLECTION;
    figure->Object().SetActive(!isSeen);
    preview->Object().SetActive(isSeen);
    if (isSeen) preview->ShowMove(Fighter()->GetAppearanceData(), move);
}

// Selects this tactic and deselects all others of its group.
void FighterTactics::Choose(std::uint8_t tactic) {
    const auto row = Storage::GetGrid<TacticGSI>()->Get(tactic);
    ShowTactic(tactic);
    // A tap on the chosen tactic still shows its text, but changes and saves nothing.
    if (ValueOf(tactic) == 1) return;
    FighterInfo::Gameplan& own = OwnPlan();
    // Writes a 0 for each of the others instead of leaving them out, so exactly one of the group
    // is 1: choosing the second of three gives 0, 1, 0.
    for (const auto& [id, other] : TacticsOf(stylePlace, row->TacticGroupId))
        own[id] = id == tactic ? 1 : 0;
    Changed();
    ShowOutcome();
}

// A missing plan starts as a copy of the default one.
FighterInfo::Gameplan& FighterTactics::OwnPlan() {
    // Without this step, an edit would reach the default plan, which other plans fall back on. The
    // loop runs over a copy because UpdateTactics changes the fighter's plans meanwhile.
    if (!Fighter()->Tactics().contains(selectedTacticKey))
        for (const auto& [tactic, value] : FighterInfo::Gameplan(Plan()))
            Fighter()->UpdateTactics(selectedTacticKey, tactic, value);
    return Plan();
}

// Saves the plan: the service sends it a little later, as the fighter has it then.
void FighterTactics::Changed() {
    Service::Get<IFighterService>().TacticChanged(Fighter(), selectedTacticKey);
}

void FighterTactics::PlanChosen(const ui::DropDownItemData& chosen, bool byPlayer) {
    // The key is kept for any selection, but only the player's choice redraws the page; Open draws
    // it by itself at the end.
    selectedTacticKey = chosen.id;
    if (byPlayer) ShowPlan();
}

void FighterTactics::DefenceChosen(const ui::DropDownItemData& tactic, bool byPlayer) {
    // Selections made by code are ignored; otherwise merely showing a plan could write to it and
    // save it.
    if (byPlayer) Choose(tactic.IdAs<std::uint8_t>().value_or(0));
}

void FighterTactics::ApproachPressed() {
    const auto tactics = TacticsOf(stylePlace, approachGroup);
    // Button i belongs to tactic i of the group. If their numbers differ, the surplus on either
    // side is left alone.
    for (std::size_t i = 0; i < approaches.size() && i < tactics.size(); ++i)
        if (approaches[i]->Value()) Choose(tactics[i].first);
}

void FighterTactics::PlacePressed() {
    // Places are numbered from 1 and toggles from 0: the first toggle is the style, the next ones
    // are places 2 and up.
    for (std::size_t i = 0; i < places.size(); ++i)
        if (places[i]->Value()) shownPlace = static_cast<std::uint8_t>(i + 1);
    ShowPlan();
}

void FighterTactics::ShowPlan() {
    context->SetText(FighterHelper::GetGameplanContext(selectedTacticKey));
    stylePart->SetActive(shownPlace == stylePlace);
    stancePart->SetActive(shownPlace != stylePlace);
    if (shownPlace == stylePlace) {
        const auto tactics = TacticsOf(stylePlace, approachGroup);
        for (std::size_t i = 0; i < approaches.size() && i < tactics.size(); ++i) {
            const bool isChosen = ValueOf(tactics[i].first) == 1;
            // Set silently, since this reflects the plan and isn't a choice by the player.
            approaches[i]->SetValueSilently(isChosen);
            if (isChosen) ShowTactic(tactics[i].first);
        }
        for (const auto& [id, row] : TacticsOf(stylePlace, defenceGroup))
            if (ValueOf(id) == 1) defence->ExternalSelection(std::to_string(id));
        return ShowOutcome();
    }
    // The text and move may belong to a tactic of the place or plan shown before, so they are
    // cleared until a slider is touched.
    ShowTactic(0);
    std::vector<TacticLine> lines;
    for (const auto& [id, row] : TacticsOf(shownPlace))
        lines.push_back({id, row->Name(), ValueOf(id)});
    sliders->Clear();
    sliders->Show(std::move(lines));
    ShowFree();
}

void FighterTactics::ShowFree() {
    // The style has no points to divide, so it counts as having none left. Elsewhere the rest is
    // shown as a share of the maximum: 25 of 100 gives 25 %.
    const int left = shownPlace == stylePlace ? 0 : PointsLeft(shownPlace);
    free->SetText(Screens_Tactics::Free(
        GlobalizationServiceFormatter::PercentToString(static_cast<float>(left) / TacticConstants::MaxSectionPoints)));
    free->SetColor(ui::Ink::Named(left > 0 ? "good" : "secondary"));
}

// All bars use the range of the strongest effect, so that they are comparable.
void FighterTactics::ShowOutcome() {
    const std::pair<TacticEffectGroup, std::string> groups[] = {
        {TacticEffectGroup::initiative, Game_Fight::initiative},
        {TacticEffectGroup::combo_chance, Game_Fight::ComboChance},
        {TacticEffectGroup::damage_reduction, Game_Fight::damagereduction},
        {TacticEffectGroup::hit_chance, Game_Fight::HitChance},
        {TacticEffectGroup::hp_regeneration, Game_Fight::HealthRegeneration},
        {TacticEffectGroup::evasion, Game_Fight::Evasion}};
    const auto table = Storage::GetGrid<EffectTacticGSI>();
    const auto approach = TacticsOf(stylePlace, approachGroup);
    // Both limits start at 0, so the range includes it even if all effects have the same sign:
    // effects from 5 to 20 give 0 to 20, and effects from -5 to 20 give -5 to 20.
    std::int32_t lowest = 0;
    std::int32_t highest = 0;
    for (const auto& [group, name] : groups)
        if (const auto row = table->Get(group))
            for (const auto& [tactic, effect] : row->TacticIdValue) {
                lowest = std::min(lowest, effect);
                highest = std::max(highest, effect);
            }
    // The outputs are created on the first call only and modified afterwards, so the generated
    // sliders keep showing the same objects. Their order follows the groups above, which is why
    // index i fits both.
    const bool isNew = effects.empty();
    for (std::size_t i = 0; i < std::size(groups); ++i) {
        const auto& [group, name] = groups[i];
        if (isNew)
            effects.push_back(std::make_shared<TacticOutcomeOutput>(group, name, static_cast<std::int8_t>(lowest),
                                                                    static_cast<std::int8_t>(highest)));
        // An approach's value is 1 or 0, so the multiplication keeps the effect of the chosen one
        // and sets the others to 0. With an effect of 12, choosing another approach turns 12 into
        // 0, which removes the earlier contribution.
        if (const auto row = table->Get(group))
            for (const auto& [id, tactic] : approach)
                if (const std::int32_t* const effect = row->TacticIdValue.Find(id))
                    effects[i]->Modify(id, static_cast<std::int8_t>(*effect * ValueOf(id)));
    }
    if (isNew) outcomes->GenerateOutcomeSliders(effects);
}

bool FighterTactics::AsksForPoints() {
    // Places 2 to 4 are the ones with points to divide; the style isn't tested. Each must have its
    // points used up, so a single free point in one of them is enough to ask.
    const bool isComplete = PointsLeft(2) < 1 && PointsLeft(3) < 1 && PointsLeft(4) < 1;
    return !isComplete && !UserPlayerPrefs::GetBool(noMoreReadyCheck);
}

bool FighterTactics::IsUnfinished() {
    // Plans for ranked quick fights are checked even if the visit isn't to an own fighter, except
    // in the highest division.
    const bool isForLeague = Subject().category == FightCategory::QuickFightRanked && !Fighter()->IsHighestDivision();
    return (Subject().IsOwn() || isForLeague) && AsksForPoints();
}

void FighterTactics::ReadyCheck(const Delegate<>& ifReady) {
    if (AsksForPoints())
        AskToLeave(ifReady);
    else
        ifReady();
}

void FighterTactics::CheckVisiblePlan(const Delegate<>& ifReady) {
    // The plan is looked up among all screens of the current bundle, not just the front one. If
    // none of them edits tactics, there is nothing to check and the caller goes on at once.
    if (const VekBundleScreens* const bundle = ScreensManager::Instance().CurrentBundle())
        for (const auto& screen : bundle->AllScreens())
            if (auto* const tactics = dynamic_cast<FighterTactics*>(screen.Get())) return tactics->ReadyCheck(ifReady);
    ifReady();
}

void FighterTactics::AskToLeave(const Delegate<>& go) {
    PopupSystem::Instance().ShowConfigurableMessagePopup(
        {.Text = Screens_Tactics::ConfirmReadyCheckMessage,
         .CheckboxText = Screens_Tactics::ConfirmReadyCheckCheckbox,
         .OnConfirmCallback = go,
         .CheckboxAction = [](bool on) { UserPlayerPrefs::SetBool(noMoreReadyCheck, on); },
         .ForceShowCancelButton = true,
         .OnConfirmText = Screens_Popup::common_yes,
         .OnCancelText = Screens_Popup::common_no});
}

void FighterTactics::ToggleTalentsInfo() {
    PopupSystem::Instance().Show(Popups::FighterTalentsDetails, Fighter());
}

void FighterTactics::OnApplyToAll() {
    // The role determines which plans the fighter has, so only those are overwritten.
    const auto names = TacticConstants::GetGameplanNames(Fighter()->fighterSimpleDTO()->Role);
    const auto apply = [this, names] {
        // Copies the visible plan locally, so the fighter has the new values before the service is
        // told. Each pass reads from a fresh copy, because the selected plan may itself be among
        // the names being written.
        for (const std::string_view name : names)
            for (const auto& [tactic, value] : FighterInfo::Gameplan(Plan()))
                Fighter()->UpdateTactics(std::string(name), tactic, value);
        Service::Get<IFighterService>().ApplyTacticsToAll(Fighter(), selectedTacticKey);
    };
    const auto ask = [this, names, apply] {
        // Names the plans that will be lost, in the same order as the plan list. The selected plan
        // is left out because it is the source, and so are plans the role doesn't have.
        std::vector<std::string> replaced;
        for (const std::string_view name : everyPlan)
            if (name != selectedTacticKey && std::ranges::count(names, name) != 0)
                replaced.push_back(FighterHelper::GetGameplanName(std::string(name)));
        PopupSystem::Instance().ShowConfirmationPopup(
            Screens_Tactics::ConfirmForAll.Text() + "\n\n" + Text::Join(replaced, ", "), {this, apply});
    };
    ReadyCheck({this, ask}); // an incomplete plan must not replace all others
}

void FighterTactics::Done() {
    // Takes the same way out as the back button in the title, so both end the page alike.
    BundleScreens()->GetOrCreateTitleWithCross().OnBackButton();
}

// Loads the fighter's saved plan from the server again.
void FighterTactics::HandleSavingFailed(std::int64_t fighterId) {
    // Saving happens with a delay, so the failure may concern a fighter other than the visible
    // one, or one no longer in the gym; the message then has an empty name.
    const FighterPointer failed = Gym::Current()->GetFighter(fighterId);
    PopupSystem::Instance().ShowMessagePopup(
        Screens_Popup::TacticSavingFailedInScreen(failed ? ui::Markup::Escape(failed->GetFullName()) : std::string()));
    // Only the visible fighter's plan is reloaded and redrawn; for others the message is all that
    // happens here.
    if (fighterId == Fighter()->ID()) Gym::LoadSingleAdditionalDTO(Fighter(), {this, &FighterTactics::ShowPlan});
}

}
