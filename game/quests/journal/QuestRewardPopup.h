/*
 * Declares the reward popup, its view, the tile for one payout and the stage for a skin. The
 * controller passes the tile payouts to the view, which makes cards of them. A skin takes another
 * way: a stage from the pool shows the model, and its image goes into the view's SkinPicture.
 */
#pragma once

#include "engine/ui/Text.h"
#include "game/quests/journal/QuestRewardPopupData.h"
#include "game/skins/ModelStage.h"
#include "game/ui/framework/CardList.h"
#include "game/ui/framework/Controller.h"

class QuestRewardPopup;
class Skin;
class SkinsController;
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
    // Pictures for the payouts that don't name a sprite of their own. They are described for
    // reflection along with the controls.
    std::shared_ptr<Sprite> _skinBoxSprite, _coinsSprite;
    BOOST_DESCRIBE_CLASS(QuestRewardPopupItemView, (View), (), (), (image, countText, _skinBoxSprite, _coinsSprite))
};

// A skin among them: a hologram that turns.
class QuestRewardStage : public ModelStage
{
public:
    // The caller must connect the stage to a picture only after true, as false means that there is
    // no model on it.
    Task<bool> Show(std::shared_ptr<Skin> skin); // false: too late
    // Stops the turning and clears the model before the base class does its part, so the next user
    // doesn't meet them.
    void OnPush() override;

private:
    Ref<SceneObject> skinContainer;
    ModelPlace _place{this};
    BOOST_DESCRIBE_CLASS(QuestRewardStage, (ModelStage), (), (), (skinContainer))
};

class QuestRewardPopupView : public ViewUi<QuestRewardPopup, QuestRewardPopupEvents::ICloseClick>
{
public:
    Task<> Initialize() override;
    RawImage& SkinPicture() const { return *skinPicture; }
    void SetItems(std::vector<ProductPayout> payouts);
    void SetSkinShown(bool isShown) { skinGroup->SetActive(isShown); }

private:
    Ref<SceneObject> itemsGroup, skinGroup;
    Ref<RawImage> skinPicture;
    Ref<Button> closeButton;
    CardList<QuestRewardPopupItemView> _items{*this};
    BOOST_DESCRIBE_CLASS(
        QuestRewardPopupView, (ScenarioView), (), (), (itemsGroup, skinGroup, skinPicture, closeButton))
};

// Shows what a completed quest gives. Closing it, in whatever way, hands it out.
class QuestRewardPopup : public Extends<Controller<QuestRewardPopupView>, QuestRewardPopupEvents::ICloseClick>
{
public:
    QuestRewardPopup(QuestRewardPopupView& view, IWindowHandler& windowHandler, ViewPool& viewPool,
        SkinsController& skinsController);
    void Open(const std::any& openData) override;
    void OnClose() override;
    // Only closes. The callback is left to OnClose, so that other ways of closing reach it too.
    void OnEvent(EventTag<QuestRewardPopupEvents::ICloseClick>) override { Close(); }

private:
    Task<> ShowSkin(std::shared_ptr<Skin> skin);

    ViewPool& _viewPool;
    SkinsController& _skinsController;
    // A copy of what Open was given, because the callback is needed long after that call has
    // returned.
    QuestRewardPopupData _data;
};
