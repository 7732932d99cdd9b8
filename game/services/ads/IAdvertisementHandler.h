#pragma once

#include "engine/base/Signal.h"

#include <boost/describe/enum.hpp>

