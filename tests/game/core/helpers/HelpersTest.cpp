/*
 * Checks the small helpers that the rest of the game builds on: lists, random numbers, comparison,
 * maps, asynchronous checks, typed values, visibility, materials, layers, ids and versions. The
 * tests are independent of each other and mostly compare results for ordinary and edge inputs.
 * Those that need objects build a scene without content, with a frame loop beside it.
 */
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/Screen.h"
#include "engine/scene/Scene.h"
#include "engine/ui/RectTransform.h"
#include "game/core/constants/BuildSettings.h"
#include "game/core/helpers/CollectionHelpers.h"
#include "game/core/helpers/ComparisonHelper.h"
#include "game/core/helpers/CoreExtension.h"
#include "game/core/helpers/EntityExtensions.h"
#include "game/core/helpers/EnumType.h"
#include "game/core/helpers/IdFactory.h"
#include "game/core/helpers/VersionConfig.h"
#include "game/level/SceneObjectReference.h"
#include "tests/Story.h"

#include <gmock/gmock.h>

#include <set>

namespace
{
    using List = std::vector<int>;
    using MaybeList = std::optional<List>;

    TEST(CoreExtension, JoinsAndCutsLists)
    {
        // A missing list counts as empty when joined to another, but two missing lists stay
        // missing. Remove takes out every match, and an index past the end changes nothing.
        EXPECT_EQ(CoreExtension::Add<int>({}, List{1, 2}), (List{1, 2}));
        EXPECT_EQ(CoreExtension::Add<int>(List{1}, List{2, 3}), (List{1, 2, 3}));
        EXPECT_EQ(CoreExtension::Add<int>({}, {}), MaybeList());
        EXPECT_EQ(CoreExtension::Remove(List{1, 2, 3, 2}, 2), (List{1, 3}));
        EXPECT_EQ(CoreExtension::RemoveAt(List{1, 2}, 5), (List{1, 2}));
    }

    TEST(CoreExtension, DrawsEvenly)
    {
        std::vector<std::uint64_t> draws{~0ull, 7}; // the first lies in the part that is left over, modulo 5
        std::size_t next = 0;
        const auto source = [&] { return draws[next++]; };
        // The range holds six values, 10 to 15. 2^64 leaves 4 when divided by 6, so the top four
        // draws would favour low results: ~0ull is passed over, and 7 gives 10 + 1 = 11 with the
        // second draw.
        EXPECT_EQ(CoreExtension::Next(source, 10, 16), 10 + 7 % 6);
        EXPECT_EQ(next, 2u);
        // Both draws are used up by now, so an empty range has to be refused before the source is
        // asked.
        EXPECT_THROW(CoreExtension::Next(source, 5, 5), std::out_of_range);
        draws = {~0ull, ~0ull - 1};
        next = 0;
        EXPECT_EQ(CoreExtension::NextLong(source), std::numeric_limits<std::int64_t>::max() - 1);
    }

    TEST(ComparisonHelper, TellsMissingFromEmpty)
    {
        using ComparisonHelper::SafeSequenceEqual;
        EXPECT_TRUE(SafeSequenceEqual(MaybeList(), MaybeList()));
        EXPECT_FALSE(SafeSequenceEqual(MaybeList(), MaybeList(List())));
        EXPECT_FALSE(SafeSequenceEqual(MaybeList(List{1, 2}), MaybeList(List{2, 1})));
        EXPECT_EQ(ComparisonHelper::ToHashCode(List()), 1);
        // An empty list hashes to 1, and 394 is (1 * 397) ^ 7, so that 1 is the start for the
        // first element.
        EXPECT_EQ(ComparisonHelper::ToHashCode(List{7}), 394);
    }

    TEST(DictionaryHelper, FindsAndWrites)
    {
        const std::map<std::string, int> map{{"x", 5}, {"y", 6}};
        // For a missing key the result is the value of the map's first entry, 5, and not 0.
        // GetValueOrNull is the one that can tell a missing key.
        EXPECT_EQ(DictionaryHelper::GetValueOrDefault(map, "z"), 5);
        EXPECT_EQ(DictionaryHelper::GetValueOrNull(map, "z"), nullptr);
        EXPECT_EQ(*DictionaryHelper::GetValueOrNull(map, "y"), 6);
        EXPECT_EQ(DictionaryHelper::ConvertDictionaryToJson(std::map<std::string, int>{{"a", 1}}), R"({ "a" : "1"})");
        EXPECT_EQ(DictionaryHelper::ConvertDictionaryToJson(std::map<int, int>()), "{}");
        // Quotes, backslashes and line breaks in keys and values must be escaped, or reading the
        // text back would fail or give another map.
        const std::map<std::string, std::string> hostile{{"a\"b", "\\\n"}, {"c", "d"}};
        std::map<std::string, std::string> read;
        EXPECT_TRUE(Records::FromText(DictionaryHelper::ConvertDictionaryToJson(hostile), read).empty());
        EXPECT_EQ(read, hostile);
    }

    TEST(IEnumerableExtensions, StopsAtTheFirstThatFails)
    {
        FrameLoop loop;
        struct Validator : Object
        {
            Task<bool> IsSmall(int value)
            {
                co_await NextFrame();
                Tell(std::to_string(value));
                co_return value < 3;
            }
        } validator;
        const std::function<Task<bool>(const int&)> isSmall
            = [&](const int& value) { return validator.IsSmall(value); };
        const auto all = [&](List list)
        {
            const auto task = IEnumerableExtensions::AllAsync<int>(validator, std::move(list), isSmall);
            // Each check waits for a frame, so the task needs steps to get on. The limit of ten
            // keeps a stuck task from hanging the test.
            for (int i = 0; i < 10 && !task.IsDone(); ++i)
                loop.Step(0.02);
            return task.GetOutcome()->Take();
        };
        EXPECT_FALSE(all({1, 3, 2}));
        // 3 is not below 3, so the answer is known there and the 2 behind it is never asked about.
        EXPECT_EQ(Story(), "1 3");
        EXPECT_TRUE(all({1, 2}));
        EXPECT_TRUE(all({}));
        // The run with 1 and 2 told its values as well; they are cleared so that they don't linger
        // in the shared story.
        story.clear();
    }

    struct Fruit : EnumType<int>
    {
        explicit Fruit(int value)
            : EnumType(value)
        {
        }
    };
    struct Metal : EnumType<int>
    {
        explicit Metal(int value)
            : EnumType(value)
        {
        }
    };
    TEST(EnumType, KeepsKindsApart)
    {
        EXPECT_TRUE(Fruit(1) == Fruit(1));
        // The cast compares through the common base, where both hold 1: the kind has to count as
        // well as the value.
        EXPECT_FALSE(static_cast<const EnumType<int>&>(Fruit(1)) == Metal(1));
        // Fruit has no default constructor, so the converter has to supply the object that the
        // text is read into.
        Fruit read = GraphEnumTypeConverter<Fruit>::Create();
        EXPECT_TRUE(Records::FromText(Records::ToText(Fruit(7)), read).empty());
        EXPECT_EQ(read.Value, 7);
    }

    TEST(CameraExtensions, SeesWhatIsInFront)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& eye = scene.Add("Eye");
        Camera& camera = eye.Add<Camera>();
        eye.SetPosition({0, 0, -10});
        // Takes centre and edge length and makes the box's two corners. The camera stands at z -10
        // and looks along +z, so z -20 lies behind it.
        const auto sees = [&](Vector3 center, float size)
        {
            const Vector3 half = Vector3::one * (size / 2);
            return CameraExtensions::IsInCamera(camera, {center - half, center + half});
        };
        EXPECT_TRUE(sees({0, 0, 0}, 1));
        EXPECT_FALSE(sees({0, 0, -20}, 1));
        EXPECT_FALSE(sees({0, 30, 0}, 1));
        EXPECT_FALSE(sees({0, 0, camera.farDistance + 5}, 1));
        // The centre is as high as in the failing case above, but this box reaches from y 0 to 60
        // and so touches the middle of the view.
        EXPECT_TRUE(sees({0, 30, 0}, 60)) << "larger than the picture";
        eye.SetEulerAngles({0, 180, 0});
        EXPECT_FALSE(sees({0, 0, 0}, 1));
    }

    TEST(RendererExtensions, CountsTenPixelsMore)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        auto& element = scene.Add("Element").Add<RectTransform>();
        element.SetPivot({0, 0});
        element.SetSizeDelta({100, 50});
        // With the pivot at 0, 0 the position is the lower left corner. The margin of ten holds at
        // the right and top only: at x -99 one pixel still shows, at -100 none does.
        const auto isVisible = [&](float x, float y)
        {
            element.GetTransform().SetPosition({x, y, 0});
            return RendererExtensions::IsVisible(element);
        };
        const auto width = float(Screen::GetWidth()), height = float(Screen::GetHeight());
        EXPECT_TRUE(isVisible(width + 5, 0));
        EXPECT_FALSE(isVisible(width + 10, 0));
        EXPECT_FALSE(isVisible(0, height + 10));
        EXPECT_TRUE(isVisible(-99, -49));
        EXPECT_FALSE(isVisible(-100, 0));
    }

    TEST(RendererHelper, FreezesOwnMaterialsOnly)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        auto &cat = scene.Add("Cat").Add<MeshRenderer>(), &other = scene.Add("Other").Add<MeshRenderer>();
        const auto fur = std::make_shared<Material>(), eyes = std::make_shared<Material>();
        cat.SetSharedMaterials({fur, eyes, fur});
        other.SetSharedMaterial(fur);
        RendererHelper::SetFreezeShader(cat);
        // The first slot gets the plain frozen shader and the later ones the cutout, even where a
        // later slot holds the same material as the first.
        EXPECT_EQ(cat.GetMaterial(0)->GetShader().name, "Custom/SimpleLitFrozen");
        EXPECT_EQ(cat.GetMaterial(1)->GetShader().name, "Custom/SimpleLitFrozenCutout");
        EXPECT_EQ(cat.GetMaterial(2)->GetShader().name, "Custom/SimpleLitFrozenCutout");
        EXPECT_FLOAT_EQ(cat.GetMaterial(0)->GetFloat("_FresnelContrast"), 0.8f);
        EXPECT_NE(cat.GetMaterial(0)->GetTexture(Material::PropertyId("_FrozenTex")), nullptr);
        // The other renderer shares the fur, so freezing must work on copies; changing the shared
        // material would freeze this one too.
        EXPECT_EQ(other.GetSharedMaterial()->GetShader().name, Shader::Default().name);
    }

    TEST(EntityExtensions, KnowsPlayerAndEnemies)
    {
        FrameLoop loop;
        Scene scene(nullptr);
        SceneObject& object = scene.Add("Somebody");
        EXPECT_FALSE(EntityExtensions::IsPlayer(object) || EntityExtensions::IsEnemy(object));
        object.SetLayer(ObjectLayers::Find("PlayerLayer"));
        EXPECT_TRUE(EntityExtensions::IsPlayer(object));
        object.SetLayer(ObjectLayers::Find("EnemyLayer"));
        EXPECT_TRUE(EntityExtensions::IsEnemy(object));
    }

    TEST(IdFactory, MakesDifferentIds)
    {
        std::set<std::string> ids;
        for (int i = 0; i < 100; ++i)
            ids.insert(IdFactory().NewId());
        EXPECT_EQ(ids.size(), 100u);
        // Sixteen bytes make 24 characters in Base64, and the single byte in the last group makes
        // the ending "==".
        for (const std::string& id : ids)
            EXPECT_TRUE(id.size() == 24 && id.ends_with("==")) << id;
        EXPECT_THAT(IdFactory().NewGuid(),
            testing::MatchesRegex("[0-9a-f]{8}-[0-9a-f]{4}-4[0-9a-f]{3}-[89ab][0-9a-f]{3}-[0-9a-f]{12}"));
    }

    TEST(SceneObjectReference, KnowsItsKind)
    {
        DoorBaseSceneObject door;
        EXPECT_TRUE(Records::FromText(R"({"objectName": "Gate"})", door).empty());
        EXPECT_EQ(&door.ObjectType(), &typeId<DoorBase>);
    }

    TEST(VersionConfig, ComparesAsVersions)
    {
        // Stops the test at once if the version differs, since the lists below would then fail
        // without saying why.
        ASSERT_EQ(BuildSettings::Get().version, "1.0.0") << "the cases below stand around it";
        // Parts are compared as numbers and missing ones add nothing, so "1" equals 1.0.0 and
        // "0.10" is older. Text that is no version asks for nothing and passes.
        for (const char* required : {"1", "1.0", "1.0.0", "0.9.5", "0.10", "", "latest", "1.x"})
            EXPECT_TRUE((VersionConfig{true, required}.IsUpToDate())) << required;
        for (const char* required : {"1.0.1", "1.0.0.1", "2", "1.1"})
            EXPECT_FALSE((VersionConfig{true, required}.IsUpToDate())) << required;
    }
}
