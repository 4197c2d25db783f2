/*
 * Converts row keys between text, numbers and bytes of a fixed width, and expands the id range of
 * an item type into a list of ids.
 */
#include "shared/data/GridKinds.h"

#include "base/core/Errors.h"
#include "base/core/ValueText.h"
#include "shared/tables/ItemRangeGSI.h"

namespace tolvex {

std::int64_t GridKeys::Parse(std::string_view text, std::int64_t least, std::int64_t greatest) {
    std::int64_t key = 0;
    if (!ReadText(TypeOf<std::int64_t>, &key, text) || key < least || key > greatest)
        throw FormatError("Not a valid row key: " + std::string(text));
    return key;
}

std::string GridKeys::ToBytes(std::int64_t key, std::size_t width) {
    std::string bytes = StorageKey::KeyToBytes(key);
    // Cuts the key to the wanted width or pads it with zero bytes.
    bytes.resize(width, '\0');
    return bytes;
}

std::vector<std::int16_t> GridKeys::OfItems(const GridStorageItem& grid, ItemType type) {
    const auto range = grid.GetGrid<ItemRangeGSI>()->Get(type);
    // A missing, empty or negative range gives no ids; a negative count would otherwise become a
    // huge size.
    std::vector<std::int16_t> ids(range && range->Count() > 0 ? static_cast<std::size_t>(range->Count()) : 0);
    if (range) std::iota(ids.begin(), ids.end(), range->From);
    return ids;
}

}
