/*
 * Lays out the item table as a grid in the scene and writes the sizes to a file. Started sorts the
 * rows once; GenerateItem can then run repeatedly. It raises the pass number, removes the items of
 * the current mode, rewrites the file and starts Generate, which assigns the cells. OnGenerate
 * orders the models, and Place positions them when they arrive. Models can arrive after the
 * routine has ended or been stopped, so they are checked against the pass number.
 */
#include "client/devtools/scenes/views/TestGymItems.h"

#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/engine/Application.h"
#include "base/ui/Label.h"
#include "client/device/resources/AssetsLoader.h"
#include "client/devtools/SystemTools.h"
#include "client/devtools/scenes/AnimatedItemBuilder.h"
#include "client/devtools/scenes/FighterAppearanceContainer.h"
#include "client/devtools/scenes/views/DebugDrawing.h"
#include "client/training/TrainingHooks.h"
#include "shared/data/Storage.h"

#include <algorithm>

namespace tolvex {

DESCRIBE(TestGymItems, Component) {
    FIELDS(mode, amount, hint, eye);
    HANDLERS(GenerateItem, ChangeIsAnimated, OpenTable);
}

namespace {

constexpr int Spacing = 6; // metres between two items
constexpr float FloorHeight = 0.528789F;
// Slightly above the floor, so that the flat texts do not lie in its plane.
constexpr float LabelHeight = FloorHeight + 0.02F;
// Static decorations start at x = 5 - 6 * 9 = -49 and, with five columns, reach x = -73.
constexpr int FirstDecorationColumn = 9;
constexpr int DecorationColumns = 5;
// Passed for all decorations and for other items that list no training type.
constexpr std::uint8_t DecorationTraining = 2;

std::filesystem::path Table() {
    return Application::Get().dataFolder / "ItemSizes.xls";
}

// Quotes values that contain a separator, as in CSV.
std::string Quoted(const std::string& text) {
    if (text.find_first_of(",\"\n") == std::string::npos) return text;
    // Quotes inside the text are doubled: 12" bar becomes "12"" bar".
    return '"' + Text::Replace(text, "\"", "\"\"") + '"';
}

}

void TestGymItems::Started() {
    std::vector<std::string> names;
    for (const auto& [id, row] : Storage::GetGrid<ItemGSI>()->Values()) {
        myValues.emplace_back(static_cast<std::int16_t>(id), row);
        if (std::ranges::find(names, row->Name) == names.end()) names.push_back(row->Name);
    }
    // Families keep the order in which they first appear in the table. Rows B2, A1, B1 become B1,
    // B2, A1. Every name was collected above, so the search always finds one.
    std::ranges::stable_sort(myValues, {}, [&](const auto& value) {
        return std::pair(std::ranges::find(names, value.second->Name), value.second->Tier);
    });
    trainee = FighterAppearanceContainer().MakeFighter();
    ShowMode();
    GenerateItem();
}

void TestGymItems::ShowMode() {
    mode->SetText(shouldAnimate ? "With somebody at work" : "Alone");
    const Vector3 place = eye->Position();
    // Only x changes: static items extend from 5 towards lower values, animated ones from 15
    // towards higher ones.
    eye->SetPosition({shouldAnimate ? 44.F : -20.F, place.y, place.z});
}

void TestGymItems::ChangeIsAnimated() {
    // Creates nothing itself; GenerateItem works on whichever mode is set when it runs.
    shouldAnimate = !shouldAnimate;
    ShowMode();
}

void TestGymItems::OpenTable() {
    hint->SetText(ui::Markup::Escape(Table().string()));
    SystemTools::Open(Table());
}

void TestGymItems::GenerateItem() {
    // Invalidates all models still being loaded, in both modes, since they share this number.
    ++pass;
    // The exchange empties the list first, so it never holds destroyed objects.
    for (const Ref<SceneObject>& item : std::exchange(shouldAnimate ? myAnimatedItems : myStaticItems, {}))
        item->Destroy();
    GenerateItemSizesXLSFile();
    // Stopping prevents further orders, but models already ordered still arrive and are caught by
    // the pass number.
    generating.Stop();
    generating = StartRoutine(Generate());
}

// Creates a few items per frame, so that the camera can still move.
Routine TestGymItems::Generate() {
    constexpr int atOnce = 4;
    int count = 0;
    std::vector<std::pair<std::int16_t, RowPointer<ItemGRSI>>> myMiscs;
    for (const auto& [id, row] : myValues) {
        // Rows without a name get no place in the scene, though the file still lists them.
        if (Text::IsBlank(row->Name)) continue;
        // Waits before the 4th, 8th and 12th item, so the first frame orders three and later ones
        // up to four.
        if (++count % atOnce == 0) co_await NextFrame();
        // Decorations are set aside because their cells follow from their number, not from family
        // and tier.
        if (row->IsDecoration)
            myMiscs.emplace_back(id, row);
        else
            OnGenerate(id, row->TrainingTypeIds.empty() ? DecorationTraining : row->TrainingTypeIds.front(), row->Tier,
                       GetYPositionOfFamily(row->Name), row->DisplayInShop);
    }
    for (int place = 0; const auto& [id, row] : myMiscs) {
        const int column = FirstDecorationColumn + place % DecorationColumns;
        const int line = place++ / DecorationColumns;
        if (place % atOnce == 0) co_await NextFrame();
        OnGenerate(id, DecorationTraining, column, line, row->DisplayInShop);
        // This label has no parent and outlives the items, so a later pass would put a second one
        // on top of it.
        if (!row->DisplayInShop && pass == 1)
            DebugDrawing::GenerateLabel({static_cast<float>(5 - Spacing * column), LabelHeight, Spacing * line + 1.8F},
                                        "VIP Item");
    }
}

// Family names ignore case.
int TestGymItems::GetYPositionOfFamily(const std::string& name) {
    const std::string known = Text::ToLower(name);
    const auto found = std::ranges::find(myFamilyTypes, known);
    // Calculated before push_back, which may invalidate the iterator. For a new family it equals
    // the old size: the third one gets row 2, at z = 12.
    const auto place = static_cast<int>(found - myFamilyTypes.begin());
    if (found != myFamilyTypes.end()) return place;
    myFamilyTypes.push_back(known);
    DebugDrawing::GenerateLabel({5, LabelHeight, static_cast<float>(Spacing * place)}, name);
    return place;
}

void TestGymItems::OnGenerate(std::int16_t itemId, std::uint8_t trainingTypeId, int positionX, int positionY,
                              bool displayInShop) {
    // Keeps the pass number from the time of the order and compares it with the current one when
    // the model arrives.
    const auto isLate = [this, began = pass] { return began != pass; };
    if (!shouldAnimate)
        return AssetsLoader::InstantiateItemAsync(
            itemId, {this, [=, this](SceneObject* made) {
                         if (!made) return;
                         // A late model is in neither list, so it must be destroyed here or it
                         // would stay in the scene.
                         if (isLate()) return made->Destroy();
                         made->SetName(Format("{0}_{1}_Static", itemId, trainingTypeId));
                         myStaticItems.emplace_back(made);
                         // Tier 2 gives x = -7 here and 27 for the animated item, before Place
                         // adds its shift.
                         Place(*made, itemId, static_cast<float>(5 - Spacing * positionX), positionY, displayInShop);
                     }});
    // Items without an animated version leave their cell empty.
    if (!AssetsLoader::ContainsAnimatedItem(itemId)) return;
    ShowFighterAtWork(trainee, itemId, trainingTypeId,
                      {this, [=, this](SceneObject* made) {
                           if (!made) return;
                           if (isLate()) return made->Destroy();
                           made->SetName(Format("{0}_{1}_Animated", itemId, trainingTypeId));
                           myAnimatedItems.emplace_back(made);
                           Place(*made, itemId, static_cast<float>(15 + Spacing * positionX), positionY, displayInShop);
                       }});
}

void TestGymItems::Place(SceneObject& made, std::int16_t itemId, float x, int positionY, bool displayInShop) {
    // prevWidth still holds the width of the item placed before, in order of arrival, and is
    // replaced only afterwards. If that was 2, a static item of tier 1 lands at x = 2 + 5 - 6 = 1.
    const Vector3 place(static_cast<float>(prevWidth) + x, FloorHeight,
                        made.LocalPosition().z + static_cast<float>(Spacing * positionY));
    made.SetLocalPosition(place);
    prevWidth = AnimatedItemBuilder{itemId}.GetCells().first;
    // As a child of the item, this label disappears with it when the items are recreated.
    if (!displayInShop) DebugDrawing::GenerateLabel({place.x, LabelHeight, place.z - 2}, "NotInShop", &made);
    amount->SetText(Format("{0} alone, {1} at work", myStaticItems.size(), myAnimatedItems.size()));
}

void TestGymItems::GenerateItemSizesXLSFile() {
    // Spreadsheet programs mistake a file that begins with an unquoted ID for another format and refuse it.
    std::string table = "\"ID\",DisplayName,StringID,WidthxHeight,Size,Tier,Contains Static,Contains Animated\n";
    for (const auto& [key, row] : Storage::GetGrid<ItemGSI>()->Values()) {
        const auto id = static_cast<std::int16_t>(key);
        const auto [width, height] = AnimatedItemBuilder{id}.GetCells();
        // Only the two texts can contain separators and need quoting. An item of 2 by 3 cells
        // gives "2x3" and the size 6.
        table += Format("{0},{1},{2},{3}x{4},{5},{6},{7},{8}\n", id, Quoted(row->DisplayName()), Quoted(row->LocKey),
                        width, height, width * height, row->Tier, AssetsLoader::ContainsItem(id),
                        AssetsLoader::ContainsAnimatedItem(id));
    }
    Files::Write(Table(), table);
}

}
