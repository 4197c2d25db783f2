#pragma once

#include "base/ui/ListView.h"
#include "shared/enums/CurrencyType.h"

namespace tolvex {

namespace ui {
class Label;
class Slider;
class Sprite;
}

struct GeneratedResource {
    CurrencyType currency{};
    double amount = 0;
};

class GeneratedResourceRow : public ui::RowOf<GeneratedResource> {
public:
    DESCRIBED(GeneratedResourceRow)

protected:
    void Fill(const GeneratedResource& generated) override;

private:
    Ref<ui::Sprite> icon;
    Ref<ui::Label> name;
    Ref<ui::Label> amount;
};

// Shows what the player's gym would earn in a given time, next to the stash that the player sees.
class ResourceGenerationTest : public Component {
public:
    std::int32_t generationTimeSeconds = 3600;

    void HandleTime();
    void ShowStash();

    void Started() override;

    DESCRIBED(ResourceGenerationTest)

private:
    void Load(ui::Page page);
    std::vector<GeneratedResource> Generated() const;

    Ref<ui::Slider> hours;
    Ref<ui::Label> time;
    Ref<ui::ListView> resources;
    bool isReady = false;
};

}
