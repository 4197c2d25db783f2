/*
 * Checks what ends up on the screen: generated meshes and crowds, mesh files and shape lists,
 * materials, cameras, the stage and renderers. MeshBuilder and CrowdBuilder produce meshes that
 * are judged by geometry, such as volume and facing, and not by fixed lists of corners. Shape
 * lists and mesh files pass through temporary folders, and announced meshes are loaded through
 * Resources on another thread. Tests with scene objects create a World first, which must outlive
 * the objects, cameras and renderers made in it.
 */
#include "base/core/Files.h"
#include "base/core/Log.h"
#include "base/engine/Application.h"
#include "base/engine/Camera.h"
#include "base/engine/CrowdBuilder.h"
#include "base/engine/Light.h"
#include "base/engine/MeshBuilder.h"
#include "base/engine/Renderer.h"
#include "base/engine/ShapeList.h"
#include "base/engine/Stage.h"
#include "base/engine/World.h"
#include "support/TempFolder.h"

#include <gmock/gmock.h>
#include <unistd.h>

namespace tolvex {
namespace {

void ExpectNear(Vector3 a, Vector3 b) {
    EXPECT_NEAR((a - b).Length(), 0, 1e-3) << a.ToText() << " is not " << b.ToText();
}

TEST(MeshBuilderTest, AllTrianglesFaceOutwards) {
    // All six bodies are convex and surround the origin, which the checks of direction below rely
    // on. They are a sharp and a rounded box, an ellipsoid, a truncated cone, a capsule and a
    // cone.
    const std::vector<std::function<void(MeshBuilder&)>> bodies{
        [](MeshBuilder& b) { b.AddBox({1, 2, 3}); },   [](MeshBuilder& b) { b.AddBox({1, 2, 3}, 0.1F); },
        [](MeshBuilder& b) { b.AddBall({1, 2, 3}); },  [](MeshBuilder& b) { b.AddTube(1, 0.5F, 2); },
        [](MeshBuilder& b) { b.AddCapsule(0.5F, 2); }, [](MeshBuilder& b) { b.AddTube(1, 0, 2); }};
    for (std::size_t body = 0; body < bodies.size(); ++body) {
        MeshBuilder builder;
        // Tilts the body, so that normals which weren't turned along with the positions would
        // show.
        builder.place.rotation = Quaternion::FromEuler({10, 20, 30});
        bodies[body](builder);
        const auto mesh = builder.Finish();
        float volume = 0;
        for (std::size_t i = 0; i < mesh->parts[0].size(); i += 3) {
            const Vector3 a = mesh->positions[mesh->parts[0][i]];
            const Vector3 b = mesh->positions[mesh->parts[0][i + 1]];
            const Vector3 c = mesh->positions[mesh->parts[0][i + 2]];
            const Vector3 normal = Cross(b - a, c - a);
            EXPECT_GT(normal.Length(), 0) << body;
            // The sum of the corners points from the origin to the middle of the triangle. A
            // positive product means that the winding faces away from the origin.
            EXPECT_GT(Dot(normal, a + b + c), 0) << body << " triangle " << i / 3;
            EXPECT_GT(Dot(normal, mesh->normals[mesh->parts[0][i]]), -1e-6F) << body;
            // Adds the signed volume of the tetrahedron between the origin and this triangle. For
            // a closed mesh the sum is its volume; a missing triangle leaves a gap in the sum.
            volume += Dot(a, Cross(b, c)) / 6;
        }
        // For example, the truncated cone has 2π/3 · (1 + 0.5 + 0.25) = 3.66, and the capsule of
        // total length 2 has a cylinder of length 1 and a ball, 0.79 + 0.52 = 1.31.
        const float expected[] = {6, 5.8F, 25.1F, 3.66F, 1.31F, 2.09F};
        EXPECT_NEAR(volume, expected[body], expected[body] * 0.05F) << "the mesh has a hole: " << body;
    }
}

TEST(CrowdBuilderTest, BothDetailLevelsShowTheSamePeopleFacingTheMiddle) {
    std::array<std::vector<std::pair<float, float>>, 2> people; // their look and position
    for (const Mesh::Detail detail : {Mesh::Detail::Fine, Mesh::Detail::Coarse}) {
        MeshBuilder builder;
        CrowdBuilder crowd(builder, 5, detail);
        crowd.full = 0.7F;
        for (int i = 0; i < 80; ++i) {
            // Ten columns from -9 to 9 and eight rows from -18 to 17. No x is 0, so the direction
            // to the middle is defined for each place.
            const Vector3 place(float(i % 10) * 2 - 9, 0, float(i / 10) * 5 - 18);
            crowd.AddPerson(place);
            const auto person = builder.Finish();
            // An empty mesh is a free place, as the crowd isn't full.
            if (person->positions.empty()) continue;
            // The whole part of the coordinate is the look and the fraction is the turn: 3.25
            // means look 3 turned by a quarter circle, facing along x.
            const float number = std::floor(person->uvs[0].x);
            const float turn = (person->uvs[0].x - number) * 2 * Pi;
            people[static_cast<std::size_t>(detail)].emplace_back(number, float(i));
            // A cosine of 0.95 allows about 18 degrees away from the middle.
            EXPECT_GT(Dot(Vector3(std::sin(turn), 0, std::cos(turn)), place.Normalized() * -1), 0.95F) << i;
        }
    }
    // The pairs contain the index of the place, so both levels must leave the same places free.
    // With 80 places at 0.7, about 56 people are expected.
    EXPECT_EQ(people[0], people[1]);
    EXPECT_GT(people[0].size(), 40);
    EXPECT_LT(people[0].size(), 70);
}

TEST(CrowdBuilderTest, SomeNeighboursTurnToEachOther) {
    int pairs = 0;
    for (int seed = 0; seed < 60; ++seed) {
        MeshBuilder builder;
        CrowdBuilder crowd(builder, seed, Mesh::Detail::Fine);
        std::array<bool, 2> turnsToOther{};
        for (const int side : {0, 1}) {
            // The offset from this person to the other one: they stand at x = -0.3 and 0.3.
            const float beside = side ? -0.6F : 0.6F;
            const Vector3 place(-beside / 2, 0, 4);
            crowd.AddPerson(place, side ? -1 : 1, {beside, 0, 0});
            // The look needn't be removed here, because whole turns don't change the sine.
            const float turn = builder.Finish()->uvs.at(0).x * 2 * Pi;
            // How far the view departs sideways from the middle. Multiplied by the offset it is
            // positive towards the neighbour, and the limit asks for a departure above 0.21.
            const float aside = std::sin(turn) - (place.Normalized() * -1).x;
            turnsToOther[std::size_t(side)] = aside * beside > 0.21F * 0.6F;
        }
        // Either both turn or neither does, although each person is added by a separate call.
        EXPECT_EQ(turnsToOther[0], turnsToOther[1]) << seed;
        pairs += turnsToOther[0] ? 1 : 0;
    }
    EXPECT_GT(pairs, 5);
    EXPECT_LT(pairs, 35);
}

TEST(MeshTest, LoadsItsFileAndRefusesABrokenOne) {
    const auto folder = std::filesystem::temp_directory_path() / ("mesh" + std::to_string(getpid()));
    std::filesystem::create_directories(folder);
    MeshBuilder builder;
    builder.color = {1, 0, 0};
    builder.AddBall({1, 1, 1});
    // Skips part 1, so the file also has to preserve an empty part between two filled ones.
    builder.part = 2;
    builder.AddBox({1, 1, 1});
    const auto mesh = builder.Finish();
    const ResourceFile file{"ball", folder / "ball.mesh"};
    mesh->Save(file.file);
    const auto read = Mesh::Load(file);
    EXPECT_EQ(read->positions, mesh->positions);
    EXPECT_EQ(read->parts, mesh->parts);
    EXPECT_EQ(read->colors[3].g, 0);

    std::filesystem::resize_file(file.file, std::filesystem::file_size(file.file) - 5);
    EXPECT_THROW(Mesh::Load(file), std::runtime_error);
    // One position more than the mesh has, so the shape can't belong to its vertices.
    mesh->shapes.push_back({"Wide", std::vector<Vector3>(mesh->positions.size() + 1), {}});
    mesh->Save(file.file);
    EXPECT_THROW(Mesh::Load(file), std::runtime_error);
    // Removes the previous defect, so that the next refusal has to come from the bones. Their
    // arrays have matching sizes, which leaves the number of bones as the cause.
    mesh->shapes.clear();
    mesh->bones.resize(300, "Spine");
    mesh->intoBones.resize(300);
    mesh->boneIndices.resize(mesh->positions.size());
    mesh->boneWeights.resize(mesh->positions.size());
    mesh->Save(file.file);
    EXPECT_THROW(Mesh::Load(file), std::runtime_error);
    mesh->bones.clear();
    mesh->parts[0][0] = 1'000'000;
    mesh->Save(file.file);
    EXPECT_THROW(Mesh::Load(file), std::runtime_error);
    std::filesystem::remove_all(folder);
}

TEST(ShapeListTest, CoarseTubesLoseRoundnessButNoCorners) {
    const TempFolder folder;
    // Returns the number of positions that a tube with this many segments gets at the given
    // detail.
    const auto corners = [&](const std::string& segments, Mesh::Detail detail) {
        Files::Write(folder / "tube.shapes", "- { tube: 4 4 1, segments: " + segments + " }");
        return ShapeList::Read(folder / "tube.shapes", detail)->positions.size();
    };
    EXPECT_EQ(corners("8", Mesh::Detail::Coarse), corners("8", Mesh::Detail::Fine)); // the floor of a cage
    EXPECT_LT(corners("24", Mesh::Detail::Coarse), corners("24", Mesh::Detail::Fine));
}

TEST(ShapeListTest, AMeshCanBeLikeAnotherInOtherColors) {
    const TempFolder folder;
    // Returns the bytes of the saved mesh, so two shape lists are equal only if everything that is
    // saved agrees.
    const auto saved = [&](std::string_view shapes) {
        Files::Write(folder / "mesh.shapes", shapes);
        ShapeList::Read(folder / "mesh.shapes")->Save(folder / "saved.mesh");
        return Files::Read(folder / "saved.mesh");
    };
    Files::Write(folder / "Red.shapes", "- { box: 1 1 1, color: FF0000 }\n- { ball: 1 1 1, color: FFFFFF }");
    Files::Write(folder / "Green.shapes",
                 "- { like: Red, colors: { FF0000: 00FF00 } }\n- { box: 2 2 2, color: FF0000 }");
    // The small box goes from red to green in Green and from green to blue here. The large box is
    // red in Green and becomes green here; it must not go on to blue, so one list replaces a color
    // just once.
    EXPECT_EQ(saved("- { like: Green, colors: { 00FF00: 0000FF, FF0000: 00FF00 } }"),
              saved("[{ box: 1 1 1, color: 0000FF }, { ball: 1 1 1, color: FFFFFF }, { box: 2 2 2, color: 00FF00 }]"));
    for (const char* refused : {"- { like: Blue }", "- { like: mesh }"}) // a missing mesh, and one like itself
        EXPECT_THROW(saved(refused), std::runtime_error) << refused;
}

TEST(MeshTest, LoadsAnnouncedMeshesOnAnotherThread) {
    const Process process;
    const TempFolder folder;
    Resources& resources = Resources::Get();
    for (const auto& [name, content] : {std::pair("good", "- { ball: 1 1 1 }"), {"bad", "- { ball: 1 one 1 }"}}) {
        const auto file = folder / (std::string(name) + ".shapes");
        Files::Write(file, content);
        resources.Add(name, file);
        Mesh::Announce(name, Mesh::Detail::Coarse);
    }
    // With the latest possible time there is no deadline to end the loading early. A mesh that
    // failed counts as done, otherwise the result would be false.
    EXPECT_TRUE(Mesh::AreAnnouncedLoaded(std::chrono::steady_clock::time_point::max()));
    const auto expected = ShapeList::Read(folder / "good.shapes");
    std::filesystem::remove(folder / "good.shapes"); // it isn't read again
    const auto mesh = Mesh::Get("good");
    ASSERT_TRUE(mesh);
    EXPECT_EQ(mesh->positions, expected->positions);
    // Only the coarse level was announced by name, yet the mesh has both levels.
    ASSERT_TRUE(mesh->Coarse());
    EXPECT_LT(mesh->Coarse()->positions.size(), mesh->positions.size());
    EXPECT_EQ(Mesh::Get("good"), mesh);
    EXPECT_FALSE(Mesh::Get("bad"));
    EXPECT_THAT(Log::GetAllLogs().back()->ToString(), testing::HasSubstr("The resource bad cannot be loaded"));
    // Removes the expected error from the log that later tests in this process share.
    Log::Reset();
}

TEST(MaterialTest, ReadsNumbersAndColours) {
    const auto material = Material::Parse("shader: Unlit\n_Gloss: 0.1234\n_Color: 102030\n_Glow: FF000080\n");
    EXPECT_EQ(material->Shader(), "Unlit");
    EXPECT_FLOAT_EQ(material->GetFloat("_Gloss"), 0.1234F);
    // Six digits get full opacity, FF; eight digits bring their own alpha.
    EXPECT_EQ(material->GetColor("_Color").ToText(), "102030FF");
    EXPECT_EQ(material->GetColor("_Glow").ToText(), "FF000080");
    EXPECT_FALSE(material->Has("_Shine"));
}

TEST(CameraTest, ConvertsWorldToScreenPositionsAndBack) {
    World world;
    Application::Get().SetScreen({1600, 900});
    auto* camera = SceneObject::Make("Camera")->AddComponent<Camera>();
    camera->Object().SetPosition({1, 2, -5});

    // The point lies straight ahead, so it appears in the middle of the 1600 by 900 screen, and z
    // is its distance of 5 from the camera.
    ExpectNear(camera->WorldToScreen({1, 2, 0}), {800, 450, 5});
    EXPECT_GT(camera->WorldToScreen({2, 2, 0}).x, 800);
    EXPECT_GT(camera->WorldToScreen({1, 3, 0}).y, 450);
    EXPECT_LT(camera->WorldToScreen({1, 2, -9}).z, 0) << "behind the camera";

    camera->Object().LookAt({4, 1, 2});
    // The right half of the screen, so the way back must take the offset of the viewport into
    // account as well as the rotation.
    camera->viewport = {0.5F, 0, 0.5F, 1};
    const Vector3 point(3, 2, 1);
    const Vector3 screen = camera->WorldToScreen(point);
    const Ray ray = camera->ScreenToRay(screen.XY());
    // Takes the point of the ray closest to the original point. The two agree only if the ray
    // passes through it.
    ExpectNear(ray.At(Dot(point - ray.origin, ray.direction)), point);
}

TEST(CameraTest, OrthographicCameraReturnsItsPixelSize) {
    World world;
    Application::Get().SetScreen({1280, 720});
    auto* camera = SceneObject::Make("Camera")->AddComponent<Camera>();
    camera->orthographic = true;
    camera->size = 540;
    // Off the centre, so a grid that ignored the camera's position would disagree with the
    // projection.
    camera->Object().SetPosition({30, 0, -10});
    const PixelGrid grid = camera->Pixels();
    const Vector3 screen = camera->WorldToScreen({100, -50, 0});
    EXPECT_NEAR(grid.ToPixels({100, -50}).x, screen.x, 1e-3);
    EXPECT_NEAR(grid.ToPixels({100, -50}).y, screen.y, 1e-3);
}

TEST(StageTest, ContainsOnlyVisibleObjects) {
    World world;
    SceneObject* object = SceneObject::Make("Lamp");
    object->AddComponent<Light>();
    auto* body = object->AddComponent<MeshRenderer>();
    EXPECT_EQ(Stage::Get().lights.size(), 1U);
    // Disabling one component takes it off the stage, while deactivating the object below removes
    // its light without touching the component.
    body->SetEnabled(false);
    EXPECT_TRUE(Stage::Get().renderers.empty());
    object->SetActive(false);
    EXPECT_TRUE(Stage::Get().lights.empty());
    // Active again, so that the last check sees the effect of Destroy and not of the earlier
    // deactivation.
    object->SetActive(true);
    object->Destroy();
    EXPECT_TRUE(Stage::Get().lights.empty());
}

TEST(RendererTest, OwnMaterialsDontAffectOtherRenderers) {
    World world;
    const auto shared = std::make_shared<Material>("Standard");
    auto* one = SceneObject::Make("One")->AddComponent<MeshRenderer>();
    auto* other = SceneObject::Make("Other")->AddComponent<MeshRenderer>();
    one->materials = other->materials = {Asset(shared)};
    // The first call copies the shared material into this renderer's list; later calls return the
    // same copy.
    one->OwnMaterial().SetColor("_Color", {1, 0, 0});
    EXPECT_FALSE(shared->Has("_Color"));
    EXPECT_EQ(&one->OwnMaterial(), one->materials[0].Get().get());

    one->materials = {Asset(shared)};
    one->OwnMaterial().SetFloat("_Shine", 1);
    EXPECT_FALSE(one->OwnMaterial().Has("_Color")) << "a newly assigned material gets a new copy";
}

}
}
