#pragma once

#include "game/minigames/MinigameFacade.h"
#include "game/minigames/eavesdropping/MinigameEavesdroppingProcessors.h"

class Container;
class PlayerDataHolder;
class ViewPool;
struct IWindowHandler;

// Some people whisper in turns. The player turns to whoever talks before he has missed too much, and stays with him.
class MinigameEavesdroppingFacade : public Extends<MinigameFacade>
{
public:
    MinigameEavesdroppingFacade(MinigameHelper& minigameHelper, ViewPool& viewPool,
        MinigameEavesdropingTimeProcessor& timeProcessor, MinigameEavesdroppingRaycastProcessor& raycastProcessor,
        MinigameEavesdroppingDataProvider& dataProvider, PlayerDataHolder& playerDataHolder, IAudioSystem& audioSystem,
        IWindowHandler& windowHandler);
    MinigameEavesdroppingView* View() const { return _minigameView.Get(); }
    MemberView* CurrentMember() const { return _currentMember.Get(); } // whoever talks now, or will next

    Signal<EndGameReason> EndGameShown; // it is decided
    Signal<std::shared_ptr<Sprite>> MemberIconUpdated; // whom to look for; none between the talks

protected:
    Task<bool> Prepare() override;
    void Begin() override;
    void ShowResult(EndGameReason reason) override;
    void Clear() override;
    bool RestartsLevel(EndGameReason reason) const override { return reason == EndGameReason::Lose; }

private:
    void SetCurrentMember();
    void OnDelayStarted();
    void OnFindTimerStarted();
    void OnTargetChanged(MemberView& member);
    void OnTargetLost();
    void OnIncorrectListeningTicked();
    void OnTalkingEnded();
    void Fall();
    void ShowBanner();
    void StopProcessors();

    ViewPool& _viewPool;
    MinigameEavesdropingTimeProcessor& _timeProcessor;
    MinigameEavesdroppingRaycastProcessor& _raycastProcessor;
    MinigameEavesdroppingDataProvider& _dataProvider;
    PlayerDataHolder& _playerDataHolder;
    IAudioSystem& _audioSystem;
    IWindowHandler& _windowHandler;
    Ref<MinigameEavesdroppingView> _minigameView;
    Ref<MemberView> _currentMember;
    bool _isFindTimerStarted = false, _isEavesdroppingStarted = false;
    int _currentEavesdroppings = 0; // heard to the end
};

struct MinigameEavesdroppingInstaller
{
    static void Install(Container& container);
};
