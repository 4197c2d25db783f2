/*
 * Fills SVG drawings with the values of CSV tables and renders one PNG for each row. DrawSheet
 * goes through a table, DrawRow puts values and icons into the drawing's text, and Draw renders
 * that text at a given size. The first error ends the run, but pictures written before it stay.
 */
#include "base/core/Csv.h"
#include "base/core/Files.h"
#include "base/core/Format.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "tools/Tool.h"

#include <cairo.h>
#include <iostream>
#include <librsvg/rsvg.h>
#include <map>
#include <memory>
#include <stdexcept>

using namespace tolvex;
namespace fs = std::filesystem;

namespace {

std::string ReadFile(const fs::path& file) {
    auto text = Files::Read(file);
    if (!text) throw std::runtime_error("there is no " + file.string());
    return *std::move(text);
}

// The content of an icon file without its <svg> element: 512 units wide and high, with white parts in the current
// color.
std::string ReadIcon(const fs::path& icons, const std::string& name) {
    const std::string svg = ReadFile(icons / (name + ".svg"));
    // Searches for the end of the opening tag only from "<svg" on, so that an XML declaration
    // before it is skipped.
    const auto begin = svg.find('>', svg.find("<svg")) + 1;
    return Text::Replace(svg.substr(begin, svg.rfind("</svg>") - begin), "#fff", "currentColor");
}

void Draw(const std::string& svg, int width, int height, const fs::path& file) {
    GError* error = nullptr;
    const std::unique_ptr<RsvgHandle, decltype(&g_object_unref)> drawing(
        rsvg_handle_new_from_data(reinterpret_cast<const guint8*>(svg.data()), svg.size(), &error), g_object_unref);
    if (!drawing) throw std::runtime_error(error->message);
    const std::unique_ptr<cairo_surface_t, decltype(&cairo_surface_destroy)> surface(
        cairo_image_surface_create(CAIRO_FORMAT_ARGB32, width, height), cairo_surface_destroy);
    const std::unique_ptr<cairo_t, decltype(&cairo_destroy)> context(cairo_create(surface.get()), cairo_destroy);
    // The drawing is scaled into this rectangle, which lets the same SVG text serve the full and
    // the half size.
    const RsvgRectangle place{0, 0, static_cast<double>(width), static_cast<double>(height)};
    if (!rsvg_handle_render_document(drawing.get(), context.get(), &place, &error))
        throw std::runtime_error(error->message);
    if (cairo_surface_write_to_png(surface.get(), file.c_str()) != CAIRO_STATUS_SUCCESS)
        throw std::runtime_error("cannot write " + file.string());
}

int ReadSize(const std::string& text) {
    const auto size = ReadText<int>(text);
    // Zero and negative sizes are refused here as well as text that is no number.
    if (!size || *size <= 0) throw std::runtime_error("\"" + text + "\" is not a valid width or height");
    return *size;
}

void DrawRow(const Csv::Row& header, const Csv::Row& row, const fs::path& sheet, const fs::path& icons,
             const fs::path& folder, bool coarse) {
    // Cells get their names by position, so a row of another length could not be matched.
    if (row.size() != header.size()) throw std::runtime_error("the row has more or fewer cells than the header");
    std::map<std::string, std::string> values;
    for (std::size_t column = 0; column < row.size(); ++column)
        values[header[column].Text] = row[column].Text;
    // Without such a column this adds an empty value, which selects the drawing beside the table:
    // cards.csv uses cards.svg. Otherwise the cell is a file name with its extension, in the
    // sheet's folder.
    const std::string& drawing = values["drawing"];
    std::string svg =
        ReadFile(drawing.empty() ? fs::path(sheet).replace_extension(".svg") : sheet.parent_path() / drawing);
    // Goes through the names in alphabetical order, so a value may itself contain the placeholder
    // of a later name. Icons are read even if the drawing has no place for them, so each "icon"
    // cell must name an existing file.
    for (const auto& [name, value] : values)
        svg = Text::Replace(svg, "{" + name + "}", name.starts_with("icon") ? ReadIcon(icons, value) : value);
    const int width = ReadSize(values["width"]);
    const int height = ReadSize(values["height"]);
    Draw(svg, width, height, folder / (values["file"] + ".png"));
    // Rendered again from the SVG, not shrunk from the large picture. Odd sizes round down: 33
    // becomes 16.
    if (coarse) Draw(svg, width / 2, height / 2, folder / "Coarse" / (values["file"] + ".png"));
}

void DrawSheet(const fs::path& sheet, const fs::path& icons, const fs::path& folder, bool coarse) {
    const auto rows = Csv::Parse(ReadFile(sheet));
    // The first row is the header, so a table needs at least two.
    if (rows.size() < 2) throw std::runtime_error(sheet.string() + " has no rows");
    for (std::size_t i = 1; i < rows.size(); ++i) {
        try {
            DrawRow(rows[0], rows[i], sheet, icons, folder, coarse);
        } catch (const std::exception& error) {
            // Adds the sheet and the line of the row, which the functions below do not know.
            throw std::runtime_error(Format("{0}:{1}: {2}", sheet.string(), rows[i].front().Line, error.what()));
        }
    }
}

}

int main(int count, char** given) {
    constexpr auto usage =
        "pictures SHEETS ICONS OUTPUT [coarse]\n"
        "A sheet is a drawing with {names} and a table of the same name. Each table row gives the names\n"
        "their values and creates one picture. A column \"drawing\" selects another drawing. Columns\n"
        "that begin with \"icon\" insert the icon with that name. `coarse` adds each picture in half\n"
        "its size, in a folder of that name.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        const bool isCoarse = words.size() == 4 && words[3] == "coarse";
        if (words.size() != 3 && !isCoarse) throw WrongWords();
        // Creates the output folder too, as the parent of "Coarse" or by itself.
        fs::create_directories(fs::path(words[2]) / (isCoarse ? "Coarse" : ""));
        for (const auto& entry : fs::directory_iterator(words[0]))
            if (entry.path().extension() == ".csv") DrawSheet(entry.path(), words[1], words[2], isCoarse);
        return 0;
    });
}
