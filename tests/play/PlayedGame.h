#pragma once

#include "base/core/CustomDate.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/engine/Input.h"
#include "base/engine/Preferences.h"
#include "base/engine/SceneLoader.h"
#include "base/engine/backend/Display.h"
#include "base/engine/backend/PictureFiles.h"
#include "base/ui/Label.h"
#include "base/ui/Pointers.h"
#include "base/ui/UICamera.h"
#include "client/devtools/views/Driver.h"
#include "client/player/UserController.h"
#include "client/player/UserEconomy.h"
#include "client/player/UserQuests.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "client/social/feed/views/LiveEventNotifier.h"
#include "client/startup/CredentialStorage.h"
#include "client/startup/CredentialsManager.h"
#include "client/startup/LoadingManager.h"
#include "client/startup/views/Splash.h"
#include "shared/data/Storage.h"
#include "support/Folders.h"
#include "support/ServerTest.h"

namespace tolvex {

// The whole game as a player has it: a window, a mouse, and a server in which a test can cause errors.
struct PlayedGame : ServerTest {
    std::optional<Display> display;
    Window::Options window{.width = 1280, .height = 720, .hidden = true};

    PlayedGame() { standsStillForAnswers = true; }
    ~PlayedGame() override { display.reset(); }
    // Saves a picture of the window if the test failed.
    void TearDown() override {
        if (HasFailure() && display)
            Photograph(std::string("failed-") + testing::UnitTest::GetInstance()->current_test_info()->name());
    }

    void Start() {
        display.reset();
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        Log::Subscribe(LogCategory::Error,
                       {this, [](const LogEntry& entry) { std::cerr << entry.ToString() << '\n'; }});
        SpecialOffersController::SetOffersWanted(false); // an offer would cover the buttons
        display.emplace(window);
        SceneLoader::Load("Start");
    }
    // Starts with the agreement accepted.
    void StartAgreed() {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        Preferences::Get().SetInt("UserAgreement", 1);
        Preferences::Get().SetInt("UserAge", 30);
        CredentialsManager::SetShouldForceLogin(false);
        Start();
    }

    // "veteran" and "captain" have a career; all other logins start anew.
    void EnterGymAs(const std::string& login) {
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        CredentialStorage::Write("DeviceId", login);
        StartAgreed();
        ASSERT_TRUE(StepUntil([&] { return IsInGym(); }, 120));
    }

    // It ends when the server gets other levers, but the game tries again only after the announced end.
    void BeginMaintenance(int seconds) const {
        const DateTime end = CustomDate::ServerNow() + TimeSpan::FromSeconds(seconds);
        Pull(R"({"maintenanceMessage": "Back soon", "maintenance": ")" + Format("{0:MM/dd/yyyy HH:mm:ss}", end) +
             "\"}");
    }

    // Restarts the server with another price, and waits until the game knows it.
    void UpdateServer() {
        const auto before = Storage::Implementation();
        server.Kill();
        Files::Write(server.Folder() / "settings.json", R"({"values": {"BankItems": {"1": {"Price": "1001_60"}}}})");
        server.Start();
        ASSERT_TRUE(StepUntil([&] { return Storage::Implementation() != before; }));
        world->Run(1);
    }

    bool IsShown(const std::string& name) const { return Driver::Find(name) != nullptr; }
    bool Reads(const std::string& text) const {
        for (const ui::Label* label : world->FindComponents<ui::Label>())
            if (label->Text().find(text) != std::string::npos) return true;
        return false;
    }
    // Friends and notices send such links at any moment.
    void FollowLink(const std::string& link, VekScreen_Type screen) {
        Application::Get().OnLink(link);
        ASSERT_TRUE(StepUntil([&] { return ScreensManager::Instance().CurrentScreenTypeIs(screen); }));
        world->Run(0.5);
    }
    bool IsInGym() const {
        return LoadingManager::Instance().DoneFullLoading() && !Splash::visible() &&
               ScreensManager::Instance().CurrentScreenTypeIs(Screens::Main);
    }

    // Without the rewards of special quests, which are paid automatically when such a quest is complete.
    static std::int32_t Owned(std::int16_t item) {
        std::int32_t count = UserController::UserEconomy().GetCurrencyItem(item).Count;
        for (const UserQuestPointer& quest : UserController::UserQuests().SpecialQuests())
            for (const ItemIdCount& reward : quest->IsRewarded() ? quest->Rewards() : ItemIdCounts())
                if (reward.ItemId == item) count -= reward.Count;
        return count;
    }
    static std::int32_t Owned(CurrencyType currency) { return Owned(static_cast<std::int16_t>(currency)); }

    // Nothing below a loading wheel can be pressed.
    void WaitUntilLoaded() {
        EXPECT_TRUE(StepUntil([] { return !PopupSystem::Instance().IsBlockingPopupActive(); }));
    }
    void Click(const std::string& name) {
        WaitUntilLoaded();
        ASSERT_TRUE(Driver::Find(name)) << "there is no " << name << " to press";
        // Waits until the object has stopped moving and nothing covers it.
        Vector2 before;
        StepUntil(
            [&] {
                const SceneObject* object = Driver::Find(name);
                if (!object) return true;
                const Vector2 place = Driver::PlaceOf(*object);
                const bool rests = (place - std::exchange(before, place)).Length() < 1;
                const SceneObject* top = rests ? ui::Pointers::Get().ObjectAt(place) : nullptr;
                while (top && top != object) {
                    if (top->GetComponent<LiveEventNotifier>()) return CloseNotice(*top);
                    top = top->Parent();
                }
                return top != nullptr;
            },
            3);
        SceneObject* object = Driver::Find(name);
        ASSERT_TRUE(object) << name << " disappeared before it could be pressed";
        Click(*object);
    }
    // Advance brings many notices at once. They cover the top of the screen, until the player closes them.
    bool CloseNotice(const SceneObject& notice) {
        Click(*notice.FindDeepChild("skip"));
        return false;
    }
    void Click(const SceneObject& object) {
        ASSERT_TRUE(object.GetComponent<ui::Area>());
        ClickAt(Driver::PlaceOf(object));
    }
    void ClickAt(Vector2 pixel) {
        Input& input = Process::Get<Input>();
        input.MoveMouse(pixel);
        world->Step(1.0 / 60);
        input.Press(MouseButton::Left);
        world->Step(1.0 / 60);
        input.Release(MouseButton::Left);
        world->Step(1.0 / 60);
    }
    void ClickWithin(const std::string& whole, const std::string& part) {
        WaitUntilLoaded();
        for (const ui::Area* area : world->FindComponents<ui::Area>())
            for (const SceneObject* above = &area->Object(); above; above = above->Parent())
                if (area->Object().Name() == part && above->Name() == whole) return Click(area->Object());
        FAIL() << "there is no " << part << " in " << whole;
    }
    void Press(Key key) {
        Process::Get<Input>().Press(key);
        world->Step(1.0 / 60);
        Process::Get<Input>().Release(key);
        world->Step(1.0 / 60);
    }

    // Saves a picture for people to check.
    void Photograph(const std::string& name) {
        for (int frame = 0; frame < 40; ++frame)
            world->Step(1.0 / 60);
        const Pixels pixels = display->Shoot();
        EXPECT_EQ(pixels.width, window.width);
        std::filesystem::create_directories(InBuild("pictures"));
        Files::Write(InBuild("pictures/") + name + ".png", WritePng(pixels, PngEffort::Fast));
    }
};

}
