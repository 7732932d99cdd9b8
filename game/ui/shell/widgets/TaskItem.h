#pragma once

#include "game/ui/framework/View.h"

class Image;
class RectTransform;
class Text;

// A line of a list of tasks. As long as it isn't revealed, it stands there in letters that nobody can read.
class TaskItem : public View
{
public:
    void OnWake() override;
    void Clear() override;
    void SetDescription(const std::string& description);
    void EncodeTaskDescription(const std::string& description);
    void SetActiveImage(bool status);
    void SetTextVisibility(float alpha);
    void SetAsHint(); // smaller, and moved in
    void StoreDefaults();
    void SetDefaults();

private:
    Ref<Text> _textDescription;
    Ref<Image> _activeImage;
    std::string _encodedFont, _baseFont;
    Ref<SceneObject> _splitter, _dot;
    float _offsetHintText = 60, _maxFontSizeHintText = 23;

    struct Looks
    {
        Color color;
        float size = 0;
        Vector2 place;
        bool isImageOn = false, isSplitterOn = false, isDotOn = false;
    };
    Looks _defaults;
    BOOST_DESCRIBE_CLASS(TaskItem, (View), (), (),
        (_textDescription, _activeImage, _encodedFont, _baseFont, _splitter, _dot, _offsetHintText,
            _maxFontSizeHintText))
};
