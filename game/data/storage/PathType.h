/*
 * Names the root folder that a relative storage path starts from.
 */
#pragma once

// Storage roots.
enum class PathType
{
    Persistent = 0,
    Cash = 1,
    Streaming = 2,
    Application = 3,
    Console = 4
};
