"""What the random checks share: the application without a window, their options, and the line that each ends with."""
import argparse, contextlib, json, select, subprocess, sys
from pathlib import Path

DRIVE = Path("build/bin/drive")
PATIENCE = 60  # seconds for one command


class Refused(Exception):
    """The application could not do what it was told."""


class Ended(Exception):
    """The application is gone, or had to be ended."""


class Application(contextlib.AbstractContextManager):
    """drive, which is told one command at a time."""

    def __init__(self, *options, **process):
        self.process = subprocess.Popen([DRIVE, *options], stdin=subprocess.PIPE, stdout=subprocess.PIPE, encoding="utf-8",
                                        **{"stderr": subprocess.DEVNULL, **process})

    def __exit__(self, *_):
        with contextlib.suppress(BrokenPipeError):
            self.process.communicate()

    def answer(self, command):
        """What it says, also when it refuses."""
        try:
            print(command, file=self.process.stdin, flush=True)
            if not select.select([self.process.stdout], [], [], PATIENCE)[0]:
                self.process.kill()
            return json.loads(self.process.stdout.readline())
        except (BrokenPipeError, ValueError):
            raise Ended(f"drive ended, or hung, at '{command}'") from None

    def ask(self, command):
        answer = self.answer(command)
        if not answer["ok"]:
            raise Refused(f"'{command}': {answer['error']}")
        return answer

    def do(self, *commands):
        for command in commands:
            self.ask(command)


def run(document, commands, *options):
    """The answers to the commands, and the lines of the log."""
    ended = subprocess.run([DRIVE, "--open", document, *options], input="\n".join(commands) + "\n", text=True, timeout=PATIENCE, capture_output=True)
    if ended.returncode:
        raise subprocess.SubprocessError(f"drive ended with {ended.returncode}")
    return [json.loads(line) for line in ended.stdout.splitlines()], [line for line in ended.stderr.splitlines() if not line.startswith("QStandardPaths")]


def options(check, cases, case="", keep="", **others):
    """Reads those of a check, whose description is its usage. The texts tell what --case and --keep do, where it has them."""
    parser = argparse.ArgumentParser(description=check, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("--seed", type=int, default=1, metavar="N", help="another one tries other cases")
    parser.add_argument("--cases", type=int, default=cases, metavar="N")
    if case:
        parser.add_argument("--case", metavar="NAME", help=case)
    if keep:
        parser.add_argument("--keep", type=Path, metavar="DIR", help=keep)
    for name, settings in others.items():
        parser.add_argument(name, **settings)
    given = parser.parse_args()
    if not DRIVE.exists():
        parser.error(f"there is no {DRIVE}: run this from the project's root, after ./test")
    if keep and given.keep:
        given.keep.mkdir(parents=True, exist_ok=True)
    return given


def conclude(right, count, verdict):
    """Prints the last line, and ends with a status that tells the same."""
    print(f"{right} of {count} {verdict}")
    sys.exit(right < count)
