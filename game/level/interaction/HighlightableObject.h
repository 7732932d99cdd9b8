#pragma once

#include "engine/render/Renderer.h"
#include "engine/scene/SceneReader.h"

// What can shine while the player looks at it.
struct IHighlightableObject
{
    virtual ~IHighlightableObject() = default;
    virtual void HighLightObject(const Color& color) = 0;
    virtual void DisableHighLightObject() = 0;
    virtual bool IsHighlightEnabled() const = 0;
};

// Draws a pulsing rim over its renderers. Base of many things that the player can use.
class HighlightableObject : public Component, public IHighlightableObject
{
public:
    void HighLightObject(const Color& color) override;
    void DisableHighLightObject() override;
    bool IsHighlightEnabled() const override;
    virtual bool EnableHighlight() const { return true; }
    const std::shared_ptr<Material>& HighLightMat(); // its own, made at the first call

    void OnWake() override;
    void OnEnable() override; // who still looks at it sees it shine again
    void OnDisable() override;

protected:
    std::vector<Ref<Renderer>> _renderers; // none: those of its object, or else of what is below it
    bool _includeChildren = false;

private:
    void RemoveRim();
    void StartTimeWorker();
    void StopTimeWorker();
    Routine ShaderTimeWorker();

    std::shared_ptr<Material> _highLightMat;
    std::shared_ptr<Work> _shaderTimeWorker;
    bool _isShining = false; // for the one who looks at it, also while it is disabled
    BOOST_DESCRIBE_CLASS(HighlightableObject, (), (), (_renderers, _includeChildren), ())
};
