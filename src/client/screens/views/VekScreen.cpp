#include "client/screens/views/VekScreen.h"

#include "base/core/Format.h"
#include "base/core/Log.h"
#include "base/core/Process.h"
#include "base/ui/ScrollView.h"
#include "base/ui/VekInput.h"
#include "client/screens/PopupBuilder.h"
#include "client/screens/ScreenHooks.h"
#include "client/screens/ScreensManager.h"
#include "client/screens/views/LoadingPopup.h"
#include "client/screens/views/VekBundleScreens.h"

namespace tolvex {

namespace {

struct ScreenIds {
    std::int32_t last = 0;
};

AudioSituation SituationOf(VekScreen_Type screen) {
    switch (screen) {
    case VekScreen_Type::Fight_Arena_Fight:
        return AudioSituation::Fight;
    case VekScreen_Type::Fight_Arena_Breakdown:
        return AudioSituation::FightMenu;
    case VekScreen_Type::Fight_Arena_Result:
        return AudioSituation::FightEnd;
    case VekScreen_Type::Fight_Arena_Versus:
        return AudioSituation::FightIntro;
    case VekScreen_Type::Main:
    case VekScreen_Type::Design_Inventory:
        return AudioSituation::Gym;
    default:
        return AudioSituation::MenuScreen;
    }
}

}

DESCRIBE(VekScreen) {
    d.Base<Component>()
        .OptionalField("uninitializedPlaceholder", &VekScreen::uninitializedPlaceholder)
        .Field("ActionsToTriggerChapterQuestBanner", &VekScreen::chapterActions)
        .Field("ChapterQuestBannerYOffset", &VekScreen::chapterBannerYOffset)
        .Handler("OnBack", &VekScreen::OnBack);
}

VekScreen::VekScreen() : id(++Process::Get<ScreenIds>().last) {}

void VekScreen::PrepareForInit() {
    if (uninitializedPlaceholder) uninitializedPlaceholder->SetActive(true);
}

void VekScreen::Init() {
    isInited = true;
    if (uninitializedPlaceholder) uninitializedPlaceholder->SetActive(false);
}

void VekScreen::Open() {
    try {
        OpenInOrder();
    } catch (const std::exception& error) {
        Log::ex(Format("Exception occurred when opening screen {0}", screenType), error);
    }
}

void VekScreen::OpenInOrder() {
    Object().SetActive(true);
    SetAudioSituation(SituationOf(screenType));
    Log::i(Format("Attempting to open screen: {0}", screenType));
    onBundleOpen(*this);
    isOpen = true;
    RefreshScreen();
    OnScreenOpened(*this);
    ui::VekInput::SetMultiTouchEnabled(MultiTouchEnabled());
    HandlePendingLink();
}

void VekScreen::ReturnTo() {
    if (isOpen) return;
    Object().SetActive(true);
    isOpen = true;
    OnScreenOpened(*this);
    RefreshScreen();
    ui::VekInput::SetMultiTouchEnabled(MultiTouchEnabled());
}

void VekScreen::CullShow() {
    Object().SetActive(true);
}

void VekScreen::CullHide() {
    Object().SetActive(false);
}

void VekScreen::Close() {
    Log::i(Format("Attempting to close screen: {0}", screenType), LogGroup::Ui);
    DoneHiding();
    isOpen = false;
    OnScreenClosed(*this);
    RenderFinished(*this);
    if (IsShowingLoading()) OnHideLoading(*this);
}

void VekScreen::DoneHiding() {
    Object().SetActive(false);
    onBundleDoneHiding(*this);
}

void VekScreen::OnBack() {
    ScreensManager::Instance().OpenPreviousBundleScreen(true);
}

void VekScreen::SetBundle(VekBundleScreens* bundle, ScreenDelegate open, ScreenDelegate doneHiding) {
    bundleScreens = bundle;
    onBundleOpen = std::move(open);
    onBundleDoneHiding = std::move(doneHiding);
}

const std::vector<Ref<ui::ScrollView>>& VekScreen::ScreenScrolls() {
    if (scrollsFound) return screenScrolls;
    scrollsFound = true;
    for (ui::ScrollView* scroll : Object().GetComponentsInChildren<ui::ScrollView>())
        screenScrolls.emplace_back(scroll);
    return screenScrolls;
}

void VekScreen::ToggleScrollLocks(bool locked) {
    for (const Ref<ui::ScrollView>& scroll : ScreenScrolls())
        if (scroll) scroll->SetEnabled(!locked);
    if (!locked) SlideDone();
}

void VekScreen::ShowScreenLoading(const std::string& buttonTextOverride, const ButtonAction& onButtonCallback) {
    if (!IsAlive()) return;
    if (!screenLoadingPopup) screenLoadingPopup = PopupBuilder::GetNewLoadingPopup(Object());
    if (!screenLoadingPopup) return;
    screenLoadingPopup->ShowLoadingAnimation(buttonTextOverride, onButtonCallback);
    OnShowLoading(*this);
}

void VekScreen::HideScreenLoading(float hideDelaySeconds) {
    if (hideDelaySeconds > 0 && Object().ActiveInHierarchy()) {
        StartRoutine(HideLoadingAfter(hideDelaySeconds));
        return;
    }
    if (screenLoadingPopup) screenLoadingPopup->Hide();
    OnHideLoading(*this);
}

Routine VekScreen::HideLoadingAfter(float seconds) {
    co_await Seconds(seconds);
    HideScreenLoading();
}

bool VekScreen::IsShowingLoading() const {
    return screenLoadingPopup && screenLoadingPopup->IsActive();
}

void VekScreen::Hidden() {
    UnsubscribeHubMessages();
}

void VekScreen::UnsubscribeHubMessages() {
    for (const MessageHub::Token token : subscriptionTokens)
        MessageHub::Instance().Unsubscribe(token);
    subscriptionTokens.clear();
}

void VekScreen::Destroyed() {
    UnsubscribeHubMessages();
    OnScreenDestroyed(*this);
}

}
