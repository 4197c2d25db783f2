#pragma once

#include <string>

namespace tolvex {

// Leads one connection through a SOCKS proxy, for the web socket library, which doesn't know such proxies. Returns the
// port of this machine that leads to the server, or 0.
int OpenSocksTunnel(const std::string& proxy, const std::string& host, int port);

}
