/*
 * Turns feed events into entries with a text, an ID and sometimes an action on a tap, and picks
 * the entries worth showing. CreateFromDTO chooses the entry class by the event's type, while
 * FighterReadyFeedEvent is built from a fighter and a trainer instead. Messages are put together
 * when asked for, so the same entry changes its wording once its moment has passed. ProcessList
 * then filters and groups the entries, dropping those that are out of date or replaced by newer
 * ones.
 */
#include "client/social/feed/FeedEntryData.h"

#include "base/core/Format.h"
#include "base/core/ServerDateTime.h"
#include "base/ui/Markup.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/PageScreens.h"
#include "client/gym/Gym.h"
#include "client/player/DisplayTexts.h"
#include "client/screens/ScreensManager.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/Trainings.h"
#include "shared/data/Storage.h"
#include "shared/enums/TournamentStage.h"
#include "shared/rules/TrainingHelper.h"
#include "shared/tables/TrainerGSI.h"
#include "texts/Common.h"
#include "texts/Fighters.h"
#include "texts/Social.h"

#include <algorithm>

namespace tolvex {

using namespace ScriptLocalization;

namespace {

// Seconds after the start during which a fight counts as running.
constexpr std::int32_t FightLasts = 60;

// Null when there is no gym or the fighter isn't in it, so callers need a fallback.
FighterPointer Own(std::int64_t fighter) {
    return Gym::Current() ? Gym::Current()->GetFighter(fighter) : nullptr;
}

std::string TimeUntil(std::int32_t moment) {
    return Util::IntToTimeString(static_cast<std::int32_t>(ServerDateTime::LeftUntil(moment).TotalSeconds()), 1);
}

// Private tournaments of any size end with the finals. Only the official tournament has a day for each stage.
std::string DayName(FightCategory category, std::int32_t stages, std::int32_t placement) {
    // Counts down to the last stage, which gets the value 1. With 4 stages, placement 4 gives 1
    // and placement 2 gives 3.
    if (category == FightCategory::PrivateTournament)
        return Util::GetLocalizedStageName(static_cast<TournamentStage>(stages - placement + 1));
    constexpr auto finals = static_cast<std::int32_t>(TournamentDay::FinalsDay);
    // Aligns the last stage with the finals day and counts back from there. With 5 stages,
    // placement 5 is the finals day and placement 3 is two days earlier.
    return Util::GetLocalizedOfficialTournamentDayString(static_cast<TournamentDay>(finals - stages + placement));
}

std::string StageName(std::int32_t stages, std::int32_t placement) {
    return Util::GetLocalizedFightClubStageString(Util::GetDynamicFightClubStage(stages, placement));
}

}

// Entries of one type with the same creation time share an ID. Type 2 created at 1000 gives
// 2_1000.
std::string FeedEntryData::GetID() const {
    return Format("{0}_{1}", static_cast<std::int32_t>(FeedEntryType), Created);
}

// The name comes back escaped, so callers must not escape it again. A fighter who has left the gym
// is shown as unknown.
std::string FeedEntryData::FighterName(std::int64_t id) {
    const FighterPointer fighter = Own(id);
    return fighter ? ui::Markup::Escape(fighter->GetFullName()) : std::string(Game_Common::Unknown);
}

LENSIconType FeedEntryData::GetFightCategoryBasedIconType(FightCategory category) {
    switch (category) {
    case FightCategory::QuickFightRanked:
        return LENSIconType::GrandChampion;
    case FightCategory::FightClub:
        return LENSIconType::FightClub;
    case FightCategory::OfficialTournament:
        return LENSIconType::WeeklyTournament;
    case FightCategory::TeamVsTeam:
        return LENSIconType::TeamVsTeam;
    // Private tournaments end up here too.
    default:
        return LENSIconType::Generic;
    }
}

FeedEntryPointer FeedEntryData::CreateFromDTO(const FeedEventDTO& event) {
    if (const auto* next = dynamic_cast<const TournamentNextMatchupFeedEventDTO*>(&event))
        return std::make_shared<TournamentNextMatchupFeedEvent>(*next);
    if (const auto* goesOn = dynamic_cast<const TournamentAdvancingBracketFeedEventDTO*>(&event))
        return std::make_shared<AdvTournBracketFeedEvent>(*goesOn);
    if (const auto* result = dynamic_cast<const TournamentResultFeedEventDTO*>(&event))
        return std::make_shared<TournamentResultFeedEvent>(*result);
    if (const auto* fight = dynamic_cast<const StartFightFeedEventDTO*>(&event))
        return std::make_shared<StartFightFeedEvent>(*fight);
    if (const auto* message = dynamic_cast<const ServerMessageFeedEventDTO*>(&event))
        return std::make_shared<ServerMessageFeedEvent>(*message);
    // An event of another type has no entry. ProcessList accepts the null.
    return nullptr;
}

bool TournamentNextMatchupFeedEvent::PositiveTimeLeft() const {
    return !ServerDateTime::TimeHasExpired(event.MatchupStart);
}

std::string TournamentNextMatchupFeedEvent::GetMessage() const {
    const std::string name = FighterName(event.FighterId);
    // Also computed when the start has passed, but then no text uses it.
    const std::string left = TimeUntil(event.MatchupStart);
    const bool isAhead = PositiveTimeLeft();
    if (event.FightCategory == FightCategory::PrivateTournament)
        return isAhead ? Game_Feed_EventStrings::PrivateTournamentFightStart(name, left)
                       : Game_Feed_EventStrings::PrivateTournamentFightStartPassedTime(name);
    if (event.FightCategory == FightCategory::OfficialTournament) {
        const std::string tournament = Util::GetTournamentNameString(event.TournamentTier);
        return isAhead ? Game_Feed_EventStrings::TournamentFightStart(tournament, name, left)
                       : Game_Feed_EventStrings::TournamentFightStartPassedTime(tournament, name);
    }
    // Reached by categories other than the two kinds of tournament, which are named by their
    // category alone.
    const std::string kind = Util::GetDisplayName(event.FightCategory);
    return isAhead ? Game_Feed_EventStrings::FightClubFightStart(kind, name, left)
                   : Game_Feed_EventStrings::FightClubFightStartPassedTime(kind, name);
}

std::string AdvTournBracketFeedEvent::GetMessage() const {
    const std::string name = FighterName(event.FighterId);
    const std::string left = TimeUntil(event.MatchupStart);
    if (event.FightCategory == FightCategory::FightClub) {
        const std::string stage = StageName(event.TotalStages, event.Round);
        return ServerDateTime::TimeHasExpired(event.MatchupStart)
                   ? Game_Feed_EventStrings::FightClubAdvanceBracketPassedTime(name, stage)
                   : Game_Feed_EventStrings::FightClubAdvanceBracket(name, stage, left);
    }
    const std::string day = DayName(event.FightCategory, event.TotalStages, event.Round);
    // Once the time has passed, tournaments and the fight club share one text, so its second part
    // has to fit both a day and a stage.
    return ServerDateTime::TimeHasExpired(event.MatchupStart)
               ? Game_Feed_EventStrings::FightClubAdvanceBracketPassedTime(name, day)
               : Game_Feed_EventStrings::TournamentAdvanceBracket(name, day, left);
}

std::string TournamentResultFeedEvent::GetMessage() const {
    const std::string name = FighterName(event.FighterId);
    if (event.FightCategory == FightCategory::FightClub) {
        const FightClubStageName stage = Util::GetDynamicFightClubStage(event.TotalStages, event.PlacementStage);
        // Only a win in the Ascension stage gets the winner's text. A loss there, or an end in an
        // earlier stage, names the stage reached.
        return event.IsWinner && stage == FightClubStageName::Ascension
                   ? Game_Feed_EventStrings::FightClubResultWinner(name)
                   : Game_Feed_EventStrings::FightClubResultDefault(name,
                                                                    Util::GetLocalizedFightClubStageString(stage));
    }
    const std::string tournament = event.FightCategory == FightCategory::PrivateTournament
                                       ? Util::GetDisplayName(event.FightCategory)
                                       : Util::GetTournamentNameString(event.TournamentTier);
    // With 4 stages, placement 4 is the final, which gives gold to the winner and silver to the
    // loser. Placement 2 falls through to the text with the day.
    const bool wasFinal = event.PlacementStage >= event.TotalStages;
    if (wasFinal && event.IsWinner) return Game_Feed_EventStrings::TournamentResultGold(name, tournament);
    if (wasFinal) return Game_Feed_EventStrings::TournamentResultSilver(name, tournament);
    const std::string day = DayName(event.FightCategory, event.TotalStages, event.PlacementStage);
    return event.FightCategory == FightCategory::PrivateTournament
               ? Game_Feed_EventStrings::PrivateTournamentResultDefault(name, day)
               : Game_Feed_EventStrings::TournamentResultDefault(name, tournament, day);
}

std::string StartFightFeedEvent::GetMessage() const {
    const std::string name = FighterName(event.FighterId);
    // These names come from the event and are escaped here, unlike the fighter's name, which
    // FighterName has already escaped.
    const std::string opponent = ui::Markup::Escape(event.OpponentName);
    const std::string manager = ui::Markup::Escape(event.ManagerName);
    const std::string gym = ui::Markup::Escape(event.GymName);
    // A fight created at 1000 counts as running until 1060, and after that the text for a past
    // fight is used.
    return ServerDateTime::TimeHasExpired(event.Created + FightLasts)
               ? Game_Feed_EventStrings::FightStartsNow_passed(name, opponent, manager, gym)
               : Game_Feed_EventStrings::FightStartsNow(name, opponent, manager, gym);
}

void StartFightFeedEvent::ClickCallback() const {
    const FighterPointer fighter = Own(event.FighterId);
    // Other categories, and fighters no longer in the gym, make the tap do nothing.
    if (event.MatchType == FightCategory::QuickFightRanked && fighter)
        ScreensManager::Instance().Open(Screens::Fighter_History, FighterVisit{.fighter = fighter});
}

std::string ServerMessageFeedEvent::GetMessage() const {
    return ui::Markup::Escape(event.GlobalMessage);
}

// An entry without a trainer stands for a fighter who has finished resting rather than training.
FighterReadyFeedEvent::FighterReadyFeedEvent(std::int64_t fighterId, std::optional<std::int16_t> trainerId)
    : FeedEntryData(FeedEventDTO(EFeedEventType::FighterReady, 4)), fighterId(fighterId), trainerId(trainerId) {
    // Uses the server's time, not the device's. The value also becomes part of the entry's ID.
    Created = CustomDate::ToCustomDate(CustomDate::ServerNow());
}

std::string FighterReadyFeedEvent::GetMessage() const {
    const FighterPointer fighter = Own(fighterId);
    const std::string name = fighter ? ui::Markup::Escape(fighter->FirstName()) : std::string(Game_Common::Unknown);
    const auto trainer = trainerId ? Storage::GetGrid<TrainerGSI>()->Get(*trainerId) : nullptr;
    // The text about resting is also used when the trainer's ID isn't found in the table.
    return trainer ? Game_Fighter::completedTraining(name, trainer->Name()) : Game_Fighter::completedResting(name);
}

// Several fighters can become ready at the same moment, so the fighter's ID is added to keep their
// entries apart.
std::string FighterReadyFeedEvent::GetID() const {
    return Format("{0}_{1}", FeedEntryData::GetID(), fighterId);
}

void FighterReadyFeedEvent::ClickCallback() const {
    // Checked again on the tap, because the training may have been collected since the list was
    // built. Entries about resting have no action.
    if (trainerId && IsStillReady()) TrainingCollectingFunctions::CollectFinishedTraining(fighterId, {});
}

bool FighterReadyFeedEvent::IsStillReady() const {
    if (!Own(fighterId)) return false; // released
    const auto training = Trainings::Find(fighterId);
    // Both sides must agree. An entry with a trainer holds only while a finished training is there
    // to collect, and one without a trainer holds only while there is none.
    return trainerId.has_value() == (training && TrainingHelper::IsTrainingFinished(training->FinishesAt));
}

namespace {

// Adds the newest entry for each key from `of`, in the order of the keys.
template<class Entry, class Of>
void AddNewest(std::vector<FeedEntryPointer>& worth, std::span<const FeedEntryPointer> all, Of of) {
    // Only entries added by this call are searched. The earlier ones can be of other classes, for
    // which the static_cast below would be invalid.
    const std::size_t before = worth.size();
    for (const FeedEntryPointer& one : all) {
        const auto* const entry = dynamic_cast<const Entry*>(one.get());
        if (!entry) continue;
        const auto same = std::find_if(
            worth.begin() + static_cast<std::ptrdiff_t>(before), worth.end(),
            [&](const FeedEntryPointer& other) { return of(static_cast<const Entry&>(*other)) == of(*entry); });
        // A newer entry takes the place of the older one with its key. Keys 7, 9, 7 created at 10,
        // 20, 30 leave the entry from 30 first and the one from 20 second. At equal times the
        // later one in the list wins.
        if (same == worth.end())
            worth.push_back(one);
        else if (one->Created >= (*same)->Created)
            *same = one;
    }
}

}

// The result is grouped by kind, not sorted by time: fight starts and server messages, ready
// fighters, results, advances, and then upcoming fights.
std::vector<FeedEntryPointer> FeedIntelligence::ProcessList(std::span<const FeedEntryPointer> initialList) {
    std::vector<FeedEntryPointer> worth;
    for (const FeedEntryPointer& one : initialList)
        if (one &&
            (one->FeedEntryType == EFeedEventType::StartFight || one->FeedEntryType == EFeedEventType::ServerMessage))
            worth.push_back(one);
    for (const FeedEntryPointer& one : initialList) {
        // The cast of a null entry gives null, so empty entries need no check of their own here or
        // in the later passes.
        const auto* const ready = dynamic_cast<const FighterReadyFeedEvent*>(one.get());
        if (ready && ready->IsStillReady()) worth.push_back(one);
    }
    // Results are kept once per fighter, but advances once per tournament, so a fighter can have
    // several advances in the list.
    AddNewest<TournamentResultFeedEvent>(worth, initialList, std::mem_fn(&TournamentResultFeedEvent::FighterID));
    AddNewest<AdvTournBracketFeedEvent>(worth, initialList, std::mem_fn(&AdvTournBracketFeedEvent::TournamentID));
    for (const FeedEntryPointer& one : initialList) {
        const auto* const next = dynamic_cast<const TournamentNextMatchupFeedEvent*>(one.get());
        // A fight whose start has passed is left out, so the wording for a passed time appears
        // only if the start passes after the list was built.
        if (next && next->PositiveTimeLeft()) worth.push_back(one);
    }
    return worth;
}

}
