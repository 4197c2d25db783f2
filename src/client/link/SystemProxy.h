#pragma once

#include <string>

namespace tolvex {

// The system's proxy for a server, such as "http://user:password@proxy.example:3128". Empty if the game connects
// directly: without a proxy, to servers in `no_proxy`, and in the networks of this machine.
std::string FindProxy(const std::string& url);

// The same without scheme and escapes: "user:password@proxy.example:3128". Empty for proxies that don't speak HTTP.
std::string AddressOfHttpProxy(const std::string& proxy);

}
