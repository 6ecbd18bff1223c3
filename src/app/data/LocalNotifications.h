#pragma once
// Notifications of the device that bring the player back ("your stamina is full"): scheduled when the
// game goes to the background, cancelled when it returns (cancelNotiPush).

void scheduleLocalNotifications();
