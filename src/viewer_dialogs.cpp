#include "viewer_dialogs.h"

#include "runtime/host/file_dialog.h"

#include <QFileDialog>

namespace rillex {

static void show(const FileQuestion& question)
{
    auto* dialog = new QFileDialog(nullptr, question.title);
    dialog->setAttribute(Qt::WA_DeleteOnClose);
    dialog->setWindowModality(Qt::ApplicationModal);
    const bool saves = question.purpose == FileQuestion::Purpose::Save;
    dialog->setAcceptMode(saves ? QFileDialog::AcceptSave : QFileDialog::AcceptOpen);
    dialog->setFileMode(saves ? QFileDialog::AnyFile : QFileDialog::ExistingFile);
    dialog->setDefaultSuffix(question.extension);
    QStringList filters;
    for (const auto& [description, patterns] : question.filters)
        filters += u"%1 (%2)"_s.arg(description.section(u" ("_s, 0, 0), patterns.split(u';', Qt::SkipEmptyParts).join(u' '));
    dialog->setNameFilters(filters);
    QObject::connect(dialog, &QDialog::finished,
        [dialog](int result) { fileDialog::answer(result == QDialog::Accepted ? dialog->selectedFiles().value(0) : QString()); });
    dialog->show();
}

void showFileDialogs()
{
    fileDialog::setHost([](const FileQuestion& question) { show(question); });
}

} // namespace rillex
