#pragma once

#include "engine/base/Object.h"

// The base list of a class, which bindings read: class Loader : public Implements<IProcess, IDisposable>
template <class... Added>
struct Implements : Object, Added...
{
    using Interfaces = TypeList<Added...>;
};

template <class... First, class... Second>
TypeList<First..., Second...> Join(TypeList<First...>, TypeList<Second...>);

// The same for a subclass: class LevelLoader : public Extends<Loader, IAlertEvent>
template <class Base, class... Added>
struct Extends : Base, Added...
{
    using Base::Base;
    using Extended = Base;
    using Interfaces = decltype(Join(typename Base::Interfaces(), TypeList<Added...>()));
};
