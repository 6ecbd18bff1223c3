#pragma once
// The central handling of the server's replies: what each refusal shows, and the session id and clock
// that any reply may bring.

#include "app/network/EventDispatcher.h"

// Every reply passes through here before anybody else sees it; absent when none could be read.
void parseByControlModule(const Value& reply);

extern const RequestWindows requestWindows;
