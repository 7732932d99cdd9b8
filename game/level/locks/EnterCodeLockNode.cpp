/*
 * Opens the keypad window with this node as its ICodeLock and turns the keypad's calls into graph
 * flow. Run keeps the arriving flow and forgets the last entry; the callbacks then fire their
 * outputs with that kept flow.
 */
#include "engine/graph/GraphNode.h"
#include "game/level/locks/ICodeLock.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/WindowType.h"

namespace
{
    // Has the player type a code that the graph knows. Wrong ones may be tried again.
    class EnterCodeLockNode : public GraphNode, public ICodeLock
    {
    public:
        std::vector<int>& EnteredCode() override { return _enteredCode; }
        std::vector<int> Code() const override
        {
            std::vector<int> digits;
            // Goes character by character, so "0420" gives 0, 4, 2, 0 and keeps its leading zero.
            // std::stoi throws on a character that is no digit.
            for (const char digit : _code.Get())
                digits.push_back(std::stoi(std::string(1, digit)));
            return digits;
        }
        void Clear() override
        {
            Forget();
            Fire(_clear, _flow);
        }
        void DisplayText(const std::string& code) override
        {
            // Set before firing, so that nodes reached from the output read the new text.
            _text.value = code;
            Fire(_displayText, _flow);
        }
        void EnterCode() override
        {
            // Length and order must match too. A wrong entry leaves the window open.
            if (_enteredCode == Code())
            {
                _windowHandler->CloseWindow(WindowType::PopupCodeLock);
                return Fire(_unlocked, _flow);
            }
            OnIncorrectCode.Raise();
            Fire(_failed, _flow);
        }

    private:
        void Run(Flow flow)
        {
            // Kept in a member because the callbacks come after Run has returned.
            _flow = std::move(flow);
            Forget();
            _windowHandler->OpenWindow(WindowType::PopupCodeLock, Ref<ICodeLock>(this));
        }
        void Forget()
        {
            _text.value.clear();
            _enteredCode.clear();
        }

        FlowIn _in{this, "In", &EnterCodeLockNode::Run};
        FlowOut _unlocked{this, "Unlocked"}, _failed{this, "Failed"}, _displayText{this, "Display Text"},
            _clear{this, "Clear"};
        ValueIn<std::string> _code{this, "Code"};
        ValueOut<std::string> _text{this, "Text"};
        Service<IWindowHandler> _windowHandler{this};
        Flow _flow;
        std::vector<int> _enteredCode;
    };
    REGISTER_NODE(EnterCodeLockNode)
}
