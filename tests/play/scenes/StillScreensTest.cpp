/*
 * Opens a series of screens in a played game and checks that the window never keeps pixels that a
 * full redraw would change. For each screen, the test steps the world for growing numbers of
 * frames and compares after each group what the window shows with what it shows once everything is
 * drawn again. Where the two differ, both pictures are written to the build folder and the test
 * fails with the number of differing pixels.
 */
#include "client/fighters/RosterScreens.h"
#include "play/PlayedGame.h"
#include "support/SeenWindow.h"

#include "client/campaign/Screens.h"
#include "client/disciplines/Screens.h"
#include "client/events/Screens.h"
#include "client/recruiting/Screens.h"
#include "client/settings/Screens.h"
#include "client/shop/Screens.h"
#include "client/social/chat/Screens.h"
#include "client/social/highscores/Screens.h"

namespace tolvex {
namespace {

struct StillScreensTest : PlayedGame {
    StillScreensTest() { window = {.width = 640, .height = 360}; }

    static int DifferentPixels(const Pixels& a, const Pixels& b) {
        int different = 0;
        // Four bytes make a pixel, so a pixel counts once however many of its bytes differ. Only
        // the size of the first picture bounds the loop, so the second must be at least as large.
        for (std::size_t i = 0; i < a.bytes.size(); i += 4)
            different += std::equal(&a.bytes[i], &a.bytes[i] + 4, &b.bytes[i]) ? 0 : 1;
        return different;
    }
    // The window must look the same after everything is drawn again.
    void Compare(const std::string& where) {
        const SeenWindow seen;
        // This has to be read before the window is uncovered and everything is drawn, or both
        // pictures would come from the same redraw.
        const Pixels shown = seen.Read();
        seen.Uncover();
        display->ReadEvents();
        world->OnDraw.RaiseEach();
        const Pixels drawn = seen.Read();
        const int different = DifferentPixels(shown, drawn);
        if (different == 0) return;
        std::filesystem::create_directories(InBuild("pictures"));
        Files::Write(InBuild("pictures/still-") + where + "-shown.png", WritePng(shown));
        Files::Write(InBuild("pictures/still-") + where + "-drawn.png", WritePng(drawn));
        // This failure doesn't end the test, so the later frames and screens are still compared.
        ADD_FAILURE() << where << ": " << different << " pixels are old";
    }
    void Visit(VekScreen_Type screen) {
        const std::string name = Enumeration::Name(screen);
        // A failed assertion leaves only this method. The loop in the test goes on with the next
        // screen.
        ASSERT_TRUE(ScreensManager::Instance().Open(screen)) << name;
        // The numbers add up: comparisons happen after 1, 3, 7, 15, 31 and 63 frames, which is
        // close together while things move and a little over one second in all.
        for (const int rest : {1, 2, 4, 8, 16, 32}) { // frames, from the opening animation until nothing moves
            for (int frame = 0; frame < rest; ++frame)
                world->Step(1.0 / 60);
            Compare(name + "-" + std::to_string(rest));
        }
        ScreensManager::Instance().OpenPreviousBundleScreen();
    }
};

// Only frames that differ are drawn. If a change were missed, players would see an old picture.
TEST_F(StillScreensTest, NoScreenShowsAnOldPicture) {
    EnterGymAs("veteran");
    using namespace Screens;
    for (const VekScreen_Type screen : std::initializer_list<VekScreen_Type>{
             Roster_Index, Recruit_Recruit, Fight_Campaign_Index, Shop_Bank, Manager_HighScore_Index, Social_Chat,
             Settings_Settings, Disciplines_DisciplinesCollectionScreen, FightPass_FightPassScreen})
        Visit(screen);
}

}
}
