#include "base/core/Files.h"
#include "base/engine/backend/PictureFiles.h"

#include <algorithm>
#include <iostream>
#include <map>

// picture FILE
// Succeeds when the file is a PNG or JPEG that is not almost empty: no color may cover more than 99% of it.
int main(int count, char** words) {
    using namespace tolvex;
    if (count != 2) {
        std::cerr << "picture FILE\n";
        return 2;
    }
    try {
        const auto file = Files::Read(words[1]);
        if (!file) throw std::runtime_error("there is no such file");
        const Pixels pixels = ReadPicture({reinterpret_cast<const std::uint8_t*>(file->data()), file->size()});
        // Counts similar colors as one, so that a soft gradient in an empty window is not accepted.
        std::map<int, std::size_t> amounts;
        for (std::size_t i = 0; i < pixels.bytes.size(); i += 4)
            ++amounts[pixels.bytes[i] / 16 << 8 | pixels.bytes[i + 1] / 16 << 4 | pixels.bytes[i + 2] / 16];
        const auto most = std::ranges::max_element(amounts, {}, [](const auto& entry) { return entry.second; });
        const double share = static_cast<double>(most->second) * 4 / static_cast<double>(pixels.bytes.size());
        std::cout << words[1] << ": " << pixels.width << "x" << pixels.height << ", " << amounts.size()
                  << " colours, the commonest fills " << static_cast<int>(share * 100) << " %\n";
        return share < 0.99 && amounts.size() > 4 ? 0 : 1;
    } catch (const std::exception& error) {
        std::cerr << words[1] << ": " << error.what() << '\n';
        return 1;
    }
}
