/*
 * Declares the journal as a view and its controller, joined by four events: close, character,
 * quest and hint clicks. The view raises them and the controller handles them, while it also
 * observes quest statuses and task statuses. The controller builds plain data, tabs and lists of
 * quests, and the view has methods that take such data and put it on the page. Pages change
 * through TurnPage, which gets the change as a function so that it can take place between two
 * slides.
 */
#pragma once

#include "engine/animation/Tween.h"
#include "game/quests/journal/DetectiveQuestPanelView.h"
#include "game/ui/framework/Controller.h"

class DetectiveWindow;
class HouseSkinSavesHolder;
class TimeManager;

namespace DetectiveWindowEvents
{
    struct ICloseClick : IEvent<ICloseClick>
    {
    };
    struct ICharacterClick : IEvent<ICharacterClick, NpcType>
    {
    };
    struct IQuestClick : IEvent<IQuestClick>
    {
    };
    // Travels with the hint click, so that one event serves both ways to pay and the handler
    // learns the quest and the payment together.
    enum class HintPayment
    {
        Apples,
        Advert
    };
    struct IHintClick : IEvent<IHintClick, const DetectiveQuest&, HintPayment>
    {
    };
}

// The tab of a character who gives quests.
class DetectiveNpcView : public View
{
public:
    void OnWake() override;
    void Init(NpcType npcType, std::shared_ptr<Sprite> sprite, bool isAvailable);
    // Switches the marker and nothing else: the tab's type, its picture and its button stay as
    // they were.
    void SetSelected(bool isSelected) { selectedMarker->SetActive(isSelected); }
    ::NpcType NpcType() const { return _npcType; }

    ViewSignal<> Clicked{this};

private:
    ::NpcType _npcType = NpcType::None;
    Ref<Button> button;
    Ref<Image> image;
    Ref<SceneObject> selectedMarker;
    Color colorInactive;
    // Names the private members for reflection. A member that is added to the class but not to
    // this list, as with _npcType, isn't seen by code that walks the description.
    BOOST_DESCRIBE_CLASS(DetectiveNpcView, (View), (), (), (button, image, selectedMarker, colorInactive))
};

class DetectiveWindowView
    : public ViewUi<DetectiveWindow, DetectiveWindowEvents::ICloseClick, DetectiveWindowEvents::ICharacterClick,
          DetectiveWindowEvents::IQuestClick, DetectiveWindowEvents::IHintClick>
{
public:
    // Carries the picture as a string, while DetectiveNpcView::Init takes a loaded sprite, so it
    // has to be turned into one on the way. A Tab left at its defaults belongs to no character and
    // isn't available.
    struct Tab
    {
        ::NpcType npcType = NpcType::None;
        std::string sprite;
        bool isAvailable = false;
    };
    NpcType CurrentNpcType = NpcType::None;

    Task<> Initialize() override;
    void OnPush() override;
    void ShowTabs(std::vector<Tab> tabs, std::function<void(NpcType)> clicked);
    void SelectNpc(NpcType npcType);
    void ShowQuests(const NpcInfoData& npc, const std::vector<DetectiveQuest>& quests);
    void ShowCharacter(const NpcInfoData& npc, bool isKnown);
    // Reads the state from the scene object itself. There is no second flag to keep in step, but
    // whoever switches questContent also changes this answer.
    bool ShowsQuests() const { return questContent->IsActive(); }
    void SetCloseButtonInteractable(bool isInteractable) { closeButton->SetInteractable(isInteractable); }
    void TurnPage(std::function<void()> change); // slides away, changes, and slides back
    void StopPage(); // where it belongs

private:
    void ShowPage(const NpcInfoData& npc, SceneObject& page);
    Tween SlideTo(Vector2 position);
    Task<> ShowNewestTask(std::size_t quest); // at the lower end of its card, which can be longer than the page

    Ref<SceneObject> npcContent, questContent, questPanelRoot, characterContent, unknownCharacterContent;
    Ref<SceneObject> questMarker, characterMarker; // beside the button of the page that is open
    Ref<RectTransform> pageContent;
    Ref<Button> closeButton, characterButton, headerButton, questButton;
    Ref<Text> header, characterDescription;
    Ref<Image> characterFullImage;
    CardList<DetectiveNpcView> _npcList{*this};
    CardList<DetectiveQuestPanelView> _questPanels{*this};
    BOOST_DESCRIBE_CLASS(DetectiveWindowView, (ScenarioView), (), (),
        (npcContent, questContent, questPanelRoot, characterContent, unknownCharacterContent, questMarker,
            characterMarker, pageContent, closeButton, characterButton, headerButton, questButton, header,
            characterDescription, characterFullImage))
};

// The quest journal: the characters, and what each has asked for. The game waits while it is open.
class DetectiveWindow
    : public Extends<Controller<DetectiveWindowView>, DetectiveWindowEvents::ICloseClick,
          DetectiveWindowEvents::ICharacterClick, DetectiveWindowEvents::IQuestClick, DetectiveWindowEvents::IHintClick,
          IQuestDataObserver<QuestStatus>, IQuestDataObserver<QuestTaskStatuses>>
{
public:
    DetectiveWindow(DetectiveWindowView& view, ::IWindowHandler& windowHandler, QuestStatusHolder& questStatusHolder,
        QuestTaskStatusHolder& questTaskStatusHolder, NpcInfoDataList& npcInfoDataList, TimeManager& timeManager,
        HouseSkinSavesHolder& houseSkinSavesHolder, HintSale& hintSale);
    void Open(const std::any& openData) override;
    void OnEvent(EventTag<DetectiveWindowEvents::ICloseClick>) override { Close(); }
    void OnEvent(EventTag<DetectiveWindowEvents::ICharacterClick>, NpcType npcType) override;
    void OnEvent(EventTag<DetectiveWindowEvents::IQuestClick>) override;
    void OnEvent(EventTag<DetectiveWindowEvents::IHintClick>, const DetectiveQuest& quest,
        DetectiveWindowEvents::HintPayment payment) override;
    // The two overloads are told apart by the type of the record, one for each observer base.
    void Update(int id, const QuestStatus& status) override;
    void Update(int id, const QuestTaskStatuses& statuses) override;

private:
    std::vector<DetectiveWindowView::Tab> GetAvailableNpc();
    std::vector<DetectiveQuest> ListQuests(NpcType npcType); // the newest first
    void AddTasks(const QuestInfo& quest, DetectiveQuest& shown); // with the hints of the one under way
    bool IsKnown(NpcType npcType); // by his first quest
    void OpenCharacterContent(NpcType npcType);
    void LoadQuests();
    // Takes ids by value, not the quest of the click: a coroutine can go on after the handler has
    // returned, when a reference to that quest may no longer hold.
    Task<> BuyHint(int questId, TaskId taskId, DetectiveWindowEvents::HintPayment payment);

    // This holder and the services below are kept as references, so they must outlive the window.
    QuestStatusHolder& _questStatusHolder;
    QuestTaskStatusHolder& _questTaskStatusHolder;
    NpcInfoDataList& _npcInfoDataList;
    TimeManager& _timeManager;
    HouseSkinSavesHolder& _houseSkinSavesHolder;
    HintSale& _hintSale;
    bool _isAttaching = false; // hears of every record there is: the page is built once, afterwards
};
