#pragma once

#include "app/hive_command.h"

// The web service that knows the household's devices.
namespace rillex::app {

// Its address, without a "/" at the end: the setting "service". Throws an Error for people when there is none, or one that
// passwords must not go to.
QString deviceServiceAddress();

// A command to it, not yet executed.
Ref<HiveCommand> deviceCommand(const QString& command, const Form& parameters = {});

// Sends a command, and returns it for those who may take it back. One of the two is called, once: with the reply, or when none
// came that could be read.
Ref<HiveCommand> askDeviceService(
    const QString& command, const Form& parameters, const Callback<const Value&>& answered, const Callback<>& failed = {});

// Whether a reply says that the command was carried out.
bool isAccepted(const Value& reply);

} // namespace rillex::app
