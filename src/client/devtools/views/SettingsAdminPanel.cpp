/*
 * Provides the administrator's popup and the small panel that controls running test actions.
 * Refresh loads the current state into the fields, the handlers change it directly in the managers
 * that own it, and ShowStates reads it back for the labels. Handlers that lead elsewhere call Hide
 * first, which also offers a restart if the account override was switched. OnTestRunnerClicked
 * queues a prepared list of actions and shows TestActionsRunnerPanel, which follows the current
 * action every frame and can pause, resume or finish it.
 */
#include "client/devtools/views/SettingsAdminPanel.h"

#include "base/core/Process.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/engine/Template.h"
#include "base/ui/DropDownGrid.h"
#include "base/ui/Label.h"
#include "base/ui/TextInput.h"
#include "client/device/resources/IEngineResourceLoaderService.h"
#include "client/devtools/AccountAging.h"
#include "client/devtools/Screens.h"
#include "client/devtools/SystemTools.h"
#include "client/devtools/actions/TestActions.h"
#include "client/fights/FightManager.h"
#include "client/foundation/Service.h"
#include "client/link/Ask.h"
#include "client/partners/IAdvertisingService.h"
#include "client/player/AdminTools.h"
#include "client/screens/PopupSystem.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/shop/ShopBundlesHelper.h"
#include "client/shop/offers/SpecialOffersController.h"
#include "client/startup/AccountManager.h"
#include "client/startup/LoadingManager.h"
#include "client/widgets/PerformanceOverlay.h"
#include "shared/data/Storage.h"
#include "shared/messages/Chat.h"
#include "shared/messages/Operations.h"
#include "shared/rules/UserHelper.h"
#include "shared/tables/ArenaTypeGSI.h"
#include "texts/Popups.h"

#include <algorithm>
#include <charconv>

namespace tolvex {

using enum AdminTools::AdminToolsType;
using namespace ScriptLocalization;

// The right is checked here, before the popup opens; the handlers below don't ask again.
FILL_HOOK(ShowAdminPanel, [] {
    if (AdminTools::AdminToolsAllowed(HiddenPanels)) PopupSystem::Instance().ShowPopup<SettingsAdminPanel>();
});

DESCRIBE(SettingsAdminPanel, PopupPanel) {
    FIELDS(deviceIDOverrideEnabledLabel, statsEnabledLabel, advertisingIdentifier, devToolsEnabledLabel,
           deviceIDCustomID, testFightID, announcement, changeArenaDropdown, testsDropdown, aging);
    HANDLERS(OpenStore, OnCleanupResources, OpenAdsTester, OnOverrideDeviceIdEnabledClicked, OnCustomDeviceIdChanged,
             OnDevToolsButtonClicked, OnTestRunnerClicked, OnStatsButtonClicked, OnRunTestFight, OnAnnounce,
             ToggleOffersCooldownButton, OnDayLater, OnOpenFiles);
}
DESCRIBE(TestActionsRunnerPanel, Component) {
    FIELDS(lastTestName, togglePause, pauseTick, finish);
    HANDLERS(OnTogglePausePressed, OnFinishPressed, Hide);
}

namespace {

// Keeps the one runner panel of the process, so later tests reuse it.
struct Shared {
    Ref<SceneObject> panel;
};

// Delivers purchases that were paid but not delivered, then closes and reopens the shop.
void PreparePurchases(ITestActionService& runner) {
    // The pending purchases are listed now, while their actions run later from the queue. One that
    // appears in between isn't included.
    for (const Purchase& purchase : TAConfirmPendingPurchase::Pending())
        runner.AddAction(std::make_shared<TAConfirmPendingPurchase>(purchase));
    runner.AddAction(std::make_shared<TAStoreShutdown>()).AddAction(std::make_shared<TAPurchaseInitialize>());
}

void PreparePurchase(ITestActionService& runner) {
    constexpr std::int32_t smallCreditPack = 13;
    // The shop has to be initialised before it can sell anything, so this action goes first.
    runner.AddAction(std::make_shared<TAPurchaseInitialize>())
        .AddAction(std::make_shared<TABuyProduct>(smallCreditPack));
}

void PrepareSignIn(ITestActionService& runner) {
    // Read before the logout is queued, so that the login uses the same kind of account as the one
    // signed out.
    const LoginInfoKind kind = CredentialsManager::ActiveInfoKind();
    runner.AddAction(std::make_shared<TAAuthenticationLogout>(kind))
        .AddAction(std::make_shared<TAAuthenticationLogin>(kind));
}

// Multiplies each tap until the tester ends this step.
void PrepareTaps(ITestActionService& runner) {
    // The tester ends the first step with OnFinishPressed on the runner panel. The quit has to
    // stay last, because no action could run after it.
    runner.AddAction(std::make_shared<TASpamClick>(3))
        .AddAction(std::make_shared<TADelayAction>(1.5F))
        .AddAction(std::make_shared<TAPurchaseInitialize>())
        .AddAction(std::make_shared<TAApplicationQuit>());
}

// The name is both the text in the list and the ID by which OnTestRunnerClicked finds the entry,
// so each must be unique and not empty.
struct PreparedTest {
    std::string_view name;
    void (*prepare)(ITestActionService& runner);
};
constexpr PreparedTest preparedTests[] = {{"Open purchases", &PreparePurchases},
                                          {"A purchase", &PreparePurchase},
                                          {"Signing in", &PrepareSignIn},
                                          {"Hasty taps, then the end", &PrepareTaps}};

}

void SettingsAdminPanel::Refresh() {
    // Remembered so that Hide can tell whether the override was switched while the panel was open.
    initialOverrideStatus = AccountManager::IdOverrideEnabled();
    // Aging an account needs a right of its own, beyond the one that opens this panel.
    aging->SetActive(AdminTools::AdminToolsAllowed(Aging));
    // Set silently, so that filling the field doesn't count as an edit by the administrator.
    deviceIDCustomID->SetValueSilently(AccountManager::CustomSocialIDString());
    // The advertising service may be absent, in which case the field stays empty.
    const auto* const advertising = Service::TryGet<IAdvertisingService>();
    advertisingIdentifier->SetText(advertising ? advertising->IronSourceUserIdentifier() : "");
    ShowArenas();
    std::vector<ui::DropDownItemData> tests;
    for (const PreparedTest& test : preparedTests)
        tests.push_back({std::string(test.name), std::string(test.name)});
    // No handler is given, because the choice is read only when the run button is pressed.
    testsDropdown->Init(std::move(tests), {});
    ShowStates();
}

// The account changes at the next login.
void SettingsAdminPanel::Hide() {
    PopupPanel::Hide();
    // Compares with the state at opening, so switching the override on and off again asks for no
    // restart.
    if (AccountManager::IdOverrideEnabled() == initialOverrideStatus) return;
    // Updated before the message appears, so that hiding the panel again doesn't ask a second
    // time.
    initialOverrideStatus = AccountManager::IdOverrideEnabled();
    PopupSystem::Instance().ShowMessagePopup(Screens_Popup::needToRestart,
                                             {&LoadingManager::Instance(), &LoadingManager::SplashReloadGame});
}

void SettingsAdminPanel::ShowStates() {
    // Every label is read back from its owner after a change, so it shows the state in force
    // rather than the one requested.
    deviceIDOverrideEnabledLabel->SetText(AccountManager::IdOverrideEnabled() ? "Override Enabled"
                                                                              : "Override Disabled");
    statsEnabledLabel->SetText(PerformanceOverlay::IsShown() ? "Enabled" : "Disabled");
    devToolsEnabledLabel->SetText(std::string("DevTools are ") +
                                  (AccountManager::showDevTools() ? "enabled" : "disabled"));
}

void SettingsAdminPanel::ShowArenas() {
    // Key 0 is reserved for "no override", so it is put before the arenas of the table.
    std::vector<ui::DropDownItemData> arenas{{"0", "0 - Disable Override"}};
    // An arena with key 3 and the name "Harbor" gets the ID "3" and the text "3 - Harbor".
    for (const auto [key, row] : Storage::GetGrid<ArenaTypeGSI>()->Values())
        arenas.push_back({std::to_string(key), std::to_string(key) + " - " + row->Name()});
    changeArenaDropdown->Init(std::move(arenas), {this, &SettingsAdminPanel::HandleArena},
                              std::to_string(AdminTools::FightArenaOverride()));
}

void SettingsAdminPanel::HandleArena(const ui::DropDownItemData& arena, bool byPlayer) {
    // Selections made by the code itself, such as the initial one, must not write the override. An
    // ID that can't be read gives 0, which turns the override off.
    if (byPlayer) AdminTools::SetFightArenaOverride(arena.IdAs<std::uint8_t>().value_or(0));
}

void SettingsAdminPanel::OpenStore() {
    // Closed first, so that the shop doesn't open beneath this popup.
    Hide();
    ShopBundlesHelper::OpenShopBundleScreens();
}

void SettingsAdminPanel::OnCleanupResources() {
    Hide();
    Service::Get<IEngineResourceLoaderService>().CleanUpResources("AdminPanel", true);
    ScreensManager::Instance().OpenMainScreen();
}

void SettingsAdminPanel::OpenAdsTester() {
    PopupSystem::Instance().Show(Popups::AdsTesterPanel);
}

void SettingsAdminPanel::OnOverrideDeviceIdEnabledClicked() {
    // This changes only the stored choice. The account in use stays the same until the restart
    // that Hide offers.
    AccountManager::SetCustomSocialIDEnabled(!AccountManager::CustomSocialIDEnabled());
    ShowStates();
}

void SettingsAdminPanel::OnCustomDeviceIdChanged() {
    AccountManager::SetCustomSocialIDString(deviceIDCustomID->Value());
    ShowStates();
}

void SettingsAdminPanel::OnDevToolsButtonClicked() {
    AccountManager::SetShowDevTools(!AccountManager::showDevTools());
    ShowStates();
}

void SettingsAdminPanel::OnTestRunnerClicked() {
    const auto* const chosen = testsDropdown->GetSelectedValue();
    // Without a selection the search uses an empty name, which matches no entry, and the method
    // returns with the panel still open.
    const auto test = std::ranges::find(preparedTests, chosen ? chosen->id : "", &PreparedTest::name);
    if (test == std::end(preparedTests)) return;
    Hide();
    // Shown before the run starts, so that even the first action can be paused or finished.
    TestActionsRunnerPanel::ShowSharedPanel();
    auto& runner = Service::Get<ITestActionService>();
    // Preparing only fills the queue; nothing runs until StartRunning.
    test->prepare(runner);
    runner.StartRunning({});
}

void SettingsAdminPanel::OnStatsButtonClicked() {
    PerformanceOverlay::Show(!PerformanceOverlay::IsShown());
    ShowStates();
}

void SettingsAdminPanel::OnRunTestFight() {
    const std::string& text = testFightID->Value();
    std::int64_t id = 0;
    // The whole text must be a number that fits 64 bits: "1234" passes, while "", "12a" and " 12"
    // get the message. The second check is needed because from_chars accepts "12a" and merely
    // stops at the "a".
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), id);
    if (error != std::errc() || end != text.data() + text.size())
        return PopupSystem::Instance().ShowMessagePopup("A fight has a number");
    // Hidden only once the number is valid, so that a mistyped one can be corrected in place.
    Hide();
    FightManager::Instance().LoadReplay(id, FightCategory::QuickFightUnranked);
}

void SettingsAdminPanel::OnAnnounce() {
    const std::string text(Text::Trim(announcement->Value()));
    // A text of nothing but spaces is empty after trimming and isn't sent.
    if (text.empty()) return;
    // The field is cleared and the panel closed only when the answer arrives. Until then the text
    // stays, so it needn't be typed again if the sending fails.
    Ask(Operations::PublicChatSendOp, {.Message = text, .Channel = std::string(UserHelper::AnnouncementsChannel)},
        {.answered = {this, [this](const PublicChatSendResponse&) {
                          announcement->SetValue("");
                          Hide(); // notices wait until no popup is open
                      }}});
}

// The button is in the hub.
void SettingsAdminPanel::ToggleOffersCooldownButton() {
    // A reference, so flipping it changes the flag in SpecialOffersController itself.
    bool& isActive = SpecialOffersController::DebugOffersButtonActive();
    isActive = !isActive;
    Hide();
    ScreensManager::Instance().OpenMainScreen();
}

void SettingsAdminPanel::OnDayLater() {
    Hide();
    AccountAging::LetADayPass();
}

void SettingsAdminPanel::OnOpenFiles() {
    const std::filesystem::path& folder = Application::Get().dataFolder;
    // If the folder can't be opened, its path is shown so that it can be found by hand. It is
    // escaped because brackets in a path would be read as markup.
    if (!SystemTools::Open(folder)) PopupSystem::Instance().ShowMessagePopup(ui::Markup::Escape(folder.string()));
}

void TestActionsRunnerPanel::ShowSharedPanel() {
    // A reference to the shared entry, so the assignment below is remembered for the next call.
    Ref<SceneObject>& panel = Process::Get<Shared>().panel;
    // The template is fetched only if no panel exists yet. If it is missing, the test still runs,
    // just without controls.
    const auto made = panel ? nullptr : Template::Get("GUI/Widgets/TestsRunnerPanel");
    if (made) panel = made->Make(&ScreensManager::Instance().uiRoot());
    // Needed for a reused panel, which Hide deactivated but didn't destroy.
    if (panel) panel->SetActive(true);
}

void TestActionsRunnerPanel::Hide() {
    // Only the panel goes away; the current test carries on.
    Object().SetActive(false);
}

void TestActionsRunnerPanel::OnTogglePausePressed() {
    TestAction* const test = Service::Get<ITestActionService>().CurrentTest();
    if (!test) return;
    // Decides by the action's own state, so the button stays right even if the test was paused
    // with the keyboard shortcut.
    if (test->IsRunning())
        test->Pause();
    else
        test->Resume();
}

void TestActionsRunnerPanel::OnFinishPressed() {
    // Ends the current action, which is how an open-ended step such as the multiplied taps comes
    // to its close.
    if (TestAction* const test = Service::Get<ITestActionService>().CurrentTest()) test->FinishExecution();
}

void TestActionsRunnerPanel::Frame() {
    // Fetched anew every frame and not stored, because the current action changes as the run
    // proceeds and is null when there is none.
    const TestAction* const test = Service::Get<ITestActionService>().CurrentTest();
    lastTestName->SetText(test ? test->Name() : "No Tests are running");
    togglePause->SetActive(test);
    finish->SetActive(test);
    // The tick is visible while the action runs and disappears when it is paused.
    pauseTick->SetActive(test && test->IsRunning());
}

}
