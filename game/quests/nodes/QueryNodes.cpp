/*
 * These nodes give graphs the configuration, the tutorial state and the equipped house skin. Most
 * compute their answer from a service when the port is read, so it follows the game's state.
 * GetCommonConfigNode differs: it keeps a copy taken once, either on injection or at the first
 * configuration event. CompareWithCurrentSkinCityNode is the one that steers a flow instead of
 * giving a value.
 */
#include "engine/graph/CallableNodes.h"
#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/skins/HouseSkins.h"

// Nodes that answer questions about the game. Fields of the configuration are read with GetFieldNode.
namespace
{
    // What was configured first counts; an empty record until then.
    class GetCommonConfigNode : public PureFunctionNode<CommonConfig>
    {
    public:
        // If the configuration is there already it is copied at once and no event is awaited;
        // otherwise the node subscribes and answers with a default CommonConfig until the event
        // comes.
        void Inject(GameScripts::Configs::IConfigHolder& configHolder)
        {
            _configHolder = &configHolder;
            if (configHolder.IsInit())
                _config = configHolder.CommonConfig();
            else
                configHolder.CommonConfigEvent.Add(this, &GetCommonConfigNode::OnConfig);
        }

    private:
        void OnConfig(const CommonConfig& config)
        {
            // Unsubscribing at the first event is what keeps the first configuration: a later one
            // doesn't reach the node. The holder is remembered for this call.
            _configHolder->CommonConfigEvent.Remove(this, &GetCommonConfigNode::OnConfig);
            _config = config;
        }
        CommonConfig Invoke() override { return _config; }
        GameScripts::Configs::IConfigHolder* _configHolder = nullptr;
        CommonConfig _config;
    };
    REGISTER_NODE(GetCommonConfigNode)

    struct GetQuestsConfigNode : GraphNode
    {
        ValueOut<QuestsConfigs> Config{this, "Config", [this] { return _configHolder->QuestsConfigs(); }};

    private:
        Service<GameScripts::Configs::IConfigHolder> _configHolder{this};
    };
    REGISTER_NODE(GetQuestsConfigNode)

    struct IsTutorialNode : GraphNode
    {
        // Read from the data at the time of asking, so the answer changes when the tutorial ends.
        ValueOut<bool> IsTutorial{this, "IsTutorial", [this] { return _globalDataHolder->Data().isTutorialActive; }};

    private:
        Service<GlobalDataHolder> _globalDataHolder{this};
    };
    REGISTER_NODE(IsTutorialNode)

    class EquippedSkinEqualsNode : public PureFunctionNode<bool, std::string>
    {
    public:
        EquippedSkinEqualsNode()
            : PureFunctionNode("skinId")
        {
        }

    private:
        // The same comparison as in CompareWithCurrentSkinCityNode, given as a value for other
        // ports.
        bool Invoke(std::string skinId) override { return _houseSkinSavesHolder->EquippedSkin() == skinId; }
        Service<HouseSkinSavesHolder> _houseSkinSavesHolder{this};
    };
    REGISTER_NODE(EquippedSkinEqualsNode)

    struct CompareWithCurrentSkinCityNode : GraphNode
    {
        RequiredIn<std::string> SkinCityName{this, "Skin city name"};
        FlowOut True{this, "True"}, False{this, "False"};
        FlowIn In{this, "In", &CompareWithCurrentSkinCityNode::Compare};

        // Exactly one of the two outputs gets the flow: with skin "A" equipped, "A" leads to True
        // and "B" to False.
        void Compare(Flow flow)
        {
            (_houseSkinSavesHolder->EquippedSkin() == SkinCityName.Get() ? True : False).Call(flow);
        }

    private:
        Service<HouseSkinSavesHolder> _houseSkinSavesHolder{this};
    };
    REGISTER_NODE(CompareWithCurrentSkinCityNode)
}
