#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

struct FT_FaceRec_;
struct FT_LibraryRec_;
struct hb_font_t;

namespace tolvex {

// Opened system fonts, identified by number.
class FontFaces {
public:
    static FontFaces& Get();

    // Registers a face of a file in the system's font folder. `bolder` makes strokes thicker by this fraction of the
    // font size, because the Noto fonts have no medium weight. The file is loaded on first use.
    std::uint16_t Open(std::string_view file, int index, float bolder);

    struct Face {
        std::string file;
        int index;
        float bolder;
        std::shared_ptr<hb_font_t> shapes;     // for measuring text, in font units
        std::shared_ptr<FT_FaceRec_> outlines; // for rendering; null until a glyph is rendered
        float unit = 0;                        // size of a font unit relative to the font size
        bool wide = false;    // Chinese, Japanese, Korean and emoji: characters are placed on whole pixels
        bool isEmoji = false; // coloured pictures instead of outlines

        bool Has(std::uint32_t character) const;
    };
    // If the file is missing, the face has no characters.
    const Face& Shapes(std::uint16_t face);
    const Face& Outlines(std::uint16_t face);

private:
    std::shared_ptr<FT_LibraryRec_> library;
    std::vector<std::unique_ptr<Face>> faces;
};

}
