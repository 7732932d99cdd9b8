/*
 * These graph nodes show and hide what guides the player: a timed text in the main hint panel, the
 * help arrow, and a sign above a target. A flow enters at In, the node asks a player or hint
 * service to do the work, and the flow leaves at Out, even where there was no arrow or target to
 * act on. The two marker nodes share no state of their own: a sign is hidden by giving the same
 * Transform it was shown for.
 */
#include "game/level/markers/HintModel.h"
#include "game/player/PlayerControllerNew.h"
#include "game/player/effects/HelpArrow.h"
#include "game/player/effects/ScreenHintsHandler.h"
#include "game/quests/nodes/ContentPorts.h"

// Nodes for messages and signs that belong to no task.
namespace
{
    // Shows a text in the main hint panel for so many whole seconds. One that is told again meanwhile goes with the
    // first.
    class PromptMessageNode : public GraphNode
    {
        TermIn _message{this, "Message"};
        ValueIn<float> _duration{this, "Duration", 4};
        ValueIn<bool> _waitForComplete{this, "Wait For Complete"};
        FlowOut _out{this, "Out"};
        FlowIn _in{this, "In", &PromptMessageNode::Prompt};
        Service<ScreenHintsHandler> _screenHintsHandler{this};

        // The display runs whether or not it is awaited; the flag decides just whether Out is held
        // until the text's time is over.
        Task<> Prompt(Flow flow)
        {
            const bool isAwaited = _waitForComplete.Get();
            const Task<> display = Display();
            if (isAwaited)
                co_await display;
            _out.Call(flow);
        }
        // With no main panel yet, the text is put off until one is added, and an awaited flow goes
        // on at once instead of hanging on a panel that may not come.
        Task<> Display()
        {
            if (_duration.Get() <= 0)
                co_return;
            if (_screenHintsHandler->Find(ScreenHintType::Main) == nullptr)
            {
                _screenHintsHandler->OnHintAdded.Add(this, &PromptMessageNode::OnHintAdded); // nobody waits for that
                co_return;
            }
            const Task<> show = Show();
            co_await show;
        }
        void OnHintAdded(ScreenHintType type)
        {
            if (type != ScreenHintType::Main)
                return;
            // Removed before showing, so that a later main panel doesn't bring the same message up
            // again.
            _screenHintsHandler->OnHintAdded.Remove(this, &PromptMessageNode::OnHintAdded);
            Show();
        }
        // The ports are read here, so a message that was put off takes the text and duration they
        // hold when the panel appears.
        Task<> Show()
        {
            const std::string text = Localisation::Get(_message.Get());
            if (ScreenHint* panel = _screenHintsHandler->Find(ScreenHintType::Main))
                panel->ShowHint(text);
            // The fraction is cut off: 2.9 waits 2 seconds.
            co_await Seconds(int(_duration.Get()));
            // The panel is looked up anew because it may have gone during the wait, and it is left
            // alone if it shows another text by now.
            if (ScreenHint* panel = _screenHintsHandler->Find(ScreenHintType::Main); panel && panel->Shows(text))
                panel->HideHint();
        }
    };
    REGISTER_NODE(PromptMessageNode)

    struct HideArrow : GraphNode // until the next arrow hint is shown; its target stays
    {
        FlowIn In{this, "In", &HideArrow::Hide};
        FlowOut Out{this, "Out"};

        void Hide(Flow flow)
        {
            if (HelpArrow* arrow = _playerController->HelpArrow())
                arrow->SetVisible(false);
            Out.Call(flow);
        }

    private:
        Service<PlayerControllerNew> _playerController{this};
    };
    REGISTER_NODE(HideArrow)

    // A sign floats above the target until it is hidden.
    struct ShowHelpMarkerNode : GraphNode
    {
        RequiredIn<Ref<Transform>> Target{this, "Target"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &ShowHelpMarkerNode::Show};

        Task<> Show(Flow flow)
        {
            const Ref<Transform> target = Target.Get();
            // Awaited, so Out is called after ShowHint has finished.
            if (Need(target) != nullptr)
                co_await _hintModel->ShowHint({target, HintType::AttentionIcon, HintAxis::Top, {}, nullptr, ""});
            Out.Call(flow);
        }

    private:
        Service<HintModel> _hintModel{this};
    };
    REGISTER_NODE(ShowHelpMarkerNode)

    struct HideHelpMarkerNode : GraphNode
    {
        RequiredIn<Ref<Transform>> Target{this, "Target"};
        FlowOut Out{this, "Out"};
        FlowIn In{this, "In", &HideHelpMarkerNode::Hide};

        void Hide(Flow flow)
        {
            if (const Transform* target = Need(Target.Get()))
                _hintModel->HideHint(target);
            Out.Call(flow);
        }

    private:
        Service<HintModel> _hintModel{this};
    };
    REGISTER_NODE(HideHelpMarkerNode)
}
