#pragma once

#include "base/ui/ListView.h"
#include "client/fighters/FighterInfo.h"

namespace tolvex {

namespace ui {
class Label;
class TextInput;
}

// Starts a fight between two of the player's own fighters, or against a fighter given by ID or found by the server.
class TestFight : public Component {
public:
    void StartTestFight();
    void OpenFighterInfo();
    void OpenOpponentInfo();

    void Started() override;
    void Frame() override;

    DESCRIBED(TestFight)

private:
    using Pair = Delegate<const FighterPointer&, const FighterPointer&>;

    void LoadFighters(ui::Page page);
    void Choose(std::int64_t fighterId);
    void FindOpponent(std::int64_t fighterId, const Pair& next);
    void Fetch(const Pair& next);
    void Tell(const std::string& trouble);

    Ref<SceneObject> page;
    Ref<ui::ListView> myFighters;
    Ref<ui::ListView> myOpponents;
    Ref<ui::TextInput> myFighterInputfield; // an ID typed here takes precedence over the list
    Ref<ui::TextInput> myOpponentInputfield;
    Ref<ui::Label> status;
};

}
