#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace tolvex {

// The cells of a table's rows by their columns, as text.
using TableRow = std::map<std::string, std::string>;
std::vector<TableRow> ReadTable(const std::filesystem::path& csv);

// Makes a template for each row of the table of items, named by its number: the thing in the look of the row's tier, with
// the cells that it takes. What people train on has another one in AnimatedItems.
void WriteItemTemplates(const std::filesystem::path& table, const std::filesystem::path& things,
                        const std::filesystem::path& folder);

}
