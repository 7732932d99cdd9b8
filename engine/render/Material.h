#pragma once

#include "engine/render/Texture.h"

// How a surface is drawn: one of a few ways, named in content/shaders.json.
struct Shader
{
    enum class Effect
    {
        Lit,
        Unlit,
        Water, // waves and a shimmering edge
        Fresnel, // glows at the rim: _Color, pulsing with _SinTimeX2 (-1 to 1)
        Outline, // a line around the thing: _OutlineColor, _OutlineWidth, _OutlineSpeed (1: pulsing)
        Hologram, // scan lines, see-through: _ScanScale, _RimColor
        Frozen, // iced over: _FrozenTex, _FrozenColor, _FresnelContrast
        Grayscale // without colours: _GrayscaleAmount
    };
    enum class Blend
    {
        Opaque,
        Cutout, // holes where the texture's alpha is below a half
        Transparent,
        Additive
    };
    BOOST_DESCRIBE_NESTED_ENUM(Effect, Lit, Unlit, Water, Fresnel, Outline, Hologram, Frozen, Grayscale)
    BOOST_DESCRIBE_NESTED_ENUM(Blend, Opaque, Cutout, Transparent, Additive)

    std::string name;
    Effect effect = Effect::Lit;
    Blend blend = Blend::Opaque;
    bool isTwoSided = false;
    bool isOverlay = false; // drawn over the whole mesh, besides the materials of its parts

    float strength = 0; // of its effect, where a material doesn't say

    static const Shader* Find(const std::string& name); // null when there is none
    static const Shader& Default();
};

// What a surface looks like. Renderers share materials; one that changes a material for itself takes its own copy.
class Material : public Asset
{
public:
    Material() = default;
    explicit Material(const Shader& shader)
        : _shader(&shader)
    {
    }
    void Read(const JsonIn& in);
    std::shared_ptr<Material> Copy() const;

    const Shader& GetShader() const { return *_shader; }
    void SetShader(const Shader& shader);
    bool SetShader(const std::string& name); // false, with a line in the log, when there is none

    // Values by name or by the name's id. "_Color" and "_MainTex" are the colour and the texture below.
    static int PropertyId(std::string_view name);
    bool Has(int id) const;
    float GetFloat(int id) const { return GetColor(id, {0, 0, 0, 0}).r; }
    Color GetColor(int id, Color otherwise = {}) const;
    std::shared_ptr<Texture> GetTexture(int id) const;
    void SetFloat(int id, float value) { SetColor(id, {value, 0, 0, 0}); }
    void SetColor(int id, Color value);
    void SetTexture(int id, std::shared_ptr<Texture> value);
    float GetFloat(std::string_view name) const { return GetFloat(PropertyId(name)); }
    Color GetColor(std::string_view name) const { return GetColor(PropertyId(name)); }
    void SetFloat(std::string_view name, float value) { SetFloat(PropertyId(name), value); }
    void SetColor(std::string_view name, Color value) { SetColor(PropertyId(name), value); }
    void SetTexture(std::string_view name, std::shared_ptr<Texture> value)
    {
        SetTexture(PropertyId(name), std::move(value));
    }
    // Values that every material has which doesn't have its own.
    static Material& Everywhere();

    const Color& GetColor() const { return _color; }
    const std::shared_ptr<Texture>& GetTexture() const { return _texture; }
    void SetColor(const Color& color);
    void SetTexture(std::shared_ptr<Texture> texture);
    Vector2 GetTiling() const { return _tiling; }
    Vector2 GetOffset() const { return _offset; }
    void SetOffset(Vector2 offset); // 1 is one repeat of the texture
    const Color& GetEmission() const { return _emission; }
    void SetEmission(const Color& emission);
    float GetShine() const { return _shine; }
    bool IsFitting() const { return _fit; }
    // Lower ones are drawn first; see-through ones begin at 3000.
    int GetRenderQueue() const;

    unsigned GetVersion() const { return _version; }

private:
    struct Value
    {
        int id;
        Color value;
        std::shared_ptr<Texture> texture;
    };
    const Value* Find(int id) const;
    Value& Place(int id);

    const Shader* _shader = &Shader::Default();
    Color _color;
    std::shared_ptr<Texture> _texture;
    Vector2 _tiling{1, 1}, _offset; // repeats per metre
    Color _emission{0, 0, 0, 1}; // light of its own
    float _shine = 0; // 0 dull, 1 polished
    bool _fit = false; // the texture once over each face of a unit shape, however it is scaled
    std::vector<Value> _values;
    unsigned _version = 1;
};
