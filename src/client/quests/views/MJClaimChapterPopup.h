#pragma once

#include "client/player/UserQuest.h"
#include "client/screens/views/PopupPanel.h"

namespace tolvex {

class BundleContentDisplay;
class Texture;
namespace ui {
class Label;
class Picture;
}

// A chapter and what the player has received for it.
struct FinishedChapter {
    UserQuestPointer chapter;
    std::vector<std::int32_t> clothes;
    ItemIdCounts items;
};

// The end of a chapter: shows its narrator and the rewards one by one.
class MJClaimChapterPopup : public PopupOf<FinishedChapter> {
public:
    using PopupOf::Show;
    void Refresh() override;
    void Show() override;
    void OnProceed() { Hide(); }
    void OnBlockerTapped();

    DESCRIBED(MJClaimChapterPopup)

private:
    Ref<ui::Picture> characterPortrait;
    Ref<ui::Label> chapterDone;
    Ref<ui::Label> chapterTitle;
    Ref<BundleContentDisplay> rewardsDisplay;
    float delayBeforeCurrenciesShowUp = 0.5F;
};

}
