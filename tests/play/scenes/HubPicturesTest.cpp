/*
 * Puts a well-equipped player into the server's saved world, logs in as that player and looks at
 * the gym, either to photograph it or to press its rewards. The View of a test decides the gym,
 * the window, the machines and the time of day. Enter sets the window, has Prepare edit the world
 * while the server is down, then waits until the gym is furnished. Within Prepare the machines
 * come first, because Train assigns fighters to them and Earn changes what they have generated.
 */
#include "play/PlayedGame.h"

#include "base/core/Seconds.h"
#include "client/gym/views/CollectIcon.h"
#include "client/gym/views/GymType.h"
#include "server/fighters/Roster.h"
#include "server/foundation/GameServer.h"
#include "server/foundation/Transaction.h"
#include "server/gym/Floors.h"
#include "server/gym/Gym.h"
#include "server/player/Account.h"
#include "server/shop/Shop.h"
#include "server/training/Training.h"
#include "shared/enums/ActivityStateType.h"
#include "shared/tables/IapGSI.h"
#include "shared/tables/ItemGSI.h"
#include "shared/tables/TrainerGSI.h"
#include "shared/tables/TrainingTypeGSI.h"
#include "support/GymLayout.h"

#include <algorithm>
#include <random>

namespace tolvex {
namespace {

using server::Player;

struct View {
    std::uint8_t gym = 0;
    int width = 0;
    int height = 0;
    bool isFull = false;    // or has only the machines that a player brings from smaller gyms
    bool isMorning = false; // everything has finished overnight, or trainings still run

    // GoogleTest finds this by its name and prints a readable view when a test fails, instead of
    // raw bytes.
    friend void PrintTo(const View& view, std::ostream* out) { *out << view.Name(); }
    // Serves as test name and as file name, for example Gym9_1024x768_Full_Morning. GoogleTest
    // wants unique names of letters, digits and underscores, so all five fields take part and no
    // hyphen is used.
    std::string Name() const {
        return Format("Gym{0}_{1}x{2}_{3}_{4}", int{gym}, width, height, isFull ? "Full" : "Few",
                      isMorning ? "Morning" : "Evening");
    }
};

// 14 gyms, 3 windows, 2 sets of machines and 2 times of day make 168 views.
std::vector<View> AllViews() {
    std::vector<View> views;
    for (const int gym : {1, 2, 3, 5, 6, 7, 8, 9, 10, 11, 12, 13, 14, 15})
        for (const auto& [width, height] : {std::pair(1280, 720), std::pair(1024, 768), std::pair(2560, 1080)})
            for (const bool isFull : {true, false})
                for (const bool isMorning : {false, true})
                    views.push_back({static_cast<std::uint8_t>(gym), width, height, isFull, isMorning});
    return views;
}

struct HubPicturesTest : PlayedGame, testing::WithParamInterface<View> {
    // Train fills the roster up to this number, and the reward test derives from it how many
    // rewards it expects to see.
    static constexpr std::size_t MostFighters = 20;

    // Contains fatal assertions, which leave just this method, so callers wrap it in
    // ASSERT_NO_FATAL_FAILURE to stop as well.
    void Enter() {
        window.width = GetParam().width;
        window.height = GetParam().height;
        Prepare();
        ASSERT_NO_FATAL_FAILURE(EnterGymAs("veteran"));
        bool isFurnished = false;
        // Furniture arrives some time after the gym has been entered, so the wait hangs on this
        // callback.
        GymType::Current()->WhenSpawned({this, [&] { isFurnished = true; }});
        ASSERT_TRUE(StepUntil([&] { return isFurnished; }));
        world->Run(5); // the camera moves in, and the chest appears
    }
    // Writes the player into the saved world.
    void Prepare() {
        // The server has to be down, because a second one opens the same data folder below.
        server.Kill();
        {
            // Declared before the server so that it outlives it. Both are gone at the end of this
            // block, before the real server starts on the folder again.
            const Process process;
            server::GameServer closed(
                {.dataFolder = server.Folder(), .shareFolder = InBuild("share"), .seed = GTEST_FLAG_GET(random_seed)});
            // All changes to the player go through one transaction.
            closed.Transact(INT32_MAX, [&](server::Transaction& tx) {
                Player& player = tx.PlayerOf(tx.Server().GetStore().AddAccount("veteranDeviceId", tx.Now()));
                server::Accounts::Begin(player);
                server::DeliverTrainings(player);
                // Comes before the lines that read Current, since the machines and the floor are
                // chosen for that gym.
                server::Gyms::Use(player, GetParam().gym);
                auto& gym = player.Get<server::GymState>();
                gym.Owned.push_back(gym.Current);
                GetParam().isFull ? Fill(player) : BringMachines(player);
                Train(player);
                Earn(player);
                // Opens the first offer of either type for one hour from now. The table must have
                // a row of both types, as the result is used without a check.
                for (const IapType offer : {IapType::LevelUpDeal, IapType::TempDeal})
                    server::Shop::OpenDeal(player, Storage::GetGrid<IapGSI>()->First(&IapGRSI::Type, offer)->InnerKey(),
                                           tx.Now() + hour);
            });
        }
        server.Start();
    }
    // The corner and the turns are stored as bytes, so they must lie between 0 and 255.
    static void Place(Player& player, std::int16_t row, GymSpot spot) {
        GymItemDTO& item = server::Gyms::AddItem(player, row);
        item.PositionX = static_cast<std::uint8_t>(spot.corner.x);
        item.PositionY = static_cast<std::uint8_t>(spot.corner.y);
        item.Rotation = static_cast<std::uint8_t>(spot.turns);
    }
    static void BringMachines(Player& player) {
        // Removes what the new player was given, so that nothing stands where the layout puts its
        // machines.
        player.Get<server::GymState>().Items.clear();
        for (const LaidItem& laid : GymLayout(GetParam().gym, "few"))
            Place(player, laid.row, laid.spot);
    }
    // With as many machines as fit.
    static void Fill(Player& player) {
        // Goes over the grid row by row and puts the first machine that fits at each free place.
        // This is greedy: it leaves no place where another of these machines would fit unturned,
        // but does not look for the best packing.
        auto& gym = player.Get<server::GymState>();
        gym.Items.clear();
        std::vector<std::int16_t> machines;
        // Just the third tier, and just items that somebody can train at.
        for (const auto& [id, row] : Storage::GetGrid<ItemGSI>()->Values())
            if (row->Tier == 3 && !row->TrainingTypeIds.empty()) machines.push_back(id);
        const auto& floors = Process::Get<server::Floors>();
        // A copy for keeping track of what is taken; the items themselves are stored through
        // Place.
        GymFloor floor = floors.Of(gym.Current);
        for (int y = 0; y < floor.GridSize().y; ++y)
            for (int x = 0; x < floor.GridSize().x; ++x) {
                const GymSpot spot{{x, y}};
                const auto fits = [&](std::int16_t row) { return floor.IsValidPosition(floors.AreaOf(row, spot)); };
                const auto next = std::ranges::find_if(machines, fits);
                if (next == machines.end()) continue;
                Place(player, *next, spot);
                // Without this the next places would still count as free and machines would
                // overlap. It relies on Place having added its item at the end of the list.
                floor.PlaceOnGrid(floors.AreaOf(*next, spot), gym.Items.back().Id);
                // Sends the machine just placed to the end, for variety. If C is placed from A B C
                // D, the order becomes D A B C, so D is tried first next time.
                std::rotate(machines.begin(), std::next(next), machines.end());
            }
    }
    // All fighters train, at machines in all parts of the room. One other machine is being upgraded.
    static void Train(Player& player) {
        // Tops up the fighters the player already has. The second argument runs from 1 to 8 and
        // starts again, so i = 8 gives 1.
        for (std::size_t i = server::Roster::All(player).size(); i < MostFighters; ++i)
            server::Roster::AddFighter(player, static_cast<std::uint8_t>(1 + i % 8), 2000);
        const std::int32_t now = player.Server().CustomNow();
        auto& gym = player.Get<server::GymState>();
        auto& trainings = player.Get<server::TrainingState>().Trainings;
        // Hire treats trainers in this list as taken, so it has to start empty.
        gym.Trainers.clear();
        // Points into gym.Items, so no item may be added or removed while this list is in use.
        std::vector<GymItemDTO*> machines;
        for (GymItemDTO& item : gym.Items)
            if (!Storage::GetGrid<ItemGSI>()->Get(item.StorageItemId)->TrainingTypeIds.empty())
                machines.push_back(&item);
        // The generator has its default seed, so the same machines are chosen in each run and
        // pictures can be compared.
        std::ranges::shuffle(machines, std::minstd_rand());
        // The last one after shuffling is upgraded: ready an hour ago in the morning, in five
        // hours in the evening. There must be at least one machine with trainings.
        machines.back()->ReadyDate = now + (GetParam().isMorning ? -hour : 5 * hour);
        // Taken off the list so that nobody is sent to train at it.
        machines.pop_back();
        auto fighters = server::Roster::All(player);
        for (const GymItemDTO* machine : machines) {
            if (fighters.empty()) break;
            const auto hired = Hire(gym, Storage::GetGrid<ItemGSI>()->Get(machine->StorageItemId)->TrainingTypeIds);
            // The machine stays empty and the fighter is kept for the next one.
            if (!hired) continue;
            const auto [trainer, skill] = *hired;
            auto& fighter = server::Roster::Find(player, fighters.back()->Id);
            fighters.pop_back();
            fighter.ActivityState |= static_cast<std::int32_t>(ActivityStateType::Training);
            // Spreads the remaining times: the first training has 7 minutes left, the next ones
            // 10, 19 and 34, and a twentieth would have 1090, about 18 hours. Morning views ignore
            // this and let all trainings end a minute ago.
            const auto minutes = static_cast<std::int32_t>(7 + 3 * trainings.size() * trainings.size());
            trainings.push_back({.Created = now - hour,
                                 .FighterId = fighter.Id,
                                 .GymItemId = machine->Id,
                                 .StorageTrainerId = trainer,
                                 .StorageTrainingId = static_cast<std::uint8_t>(
                                     Storage::GetGrid<TrainingTypeGSI>()->GetGRSIBySkillId(skill)->InnerKey()),
                                 .FinishesAt = GetParam().isMorning ? now - minute : now + minutes * minute,
                                 .Multiplier = 1,
                                 .SKillId = skill,
                                 .InitialSkillPoints = fighter.Skills[skill],
                                 .InitialSumSkillPoints = fighter.SumSkills});
        }
    }
    // Another trainer for each fighter. Returns them with what they teach, or nothing if none is left for these skills.
    static std::optional<std::pair<std::int16_t, std::uint8_t>> Hire(server::GymState& gym,
                                                                     const std::vector<std::uint8_t>& skills) {
        // The order of the skills decides: a trainer for the second is sought when no free one
        // teaches the first.
        for (const std::uint8_t skill : skills)
            for (const auto& [id, row] : Storage::GetGrid<TrainerGSI>()->Values()) {
                if (!row->TrainingSkillIdPoint.Find(skill)) continue;
                // One trainer can't lead two trainings, so those already hired are passed over.
                if (std::ranges::count(gym.Trainers, id, &GymTrainerDTO::StorageTrainerId) > 0) continue;
                gym.Trainers.push_back({.StorageTrainerId = id});
                return std::pair(id, skill);
            }
        return std::nullopt;
    }
    static void Earn(Player& player) {
        const DateTime now = player.Server().Now();
        auto& stash = server::Gyms::Stash(player);
        // Both dates go back together, by twelve hours in the morning and five in the evening.
        stash.LastCollected = stash.LastCalculated = now - TimeSpan::FromHours(GetParam().isMorning ? 12 : 5);
        if (GetParam().isMorning)
            for (GymItemDTO& item : player.Get<server::GymState>().Items)
                item.Generated -= 2 * day;
    }
};

// Photographs the hub in each gym on sale, for people who change cameras, signs or the hub's page. It checks nothing, so
// it runs only on request; see docs/developer-tools.md.
TEST_P(HubPicturesTest, DISABLED_Hub) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    std::filesystem::create_directories(InBuild("pictures/hub"));
    Photograph("hub/" + GetParam().Name());
}

INSTANTIATE_TEST_SUITE_P(Hub, HubPicturesTest, testing::ValuesIn(AllViews()),
                         [](const auto& info) { return info.param.Name(); });

// In two views, since each takes seconds to load.
struct FullHubTest : HubPicturesTest {
    // Gives the icons with the middle of what they show on the screen. Icons outside the safe area
    // are left out, as they can't be expected to be pressed there.
    std::vector<std::pair<const CollectIcon*, Vector2>> RewardsInView() {
        std::vector<std::pair<const CollectIcon*, Vector2>> rewards;
        for (const CollectIcon* icon : world->FindComponents<CollectIcon>()) {
            if (icon->Object().Name() == "CollectIcon_Template_Prestige") continue; // others may cover it
            const Vector2 middle = Driver::PlaceOf(*icon->Object().Find("showNode"));
            if (Application::Get().safeArea.Contains(middle)) rewards.emplace_back(icon, middle);
        }
        return rewards;
    }
};

TEST_P(FullHubTest, AllRewardsCanBePressedWhereTheyWereAtFirst) {
    ASSERT_NO_FATAL_FAILURE(Enter());
    const auto atFirst = RewardsInView();
    // With 20 fighters, at least 11 rewards must be in view; otherwise the test would pass on a
    // nearly empty hub.
    EXPECT_GT(atFirst.size(), MostFighters / 2);

    Click("roster");
    ASSERT_TRUE(StepUntil([&] { return !IsInGym(); }));
    Press(Key::Escape);
    ASSERT_TRUE(StepUntil([&] { return IsInGym(); }));
    world->Run(5);
    // Looked up again, because the icons from before the visit may no longer exist. The older list
    // is used for its places alone.
    const auto rewards = RewardsInView();
    for (const auto& [icon, middle] : atFirst)
        EXPECT_TRUE(std::ranges::any_of(rewards, [&](const auto& one) { return (one.second - middle).Length() < 8; }))
            << "the reward at " << middle.ToText() << " has moved during a visit to another page";
    for (const auto& [icon, middle] : rewards) {
        // Runs again at each step of the wait, so several popups in a row are closed one after
        // another. It holds when the topmost object under the point belongs to this very icon and
        // not to a neighbour.
        const auto isReached = [&] {
            if (PopupSystem::Instance().CurrentShowingPopup())
                Press(Key::Escape); // shows what the last one has brought
            const SceneObject* const top = ui::Pointers::Get().ObjectAt(middle);
            return top && top->GetComponentInParent<CollectIcon>() == icon;
        };
        EXPECT_TRUE(StepUntil(isReached, 10)) << icon->Object().Name() << " at " << middle.ToText();
        ClickAt(middle);
        world->Run(1);
    }
}

INSTANTIATE_TEST_SUITE_P(Morning, FullHubTest,
                         testing::Values(View{9, 1024, 768, true, true}, View{13, 1024, 768, true, true}),
                         [](const auto& info) { return info.param.Name(); });

}
}
