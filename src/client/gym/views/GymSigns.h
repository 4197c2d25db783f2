#pragma once

#include "base/ui/Area.h"
#include "client/gym/views/CollectIcon.h"
#include "client/gym/views/GymItem.h"

#include <map>

namespace tolvex {

class GymType;

// What hangs over an item. The first that applies counts.
enum class GymSignKind { FinishedUpgrade, Upgrade, FinishedTraining, Training, Prestige, NoWay, None };

// The signs over the gym that the hub shows: what there is to collect, who is busy for how long, how strong those are who
// stroll, and where nobody gets to. While the player furnishes it, only what is in use has one.
class GymSigns : public Component {
public:
    // Null while the gym is not in view.
    static GymSigns* Current();

    static GymSignKind KindOf(const GymBoughtItem& item);
    void Refresh();
    // A tap on the thing itself counts like one on its sign. False when there is nothing to collect.
    bool TryCollect(std::int64_t boughtId);
    // Also what is too little for a sign. Tells whether the server has paid.
    void CollectPrestige(std::int64_t boughtId, float secondsToWait, const Delegate<bool>& done = {});

    // Lie over the gym, too, where the screen has any; what follows somebody there leaves them in view.
    const Ref<ui::Area>& Cards() const { return cards; }

    void Started() override;
    void Shown() override;
    void Hidden() override;
    void Frame() override;

    DESCRIBED(GymSigns)

private:
    struct Sign {
        GymSignKind kind = GymSignKind::None;
        Ref<SceneObject> object;
        bool isCollecting = false;
    };

    void Clear();
    void ShowUpgradableItems();
    void HandleCash(std::int64_t before);
    void Show(const GymItem& item, Sign& sign, GymSignKind kind);
    void Hang(Sign& sign, SceneObject& object, const GymItem& over);
    static bool End(Sign& sign, std::int32_t collected);
    void ThrowPrestige(const SceneObject& from, std::int32_t collected);
    void HandleCollected(std::int64_t boughtId);
    void SwipePrestige();
    void RefreshStrength(GymType& gym);
    void RefreshStash(const GymType& gym);
    void CollectStash();

    Ref<SceneObject> purse; // where the player's prestige is counted
    Ref<ui::Area> cards;
    std::map<std::int64_t, Sign> signs;
    std::map<std::int64_t, Ref<SceneObject>> strengths; // by the fighter
    Sign stash;
    bool isSwiping = false;
};

}
