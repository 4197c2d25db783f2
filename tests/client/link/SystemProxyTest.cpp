#include "client/link/SystemProxy.h"

#include <cstdlib>
#include <gtest/gtest.h>
#include <vector>

namespace tolvex {
namespace {

TEST(SystemProxyTest, IsOnlyForServersInOtherNetworks) {
    struct Case {
        std::string exceptions;
        std::string url;
        bool isDirect;
    };
    const std::string proxy = "http://proxy.example:3128";
    setenv("https_proxy", proxy.c_str(), 1);
    for (const auto& [exceptions, url, isDirect] : std::vector<Case>{
             {"", "https://play.gym.example", false},
             {"", "https://203.0.113.7:4433/GameRequest/Time", false},
             {"", "https://[2001:db8::7]:4433", false},
             {"", "https://localhost:4433/GameRequest/Time", true},
             {"", "https://127.0.0.2:4433", true},
             {"", "https://[::1]:4433", true},
             {"*", "https://play.gym.example", true},
             {"localhost, .Gym.example", "https://play.gym.example/", true},
             {"gym.example", "https://mygym.example", false},
             {"gym.example", "https://gym.example", true},
             {"203.0.113.7", "https://203.0.113.7:4433", true},
             {"203.0.112.0/23", "https://203.0.113.7:4433", true},
             {"203.0.112.0/24", "https://203.0.113.7:4433", false},
             {"2001:db8::/32", "https://[2001:db8::7]:4433", true},
         }) {
        setenv("no_proxy", exceptions.c_str(), 1);
        EXPECT_EQ(FindProxy(url), isDirect ? "" : proxy) << url << " without " << exceptions;
    }
    unsetenv("https_proxy");
    unsetenv("no_proxy");
}

TEST(SystemProxyTest, IsWrittenForTheEventConnection) {
    EXPECT_EQ(AddressOfHttpProxy("proxy.example:3128"), "proxy.example:3128");
    EXPECT_EQ(AddressOfHttpProxy("http://ann:p%40ss%3A@proxy.example:3128/"), "ann:p@ss:@proxy.example:3128");
    EXPECT_EQ(AddressOfHttpProxy("http://[2001:db8::1]:80"), "[2001:db8::1]:80");
    EXPECT_EQ(AddressOfHttpProxy("socks5://proxy.example:1080"), "");
    EXPECT_EQ(AddressOfHttpProxy(""), "");
}

}
}
