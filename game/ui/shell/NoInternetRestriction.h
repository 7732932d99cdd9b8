/*
 * Declares two pairs of view and controller, and the loader that opens the first of them. In each
 * pair the view lists an event type as what it raises and the controller lists the same type as
 * what it handles, so a press travels from the button through the view to OnEvent. The controllers
 * are declared ahead because the views take them as template arguments before they are defined.
 */
#pragma once

#include "game/core/pause/TimeManager.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/WindowType.h"

class AnalyticProvider;
class Graphic;
class InternetCheckerController;

class NoInternetRestriction;
namespace NoInternetRestrictionEvents
{
    // Carries no data: the type alone selects the OnEvent overload, by way of EventTag.
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class NoInternetRestrictionView : public ViewUi<NoInternetRestriction, NoInternetRestrictionEvents::ICloseBtnClick>
{
public:
    Task<> Initialize() override;
    void Show();

private:
    // Show fades and scales this together with _windowRoot and dereferences both unchecked, so
    // both must be set in the scene.
    Ref<Graphic> _tint;
    Ref<SceneObject> _windowRoot;
    Ref<Button> _gotItBtn;
    BOOST_DESCRIBE_CLASS(NoInternetRestrictionView, (ScenarioView), (), (), (_tint, _windowRoot, _gotItBtn))
};

// Play stops: the connection has been gone for a while.
class NoInternetRestriction
    : public Extends<Controller<NoInternetRestrictionView>, NoInternetRestrictionEvents::ICloseBtnClick>
{
public:
    NoInternetRestriction(NoInternetRestrictionView& view, IWindowHandler& windowHandler,
        AnalyticProvider& analyticProvider, TimeManager& timeManager);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<NoInternetRestrictionEvents::ICloseBtnClick>) override;

private:
    AnalyticProvider& _analyticProvider;
    // Kept by reference and used in Open, so it must outlive the controller.
    TimeManager& _timeManager;
};

class NoInternetNotifier;
namespace NoInternetNotifierEvents
{
    struct INoInetBtnClick : IEvent<INoInetBtnClick>
    {
    };
}

class NoInternetNotifierView : public ViewUi<NoInternetNotifier, NoInternetNotifierEvents::INoInetBtnClick>
{
public:
    Task<> Initialize() override;

private:
    Ref<Button> _noInetButton;
    BOOST_DESCRIBE_CLASS(NoInternetNotifierView, (ScenarioView), (), (), (_noInetButton))
};

// A sign in the corner that explains itself when it is pressed.
class NoInternetNotifier : public Extends<Controller<NoInternetNotifierView>, NoInternetNotifierEvents::INoInetBtnClick>
{
public:
    NoInternetNotifier(NoInternetNotifierView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider);
    void OnEvent(EventTag<NoInternetNotifierEvents::INoInetBtnClick>) override;

private:
    AnalyticProvider& _analyticProvider;
};

// Opens the restriction where the connection matters: in the menu and in levels.
class InternetCheckerUiLoader : public Implements<IDisposable>
{
public:
    InternetCheckerUiLoader(InternetCheckerController& internetCheckerController, IWindowHandler& windowHandler);
    // Has to run before the loader is destroyed, because the checker's event holds a pointer to it
    // from the constructor on.
    void Dispose() override;

private:
    // Takes no arguments, as it is registered directly as the handler of the checker's event.
    void ShowNoInternetRestriction() { _windowHandler.OpenWindow(WindowType::NoInternetRestriction); }
    InternetCheckerController& _internetCheckerController;
    IWindowHandler& _windowHandler;
};
