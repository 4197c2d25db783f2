/*
 * Takes the player from a quest to the place where it can be done. SetupQuestGuide finds the row
 * for the quest's action in a table, stops if the feature is locked or there is a reason to wait,
 * and otherwise calls the row's function and starts the highlighting. These functions pick a
 * fighter, machine or card from the current state on each call, and then open a screen or popup.
 * Some, such as TrainBody, request data first and continue in a callback, so the highlighting may
 * start before their screen opens. KnowsWay and ReasonToWait read the same table without opening
 * anything.
 */
#include "client/quests/NavigationQuestsGuideHelper.h"

#include "client/appearance/Screens.h"
#include "client/arena/Screens.h"
#include "client/campaign/Screens.h"
#include "client/disciplines/DisciplinesController.h"
#include "client/disciplines/Screens.h"
#include "client/fightclubs/Screens.h"
#include "client/fighters/NavigationBundlesHelper.h"
#include "client/fighters/RosterScreens.h"
#include "client/fighters/SkillData.h"
#include "client/fighters/TalentScreens.h"
#include "client/fighters/TalentsController.h"
#include "client/fights/Screens.h"
#include "client/gym/EquipmentScreens.h"
#include "client/gym/Gym.h"
#include "client/gym/GymHooks.h"
#include "client/gym/PrestigeCollector.h"
#include "client/gym/Screens.h"
#include "client/gym/StashPopups.h"
#include "client/player/UserController.h"
#include "client/player/UserDisciplines.h"
#include "client/player/UserTeam.h"
#include "client/player/UserUnlocks.h"
#include "client/quests/DayQuestsChain.h"
#include "client/quests/JourneyFight.h"
#include "client/quests/ManagerJourneyController.h"
#include "client/quests/QuestHighlightHelper.h"
#include "client/quests/QuestHooks.h"
#include "client/quests/Screens.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/settings/Screens.h"
#include "client/shop/Screens.h"
#include "client/social/challenge/Screens.h"
#include "client/social/chat/Screens.h"
#include "client/social/friends/Screens.h"
#include "client/social/profiles/Screens.h"
#include "client/social/teams/Screens.h"
#include "client/tournaments/Screens.h"
#include "client/training/MentalTrainingController.h"
#include "client/training/TrainingController.h"
#include "shared/data/Storage.h"
#include "shared/rules/FighterSkillHelper.h"
#include "shared/rules/QuestHelper.h"
#include "shared/tables/FighterAbilitiesGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "texts/Popups.h"
#include "texts/Quests.h"

#include <algorithm>

namespace tolvex {

namespace {

using namespace Screens;
using namespace ScriptLocalization;

// Choosing a fighter

// The first matching fighter with the highest value; null if there is none.
template<class Test, class Worth>
FighterPointer Best(const Test& isMeant, const Worth& worth) {
    // Stays null without a gym too, so callers handle that like a gym in which nobody matches.
    FighterPointer best;
    if (!Gym::Current()) return best;
    // The strict comparison keeps the first of several equal fighters. The test runs before worth,
    // so worth may rely on what the test has established. Worth is often a pair, whose first part
    // decides before the second: (true, 10) beats (false, 90).
    for (const FighterPointer& fighter : Gym::Current()->OwnedFighters())
        if (isMeant(*fighter) && (!best || worth(*fighter) > worth(*best))) best = fighter;
    return best;
}

// Often the second part of a pair, where it decides between fighters who are equal in the first.
std::int32_t Strength(const FighterInfo& fighter) {
    return fighter.fighterSimpleDTO()->SumSkills;
}

// The result is negative while points are missing, so the highest value means the fewest missing
// points. A fighter with 80 of 100 points gets -20 and is preferred to one with 10 of 50, who gets
// -40.
std::int32_t ClosenessToNextLevel(const FighterInfo& fighter) {
    const std::int32_t points = Strength(fighter);
    return FighterSkillHelper::GetCurrentSkillpoints(points, fighter.Level()) -
           FighterSkillHelper::GetSkillpointsThresholdForNextLevel(points, fighter.Level());
}

// Every fighter matches, so null means that there is nobody at all. Of several fighters with the
// same level, the first is taken.
FighterPointer Veteran() {
    return Best([](const FighterInfo&) { return true; }, [](const FighterInfo& fighter) { return fighter.Level(); });
}

// Empty if a fighter has this level. Without any fighter, the way leads to new ones.
std::string ReasonBelow(std::int32_t level) {
    // Looking at the highest level is enough, because one suitable fighter will do. If the best
    // fighter has level 4, a required level of 5 gives a text, and a required level of 4 gives an
    // empty string.
    const FighterPointer best = Veteran();
    return best && best->Level() < level ? Screens_Objectives::NeedsLevel(level) : std::string();
}

// The strongest fighter with a slot for this kind of talent, preferably an empty one.
template<TalentType rarity>
FighterPointer Talented() {
    return Best([](const FighterInfo& fighter) { return fighter.Talents().contains(rarity); },
                [](const FighterInfo& fighter) {
                    // True is greater than false, so an empty slot counts more than strength. The
                    // result of find can be dereferenced because Best calls this only for fighters
                    // who passed the contains test.
                    return std::pair(fighter.Talents().find(rarity)->second.IsEmpty(), Strength(fighter));
                });
}

// The strongest fighter without a card; otherwise the strongest with an empty slot.
FighterPointer Disciple() {
    // A slot without a value and a slot with the ID 0 are both empty.
    const auto isEmpty = [](const auto& slot) { return slot.second.DisciplineId.value_or(0) == 0; };
    return Best([=](const FighterInfo& fighter) { return std::ranges::any_of(fighter.Disciplines(), isEmpty); },
                [=](const FighterInfo& fighter) {
                    // Fighters with some cards also match, but they get false here: (true, 50)
                    // beats (false, 90). For a fighter without any slots all_of would be true as
                    // well, but any_of has already ruled those out.
                    return std::pair(std::ranges::all_of(fighter.Disciplines(), isEmpty), Strength(fighter));
                });
}

// Paths

template<VekScreen_Type screen>
void Open(const UserQuest&) {
    // The unused parameter gives this the signature of Way::open, so that the table can hold its
    // address for any screen.
    ScreensManager::Instance().Open(screen);
}

// While no more fighters can be recruited, the list has no button for it. So this says how to get room.
void FindSomebodyNew() {
    ScreensManager::Instance().Open(Roster_Index);
    if (Gym::Current()->IsRosterFull()) PopupSystem::Instance().ShowMessagePopup(Screens_Popup::roaster_full);
}

// Without a fighter, the player has to find one first.
template<class About>
void OpenWith(const Screen<About>& screen, const FighterPointer& fighter) {
    if (fighter)
        ScreensManager::Instance().Open(screen, {fighter});
    else
        FindSomebodyNew();
}

// Trains the best fighter who needs it for the task. If all of them are busy, the player chooses; if nobody needs it, the
// player has to find somebody new first.
template<class Test, class Worth>
void TrainBest(const Test& needsIt, const Worth& worth) {
    // A fighter who has reached the maximum level by skill points can't start either, just like
    // one who is in training.
    const auto canStart = [](const FighterInfo& fighter) {
        return !fighter.IsTraining() && !fighter.IsMaxLevelBySkillPoints();
    };
    // Whoever can't start only ranks lower and is not excluded. So the pupil is null only if
    // nobody needs the training, and a busy pupil means that nobody who needs it can start now.
    const FighterPointer pupil =
        Best(needsIt, [&](const FighterInfo& fighter) { return std::pair(canStart(fighter), worth(fighter)); });
    if (pupil)
        TrainingController::OpenTrainingScreen(canStart(*pupil) ? std::optional(pupil->ID()) : std::nullopt);
    else
        FindSomebodyNew();
}

void Train(const UserQuest& quest) {
    // 0 means that the action asks for no particular level, and then every fighter qualifies. If
    // it asks for level 5, fighters with levels 1 to 4 qualify.
    const std::int32_t wanted = QuestHelper::LevelFor(quest.ActionCode());
    // Plain training prefers the fighter who is closest to the next level. The other actions,
    // including UnlockXMoves, take the strongest one who qualifies.
    TrainBest([=](const FighterInfo& fighter) { return wanted == 0 || fighter.Level() < wanted; },
              quest.ActionCode() == QuestAction::TrainFighter ? &ClosenessToNextLevel : &Strength);
}

// The fighters' skills have to be loaded first.
void TrainBody(const UserQuest& quest) {
    // The required points are copied, because the callback may run after this function has
    // returned, when the reference to the quest may no longer be valid.
    const auto lacks = [points = quest.StorageData()->ActionValue](const FighterSkillDTO& skill) {
        const auto kind = static_cast<AllSkillsEnum>(skill.SkillId);
        // Only base stats count, and a single one below the goal is enough for the fighter to need
        // training. With a goal of 40, a stat of 39 is lacking and a stat of 40 is not.
        return kind != AllSkillsEnum::Generic && SkillData::IsBaseStat(kind) && skill.SkillPoints < points;
    };
    // The lambda keeps what CoverWithLoading returned, so that it lives as long as the callback
    // and does not end with this function.
    const auto train = [lacks, cover = PopupSystem::Instance().CoverWithLoading()] {
        // Capturing by reference works here because TrainBest uses the test only before it
        // returns.
        TrainBest([&](const FighterInfo& fighter) { return std::ranges::any_of(fighter.Skills(), lacks); },
                  [](const FighterInfo& fighter) { return fighter.fighterSimpleDTO()->SumBaseStats; });
    };
    ScreensManager* const owner = &ScreensManager::Instance();
    // The second callback does not look at any skills. It opens the training screen without a
    // chosen fighter and leaves the choice to the player.
    GymFighters::BatchLoadAdditionals(Gym::Current()->OwnedFighters(), {owner, train},
                                      {owner, [](std::int16_t) { TrainingController::OpenTrainingScreen(); }});
}

void TrainMindOf(const FighterPointer& fighter) {
    if (fighter)
        NavigationBundlesHelper::OpenMentalTraining(fighter);
    else
        FindSomebodyNew();
}

void TrainMind(const UserQuest&) {
    TrainMindOf(Veteran());
}

// The fighter with the highest ability among those with the required level.
void TrainStrongestMind(const UserQuest& quest) {
    // Takes the highest of a fighter's ability levels: 2, 5 and 3 give 5. An ability without a
    // known level counts as 0, so fighters without any abilities are ranked by strength alone.
    const auto ability = [](const FighterInfo& fighter) {
        std::int32_t highest = 0;
        for (const std::int32_t id : Storage::GetGrid<FighterAbilitiesGSI>()->Keys())
            highest = std::max(highest, MentalTrainingController::GetAbilityLevel(fighter.ID(), id).value_or(0));
        return std::pair(highest, Strength(fighter));
    };
    // The level is copied for the same reason as in TrainBody. The bool is ignored, so the player
    // gets to the training whatever the request reports, with the ability levels that are known by
    // then.
    const auto train = [level = quest.ActionCount(), ability,
                        cover = PopupSystem::Instance().CoverWithLoading()](bool) {
        TrainMindOf(Best([level](const FighterInfo& fighter) { return fighter.Level() >= level; }, ability));
    };
    // The request has to come before the ranking, because ability reads the levels from the same
    // controller.
    MentalTrainingController::RequestFighterAbilities(Gym::Current()->OwnedFighterIDs(),
                                                      {&ScreensManager::Instance(), train});
}

template<TalentType rarity>
void GiveTalent(const UserQuest&) {
    // When the call comes from SetupQuestGuide, a fighter with such a slot normally exists,
    // because ReasonAgainstTalent has a text for the case without one.
    ScreensManager::Instance().Open(Talents_TalentsCategoryScreen, TalentsVisit{Talented<rarity>(), rarity});
}

// New talents can always be unlocked, but a task that counts equipped ones needs an empty slot.
template<TalentType rarity, bool needsEmptySlot>
std::string ReasonAgainstTalent(const UserQuest&) {
    const FighterPointer fighter = Talented<rarity>();
    const int level = TalentsController::GetRequiredLevelToUnlockTalent(rarity);
    // Nobody has a slot of this kind yet, so the player is told the level that opens one.
    if (!fighter) return Screens_Objectives::NeedsLevel(level);
    // Talented prefers empty slots. If even its fighter has a full one, then nobody has an empty
    // slot of this kind, and the other fighters need not be checked.
    const bool isFull = !fighter->Talents().find(rarity)->second.IsEmpty();
    return needsEmptySlot && isFull ? Screens_Objectives::AllHaveTalent(level) : std::string();
}

// Until base skills unlock, fighters can only train on fight equipment.
void BuyMachine(const UserQuest& quest) {
    if (UserController::UserUnlocks().IsUnlocked(Unlocks::BaseSkills)) return Open<Shop_EquipmentCategories>(quest);
    ScreensManager::Instance().Open(Shop_Equipments, ItemCategory::FightEquipment);
}

void BuyKind(const UserQuest& quest) {
    // For this action the quest's value is an item ID. If the table has no such item, its category
    // is unknown too, and the player gets the list of all categories instead.
    const auto item = Storage::GetGrid<ItemGSI>()->Get(static_cast<std::int16_t>(quest.StorageData()->ActionValue));
    if (!item) return Open<Shop_EquipmentCategories>(quest);
    ScreensManager::Instance().Open(Shop_Equipments, item->ItemCategory());
}

// The machine in the gym that is closest to the quest's tier, preferably one that nobody uses.
std::optional<std::int64_t> MachineToUpgrade(const UserQuest& quest) {
    const std::int32_t tier = quest.StorageData()->ActionValue;
    // Without a result, UpgradeMachine goes to the shop, and the row's mayStay reports that the
    // quest can't be done in the hub.
    if (tier < 2 || !Gym::Current()) return std::nullopt;
    std::optional<std::int64_t> best;
    std::pair<bool, std::int32_t> highest;
    for (const auto& [id, item] : Gym::Current()->Items()) {
        const auto row = item->ItemGRSI();
        // A free machine comes before a busy one, and after that the higher tier counts. For a
        // quest that asks for tier 4, a free machine of tier 2 has the rank (true, 2) and beats a
        // busy one of tier 3 with (false, 3).
        const std::pair<bool, std::int32_t> rank(item->GymItemStateIsFree(), item->Tier());
        // The row has to be checked before it is used. Machines that already have the wanted tier
        // are of no use here. The rank is compared only after a first match, because highest holds
        // no real machine until then, and equal ranks keep the earlier machine.
        if (!row || row->IsDecoration || !item->IsOnGym() || item->Tier() >= tier || (best && rank <= highest))
            continue;
        best = id;
        highest = rank;
    }
    return best;
}

void UpgradeMachine(const UserQuest& quest) {
    // SetupQuestGuide has just made the same search through mayStay. Both have to use the same
    // function, or the highlighting would expect the hub while the shop opens.
    const auto machine = MachineToUpgrade(quest);
    if (!machine) return Open<Shop_EquipmentCategories>(quest);
    ShowGymView();
    ShowGymItemPanel(*machine);
}

// The best card for the quest: preferably an equipped one to upgrade, or an unequipped one to recycle.
void WorkOnCard(const UserQuest& quest) {
    // The table uses this function for two actions, and the other one is recycling.
    const bool isUpgrade = quest.ActionCode() == QuestAction::UseXCommonDisciplinePoints;
    auto cards = UserController::UserDisciplines().GetUserOwnedDisciplines();
    // Only common cards that can still rise in level are useful for the upgrade. This filters a
    // local copy of the list, so the user's collection stays as it is. For recycling, all cards
    // remain candidates.
    if (isUpgrade)
        std::erase_if(cards, [](const DisciplinePointer& card) {
            return card->Rarity != DisciplineRarity::Common || card->IsMaxedLevel();
        });
    // The smallest tuple wins, and false is less than true. So equipped cards come first for an
    // upgrade and unequipped ones for recycling. After that the lower rarity and then the lower
    // level decide: (false, Common, 3) comes before (false, Common, 5).
    const auto order = [isUpgrade](const DisciplinePointer& card) {
        return std::tuple(card->IsEquipped() != isUpgrade, card->Rarity, card->Level);
    };
    const auto first = std::ranges::min_element(cards, {}, order);
    // The list may be empty, especially after the filter, so the iterator is checked before it is
    // used. Without a card, the collection opens with no selection.
    const auto id = first == cards.end() ? std::nullopt : std::optional((*first)->Id);
    ScreensManager::Instance().Open(Disciplines_DisciplinesCollectionScreen, id);
}

// For quests that need an explanation, or can be done in several places.
void ShowPlaces(const UserQuest& quest) {
    // The popup gets its own copy, because it can stay open after the reference to the quest has
    // become invalid.
    PopupSystem::Instance().Show(Popups::QuestInformationPopup, std::make_shared<UserQuest>(quest));
}

// Opens the stash itself: its icon returns only after a while, and on narrow screens the hub's buttons can cover it.
void EmptyStash(const UserQuest&) {
    ShowGymView();
    PopupSystem::Instance().Show(Popups::GymStashPopup, true);
}

// Popularity is collected from items in the gym that show an icon. If there are none yet, explains how it is earned.
void CollectPopularity(const UserQuest& quest) {
    const auto hasSign = [](const auto& item) {
        return item.second->IsOnGym() && PrestigeCollector::HasItemsToCollect(*item.second);
    };
    // One item with an icon is enough to show the gym. Without a gym, the first condition prevents
    // the access to its items, and the explanation is shown.
    if (Gym::Current() && std::ranges::any_of(Gym::Current()->Items(), hasSign)) return ShowGymView();
    ShowPlaces(quest);
}

// Returns to the chapter after the selection.
void ChooseFace(const UserQuest& quest) {
    // The row for this action stays in the hub, so SetupQuestGuide does not arrange the return to
    // the chapter, and the popup has to do it. Quests outside the story get an empty delegate, as
    // they have no chapter page to return to.
    const Delegate<> goBack(&PopupSystem::Instance(), &ManagerJourneyController::ShowCurrentChapter);
    PopupSystem::Instance().Show(Popups::AvatarSelection, quest.Type() == QuestType::Story ? goBack : Delegate<>());
}

// Only teams fight against bosses.
void FightBosses(const UserQuest& quest) {
    if (UserController::UserTeam().IsOnTeam()) return Open<Teams_TeamChallenge_TeamChallengeScreen>(quest);
    Open<Teams_JoinTeam>(quest);
}

// The defaults suit a way that leaves the hub, leads back to the chapter and can be taken at any
// time. So a row names only what differs. mayStay has no effect unless staysInHub is set.
struct WayOptions {
    bool staysInHub = false;
    bool leadsBack = true;                       // to the chapter page
    bool (*mayStay)(const UserQuest&) = nullptr; // whether the quest can be done in the hub now; null means always
    std::string (*reasonToWait)(const UserQuest&) = nullptr; // why the quest can't be done now; null or empty if it can
};
// Plain function pointers are sufficient because the lambdas in the table capture nothing.
// Everything that a way needs has to come from the quest or from global state.
struct Way {
    QuestAction action;
    void (*open)(const UserQuest&);
    WayOptions options{};
};

// Each action should have one row, because WayOf stops at the first match and a second row would
// never be used. An action without a row has no guide at all. Options that are named in a row have
// to keep the order of their declaration in WayOptions.
const Way ways[]{
    {QuestAction::RecruitFighter, [](const UserQuest&) { FindSomebodyNew(); }},
    {QuestAction::DressFighter, [](const UserQuest&) { OpenWith(Recruit_CustomizationScreen, Veteran()); }},
    {QuestAction::ChangeName, &Open<Settings_ChooseManagerName>},
    {QuestAction::SetAvatar, &ChooseFace, {.staysInHub = true}},
    {QuestAction::ReplenishFighterStaminaXTimes, &Open<Roster_Index>},
    {QuestAction::UseStaminaItem, &Open<Roster_Index>},

    {QuestAction::TrainFighter, &Train},
    {QuestAction::TrainFightersLevel2, &Train},
    {QuestAction::TrainFightersLevel3, &Train},
    {QuestAction::TrainFightersLevel4, &Train},
    {QuestAction::TrainFightersLevel5, &Train},
    {QuestAction::TrainFightersLevel6, &Train},
    {QuestAction::TrainFightersLevel7, &Train},
    {QuestAction::TrainFightersLevel8, &Train},
    {QuestAction::TrainFightersLevel9, &Train},
    {QuestAction::TrainFightersLevel10, &Train},
    {QuestAction::TrainFightersLevel11, &Train},
    {QuestAction::TrainFightersLevel12, &Train},
    {QuestAction::UnlockXMoves, &Train},
    {QuestAction::HaveXPointsInAllBaseStatsOnXFighters, &TrainBody},
    {QuestAction::UpgradeXAbilities, &TrainMind},
    {QuestAction::ReachAbilityLevelX,
     &TrainStrongestMind,
     {.reasonToWait = [](const UserQuest& quest) { return ReasonBelow(quest.ActionCount()); }}},
    {QuestAction::HaveXCommonTalentsEquipped,
     &GiveTalent<TalentType::common>,
     {.reasonToWait = &ReasonAgainstTalent<TalentType::common, true>}},
    {QuestAction::HaveXRareTalentsEquipped,
     &GiveTalent<TalentType::rare>,
     {.reasonToWait = &ReasonAgainstTalent<TalentType::rare, true>}},
    {QuestAction::UnlockXCommonTalents,
     &GiveTalent<TalentType::common>,
     {.reasonToWait = &ReasonAgainstTalent<TalentType::common, false>}},
    {QuestAction::UnlockXRareTalents,
     &GiveTalent<TalentType::rare>,
     {.reasonToWait = &ReasonAgainstTalent<TalentType::rare, false>}},
    {QuestAction::UnlockXEpicTalents,
     &GiveTalent<TalentType::epic>,
     {.reasonToWait = &ReasonAgainstTalent<TalentType::epic, false>}},
    {QuestAction::UnlockXLegendaryTalents,
     &GiveTalent<TalentType::legendary>,
     {.reasonToWait = &ReasonAgainstTalent<TalentType::legendary, false>}},

    {QuestAction::WinCampaignFight, &Open<Fight_Campaign_Index>},
    {QuestAction::FightXCampaignFights, &Open<Fight_Campaign_Index>},
    {QuestAction::BeatCampaignLevelX, &Open<Fight_Campaign_Index>},
    {QuestAction::EarnXCash, &ShowPlaces, {.staysInHub = true}},
    {QuestAction::DefeatCustomFighterX, &JourneyFight::ChooseFighter},
    {QuestAction::FightAmateurRankedFight, &Open<Fight_ArenaFightMode_ArenaLandingScreen>},
    {QuestAction::WinAmateurRankedFight, &Open<Fight_ArenaFightMode_ArenaLandingScreen>},
    {QuestAction::ReachDivisionX, &Open<Fight_ArenaFightMode_ArenaLandingScreen>},
    {QuestAction::ViewArenaOpponent, &Open<Fight_ArenaFightMode_ArenaLandingScreen>},
    {QuestAction::JoinFightClub, &Open<Fight_FightClub_FightClubLobby>},
    {QuestAction::WinFightClub, &Open<Fight_FightClub_FightClubLobby>},
    {QuestAction::SetFightClubGameplan, &ShowPlaces, {.staysInHub = true}},
    {QuestAction::JoinOfficialTournament, &Open<Fight_Tournament_TournamentFighterSlotsScreen>},
    {QuestAction::WinOfficialTournament, &Open<Fight_Tournament_TournamentFighterSlotsScreen>},

    {QuestAction::FightQuickFight, &Open<Fight_Quick_FightOpponentTypeSelect>},
    {QuestAction::WinQuickFight, &Open<Fight_Quick_FightOpponentTypeSelect>},
    {QuestAction::FightFriend, &Open<Fight_Quick_FriendToFightScreen>},
    {QuestAction::WinFightKO, &ShowPlaces, {.staysInHub = true}},
    {QuestAction::WinFightTKO, &ShowPlaces, {.staysInHub = true}},
    {QuestAction::WinFightSubmission, &ShowPlaces, {.staysInHub = true}},
    {QuestAction::WinFightPoints, &ShowPlaces, {.staysInHub = true}},

    {QuestAction::VisitTrialEvent, [](const UserQuest&) { DayQuestsChain::VisitTrialEvent({}); }},
    {QuestAction::WriteChatMessage, &Open<Social_Chat>},
    {QuestAction::AddFriend, &Open<Social_Friends>},

    {QuestAction::BuyItem, &Open<Shop_EquipmentCategories>},
    {QuestAction::RecruitTrainer,
     [](const UserQuest&) { ScreensManager::Instance().Open(Shop_Trainers, TrainerType::GymTrainer); }},
    {QuestAction::BuyGymTierX, &Open<Shop_Gyms>, {.leadsBack = false}}, // the player wants to see the new gym first
    {QuestAction::BuyXEquipment, &BuyMachine},
    {QuestAction::SpendXCashOnEquipment, &BuyMachine},
    {QuestAction::SpendXCashOnCosmetics, [](const UserQuest&) { OpenWith(Recruit_CustomizationScreen, Veteran()); }},
    {QuestAction::HaveXEquipment, &BuyMachine},
    {QuestAction::HaveXPrestigeGeneration, &ShowPlaces, {.staysInHub = true}},
    {QuestAction::BuyItemX, &BuyKind},
    {QuestAction::HaveXTXEquipment,
     &UpgradeMachine,
     {.staysInHub = true, .mayStay = [](const UserQuest& quest) { return MachineToUpgrade(quest).has_value(); }}},
    {QuestAction::HaveXTXTrainers, &Open<Shop_IndexFirst>},
    {QuestAction::RecruitXCoaches,
     [](const UserQuest&) { ScreensManager::Instance().Open(Shop_Trainers, TrainerType::FightCoach); }},
    {QuestAction::HaveXGymDecorations,
     [](const UserQuest&) { ScreensManager::Instance().Open(Shop_Decorations, ItemCategory::Misc); }},
    {QuestAction::CollectGymIncomeXTimes, &EmptyStash, {.staysInHub = true}},
    {QuestAction::CollectPopularity, &CollectPopularity, {.staysInHub = true}},
    {QuestAction::BuyFreeIAP, [](const UserQuest&) { OpenShopScreen(IAPStore_SpecialDeals); }},

    {QuestAction::UseXCommonKnowledgeScrolls, &Open<Disciplines_GachaScreen>},
    {QuestAction::ReadXDisciplineScrolls, &Open<Disciplines_GachaScreen>},
    {QuestAction::UseXCommonDisciplinePoints, &WorkOnCard},
    {QuestAction::RecycleXDisciplineCards, &WorkOnCard},
    {QuestAction::HaveDisciplineOnXFighters,
     [](const UserQuest&) { OpenWith(Disciplines_DisciplinesEquipScreen, Disciple()); },
     {.reasonToWait =
          [](const UserQuest&) {
              // Only the first slot, with the index 0, matters here. If a fighter has reached its
              // level but all slots are taken, there is no reason to wait: Disciple finds nobody,
              // and OpenWith sends the player to look for a new fighter.
              return ReasonBelow(DisciplinesController::GetRequiredLevelToUnlockDisciplineSlot(0));
          }}},
    {QuestAction::JoinOrCreateTeam, &Open<Teams_JoinTeam>},
    {QuestAction::ParticipateInXTeamChallenges, &FightBosses},
    {QuestAction::DealXDamageToTeamChallengeBosses, &FightBosses},
    {QuestAction::ReachLevelXInAnyManagerPerk, &Open<ManagerPerks_ManagerPerks>},
    {QuestAction::CompleteDailyQuest, &Open<Manager_DailyObjectives>},
};

// The pointer refers to the constant table, so callers may keep it. They have to expect null for
// actions without a row.
const Way* WayOf(QuestAction action) {
    const auto* const way = std::ranges::find(ways, action, &Way::action);
    return way == std::end(ways) ? nullptr : way;
}

}

bool NavigationQuestsGuideHelper::KnowsWay(const UserQuest& quest) {
    const Unlocks needed = QuestHelper::FeatureFor(quest.ActionCode());
    // Actions that need no feature are settled by the comparison with None, so the unlocks are
    // only asked about real features.
    return WayOf(quest.ActionCode()) && (needed == Unlocks::None || UserController::UserUnlocks().IsUnlocked(needed));
}

std::string NavigationQuestsGuideHelper::ReasonToWait(const UserQuest& quest) {
    // An unknown or locked way gives an empty reason, the same as a quest that can be started.
    // Callers who have to tell these apart must also ask KnowsWay.
    const Way* const way = KnowsWay(quest) ? WayOf(quest.ActionCode()) : nullptr;
    return way && way->options.reasonToWait ? way->options.reasonToWait(quest) : std::string();
}

void NavigationQuestsGuideHelper::SetupQuestGuide(const UserQuest& quest) {
    // Nothing happens for such quests, not even a message. After this check WayOf can't return
    // null, which the dereference below relies on.
    if (!KnowsWay(quest)) return;
    // This has to come before the way is opened: the player stays in place, sees why the quest has
    // to wait, and nothing is highlighted.
    if (const std::string reason = ReasonToWait(quest); !reason.empty())
        return PopupSystem::Instance().ShowMessagePopup(reason);
    const Way& way = *WayOf(quest.ActionCode());
    // Some rows stay in the hub only under a condition. HaveXTXEquipment does so if there is a
    // machine to upgrade; otherwise its way leads to the shop and is treated like any other that
    // leaves the hub.
    const bool staysInHub = way.options.staysInHub && (!way.options.mayStay || way.options.mayStay(quest));
    // Applies only to quests of a chapter that leave the hub. A story quest for RecruitFighter
    // gets the return, while BuyGymTierX opts out through leadsBack.
    if (quest.Type() == QuestType::Story && !staysInHub && way.options.leadsBack) ReturnToJourney();
    way.open(quest);
    // Receives the value from before the way was opened, so the highlighting follows the same
    // decision as the return to the chapter.
    QuestHighlightHelper::Instance().StartHighlighting(quest, staysInHub);
}

}
