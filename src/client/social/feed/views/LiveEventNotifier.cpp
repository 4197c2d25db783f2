/*
 * Shows feed entries one after another in a sliding notice. FeedDisplay asks for the LENS overlay
 * when an entry arrives or the screen changes; once it gets its turn, it takes the permitted
 * entries from FeedManager and hands them to a LiveEventNotifier. Frame moves the notice through
 * its queue by the clock. Retract gives the overlay back when the queue is empty, while the object
 * lives on for a while and can be reused.
 */
#include "client/social/feed/views/LiveEventNotifier.h"

#include "base/engine/Template.h"
#include "base/ui/Label.h"
#include "base/ui/Sprite.h"
#include "base/ui/Tween.h"
#include "client/player/GameMoments.h"
#include "client/screens/OverlayHandler.h"
#include "client/screens/ScreensManager.h"

namespace tolvex {

DESCRIBE(LiveEventNotifier, Component) {
    FIELDS(banner, messageText, messageIcon, slide, blink);
    HANDLERS(SkipOne, ActionClicked);
}

namespace {

constexpr double TimeToLeave = 5; // more messages may arrive meanwhile

const char* PictureOf(LENSIconType type) {
    switch (type) {
    case LENSIconType::TeamVsTeam:
        return "GlovePair";
    case LENSIconType::WeeklyTournament:
        return "Cup";
    case LENSIconType::FightClub:
        return "Reward_TournamentTicket";
    case LENSIconType::GrandChampion:
        return "Belt_1";
    case LENSIconType::Training:
        return "Barbell";
    // Generic, and values without a picture of their own.
    default:
        return "LoudHailer";
    }
}

double Now() {
    return World::Current().GetTime().RealNow();
}

// Shows the server's notices on the screens that permit them.
class FeedDisplay : public Trackable {
public:
    FeedDisplay() {
        ScreensManager::Instance().currentScreenChanged += {this, [this](VekScreen_Type) { Queue(); }};
    }
    // Removes the notices of the previous player.
    void Follow() {
        if (lens) {
            lens->Object().Destroy();
            OverlayHandler::OverlayFinished(OverlayType::LENS);
        }
        // FeedDisplay belongs to the process and FeedManager to the session, so each new session
        // needs its own subscription.
        FeedManager::Instance().OnEntryAdded += {this, &FeedDisplay::Queue};
    }

private:
    void Queue() {
        if (FeedManager::Instance().HasSomethingToShow())
            OverlayHandler::QueueOverlay(OverlayType::LENS, {this, &FeedDisplay::DisplayBacklog},
                                         {this, &FeedDisplay::PauseLENS}, {this, &FeedDisplay::ResumeLENS},
                                         {this, [this](bool isPaused) {
                                              if (!isPaused && IsTelling()) DisplayBacklog();
                                          }});
    }
    bool IsTelling() const { return lens && lens->IsTelling(); }
    void DisplayBacklog() {
        const auto entries = FeedManager::Instance().TakeWhatMayBeShown();
        // While a message is still on show, the overlay must stay taken; Retract gives it back
        // later.
        if (entries.empty() && !IsTelling()) return OverlayHandler::OverlayFinished(OverlayType::LENS);
        if (!lens)
            lens = TemplateOf<LiveEventNotifier>("GUI/LiveEventNotifier").Make(&ScreensManager::Instance().uiRoot());
        for (const FeedEntryPointer& entry : entries)
            lens->AddToQueue(entry);
    }
    void PauseLENS() {
        if (lens) lens->HideAndPause();
    }
    void ResumeLENS() {
        if (lens) lens->ShowAndResume();
        DisplayBacklog(); // more may have arrived meanwhile
    }

    Ref<LiveEventNotifier> lens; // destroys itself after the last message
};

struct FollowedFeed {
    FollowedFeed() { Process::Get<FeedDisplay>().Follow(); }
};

}

TAKE_PART(LoginBatchReceived, FeatureStage::Social, [](const LoginBatchResponse&) { Session::Get<FollowedFeed>(); });

void LiveEventNotifier::AddToQueue(const FeedEntryPointer& entry) {
    queue.push_back(entry);
    // Applies to messages that start from now on. Durations of 8, 3 and 4 seconds, added together
    // to an idle notice, give 8, 4 and 4, because the first message has already fixed its
    // showsUntil.
    duration = entry->DisplayDuration;
    if (!shown) Next();
}

void LiveEventNotifier::HideAndPause() {
    isPaused = true;
    banner->SetActive(false);
}

void LiveEventNotifier::ShowAndResume() {
    isPaused = false;
    banner->SetActive(true);
}

void LiveEventNotifier::Frame() {
    if (goneAt && Now() >= *goneAt) return Object().Destroy();
    // The clock runs on during a pause, so a message whose time has passed gives way on the first
    // frame after it.
    if (!isPaused && shown && Now() >= showsUntil) Next();
}

// Messages that this screen doesn't permit wait for another screen.
void LiveEventNotifier::Next() {
    // The front entry decides for the whole queue. AddToBackLog raises no event, so the entries
    // wait for the next screen change or new entry.
    if (!queue.empty() && !FeedManager::FeedMessageAllowed(*queue.front()))
        FeedManager::Instance().AddToBackLog(std::exchange(queue, {}));
    if (queue.empty()) return Retract();
    shown = queue.front();
    queue.erase(queue.begin());
    Show(*shown);
}

void LiveEventNotifier::Show(const FeedEntryData& entry) {
    isClicked = false;
    goneAt.reset();
    showsUntil = Now() + duration;
    messageText->SetText(entry.GetMessage());
    messageIcon->SetSpriteName(PictureOf(entry.GetIconType()));
    blink->SetAndApply(0);
    blink->PlayForward();
    slide->PlayForward();
}

void LiveEventNotifier::Retract() {
    // A repeated call must not postpone the end. A new notice whose first entry was refused has no
    // goneAt yet and goes on, so that it is removed too.
    if (!shown && goneAt) return;
    shown = nullptr;
    slide->PlayReverse();
    goneAt = Now() + TimeToLeave;
    OverlayHandler::OverlayFinished(OverlayType::LENS);
}

// Only the first click on a notice counts.
void LiveEventNotifier::ActionClicked() {
    if (!shown || std::exchange(isClicked, true)) return;
    shown->ClickCallback();
}

}
