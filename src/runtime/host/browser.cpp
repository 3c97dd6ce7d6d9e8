/*
 * Opens web addresses in the system's browser, or hands them to a replacement callback when one is
 * set; both ways pass the same check first.
 */
#include "runtime/host/browser.h"

#include <QDesktopServices>
#include <QUrl>

namespace rillex {

static Callback<const QString&>& replacement()
{
    static Callback<const QString&> browser;
    return browser;
}

void setBrowser(const Callback<const QString&>& browser)
{
    replacement() = browser;
}

bool openInBrowser(const QString& address)
{
    const QUrl url(address.trimmed());
    // QUrl turns the scheme to lower case, so "HTTP" passes too. A name typed without a scheme is
    // parsed as a path, has no host and is refused.
    if (!url.isValid() || url.host().isEmpty() || (url.scheme() != u"https" && url.scheme() != u"http"))
        return false;
    if (!replacement())
        return QDesktopServices::openUrl(url);
    replacement()(address);
    return true;
}

} // namespace rillex
