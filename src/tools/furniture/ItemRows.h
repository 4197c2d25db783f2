#pragma once

#include <filesystem>
#include <map>
#include <string>
#include <vector>

namespace tolvex {

// Reads a CSV table. Each row maps column names to text.
using TableRow = std::map<std::string, std::string>;
std::vector<TableRow> ReadTable(const std::filesystem::path& csv);

// Creates a template for each row of the item table, named by its number: the model in the row's tier, with its size in
// cells. Items for training have an additional template in AnimatedItems.
void WriteItemTemplates(const std::filesystem::path& table, const std::filesystem::path& things,
                        const std::filesystem::path& folder);

}
