#include "tools/Tool.h"
#include "tools/spritepacker/Painter.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <iostream>
#include <map>
#include <sstream>
#include <vector>
#include <yaml-cpp/yaml.h>

// spritepacker FOLDER OUT
// Draws the SVG and PNG files below a folder. OUT.pictures contains them as single PNGs, so that the game can load only
// those that it shows. OUT.atlas contains their sizes. Optional settings in the folder's atlas.yaml:
//   height: 64                                  # in units, the default for all sprites
//   pixels: 1.5                                 # per unit
//   sprites:
//     Cash: { color: 63CF8E }                   # one color, or two from top to bottom
//     CashSmall: { of: Cash, height: 36 }       # the same image with another name and size
//     whiteButton: { slice: 18 }                # border that is not stretched, in units

namespace fs = std::filesystem;

namespace {

struct Picture {
    std::string name;
    Surface surface;
    double aspect; // width divided by height
};

struct Sprite {
    std::string name;
    std::size_t picture;
    double height; // in units
    std::string slice;
};

double Number(const YAML::Node& node, const char* key, double otherwise) {
    return node && node[key] ? node[key].as<double>() : otherwise;
}

std::map<std::string, fs::path> FindFiles(const fs::path& folder) {
    std::map<std::string, fs::path> files;
    for (const auto& entry : fs::recursive_directory_iterator(folder)) {
        if (entry.path().extension() != ".svg" && entry.path().extension() != ".png") continue;
        const fs::path inside = fs::relative(entry.path(), folder);
        files[(inside.parent_path() / inside.stem()).generic_string()] = entry.path();
    }
    return files;
}

// All PNGs in one file. It starts with a line for each sprite: its name, where its PNG begins after the empty line, and
// the PNG's length.
std::string Join(const std::vector<Picture>& pictures, const std::vector<Sprite>& sprites) {
    const auto add = [](void* to, const unsigned char* bytes, unsigned count) {
        static_cast<std::string*>(to)->append(reinterpret_cast<const char*>(bytes), count);
        return CAIRO_STATUS_SUCCESS;
    };
    std::string bytes;
    std::vector<std::size_t> ends{0};
    for (const Picture& picture : pictures) {
        if (cairo_surface_write_to_png_stream(picture.surface.get(), add, &bytes) != CAIRO_STATUS_SUCCESS)
            throw std::runtime_error(picture.name + " cannot be written");
        ends.push_back(bytes.size());
    }
    std::ostringstream names;
    for (const Sprite& sprite : sprites)
        names << sprite.name << '\t' << ends[sprite.picture] << ' ' << ends[sprite.picture + 1] - ends[sprite.picture]
              << '\n';
    return names.str() + '\n' + bytes;
}

void Pack(const fs::path& folder, const fs::path& out) {
    const fs::path settingsFile = folder / "atlas.yaml";
    const YAML::Node settings =
        fs::exists(settingsFile) ? YAML::LoadFile(settingsFile) : YAML::Node(YAML::NodeType::Map);
    const YAML::Node own = settings["sprites"] ? settings["sprites"] : YAML::Node(YAML::NodeType::Map);
    const double usual = Number(settings, "height", 64);
    const double scale = Number(settings, "pixels", 1.5);

    std::vector<Picture> pictures;
    std::vector<Sprite> sprites;
    std::map<std::string, std::size_t> byName;
    for (const auto& [name, file] : FindFiles(folder)) {
        const YAML::Node wish = own[name];
        const double height = Number(wish, "height", usual);
        const auto tint =
            wish && wish["color"] ? std::optional(Tint::Read(wish["color"].as<std::string>())) : std::nullopt;
        try {
            Surface surface = Paint(file, std::max(1, static_cast<int>(std::lround(height * scale))), tint);
            const double aspect = static_cast<double>(cairo_image_surface_get_width(surface.get())) /
                                  cairo_image_surface_get_height(surface.get());
            byName[name] = pictures.size();
            sprites.push_back(
                {name, pictures.size(), height, wish && wish["slice"] ? wish["slice"].as<std::string>() : ""});
            pictures.push_back({name, std::move(surface), aspect});
        } catch (const std::exception& error) {
            throw std::runtime_error(file.string() + ": " + error.what());
        }
    }
    for (const auto& entry : own) {
        const auto name = entry.first.as<std::string>();
        if (byName.contains(name)) continue;
        const auto of = entry.second["of"] ? byName.find(entry.second["of"].as<std::string>()) : byName.end();
        if (of == byName.end()) throw std::runtime_error(settingsFile.string() + ": there is no picture for " + name);
        sprites.push_back({name, of->second, Number(entry.second, "height", sprites[of->second].height), ""});
    }

    fs::create_directories(fs::absolute(out).parent_path());
    if (!(std::ofstream(out.string() + ".pictures", std::ios::binary) << Join(pictures, sprites)).flush())
        throw std::runtime_error("cannot write " + out.string() + ".pictures");
    std::ofstream index(out.string() + ".atlas");
    for (const Sprite& sprite : sprites)
        index << sprite.name << '\t' << sprite.height * pictures[sprite.picture].aspect << ' ' << sprite.height << ' '
              << (sprite.slice.empty() ? "0" : sprite.slice) << '\n';
    if (!index.flush()) throw std::runtime_error("cannot write " + out.string() + ".atlas");
}

}

int main(int count, char** given) {
    constexpr auto usage = "spritepacker FOLDER OUT\n"
                           "Draws the SVG and PNG files below a folder into OUT.pictures, and lists them in OUT.atlas.";
    return tolvex::RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() != 2) throw tolvex::WrongWords();
        try {
            Pack(words[0], words[1]);
        } catch (const YAML::Exception& error) {
            throw std::runtime_error((fs::path(words[0]) / "atlas.yaml").string() + ": " + error.what());
        }
        return 0;
    });
}
