#include "engine/render/Material.h"

#include "engine/scene/ContentCheck.h"

#include <unordered_map>

REGISTER_ASSET(Material, "materials")

namespace
{
    struct ShaderRecord
    {
        Shader::Effect effect = Shader::Effect::Lit;
        Shader::Blend blend = Shader::Blend::Opaque;
        bool twoSided = false, overlay = false;
        float strength = 0;
    };
    BOOST_DESCRIBE_STRUCT(ShaderRecord, (), (effect, blend, twoSided, overlay, strength))

    struct ShaderList
    {
        std::map<std::string, ShaderRecord> shaders;
    };
    BOOST_DESCRIBE_STRUCT(ShaderList, (), (shaders))
    REGISTER_RECORD("shaders.json", ShaderList)

    struct MaterialFile
    {
        std::string shader;
        Color color, emission{0, 0, 0, 1};
        std::shared_ptr<Texture> texture;
        Vector2 tiling{1, 1}, offset;
        float shine = 0;
        bool fit = false;
        std::map<std::string, std::vector<float>> values;
        std::map<std::string, std::shared_ptr<Texture>> textures;
    };
    BOOST_DESCRIBE_STRUCT(
        MaterialFile, (), (shader, color, emission, texture, tiling, offset, shine, fit, values, textures))
}

const Shader* Shader::Find(const std::string& name)
{
    static std::map<std::string, Shader> shaders;
    if (shaders.empty())
    {
        ShaderList list;
        Assets::ReadRecord("shaders.json", list);
        for (const auto& [each, record] : list.shaders)
            shaders[each] = {each, record.effect, record.blend, record.twoSided, record.overlay, record.strength};
        shaders.emplace("Lit", Default());
    }
    const auto found = shaders.find(name);
    return found == shaders.end() ? nullptr : &found->second;
}

const Shader& Shader::Default()
{
    static const Shader shader{"Lit"};
    return shader;
}

int Material::PropertyId(std::string_view name)
{
    static std::unordered_map<std::string, int> ids{{"_Color", 0}, {"_MainTex", 1}};
    return ids.emplace(name, int(ids.size())).first->second;
}

void Material::Read(const JsonIn& in)
{
    MaterialFile file;
    Records::Read(in, file);
    if (!file.shader.empty())
        SetShader(file.shader);
    _color = file.color;
    _emission = file.emission;
    _texture = file.texture;
    _tiling = file.tiling;
    _offset = file.offset;
    _shine = file.shine;
    _fit = file.fit;
    for (const auto& [key, value] : file.values)
    {
        Color color{0, 0, 0, value.size() == 3 ? 1.0f : 0.0f};
        float* parts[] = {&color.r, &color.g, &color.b, &color.a};
        for (std::size_t i = 0; i < std::min<std::size_t>(value.size(), 4); ++i)
            *parts[i] = value[i];
        SetColor(PropertyId(key), color);
    }
    for (const auto& [key, value] : file.textures)
        SetTexture(PropertyId(key), value);
}

std::shared_ptr<Material> Material::Copy() const
{
    auto copy = std::make_shared<Material>(*_shader);
    copy->name = name;
    copy->_color = _color;
    copy->_texture = _texture;
    copy->_tiling = _tiling;
    copy->_offset = _offset;
    copy->_emission = _emission;
    copy->_shine = _shine;
    copy->_fit = _fit;
    copy->_values = _values;
    return copy;
}

void Material::SetShader(const Shader& shader)
{
    _shader = &shader;
    ++_version;
}

bool Material::SetShader(const std::string& shaderName)
{
    const Shader* shader = Shader::Find(shaderName);
    if (shader == nullptr)
        return Log::Error("no shader \"" + shaderName + "\""), false;
    SetShader(*shader);
    return true;
}

int Material::GetRenderQueue() const
{
    switch (_shader->blend)
    {
        case Shader::Blend::Opaque:
            return 2000;
        case Shader::Blend::Cutout:
            return 2450;
        default:
            return 3000;
    }
}

Material& Material::Everywhere()
{
    static Material everywhere;
    return everywhere;
}

const Material::Value* Material::Find(int id) const
{
    for (const Value& value : _values)
        if (value.id == id)
            return &value;
    return nullptr;
}

Material::Value& Material::Place(int id)
{
    ++_version;
    for (Value& value : _values)
        if (value.id == id)
            return value;
    return _values.emplace_back(Value{id, {}, nullptr});
}

bool Material::Has(int id) const { return id <= 1 || Find(id) != nullptr; }

Color Material::GetColor(int id, Color otherwise) const
{
    if (id == 0)
        return _color;
    const Value* value = Find(id);
    return value != nullptr ? value->value : otherwise;
}

std::shared_ptr<Texture> Material::GetTexture(int id) const
{
    if (id == 1)
        return _texture;
    const Value* value = Find(id);
    return value != nullptr ? value->texture : nullptr;
}

void Material::SetColor(int id, Color value)
{
    if (id == 0)
        SetColor(value);
    else
        Place(id).value = value;
}

void Material::SetTexture(int id, std::shared_ptr<Texture> value)
{
    if (id == 1)
        SetTexture(std::move(value));
    else
        Place(id).texture = std::move(value);
}

void Material::SetColor(const Color& color)
{
    _color = color;
    ++_version;
}

void Material::SetTexture(std::shared_ptr<Texture> texture)
{
    _texture = std::move(texture);
    ++_version;
}

void Material::SetOffset(Vector2 offset)
{
    _offset = offset;
    ++_version;
}

void Material::SetEmission(const Color& emission)
{
    _emission = emission;
    ++_version;
}
