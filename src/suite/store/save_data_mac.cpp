/*
 * Hands the request for a save dialog to an extension made by its registered name, and passes a
 * success on to its own listeners. The extension is dropped after a success and made again by the
 * next saveFileBa(); any other status leaves it in place.
 */
#include "suite/store/save_data_mac.h"

#include "runtime/asset/class_registry.h"
#include "suite/constants/save_constants.h"

namespace rillex::suite {

SaveDataMac::SaveDataMac()
{
    openContext();
}

SaveDataMac::~SaveDataMac() = default;

void SaveDataMac::openContext()
{
    _context = as<SaveExtension>(makeByName(extensionId).get());
}

Value SaveDataMac::saveFileBa(const QString& fileExtension)
{
    if (!_context)
        openContext();
    const Ref<SaveExtension> context = _context; // the answer may come during the call
    if (!context)
        return {};
    // It listens before the call, or an answer given during the call would be missed.
    context->addEventListener(SaveExtension::StatusEvent, { this, &SaveDataMac::statusChanged });
    return context->call(SaveConstants::EVENT_SAVE_STATUS_UPDATE, fileExtension);
}

void SaveDataMac::statusChanged(UIEvent& status)
{
    if (status.data[u"code"_s].toText() != SaveConstants::EVENT_SAVE_SUCCESS)
        return;
    _context->removeEventListenersOf(this);
    _context = nullptr;
    dispatchEvent(&status);
}

} // namespace rillex::suite
