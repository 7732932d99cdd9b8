/*
 * Runs the quest journal: the view lays out tabs, quest cards and character pages, and the
 * controller fills them from the quest database, the two status holders and the hint sale. Open
 * attaches to the holders and loads the quests. After that LoadQuests builds the quest page anew
 * on a click, a status update or a newly opened hint. The view's CurrentNpcType is the shared
 * choice of whose page is loaded, so SelectNpc has to come before a page is filled.
 */
#include "game/quests/journal/DetectiveWindow.h"

#include "engine/ui/Text.h"
#include "game/core/constants/Const.h"
#include "game/core/pause/TimeManager.h"
#include "game/core/text/LocalizationTerms.h"
#include "game/skins/HouseSkins.h"
#include "game/ui/framework/WindowType.h"

using DetectiveWindowEvents::HintPayment;

REGISTER_COMPONENT(DetectiveNpcView)
REGISTER_COMPONENT(DetectiveWindowView)

void DetectiveNpcView::OnWake()
{
    View::OnWake();
    button->clicked.Add(this, [this] { Clicked.Raise(); });
}

void DetectiveNpcView::Init(::NpcType npcType, std::shared_ptr<Sprite> sprite, bool isAvailable)
{
    _npcType = npcType;
    image->SetSprite(std::move(sprite));
    image->SetColor(isAvailable ? Color() : colorInactive);
}

Task<> DetectiveWindowView::Initialize()
{
    co_await ScenarioView::Initialize();
    OnClick(closeButton, [this] { Event1(); });
    OnClick(characterButton, [this] { Event2(CurrentNpcType); });
    OnClick(headerButton, [this] { Event2(CurrentNpcType); });
    OnClick(questButton, [this] { Event3(); });
}

void DetectiveWindowView::OnPush()
{
    // A slide cut short would otherwise leave the page out of place for the next opening.
    StopPage();
    ScenarioView::OnPush();
}

void DetectiveWindowView::ShowTabs(std::vector<Tab> tabs, std::function<void(NpcType)> clicked)
{
    _npcList.Show(*npcContent, "DetectiveNpcView", std::move(tabs),
        [this, clicked = std::move(clicked)](DetectiveNpcView& view, const Tab& tab)
        {
            // A tab without a sprite name gets no sprite, and nothing is loaded for it.
            view.Init(tab.npcType, tab.sprite.empty() ? nullptr : Assets::Load<Sprite>(tab.sprite), tab.isAvailable);
            view.SetSelected(tab.npcType == CurrentNpcType);
            // The type is copied into the handler, because the tab reference need not outlast this
            // call.
            view.Clicked.Add(this, [clicked, npcType = tab.npcType] { clicked(npcType); });
        });
}

void DetectiveWindowView::SelectNpc(NpcType npcType)
{
    CurrentNpcType = npcType;
    for (DetectiveNpcView* tab : _npcList.Cards())
        tab->SetSelected(tab->NpcType() == npcType);
}

void DetectiveWindowView::ShowPage(const NpcInfoData& npc, SceneObject& page)
{
    for (const auto& each : {questContent, characterContent, unknownCharacterContent})
        each->SetActive(&*each == &page);
    questMarker->SetActive(ShowsQuests());
    characterMarker->SetActive(!ShowsQuests());
    header->SetTerm(npc.titleKey);
}

void DetectiveWindowView::ShowQuests(const NpcInfoData& npc, const std::vector<DetectiveQuest>& quests)
{
    ShowPage(npc, *questContent);
    _questPanels.Show(*questPanelRoot, "DetectiveQuestPanelView", quests,
        [this](DetectiveQuestPanelView& card, const DetectiveQuest& quest)
        {
            card.Show(*this, quest);
            card.DetailsClicked.Add(this, [this] { PlayButtonSound(); });
            // The handlers hold their own copy of the quest: they run on a later click, when the
            // list passed in is gone.
            card.OnHintClickApples.Add(this, [this, quest] { Event4(quest, HintPayment::Apples); });
            card.OnHintClickAds.Add(this,
                [this, quest]
                {
                    PlayButtonSound();
                    Event4(quest, HintPayment::Advert);
                });
        });
    // The list comes newest first, so this finds the newest quest under way on this level. If
    // there is none, the first card is used.
    const auto here = std::find_if(quests.begin(), quests.end(),
        [](const DetectiveQuest& quest) { return quest.isOnItsLevel && quest.status == QuestStatus::Accepted; });
    ShowNewestTask(here == quests.end() ? 0 : std::size_t(here - quests.begin()));
}

Task<> DetectiveWindowView::ShowNewestTask(std::size_t quest)
{
    // The place is worked out again in each of the four frames, since the card's height can still
    // change as lines arrive.
    for (int frame = 0; frame < 4; ++frame) // its lines are still coming
    {
        co_await NextFrame();
        const auto cards = _questPanels.Cards();
        // An empty list ends up here in each frame and scrolls nothing.
        if (cards.size() <= quest)
            continue;
        const auto heightOf = [](SceneObject& element) { return element.Find<RectTransform>()->GetSize().y; };
        const auto topOf = [](SceneObject& element)
        {
            Vector3 corners[4];
            element.Find<RectTransform>()->GetWorldCorners(corners);
            return corners[1].y;
        };
        SceneObject& card = cards[quest]->GetObject();
        const float scale = questPanelRoot->Find<RectTransform>()->GetCanvas()->GetScaleFactor();
        // World distance divided by the canvas scale gives layout units, the same as the heights
        // below.
        const float above = (topOf(*questPanelRoot) - topOf(card)) / scale;
        const float page = heightOf(*questContent);
        // A card that fits is put with its top at the page's top; a taller one is moved on until
        // its end shows. With a page of 600 and a card 500 down, a height of 300 gives 500, and a
        // height of 800 gives 500 + 200 = 700.
        const float wanted = above + std::max(0.f, heightOf(card) - page);
        // Keeps the scroll within the list: a list of 1000 on a page of 600 stops at 400. The
        // inner max keeps the upper bound from falling below 0 for a short list, which std::clamp
        // doesn't allow.
        questPanelRoot->Find<RectTransform>()->SetAnchoredPosition(
            {0, std::clamp(wanted, 0.f, std::max(0.f, heightOf(*questPanelRoot) - page))});
    }
}

void DetectiveWindowView::ShowCharacter(const NpcInfoData& npc, bool isKnown)
{
    ShowPage(npc, isKnown ? *characterContent : *unknownCharacterContent);
    characterDescription->SetTerm(npc.descriptionKey);
    // Without a full picture the image is hidden, so the previous character's doesn't stay on.
    characterFullImage->GetObject().SetActive(!npc.fullSpriteName.empty());
    if (!npc.fullSpriteName.empty())
        characterFullImage->SetSprite(Assets::Load<Sprite>(npc.fullSpriteName));
}

void DetectiveWindowView::TurnPage(std::function<void()> change)
{
    Tween::Kill(*pageContent);
    const Vector2 size = pageContent->GetSize();
    // The page leaves by its own size to the lower left, changes its content there and slides back
    // to zero. A page of 800 by 600 goes to (-800, -600).
    SlideTo({-size.x, -size.y})
        .OnComplete(
            [this, change = std::move(change)]
            {
                change();
                SlideTo({});
            });
}

void DetectiveWindowView::StopPage()
{
    // Stops the slide and puts the page back, since a stopped slide leaves it wherever it was.
    Tween::Kill(*pageContent);
    pageContent->SetAnchoredPosition({});
}

Tween DetectiveWindowView::SlideTo(Vector2 position)
{
    RectTransform& page = *pageContent;
    // Runs on the real clock because Open pauses the game, and game time would hold the slide up.
    return Tween::To(
        page, [&page] { return page.GetAnchoredPosition(); }, [&page](Vector2 at) { page.SetAnchoredPosition(at); },
        position, 0.4f)
        .SetClock(TweenClock::Real);
}

DetectiveWindow::DetectiveWindow(DetectiveWindowView& view, ::IWindowHandler& windowHandler,
    QuestStatusHolder& questStatusHolder, QuestTaskStatusHolder& questTaskStatusHolder,
    NpcInfoDataList& npcInfoDataList, TimeManager& timeManager, HouseSkinSavesHolder& houseSkinSavesHolder,
    HintSale& hintSale)
    : Extends(view, windowHandler)
    , _questStatusHolder(questStatusHolder)
    , _questTaskStatusHolder(questTaskStatusHolder)
    , _npcInfoDataList(npcInfoDataList)
    , _timeManager(timeManager)
    , _houseSkinSavesHolder(houseSkinSavesHolder)
    , _hintSale(hintSale)
{
}

void DetectiveWindow::Open(const std::any&)
{
    Opening.Pause(_timeManager);
    // Only a missing choice is replaced, so a character picked earlier stays. The tabs don't have
    // to exist yet: ShowTabs marks the chosen one itself.
    if (ConcreteView.CurrentNpcType == NpcType::None)
        ConcreteView.SelectNpc(NpcType::Ridazizu);
    ConcreteView.ShowTabs(GetAvailableNpc(),
        [this](NpcType npcType)
        {
            // A click on the current tab does nothing while that character's page is already open;
            // from the quest page it leads there.
            if (npcType != ConcreteView.CurrentNpcType || ConcreteView.ShowsQuests())
                OpenCharacterContent(npcType);
        });
    Opening.AtEnd(
        [this]
        {
            _questTaskStatusHolder.Detach(*this);
            _questStatusHolder.Detach(*this);
        });
    // Updates that arrive during the two Attach calls are dropped, so the page is built once by
    // the LoadQuests below and not once for each update.
    _isAttaching = true;
    _questTaskStatusHolder.Attach(*this);
    _questStatusHolder.Attach(*this);
    _isAttaching = false;
    LoadQuests();
}

void DetectiveWindow::OnEvent(EventTag<DetectiveWindowEvents::ICharacterClick>, NpcType npcType)
{
    // While the sale is waiting the click is dropped and the page stays.
    if (!_hintSale.IsWaiting())
        OpenCharacterContent(npcType);
}

void DetectiveWindow::OpenCharacterContent(NpcType npcType)
{
    ConcreteView.SelectNpc(npcType);
    ConcreteView.TurnPage(
        [this, npcType] { ConcreteView.ShowCharacter(_npcInfoDataList.GetInfoByNpcType(npcType), IsKnown(npcType)); });
}

void DetectiveWindow::OnEvent(EventTag<DetectiveWindowEvents::IQuestClick>)
{
    ConcreteView.TurnPage([this] { LoadQuests(); });
}

void DetectiveWindow::OnEvent(
    EventTag<DetectiveWindowEvents::IHintClick>, const DetectiveQuest& quest, HintPayment payment)
{
    // Only plain values go into the coroutine, because the quest reference need not outlive this
    // call.
    BuyHint(quest.id, quest.currentTask, payment);
}

Task<> DetectiveWindow::BuyHint(int questId, TaskId taskId, HintPayment payment)
{
    // A copy kept in the coroutine, so it stays valid across the wait for the advert.
    const QuestInfo quest = QuestViewDataBase::Instance().Get(questId);
    HintSale::Answer answer{};
    if (payment == HintPayment::Apples)
        answer = _hintSale.BuyForApples(quest, taskId);
    else
    {
        // The close button is off only while the advert is awaited. It comes back on before the
        // check below, so it is not left off if the window has closed meanwhile.
        ConcreteView.SetCloseButtonInteractable(false);
        answer = co_await _hintSale.BuyForAdvert(quest, taskId);
        ConcreteView.SetCloseButtonInteractable(true);
    }
    // The window may have closed during the advert; then there is no popup and no reload.
    if (!Opening.IsOpen())
        co_return;
    // An apple purchase that answers Nothing shows no message. A hint opened while a character
    // page is shown doesn't reload either, as that would switch the page; going back to the quests
    // loads them anew.
    if (answer == HintSale::Answer::TooFewApples)
        WindowHandler.OpenWindow(WindowType::PopupNotEnoughApples);
    else if (answer == HintSale::Answer::Nothing && payment == HintPayment::Advert)
        WindowHandler.OpenWindow(WindowType::PopupText, LocalizationTerms::TRY_LATER());
    else if (answer == HintSale::Answer::Opened && ConcreteView.ShowsQuests())
        LoadQuests();
}

void DetectiveWindow::Update(int, const QuestStatus&)
{
    if (_isAttaching)
        return;
    // An update can come in the middle of a page turn. LoadQuests doesn't slide, so the page has
    // to be put back first.
    ConcreteView.StopPage();
    LoadQuests();
}

// The None only picks the other overload, which ignores its value.
void DetectiveWindow::Update(int id, const QuestTaskStatuses&) { Update(id, QuestStatus::None); }

void DetectiveWindow::LoadQuests()
{
    const NpcType npcType = ConcreteView.CurrentNpcType;
    ConcreteView.ShowQuests(_npcInfoDataList.GetInfoByNpcType(npcType), ListQuests(npcType));
}

std::vector<DetectiveWindowView::Tab> DetectiveWindow::GetAvailableNpc()
{
    const bool isBlockWorld = _houseSkinSavesHolder.EquippedSkin() == Const::SKIN_DEFAULT_minecraft;
    std::vector<DetectiveWindowView::Tab> tabs;
    for (const QuestInfo& quest : QuestViewDataBase::Instance().GetAll())
    {
        const NpcType npcType = quest.npcType;
        const bool isThere
            = std::any_of(tabs.begin(), tabs.end(), [&](const auto& tab) { return tab.npcType == npcType; });
        // One tab for each character, in the order of their first quests: quests of A, B, A give
        // the tabs A, B. With the block world skin equipped only Ridazizu is listed.
        if (isThere || npcType == NpcType::None || (isBlockWorld && npcType != NpcType::Ridazizu))
            continue;
        tabs.push_back({npcType, _npcInfoDataList.GetInfoByNpcType(npcType).shortSpriteName, IsKnown(npcType)});
    }
    return tabs;
}

bool DetectiveWindow::IsKnown(NpcType npcType)
{
    const auto& quests = QuestViewDataBase::Instance().GetAll();
    const auto first
        = std::find_if(quests.begin(), quests.end(), [&](const QuestInfo& quest) { return quest.npcType == npcType; });
    // A character is known once his first quest has a saved status, whatever that status is. The
    // owner of the database's very first quest is known from the start, and one without quests
    // never is.
    return first != quests.end() && (first == quests.begin() || _questStatusHolder.Contains(first->id));
}

std::vector<DetectiveQuest> DetectiveWindow::ListQuests(NpcType npcType)
{
    std::vector<DetectiveQuest> quests;
    for (const QuestInfo& quest : QuestViewDataBase::Instance().GetAll())
    {
        // Contains is asked before GetData below, so a quest with no saved status is passed over
        // and never read.
        if (quest.npcType != npcType || quest.taskViewInfo.empty() || !_questStatusHolder.Contains(quest.id))
            continue;
        const QuestStatus status = _questStatusHolder.GetData(quest.id);
        if (status == QuestStatus::None)
            continue;
        DetectiveQuest& shown = quests.emplace_back();
        shown.id = quest.id;
        // Counts only the quests that are shown, and does so before the list is turned round:
        // three quests get 1, 2, 3 and appear as 3, 2, 1.
        shown.number = int(quests.size());
        shown.titleKey = quest.titleKey;
        shown.descriptionKey = quest.descriptionKey;
        shown.status = status;
        shown.isOnItsLevel = _hintSale.IsOnItsLevel(quest);
        AddTasks(quest, shown);
    }
    std::reverse(quests.begin(), quests.end());
    return quests;
}

void DetectiveWindow::AddTasks(const QuestInfo& quest, DetectiveQuest& shown)
{
    QuestTaskStatuses statuses;
    // A quest with no saved tasks goes on with an empty list, and so with no task lines.
    if (_questTaskStatusHolder.Contains(quest.id))
        statuses = _questTaskStatusHolder.GetData(quest.id);
    shown.tasks = DetectiveQuest::ListTasks(quest, statuses);
    const bool isUnderWay = !shown.tasks.empty() && shown.tasks.back().status == TaskStatus::Active;
    // Changes only the copy that is shown, not the saved status. The card then counts as accepted:
    // it can be folded, starts unfolded and may list hints.
    if (isUnderWay && shown.isOnItsLevel && shown.status == QuestStatus::Completed) // it tells the way on from here
        shown.status = QuestStatus::Accepted;
    // An accepted quest with no task lines yet passes, and its hints are asked for with the
    // Default task. One whose last line isn't active gets neither hints nor a price.
    if (shown.status != QuestStatus::Accepted || (!isUnderWay && !shown.tasks.empty()))
        return;
    // Only the last saved entry can show as active, so when the quest is under way that entry
    // exists and is the task on the last line.
    if (isUnderWay)
        shown.currentTask = statuses.data.back().id;
    shown.hints = _hintSale.List(quest, shown.currentTask);
    shown.hintPrice = _hintSale.Price();
}
