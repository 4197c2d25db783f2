/*
 * Takes a picture of the screen and popup templates and writes each as a PNG, in one folder per
 * view. A view sets the window size and the language, and the suite at the end runs the same test
 * body for each of them. The services, the shipped data, the language and a hidden display are set
 * up first, because the templates are made and translated on top of them. Then each template gets
 * a root of its own, is filled with samples, runs for a moment, is shot and is destroyed before
 * the next one begins.
 */
#include "base/core/Files.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "base/engine/Resources.h"
#include "base/engine/Template.h"
#include "base/engine/World.h"
#include "base/engine/backend/Display.h"
#include "base/engine/backend/PictureFiles.h"
#include "base/ui/Label.h"
#include "client/device/quality/GameQualitySettings.h"
#include "client/foundation/VekServiceRegistar.h"
#include "client/language/IGlobalizationService.h"
#include "client/link/StorageClient.h"
#include "support/Folders.h"
#include "support/TempFolder.h"

#include <algorithm>
#include <cstdlib>
#include <gtest/gtest.h>

namespace tolvex {
namespace {

struct View {
    // This is both the picture folder and the ending of the test's name, so it must be unique and,
    // for GoogleTest, made only of letters, digits and underscores.
    const char* name;
    int width, height;
    const char* language;
};

// Photographs screens and popups with their samples, for people who change what many of them share. It
// checks nothing and takes minutes, so it runs only on request; see docs/developer-tools.md.
struct ScreenPicturesTest : testing::TestWithParam<View> {
    TempFolder data;
    World world;

    static std::vector<std::string> Wanted() {
        // A plain, case-sensitive part of the path is enough: "Shop" keeps each path that contains
        // it. When the variable isn't set, nothing is filtered by it.
        const char* const word = std::getenv("HOLLOWGRIP_TEMPLATES");
        std::vector<std::string> found;
        for (const char* folder : {"GUI/Screens", "GUI/Popups"})
            for (const std::string& path : Resources::Get().PathsBelow(folder))
                if (Resources::Get().Find(path, Template::FileEndings) &&
                    path.find("GymStash") == std::string::npos && // needs a gym
                    (!word || path.find(word) != std::string::npos))
                    found.push_back(path);
        return found;
    }
};

TEST_P(ScreenPicturesTest, DISABLED_All) {
    const View& view = GetParam();
    Application::Get().dataFolder = data.Path();
    VekServiceRegistar::RegisterAndRunAllServices();
    StorageClient::LoadShippedData();
    Service::Get<IGlobalizationService>().ChangeLanguage(view.language);
    Display display({.width = view.width, .height = view.height, .hidden = true});
    GameQualitySettings::Load(QualitySettingLevels::HIGH)->Apply();
    auto* const ground = SceneObject::Make("Ground")->AddComponent<Camera>();
    ground->depth = -100;
    ground->background = *Color::FromText("3A4656");
    const std::string folder = InBuild("pictures/screens/") + view.name + "/";
    std::filesystem::create_directories(folder);
    // The name is a copy, because it is turned into a file name below, after the template has been
    // found by its path.
    for (std::string name : Wanted()) {
        SceneObject* const root = Template::Get("UI Root")->Make();
        Template::Get(name)->Make(root, Template::Sample::Fill);
        ui::Label::TranslateAll();
        world.Run(1.5);
        // "GUI/Popups/Reward" becomes "GUI-Popups-Reward" and is stored as "Popups-Reward.png".
        // With the slashes left in, the path would point into subfolders that were never created.
        std::ranges::replace(name, '/', '-');
        Files::Write(folder + name.substr(std::string("GUI-").size()) + ".png", WritePng(display.Shoot()));
        root->Destroy();
        world.Step(1.0 / 60);
        Resources::Get().UnloadUnused();
    }
}

INSTANTIATE_TEST_SUITE_P(Views, ScreenPicturesTest,
                         testing::Values(View{"narrow", 1024, 768, "en"}, View{"wide", 1920, 1080, "en"},
                                         View{"arabic", 1280, 720, "ar-EG"}, View{"german", 1280, 720, "de"}),
                         [](const auto& info) { return std::string(info.param.name); });

}
}
