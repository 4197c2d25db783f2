#pragma once

#include "base/ui/Container.h"
#include "base/ui/Stack.h"

namespace tolvex {

// Sets its children beside one another, and goes on in a further row where there is no more room: tags, rewards, skills.
class HorizontalUIFitter : public ui::Container {
public:
    float maxWidth = 0; // 0: the width that it is given
    Vector2 gap;
    ui::StackPlace place = ui::StackPlace::Center; // of each row

    void Reposition() override;
    bool RunsFromRight() const override;

    DESCRIBED(HorizontalUIFitter)

protected:
    Vector2 Wanted(float widthLimit) override;
    void StructureChanged() override;
    bool ChildChanged() override { return due = true; }
    void Resized() override;

private:
    struct Line {
        std::vector<std::pair<SceneObject*, Rect>> children; // with what each covers in its own place
        Vector2 size;
    };
    std::vector<Line> Break(float widthLimit) const;
    Vector2 SizeOf(const std::vector<Line>& lines) const;
};

}
