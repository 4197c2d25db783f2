/*
 * Polls the keyboard every frame and runs developer actions for key combinations. Frame calls
 * ProcceedKeysPressed, which first checks the right to use shortcuts, then the bug report keys,
 * then whether the player is typing or the developer panel is open, and only then goes through the
 * Chords table. That order decides which shortcuts work in which situation. AreAllowed also serves
 * other developer tools.
 */
#include "client/devtools/views/GameHotkeys.h"

#include "base/core/Log.h"
#include "base/ui/Pointers.h"
#include "base/ui/TextInput.h"
#include "base/ui/VekInput.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/devtools/ClientDataChecker.h"
#include "client/devtools/FullDiagnostics.h"
#include "client/devtools/actions/TestActionService.h"
#include "client/devtools/bugreports/ScreenRecorder.h"
#include "client/devtools/bugreports/views/FavroBugReport.h"
#include "client/devtools/views/DevToolsUI.h"
#include "client/foundation/Constant.h"
#include "client/foundation/DevTools.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/player/AdminTools.h"
#include "client/player/GameMoments.h"
#include "client/screens/ScreensManager.h"
#include "client/startup/LoadingManager.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(GameHotkeys, Component) {}

namespace {

// A chord fires in the frame in which the pressed key goes down while all the held keys are
// already down.
struct Chord {
    std::initializer_list<Key> held;
    Key pressed;
    const char* log; // empty for none
    void (*act)();
};

// Pausing and resuming have separate keys, so repeating one of them can't reverse it. Nothing
// happens if no test is current.
void PauseTest(bool pause) {
    TestAction* const test = Service::Get<ITestActionService>().CurrentTest();
    if (test && pause) test->Pause();
    if (test && !pause) test->Resume();
}

// A new shortcut needs only another row. The actions are plain function pointers, so a lambda here
// can't capture anything.
const std::initializer_list<Chord> Chords{
    {{Key::Control}, Key::X, "Splash ReloadGame", [] { LoadingManager::Instance().SplashReloadGame(); }},
    {{Key::Control, Key::Shift}, Key::A, "ReloadGame", [] { LoadingManager::Instance().ReloadGame(); }},
    {{Key::Control, Key::Shift},
     Key::Z,
     "ReloadGame With Dev tools",
     [] { LoadingManager::Instance().ReloadGameWithDevTools(); }},
    {{Key::Control},
     Key::D,
     "Current connection OnDisconnected callback trigger",
     [] { Service::Get<INetworkService>().Disconnect(); }},
    {{Key::Shift},
     Key::D,
     "Current connection OnConnected callback trigger",
     [] { Service::Get<INetworkService>().Connect(); }},
    {{Key::Alt, Key::Shift}, Key::R, "", [] { PauseTest(false); }},
    {{Key::Alt, Key::Shift}, Key::P, "", [] { PauseTest(true); }},
    {{Key::Control, Key::Shift}, Key::D, "", &FullDiagnostics::Start},
    {{Key::Control, Key::Shift},
     Key::Q,
     "",
     [] { Service::Get<IEngineResourceLoaderService>().CleanUpResources("Hotkeys", true); }},
};

// Only the selected object itself is examined; a text field among its parents or children doesn't
// count.
bool IsTyping() {
    const SceneObject* const selected = ui::Pointers::Get().SelectedObject();
    return selected && selected->GetComponent<ui::TextInput>();
}

}

// The settings may have just changed.
TAKE_PART(LoginBatchReceived, FeatureStage::Hub, [](const LoginBatchResponse&) {
    // This only starts a recording. Switching the setting off doesn't stop one that is already
    // running.
    if (DevTools::CurrentSettings().RecordFavroGif) ScreenRecorder::Instance().StartRecording();
});

bool GameHotkeys::AreAllowed() {
    // The same rule as in DeveloperInfoWidget::ShouldShow; the two should change together so that
    // the widget and the shortcuts reach the same people.
    return !Constant::Build().isProduction || AdminTools::AdminToolsAllowed(AdminTools::AdminToolsType::HiddenPanels);
}

void GameHotkeys::ProcceedKeysPressed() {
    using ui::VekInput;
    // Asked in every frame, so the shortcuts follow the account's rights after a new login.
    if (!AreAllowed()) return;
    // Works while typing, too.
    const bool isReporting =
        VekInput::GetKey(Key::Control) && VekInput::GetKey(Key::Alt) && VekInput::GetKey(Key::Space);
    // Tests which keys are held rather than which has just gone down, so the three can be pressed
    // in any order.
    if (isReporting) FavroBugReport::ShowFavroSendPanel();
    // Has to stay below the bug report check, which must work in a text field, and above the
    // table, or typing a capital letter could trigger a Shift shortcut.
    if (IsTyping() || DevToolsUI::IsDevToolsActive()) return;
    for (const Chord& chord : Chords) {
        if (!VekInput::GetKeyDown(chord.pressed) ||
            !std::ranges::all_of(chord.held, [](Key key) { return VekInput::GetKey(key); }))
            continue;
        // Logged before the action, because the action may reload the game or cut the connection,
        // and the log should show what led to it.
        if (*chord.log) Log::i(chord.log, LogGroup::GameManager);
        chord.act();
    }
    // Reacts when H is released, and Control must still be held at that moment.
    if (VekInput::GetKey(Key::Control) && VekInput::GetKeyUp(Key::H)) ScreensManager::Instance().ToggleUICameras();
}

void GameHotkeys::Started() {
    // Without this the shortcuts would end with the scene in which the object was created.
    Object().KeepAcrossScenes();
    ClientDataChecker::Initalise();
}

void GameHotkeys::Frame() {
    ProcceedKeysPressed();
}

}
