/*
 * Declares three windows, each as a namespace of events, a view that raises them and a controller
 * that handles them. Views know nothing of the services; controllers keep references to them,
 * which therefore have to outlive the controllers. The events are told apart by type, so equal
 * names in different namespaces, such as ICloseBtnClick, don't meet.
 */
#pragma once

#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/services/SocialNetworks.h"
#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class Graphic;
class Text;

// What the start asks and tells before the menu comes.

class PrivacyPolicy;
namespace PrivacyPolicyEvents
{
    // One event carries the button as a value here, while the other two windows have an event type
    // for each outcome.
    enum class PolicyBtnType
    {
        Accept = 0,
        TermsOfUse = 1,
        PrivacyPolicy = 2
    };
    struct IPolicyBtnClick : IEvent<IPolicyBtnClick, PolicyBtnType>
    {
    };
}

class PrivacyPolicyView : public ViewUi<PrivacyPolicy, PrivacyPolicyEvents::IPolicyBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> _accept, _termsOfUse, _privacyPolicy;
    BOOST_DESCRIBE_CLASS(PrivacyPolicyView, (ScenarioView), (), (), (_accept, _termsOfUse, _privacyPolicy))
};

// Stays until it is accepted: the start waits for that.
class PrivacyPolicy : public Extends<Controller<PrivacyPolicyView>, PrivacyPolicyEvents::IPolicyBtnClick>
{
public:
    PrivacyPolicy(PrivacyPolicyView& view, IWindowHandler& windowHandler, GlobalDataHolder& globalDataHolder);
    // Only Accept closes the window; the other two values open a document.
    void OnEvent(EventTag<PrivacyPolicyEvents::IPolicyBtnClick>, PrivacyPolicyEvents::PolicyBtnType button) override;

private:
    GlobalDataHolder& _globalDataHolder;
};

class Requirements;
namespace RequirementsEvents
{
    // First in the base list of RequirementsView and therefore raised by Event1; IGotItBtnClick is
    // second and raised by Event2.
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
    struct IGotItBtnClick : IEvent<IGotItBtnClick>
    {
    };
}

class RequirementsView
    : public ViewUi<Requirements, RequirementsEvents::ICloseBtnClick, RequirementsEvents::IGotItBtnClick>
{
public:
    Task<> Initialize() override;
    // Sets the text and starts the opening animation in one call. UpdateGameView splits the two,
    // because its text can change while it is open.
    void Show(const std::string& description);

private:
    Ref<Button> _closeBtn, _gotItBtn;
    // The tint and the window root are handed to the opening animation together.
    Ref<Graphic> _tint;
    Ref<SceneObject> _windowRoot;
    Ref<Text> _description;
    BOOST_DESCRIBE_CLASS(
        RequirementsView, (ScenarioView), (), (), (_closeBtn, _gotItBtn, _tint, _windowRoot, _description))
};

// The device has less memory than the game would like. It starts all the same.
class Requirements : public Extends<Controller<RequirementsView>, RequirementsEvents::ICloseBtnClick,
                         RequirementsEvents::IGotItBtnClick>
{
public:
    Requirements(RequirementsView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider,
        GameScripts::Configs::IConfigHolder& configHolder);
    // Ignores openData and takes the amounts from the configuration.
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<RequirementsEvents::ICloseBtnClick>) override;
    void OnEvent(EventTag<RequirementsEvents::IGotItBtnClick>) override;

private:
    AnalyticProvider& _analyticProvider;
    // Asked at each opening, so the text shows the configuration of that moment.
    GameScripts::Configs::IConfigHolder& _configHolder;
};

class UpdateGame;
namespace UpdateGameEvents
{
    // Raised by two buttons, close and later.
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
    struct IUpdateBtnClick : IEvent<IUpdateBtnClick>
    {
    };
}

class UpdateGameView : public ViewUi<UpdateGame, UpdateGameEvents::ICloseBtnClick, UpdateGameEvents::IUpdateBtnClick>
{
public:
    Task<> Initialize() override;
    void Show();
    // Doesn't animate, so a change of language replaces the text without playing the opening
    // again.
    void SetDescription(const std::string& description);

private:
    Ref<Button> _closeBtn, _laterBtn, _updateBtn;
    Ref<Graphic> _tint;
    Ref<SceneObject> _windowRoot;
    Ref<Text> _descriptionTxt;
    // The list must name existing members: a renamed field has to be renamed here, too, or the
    // build fails.
    BOOST_DESCRIBE_CLASS(
        UpdateGameView, (ScenarioView), (), (), (_closeBtn, _laterBtn, _updateBtn, _tint, _windowRoot, _descriptionTxt))
};

// There is a newer version in the store.
class UpdateGame
    : public Extends<Controller<UpdateGameView>, UpdateGameEvents::ICloseBtnClick, UpdateGameEvents::IUpdateBtnClick>
{
public:
    UpdateGame(GameScripts::Configs::IConfigHolder& configHolder, UpdateGameView& view, IWindowHandler& windowHandler,
        AnalyticProvider& analyticProvider);
    void Open(const std::any& openData) override;
    // Just closes; unlike the update click, it reports nothing to the analytics.
    void OnEvent(EventTag<UpdateGameEvents::ICloseBtnClick>) override { Close(); }
    void OnEvent(EventTag<UpdateGameEvents::IUpdateBtnClick>) override;

private:
    // Used both at opening and as the listener for a change of language, so it must stay free of
    // anything that should happen once per opening.
    void Describe();
    GameScripts::Configs::IConfigHolder& _configHolder;
    AnalyticProvider& _analyticProvider;
};
