#pragma once

#include "base/ui/DropDownGrid.h"

namespace tolvex {

namespace ui {
class ListView;
class TextInput;
}

ENUMERATION(LoadingType, std::int32_t, notLoad = 0, openOnlyUIElement = 1, devToolsWithUIElement = 2, storage = 3,
            fullLoading = 4, fullLoadingWithDevTools = 5);
ENUMERATION(UIOpenType, std::int32_t, screen = 0, popup = 1, none = 2);

// A view of the game, as a row of the list.
struct ListedView {
    std::int32_t Id = 0;
    UIOpenType uiOpenType{};
    std::string uiOpenName;
};

class ListedViewRow : public ui::RowOf<ListedView> {
public:
    DESCRIBED(ListedViewRow)

protected:
    void Fill(const ListedView& view) override;

private:
    Ref<ui::Label> name;
    Ref<ui::Label> note;
};

// Opens any screen or popup: alone with sample data, or live with a player who is loaded first.
class UIScreenTester : public Component {
public:
    void HandleFilter();
    // Returns from the opened view.
    void ShowTester();

    void Started() override;

    DESCRIBED(UIScreenTester)

private:
    void HandlePressed(ui::ListRow& row);
    void StartLoading(const ListedView& view);
    void OpenSample(const ListedView& view);
    void Open(const ListedView& view);

    Ref<ui::DropDownGrid> loadingMode;
    Ref<ui::TextInput> filter;
    Ref<ui::ListView> views;
    Ref<ui::Label> status;
    Ref<SceneObject> tester;
    Ref<SceneObject> back;

    std::vector<ListedView> all;
    Ref<SceneObject> sample;
};

}
