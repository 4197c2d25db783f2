#pragma once

#include "base/ui/Area.h"
#include "client/gym/views/CollectIcon.h"
#include "client/gym/views/GymItem.h"

#include <map>
#include <optional>

namespace tolvex {

class GymType;

// The sign over an item; the first matching one is shown.
enum class GymSignKind { FinishedUpgrade, Upgrade, FinishedTraining, Training, Prestige, None };

// Signs over the gym in the hub: rewards to collect, remaining times, and the stamina of walking fighters. While the
// player arranges the gym, only items in use have a sign.
class GymSigns : public Component {
public:
    // Null while the gym isn't visible.
    static GymSigns* Current();

    static GymSignKind KindOf(const GymBoughtItem& item);
    void Refresh();
    // Handles a tap on the item like one on its sign. False if there is nothing to collect.
    bool TryCollect(std::int64_t boughtId);
    // Also collects amounts too small for a sign. Reports whether the server has paid.
    void CollectPrestige(std::int64_t boughtId, float secondsToWait, const Delegate<bool>& done = {});

    // The hub's cards and its row of wallets, which may cover the gym. Widgets that follow a fighter don't cover them.
    const Ref<ui::Area>& Cards() const { return cards; }
    const Ref<SceneObject>& Purse() const { return purse; }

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
    void SwipePrestige(CollectIcon::Way way);
    void PlaceAll(const GymType& gym);
    void RefreshStrength(GymType& gym);
    void RefreshStash(const GymType& gym);
    void CollectStash();

    Ref<SceneObject> purse; // the player's prestige counter
    Ref<ui::Area> cards;
    float timeScale = 1;
    std::map<std::int64_t, Sign> signs;
    std::map<std::int64_t, Ref<SceneObject>> strengths; // by fighter ID
    Sign stash;
    std::optional<Vector2> swipe; // the pointer's position in the last frame, in pixels
};

}
