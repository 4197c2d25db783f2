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

// An action that can be applied to a card.
class DisciplineSection : public Component {
public:
    // `stat` is the stat that the player has chosen; null for none.
    virtual void Show(const UserDiscipline& card, const DisciplineStat* stat) = 0;
    // The price, or the reward.
    virtual ItemIdCounts Price(const UserDiscipline& card) const = 0;
    // Whether the player has to choose a stat.
    virtual bool WantsStat() const { return false; }

    DESCRIBED(DisciplineSection)

protected:
    DisciplinesCollectionPopup& Popup() const;
    ItemIdCounts RerollPrice(const UserDiscipline& card) const;
    void ShowCost(const UserDiscipline& card);
    // Asks for a stat if there is none.
    bool HasChosenStat() const;

    Ref<MultiCurrencyDisplay> cost;
};

// Raises the card's level. The forge glows until the server has responded, and at least for a moment.
class UpgradeSection : public DisciplineSection {
public:
    void Show(const UserDiscipline& card, const DisciplineStat* stat) override;
    ItemIdCounts Price(const UserDiscipline& card) const override { return card.UpgradeCost(); }
    void Hidden() override;
    void OnUpgradeClicked();

    DESCRIBED(UpgradeSection)

private:
    Routine Forge(std::int64_t cardId);

    std::int32_t shownLevel = 0;
    Ref<ui::Label> description;
    Ref<ui::Label> nextEffect;
    Ref<ui::Label> fullyUpgraded;
    Ref<AdvancedButton> upgrade;
    Ref<ui::TweenAlpha> forge;
    std::optional<bool> answer;
};

// Replaces a stat. The player chooses the replacement afterwards.
class RerollSection : public DisciplineSection {
public:
    void Show(const UserDiscipline& card, const DisciplineStat* stat) override;
    ItemIdCounts Price(const UserDiscipline& card) const override { return RerollPrice(card); }
    bool WantsStat() const override { return true; }
    void OnRerollClicked();

    DESCRIBED(RerollSection)

private:
    Ref<ui::Label> chosenStat;
};

// Chooses one of the new stats, or keeps the old one.
class RerollKeepSection : public DisciplineSection {
public:
    void Show(const UserDiscipline& card, const DisciplineStat* stat) override;
    // This reroll is paid; the price is for the next one.
    ItemIdCounts Price(const UserDiscipline& card) const override { return RerollPrice(card); }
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

// Raises one stat.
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
    Ref<SceneObject> arrow;
    Ref<ui::Label> after;
    Ref<ui::Button> boost;
};

// Exchanges a card for points.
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
