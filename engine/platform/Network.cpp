/*
 * Looks for a usable network interface, and pings a host by a TCP connection that is begun without
 * blocking and looked at once a frame.
 */
#include "engine/platform/Network.h"

#include "engine/platform/CloudPlatform.h"

#include <arpa/inet.h>
#include <ifaddrs.h>
#include <net/if.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

namespace
{
    constexpr std::uint16_t port = 53; // real pings need rights that few programs have; name servers listen here
    constexpr int framesToAnswer = 3;
}

bool Network::IsReachable()
{
    if (FrameLoop::Current().isScripted)
        return CloudPlatform::Current().isOnline;
    ifaddrs* list = nullptr;
    if (getifaddrs(&list) != 0)
        return false;
    bool isReachable = false;
    // An interface without an address has a null ifa_addr, so that is tested before its family is
    // read. One match ends the search.
    for (const ifaddrs* each = list; each != nullptr && !isReachable; each = each->ifa_next)
        isReachable = each->ifa_addr != nullptr && (each->ifa_flags & IFF_RUNNING) && !(each->ifa_flags & IFF_LOOPBACK)
            && (each->ifa_addr->sa_family == AF_INET || each->ifa_addr->sa_family == AF_INET6);
    freeifaddrs(list);
    return isReachable;
}

Ping::Ping(std::string address)
    : _address(std::move(address))
{
    Wait();
}

Ping::~Ping()
{
    if (_socket >= 0)
        close(_socket);
}

Task<> Ping::Wait()
{
    if (FrameLoop::Current().isScripted || _address.empty())
    {
        co_await Frames(framesToAnswer);
        _isDone = CloudPlatform::Current().isOnline;
        co_return;
    }
    sockaddr_in target = {};
    target.sin_family = AF_INET;
    target.sin_port = htons(port);
    // Only IPv4 in dotted form gives 1; after anything else the ping stays undone.
    if (inet_pton(AF_INET, _address.c_str(), &target.sin_addr) != 1)
        co_return;
    _socket = socket(AF_INET, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, 0);
    if (_socket < 0)
        co_return;
    // The socket doesn't block, so this returns before the host has answered; how it went is read
    // from SO_ERROR below.
    connect(_socket, reinterpret_cast<const sockaddr*>(&target), sizeof(target));
    while (true)
    {
        co_await NextFrame();
        pollfd state = {_socket, POLLOUT, 0};
        // With a timeout of 0 this only looks: 0 means still connecting, and the next frame asks
        // again.
        if (poll(&state, 1, 0) == 0)
            continue;
        int error = 0;
        socklen_t size = sizeof(error);
        getsockopt(_socket, SOL_SOCKET, SO_ERROR, &error, &size);
        _isDone = error == 0 || error == ECONNREFUSED; // a refusal is an answer, too
        co_return;
    }
}
