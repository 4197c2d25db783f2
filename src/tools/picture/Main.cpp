/*
 * Tells by its exit status whether a picture shows more than a nearly uniform area. It counts the
 * pixels of each coarse colour, prints the result and requires both a limited share for the
 * commonest and at least five colours.
 */
#include "base/core/Files.h"
#include "base/engine/backend/PictureFiles.h"
#include "tools/Tool.h"

#include <map>

int main(int count, char** given) {
    using namespace tolvex;
    constexpr auto usage =
        "picture FILE\n"
        "Succeeds when the file is a PNG or JPEG that is not almost empty: no color may cover more than 99% of it.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() != 1) throw WrongWords();
        const auto file = Files::Read(words[0]);
        if (!file) throw std::runtime_error("there is no " + words[0]);
        const Pixels pixels = ReadPicture({reinterpret_cast<const std::uint8_t*>(file->data()), file->size()});
        // Counts similar colors as one, so that a soft gradient in an empty window is not accepted.
        std::map<int, std::size_t> amounts;
        // Each pixel has four bytes, of which the last, alpha, is ignored. Sixteen levels for each
        // part form the key: 255, 128, 10 become 15, 8, 0, so 3968.
        for (std::size_t i = 0; i < pixels.bytes.size(); i += 4)
            ++amounts[pixels.bytes[i] / 16 << 8 | pixels.bytes[i + 1] / 16 << 4 | pixels.bytes[i + 2] / 16];
        const auto most = std::ranges::max_element(amounts, {}, [](const auto& entry) { return entry.second; });
        const double share = static_cast<double>(most->second) * 4 / static_cast<double>(pixels.bytes.size());
        std::cout << words[0] << ": " << pixels.width << "x" << pixels.height << ", " << amounts.size()
                  << " colours, the commonest fills " << static_cast<int>(share * 100) << " %\n";
        return share < 0.99 && amounts.size() > 4 ? 0 : 1;
    });
}
