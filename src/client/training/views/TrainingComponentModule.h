#pragma once

#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "base/ui/Picture.h"
#include "base/ui/ProgressBar.h"
#include "base/ui/Sprite.h"
#include "client/training/TrainingOffers.h"

namespace tolvex {

// A machine or a trainer in a selection.
struct TrainingChoice {
    static constexpr const char* TooWeak = "Up";

    std::int16_t Id = 0;
    bool isTrainer = false;
    std::string obstacle = {}; // icon: not owned, in storage, in use or not good enough
};

// A machine or a trainer in a plan: how much it helps with the skill, or why it can't and how to solve that, and the
// alternatives. The compact version leaves out what does not fit.
class TrainingComponentModule : public Component {
public:
    Event<> OnPressed;
    Event<std::int16_t> OnChosen; // the player has chosen another one, or upgraded this one
    Event<> OnChanged;            // the player has bought, hired, placed or ended something

    // Null shows that nothing is chosen.
    void Show(const TrainingEquipment* equipment, const TrainingSkill& skill);
    void Show(const TrainingTrainer* trainer, const TrainingSkill& skill);

    // It can't help because of a problem.
    bool HasProblem() const { return hasProblem; }
    // Highlights it as the player's next step.
    void SetIsNext(bool isNext) { spark->SetActive(isNext); }

    void Press() { OnPressed(); }
    void Accept();
    void OpenShop();

    void Created() override;

    DESCRIBED(TrainingComponentModule)

private:
    struct Content {
        std::string name;
        std::string description;
        std::int32_t tier = 0;
        std::int32_t cap = 0;
        std::string problem;
        std::optional<TrainingOffer> offer;
    };
    void Show(const Content& content, const TrainingSkill& skill);
    void ShowNobody(const std::string& problem, const TrainingSkill& skill);
    void ShowChoices(std::vector<TrainingChoice> all, std::int16_t chosen);
    void ShowOffer(std::optional<TrainingOffer> newOffer);
    void Choose(ui::ListRow& row);

    std::optional<TrainingOffer> offer;
    AllSkillsEnum skillForShop{};
    bool isAboutTrainers = false;
    bool hasProblem = false;

    Ref<SceneObject> spark;
    Ref<SceneObject> valid; // it can be used
    Ref<ui::Picture> picture;
    Ref<ui::Label> nameLabel;
    Ref<ui::Label> tierLabel;
    Ref<ui::Label> note; // the problem, or else the description
    Ref<ui::ProgressBar> skillBar;
    Ref<ui::Label> pointsLabel;
    Ref<SceneObject> offerButton;
    Ref<ui::Label> offerText;
    Ref<ui::Sprite> offerCurrency;
    Ref<ui::Label> offerAmount;
    Ref<ui::ListView> choices;
};

}
