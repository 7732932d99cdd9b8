#pragma once

#include "engine/animation/Tween.h"
#include "engine/container/Container.h"
#include "engine/scene/RegisterComponent.h"

class CanvasGroup;
class PromptMessageWindowValidator;
class Text;

enum class ScreenHintType
{
    Undefined = 0,
    SitJump = 1,
    Throw = 2,
    Interact = 3,
    Joystick = 4,
    Main = 5,
    MissionMain = 6,
    CenterBig = 7,
    QuestMain = 8
};
BOOST_DESCRIBE_ENUM(
    ScreenHintType, Undefined, SitJump, Throw, Interact, Joystick, Main, MissionMain, CenterBig, QuestMain)

// A panel of the HUD with one line for the player.
class ScreenHint : public Component
{
public:
    ScreenHintType HintType() const { return hintType; }
    bool IsValid() const { return bool(hintBody); }
    bool IsShowed() const;
    bool Shows(const std::string& text) const; // and nothing newer
    void ShowHideHint(bool isShown);
    void ShowHint() { ShowHideHint(true); }
    void ShowHint(const std::string& text);
    // Fades in, stays for `duration` seconds and fades out, unless something newer is shown meanwhile.
    void ShowHint(const std::string& text, float duration, float fadeDuration, bool useTextKey);
    void HideHint() { ShowHideHint(false); }
    void SetText(const std::string& text);
    void SetTextKey(const std::string& key); // a term: the text follows the language
    void OnWake() override;
    Signal<bool> OnStateChanged; // right before it appears or goes

private:
    void UpdateLocalization();
    std::string _textKey;
    Tween _fading;
    Ref<CanvasGroup> canvasGroup;
    Ref<SceneObject> hintBody;
    Ref<Text> hintText;
    ScreenHintType hintType = ScreenHintType::Undefined;
    BOOST_DESCRIBE_CLASS(ScreenHint, (), (), (), (canvasGroup, hintBody, hintText, hintType))
};

// The hint panels that the HUD has, by type. Prompts wait while the main one is shown.
class ScreenHintsHandler : public Implements<IDisposable>
{
public:
    explicit ScreenHintsHandler(PromptMessageWindowValidator* promptMessageWindowValidator);
    void SetScreenHints(const std::vector<Ref<ScreenHint>>& hints);
    ScreenHint* Find(ScreenHintType type) const; // null: the HUD has none
    void Dispose() override { ScreenHints.clear(); }

    std::map<ScreenHintType, Ref<ScreenHint>> ScreenHints;
    Signal<ScreenHintType> OnHintAdded;

private:
    PromptMessageWindowValidator* _promptMessageWindowValidator;
};
