/*
 * Lays a pulsing rim over an object by appending one extra material to its renderers, and takes it
 * off again. HighLightObject and DisableHighLightObject set the wish in _isShining, while
 * OnDisable removes only the rim, so that OnEnable can bring it back. A routine drives the pulse
 * for as long as the rim is on.
 */
#include "game/level/interaction/HighlightableObject.h"

// Serves twice: to find the shader and, in RemoveRim, to tell the rim from the object's own
// materials.
static const std::string highlightShader = "Unlit/FresnelShader";

static std::vector<Ref<Renderer>> ToRefs(const std::vector<Renderer*>& renderers)
{
    return {renderers.begin(), renderers.end()};
}

void HighlightableObject::OnWake()
{
    if (_renderers.empty())
        _renderers = ToRefs(GetObject().FindAll<Renderer>());
    // With _includeChildren this search replaces even an authored list.
    if (_renderers.empty() || _includeChildren)
        _renderers = ToRefs(GetObject().FindAllInChildren<Renderer>(true));
}

const std::shared_ptr<Material>& HighlightableObject::HighLightMat()
{
    if (_highLightMat == nullptr)
        if (const Shader* shader = Shader::Find(highlightShader))
            _highLightMat = std::make_shared<Material>(*shader);
    return _highLightMat;
}

bool HighlightableObject::IsHighlightEnabled() const
{
    return EnableHighlight() && IsEnabled() && GetObject().IsActiveSelf();
}

void HighlightableObject::HighLightObject(const Color& color)
{
    // Without the shader there is no material, and _isShining stays false; OnEnable relies on that
    // when it reads the colour.
    if (HighLightMat() == nullptr)
        return;
    HighLightMat()->SetColor(color);
    RemoveRim(); // one is enough
    _isShining = true;
    for (const Ref<Renderer>& renderer : _renderers)
        if (renderer)
        {
            auto materials = renderer->GetSharedMaterials();
            materials.push_back(HighLightMat());
            renderer->SetSharedMaterials(std::move(materials));
        }
    StartTimeWorker();
}

void HighlightableObject::DisableHighLightObject()
{
    _isShining = false;
    RemoveRim();
}

void HighlightableObject::RemoveRim()
{
    StopTimeWorker();
    for (const Ref<Renderer>& renderer : _renderers)
    {
        if (!renderer)
            continue;
        auto materials = renderer->GetSharedMaterials();
        const auto isRim
            = [](const auto& each) { return each != nullptr && each->GetShader().name == highlightShader; };
        // Renderers without a rim keep their material list untouched.
        if (std::none_of(materials.begin(), materials.end(), isRim))
            continue;
        std::erase_if(materials, isRim);
        renderer->SetSharedMaterials(std::move(materials));
    }
}

void HighlightableObject::StartTimeWorker()
{
    StopTimeWorker();
    // On an inactive object the pulse waits; OnEnable goes through HighLightObject again and
    // starts it.
    if (GetObject().IsActive())
        _shaderTimeWorker = StartRoutine(ShaderTimeWorker());
}

void HighlightableObject::StopTimeWorker()
{
    // The pointer is emptied along with the stop, so a second call finds nothing to do.
    if (_shaderTimeWorker != nullptr)
        StopRoutine(std::exchange(_shaderTimeWorker, nullptr));
}

Routine HighlightableObject::ShaderTimeWorker()
{
    static const int pulse = Material::PropertyId("_SinTimeX2");
    for (double time = 0;; time += FrameLoop::Current().GetClock().step)
    {
        // Time starts at 0 with each highlight, so the value begins at 0, peaks at 1 after about
        // 0.79 s and repeats every 3.14 s.
        HighLightMat()->SetFloat(pulse, float(std::sin(2 * time)));
        co_await NextFrame();
    }
}

void HighlightableObject::OnEnable()
{
    // Asked anew, because the object may have become unusable while it was disabled.
    if (_isShining && IsHighlightEnabled())
        HighLightObject(HighLightMat()->GetColor());
}

void HighlightableObject::OnDisable() { RemoveRim(); }
