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

    TEST(SceneReader, OverlaysReachEveryComponentAndInnerParts)
    {
        const ContentFolder content;
        content.Write("templates/Frame.json", R"({"children": [
            {"id": "panel", "components": [{"Hinge": {"angle": 1}}, {"Hinge": {"angle": 2}, "enabled": false}],
             "children": [{"id": "title"}]}]})");
        content.Write("templates/Popup.json", R"({"template": "Frame", "components": [{"Gate": {"post": "button"}}],
            "parts": {"panel": {"components": [{"Hinge": {}}, {"Hinge": {}, "enabled": true}, {"Hinge": {"angle": 3}}],
                                "children": [{"id": "button"}]}}})");
        FrameLoop loop;
        Scene scene(nullptr);
        const auto problems = ReadScene(scene, R"([{"id": "popup", "template": "Popup",
            "parts": {"title": {"active": false}, "button": {"position": [1, 0, 0]}, "panl": {}}}])");
        EXPECT_EQ(problems,
            std::vector<std::string>{R"([0](popup).parts.panl is no part of the template; is "panel" meant?)"});
        std::vector<std::pair<float, bool>> hinges;
        for (const Hinge* hinge : scene.FindById("popup/panel")->FindAll<Hinge>())
            hinges.emplace_back(hinge->angle, hinge->IsEnabled());
        EXPECT_EQ(hinges, (std::vector<std::pair<float, bool>>{{1, true}, {2, true}, {3, true}}));
        EXPECT_FALSE(scene.FindById("popup/title")->IsActive());
        EXPECT_EQ(scene.FindById("popup/button")->GetPosition().x, 1);
        EXPECT_EQ(scene.FindById("popup/button")->GetParent(), scene.FindById("popup/panel"));
    }

    TEST(SceneReader, RowsAndIncludedFilesShareTheIdsOfTheirFile)
    {
        const ContentFolder content;
        content.Write("templates/Cellar.json",
            R"({"children": [{"id": "shelf", "components": [{"Gate": {"post": "crate6"}}]}]})");
        FrameLoop loop;
        Scene scene(nullptr);
        const auto problems = ReadScene(scene, R"([{"include": "Cellar"},
            {"id": "crate", "position": [1, 0, 0], "repeat": {"count": 3, "step": [2, 0, 0], "rows": 2, "rowStep": [0, 1, 0]}},
            {"repeat": {"count": 1000000}}])");
        EXPECT_EQ(
            problems, std::vector<std::string>{"[2].repeat wants a count and rows from 1 on, 10000 objects at most"});
        EXPECT_NE(scene.FindById("shelf"), nullptr);
        EXPECT_EQ(scene.FindById("crate6")->GetPosition(), Vector3(5, 1, 0));
        EXPECT_EQ(scene.GetRoots().size(), 7u);
    }

    TEST(SceneReader, NothingContainsItself)
    {
        const ContentFolder content;
        content.Write("templates/Box.json", R"({"children": [{"template": "Lid"}]})");
        content.Write("templates/Lid.json", R"({"template": "Box"})");
        FrameLoop loop;
        Scene scene(nullptr);
        const auto problems = ReadScene(scene, R"([{"template": "Box"}])");
        EXPECT_EQ(problems, std::vector<std::string>{"templates/Lid.json: .template puts \"Box\" into itself"});
    }

    TEST(SceneReader, ProblemsNameTheirPlace)
    {
        const ContentFolder content;
        FrameLoop loop;
        Scene scene(nullptr);
        const auto problems = ReadScene(scene, R"([
            {"id": "a", "colour": 1, "components": [{"Gate": {"hinge": "a", "post": "b", "labl": ""}}, {"Gaet": {}}]},
            {"id": "a", "template": "Window"}])");
        const std::vector<std::string> wanted{R"([0](a).components[1].Gaet is no known component; is "Gate" meant?)",
            R"([0](a) has no member named "colour")", "[1](a).id is there twice",
            R"([1](a).template finds no template "Window")",
            R"([0](a).components[0].Gate.hinge names "object", which has no Hinge)",
            R"([0](a).components[0].Gate.post finds no object "b")",
            R"([0](a).components[0].Gate has no member named "labl"; is "label" meant?)"};
        EXPECT_EQ(problems, wanted);
        Log::TakeProblems();
    }
}
