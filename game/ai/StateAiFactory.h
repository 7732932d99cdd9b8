#pragma once

#include "game/ai/State.h"

// Makes the states of the characters. A state that the scene's set doesn't bind throws a ContainerError, as does one
// that belongs to another kind of character.
struct IStateAiFactory
{
    virtual ~IStateAiFactory() = default;

    // Only made: the character starts it, once it is its current one.
    template <class TState, class... Values>
    std::unique_ptr<TState> Create(BaseAI& baseAI, Values&&... values)
    {
        using Character = typename TState::CharacterType;
        if (dynamic_cast<Character*>(&baseAI) == nullptr)
            ThrowWrongCharacter(typeId<TState>, typeId<Character>, baseAI);
        using Factory = typename TState::Factory;
        State::IFactory& factory = GetFactory(
            typeId<TState>, [](Container& container) -> State::IFactory& { return container.Resolve<Factory>(); });
        return static_cast<Factory&>(factory).Create(std::forward<Values>(values)..., baseAI);
    }

protected:
    virtual State::IFactory& GetFactory(const TypeId& state, State::IFactory& (*resolve)(Container&)) = 0;

private:
    [[noreturn]] static void ThrowWrongCharacter(const TypeId& state, const TypeId& character, const BaseAI& baseAI);
};

class StateAiFactory : public Implements<IStateAiFactory>
{
public:
    explicit StateAiFactory(Container& container)
        : _container(container)
    {
    }

protected:
    State::IFactory& GetFactory(const TypeId& state, State::IFactory& (*resolve)(Container&)) override;

private:
    Container& _container;
    std::unordered_map<const TypeId*, State::IFactory*> _factories;
};
