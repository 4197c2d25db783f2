/*
 * Keeps the window's and system's state in one shared object. Setters store the new value before
 * they raise an event, so subscribers that ask the object see the new state, and repeated values
 * raise nothing.
 */
#include "base/engine/Application.h"

#include "base/core/Process.h"
#include "base/core/ThisMachine.h"

namespace tolvex {

Application& Application::Get() {
    auto& application = Process::Get<Application>();
    // An empty model means that the machine hasn't been asked yet.
    if (application.deviceModel.empty()) {
        application.systemText = ThisMachine::System();
        application.deviceModel = ThisMachine::Model();
    }
    return application;
}

void Application::SetFocused(bool value) {
    if (focused == value) return;
    focused = value;
    OnFocus.RaiseEach(value);
}

void Application::SetPaused(bool value) {
    if (paused == value) return;
    paused = value;
    OnPause.RaiseEach(value);
}

void Application::SetScreen(Vector2 size, Rect safe) {
    if (screenSize == size && safeArea == safe) return;
    screenSize = size;
    safeArea = safe;
    OnScreenChanged.RaiseEach();
}

bool Application::OpenUrl(const std::string& url) {
    lastOpenedUrl = url;
    // Without a system function, the link is only stored and counts as opened.
    return !openUrl || openUrl(url);
}

void Application::SetClipboard(const std::string& text) {
    clipboard = text;
    clipboardChanged(text);
}

}
