#include "engine/scene/RegisterComponent.h"
#include "engine/scene/Template.h"
#include "tests/ContentFolder.h"
#include "tests/SceneText.h"
#include "tests/Story.h"

namespace
{
    struct Hinge : Component
    {
        float angle = 0;
        BOOST_DESCRIBE_CLASS(Hinge, (), (angle), (), ())
    };
    REGISTER_COMPONENT(Hinge)

    class Gate : public Component
    {
    public:
        void OnWake() override { Tell("wake:" + GetObject().name + ":" + std::to_string(int(_hinge->angle))); }
        void Slam(double force) { Tell("slam" + std::to_string(int(force))); }

    private:
        Ref<Hinge> _hinge;
        Ref<SceneObject> _post;
        std::vector<Vector3> _way;
        std::string _label = "none";
        BOOST_DESCRIBE_CLASS(Gate, (), (), (), (_hinge, _post, _way, _label, Slam))
    };
    REGISTER_COMPONENT(Gate)

    TEST(SceneReader, InstancesOverlayTheirTemplateAndReferencesPointAnywhere)
    {
        const ContentFolder content;
        content.Write("templates/Gate.json", R"({
            "components": [{"Gate": {"hinge": "hinge", "way": [[1, 2, 3], {"x": 4}], "label": "gate"}}],
            "children": [{"id": "hinge", "name": "Hinge", "position": [1, 0, 0], "components": [{"Hinge": {"angle": 10}}]}]})");
        FrameLoop loop;
        Scene scene(nullptr);
        const auto problems = ReadScene(scene, R"([
            {"id": "north", "template": "Gate", "position": [0, 0, 5], "components": [{"Gate": {"post": "post"}}]},
            {"template": "Gate", "name": "South", "components": [{"Gate": {"hinge": "north/hinge"}}]},
            {"id": "post", "active": false}])");
        EXPECT_EQ(problems, std::vector<std::string>());
        EXPECT_EQ(scene.FindById("north/hinge")->GetPosition(), Vector3(1, 0, 5));
        scene.FindById("north/hinge")->Find<Hinge>()->angle = 20;
        scene.Open();
        EXPECT_EQ(Story(), "wake:Gate:20 wake:South:20");

        Component& gate = *scene.Find<Gate>();
        EXPECT_TRUE(gate.GetType().call(gate, "Slam", {3, ""}));
        EXPECT_FALSE(gate.GetType().call(gate, "Slum", {}));
        EXPECT_EQ(Story(), "slam3");

        Assets::Load<Template>("Gate")->Instantiate(scene);
        EXPECT_EQ(Story(), "wake:Gate(Clone):10");
        const auto stored = Assets::Load<Template>("Gate");
        EXPECT_EQ(stored->GetPrototype().name, "Gate");
        EXPECT_EQ(stored->GetPrototype().FindInChildren<Hinge>()->angle, 10);
        EXPECT_TRUE(stored->Find<Gate>() != nullptr && stored->Find<Hinge>() == nullptr);
        loop.Step(0.02);
        EXPECT_EQ(Story(), ""); // what is stored never wakes
        EXPECT_EQ(Log::TakeProblems(), std::vector<std::string>());
    }

    TEST(SceneReader, ATemplateMayBuildOnAnotherAndReferToItself)
    {
        const ContentFolder content;
        content.Write("templates/Gate.json",
            R"({"id": "gate", "components": [{"Gate": {"hinge": "gate"}, "Hinge": {"angle": 1}}]})");
        content.Write("templates/BigGate.json", R"({"template": "Gate", "components": [{"Hinge": {"angle": 2}}]})");
        FrameLoop loop;
        Scene scene(nullptr);
        EXPECT_EQ(ReadScene(scene, R"([{"template": "BigGate"}])"), std::vector<std::string>());
        scene.Open();
        EXPECT_EQ(Story(), "wake:BigGate:2");
    }

    TEST(SceneReader, NothingContainsItself)
    {
        const ContentFolder content;
        content.Write("templates/Box.json", R"({"children": [{"template": "Lid"}]})");
        content.Write("templates/Lid.json", R"({"template": "Box"})");
        FrameLoop loop;
        Scene scene(nullptr);
        const auto problems = ReadScene(scene, R"([{"template": "Box"}])");
        EXPECT_EQ(problems, std::vector<std::string>{".template puts \"Box\" into itself"});
    }

    TEST(SceneReader, ProblemsNameTheirPlace)
    {
        const ContentFolder content;
        FrameLoop loop;
        Scene scene(nullptr);
        const auto problems = ReadScene(scene, R"([
            {"id": "a", "colour": 1, "components": [{"Gate": {"hinge": "a", "post": "b", "labl": ""}}, {"Door": {}}]},
            {"id": "a", "template": "Window"}])");
        const std::vector<std::string> wanted{"[0].components[1].Door is no known component",
            "[0] has no member named \"colour\"", "[1].id is there twice", "[1].template finds no template \"Window\"",
            "[0].components[0].Gate.hinge names \"object\", which has no Hinge",
            "[0].components[0].Gate.post finds no object \"b\"", "[0].components[0].Gate has no member named \"labl\""};
        EXPECT_EQ(problems, wanted);
        Log::TakeProblems();
    }
}
