/*
 * Supplies the routine of the initial state and caches the state factories, each of which is
 * resolved from the container at its first request.
 */
#include "game/ai/StateAiFactory.h"

#include "game/ai/BaseAI.h"

Routine NoneState::Start()
{
    BaseAI.StopRoutines();
    co_await NextFrame();
}

void IStateAiFactory::ThrowWrongCharacter(const TypeId& state, const TypeId& character, const BaseAI& baseAI)
{
    throw ContainerError(std::string(state.name) + " is a state of a " + std::string(character.name) + ", which "
        + baseAI.GetObject().name + " is not");
}

State::IFactory& StateAiFactory::GetFactory(const TypeId& state, State::IFactory& (*resolve)(Container&))
{
    // Types are compared by the address of their TypeId, so each type must keep one such object.
    if (const auto found = _factories.find(&state); found != _factories.end())
        return *found->second;
    State::IFactory& factory = resolve(_container);
    _factories.emplace(&state, &factory);
    return factory;
}
