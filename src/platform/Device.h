#pragma once
// Small services of the machine itself.

#include <string>

namespace device {

void keepScreenOn();
void copyText(const std::string& text);
// Opens a web address in the browser; anything but http and https is refused. Without a screen it is
// only logged.
bool openAddress(const std::string& address);
// Ends the application when the current event is over.
void quit();

}  // namespace device
