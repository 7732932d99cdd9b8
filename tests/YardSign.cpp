#include "engine/ui/Controls.h"
#include "game/ui/framework/Controller.h"

class YardSign;
struct ISignClosed : IEvent<ISignClosed>
{
};

// Has the template's parts as fields and tells what is pressed.
class YardSignView : public ViewUi<YardSign, ISignClosed>
{
public:
    Task<> Initialize() override
    {
        OnClick(_close, [this] { Event1(); });
        co_return;
    }

private:
    Ref<Button> _close;
    BOOST_DESCRIBE_CLASS(YardSignView, (ScenarioView), (), (), (_close))
};

// Decides what follows. The services that it needs are further parameters of its constructor.
class YardSign : public Extends<Controller<YardSignView>, ISignClosed>
{
public:
    using Extends::Extends;
    void OnEvent(EventTag<ISignClosed>) override { Close(); }
};

REGISTER_COMPONENT(YardSignView)
