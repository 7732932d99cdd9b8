#pragma once

#include "engine/animation/Tween.h"
#include "engine/ui/Controls.h"
#include "game/quests/engine/QuestTaskStatusHolder.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/View.h"

class DetectiveHud;
class HudHandler;
class SettingsHolder;

namespace DetectiveHudEvents
{
    struct IIconClick : IEvent<IIconClick>
    {
    };
}

// The journal's icon. Its red dot says that a quest has gone on since one last looked.
class DetectiveHudVariantView : public View, public IQuestDataObserver<QuestTaskStatuses>
{
public:
    void OnStart() override { _questTaskStatusHolder->Attach(*this); }
    void OnDestroy() override { _questTaskStatusHolder->Detach(*this); }
    void Update(int, const QuestTaskStatuses&) override { SetNotifier(true); }

    const Ref<::Button>& Button() const { return button; }
    void SetNotifier(bool isShown) { redNotifyDot->SetActive(isShown); }
    void EnableAnimation(bool isEnabled); // a pulse that asks for attention
    void SetOpacity(float opacity) { canvasGroup->SetAlpha(opacity); }

private:
    Ref<::Button> button;
    Ref<SceneObject> redNotifyDot;
    Ref<CanvasGroup> canvasGroup;
    Tween _pulse;
    Service<QuestTaskStatusHolder> _questTaskStatusHolder{this};
    BOOST_DESCRIBE_CLASS(DetectiveHudVariantView, (View), (), (), (button, redNotifyDot, canvasGroup))
};

class DetectiveHudView : public ViewUi<DetectiveHud, DetectiveHudEvents::IIconClick>
{
public:
    Task<> Initialize() override;
    void SetActiveState(bool isActive) { _currentView->GetObject().SetActive(isActive); }
    DetectiveHudVariantView& Icon() const { return *_currentView; }

private:
    Ref<DetectiveHudVariantView> _currentView;
    BOOST_DESCRIBE_CLASS(DetectiveHudView, (ScenarioView), (), (), (_currentView))
};

// The way to the quest journal during a level. Levels open it from their graphs. While the journal's tutorial is shown,
// the icon lies above it.
class DetectiveHud : public Extends<Controller<DetectiveHudView>, DetectiveHudEvents::IIconClick>
{
public:
    DetectiveHud(
        DetectiveHudView& view, IWindowHandler& windowHandler, HudHandler* hudHandler, SettingsHolder& settingsHolder);
    void Open(const std::any&) override;
    void OnEvent(EventTag<DetectiveHudEvents::IIconClick>) override;

private:
    void SetActiveState(bool isActive) { ConcreteView.SetActiveState(isActive); }
    void SetOpacity(float opacity) { ConcreteView.Icon().SetOpacity(opacity); }
    void OnOpenWindow(WindowType type);
    void OnCloseWindow(WindowType type);

    static constexpr int orderAboveTutorial = 100;
    HudHandler* _hudHandler;
    SettingsHolder& _settingsHolder;
};
