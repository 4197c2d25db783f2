/*
 * Declares a popup for picking a rewarded video, requesting it and finishing the request with or
 * without a reward, next to a list of advertising log entries that can be cleared.
 */
#pragma once

#include "client/screens/views/PopupPanel.h"
#include "shared/enums/VideoAd.h"

namespace tolvex {

struct LogEntry;
namespace ui {
// Forward declarations are enough here, because these types appear only inside Ref or as
// references. Code that calls their members needs the full headers.
class DropDownGrid;
class Label;
class Toggle;
struct DropDownItemData;
}

// Shows any rewarded video immediately, together with the log messages about advertising.
class AdsTesterPanel : public PopupPanel {
public:
    void Refresh() override;

    void RequestAgain();
    void LaunchTestSuite();
    void ValidateIntegration();
    void ClearLog();

    void Shown() override;
    void Hidden() override;

    DESCRIBED(AdsTesterPanel)

private:
    void HandleChoice(const ui::DropDownItemData& value, bool byPlayer);
    void Request(VideoAd ad);
    void Finish(VideoAd ad, bool isRewarded);
    bool HasAndLogRemainingAdsToday(VideoAd ad) const;
    bool IsReady();
    void LogTolvexConsoleTestAd(const LogEntry& entry);

    Ref<ui::DropDownGrid> testAdsDropDown;
    Ref<ui::Label> statusLabel;
    Ref<ui::Toggle> autoShowRewardCheckbox;
};

}
