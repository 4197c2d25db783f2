/*
 * Answers questions about places from one table of rules, combined with the player's unlocks,
 * currencies, quests and team. Two lists of names in the player preferences carry the state:
 * visited places, and places announced but not yet visited. Announce adds to the second list;
 * MarkVisited removes from it and adds to the first. MarkVisited is called by Enter and by a
 * listener that sees screens open, so a visit counts whichever way the player came. The red dot
 * rules at the end read the announced list and a session flag for teams.
 */
#include "client/hub/Places.h"

#include "base/core/Process.h"
#include "client/arena/Screens.h"
#include "client/campaign/Screens.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/Screens.h"
#include "client/events/Screens.h"
#include "client/fightclubs/Screens.h"
#include "client/fights/Screens.h"
#include "client/foundation/FirstSteps.h"
#include "client/foundation/Service.h"
#include "client/foundation/UserPlayerPrefs.h"
#include "client/gladiator/Screens.h"
#include "client/gym/Screens.h"
#include "client/hub/HubHooks.h"
#include "client/hub/Screens.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserInfo.h"
#include "client/player/UserQuests.h"
#include "client/player/UserTeam.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/FeaturesTutorialController.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/QuestHooks.h"
#include "client/screens/IDialogueService.h"
#include "client/screens/NotificationManager.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/VekScreen.h"
#include "client/social/teams/Screens.h"
#include "client/tournaments/Screens.h"
#include "shared/rules/ConfigHelper.h"
#include "texts/Common.h"
#include "texts/Currencies.h"
#include "texts/Hub.h"
#include "texts/Tutorial.h"

#include <algorithm>
#include <array>

namespace tolvex {

using namespace ScriptLocalization;
namespace City = Screens_Main_CityMap;

namespace {

// Both keys hold lists of the strings that NameOf makes, so changing either key or NameOf would
// make visited places new again.
const std::string VisitedKey = "VisitedBuildings";
const std::string AnnouncedKey = "AnnouncedBuildings";
constexpr int CommonScrollsToRead = 10;
// A second door to the fight club, which DoorOf doesn't return; the visit listener checks for it
// separately.
constexpr auto FightClubOfEvent = Screens::Fight_FightClub_FightClubSelectionWatch;

std::int32_t Count(CurrencyType item) {
    return UserController::UserEconomy().GetCurrencyItem(item).Count;
}

// A finished task with an unclaimed reward doesn't count: there is nothing left to do.
bool IsDailyTask(QuestAction action) {
    return std::ranges::any_of(UserController::UserQuests().GetQuests(QuestType::Daily), [&](const auto& quest) {
        return quest->ActionCode() == action && quest->IsInProgress();
    });
}

// Gives an empty string when no chapter unlocks the feature, so the texts built from it still work
// without a number.
std::string ChapterOf(Unlocks feature) {
    const auto number = ManagerJourneyController::GetChapterNumberToUnlock(feature);
    return number ? std::to_string(*number) : std::string();
}

// Before the first visit, a character explains the building and then opens it.
bool InviteToGladiators() {
    // False means the tutorial step didn't begin, and Enter then opens the screen itself. True
    // means the dialogue has taken over and opens the screen when it is done, so Enter must not
    // open it too.
    if (!FeaturesTutorialController::ProceedToNextStepOfUnlockTutorial(Unlocks::Gladiator, 1)) return false;
    const auto enter = [] { ScreensManager::Instance().Open(Screens::Gladiator_GladiatorScreen); };
    Service::Get<IDialogueService>().Show(
        {.text = Tutorial_Unlocks_Gladiator::Message_1,
         .position = DialogueData::GetPosition(DialoguePosition::Top),
         .character = ManagerJourneyController::GetChapterCharacterToUnlock(Unlocks::Gladiator),
         .blockOtherActions = true,
         .isConfirmBtnActive = true},
        {&ScreensManager::Instance(), enter});
    return true;
}

// One row of the table. The defaults suit a place that is open from the start, has no chapter
// tasks and never shows spotlights.
struct Rule {
    Place place;
    LocalizedTerm title;
    LocalizedTerm description;
    Unlocks unlock = Unlocks::None; // the required unlock
    std::vector<QuestAction> chapterTasks = {};
    // A plain function pointer, so the lambdas in the table can't capture anything. Null means no
    // spotlights.
    bool (*spotlights)() = nullptr;
};

// Each place except None needs exactly one row here, because RuleOf doesn't check for a missing
// one. Announce looks rows up by unlock and takes the first match, so two places sharing a real
// unlock would leave the second unannounced.
const std::array rules{
    Rule{Place::Gym, Game_Common::Gym, Game_Common::Gym},
    Rule{Place::Campaign,
         City::CampaignArena,
         City::CampaignArenaDescription,
         Unlocks::None,
         {QuestAction::BeatCampaignLevelX, QuestAction::FightXCampaignFights, QuestAction::WinCampaignFight},
         [] { return IsDailyTask(QuestAction::FightXCampaignFights); }},
    Rule{Place::DisciplineAcademy,
         City::DisciplineAcademy,
         City::DisciplineAcademyDescription,
         Unlocks::Disciplines,
         {QuestAction::UseXCommonKnowledgeScrolls, QuestAction::ReadXDisciplineScrolls,
          QuestAction::UseXCommonDisciplinePoints, QuestAction::RecycleXDisciplineCards},
         [] {
             // Ten common scrolls or a single legendary one are enough: 9 common and 0 legendary
             // give false, 0 common and 1 legendary give true.
             return Count(CurrencyType::DisciplineCommonKnowledgeScrolls) >= CommonScrollsToRead ||
                    Count(CurrencyType::DisciplineLegendaryKnowledgeScrolls) >= 1;
         }},
    Rule{Place::EventCenter, City::EventCenter, City::EventCenterDescription, Unlocks::GameEvents},
    Rule{Place::FightClub,
         City::FightClub,
         City::FightClubDescription,
         Unlocks::FightClub,
         {QuestAction::JoinFightClub, QuestAction::SetFightClubGameplan},
         [] { return Count(CurrencyType::TournamentTicket) >= 1 && IsDailyTask(QuestAction::JoinFightClub); }},
    Rule{Place::Gladiator, City::Gladiator, City::GladiatorDescription, Unlocks::Gladiator},
    Rule{Place::ProfessionalLeague,
         City::ProfessionalLeague,
         City::ProfessionalLeagueDescription,
         Unlocks::ProfessionalLeague,
         {QuestAction::FightAmateurRankedFight, QuestAction::ReachDivisionX, QuestAction::ViewArenaOpponent,
          QuestAction::WinAmateurRankedFight},
         [] {
             return Count(CurrencyType::ChampionshipTicket) >= 1 || IsDailyTask(QuestAction::FightAmateurRankedFight);
         }},
    // Always open: the first chapter already sends the player here for a second machine.
    Rule{Place::Shop,
         City::Shop,
         City::ShopDescription,
         Unlocks::None,
         {QuestAction::HaveXTXTrainers, QuestAction::BuyXEquipment, QuestAction::BuyGymTierX,
          QuestAction::HaveXEquipment, QuestAction::HaveXGymDecorations, QuestAction::BuyItemX}},
    Rule{Place::SocialMediaSign, City::SocialMediaSign, City::SocialMediaSignDescription},
    Rule{Place::SparringFacility, City::SparringFacility, City::SparringFacilityDescription},
    Rule{Place::Teams, City::Teams, City::TeamsDescription, Unlocks::Teams, {QuestAction::JoinOrCreateTeam}},
    Rule{Place::Tournaments,
         FeatureInformation_Tournament::Name,
         FeatureInformation_Tournament::Description,
         Unlocks::Tournaments,
         {QuestAction::JoinOfficialTournament}},
    Rule{Place::UnderConstruction, City::UnderConstruction, City::UnderConstructionDescription},
};

// The screen that stands for a place, used both to open it and to recognise a visit. Gym, the
// social media sign and the construction site fall through to NotDefined: Enter handles the first
// two by other means and opens nothing for the third.
VekScreen_Type DoorOf(Place place) {
    using namespace Screens;
    switch (place) {
    case Place::Campaign:
        return Fight_Campaign_Index;
    case Place::DisciplineAcademy:
        return Disciplines_GachaScreen;
    case Place::EventCenter:
        return GameEvents_GameEventsOverview;
    case Place::FightClub:
        return Fight_FightClub_FightClubLobby;
    case Place::Gladiator:
        return Gladiator_GladiatorScreen;
    case Place::ProfessionalLeague:
        return Fight_ArenaFightMode_ArenaLandingScreen;
    case Place::Shop:
        return Shop_IndexFirst;
    case Place::SparringFacility:
        return Fight_Quick_FightOpponentTypeSelect;
    case Place::Teams:
        // The door depends on membership at the moment of the call, so it must be asked for afresh
        // and not stored.
        return UserController::UserTeam().IsOnTeam() ? Teams_TeamInfoScreen : Teams_JoinTeam;
    case Place::Tournaments:
        return Fight_Tournament_TournamentFighterSlotsScreen;
    default:
        return NotDefined;
    }
}

// The place must have a row: the search result is dereferenced unchecked, which makes Place::None
// an invalid argument.
const Rule& RuleOf(Place place) {
    return *std::ranges::find(rules, place, &Rule::place);
}

// For example, Place::Shop becomes "ShopBuilding". These strings are saved on the device, so
// renaming an enumerator loses what was stored for it.
std::string NameOf(Place place) {
    return Enumeration::Name(place) + "Building";
}

std::vector<std::string> Listed(const std::string& key) {
    return UserPlayerPrefs::GetObject<std::vector<std::string>>(key);
}

// These four types are the ones with a rule at the end of the file. A new rule that depends on
// announcements needs its type here, or its dot won't be refreshed when the list changes.
void RefreshRedDots() {
    for (const auto type : {NotificationTypes::NewFightModes, NotificationTypes::QuickFightRanked,
                            NotificationTypes::GameEventsUnlocked, NotificationTypes::TeamIsUnlocked})
        NotificationManager::Instance().RequestRefreshNotification(type);
}

// Kept in the session and not in the preferences, so the reminder to join a team can return in the
// next session.
struct TeamsVisit : Trackable {
    bool isDone = false;
};

// Detects visits by any way.
struct Visits : Trackable {
    // Creating the object is what starts the listening; the InitializeControllers hook below does
    // that.
    Visits() { ScreensManager::Instance().OnScreenOpened += {this, &Visits::HandleScreenOpened}; }

    void HandleScreenOpened(VekScreen& screen) {
        const VekScreen_Type type = screen.ScreenType();
        // Goes through the whole table without stopping at a match. DoorOf is evaluated on each
        // opening, so the teams row compares with the door that fits the player now.
        for (const Rule& rule : rules)
            if (type == DoorOf(rule.place) || (rule.place == Place::FightClub && type == FightClubOfEvent))
                Places::MarkVisited(rule.place);
    }
};

}

std::string Places::Title(Place place) {
    const UserInfo* const user = UserController::User();
    // The name the player gave the gym wins. Without user data or with an empty name, the title
    // from the table is used.
    if (place == Place::Gym && user && !user->GymName.empty()) return user->GymName;
    return RuleOf(place).title;
}

// The gladiator text has a placeholder for the number of fights, which comes from the
// configuration, so it can't be taken from the table as it is.
std::string Places::Description(Place place) {
    if (place != Place::Gladiator) return RuleOf(place).description;
    return City::GladiatorDescription(ConfigHelper::GetInt(ConfigTypes::gladiator_fight_count));
}

// The order of the checks matters. Without user data a place counts as open, before anything asks
// for the team or the unlocks. A team member gets into Teams even without the unlock, while the
// academy stays closed without a fighter even if its unlock is there.
bool Places::IsUnlocked(Place place) {
    const Unlocks needed = RuleOf(place).unlock;
    if (needed == Unlocks::None || !UserController::HasUserData()) return true;
    if (place == Place::Teams && UserController::UserTeam().IsOnTeam()) return true;
    if (place == Place::DisciplineAcademy && !DisciplinesController::UserHasAtLeastOneFighter()) return false;
    return UserController::UserUnlocks().IsUnlocked(needed);
}

// Looks at the rule alone and not at the player, so it returns a text for a place that is already
// unlocked too. Callers ask IsUnlocked first if that matters.
std::string Places::UnlockText(Place place) {
    const Unlocks needed = RuleOf(place).unlock;
    if (needed == Unlocks::None) return {};
    if (place == Place::DisciplineAcademy)
        return City::GachaRequirements(ChapterOf(needed),
                                       DisciplinesController::GetRequiredLevelToUnlockDisciplineSlot(0), Title(place));
    if (place == Place::Gladiator) return City::GladiatorRequirements(ChapterOf(needed));
    return City::NeedToClaimChapter(ChapterOf(needed), Title(place));
}

// The gym is excluded like the construction site. A locked place isn't new, so it becomes new at
// the moment it unlocks.
bool Places::IsNew(Place place) {
    if (place == Place::UnderConstruction || place == Place::Gym) return false;
    const auto visited = Listed(VisitedKey);
    return IsUnlocked(place) && std::ranges::find(visited, NameOf(place)) == visited.end();
}

// Can be called repeatedly for one visit: Enter calls it, and the listener calls it again when the
// screen opens. The second call finds nothing left to change.
void Places::MarkVisited(Place place) {
    // The exchange returns the old flag and sets it, so only the first visit to Teams in a session
    // refreshes the dots.
    if (place == Place::Teams && !std::exchange(Session::Get<TeamsVisit>().isDone, true)) RefreshRedDots();
    // Comes before the IsNew check, because a place visited long ago can still be announced and
    // its dot must go out.
    if (IsAnnounced(place)) {
        auto announced = Listed(AnnouncedKey);
        std::erase(announced, NameOf(place));
        UserPlayerPrefs::SetObject(AnnouncedKey, announced);
        RefreshRedDots();
    }
    // IsNew is false for a place already listed, which keeps duplicates out, and for a locked one,
    // which then still counts as new once it opens.
    if (!IsNew(place)) return;
    auto visited = Listed(VisitedKey);
    visited.push_back(NameOf(place));
    UserPlayerPrefs::SetObject(VisitedKey, visited);
}

// Does nothing for a feature without a row or for a place already on the list, so repeated calls
// add no duplicates.
void Places::Announce(Unlocks feature) {
    if (feature == Unlocks::PrivateTournament) feature = Unlocks::GameEvents; // the event centre shows them
    const auto rule = std::ranges::find(rules, feature, &Rule::unlock);
    // None has to be refused explicitly: rows without a required unlock hold that value, so the
    // search would return the gym.
    if (feature == Unlocks::None || rule == rules.end() || IsAnnounced(rule->place)) return;
    auto announced = Listed(AnnouncedKey);
    announced.push_back(NameOf(rule->place));
    UserPlayerPrefs::SetObject(AnnouncedKey, announced);
    RefreshRedDots();
}

bool Places::IsAnnounced(Place place) {
    return std::ranges::count(Listed(AnnouncedKey), NameOf(place)) != 0;
}

// The null check comes first because many rows have no function, and the user data check comes
// before the function, which reads currencies and quests.
bool Places::ShouldShowSpotlights(Place place) {
    const auto hasTask = RuleOf(place).spotlights;
    return hasTask && UserController::HasUserData() && IsUnlocked(place) && hasTask();
}

// During onboarding the answer is false whatever the chapter wants, and a locked place is never
// pointed to.
bool Places::IsRequiredByChapter(Place place) {
    return !IsOnboardingRunning() && IsUnlocked(place) &&
           ManagerJourneyController::IsWanted(RuleOf(place).chapterTasks);
}

// Marks the visit before opening anything. For the social media sign this is the one mark it gets,
// since it has no door for the listener to recognise.
void Places::Enter(Place place) {
    MarkVisited(place);
    if (place == Place::Gym)
        ShowGymView();
    else if (place == Place::SocialMediaSign)
        PopupSystem::Instance().Show(Popups::SocialMediaSignPopup);
    else if ((place == Place::DisciplineAcademy && InviteToCards()) ||
             (place == Place::Gladiator && InviteToGladiators()))
        return;
    else if (DoorOf(place) != Screens::NotDefined)
        ScreensManager::Instance().Open(DoorOf(place));
}

// Creates the listener once per process, at the start-up stage of the quests.
TAKE_PART(InitializeControllers, FeatureStage::Quests, [] { Process::Get<Visits>(); });

static const RedDotRule arenaOpened(NotificationTypes::QuickFightRanked,
                                    [] { return Places::IsAnnounced(Place::ProfessionalLeague); });
static const RedDotRule eventsOpened(NotificationTypes::GameEventsUnlocked,
                                     [] { return Places::IsAnnounced(Place::EventCenter); });
// Reminds players without a team once per session.
static const RedDotRule teamsOpened(NotificationTypes::TeamIsUnlocked, [] {
    // Differs from the other rules: it ignores the announced list and asks for the unlock itself,
    // so the dot shows whenever a player without a team hasn't yet opened Teams in this session.
    return UserController::HasUserData() && UserController::UserUnlocks().IsUnlocked(Unlocks::Teams) &&
           !UserController::UserTeam().IsOnTeam() && !Session::Get<TeamsVisit>().isDone;
});
// The other places can only be reached through the city.
static const RedDotRule housesOpened(NotificationTypes::NewFightModes, [] {
    // One dot stands for three places and stays until the last announced one of them has been
    // visited.
    return std::ranges::any_of(std::array{Place::FightClub, Place::Tournaments, Place::Gladiator}, Places::IsAnnounced);
});

}
