/*
 * Offers the wheel's sectors in a dropdown and gives the chosen index to the model. The list is
 * rebuilt whenever the page is enabled, once the model is ready, with one option per sector in the
 * model's order.
 */
#include "game/devtools/cheats/CheatWheelTabView.h"

#include "game/menu/wheel/WheelOfFortuneModel.h"

REGISTER_COMPONENT(CheatWheelTabView)

void CheatWheelTabView::OnWake()
{
    TabView::OnWake();
    _applyButton->clicked.Add(this, &CheatWheelTabView::Apply);
}

Task<> CheatWheelTabView::ShowSectors()
{
    co_await Until([this] { return _wheelOfFortuneModel->IsInit(); });
    std::vector<std::string> options;
    for (const Ref<FortuneSector>& sector : _wheelOfFortuneModel->FortuneSectors())
    {
        const std::shared_ptr<Sprite> picture = sector->GetPicture();
        // A count of 5 with a picture named "coin" gives "x5 <sprite=coin>", and without a picture
        // "x5".
        options.push_back("x" + std::to_string(sector->BundleData().count)
            + (picture == nullptr ? "" : " <sprite=" + picture->name + ">"));
    }
    _winSectorsDropdown->SetOptions(std::move(options));
}

void CheatWheelTabView::Apply()
{
    _wheelOfFortuneModel->CheatWinIndex = _winSectorsDropdown->GetValue();
    DisableButton(_applyButton, 2);
}
