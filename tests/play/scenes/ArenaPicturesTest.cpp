/*
 * Plays scripted fights in the client and writes pictures of chosen moments as PNG files under
 * pictures/arenas. Open replaces the world and the display, Begin then puts a script into that
 * world and starts the fight, and Run or RunUntilBlow pass time without drawing until Take or a
 * film strip shoots. Take names its file from name, so that must be set first, and it also adds
 * the picture to the sheet of the same moment. TakeAll goes through the arenas and writes those
 * sheets at the end, while TakeEnding keeps a strip of its own and leaves sheets alone.
 */
#include "play/PlayedGame.h"

#include "base/core/Format.h"
#include "client/appearance/FighterModelController.h"
#include "client/device/quality/IAdaptiveQualityService.h"
#include "client/fights/FakeFight.h"
#include "client/fights/FightScreens.h"
#include "client/fights/views/Fight.h"
#include "client/foundation/Service.h"
#include "client/language/GlobalizationService.h"
#include "client/startup/TemplatePreview.h"
#include "shared/enums/GenderType.h"

#include <map>

namespace tolvex {
namespace {

// Combines reduced pictures.
class Sheet {
public:
    explicit Sheet(int columns = 4) : columns(columns) {}

    // Reducing at once means the sheet holds about a ninth of the pixels of what was shot.
    void Add(const Pixels& picture) { pictures.push_back(Reduce(picture)); }
    // Needs at least one picture, since the cell size comes from the first one. The others must
    // have that same size, because the copy below uses it for all of them.
    void Write(const std::string& file) const {
        const int width = pictures.front().width, height = pictures.front().height;
        // Rounds the number of rows up: 13 pictures in 4 columns give (13 + 3) / 4 = 4 rows, the
        // last one with a single picture.
        Pixels all(width * columns, height * (static_cast<int>(pictures.size() + columns - 1) / columns));
        // Fills the sheet from left to right, then downwards: in 4 columns, picture 5 lands in
        // column 5 % 4 = 1 and row 5 / 4 = 1, both counted from 0. Copies one line of pixels at a
        // time, four bytes for each pixel.
        for (int i = 0; i < static_cast<int>(pictures.size()); ++i)
            for (int y = 0; y < height; ++y)
                std::copy_n(pictures[static_cast<std::size_t>(i)].At(0, y), std::size_t{4} * width,
                            all.At(i % columns * width, i / columns * height + y));
        Files::Write(file, WritePng(all));
    }

private:
    // Averages blocks of 3 x 3 pixels. Sizes round down, so 1280 x 720 becomes 426 x 240 and the
    // last two columns are left out; this also keeps the reads below inside the picture.
    static Pixels Reduce(const Pixels& from) {
        constexpr int by = 3;
        Pixels small(from.width / by, from.height / by);
        for (int y = 0; y < small.height; ++y)
            for (int x = 0; x < small.width; ++x)
                for (int part = 0; part < 4; ++part) {
                    // An int, since nine bytes can add up to 2295.
                    int sum = 0;
                    // One counter walks the block: dot 5 is column 5 % 3 = 2 and row 5 / 3 = 1.
                    for (int dot = 0; dot < by * by; ++dot)
                        sum += from.At(x * by + dot % by, y * by + dot / by)[part];
                    small.At(x, y)[part] = static_cast<std::uint8_t>(sum / (by * by));
                }
        return small;
    }

    int columns;
    std::vector<Pixels> pictures;
};

// Photographs one short fight in each arena, for people who change lights, arenas or fighters. It checks nothing and
// takes minutes, so it runs only on request; see docs/developer-tools.md.
struct ArenaPicturesTest : PlayedGame {
    std::string name; // the arena and the quality
    // By moment, such as "4-hit". Take creates a missing sheet through the index operator, which
    // gives it the default four columns.
    std::map<std::string, Sheet> sheets;
    // Shares ownership of what Fetch has loaded, so the clothes stay in memory while the pictures
    // are taken.
    std::vector<std::shared_ptr<FighterModelController::Clothes>> clothes;

    // Can be called again and again in one test; what belonged to the previous world, such as the
    // Fight returned by Begin, must not be used afterwards.
    void Open(int arena, QualitySettingLevels quality) {
        // The display goes before its world is replaced. It is built again from window below, so a
        // new window size takes effect with the next Open.
        display.reset();
        OpenWorld();
        Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
        display.emplace(window);
        TemplatePreview::OpenScene("Arena" + std::to_string(arena));
        Service::Get<IAdaptiveQualityService>().SetQualityLevel(quality);
    }
    // Both fighters walk in; usually, one hits, takes the other one down and holds them until they give up.
    Fight& Begin(int arena, FightResultTypesEnum ending = FightResultTypesEnum::Submission,
                 std::vector<FakeFightMove> moves = {{.Move = "Cross", .Damage = 60},
                                                     {.Move = "Single Leg", .Damage = 20},
                                                     {.Move = "Arm Triangle"}},
                 GenderType gender = GenderType::Male) {
        auto* const script = SceneObject::Make("Script")->AddComponent<FakeFight>();
        script->FightID = arena;
        script->WinType = ending;
        script->leftFighterID = 1;
        script->rightFighterID = 2;
        script->FightMoves = std::move(moves);
        const FightWrapper tutorial = FakeFight::Tutorial();
        auto fight = std::make_shared<FightWrapper>(script->Between(tutorial.LeftFighter, tutorial.RightFighter));
        fight->FightData->RedFighter = fight->LeftFighter->fighterSimpleDTO();
        fight->FightData->BlueFighter = fight->RightFighter->fighterSimpleDTO();
        // Changes the last step of the first round, so the script must have produced a round with
        // at least one step and two sets of stats.
        if (ending == FightResultTypesEnum::Submission)
            fight->FightData->Rounds[0]->FightSteps.back()->Stats[1]->SubmissionLevel = 3;
        fight->ArenaID = arena;
        // The gender is set before the appearance is worked out from the same Info, so the clothes
        // fetched here suit the fighter who walks in.
        for (const FighterPointer& fighter : {fight->LeftFighter, fight->RightFighter}) {
            fighter->fighterSimpleDTO()->Info->Gender = static_cast<std::uint8_t>(gender);
            Fetch(AppearanceData(*fighter->fighterSimpleDTO()->Info));
        }
        // Entered after both fetches have been waited for, and given its fight before Init.
        Fight& shown = Fight::Enter();
        shown.SetFight(fight);
        shown.Init();
        return shown;
    }
    // Loads the clothes before the first picture.
    void Fetch(const AppearanceData& look) {
        bool isThere = false;
        // Keeps the clothes and ends the wait below; the first argument is ignored.
        const auto keep = [&](bool, const std::shared_ptr<FighterModelController::Clothes>& fetched) {
            clothes.push_back(fetched);
            isThere = true;
        };
        FighterModelController::FetchClothes(look, {this, keep});
        // Expects rather than asserts, so clothes that never come fail the test but the pictures
        // are still taken.
        EXPECT_TRUE(StepUntil([&] { return isThere; }));
    }
    // Leaves out drawing while time passes, since no picture is needed in between. Drawing is on
    // again afterwards, as Take relies on it.
    void Run(double seconds) {
        display->isDrawing = false;
        world->Run(seconds);
        display->isDrawing = true;
    }
    // Waits for the next impact after the call, as hasLanded starts out false. Calling it
    // repeatedly therefore goes from blow to blow through FightMoves.
    void RunUntilBlow(Fight& fight) {
        bool hasLanded = false;
        const Delegate<const FightStep&> note(this, [&](const FightStep&) { hasLanded = true; });
        fight.Simulation().OnFightStepImpact += note;
        display->isDrawing = false;
        ASSERT_TRUE(StepUntil([&] { return hasLanded; }));
        display->isDrawing = true;
        fight.Simulation().OnFightStepImpact -= note;
    }
    // The moment becomes the end of the file name and the key of the sheet, so the same words in
    // another arena land on the same sheet.
    void Take(const std::string& moment) {
        // Run has passed its time undrawn, so two drawn steps bring the display up to date. They
        // also move the fight on by a thirtieth of a second.
        world->Step(1.0 / 60);
        world->Step(1.0 / 60);
        const Pixels picture = display->Shoot();
        const std::string folder = InBuild("pictures/arenas");
        std::filesystem::create_directories(folder);
        Files::Write(folder + "/" + name + "-" + moment + ".png", WritePng(picture));
        sheets[moment].Add(picture);
    }
    // The words at the beginning and at the end of a fight, in the current language and window.
    void TakeWords(const std::string& language) {
        using enum FightResultTypesEnum;
        for (const auto ending : {KO, TKO, Submission, Points}) {
            // Compares by multiplying to stay with whole numbers: 1280 x 720 gives 11520 on both
            // sides and is wide, while a width of 960 would need a height of 540.
            name = Format("words-{0}-{1}-{2}", language, window.width * 9 == window.height * 16 ? "wide" : "narrow",
                          Enumeration::Name(ending));
            // This first world exists to store the language. Open then makes another one and opens
            // the preferences at the same path, so the language is already there when the scene
            // starts.
            OpenWorld();
            Preferences::Get().Open(Application::Get().dataFolder / "preferences.db");
            Preferences::Get().SetText(GlobalizationService::playerPrefsLanguage, language);
            Open(7, QualitySettingLevels::LOW);
            // A submission needs the default moves that lead to it; the other endings make do with
            // one punch.
            Fight& fight = ending == Submission ? Begin(7) : Begin(7, ending, {{.Move = "Cross", .Damage = 60}});
            Run(0.5);
            fight.SkipScreen();
            Run(0.5);
            fight.SkipScreen();
            Run(0.6);
            // KO comes first in the list, so the beginning is photographed once for each language
            // and window.
            if (ending == KO) Take("0-round");
            // Joins the texts of both labels and is empty when neither is there, so one check
            // covers both.
            const auto word = [&] {
                std::string text;
                for (const char* label : {"bell", "word"})
                    if (const SceneObject* object = Driver::Find(label))
                        text += object->GetComponent<ui::Label>()->Text();
                return text;
            };
            display->isDrawing = false;
            // The words from the beginning have to go first; otherwise the second wait would end
            // at once on them instead of on the result.
            ASSERT_TRUE(StepUntil([&] { return word().empty(); }));
            ASSERT_TRUE(StepUntil([&] { return !word().empty(); }));
            for (const char* moment : {"1", "2", "3"}) {
                Run(0.7);
                Take(moment);
            }
        }
    }
    // A film strip from the second last move until the result has been open for a while.
    void TakeEnding(const std::string& ending, FightResultTypesEnum type, std::vector<FakeFightMove> moves) {
        for (const GenderType gender : {GenderType::Male, GenderType::Female}) {
            Open(7, QualitySettingLevels::LOW);
            Fight& fight = Begin(7, type, moves, gender);
            Run(0.5);
            fight.SkipScreen();
            Run(0.5);
            fight.SkipScreen();
            // Leaves the last two moves for the strip: three moves skip one blow, four skip two.
            for (std::size_t i = 2; i < moves.size(); ++i)
                RunUntilBlow(fight);
            Sheet strip(6);
            // Counts just the pictures that show the result, so the strip grows with the length of
            // the ending and stops after twelve of them.
            for (int afterwards = 0; afterwards < 12;) {
                // With the two drawn steps, the pictures are about 0.43 seconds apart.
                Run(0.4);
                world->Step(1.0 / 60);
                world->Step(1.0 / 60);
                strip.Add(display->Shoot());
                afterwards += ScreensManager::Instance().CurrentScreenTypeIs(Screens::Fight_Arena_Result);
            }
            std::filesystem::create_directories(InBuild("pictures/arenas"));
            strip.Write(InBuild("pictures/arenas/ending-") + ending + "-" + Enumeration::Name(gender) + ".png");
            // Swaps 0 and 1 for the second gender. The list is this method's own copy, so the
            // caller's moves stay as they were.
            for (FakeFightMove& move : moves) // the other fighter wins the next one
                move.Agressor = 1 - move.Agressor;
        }
    }
    void TakeAll(QualitySettingLevels quality) {
        constexpr int arenas = 13;
        const std::string level = Enumeration::Name(quality);
        for (int arena = 1; arena <= arenas; ++arena) {
            // Two digits keep the files in the order of the arenas: 02 sorts before 10.
            name = Format("{0:00}-{1}", arena, level);
            Open(arena, quality);
            Fight& fight = Begin(arena);
            Run(1.8);
            Take("1-walk-in");
            Run(1.2); // the second fighter has just come into view
            Take("2-walk-in");
            fight.SkipScreen();
            Run(0.5);
            Take("3-versus");
            fight.SkipScreen();
            // The three waits for a blow in this loop match the three default moves of Begin: the
            // punch, the takedown and the hold. Another number of moves there needs another number
            // of waits here.
            RunUntilBlow(fight);
            Take("4-hit");
            RunUntilBlow(fight);
            Run(0.3);
            Take("5-takedown");
            RunUntilBlow(fight);
            Run(0.4);
            Take("6-hold");
            Run(4);
            Take("7-victory");
            Run(5);
            Take("8-result");
        }
        // Written after the last arena, so a run that stops early leaves single pictures but no
        // sheets.
        for (const auto& [moment, sheet] : sheets)
            sheet.Write(InBuild("pictures/arenas/all-") + level + "-" + moment + ".png");
    }
};

// These only take pictures for people to look at, so they run on request; see docs/developer-tools.md.
TEST_F(ArenaPicturesTest, DISABLED_Lowest) {
    TakeAll(QualitySettingLevels::LOW);
}
TEST_F(ArenaPicturesTest, DISABLED_Words) {
    TakeWords("en-US");
    // Takes effect because TakeWords goes through Open, which builds the display from window
    // again.
    window.width = 960;
    for (const char* language : {"ar-EG", "it"})
        TakeWords(language);
}
TEST_F(ArenaPicturesTest, DISABLED_Endings) {
    using enum FightResultTypesEnum;
    const FakeFightMove punch{.Move = "Cross", .Damage = 60}, takedown{.Move = "Single Leg", .Damage = 20};
    TakeEnding("standing", KO, {punch, punch, {.Move = "Head Kick"}});
    TakeEnding("ground", TKO, {punch, takedown, {.Move = "Side Control Elbow"}});
    TakeEnding("decision", Points, {punch, punch, punch});
    TakeEnding("triangle", Submission, {takedown, {.Move = "Arm Triangle"}, {.Move = "Squeeze"}});
    TakeEnding("kimura", Submission, {takedown, {.Move = "Kimura"}, {.Move = "Crank The Shoulder"}});
    TakeEnding("armbar", Submission,
               {{.Move = "Blast Double"}, {.Move = "Armbar From Mount"}, {.Move = "Hyperextend The Arm"}});
    TakeEnding("choke", Submission,
               {takedown, {.Move = "Spin To The Back"}, {.Move = "Rear Naked Choke"}, {.Move = "Tighten The Choke"}});
}
TEST_F(ArenaPicturesTest, DISABLED_Highest) {
    TakeAll(QualitySettingLevels::HIGH);
}

}
}
