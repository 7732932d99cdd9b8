#pragma once

#include "game/data/configuration/ConfigHolder.h"
#include "game/data/records/GlobalDataHolder.h"
#include "game/ui/framework/OpenWindowValidators.h"
#include "game/ui/framework/WindowHandler.h"
#include "game/ui/framework/WindowTypeName.h"

class SpecialOfferModel;
struct IDailyBonusShower;

enum class WindowQueueCondition
{
    None = 0,
    UpdateAvailable = 1,
    DeviceSuitability = 2, // not enough memory
    RateUsToShow = 3,
    SaleAdsToShow = 4,
    PrivacyPolicyToShow = 5,
    NoInternet = 6,
    NoFreeSpace = 7,
    SpecialOfferAvailable = 10,
    Always = 15,
    DailyBonus = 16
};
BOOST_DESCRIBE_ENUM(WindowQueueCondition, None, UpdateAvailable, DeviceSuitability, RateUsToShow, SaleAdsToShow,
    PrivacyPolicyToShow, NoInternet, NoFreeSpace, SpecialOfferAvailable, Always, DailyBonus)

// A popup that may come by itself after the start.
struct WindowQueueSettings
{
    WindowType windowType{};
    int Priority = 0; // higher ones open first
    WindowQueueCondition condition = WindowQueueCondition::None;
    bool skipOtherWindows = false; // nothing comes after it
    std::any OpenData; // set while the game runs
};
BOOST_DESCRIBE_STRUCT(WindowQueueSettings, (), (windowType, Priority, condition, skipOtherWindows))

// The handler that every scene runs: before a window opens it asks the validators, and it shows the queue of popups
// after the start, three in a row at most.
class WindowHandlerWrapper : public Extends<WindowHandler>
{
public:
    WindowHandlerWrapper(GlobalDataHolder& globalDataHolder, IDailyBonusShower* dailyBonusShower,
        SpecialOfferModel* specialOfferModel, WindowBuilder& windowBuilder,
        GameScripts::Configs::IConfigHolder& configHolder, IInternetStatus& internetStatus,
        std::vector<WindowQueueSettings> windowQueueSettings, WindowHandlerGlobal& windowHandlerGlobal,
        std::vector<IOpenWindowValidator*> validators, IWindowControllerFactory& controllerFactory,
        bool multiTouchBlocked);

    bool IsInitialized() const override { return _controllerFactory.IsInitialized(); }
    Task<> OpenWindow(WindowRequestPointer request) override;
    bool IsDeferred(WindowType type) const override;

    void PopulateQueue();
    std::size_t PopupsToShow() const { return _windowsInQueue.size(); }
    Task<> OpenMostPrioritizedWindow(bool openRecursively);
    bool HaveToShow(WindowQueueCondition condition);
    bool NoFreeSpace();
    // From now on two fingers at once open nothing, where the scene wants it so.
    void InitializeMultiTouchBlocked() { MultiTouchBlocked = _multiTouchBlockedInjected; }

    bool MultiTouchBlocked = false;
    bool IsShowingWindowQueue = false; // until the last popup of the chain is closed
    Signal<WindowType> OnLastAutoPopupShowed; // the popup that ends the chain, opened or refused

protected:
    void OnShown(IWindowController& window) override;

private:
    Task<WindowVerdict> Validate(WindowType type, std::any openData);
    Task<> OpenPopup(WindowType type, std::any openData);
    WindowQueueSettings& SettingsOf(WindowType type);
    Task<> GoOnAfter(WindowType popup, bool isLast);

    static constexpr int MaxShowedPopupCount = 3;
    static constexpr double _countdownDuration = 5 * 60; // seconds

    std::vector<WindowQueueSettings> _windowQueueSettings;
    std::vector<WindowType> _windowsInQueue;
    int _showedPopupsCount = 0;
    std::optional<double> _countdownStart; // real time
    bool _multiTouchBlockedInjected;

    GlobalDataHolder& _globalDataHolder;
    IDailyBonusShower* _dailyBonusShower;
    SpecialOfferModel* _specialOfferModel;
    GameScripts::Configs::IConfigHolder& _configHolder;
    IInternetStatus& _internetStatus;
    std::vector<IOpenWindowValidator*> _validators;
    IWindowControllerFactory& _controllerFactory;
};
