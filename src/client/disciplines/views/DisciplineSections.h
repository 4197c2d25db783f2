#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/TweenAlpha.h"
#include "client/player/UserDiscipline.h"
#include "client/widgets/AdvancedButton.h"
#include "client/widgets/MultiCurrencyDisplay.h"

namespace tolvex {

class DisciplinesCollectionPopup;

// One thing that can be done to a card.
class DisciplineSection : public Component {
public:
    // The card, and a stat of it that the player has chosen; null when he has not.
    virtual void Show(const UserDiscipline& card, const DisciplineStat* stat) = 0;
    // What the player pays for it, or gets.
    virtual ItemIdCounts Price(const UserDiscipline& card) const = 0;
    // Whether one chooses a stat for it.
    virtual bool WantsStat() const { return false; }

    DESCRIBED(DisciplineSection)

protected:
    DisciplinesCollectionPopup& Popup() const;
    void ShowCost(const UserDiscipline& card);

    Ref<MultiCurrencyDisplay> cost;
};

// A level more. The forge glows until the server has answered, and at least for a moment.
class UpgradeSection : public DisciplineSection {
public:
    void Show(const UserDiscipline& card, const DisciplineStat* stat) override;
    ItemIdCounts Price(const UserDiscipline& card) const override { return card.UpgradeCost(); }
    void Hidden() override;
    void OnUpgradeClicked();

    DESCRIBED(UpgradeSection)

private:
    Routine Forge(std::int64_t cardId);

    Ref<ui::Label> description;
    Ref<ui::Label> nextEffect;
    Ref<ui::Label> fullyUpgraded;
    Ref<AdvancedButton> upgrade;
    Ref<ui::TweenAlpha> forge;
    std::optional<bool> answer;
};

// Another stat in place of one. What he may have instead he sees afterwards.
class RerollSection : public DisciplineSection {
public:
    void Show(const UserDiscipline& card, const DisciplineStat* stat) override;
    ItemIdCounts Price(const UserDiscipline& card) const override;
    bool WantsStat() const override { return true; }
    void OnRerollClicked();

    DESCRIBED(RerollSection)

private:
    Ref<ui::Label> chosenStat;
    Ref<ui::Button> reroll;
};

// One of the new stats, or the old one after all.
class RerollKeepSection : public DisciplineSection {
public:
    void Show(const UserDiscipline& card, const DisciplineStat* stat) override;
    ItemIdCounts Price(const UserDiscipline&) const override { return {}; } // is paid
    void OnKeepNew();
    void OnKeepOld();
    void Started() override;

    DESCRIBED(RerollKeepSection)

private:
    void Choose(std::int64_t offerId); // 0: none yet
    void Keep(std::int64_t keepId, std::int64_t discardId);
    void HandleKeepFailed();
    void HandleGladiatorKept(bool worked);

    Ref<ui::Label> oldStat;
    Ref<ui::ListView> newStats;
    Ref<ui::Tween> pulse;
    Ref<ui::Button> useNew;
    Ref<ui::Label> useNewText;
};

// More of one stat.
class BoostSection : public DisciplineSection {
public:
    void Show(const UserDiscipline& card, const DisciplineStat* stat) override;
    ItemIdCounts Price(const UserDiscipline& card) const override;
    bool WantsStat() const override { return true; }
    void OnBoostClicked();

    DESCRIBED(BoostSection)

private:
    Ref<ui::Label> chosenStat;
    Ref<SceneObject> gain;
    Ref<ui::Label> before;
    Ref<ui::Label> after;
    Ref<ui::Button> boost;
};

// Points for a card that he gives up.
class RecycleSection : public DisciplineSection {
public:
    void Show(const UserDiscipline& card, const DisciplineStat* stat) override;
    ItemIdCounts Price(const UserDiscipline& card) const override { return card.RecycleReward(); }
    void OnRecycleClicked();
    void OnUnlock();

    DESCRIBED(RecycleSection)

private:
    void Recycle();

    Ref<ui::Label> perkChances;
    Ref<SceneObject> lockedSection;
    Ref<ui::Button> recycle;
};

}
