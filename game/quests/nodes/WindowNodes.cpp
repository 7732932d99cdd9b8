/*
 * Graphs open windows through IWindowHandler here, and can hold a flow until a window closes or
 * the screen is covered. OpenWindowNode and ShowPopupTextNode pass the flow on as soon as they
 * have asked for the window. To go on after it closes, a graph puts WaitForWindowToCloseNode
 * behind them, which keeps the waiting flows and listens to the handler's close event.
 */
#include "engine/texts/Localisation.h"
#include "game/quests/nodes/ContentPorts.h"
#include "game/ui/framework/IWindowHandler.h"
#include "game/ui/framework/UiScenarioInstaller.h"
#include "game/ui/framework/WindowType.h"
#include "game/ui/level/PopupText.h"
#include "game/ui/level/ScreenBlockerOpenData.h"

// Nodes that open windows and wait for them.
namespace
{
    struct OpenWindowNode : GraphNode
    {
        FlowOut Out{this, "Out"};
        // The colons reach the type, which the port of the same name hides inside this struct.
        RequiredIn<::WindowType> WindowType{this, "WindowType"};
        FlowIn In{this, "In", &OpenWindowNode::Open};

        void Open(Flow flow)
        {
            _windowHandler->OpenWindow(WindowType.Get());
            Out.Call(flow);
        }
        void Check(const JsonIn& place) const override
        {
            // Just a type authored on the port can be checked; one that comes from elsewhere is
            // unknown before the graph runs.
            if (const auto type = WindowType.FindAuthored())
                UiScenarioInstaller::CheckOpened(place, *type);
        }

    private:
        Service<IWindowHandler> _windowHandler{this};
    };
    REGISTER_NODE(OpenWindowNode)

    // Holds each flow until no window of its type is left to wait for. One that is still being opened isn't awaited.
    class WaitForWindowToCloseNode : public GraphNode
    {
        FlowOut _out{this, "Out"};
        RequiredIn<WindowType> _windowType{this, "WindowType"};
        FlowIn _in{this, "In", &WaitForWindowToCloseNode::Wait};
        Service<IWindowHandler> _windowHandler{this};
        // The node is subscribed to the close event exactly while this list has entries: Wait adds
        // the handler for the first one, and OnClosed removes it after the last.
        std::vector<std::pair<WindowType, Flow>> _waiting;

        void Wait(Flow flow)
        {
            const WindowType type = _windowType.Get();
            if (!_windowHandler->IsOpen(type))
                return _out.Call(flow);
            if (_waiting.empty())
                _windowHandler->CloseWindowEvent().Add(this, &WaitForWindowToCloseNode::OnClosed);
            _waiting.emplace_back(type, std::move(flow));
        }
        // With flows 1 and 3 waiting for type A and 2 for type B, closing A fires 1 and 3 in that
        // order and leaves 2 in the list.
        void OnClosed(WindowType type)
        {
            std::vector<Flow> released;
            for (const auto& [awaited, flow] : _waiting)
                if (awaited == type)
                    released.push_back(flow);
            std::erase_if(_waiting, [type](const auto& each) { return each.first == type; });
            if (_waiting.empty())
                _windowHandler->CloseWindowEvent().Remove(this, &WaitForWindowToCloseNode::OnClosed);
            // Fired last, from a separate list: a released flow may come back to Wait and add to
            // _waiting, which would upset a loop over it and the subscription.
            for (const Flow& flow : released)
                Fire(_out, flow);
        }
    };
    REGISTER_NODE(WaitForWindowToCloseNode)

    // Covers the level. With FadeIn the flow goes on when nothing is seen any more, or when somebody has taken the
    // cover away before.
    class OpenScreenBlockerNode : public GraphNode
    {
        RequiredIn<ScreenBlockerOpenData::Type> _type{this, "Type"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &OpenScreenBlockerNode::Open};
        Service<IWindowHandler> _windowHandler{this};

        Task<> Open(Flow flow)
        {
            const ScreenBlockerOpenData::Type type = _type.Get();
            if (type == ScreenBlockerOpenData::Type::FadeIn)
            {
                // Shared with the callback, which the window may keep and call after this
                // coroutine is done; a local variable would be gone by then.
                const auto isCovered = std::make_shared<bool>(false);
                ScreenBlockerOpenData data{type, [isCovered] { *isCovered = true; }};
                // The opening is awaited first, because until the window is open the test for a
                // closed one below would be true at once.
                co_await _windowHandler->OpenWindowAndWait(WindowType::ScreenBlocker, std::move(data));
                co_await Until(
                    [this, isCovered] { return *isCovered || !_windowHandler->IsOpen(WindowType::ScreenBlocker); });
            }
            else if (type == ScreenBlockerOpenData::Type::Transparent)
                _windowHandler->OpenWindow(WindowType::ScreenBlocker, ScreenBlockerOpenData{type, {}});
            else
                co_return;
            _out.Call(flow);
        }
    };
    REGISTER_NODE(OpenScreenBlockerNode)

    struct ShowPopupTextNode : GraphNode
    {
        TermIn Text{this, "Text"};
        ValueIn<bool> ShowBackground{this, "Show Background"};
        ValueIn<int> Duration{this, "Duration"}; // milliseconds
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &ShowPopupTextNode::Show};

        void Show(Flow flow)
        {
            PopupTextData data;
            // Translated here, so the popup gets finished text instead of a term.
            data.Text = Localisation::Get(Text.Get());
            data.ShowBackground = ShowBackground.Get();
            data.Duration = Duration.Get();
            _windowHandler->OpenWindow(WindowType::PopupText, data);
            // The flow doesn't wait for Duration to pass.
            Out.Call(flow);
        }

    private:
        Service<IWindowHandler> _windowHandler{this};
    };
    REGISTER_NODE(ShowPopupTextNode)
}
