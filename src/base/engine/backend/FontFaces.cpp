/*
 * Keeps the fonts that text is measured and drawn with, and loads them in two independent forms.
 * Opening a face records its path, index and boldness and returns a number for later calls. The
 * first request for shapes reads the file with HarfBuzz, and the first request for outlines reads
 * it with FreeType; both results stay in the face. Faces are never removed, so their numbers and
 * the returned references remain valid as more are opened.
 */
#include "base/engine/backend/FontFaces.h"

#include "base/core/Log.h"
#include "base/core/Process.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include <hb-ot.h>
#include <hb.h>

namespace tolvex {

namespace {

const std::string folder = "/usr/share/fonts/";

// A file that cannot be read yields an empty blob, from which HarfBuzz still makes a face without
// glyphs, so the caller gets a font object instead of null.
std::shared_ptr<hb_font_t> ReadShapes(const std::string& file, int index) {
    hb_blob_t* blob = hb_blob_create_from_file(file.c_str());
    if (hb_blob_get_length(blob) == 0)
        Log::e("The font " + file + " is missing; its characters are not drawn.", LogGroup::Ui);
    hb_face_t* face = hb_face_create(blob, static_cast<unsigned>(index));
    std::shared_ptr<hb_font_t> font(hb_font_create(face), hb_font_destroy);
    // The font holds its own reference to the face, and the face to the blob, so only the local
    // references end here.
    hb_face_destroy(face);
    hb_blob_destroy(blob);
    return font;
}

}

FontFaces& FontFaces::Get() {
    return Process::Get<FontFaces>();
}

std::uint16_t FontFaces::Open(std::string_view file, int index, float bolder) {
    for (std::size_t i = 0; i < faces.size(); ++i)
        if (faces[i]->file == folder + std::string(file) && faces[i]->index == index && faces[i]->bolder == bolder)
            return static_cast<std::uint16_t>(i);
    faces.push_back(std::make_unique<Face>(folder + std::string(file), index, bolder));
    faces.back()->isEmoji = file.find("Emoji") != std::string_view::npos;
    faces.back()->wide = faces.back()->isEmoji || file.find("CJK") != std::string_view::npos;
    return static_cast<std::uint16_t>(faces.size() - 1);
}

bool FontFaces::Face::Has(std::uint32_t character) const {
    hb_codepoint_t glyph = 0;
    return hb_font_get_nominal_glyph(shapes.get(), character, &glyph);
}

const FontFaces::Face& FontFaces::Shapes(std::uint16_t number) {
    Face& face = *faces.at(number);
    if (!face.shapes) {
        face.shapes = ReadShapes(face.file, face.index);
        face.unit = 1 / static_cast<float>(hb_face_get_upem(hb_font_get_face(face.shapes.get())));
    }
    return face;
}

const FontFaces::Face& FontFaces::Outlines(std::uint16_t number) {
    Face& face = *faces.at(number);
    if (face.outlines) return face;
    if (!library) {
        FT_Library made = nullptr;
        if (FT_Init_FreeType(&made)) throw std::runtime_error("The font library could not be initialized.");
        library = {made, FT_Done_FreeType};
    }
    FT_Face made = nullptr;
    if (FT_New_Face(library.get(), face.file.c_str(), face.index, &made))
        throw std::runtime_error("Cannot read the font " + face.file);
    // The library must outlive its faces.
    face.outlines = {made, [library = library](FT_Face ended) { FT_Done_Face(ended); }};
    return face;
}

}
