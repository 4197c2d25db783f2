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

// The font files of the system that were opened, each known by a number.
class FontFaces {
public:
    static FontFaces& Get();

    // A face of a file below the system's font folder. `bolder` thickens its strokes by that part of the font size: the
    // Noto families come without a medium weight. Nothing is read until the face is used.
    std::uint16_t Open(std::string_view file, int index, float bolder);

    struct Face {
        std::string file;
        int index;
        float bolder;
        std::shared_ptr<hb_font_t> shapes;     // for measuring, in font units
        std::shared_ptr<FT_FaceRec_> outlines; // for drawing; null until a glyph is drawn
        float unit = 0;                        // of the font file, as a part of the font size
        bool wide = false;    // Chinese, Japanese, Korean and emoji: its characters stand on whole pixels
        bool isEmoji = false; // coloured pictures in place of outlines

        bool Has(std::uint32_t character) const;
    };
    // Without its file a face has no characters.
    const Face& Shapes(std::uint16_t face);
    const Face& Outlines(std::uint16_t face);

private:
    std::shared_ptr<FT_LibraryRec_> library;
    std::vector<std::unique_ptr<Face>> faces;
};

}
