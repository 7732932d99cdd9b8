/*
 * Declares the level panel: cards that show their own state, a view that owns the list of cards,
 * and a controller that decides which one is chosen. The view reads the player data to lock,
 * unlock or hide cards, and reports presses through IBtnClick. The controller keeps the scene of
 * the chosen card until Play is pressed.
 */
#pragma once

#include "game/ui/framework/Controller.h"

class AnalyticProvider;
class GameProgressCtrl;
class Image;
class LevelChangerPanelController;
class PlayerDataHolder;
class Sprite;
class Text;
struct IAudioSystem;
struct PlayerData;

// Cards and the panel's own buttons share one enum, so a single event can carry either kind of
// press.
enum class LevelChangerButtonType
{
    ZuzeRuzeMap = 0,
    RoviZavMap = 1,
    Play = 2,
    Back = 3,
    ComingSoon = 4,
    LastLevel = 5 // where the player was last on Earth: the other cards lead elsewhere
};
// Boost.Describe knows just the enumerators listed here, so a new one must be added to both lists.
BOOST_DESCRIBE_ENUM(LevelChangerButtonType, ZuzeRuzeMap, RoviZavMap, Play, Back, ComingSoon, LastLevel)

// A level to choose. A chosen one grows.
class LevelCard : public Component
{
public:
    void Init(std::function<void()> onClick); // the last one counts
    void SelectCard();
    void UnselectCard();
    void LockCard();
    void UnlockCard();
    void ComingSoon();
    void Show(const std::string& nameTerm, std::shared_ptr<Sprite> picture);
    // Also true for a coming-soon card, since InitButtons locks it before calling ComingSoon.
    bool IsLock() const { return _isLock; }

private:
    void ScaleTo(float scale);

    Ref<Button> _cardButton;
    Ref<Image> _cardImage;
    Ref<Text> _levelName;
    Ref<SceneObject> _selectGO, _blocker, _comingSoon;
    float _selectedScale = 1.12f;
    // Empty until the first Init, which takes that as the sign that the button has no subscription
    // yet.
    std::function<void()> _onClick;
    bool _isLock = false;
    BOOST_DESCRIBE_CLASS(
        LevelCard, (), (), (), (_cardButton, _cardImage, _levelName, _selectGO, _blocker, _comingSoon, _selectedScale))
};

struct LevelChangerButton
{
    // An entry whose type is left at this default is locked by InitButtons.
    LevelChangerButtonType Type = LevelChangerButtonType::ComingSoon;
    // The leading :: is needed because the member bears the same name as its class.
    Ref<::LevelCard> LevelCard;
    // For the LastLevel card this is overwritten by InitButtons from the player data.
    std::string SceneName;
};
BOOST_DESCRIBE_STRUCT(LevelChangerButton, (), (Type, LevelCard, SceneName))

namespace LevelChangerEvents
{
    struct IBtnClick : IEvent<IBtnClick, LevelChangerButtonType>
    {
    };
}

class LevelChangerPanelView : public ViewUi<LevelChangerPanelController, LevelChangerEvents::IBtnClick>
{
public:
    struct LevelLook // of a level that has no card of its own
    {
        // SceneName is compared with the names saved in the player data and must match them
        // exactly.
        std::string SceneName, NameTerm;
        std::shared_ptr<Sprite> Picture;
    };
    Task<> Initialize() override;
    void InitButtons(const PlayerData& player); // unlocks what the player has reached
    // The index must lie within Buttons(), or at() throws; choosing the current index again does
    // nothing.
    void SelectButton(std::size_t index);
    const std::vector<LevelChangerButton>& Buttons() const { return _buttons; }

private:
    const LevelLook* FindEarthLevel(const PlayerData& player) const;
    void ShowEarthLevel(LevelChangerButton& button, const PlayerData& player);

    std::vector<LevelChangerButton> _buttons; // those of the map first, in the order in which they open
    std::vector<LevelLook> _otherLevels;
    Ref<Button> _playButton, _backButton;
    // Empty between InitButtons and the next SelectButton.
    std::optional<std::size_t> _selectedButtonIndex;
    BOOST_DESCRIBE_CLASS(
        LevelChangerPanelView, (ScenarioView), (), (), (_buttons, _otherLevels, _playButton, _backButton))
};
BOOST_DESCRIBE_STRUCT(LevelChangerPanelView::LevelLook, (), (SceneName, NameTerm, Picture))

// `ChangeLevel`: where the saved game goes on.
class LevelChangerPanelController : public Extends<Controller<LevelChangerPanelView>, LevelChangerEvents::IBtnClick>
{
public:
    // The services are kept as references, so they must outlive the controller.
    LevelChangerPanelController(LevelChangerPanelView& view, IWindowHandler& windowHandler,
        AnalyticProvider& analyticProvider, PlayerDataHolder& playerDataHolder, GameProgressCtrl& gameProgressCtrl,
        IAudioSystem& audioSystem);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<LevelChangerEvents::IBtnClick>, LevelChangerButtonType button) override;

private:
    void Choose(std::size_t index);
    // Has a side effect: it sets the player's changeLevel flag, so two calls in a row may give
    // different answers.
    std::size_t FindFirstChoice();
    void Play();

    AnalyticProvider& _analyticProvider;
    PlayerDataHolder& _playerDataHolder;
    GameProgressCtrl& _gameProgressCtrl;
    IAudioSystem& _audioSystem;
    // Filled by Choose, which Open calls too, so Play has a choice to work with before the player
    // touches a card.
    std::string _chosenScene;
};
