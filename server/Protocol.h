#pragma once
// The form of requests and replies.

#include <string>
#include <string_view>

// MD5 over the wire name, the parameters as text, the session id when there is one, and the build's key.
std::string signOf(std::string_view action, std::string_view parameters, std::string_view sid);

// 32 bytes of signature, which clients skip, then the compressed JSON text.
std::string packReply(std::string_view json);
