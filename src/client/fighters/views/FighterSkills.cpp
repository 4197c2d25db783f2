/*
 * Shows a fighter's skills and lets their manager hand out free points or reset them. Points given
 * by tap or at random stay in the local distribution until AcceptPressed sends them; a reset goes
 * to the server directly. After either request LoadSkills fetches the fighter again, ReadSkills
 * rebuilds the distribution from it, and ShowSkills draws the rows and decides which buttons are
 * visible. A second mode, held in isClearing, narrows the list to skills that can be cleared and
 * gives a tap on a row another meaning.
 */
#include "client/fighters/views/FighterSkills.h"

#include "base/ui/Markup.h"
#include "client/fighters/FighterHelper.h"
#include "client/fighters/Screens.h"
#include "client/fighters/SkillExplained.h"
#include "client/gym/Gym.h"
#include "client/language/GlobalizationServiceFormatter.h"
#include "client/link/Ask.h"
#include "client/player/GameLookups.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/PopupSystem.h"
#include "client/seasons/SeasonClock.h"
#include "client/training/FighterStatus.h"
#include "client/training/TrainingController.h"
#include "client/training/Trainings.h"
#include "client/widgets/ButtonText.h"
#include "shared/data/Storage.h"
#include "shared/messages/FighterProgress.h"
#include "shared/messages/Operations.h"
#include "shared/rules/ConfigHelper.h"
#include "shared/rules/TeamVsTeamHelper.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/FighterLevelGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Popups.h"
#include "texts/Screens.h"
#include "texts/Training.h"

namespace tolvex {

using namespace ScriptLocalization;

DESCRIBE(FighterSkills, VekScreen) {
    FIELDS(figure, preview, fighterName, level, total, closedStats, baseStatsLock, baseStatHelp, equipmentLimits,
           skills, handOut, pointsLeft, random, confirm, clear, train, freeReset, freeResetTime, hint);
    HANDLERS(RandomizedPressed, AcceptPressed, ResetAllSkillpointsPressed, ClearSkillPressed, TrainPressed,
             FightSkillHelpPressed, BaseStatHelpPressed);
}

void FighterSkills::Open() {
    VekScreen::Open();
    skills->OnPressed += {this, &FighterSkills::SkillPressed};
}

void FighterSkills::RefreshScreen() {
    NavigationBundlesHelper::ShowPageTitle(*this, Subject().TitleOf(ScreenType()));
    // Removed before it is added, so that repeated refreshes leave one subscription and an update
    // isn't handled twice.
    const Delegate<const FighterInfo&> follow(this, &FighterSkills::FollowFighter);
    Fighter()->OnFighterUpdated -= follow;
    Fighter()->OnFighterUpdated += follow;
    ShowFigure();
    fighterName->SetText(ui::Markup::Escape(Fighter()->GetFullName()));
    ReadSkills();
}

void FighterSkills::ShowFigure() {
    preview->Object().SetActive(false);
    figure->Object().SetActive(true);
    figure->Show(Fighter()->GetAppearanceData());
}

void FighterSkills::Hidden() {
    // The fighter can be absent here, unlike in the other methods, which use it without a test.
    if (Fighter()) Fighter()->OnFighterUpdated -= {this, &FighterSkills::FollowFighter};
    isClearing = false;
    VekScreen::Hidden();
}

bool FighterSkills::FeedMessageAllowed(EFeedEventType type) const {
    return !Subject().IsBeforeFight() || Util::FeedMessageAllowedDuringFight(type);
}

void FighterSkills::FollowFighter(const FighterInfo&) {
    // An update may arrive without the detailed data that holds the skills. Loading it raises the
    // next update, which then takes the other branch.
    if (Fighter()->NeedsFighterAdditional())
        Gym::LoadSingleAdditionalDTO(Fighter(), {}); // which calls this function again
    else
        ReadSkills();
}

// Covers the page until the server has sent the new points: with the old ones, the player could pay for the same again.
void FighterSkills::LoadSkills(const Delegate<>& then) {
    Fighter()->MarkFighterAdditionalOutdated();
    // The cover isn't used in the body. Capturing it ties its lifetime to the callback, so the
    // page stays covered as long as the load is pending.
    const auto loaded = [this, then, cover = PopupSystem::Instance().CoverWithLoading()] {
        ReadSkills();
        then();
    };
    // A failed load runs the same function, so the caller's next step still happens, with whatever
    // points the fighter has at that time.
    Gym::LoadSingleAdditionalDTO(Fighter(), {this, loaded}, {this, [loaded](std::int16_t) { loaded(); }});
}

// Keeps the points that the player has assigned so far, if the caps still allow them.
void FighterSkills::ReadSkills() {
    std::vector<std::int16_t> equipment;
    for (const auto& [id, item] : Gym::Current()->Items())
        equipment.push_back(item->ID());
    std::vector<SkillData> all;
    for (const FighterSkillDTO& skill : Fighter()->Skills()) {
        const auto id = static_cast<AllSkillsEnum>(skill.SkillId);
        // Equipment limits only the fight skills of own fighters. Base stats and other players'
        // fighters get no cap at all, which differs from a cap of 0.
        const bool isCapped = IsOwn() && !SkillData::IsBaseStat(id);
        all.emplace_back(id, skill.SkillPoints,
                         isCapped ? std::optional(TrainingHelper::EquipmentsCap(equipment, skill.SkillId))
                                  : std::nullopt);
    }
    // Other players' fighters, and records without a value, have a budget of 0, which keeps the
    // controls for handing out points hidden.
    const std::int32_t budget = IsOwn() ? Fighter()->fighterSimpleDTO()->UnassignedFighterSkillPoints.value_or(0) : 0;
    // Must be read before the next line replaces the distribution. Giving the points again through
    // Give applies the new budget and caps to them: 5 points assigned earlier may shrink if new
    // equipment data allows fewer.
    const auto given = points.Added();
    points = DistributionData(std::move(all), budget, Fighter()->Level());
    for (const auto& [skill, more] : given)
        points.Give(static_cast<AllSkillsEnum>(skill), more);
    ShowSkills();
}

void FighterSkills::ShowSkills() {
    const bool isGiving = points.IsChanged();
    // Two conditions are needed: with 3 free points and all 3 handed out, none are available, but
    // isGiving keeps the controls so that the player can still change the distribution. While
    // clearing, both are overruled.
    const bool givesPoints = !isClearing && (points.AvailableSkillPoints() > 0 || isGiving);
    const SkillLine::Give give = givesPoints ? SkillLine::Give(this, &FighterSkills::Give) : SkillLine::Give();
    std::vector<SkillLine> lines;
    // In clearing mode only skills that CanBeCleared accepts get a row. Otherwise all of them do,
    // and locked ones show just their name, without value or give handler.
    for (const SkillData& skill : points.Skills())
        if (!isClearing || CanBeCleared(skill))
            lines.push_back(IsLocked(skill.Skill)
                                ? SkillLine{.skill = skill.Skill, .name = skill.GetName(), .isLocked = true}
                                : SkillLine::Of(skill, points, give));
    // One base stat answers for all of them, because IsLocked doesn't distinguish between them.
    const bool hidesBaseStats = IsLocked(AllSkillsEnum::Strength);
    baseStatHelp->SetActive(!hidesBaseStats);
    closedStats->SetActive(hidesBaseStats);
    if (hidesBaseStats) baseStatsLock->SetText(TrainingController::WhenBaseStatsOpen());
    // Only lines that can receive points count, so the explanation stays hidden when there is
    // nothing to hand out.
    equipmentLimits->SetActive(
        std::ranges::any_of(lines, [](const SkillLine& line) { return line.give && line.reach < 1; }));
    const FighterSimpleDTO& record = *Fighter()->fighterSimpleDTO();
    // Health isn't a skill and can't be raised here. Its line names no skill, and SkillPressed
    // ignores such a line. It is left out while clearing, where every row must be a valid target.
    if (!isClearing) lines.push_back({.name = Game_Skills::health, .value = record.MaxHealth, .part = 1, .before = 1});
    skills->Show(std::move(lines));

    level->Init(record, IsOwn());
    const auto number = [](std::int32_t value) { return GlobalizationServiceFormatter::NumberToString(value); };
    total->SetText(Screens_Skills::Total.Text() + " " +
                   Game_Common::Unit1OutOfUnit2(number(record.SumSkills),
                                                number(ConfigHelper::GetInt(ConfigTypes::maximum_total_skills))));
    handOut->SetActive(givesPoints);
    random->SetActive(givesPoints);
    pointsLeft->SetValue(points.AvailableSkillPoints());
    confirm->SetActive(isGiving);
    // Stays visible in clearing mode, where the same button leads back. It gives way to the
    // confirm button while points are assigned, so a reset can't start on top of an unconfirmed
    // distribution.
    clear->Object().SetActive(IsOwn() && !isGiving);
    clear->Object().Find("icon")->SetActive(!isClearing);
    SetButtonText(*clear, isClearing ? Screens_Loading::Back : Screens_FighterSkills::Clear);
    train->SetActive(IsOwn() && !isGiving);
    freeReset->SetActive(HasFreeReset());
    // HasFreeReset is true only if the date exists, so it may be dereferenced. When the countdown
    // ends, ShowSkills runs again and repeats the test, which hides the button.
    if (HasFreeReset())
        freeResetTime->StartupNewCountdown(CustomDate::ToDateTime(*record.FreeFighterResetExpireDate),
                                           Screens_MentalTraining::AvaliableFor,
                                           {{0, {this, &FighterSkills::ShowSkills}}});
    hint->Object().SetActive(isClearing);
}

bool FighterSkills::IsLocked(AllSkillsEnum skill) const {
    // Depends on the player's own progress, so it applies only to fighters in their gym; base
    // stats of other fighters are shown regardless.
    return Fighter()->IsInMyGym() && SkillData::IsBaseStat(skill) &&
           !UserController::UserUnlocks().IsUnlocked(Unlocks::BaseSkills);
}

bool FighterSkills::CanBeCleared(const SkillData& skill) {
    return !skill.IsBaseStat() && skill.Value > 0;
}

void FighterSkills::Give(AllSkillsEnum skill, std::int32_t steps) {
    // Nothing changes locally if this fails: neither the distribution nor the figure.
    if (!MayHandOut()) return;
    points.Give(skill, steps);
    figure->Object().SetActive(false);
    preview->Object().SetActive(true);
    preview->DisplaySkill(Fighter()->GetAppearanceData(), skill);
    ShowSkills();
    // After ShowSkills, which has already set the new number; this is the label's reaction to the
    // tap.
    pointsLeft->OnModifyTap(points.AvailableSkillPoints());
}

void FighterSkills::RandomizedPressed() {
    const auto fill = [this] {
        points.Autofill();
        ShowSkills();
        pointsLeft->OnModifyTap(points.AvailableSkillPoints());
    };
    if (!MayHandOut()) return;
    // An untouched distribution is filled at once. If the player has already assigned points, they
    // are asked first.
    if (!points.IsChanged()) return fill();
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ConfirmRandomizeSkills, {this, fill});
}

void FighterSkills::AcceptPressed() {
    // MayHandOut tests only before the first point, and the fighter may have started an activity
    // since then, so the test is repeated before sending.
    if (!IsFreeForChanges()) return;
    DistributeSkillPointsRequest request;
    request.FighterId = Fighter()->ID();
    // Sends the increases, not the new totals: a skill raised from 40 to 43 is sent as 3.
    for (const auto& [skill, added] : points.Added())
        request.SkillPoints[skill] = added;
    // The level is captured before the request is sent and compared after the reload. If it was 4
    // and is 5 then, closing the message leads to the level popup; otherwise nothing follows.
    const auto tell = [this, before = Fighter()->Level()] {
        // The points may cause a new level, which has its own popup.
        const auto celebrate = [this] { PopupSystem::Instance().Show(Popups::LevelUpPopup, Fighter()); };
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::SkillpointsAssignSucceed,
                                                 Fighter()->Level() > before ? Delegate<>(this, celebrate)
                                                                             : Delegate<>());
    };
    const auto assigned = [this, tell] {
        // Emptied before the reload. ReadSkills gives earlier additions again, so the points just
        // spent would otherwise appear as a new, unconfirmed distribution.
        points = {};
        ShowFigure();
        LoadSkills({this, tell});
    };
    Ask(Operations::DistributeSkillPointsOp, std::move(request), {.settled = {this, assigned}});
}

// Checks before the first point only, so that holding the button down shows one message.
bool FighterSkills::MayHandOut() {
    // Once a point is assigned, this is true without further tests. Before that, an open popup
    // blocks too, so a message isn't stacked on another.
    return points.IsChanged() || (!PopupSystem::Instance().IsShowingPopup() && IsFreeForChanges());
}

// A busy fighter keeps their skills: new ones would change the running activity. Players can only end a training.
bool FighterSkills::IsFreeForChanges() {
    if (FighterHelper::WillBeAllowedToAssignOrResetSkillpoints(*Fighter()))
        return FighterIsFreeCheck(Fighter(), FighterAction::RedistributeSkillpoints, {});
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CantAssignResetSkillpoints);
    return false;
}

bool FighterSkills::HasFreeReset() const {
    const auto expires = Fighter()->fighterSimpleDTO()->FreeFighterResetExpireDate;
    // The date is tested for presence before it is dereferenced at the end, so the order of these
    // conditions matters. The level must reach the configured minimum, and the moment of expiry
    // must still lie ahead.
    return IsOwn() && FighterHelper::IsAllowedToShowResetSkillpointsButton(*Fighter()) && expires &&
           Fighter()->Level() >= ConfigHelper::Get(ConfigTypes::min_fighter_level_to_show_mental_reset) &&
           !ServerDateTime::TimeHasExpired(CustomDate::ToDateTime(*expires));
}

void FighterSkills::ResetAllSkillpointsPressed() {
    // Tested before the general check so that the player gets the specific reason.
    if (Fighter()->IsLockedInTvTFight())
        return PopupSystem::Instance().ShowMessagePopup(Screens_Popup::CantResetSkillsLockedInTvT);
    if (!IsFreeForChanges()) return;
    // An empty skill stands for all of them in Reset.
    PopupSystem::Instance().ShowConfirmationPopup(std::string(Screens_Popup::SkillpointsResetConfirm) + " " +
                                                      std::string(Screens_Popup::ResetStatsNoteOnResetSkills),
                                                  {this, [this] { Reset(std::nullopt); }});
}

void FighterSkills::TrainPressed() {
    TrainingController::OpenTrainingScreen(Fighter()->ID());
}

void FighterSkills::ChooseToClear(bool canChoose) {
    isClearing = canChoose;
    // The two modes show different sets of rows, so the list is emptied before it is filled for
    // the new one.
    skills->Clear();
    ShowSkills();
}

// Clearing a skill of a top fighter in the middle of a team season would weaken the team.
void FighterSkills::ClearSkillPressed() {
    const auto choose = [this] { ChooseToClear(true); };
    const FighterInfo& fighter = *Fighter();
    PopupSystem& popups = PopupSystem::Instance();
    // Comes before the restrictions, so the player can go back even if the fighter has become
    // locked in the meantime.
    if (isClearing) return ChooseToClear(false);
    if (fighter.IsLockedInTvTFight()) return popups.ShowMessagePopup(Screens_Popup::CantClearSkillLockedInTvT);
    if (fighter.IsSpecificallyInOfficialTournament() || fighter.IsInPrivateTournament())
        return popups.ShowMessagePopup(Screens_Popup::ClearingSkillsInTournament);
    const TeamVsTeamPhase phase = SeasonClock::GetCurrentPhase();
    // Three outcomes: a fighter who must keep their skills is refused, an active one at maximum
    // level during qualification gets a warning that can be confirmed, and everyone else enters
    // clearing mode directly.
    if (TeamVsTeamHelper::MustKeepSkills(fighter.fighterSimpleDTO()->MaxSumSkills, fighter.CurrentActivityState(),
                                         phase))
        popups.ShowMessagePopup(Screens_Popup::BlockClearingSkillWhileMaxFighterInTVT);
    else if (phase == TeamVsTeamPhase::Qualification && fighter.IsTVTActive() && fighter.IsMaxLevelByRealLevel())
        popups.ShowConfirmationPopup(Screens_Popup::WarningMessageForClearSkillWhileFighterInTVT, {this, choose});
    else
        choose();
}

void FighterSkills::SkillPressed(ui::ListRow& row) {
    const AllSkillsEnum skill = skills->EntryAt<SkillLine>(row.Index()).skill;
    // The health line has no skill to explain or clear.
    if (skill == AllSkillsEnum{}) return;
    if (IsLocked(skill)) return PopupSystem::Instance().ShowMessagePopup(TrainingController::WhenBaseStatsOpen());
    if (isClearing) return AskToClear(skill);
    SkillExplained explained{skill, Fighter()};
    // The popup receives the other skills as well as the tapped one, but no locked ones, since
    // their details are still hidden from the player.
    for (const SkillData& one : points.Skills())
        if (!IsLocked(one.Skill)) explained.all.push_back(one.Skill);
    PopupSystem::Instance().Show(Popups::SkillsExplanationPopup, std::move(explained));
}

void FighterSkills::HelpPressed(bool isAboutBaseStats) {
    SkillExplained explained{.fighter = Fighter()};
    for (const SkillData& one : points.Skills())
        if (one.IsBaseStat() == isAboutBaseStats) explained.all.push_back(one.Skill);
    // Without this, front() below would read from an empty vector.
    if (explained.all.empty()) return;
    explained.skill = explained.all.front();
    PopupSystem::Instance().Show(Popups::SkillsExplanationPopup, std::move(explained));
}

void FighterSkills::AskToClear(AllSkillsEnum skill) {
    PopupSystem& popups = PopupSystem::Instance();
    const FighterInfo& fighter = *Fighter();
    const auto training = Trainings::Find(fighter.ID());
    // Refuses only the skill being trained; the fighter's other skills can be cleared during a
    // training.
    if (fighter.IsTraining() && training && training->SKillId == static_cast<std::uint8_t>(skill))
        return popups.ShowMessagePopup(Screens_Popup::NotAllowedToClearSkillUnderTraining);
    // A fight club member needs two confirmations: this warning and then the one with the price.
    if (!fighter.IsInFightClub()) return ConfirmClearing(skill);
    popups.ShowConfirmationPopup(Screens_Popup::ClearSkillWhileFCOrOTWarningMessage,
                                 {this, [this, skill] { ConfirmClearing(skill); }});
}

void FighterSkills::ConfirmClearing(AllSkillsEnum skill) {
    // The price depends on the fighter's level, not on the skill or its points. A level without a
    // row in the table ends the attempt without a popup.
    const auto level = Storage::GetGrid<FighterLevelGSI>()->First(&FighterLevelGRSI::Level, Fighter()->Level());
    if (!level) return;
    const ItemIdCount price{CurrencyType::Credits, level->ResetCost};
    // Tested before the confirmation, so the player isn't asked to confirm a price they can't pay.
    if (!UserController::UserEconomy().CanBuyCheckWithPopupSuggestingShopScreen({price})) return;
    PopupSystem::Instance().ShowConfirmationPopupWithCost(
        Screens_Popup::ClearSkillConfirmationMessage, {this, [this, skill] { Reset(skill); }}, {}, price,
        Balance::IsShown, {.subText = Screens_Popup::ResetStatsNoteOnResetSkills});
}

void FighterSkills::Reset(std::optional<AllSkillsEnum> skill) {
    ResetFighterSkillsRequest request;
    request.FighterId = Fighter()->ID();
    // Left unset for a full reset; the field's presence tells the server which of the two is
    // meant.
    if (skill) request.StorageSkillId = static_cast<std::uint8_t>(*skill);
    isClearing = false; // also if the response is lost: the points may be free then
    ShowSkills();
    const auto tell = [this, skill] {
        const auto clearNext = [this] {
            // After one skill is cleared, the page returns to clearing mode for the next one, if
            // any is left above 0. The player may have left the page while the message was open,
            // so it must still be active.
            if (ActiveAndEnabled()) ChooseToClear(std::ranges::any_of(points.Skills(), &FighterSkills::CanBeCleared));
        };
        PopupSystem::Instance().ShowMessagePopup(Screens_Popup::SkillpointsResetSucceed,
                                                 skill ? Delegate<>(this, clearNext) : Delegate<>());
    };
    const auto reset = [this, tell] {
        Fighter()->ResetSkillData();
        // Reads the freed points before the success message, so clearNext judges the skills by
        // their new values.
        LoadSkills({this, tell});
    };
    Ask(Operations::ResetFighterSkillsOp, request, {.settled = {this, reset}});
}

void FighterSkills::AskToLeave(const Delegate<>& go) {
    PopupSystem::Instance().ShowConfirmationPopup(Screens_Popup::ExitPointsDistPrompt, go, {}, {.yesNo = true});
}

}
