/*
 * Fills a set of labels on the splash screen with facts about the build, the server and the user.
 * The hook creates the widget only if ShouldShow permits it. Started writes the build facts once,
 * while Frame polls whatever can change during the session: server, address, storage version and
 * user. The helper functions turn the build manifest into coloured label markup.
 */
#include "client/devtools/views/DeveloperInfoWidget.h"

#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "client/foundation/BuildManifest.h"
#include "client/foundation/Constant.h"
#include "client/foundation/Service.h"
#include "client/link/INetworkService.h"
#include "client/link/StorageClient.h"
#include "client/player/AdminTools.h"
#include "client/player/UserController.h"
#include "client/player/UserInfo.h"
#include "client/startup/DeveloperHooks.h"
#include "client/startup/LoadingManager.h"

#include <charconv>

namespace tolvex {

FILL_HOOK(ShowDeveloperInfo, [](SceneObject& splash) {
    if (!DeveloperInfoWidget::ShouldShow()) return;
    if (const auto widget = Template::Get("GUI/Widgets/DeveloperInfoWidget")) widget->Make(&splash);
});

DESCRIBE(DeveloperInfoWidget, Component) {
    FIELDS(bulidInfoValue, branchValue, commitValue, buildStorageValue, currentServerValue, currentServerIpValue,
           currentUserValue);
}

namespace {

constexpr const char* greyTextColor = "84ACBC";
constexpr const char* yellowTextColor = "E5C89E";

// Wraps the text in the label's colour tags: with "84ACBC" and "local" the result is
// "[84ACBC]local[-]".
std::string Colored(const char* color, const std::string& text) {
    return Format("[{0}]{1}[-]", color, text);
}

// Local builds give their time in seconds.
std::string TimeOf(const BuildManifest& build) {
    std::int64_t seconds = 0;
    const char* const end = build.buildTime.data() + build.buildTime.size();
    // Only a text that is a positive number to its last character counts as seconds. "1700000000"
    // is formatted as a date, while "2024-05-01" stops the parser at the first dash and is shown
    // as it is. An empty text or a number too large for 64 bits leaves seconds at 0 and is also
    // shown unchanged.
    const bool isCount = std::from_chars(build.buildTime.data(), end, seconds).ptr == end && seconds > 0;
    return isCount ? Format("{0:yyyy-MM-dd HH:mm}", DateTime::FromUnixSeconds(seconds)) : build.buildTime;
}

std::string BuildLine(const BuildManifest& build) {
    std::string line = Colored(yellowTextColor, Constant::Build().isProduction ? "Production" : "Development") + " " +
                       TimeOf(build) + " " + Colored(greyTextColor, "(" + Enumeration::Name(build.buildLocation) + ")");
    // The build number goes on a second line, and only for cloud builds.
    if (build.buildLocation == BuildLocation::Cloud) line += Format("\nBuild #{0}", build.buildNumber);
    return line;
}

// Many branches share the part before the last slash.
std::string BranchLine(const std::string& branch) {
    // For "feature/ui/shop" the last slash is at 10, so "feature/ui/" turns grey and "shop" keeps
    // the normal colour. A name without a slash isn't coloured.
    const std::size_t last = branch.rfind('/');
    if (last == std::string::npos) return branch;
    return Colored(greyTextColor, branch.substr(0, last + 1)) + branch.substr(last + 1);
}

}

bool DeveloperInfoWidget::ShouldShow() {
    // Development builds show the widget to everybody, production builds only to accounts with the
    // HiddenPanels right.
    return !Constant::Build().isProduction || AdminTools::AdminToolsAllowed(AdminTools::AdminToolsType::HiddenPanels);
}

void DeveloperInfoWidget::Started() {
    const BuildManifest& build = BuildManifest::Current();
    bulidInfoValue->SetText(BuildLine(build));
    branchValue->SetText(BranchLine(build.branch));
    commitValue->SetText(build.commit);
}

void DeveloperInfoWidget::GameServerConnected() {
    // The network service may not be registered yet, hence TryGet and the dashes as a placeholder.
    const auto* const network = Service::TryGet<INetworkService>();
    currentServerIpValue->SetText(network ? network->GetActiveUri() : "---");
    buildStorageValue->SetText(std::to_string(StorageClient::Version()));
}

void DeveloperInfoWidget::Frame() {
    // Runs every frame in spite of its name, so the address and the version follow a change of
    // server without an event.
    GameServerConnected();
    const std::string& server = LoadingManager::Instance().CurrentServer();
    // The label is rewritten only when the name changes. As oldServerText starts as "-", even an
    // empty name differs on the first frame and puts "Unknown" on the label.
    if (server != oldServerText) {
        oldServerText = server;
        currentServerValue->SetText(server.empty() ? "Unknown" : server);
    }
    const UserInfo* const user = UserController::User();
    currentUserValue->SetText(user ? Format("W:{0} U:{1}", user->CurrentWorld, user->Id) : "W: ----- U: -----");
}

}
