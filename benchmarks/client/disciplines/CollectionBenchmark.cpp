/*
 * Measures frames of the collection screen while it is scrolled or sorted, without a Display.
 * Collection starts the services, supplies a player and cards, opens the screen and gathers its
 * list and cameras. Both benchmarks then cause one change per iteration and call Frame, which
 * steps the world and paints with all cameras found.
 */
#include "base/engine/Application.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/ListView.h"
#include "base/ui/UICamera.h"
#include "client/disciplines/Screens.h"
#include "client/foundation/GameNotificationMessages.h"
#include "client/foundation/MessageHub.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/player/UserController.h"
#include "client/player/UserDisciplines.h"
#include "client/screens/ScreensManager.h"
#include "shared/messages/Login.h"

#include <benchmark/benchmark.h>

namespace tolvex {
namespace {

// The collection of a player with 2,000 cards.
struct Collection {
    // Bound when Collection is constructed, so a benchmark must make its World first and keep it
    // longer.
    World& world = World::Current();
    ui::ListView* cards = nullptr;
    std::vector<ui::UICamera*> cameras;

    Collection() {
        Application::Get().SetScreen({1920, 1080});
        VekServiceRegistar::RegisterAndRunAllServices();
        UserController::HasUserData();
        UserInfoResponse player;
        player.Id = 7;
        MessageHub::Instance().Publish(UserInformationReceivedGM(nullptr, player));
        std::vector<Record<DisciplineDTO>> owned;
        for (std::int32_t id = 1; id <= 2000; ++id) {
            DisciplineDTO card;
            card.Id = id;
            // Spreads the cards over 12 disciplines and 3 rarities: id 2000 gets discipline 9,
            // rarity 3 and level 3. As 12 is a multiple of 3, all cards of a discipline share one
            // rarity and level.
            card.DisciplineId = id % 12 + 1;
            card.Rarity = static_cast<std::uint8_t>(id % 3 + 1);
            card.Level = static_cast<std::uint8_t>(id % 3 + 1);
            owned.push_back(std::make_shared<DisciplineDTO>(card));
        }
        UserController::UserDisciplines().UpdateDisciplines(owned);
        ScreensManager::Instance().Open(Screens::Disciplines_DisciplinesCollectionScreen);
        // The screen gets a second of world time before its lists are searched, as the right one
        // is known only by its count. That number must equal the cards made above.
        world.Run(1);
        for (ui::ListView* list : world.FindComponents<ui::ListView>())
            if (list->Count() == 2000) cards = list;
        cameras = ScreensManager::Instance().uiRoot().GetComponentsInChildren<ui::UICamera>();
    }
    void Frame() {
        world.Step(1.0 / 60);
        for (ui::UICamera* camera : cameras)
            benchmark::DoNotOptimize(&camera->Paint());
    }
};

// Very fast scrolling: one new line of cards in each frame.
void ScrollCollection(benchmark::State& state) {
    World world;
    Collection collection;
    int place = 0;
    for (auto _ : state) {
        // Four cards further each time; 1996 is followed by 0.
        collection.cards->GoTo(place = (place + 4) % 2000);
        collection.Frame();
    }
}
BENCHMARK(ScrollCollection)->Unit(benchmark::kMillisecond);

void SortCollectionAnew(benchmark::State& state) {
    World world;
    Collection collection;
    ui::DropDownGrid* sorting = nullptr;
    // The list is found by the name of its object, which must stay "sorting".
    for (ui::DropDownGrid* list : world.FindComponents<ui::DropDownGrid>())
        if (list->Object().Name() == "sorting") sorting = list;
    int order = 0;
    for (auto _ : state) {
        // Raises the event directly, without opening the list. The ids run 1, 2, 0, so each
        // iteration asks for another order than the last.
        sorting->ValueSelected({.id = std::to_string(++order % 3), .text = ""});
        collection.Frame();
    }
}
BENCHMARK(SortCollectionAnew)->Unit(benchmark::kMillisecond);

}
}
