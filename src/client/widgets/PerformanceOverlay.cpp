/*
 * Creates and removes a developer overlay, and refreshes its text about twice a second. The
 * current overlay is held in per-process state, which Show and IsShown share. Frame counts frames
 * until the interval has passed, then turns the count into a rate and starts again.
 */
#include "client/widgets/PerformanceOverlay.h"

#include "base/core/Format.h"
#include "base/core/Process.h"
#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "client/foundation/DevTools.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/screens/ScreensManager.h"

#include <fstream>
#include <unistd.h>

namespace tolvex {

DESCRIBE(PerformanceOverlay, Component) {
    FIELDS(figures);
}

namespace {

constexpr double SecondsBetweenFigures = 0.5;

struct Current {
    Ref<SceneObject> overlay;
};

// The second number in statm is the resident size in pages: 51200 pages of 4096 bytes give 200 MB.
// If the file can't be read, the result is 0.
long Megabytes() {
    long all = 0;
    long resident = 0;
    std::ifstream("/proc/self/statm") >> all >> resident;
    return resident * sysconf(_SC_PAGESIZE) / (1024 * 1024);
}

}

void PerformanceOverlay::Show(bool shown) {
    Ref<SceneObject>& overlay = Process::Get<Current>().overlay;
    if (shown == static_cast<bool>(overlay)) return;
    if (!shown) return overlay->Destroy();
    if (const auto made = Template::Get("GUI/PerformanceOverlay"))
        overlay = made->Make(&ScreensManager::Instance().uiRoot());
}

bool PerformanceOverlay::IsShown() {
    return static_cast<bool>(Process::Get<Current>().overlay);
}

void PerformanceOverlay::Frame() {
    ++frames;
    const double now = World::Current().GetTime().RealNow();
    if (now - since < SecondsBetweenFigures) return;
    // Divides by the time that really passed, not the nominal interval: 20 frames in 0.5 seconds
    // are 40 fps, shown in green.
    const double rate = frames / (now - since);
    const auto* const network =
        DevTools::CurrentSettings().serverLagPanel ? Service::TryGet<INetworkService>() : nullptr;
    figures->SetText(Format("{0:n0} fps  {1:n0} MB", rate, Megabytes()) +
                     (network ? Format("  {0:n0} ms", network->AverageOperationMilliseconds()) : ""));
    figures->SetColor(rate < 10   ? Color{1, 0, 0, 1}
                      : rate < 30 ? Color{1, 0.92156863F, 0.015686275F, 1}
                                  : Color{0, 1, 0, 1});
    frames = 0;
    since = now;
}

}
