/*
 * Declares the window that shows what boxes can hold. The view has one text for each of three
 * rarities and knows nothing of how the lists are made; the controller builds them from the
 * collections that it reaches through SkinboxOpenController.
 */
#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "game/ui/framework/Controller.h"

class SkinBoxesInfo;
class SkinboxOpenController;

namespace SkinBoxesInfoEvents
{
    struct ICloseBtnClick : IEvent<ICloseBtnClick>
    {
    };
}

class SkinBoxesInfoView : public ViewUi<SkinBoxesInfo, SkinBoxesInfoEvents::ICloseBtnClick>
{
public:
    Task<> Initialize() override;
    void SetEpicSkinsList(const std::string& names) { _epicSkinsText->SetText(names); }
    void SetRareSkinsList(const std::string& names) { _rareSkinsText->SetText(names); }
    void SetUncommonSkinsList(const std::string& names) { _uncommonSkinsText->SetText(names); }

private:
    Ref<Text> _epicSkinsText, _rareSkinsText, _uncommonSkinsText;
    Ref<Button> _closeBtn;
    // Gives reflection the names of the private controls.
    BOOST_DESCRIBE_CLASS(
        SkinBoxesInfoView, (ScenarioView), (), (), (_epicSkinsText, _rareSkinsText, _uncommonSkinsText, _closeBtn))
};

// What a skin box may hold, by rarity.
class SkinBoxesInfo : public Extends<Controller<SkinBoxesInfoView>, SkinBoxesInfoEvents::ICloseBtnClick>
{
public:
    SkinBoxesInfo(SkinBoxesInfoView& view, IWindowHandler& windowHandler, SkinboxOpenController& skinboxOpenController);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<SkinBoxesInfoEvents::ICloseBtnClick>) override { Close(); }

private:
    // Used by Open as well, so the first fill and a later change of language take the same path.
    void OnLanguageChange();
    SkinboxOpenController& _skinboxOpenController;
};
