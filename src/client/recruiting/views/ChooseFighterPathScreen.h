/*
 * Declares the screen on which a press in the list changes the shown past, and a separate button
 * handler signs the fighter with it.
 */
#pragma once

#include "base/ui/Button.h"
#include "base/ui/Label.h"
#include "base/ui/ListView.h"
#include "client/appearance/FighterFigure.h"
#include "client/recruiting/views/FighterPathElement.h"
#include "client/recruiting/views/SigningScreen.h"

namespace tolvex {

// The player chooses the new fighter's past, which decides their first skills, and signs them.
class ChooseFighterPathScreen : public SigningScreen {
public:
    void Open() override;
    void RefreshScreen() override;

    void OnPathSelected();

    DESCRIBED(ChooseFighterPathScreen)

private:
    void OnPathPressed(ui::ListRow& row);
    void Show(const FighterPath& path);

    // The past last passed to Show. OnPathSelected reads its skills, so it must have a row by
    // then.
    FighterPath chosen;
    Ref<ui::ListView> paths;
    Ref<ui::ListView> primarySkills;
    Ref<ui::Label> pathName;
    Ref<ui::Label> pathDescription;
    Ref<ui::Label> fighterName;
    Ref<FighterFigure> figure;
};
}
