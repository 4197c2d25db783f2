#pragma once

#include "base/engine/Template.h"
#include "client/player/CurrencyDataCollection.h"
#include "client/widgets/PackageContentListItem.h"

namespace tolvex {

namespace ui {
class Row;
}

// The content of a bundle or reward: clothes and gym items first, then currencies, in rows of similar length.
class BundleContentDisplay : public Component {
public:
    void ShowContent(const std::vector<std::int32_t>& assetIDs, const CurrencyDataCollection& currencies);
    // A reward that the player has not claimed yet.
    void ShowReward(std::vector<std::int32_t> clothes, ItemIdCounts items);
    // Replaces clothes that the player already owns with their price, as the server does.
    static void ReplaceOwned(std::vector<std::int32_t>& clothes, ItemIdCounts& items);
    // Shows the items one after another.
    void Pop(const Delegate<>& whenDone = {});
    void Dissolve(const Delegate<>& whenDone = {});

    DESCRIBED(BundleContentDisplay)

private:
    PackageContentListItem& Add(SceneObject& line);
    Routine PopAll(Delegate<> whenDone);
    Routine DissolveAll(Delegate<> whenDone);

    TemplateOf<PackageContentListItem> itemElementTemplate;
    TemplateOf<ui::Row> line;
    int maxPerLine = 4;
    bool itemsShouldStartVisible = true;
    float popFrequency = 0.2F;
    float popBonusFrequency = 1.5F;
    std::vector<Ref<ui::Row>> lines;
    std::vector<Ref<PackageContentListItem>> elements;
    RoutineHandle popping;
};

}
