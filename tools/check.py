#!/usr/bin/env python3
"""Says what a reviewer would always say, a line for each fault; ./test runs it.

- An include goes along the links that the libraries' CMakeLists.txt declare.
- Two files of a library don't give their helpers one name, since they may come to be compiled together.
- A callback that uses a screen is bound to that screen, so that it is skipped once the screen has gone.
- A text that the code names by its number is in the table of texts, and each of the practice service's is named.
- All code is formatted as .clang-format says.
"""

import re
import subprocess
import sys
from dataclasses import dataclass, field
from pathlib import Path

CODE = ("src", "service", "tools", "tests", "bench")
TEXTS = Path("assets/files/resourceAnd/main/language/LocalizedText.texts")
SERVICE_TEXTS = Path("assets/practice/service.texts")


@dataclass
class Library:
    name: str
    links: list
    is_apart: bool
    files: list = field(default_factory=list)


class House:
    """The libraries, each with the files of its folder."""

    def __init__(self, files):
        self.by_folder = {}
        for lists in (path for folder in CODE for path in Path(folder).rglob("CMakeLists.txt")):
            if call := re.search(r"marovell_library\(([^)]*)\)", lists.read_text()):
                name, *words = call[1].split()
                self.by_folder[lists.parent] = Library(name, words, "APART" in words)
        self.by_name = {library.name: library for library in self.by_folder.values()}
        for folder, library in self.by_folder.items():  # a library links those in its own folders
            library.links += [other.name for inner, other in self.by_folder.items() if inner.parent == folder]
        for file in files:
            if library := self.library_of(file):
                library.files.append(file)

    def library_of(self, file):
        return next((self.by_folder[folder] for folder in file.parents if folder in self.by_folder), None)

    def usable_by(self, library):
        names = {library.name}
        for link in filter(None, map(self.by_name.get, library.links)):
            names |= self.usable_by(link)
        return names


def wrong_includes(house, library):
    usable = house.usable_by(library)
    for file in library.files:
        for number, line in enumerate(file.read_text().splitlines(), 1):
            if not (include := re.match(r'#include "(.*)"', line)):
                continue
            header = next((path for root in ("src", ".") if (path := Path(root, include[1])).exists()), None)
            other = header and house.library_of(header)
            if other and other.name not in usable:
                yield f"{file}:{number}: {library.name} may not use {other.name}"


DECLARATION = re.compile(r"(?:struct|class|enum class|enum) (\w+)\b(?!::)|[^=({]*?[ &*](\w+)(?:\[\w*\])* ?[({=;]")


def helpers_of(file):
    """The names that a source file keeps to itself."""
    is_hidden = False
    for line in file.read_text().splitlines():
        if line in ("namespace {", "}  // namespace"):
            is_hidden = line == "namespace {"
        elif re.match(r"(?!namespace|using |template|static_assert)\w", line):
            if (is_hidden or line.startswith(("static ", "const ", "constexpr "))) and (name := DECLARATION.match(line)):
                yield name[1] or name[2]


def shared_names(library):
    first = {}
    for file in library.files if not library.is_apart else ():
        for name in sorted(set(helpers_of(file))) if file.suffix == ".cpp" and file.name != "main.cpp" else ():
            if first.setdefault(name, file) != file:
                yield f"{file}: its helper '{name}' has the name of one in {first[name]}"


OWNER = r"\*?[A-Za-z_]\w*(?:(?:::|->|\.)\w+|\(\))*"
BINDING = re.compile(
    rf"(?:\{{|\b(?:atAnyTime|inPassing|Follow|Task|Callback<[^>]*>)[({{])\s*({OWNER}),\s*(?:\[([^\]]*)\]|(\w+)\s*[)}}])"
)


def foreign_owners(house, library):
    """Callbacks that use `this`, but are bound to neither it nor a part of it."""
    for file in library.files if "widgets" in house.usable_by(library) else ():
        code = file.read_text()
        header = file.with_suffix(".h").read_text() if file.with_suffix(".h").exists() else ""
        named = dict(re.findall(r"auto (\w+) = \[([^\]]*)\]", code))
        for binding in BINDING.finditer(code):
            owner, uses, name = binding.groups()
            *_, function = re.findall(r"^\w.*", code[: binding.start()], re.MULTILINE)
            takes_all = r"|[&=](?:,|$)" if re.search(r"\w::\w+\(", function) else ""  # and so `this` of a class
            uses_screen = re.search(rf"(?:^|, )(?:this\b{takes_all})", uses or named.get(name, ""))
            part = re.match(r"\*?(m_\w+)", owner)
            is_part = part and not re.search(rf"[&*] ?{part[1]}\b *[;{{=]", header + code)
            if uses_screen and owner != "*this" and not is_part:
                line = code.count("\n", 0, binding.start(1)) + 1
                yield f"{file}:{line}: a callback that uses *this is bound to {owner}, which may outlive it"


def texts_in(table):
    return set(re.findall(r"^\d+$", table.read_text(), re.MULTILINE))


def missing_texts(files):
    known = texts_in(TEXTS)
    for file in (file for file in files if file.parts[0] == "src"):
        code = file.read_text()
        wanted = re.findall(r"\blocalized\(([^()]*)\)", code)
        names = "|".join(re.findall(r"\b[a-z]\w*", " ".join(wanted)))
        constants = " ".join(re.findall(r"constexpr int ([^;]*);", code))
        numbers = re.findall(rf"\b(?:{names}) = (\d+)\b", constants) if names else []
        for key in [*filter(str.isdigit, wanted), *numbers]:
            if key not in known:
                yield f"{file}: there is no text {key}"


def unnamed_texts(files):
    """Each text of the practice service stands at one place, so a wrong number there leaves one unnamed."""
    service = (file.read_text() for file in files if file.parts[0] == "service")
    code = "".join(text for text in service if "ServiceTexts" in text)  # elsewhere 2002 is a channel
    for key in sorted(texts_in(SERVICE_TEXTS) - set(re.findall(r"\b\d+\b", code))):
        yield f"{SERVICE_TEXTS}: nothing in service/ names text {key}"


def unformatted(files):
    told = subprocess.run(["clang-format-19", "--dry-run", *files], capture_output=True, text=True, check=True).stderr
    for file in sorted(set(re.findall(r"^(\S+?):\d+:\d+: warning: code should be clang-formatted", told, re.MULTILINE))):
        yield f"{file}: not formatted; clang-format-19 -i {file}"


def main():
    files = sorted(path for folder in CODE for path in Path(folder).rglob("*") if path.suffix in (".h", ".cpp"))
    house = House(files)
    faults = [*unformatted(files), *missing_texts(files), *unnamed_texts(files)]
    for library in house.by_name.values():
        faults += [*wrong_includes(house, library), *shared_names(library), *foreign_owners(house, library)]
    sys.exit("\n".join(faults) or None)


if __name__ == "__main__":
    main()
