/*
 * Models a gift code and the two windows that redeem it: one takes the text, the other shows the
 * gift and hands it out. Code and rewards are set on the entry view, copied into a
 * PromocodeController and passed by pointer to the second window. Used codes are kept in
 * PromocodesSaveData, reached through its DataHolder, which is what limits the gift to one time
 * across openings. The views turn clicks into events, and the windows react to them.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "game/data/DataHolder.h"
#include "game/data/configuration/ProductPayout.h"
#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"

// Declared without its values, which is enough to hold an ItemType by value below: a scoped enum
// is as big as an int unless told otherwise.
enum class ItemType;

class AnalyticProvider;
class PromocodeRewardItemView;
class TextField;
class WindowPromocodeEnter;
class WindowPromocodeReward;
struct IApplesHolder;
struct IPayoutProvider;

// A code that somebody has found brings a gift, once.

struct PromocodeSaveData
{
    std::string promocode;
    // ApplyPromocode writes true here and adds an entry only when a code is used, so codes that
    // were merely typed leave no trace.
    bool isUsed = false;
    bool operator==(const PromocodeSaveData&) const = default;
};
// A new field must be named here too: code that goes through the described members sees no others.
BOOST_DESCRIBE_STRUCT(PromocodeSaveData, (), (promocode, isUsed))

struct PromocodesSaveData
{
    std::vector<PromocodeSaveData> SaveData;
    bool operator==(const PromocodesSaveData&) const = default;
};
BOOST_DESCRIBE_STRUCT(PromocodesSaveData, (), (SaveData))

enum class RewardType
{
    // Decides which numbers are paid: an Item pays its sub-items, the other two pay the count of
    // the reward.
    Item = 10,
    Apples = 20,
    Skinbox = 30
};
BOOST_DESCRIBE_ENUM(RewardType, Item, Apples, Skinbox)

struct PromocodeRewardSubItem
{
    ItemType itemType{};
    int count = 0;
};
BOOST_DESCRIBE_STRUCT(PromocodeRewardSubItem, (), (itemType, count))

struct PromocodeRewardItem
{
    std::shared_ptr<Sprite> sprite;
    std::string titleKey;
    // Apples or boxes to credit. For an Item it is just the number on the card: with 1 here and a
    // sub-item of 5, the window shows 1 and 5 are credited.
    int count = 0;
    ::RewardType RewardType = ::RewardType::Apples;
    std::vector<PromocodeRewardSubItem> items; // of an Item
};
BOOST_DESCRIBE_STRUCT(PromocodeRewardItem, (), (sprite, titleKey, count, RewardType, items))

// The code of the entry window, with its gift.
class PromocodeController : public Object
{
public:
    // Code and rewards are taken by value and kept as copies; the objects behind the references
    // must outlive the controller.
    PromocodeController(std::string promocode, std::vector<PromocodeRewardItem> promocodesRewards,
        DataHolder<PromocodesSaveData>& saveData, IPayoutProvider& payoutProvider, IApplesHolder& applesHolder,
        AnalyticProvider& analyticProvider)
        : _promocode(std::move(promocode))
        , _promocodesRewards(std::move(promocodesRewards))
        , _saveData(saveData)
        , _payoutProvider(payoutProvider)
        , _applesHolder(applesHolder)
        , _analyticProvider(analyticProvider)
    {
    }
    const std::vector<PromocodeRewardItem>& PromocodesRewards() const { return _promocodesRewards; }
    // The match is exact, capitals and spaces included. A used code is refused just like a wrong
    // one.
    bool IsPromocodeValid(const std::string& promocode) { return promocode == _promocode && !IsPromocodeUsed(); }
    bool ApplyPromocode(); // false: it is used already

private:
    bool IsPromocodeUsed();

    std::string _promocode;
    std::vector<PromocodeRewardItem> _promocodesRewards;
    DataHolder<PromocodesSaveData>& _saveData;
    IPayoutProvider& _payoutProvider;
    IApplesHolder& _applesHolder;
    AnalyticProvider& _analyticProvider;
};

namespace WindowPromocodeEnterEvents
{
    struct ICloseClick : IEvent<ICloseClick>
    {
    };
    struct ICodeSubmit : IEvent<ICodeSubmit, std::string>
    {
    };
}

// The order of the events in this list gives their numbers: Event1 is the close click, Event2 the
// submitted code.
class WindowPromocodeEnterView : public ViewUi<WindowPromocodeEnter, WindowPromocodeEnterEvents::ICloseClick,
                                     WindowPromocodeEnterEvents::ICodeSubmit>
{
public:
    Task<> Initialize() override;
    Task<> OnPop() override;
    void SetEnterErrorActive(bool isActive);
    // Read once, when WindowPromocodeEnter is built, so it must be filled by then; a later change
    // doesn't reach the controller.
    const std::string& Promocode() const { return _promocode; }
    const std::vector<PromocodeRewardItem>& PromocodesRewards() const { return _promocodesRewards; }

private:
    Ref<Image> _imageGift;
    Ref<Button> _buttonClose, _buttonTake;
    Ref<SceneObject> _textEnterError;
    Ref<TextField> _textFieldCode;
    std::string _promocode;
    std::vector<PromocodeRewardItem> _promocodesRewards;
    BOOST_DESCRIBE_CLASS(WindowPromocodeEnterView, (ScenarioView), (), (),
        (_imageGift, _buttonClose, _buttonTake, _textEnterError, _textFieldCode, _promocode, _promocodesRewards))
};

class WindowPromocodeEnter : public Extends<Controller<WindowPromocodeEnterView>,
                                 WindowPromocodeEnterEvents::ICloseClick, WindowPromocodeEnterEvents::ICodeSubmit>
{
public:
    WindowPromocodeEnter(WindowPromocodeEnterView& view, IWindowHandler& windowHandler,
        AnalyticProvider& analyticProvider, DataHolder<PromocodesSaveData>& saveData, IPayoutProvider& payoutProvider,
        IApplesHolder& applesHolder);
    void OnEvent(EventTag<WindowPromocodeEnterEvents::ICloseClick>) override;
    void OnEvent(EventTag<WindowPromocodeEnterEvents::ICodeSubmit>, std::string code) override;

private:
    AnalyticProvider& _analyticProvider;
    // Its address goes to the reward window, so it has to stay in place after this window has
    // closed.
    PromocodeController _promocodeController;
};

namespace WindowPromocodeRewardEvents
{
    // The button matters to the analytics alone; both apply the code.
    enum class BtnType
    {
        Ok = 0,
        Close = 1
    };
    struct IBtnClick : IEvent<IBtnClick, BtnType>
    {
    };
}

class WindowPromocodeRewardView : public ViewUi<WindowPromocodeReward, WindowPromocodeRewardEvents::IBtnClick>
{
public:
    Task<> Initialize() override;
    Transform& RewardHolder() const { return _rewardHolder->GetTransform(); }

private:
    Ref<Button> _buttonClose, _buttonOk;
    Ref<RectTransform> _rewardHolder;
    BOOST_DESCRIBE_CLASS(WindowPromocodeRewardView, (ScenarioView), (), (), (_buttonClose, _buttonOk, _rewardHolder))
};

// The gift of a code: either button takes it. Opened with a PromocodeController*.
class WindowPromocodeReward
    : public Extends<Controller<WindowPromocodeRewardView>, WindowPromocodeRewardEvents::IBtnClick>
{
public:
    WindowPromocodeReward(
        WindowPromocodeRewardView& view, IWindowHandler& windowHandler, AnalyticProvider& analyticProvider);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(
        EventTag<WindowPromocodeRewardEvents::IBtnClick>, WindowPromocodeRewardEvents::BtnType button) override;

private:
    AnalyticProvider& _analyticProvider;
    // The controller inside WindowPromocodeEnter; null if the window was opened with something
    // else, hence the test before each use.
    Ref<PromocodeController> _promocodeController;
    // Kept from the press of a button until OnClose publishes it.
    bool _isRewardReceived = false;
    CardList<PromocodeRewardItemView> _rewards{ConcreteView};
};
