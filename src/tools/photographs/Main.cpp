/*
 * Renders models in studio scenes as a YAML table describes them and writes each as a PNG or JPEG.
 * ReadTable picks the rows, and one PhotoSession works through them: it builds the model, has the
 * photographer render it in a studio, fits the result if asked, and puts it in front of a room or
 * a gradient. The session keeps one world, one hidden display and the rooms already rendered. Each
 * render starts the random numbers afresh and steps the world by zero time.
 */
#include "base/core/Files.h"
#include "base/core/RandomGenerator.h"
#include "base/core/Text.h"
#include "base/core/ValueText.h"
#include "base/engine/Light.h"
#include "base/engine/Photographer.h"
#include "base/engine/Stage.h"
#include "base/engine/World.h"
#include "base/engine/backend/Display.h"
#include "base/engine/backend/PictureFiles.h"
#include "client/appearance/FighterLook.h"
#include "tools/Tool.h"
#include "tools/Yaml.h"
#include "tools/photographs/Retouching.h"

#include <yaml-cpp/yaml.h>

#include <algorithm>

namespace tolvex {
namespace {

namespace fs = std::filesystem;

// One picture of the table: its own values, and those that its group has in common.
struct Row {
    fs::path file; // below the folder of the assets
    // Looked up before `group`, so a picture can replace single values of its group.
    YAML::Node own;
    YAML::Node group;

    template<class T>
    std::optional<T> Get(const char* key) const {
        // A key that is present but cannot be read throws at once, so a broken own value never
        // falls back to the group's. A list, a map or an empty entry is no scalar and counts as
        // unreadable too. Only a key absent from both gives nullopt.
        for (const YAML::Node& values : {own, group})
            if (const YAML::Node value = values[key]) {
                if (auto read = value.IsScalar() ? ReadText<T>(value.Scalar()) : std::nullopt) return read;
                throw std::runtime_error(file.string() + ": " + key + " cannot be read");
            }
        return std::nullopt;
    }
};

// The table is a list of groups, each with a `folder` and a map `pictures` from file names to
// values. Beginnings are compared with the file name alone, not with the folder, and no beginnings
// select everything.
std::vector<Row> ReadTable(const std::string& table, std::span<const std::string> beginnings) {
    std::vector<Row> rows;
    for (const YAML::Node& group : LoadYaml(table))
        for (const auto& picture : group["pictures"]) {
            const std::string name = picture.first.Scalar();
            if (beginnings.empty() ||
                std::ranges::any_of(beginnings, [&](const std::string& wanted) { return name.starts_with(wanted); }))
                rows.push_back({fs::path(group["folder"].Scalar()) / name, picture.second, group});
        }
    return rows;
}

// Takes one picture after another, always in the same way.
class PhotoSession {
public:
    Pixels Take(const Row& row) {
        // `size` and `studio` are required: value() throws if neither the picture nor its group
        // has them.
        const Vector2 size = row.Get<Vector2>("size").value();
        const int width = static_cast<int>(size.x);
        const int height = static_cast<int>(size.y);
        const bool fits = row.Get<bool>("fits").value_or(false);
        // With `fits`, the render is by default four times as wide and high as the result, so 200
        // x 100 is taken at 800 x 400 and Fit has pixels to average. Without it, the render
        // already has the final size.
        const Vector2 seen = fits ? row.Get<Vector2>("seen").value_or(size * 4) : size; // reduced later
        // Make(row) runs while the order is put together, so an unusable row ends here before
        // anything is rendered. `make` then only hands over the finished model.
        Pixels picture = Photograph({.studio = row.Get<std::string>("studio").value(),
                                     .width = static_cast<int>(seen.x),
                                     .height = static_cast<int>(seen.y),
                                     .make = [model = Make(row)] { return model; },
                                     .pose = [&](SceneObject& model) { Frame(model, row); }});
        if (fits)
            picture = Fit(picture, width, height, row.Get<float>("share").value_or(AlmostAll),
                          row.Get<bool>("stands").value_or(false));
        // A room takes precedence: `above` and `below` are then ignored. With `above` alone the
        // call throws, as the gradient needs both ends.
        if (const auto room = row.Get<std::string>("room")) return PutInto(*room, picture, row);
        if (const auto above = row.Get<Color>("above")) AddBackground(picture, *above, row.Get<Color>("below").value());
        return picture;
    }

private:
    Pixels Photograph(Photographer::Order order) {
        CustomRandom::Random() = RandomGenerator(1);
        // Copied because `order` is moved away before the error message needs the name.
        const std::string studio = order.studio;
        std::shared_ptr<Texture> taken;
        // The delegate writes to a local variable by reference. That works because the loop below
        // keeps this function running until the photographer is no longer busy.
        order.done = {Delegate<std::shared_ptr<Texture>>(
                          photographer, [&](const std::shared_ptr<Texture>& picture) { taken = picture; }),
                      nullptr};
        photographer->Take(std::move(order));
        while (photographer->IsBusy())
            world.Step(0); // so that nothing depends on the time
        if (!taken) throw std::runtime_error("there is no picture from " + studio);
        return taken->Read();
    }

    static SceneObject* Make(const Row& row) {
        YAML::Node file;
        // An own `show` replaces the group's as a whole; the two are not merged.
        const YAML::Node own = row.own["show"];
        file["model"] = own ? own : row.group["show"];
        // The model goes through text so that `$name` can stand anywhere in it. For cards/wolf.png
        // it becomes "wolf", which lets one `show` of a group serve many pictures.
        const std::string text = Text::Replace(YAML::Dump(file), "$name", row.file.stem().string());
        SceneObject* const model = Template::Parse(row.file, text)->Make();
        // Unlike other values, `wears` is read only from the picture itself. Without it the loop
        // does nothing.
        for (const auto& piece : row.own["wears"]) {
            const auto slot = Enumeration::Parse<AssetEntryType>(piece.first.Scalar());
            // Found from the place of the running program, through Linux's /proc, so the working
            // directory does not matter.
            const auto drawing = Files::Read(fs::read_symlink("/proc/self/exe").parent_path() / "../share/files" /
                                             (piece.second.Scalar() + ".png"));
            auto* const look = model->GetComponentInChildren<FighterLook>();
            // One message covers three cases: an unknown slot, a drawing that cannot be read, and
            // a model without a FighterLook.
            if (!slot || !drawing || !look) throw std::runtime_error(row.file.string() + ": wears nothing known");
            look->worn[*slot] = std::make_shared<Texture>(std::vector<std::uint8_t>(drawing->begin(), drawing->end()),
                                                          Texture::Detail::Mipmaps);
        }
        return model;
    }

    // Needs the model to be in the studio already, since it reaches the camera and the lamps
    // through the model's parent. It therefore runs as `pose`, not in Make.
    static void Frame(SceneObject& model, const Row& row) {
        const SceneObject& studio = *model.Parent();
        // `view` holds two separate numbers: x is the height of the camera, y its field of view.
        // The camera keeps its other two coordinates.
        if (const auto view = row.Get<Vector2>("view")) {
            auto* const camera = studio.GetComponentInChildren<Camera>();
            const Vector3 place = camera->Object().LocalPosition();
            camera->Object().SetLocalPosition({place.x, view->x, place.z});
            camera->fieldOfView = view->y;
        }
        // Only lamps whose name begins with "rim" change, to 60% of the way from the default
        // colour to the row's.
        if (const auto light = row.Get<Color>("light"))
            for (Light* lamp : studio.GetComponentsInChildren<Light>())
                if (lamp->Object().Name().starts_with("rim")) lamp->color = Lerp(Color(), *light, 0.6F);
    }

    // A place without people, blurred later.
    std::shared_ptr<Texture> TakeRoom(const std::string& studio) {
        // The photographer needs a model, so an empty object takes its place and leads to the
        // studio as its parent. A studio need not have "extras".
        const auto hideExtras = [](const SceneObject& nobody) {
            if (SceneObject* const extras = nobody.Parent()->Find("extras")) extras->SetActive(false);
        };
        // The size is fixed because the texture is kept and serves pictures of any size.
        return std::make_shared<Texture>(Photograph({.studio = studio,
                                                     .width = 960,
                                                     .height = 540,
                                                     .make = [] { return SceneObject::Make("nobody"); },
                                                     .pose = hideExtras}),
                                         Texture::Detail::Mipmaps);
    }

    Pixels PutInto(const std::string& room, const Pixels& figures, const Row& row) {
        // The first use of a room adds an empty entry, which the next line fills; later pictures
        // reuse it. The reference stays valid meanwhile, as a std::map does not move its entries.
        auto& place = rooms[room];
        if (!place) place = TakeRoom(room);
        const auto poster = std::make_shared<Material>("Poster");
        poster->SetTexture("_Room", place);
        poster->SetTexture("_Figures", std::make_shared<Texture>(figures));
        poster->SetColor("_Light", row.Get<Color>("light").value_or(Color(0, 0, 0, 0)));
        poster->SetFloat("_Dim", row.Get<float>("dim").value_or(1));
        poster->SetFloat("_Ratio", static_cast<float>(figures.width) / static_cast<float>(figures.height));
        const auto whole = std::make_shared<RenderTexture>(figures.width, figures.height, 0);
        Stage::Get().device->Paint(whole, poster);
        return whole->Read();
    }

    // Members are made in this order and destroyed in reverse: the photographer's object is
    // created once the world and the display exist, and the textures in `rooms` are released
    // before either goes.
    World world;
    Display display{{.width = 320, .height = 240, .hidden = true}};
    Photographer* photographer = SceneObject::Make("Photographer")->AddComponent<Photographer>();
    std::map<std::string, std::shared_ptr<Texture>> rooms;
};

}
}

int main(int count, char** given) {
    using namespace tolvex;
    constexpr auto usage =
        "photographs TABLE ASSETS [BEGINNING…]\n"
        "Takes the pictures of the table whose names begin with one of these words, or all, and writes them into ASSETS.";
    return RunTool(count, given, usage, [](const std::vector<std::string>& words) {
        if (words.size() < 2) throw WrongWords();
        const std::vector<Row> rows = ReadTable(words[0], std::span(words).subspan(2));
        // Checked before the session opens a display, so that a misspelt beginning is an error and
        // not a run without results.
        if (rows.empty()) throw std::runtime_error("the table has no such picture");
        PhotoSession session;
        for (const Row& row : rows) {
            const Pixels picture = session.Take(row);
            // Written before the next picture is taken, so an error leaves the earlier ones
            // finished. Only ".jpg" gives a JPEG; any other extension, even ".jpeg", gives a PNG.
            Files::Write(words[1] / row.file, row.file.extension() == ".jpg" ? WriteJpeg(picture) : WritePng(picture));
            std::cout << row.file.string() << std::endl;
        }
        return 0;
    });
}
