/*
 * Declares a popup that shows a reward as a group of item views, each with a picture and a count.
 * A click on the view's close button comes to the controller as ICloseClick and ends in Close().
 * The controller keeps the data it was opened with and the item views it has put up. Filling is a
 * task, so it can still be running when the window closes, and a number passed to it tells one
 * opening from another.
 */
#pragma once

#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"
#include "game/ui/framework/View.h"
#include "game/ui/level/QuestRewardPopupData.h"

class QuestRewardPopup;
class Sprite;
class ViewPool;

namespace QuestRewardPopupEvents
{
    struct ICloseClick : IEvent<ICloseClick>
    {
    };
}

// One thing of a reward: its picture, and how many.
class QuestRewardPopupItemView : public View
{
public:
    void Init(std::shared_ptr<Sprite> sprite, int count);
    const std::shared_ptr<Sprite>& CoinsSprite() const { return _coinsSprite; }
    const std::shared_ptr<Sprite>& SkinBoxSprite() const { return _skinBoxSprite; }

private:
    Ref<Image> image;
    Ref<Text> countText;
    std::shared_ptr<Sprite> _skinBoxSprite, _coinsSprite;
    BOOST_DESCRIBE_CLASS(QuestRewardPopupItemView, (View), (), (), (image, countText, _skinBoxSprite, _coinsSprite))
};

class QuestRewardPopupView : public ViewUi<QuestRewardPopup, QuestRewardPopupEvents::ICloseClick>
{
public:
    Task<> Initialize() override;
    Transform& ItemsGroup() const { return *itemsGroup; }

private:
    Ref<SceneObject> itemsGroup;
    Ref<Button> closeButton;
    BOOST_DESCRIBE_CLASS(QuestRewardPopupView, (ScenarioView), (), (), (itemsGroup, closeButton))
};

// Shows what a completed quest gives. Closing it, in whatever way, hands it out.
class QuestRewardPopup : public Extends<Controller<QuestRewardPopupView>, QuestRewardPopupEvents::ICloseClick>
{
public:
    QuestRewardPopup(QuestRewardPopupView& view, IWindowHandler& windowHandler, ViewPool& viewPool);
    void Open(const std::any& openData) override;
    void OnClose() override;
    void OnEvent(EventTag<QuestRewardPopupEvents::ICloseClick>) override { Close(); }

private:
    // The payouts come by value because a coroutine keeps its parameters across its waits, while a
    // reference could outlive the caller's list.
    Task<> Fill(std::vector<ProductPayout> payouts, int opening);
    ViewPool& _viewPool;
    std::vector<Ref<QuestRewardPopupItemView>> _items;
    QuestRewardPopupData _data;
    int _opening = 0; // tiles that come after their window was closed go back
};
