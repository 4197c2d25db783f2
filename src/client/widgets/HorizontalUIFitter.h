#pragma once

#include "base/ui/Container.h"
#include "base/ui/Stack.h"

namespace tolvex {

// Places its children side by side, in as few rows as possible and with rows of similar width: tags, rewards, stars.
class HorizontalUIFitter : public ui::Container {
public:
    float maxWidth = 0; // 0: the available width
    Vector2 gap;
    ui::StackPlace place = ui::StackPlace::Center; // of each row

    void Reposition() override;
    bool RunsFromRight() const override;

    DESCRIBED(HorizontalUIFitter)

protected:
    Vector2 PreferredSize(float widthLimit) override;
    void StructureChanged() override;
    bool ChildChanged() override { return due = true; }
    void Resized() override;

private:
    struct Line {
        std::vector<std::pair<SceneObject*, Rect>> children; // and the area that each covers, in its own coordinates
        Vector2 size;
    };
    std::vector<Line> Break(float widthLimit) const;
    std::vector<Line> Balance(float widthLimit) const;
    Vector2 SizeOf(const std::vector<Line>& lines) const;
};

}
