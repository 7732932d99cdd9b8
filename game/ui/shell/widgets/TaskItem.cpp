#include "game/ui/shell/widgets/TaskItem.h"

#include "engine/ui/Text.h"
#include "game/core/text/Base32.h"

REGISTER_COMPONENT(TaskItem)

void TaskItem::OnWake()
{
    View::OnWake();
    StoreDefaults();
}

void TaskItem::Clear()
{
    View::Clear();
    SetDefaults();
}

void TaskItem::SetDescription(const std::string& description)
{
    _textDescription->SetFont(_baseFont);
    _textDescription->SetText(description);
}

void TaskItem::EncodeTaskDescription(const std::string& description)
{
    _textDescription->SetFont(_encodedFont);
    _textDescription->SetText(Base32::ToAlienScript(description));
}

void TaskItem::SetActiveImage(bool status) { _activeImage->SetEnabled(status); }

void TaskItem::SetTextVisibility(float alpha) { _textDescription->SetAlpha(alpha); }

void TaskItem::SetAsHint()
{
    SetActiveImage(false);
    _splitter->SetActive(false);
    _dot->SetActive(true);
    _textDescription->GetRectTransform().SetAnchoredPosition(_defaults.place + Vector2{_offsetHintText, 0});
    _textDescription->SetSize(std::min(_defaults.size, _maxFontSizeHintText));
}

void TaskItem::StoreDefaults()
{
    _defaults = {_textDescription->GetColor(), _textDescription->GetSize(),
        _textDescription->GetRectTransform().GetAnchoredPosition(), _activeImage->IsEnabled(),
        _splitter->IsActiveSelf(), _dot->IsActiveSelf()};
}

void TaskItem::SetDefaults()
{
    _textDescription->SetColor(_defaults.color);
    _textDescription->SetFont(_baseFont);
    _textDescription->SetSize(_defaults.size);
    _textDescription->GetRectTransform().SetAnchoredPosition(_defaults.place);
    SetActiveImage(_defaults.isImageOn);
    _splitter->SetActive(_defaults.isSplitterOn);
    _dot->SetActive(_defaults.isDotOn);
}
