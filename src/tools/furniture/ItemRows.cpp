/*
 * Reads the item table and writes a small YAML template for each item that has a description among
 * the things. ReadTable turns rows into maps by column name, WriteItemTemplates combines them with
 * each thing's file, and ItemTemplate formats the text.
 */
#include "tools/furniture/ItemRows.h"

#include "base/core/Csv.h"
#include "base/core/Files.h"
#include "tools/Yaml.h"
#include "tools/furniture/Reading.h"

#include <sstream>
#include <stdexcept>

namespace tolvex {

namespace fs = std::filesystem;

std::vector<TableRow> ReadTable(const fs::path& csv) {
    const auto text = Files::Read(csv);
    if (!text) throw std::runtime_error("there is no " + csv.string());
    const auto rows = Csv::Parse(*text);
    std::vector<TableRow> table;
    // Row 0 holds the column names. A row longer than this header throws, while a shorter one just
    // lacks the last keys, so reading them later with at throws.
    for (std::size_t row = 1; row < rows.size(); ++row) {
        TableRow& cells = table.emplace_back();
        for (std::size_t column = 0; column < rows[row].size(); ++column)
            cells[rows.front().at(column).Text] = rows[row][column].Text;
    }
    return table;
}

namespace {

std::string ItemTemplate(const std::string& number, const std::string& model, const std::string& mesh, Vector2 cells) {
    std::ostringstream text;
    text << number << ":\n  is: GymItem\n  width: " << cells.x << "\n  height: " << cells.y
         << "\n  layer: Gym\n  children:\n    model: { use: " << model << ", with: { mesh: Items/" << mesh << " } }\n";
    return text.str();
}

}

void WriteItemTemplates(const fs::path& table, const fs::path& things, const fs::path& folder) {
    // Items without a model are shown as a crate.
    Files::Write(folder / "Items/0.yaml", ItemTemplate("0", "Items/Crate", "Crate1", {1, 1}));
    for (const TableRow& row : ReadTable(table)) {
        const std::string& number = row.at("key");
        const std::string& name = row.at("LocKey");
        const fs::path file = things / (name + ".yaml");
        // Items without a description get no template of their own.
        if (!fs::exists(file)) continue;
        const YAML::Node thing = LoadYaml(file);
        const Vector2 cells = ReadTwo(thing["size"]);
        // Only the number of cells is compared: 2 by 3 and 3 by 2 both match a Size of 6.
        if (int(cells.x * cells.y) != std::stoi(row.at("Size")))
            throw std::runtime_error(name + " occupies other cells than row " + number + " in the table of items says");
        // The mesh name ends with the tier, so a thing called Bench in tier 3 uses Items/Bench3.
        const std::string mesh = name + row.at("Tier");
        Files::Write(folder / "Items" / (number + ".yaml"), ItemTemplate(number, "Items/" + name, mesh, cells));
        if (row.at("TrainingTypeIds").empty()) continue;
        // Without joints there is nothing to animate, so the second template refers to the same
        // static model. Both templates share the mesh and the item's number.
        const std::string moving = (thing["joints"] ? "AnimatedItems/" : "Items/") + name;
        Files::Write(folder / "AnimatedItems" / (number + ".yaml"), ItemTemplate(number, moving, mesh, cells));
    }
}

}
