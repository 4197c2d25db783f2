/*
 * Builds a plan for one fighter's training from records like those a server sends, then reads back
 * the plan's verdict, its choices and the points it promises. Begin loads a gym in which the plan
 * is valid, and the helpers then change single records through Gym and Trainings. That state is
 * global and outlives a case, so tests that change it start with Begin or BeginAtWork. Later tests
 * go on to what follows a plan: joining events, opening the screen, celebrating a level and
 * offering upgrades through popups.
 */
#include "client/training/TrainingSession.h"

#include "base/ui/Label.h"
#include "client/fighters/FighterInfo.h"
#include "client/fighters/views/LevelUpPopup.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/gym/Gym.h"
#include "client/language/LanguageSource.h"
#include "client/player/GameMoments.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserGymData.h"
#include "client/player/UserUnlocks.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/training/FighterStatus.h"
#include "client/training/Screens.h"
#include "client/training/TrainingCollectingFunctions.h"
#include "client/training/TrainingController.h"
#include "client/training/TrainingOffers.h"
#include "client/training/Trainings.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/messages/Login.h"
#include "shared/messages/Operations.h"
#include "shared/tables/GameEventGSI.h"
#include "support/GameClient.h"
#include "texts/Popups.h"
#include "texts/Startup.h"

#include <algorithm>
#include <functional>

namespace tolvex {
namespace {

using enum TrainingSessionValidity;

// A gym with one fighter, a heavy bag, a weight bench and two trainers. Each test changes something in it.
struct TrainingSessionTest : GameClient {
    // Ids name a single item or fighter and rows name an entry in the game's tables, so several
    // bags can share bagRow but each needs its own id.
    static constexpr std::int64_t bag = 101, bench = 102, fighterId = 7;
    static constexpr std::int16_t bagRow = 2, benchRow = 5, bodyTrainer = 1, boxingTrainer = 2;
    static constexpr std::uint8_t punches = 2, strength = 6;

    // The same plan serves all cases of a test, which is why Begin chooses the fighter and the
    // skill again.
    TrainingSession plan;

    TrainingSessionTest() {
        Login("veteran");
        UserController::UserGymData()->OwnedGyms = {1};
    }

    // Restores the initial state.
    void Begin() {
        // Without this a bag or trainer taken in one case would still be busy in the next.
        Trainings::Load({});
        LoginBatchResponse state;
        state.Fighters.Emplace().push_back(std::make_shared<FighterSimpleDTO>(Simple(60)));
        // Emplace creates the list and is called once for it; the items after the first are
        // appended to that list.
        state.GymItems.Emplace().push_back(Item(bag, bagRow));
        state.GymItems.push_back(Item(bench, benchRow));
        state.GymTrainers.Emplace();
        for (const std::int16_t id : {bodyTrainer, boxingTrainer})
            state.GymTrainers.push_back(std::make_shared<GymTrainerDTO>(GymTrainerDTO{.StorageTrainerId = id}));
        Gym::Load(state);
        // Skills are attached to the fighter found in the gym, so the gym must be loaded first,
        // and the plan comes last because it chooses from all of this. The points add up to 40,
        // not to the 60 of the simple record: the two are set independently.
        Teach({{punches, 30}, {strength, 10}});
        Plan(punches);
    }
    void Plan(std::uint8_t skill) {
        plan.ChooseFighter(fighterId);
        plan.ChooseSkill(skill);
    }

    // A session of punches that occupies the bag and the boxing trainer. It ends 600 after the
    // server's present time, so it still runs while a test looks at it.
    static TrainingDTO Training() {
        TrainingDTO training;
        training.FighterId = fighterId;
        training.GymItemId = bag;
        training.StorageTrainerId = boxingTrainer;
        training.SKillId = punches;
        training.Multiplier = 1;
        training.InitialSkillPoints = 30;
        training.FinishesAt = CustomDate::ToCustomDate(CustomDate::ServerNow()) + 600;
        return training;
    }
    // After a new login, with the skills not loaded yet.
    void BeginAtWork(std::int32_t sum) {
        Begin();
        // Begin has taught the fighter skills, and a mere update would keep them. Deleting him
        // first lets the update bring him back with the simple record alone.
        Gym::Current()->DeleteFighters(std::vector{fighterId});
        FighterSimpleDTO busy = Simple(sum);
        busy.ActivityState = static_cast<std::int32_t>(ActivityStateType::Training);
        Change(busy);
        // The fighter's state says that he trains, and this record says with what; both are needed
        // for a consistent gym.
        Trainings::Update(Training());
    }
    static FighterPointer Fighter() { return Gym::Current()->GetFighter(fighterId); }

    // The highest sum equals the present one and stamina is full, 50 of 50 as of now. A test that
    // needs a tired fighter or a higher former sum must overwrite the field afterwards.
    static FighterSimpleDTO Simple(std::int32_t sum) {
        FighterSimpleDTO simple;
        simple.Id = fighterId;
        simple.Info = std::make_shared<FighterInfoDTO>();
        simple.SumSkills = simple.MaxSumSkills = sum;
        simple.LastStaminaValue = simple.MaxStaminaCap = 50;
        simple.StaminaRecalculationDate = CustomDate::ToCustomDate(CustomDate::ServerNow());
        return simple;
    }
    // Updates a fighter the gym has, or adds him again after a deletion. Skills taught before
    // survive an update.
    static void Change(const FighterSimpleDTO& simple) {
        const std::vector<Record<FighterSimpleDTO>> changed{std::make_shared<FighterSimpleDTO>(simple)};
        Gym::Current()->UpdateGymFighters(changed);
    }
    // Hands over a new record with just these skills, so one that isn't listed is gone: teaching
    // punches alone drops strength. The fighter must be in the gym.
    static void Teach(const OrderedMap<std::uint8_t, std::int32_t>& skills) {
        auto additional = std::make_shared<FighterAdditionalDTO>();
        additional->Id = fighterId;
        additional->FighterSkills.Emplace();
        for (const auto& [skill, points] : skills)
            additional->FighterSkills.push_back(std::make_shared<FighterSkillDTO>(FighterSkillDTO{skill, points}));
        Gym::Current()->GetFighter(fighterId)->SetFighterAdditionalDTO(additional);
    }
    // An item without a position is owned but stays in the store.
    static Record<GymItemDTO> Item(std::int64_t id, std::int16_t row, bool isPlaced = true) {
        auto item = std::make_shared<GymItemDTO>();
        item->Id = id;
        item->StorageItemId = row;
        if (isPlaced) item->PositionX = item->PositionY = 1;
        return item;
    }
    // A known id changes that machine, for example to a higher tier; a new id adds another
    // machine.
    static void Change(const Record<GymItemDTO>& item) { Gym::Current()->UpdateItems(std::vector{item}); }
    // Lets another fighter occupy things. The ids needn't exist in the gym, so a caller takes only
    // the bag with trainer 99, or only the trainer with item 99.
    static void Train(std::int64_t otherFighter, std::int64_t item, std::int16_t trainer) {
        TrainingDTO training;
        training.FighterId = otherFighter;
        training.GymItemId = item;
        training.StorageTrainerId = trainer;
        Trainings::Update(training);
    }
    static void SetUnlocked(Unlocks feature, bool isOpen) {
        const std::vector<Record<UserUnlocksDTO>> unlocks{
            std::make_shared<UserUnlocksDTO>(UserUnlocksDTO{static_cast<std::int32_t>(feature), isOpen})};
        UserController::UserUnlocks().UpdateUnlocks(unlocks, true);
    }
};

// Each case spoils a valid plan and names the verdict expected. Where several obstacles apply, the
// case also fixes which of them is reported.
TEST_F(TrainingSessionTest, ReportsTheFirstObstacle) {
    struct Case {
        const char* what;
        TrainingSessionValidity expected;
        std::function<void()> spoil;
    };
    const Case cases[] = {
        {"nothing", Valid, [] {}},
        {"the fighter left", MissingFighter, [] { Gym::Current()->DeleteFighters(std::vector{fighterId}); }},
        {"no skill", MissingSkill, [&] { plan.ChooseSkill({}); }},
        {"tired", LowStamina,
         [] {
             FighterSimpleDTO tired = Simple(60);
             // The plan isn't chosen again here: the verdict has to follow the fighter's present
             // stamina.
             tired.LastStaminaValue = 0;
             Change(tired);
         }},
        {"body shut", BaseStatsNotUnlocked,
         [&] {
             SetUnlocked(Unlocks::BaseSkills, false);
             Plan(strength);
         }},
        {"body at its limit", BaseStatCapReached,
         [&] {
             // Begin doesn't reset unlocks, so the lock set by the case before still holds.
             // Without opening it again the verdict would be BaseStatsNotUnlocked.
             SetUnlocked(Unlocks::BaseSkills, true);
             Teach({{punches, 30}, {strength, 500}});
             Plan(strength);
         }},
        {"no machine", NoEquipmentBought,
         [&] {
             Gym::Current()->DeleteItems(std::vector{bag});
             // The plan already holds the bag that it chose in Begin and must look again now that
             // the bag is gone.
             plan.Refresh();
         }},
        {"machine in store", NoEquipmentPlaced, [] { Change(Item(bag, bagRow, false)); }},
        {"machine in use", NoEquipmentFree, [] { Train(8, bag, 99); }},
        {"all machines in use", NoEquipmentFreeNoAvailableToBuy,
         [] {
             // With one bag in use another can still be bought. Here three of the same row are
             // owned and all are busy, each with a trainer of its own, so the boxing trainer stays
             // free.
             Train(8, bag, 97);
             Train(9, 103, 98);
             Train(10, 104, 99);
             Change(Item(103, bagRow));
             Change(Item(104, bagRow));
         }},
        {"machine grows", EquipmentIsNotFreeBecOfUpgrading,
         [] {
             const auto growing = Item(bag, bagRow);
             // A ready date marks the machine as growing although it keeps its place.
             growing->ReadyDate = 1;
             Change(growing);
         }},
        {"machine too simple", NoBoughtEquipmentGoodEnough,
         [&] {
             // The bag trains up to 100 points, so 150 is too much for it. The sum of 700 raises
             // the fighter's own skill limit, which would otherwise be reached first.
             Change(Simple(700));
             Teach({{punches, 150}});
             Plan(punches);
         }},
        {"machine too simple, and in use", NoBoughtEquipmentGoodEnough,
         [&] {
             Change(Simple(700));
             Teach({{punches, 150}});
             // The bag is now both too simple and busy; the verdict must name the quality, since
             // waiting for the bag wouldn't help.
             Train(8, bag, 99);
             Plan(punches);
         }},
        {"better one in store", NoPlacedEquipmentGoodEnough,
         [&] {
             Change(Simple(700));
             Teach({{punches, 150}});
             Change(Item(103, 63, false)); // the bag's second tier
             Plan(punches);
             // The first tier is chosen by hand, and the verdict still has to point to the better
             // bag in the store.
             plan.ChooseEquipment(bagRow);
         }},
        {"nobody teaches it", NoTrainerBought,
         [&] {
             // The body trainer remains, but he doesn't teach punches and so doesn't count.
             Gym::Current()->RemoveTrainers(std::vector{boxingTrainer});
             plan.Refresh();
         }},
        {"trainer busy", NoTrainerFree, [] { Train(8, 99, boxingTrainer); }},
        {"trainer knows no more", BestTrainerNotGoodEnough,
         [&] {
             Change(Simple(700));
             Teach({{punches, 150}});
             // The same bag in its second tier can handle 150 points, which leaves the trainer as
             // the only limit.
             Change(Item(bag, 63));
             Plan(punches);
         }},
        {"new level in the fight club", IllegalLevelUp,
         [&] {
             // From 79 the session would carry the fighter into a new level, which isn't allowed
             // while he is in the fight club.
             FighterSimpleDTO fighting = Simple(79);
             fighting.ActivityState = static_cast<std::int32_t>(ActivityStateType::Fightclub);
             Change(fighting);
         }},
        {"skill at its limit", SkillCapReached,
         [&] {
             // The sum stays at 60, and for such a fighter 80 points in one skill are already the
             // limit.
             Teach({{punches, 80}});
             Plan(punches);
         }},
        {"top level", TrainingFightSkillAtMaxLevel,
         [&] {
             Change(Simple(9500));
             // Strength can still grow, so only the fight skill is blocked; the next case takes
             // that way out too, with 5000 points.
             Teach({{punches, 30}, {strength, 10}});
             Plan(punches);
         }},
        {"master of all", FighterCappedInEverything,
         [&] {
             Change(Simple(9500));
             Teach({{punches, 30}, {strength, 5000}});
             Plan(punches);
         }},
    };
    for (const Case& one : cases) {
        Begin();
        one.spoil();
        // Names are compared instead of values so that a failure prints readable verdicts.
        EXPECT_EQ(Enumeration::Name(plan.Validity()), Enumeration::Name(one.expected)) << one.what;
    }
}

TEST_F(TrainingSessionTest, ProposesTheBestTrainingAndNoUselessSessions) {
    Begin();
    EXPECT_EQ(plan.ChosenEquipment()->StorageID(), bagRow);
    EXPECT_EQ(plan.ChosenTrainer()->StorageID(), boxingTrainer);
    EXPECT_GT(plan.GetSkillpointsAdded(), 0);

    // Up to five sessions in a row, but none beyond the bag's limit.
    EXPECT_EQ(plan.CalculateMaxTrainingMultiplier(), 5);
    // Only 3 points are left below the bag's limit. Fewer than five sessions use them up, and the
    // gain is cut to 100 - 97 = 3.
    Teach({{punches, 97}});
    Change(Simple(700));
    Plan(punches);
    const std::int32_t most = plan.CalculateMaxTrainingMultiplier();
    plan.TrainingMultiplier = most;
    EXPECT_LT(most, 5) << "the bag trains up to 100 points";
    EXPECT_EQ(plan.GetSkillpointsAdded(), 3);

    // A trainer for hire replaces a busy one.
    Train(8, 99, boxingTrainer);
    Teach({{punches, 30}});
    // Planning again is what brings in the trainer for hire. The same busy trainer without a new
    // plan gives NoTrainerFree in the table above.
    Plan(punches);
    EXPECT_FALSE(plan.ChosenTrainer()->IsOwned());
}

TEST_F(TrainingSessionTest, SortsTheBestSkillFirstAndEqualOnesInTheUsualOrder) {
    using enum AllSkillsEnum;
    const auto id = [](AllSkillsEnum skill) { return static_cast<std::uint8_t>(skill); };
    Begin();
    // One skill leads with 30 and four are tied at 20. They are taught in another order than the
    // expected one, so the list can't pass by keeping the input order.
    Teach({{id(Clinchwork), 20}, {id(Strength), 20}, {id(Takedown), 30}, {id(StrikeDefense), 20}, {id(Knees), 20}});
    std::vector<AllSkillsEnum> listed;
    for (const TrainingSkill& skill : TrainingSkill::Of(*Gym::Current()->GetFighter(fighterId)))
        listed.push_back(static_cast<AllSkillsEnum>(skill.SkillID()));
    EXPECT_EQ(listed, (std::vector{Takedown, Knees, Clinchwork, StrikeDefense, Strength}));
}

TEST_F(TrainingSessionTest, ATrainingFighterMayJoinAnEventUnlessTheLevelChanges) {
    for (const FighterAction wanted : {FighterAction::JoinFightClub, FighterAction::JoinTournament}) {
        // The points of the running session are still to come. From 60 they leave the level as it
        // is, from 79 they reach the next one, and the check must find this out without loaded
        // skills.
        BeginAtWork(60);
        EXPECT_TRUE(FighterIsFreeCheck(Fighter(), wanted, {}));
        BeginAtWork(79);
        EXPECT_FALSE(FighterIsFreeCheck(Fighter(), wanted, {}));
    }
}

// The server gives the points of that moment, so they decide whether the fighter keeps the level.
TEST_F(TrainingSessionTest, ARunningTrainingBringsThePointsOfTheMomentWhenItBegan) {
    Begin();
    const auto event = Storage::GetGrid<GameEventGSI>()->First(&GameEventGRSI::Type, GameEventType::FightskillBoost);
    const auto pointsIfBegunAt = [](DateTime moment) {
        TrainingDTO training = Training();
        training.Created = CustomDate::ToCustomDate(moment);
        return TrainingSession(training).GetSkillpointsAdded();
    };
    // The two moments are one second apart, on either side of the start of the boost, so the event
    // alone explains the difference in points.
    const DateTime begin = event->GetMostRecentInstance();
    EXPECT_GT(pointsIfBegunAt(begin), pointsIfBegunAt(begin - TimeSpan::FromSeconds(1)));
}

TEST_F(TrainingSessionTest, ARunningTrainingMustEndBeforeTheNextIsPlanned) {
    VekServiceRegistar::RegisterAndRunAllServices();
    BeginAtWork(60);
    TrainingController::OpenTrainingScreen(fighterId);
    EXPECT_TRUE(PopupSystem::Instance().IsShowingPopup()) << "the player can pay to end it";
    EXPECT_FALSE(ScreensManager::Instance().CurrentScreen());
}

TEST_F(TrainingSessionTest, CelebratesOnlyANewLevelAndBeforeTheCallback) {
    VekServiceRegistar::RegisterAndRunAllServices();
    PopupSystem& popups = PopupSystem::Instance();
    bool goesOn = false;
    // Plays the end of a session: the gym holds the fighter as he was, the ended training
    // remembers that sum, and then the update adds 5 points. Closing the result screen leads
    // either to the level popup or straight to the callback.
    const auto end = [&](std::int32_t sumBefore, std::int32_t highestBefore) {
        Begin();
        FighterSimpleDTO fighter = Simple(sumBefore);
        fighter.MaxSumSkills = highestBefore;
        Change(fighter);
        EndedTraining ended;
        ended.training = Training();
        ended.training.InitialSumSkillPoints = sumBefore;
        fighter.SumSkills += 5;
        // The highest sum never falls. From 78 with a highest of 78 it becomes 83, a new level;
        // with 90 it stays 90, and the level was celebrated before.
        fighter.MaxSumSkills = std::max(fighter.SumSkills, highestBefore);
        Change(fighter);
        goesOn = false;
        popups.Show(Popups::SkillChangeScreen, ended, {this, [&] { goesOn = true; }});
        popups.CurrentShowingPopup()->CloseOnBackButton();
    };
    end(78, 78);
    // The callback has to wait until the level popup is closed as well.
    EXPECT_FALSE(goesOn);
    ASSERT_TRUE(popups.GetPopup<LevelUpPopup>());
    popups.HidePopup<LevelUpPopup>();
    EXPECT_TRUE(goesOn);
    EXPECT_FALSE(popups.IsShowingPopup());

    end(78, 90); // reached before, then reset
    EXPECT_TRUE(goesOn);
}

// A server may have items that the game doesn't know.
TEST_F(TrainingSessionTest, UsesOnlyKnownEquipment) {
    // Begin isn't called: the plan has neither fighter nor skill, and the row alone decides.
    plan.ChooseEquipment(bagRow);
    EXPECT_TRUE(plan.ChosenEquipment());
    plan.ChooseEquipment(32000);
    EXPECT_FALSE(plan.ChosenEquipment());
}

TEST_F(TrainingSessionTest, OnlyAnUpgradedMachineIsReplacedInThePlan) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Begin();
    // With the first gym alone the upgrade would be refused in favour of a better gym.
    UserController::UserGymData()->OwnedGyms = {1, 2, 3, 4, 5};
    Change(Simple(700));
    Teach({{punches, 250}}); // takes two upgrades
    Plan(punches);
    // Stays empty until the callback runs, which tells a declined offer from a completed one.
    std::optional<std::int16_t> became;
    const Delegate<std::int16_t> upgraded(this, [&](std::int16_t id) { became = id; });
    const auto offer = TrainingOffers::For(*plan.ChosenEquipment(), *plan.ChosenSkill(), {}, upgraded);
    ASSERT_TRUE(offer);
    offer->accept();
    PopupSystem::Instance().CurrentShowingPopup()->Hide();
    EXPECT_FALSE(became) << "the player declined";

    constexpr std::int16_t nextTier = 63;
    offer->accept();
    // The upgrade arrives while the popup is open, under the same item id. When the popup closes,
    // the callback gets the new row 63, though this is only the first of the two upgrades.
    Change(Item(bag, nextTier));
    PopupSystem::Instance().CurrentShowingPopup()->Hide();
    EXPECT_EQ(became, nextTier);
}

TEST_F(TrainingSessionTest, NobodyPaysForTheEndOfATrainingWithoutTheUpgradeThatFollows) {
    VekServiceRegistar::RegisterAndRunAllServices();
    Texts::SetProvider(std::make_shared<LanguageSource>("LocKitLanguages"));
    PopupSystem& popups = PopupSystem::Instance();
    // Offers to upgrade the bag while a session occupies it and returns what the player is asked.
    // A popup without a text label is identified by its object's name.
    const auto offer = [&](const std::vector<std::uint8_t>& gyms, std::int32_t cash) {
        BeginAtWork(60);
        UserController::UserGymData()->OwnedGyms = gyms;
        UserController::UserEconomy().UpdateCountableItem(std::array{
            CountableItemDTO{.BaseItemId = 1000, .Count = cash}, CountableItemDTO{.BaseItemId = 1001, .Count = 1000}});
        TrainingOffers::OfferUpgrade(Gym::Current()->GetBoughtItem(bag), {});
        PopupPanel& shown = *popups.CurrentShowingPopup();
        const SceneObject* const text = shown.Object().FindDeepChild("textLabel");
        // The text is copied before the popup is hidden, so that the next offer starts without an
        // open popup.
        const std::string question = text ? text->GetComponent<ui::Label>()->Text() : shown.Object().Name();
        shown.Hide();
        return question;
    };
    using namespace ScriptLocalization;
    // Only a player with the gym and the money is asked to pay for ending the session. Missing
    // money or a missing gym is reported first, before anything is spent.
    EXPECT_EQ(offer({1, 3}, 1000000), std::string(Screens_Popup::fighters_occupiedTraining));
    EXPECT_EQ(offer({1, 3}, 0), std::string(ErrorMessages::InsufficientFunds));
    EXPECT_EQ(offer({1}, 1000000), "GymItemUpgradePopup") << "it tells the player to get a better gym";
}
}
}
