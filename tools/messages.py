#!/usr/bin/env python3
"""Writes the C++ classes of the messages that schema files declare. docs/messages.md shows how to write those.

    messages.py OUT SCHEMA...

writes OUT/VOZ/Auth/Auth_Req.h for VOZ::Auth::Auth_Req, and so on, OUT/VOZ/Auth/Forward.h with the names of that
namespace, a source for each schema file and one with the list of all classes, and prints the names of the sources.
Files that don't change are left alone.
"""

import itertools
import re
import sys
from dataclasses import dataclass, field
from pathlib import Path

KINDS = {  # in a schema: in C++, its constant, and the least bytes on the wire
    "bool": ("bool", "Bool", 1),
    "int8": ("std::int8_t", "Int8", 1),
    "uint8": ("std::uint8_t", "UInt8", 1),
    "int16": ("std::int16_t", "Int16", 2),
    "uint16": ("std::uint16_t", "UInt16", 2),
    "int32": ("std::int32_t", "Int32", 4),
    "uint32": ("std::uint32_t", "UInt32", 4),
    "double": ("double", "Double", 8),
    "Int64": ("Int64", "Int64", 8),
    "string": ("std::string", "String", 4),
}
LISTS = ("uint8", "int32", "uint32", "Int64", "string")  # kinds that lists can have, beside records

CPP_WORDS = set(
    """and asm auto bool break case catch char class const continue default delete do double else enum explicit export
    extern false float for friend goto if inline int long mutable namespace new not operator or private protected public
    register return short signed sizeof static struct switch template this throw true try typedef typename union
    unsigned using virtual void volatile while xor""".split()
)

CLASS = re.compile(r"(?:message|record) (\w+) (\d+)(?: begins with ([\w:]+))?$")
FIELD = re.compile(r"(\w+) (list of )?([\w:]+)( secret)?(?: optional (\d+))?$")
CONSTANTS = re.compile(r"constants (\w+)$")
CONSTANT = re.compile(r'(\w+) = (".*"|-?\d+)$')


class SchemaError(Exception):
    def __init__(self, place, problem):
        super().__init__(f"{place}: {problem}")


def cpp_name(name):
    """Names that C++ keeps for itself take their underscore at the end."""
    if name in CPP_WORDS:
        return name + "_"
    return name[1:] + "_" if re.match(r"_[A-Z]", name) else name


@dataclass(eq=False)
class Field:
    name: str
    is_list: bool
    kind: str
    secret: bool
    key: int | None
    comment: str
    place: str
    owner: "Class"
    record: "Class | None" = None

    @property
    def cpp_type(self):
        element = self.record.cpp_path if self.record else KINDS[self.kind][0]
        return f"std::vector<{element}>" if self.is_list else element

    @property
    def constant(self):
        return "FieldKind::" + ("Record" if self.record else KINDS[self.kind][1]) + ("List" if self.is_list else "")

    @property
    def tag(self):
        """Stands before an optional field: the key, and a code for the size."""
        plain = not self.is_list and not self.record and self.kind != "string"
        return self.key * 8 + ((1, 2, 4, 8).index(KINDS[self.kind][2]) if plain else 4)

    @property
    def shortest(self):
        if self.is_list:
            return 4
        return self.record.shortest if self.record else KINDS[self.kind][2]


@dataclass(eq=False)
class Class:
    namespace: str
    name: str
    id: int | None  # none for a class of constants, which never travels
    begins_with: str | None
    comment: list[str]
    place: str
    lower: "Class | None" = None
    own_fields: list[Field] = field(default_factory=list)
    constants: list[tuple[str, str]] = field(default_factory=list)

    @property
    def wire_name(self):
        return f"{self.namespace}::{self.name}"

    @property
    def cpp_path(self):
        return f"::marovell::{self.namespace}::{cpp_name(self.name)}"

    @property
    def header(self):
        return f"{self.namespace}::{cpp_name(self.name)}.h".replace("::", "/")

    @property
    def fields(self):
        return (self.lower.fields if self.lower else []) + self.own_fields

    @property
    def required(self):
        return [f for f in self.fields if f.key is None]

    @property
    def optional(self):
        return [f for f in self.fields if f.key is not None]

    @property
    def shortest(self):
        return sum(f.shortest for f in self.required) + 1

    @property
    def uses(self):
        classes = [f.record for f in self.own_fields if f.record] + ([self.lower] if self.lower else [])
        return sorted({c.wire_name: c for c in classes}.values(), key=lambda c: c.header)


def parse(path):
    """The classes of one schema file, in its order."""
    namespace, classes, comment = None, [], []
    for number, line in enumerate(path.read_text(encoding="utf-8").splitlines(), 1):
        place = f"{path}:{number}"
        text, _, remark = line.partition("#")
        words, remark = " ".join(text.split()), remark.strip()
        if not words:
            comment = comment + [remark] if remark else []
        elif line[0].isspace():
            if not classes:
                raise SchemaError(place, "a field before the first message or record")
            if found := CONSTANT.match(words):
                classes[-1].constants.append(found.groups())
            elif classes[-1].id is None:
                raise SchemaError(place, f"a constant is `NAME = NUMBER` or `NAME = \"TEXT\"`: {words}")
            elif found := FIELD.match(words):
                name, is_list, kind, secret, key = found.groups()
                key = None if key is None else int(key)
                owner = classes[-1]
                owner.own_fields.append(Field(name, bool(is_list), kind, bool(secret), key, remark, place, owner))
            else:
                raise SchemaError(place, f"a field is `name kind`, then perhaps `secret` and `optional KEY`: {words}")
        elif found := re.match(r"namespace ([\w:]+)$", words):
            namespace, comment = found[1], []
        elif found := CLASS.match(words) or CONSTANTS.match(words):
            if not namespace:
                raise SchemaError(place, "the namespace comes first")
            id, begins_with = (int(found[2]), found[3]) if found.re is CLASS else (None, None)
            classes.append(Class(namespace, found[1], id, begins_with, comment, place))
            comment = []
        else:
            raise SchemaError(place, f"neither `message NAME ID`, `record NAME ID` nor `namespace NAME`: {words}")
    return classes


def connect(classes):
    """Finds the classes that fields and layers name, and checks what no single line can tell."""
    by_name, by_wire_name, by_id = {}, {}, {}
    for c in classes:
        for known, key in ((by_wire_name, c.wire_name), (by_id, c.id)):
            if key in known:
                raise SchemaError(c.place, f"{key} is already taken at {known[key].place}")
            known[key] = c
        by_name.setdefault(c.name, []).append(c)

    def find(name, user, place):
        if found := by_wire_name.get(name) or by_wire_name.get(f"{user.namespace}::{name}"):
            return found
        candidates = by_name.get(name, [])
        if not candidates:
            raise SchemaError(place, f"unknown kind {name}")
        if len(candidates) > 1:
            raise SchemaError(place, f"{name} can be " + " or ".join(c.wire_name for c in candidates))
        return candidates[0]

    for c in classes:
        if c.begins_with:
            c.lower = find(c.begins_with, c, c.place)
        for f in c.own_fields:
            if f.kind not in KINDS:
                f.record = find(f.kind, c, f.place)
    checked = set()
    for c in classes:
        check_circles(c, [], checked)
        check_fields(c)


def check_circles(c, holders, checked):
    if c in holders:
        raise SchemaError(c.place, f"{c.name} holds itself")
    if c not in checked:
        for used in c.uses:
            check_circles(used, holders + [c], checked)
        checked.add(c)


def check_fields(c):
    names, keys = set(), set()
    if c.id >= 2**32:
        raise SchemaError(c.place, f"the id {c.id} has more than 32 bits")
    for f in c.fields:
        if f.name in names:
            raise SchemaError(f.place, f"{c.name} already has a field {f.name}")
        if f.key in keys:
            raise SchemaError(f.place, f"{c.name} already has an optional field with the key {f.key}")
        names.add(f.name)
        if f.key is not None:
            keys.add(f.key)
            if f.key > 8191:
                raise SchemaError(f.place, f"the key {f.key} is above 8191")
        elif keys & {own.key for own in f.owner.own_fields}:
            raise SchemaError(f.place, "optional fields come last")
        if f.secret and (f.record or f.is_list):
            raise SchemaError(f.place, "only a string or a number can be secret")
        if f.kind == "string" and not f.secret and re.search("token|pwd|password", f.name.lower()):
            raise SchemaError(f.place, f"{f.name} must be secret")
        if f.is_list and not f.record and f.kind not in LISTS:
            raise SchemaError(f.place, f"there are no lists of {f.kind}")
    if len(keys) > 127:
        raise SchemaError(c.place, "more than 127 optional fields")


def constants(c):
    cpp_type = lambda value: "std::string_view" if value.startswith('"') else "std::int32_t"
    return "".join(f"    static constexpr {cpp_type(value)} {name} = {value};\n" for name, value in c.constants)


def constants_header(c):
    comment = "".join(f"// {line}\n" for line in c.comment)
    return f"""#pragma once

#include <cstdint>
#include <string_view>

namespace marovell::{c.namespace} {{

{comment}struct {cpp_name(c.name)} {{
{constants(c)}}};

}}  // namespace marovell::{c.namespace}
"""


def header(c):
    includes = "#include <vector>\n\n" if any(f.is_list for f in c.own_fields) else ""
    includes += "".join(f'#include "{used.header}"\n' for used in c.uses) or '#include "protocol/IKivMsg.h"\n'
    comment = "".join(f"// {line}\n" for line in c.comment)
    members = constants(c)
    for f in c.own_fields:
        number = not (f.is_list or f.record or f.kind in ("string", "Int64"))
        start = (" = false" if f.kind == "bool" else " = 0") if number else ""
        members += f"    {f.cpp_type} {cpp_name(f.name)}{start};" + (f"  // {f.comment}" if f.comment else "") + "\n"
    return f"""#pragma once

{includes}
namespace marovell::{c.namespace} {{

{comment}class {cpp_name(c.name)} : public {c.lower.cpp_path if c.lower else "IKivMsg"} {{
public:
    static constexpr std::uint32_t msgid = {c.id};
    static constexpr std::string_view msgname = "{c.wire_name}";

{members}
    static const MessageClass s_class;

private:
    const MessageClass& messageClass() const override {{ return s_class; }}
}};

}}  // namespace marovell::{c.namespace}
"""


def forward_header(namespace, classes):
    names = "".join(f"class {cpp_name(c.name)};\n" for c in classes if c.namespace == namespace)
    return f"#pragma once\n\nnamespace marovell::{namespace} {{\n\n{names}\n}}  // namespace marovell::{namespace}\n"


def run(c, start):
    """How many fields of one plain kind lie side by side, in memory and on the wire, from the start-th on."""
    alike = lambda f: (f.owner, f.kind, f.is_list) == (c.required[start].owner, c.required[start].kind, False)
    return len([*itertools.takewhile(alike, c.required[start : start + 255])])


def row(c, f, place):
    """One line of the table from which IKivMsg writes and reads a message."""
    text = f'.name = "{f.name}", .kind = {f.constant}, '
    if f.key is None and not f.record and (side_by_side := run(c, place)) > 1:
        text += f".run = {side_by_side}, "
    text += f".offset = offsetof({cpp_name(c.name)}, {cpp_name(f.name)})"
    if f.key is not None:
        text += f", .tag = {f.tag}"
    if f.secret:
        text += ", .secret = true"
    if f.record:
        text += f", .record = &{f.record.cpp_path}::s_class"
    if f.record and f.is_list:
        text += f", .vector = RecordVector::of<{f.record.cpp_path}>()"
    return f"    {{{text}}},\n"


def source(classes):
    text = "// offsetof works for these classes: they have one base, which comes first.\n"
    text += '#pragma GCC diagnostic ignored "-Winvalid-offsetof"\n\n'
    text += "".join(f'#include "{name}"\n' for name in sorted(c.header for c in classes))
    text += '#include "protocol/MessageClass.h"\n'
    for c in classes:
        name, required, optional = cpp_name(c.name), len(c.required), len(c.optional)
        table = f"{name}Fields"
        text += f"\nnamespace marovell::{c.namespace} {{\n"
        if c.fields:
            rows = "".join(row(c, f, i) for i, f in enumerate(c.required + c.optional))
            text += f"static constexpr MessageField {table}[] = {{\n{rows}}};\n"
        spans = f"{{{table}, {required}}}, {{{table} + {required}, {optional}}}" if c.fields else "{}, {}"
        text += f"constinit const MessageClass {name}::s_class = {{\n"
        text += f"    msgid, msgname, newMessage<{name}>, {c.shortest}, {spans}}};\n"
        text += f"}}  // namespace marovell::{c.namespace}\n"
    return text


def catalogue(classes):
    includes = "".join(f'#include "{name}"\n' for name in sorted(c.header for c in classes))
    includes += '#include "protocol/MessageClass.h"\n'
    entries = "".join(f"        &{c.cpp_path}::s_class,\n" for c in classes)
    return f"""{includes}
namespace marovell {{

std::span<const MessageClass* const> messageCatalogue() {{
    static constexpr const MessageClass* all[] = {{
{entries}    }};
    return all;
}}

}}  // namespace marovell
"""


def main(out, *schemas):
    try:
        declared = {path: parse(path) for path in schemas}
        files = {path: [c for c in classes if c.id is not None] for path, classes in declared.items()}
        everything = [c for classes in files.values() for c in classes]
        connect(everything)
    except SchemaError as error:
        sys.exit(str(error))
    sources = {out / f"{path.stem}.cpp": source(classes) for path, classes in files.items() if classes}
    sources[out / "catalogue.cpp"] = catalogue(everything)
    headers = {out / c.header: header(c) for c in everything}
    headers |= {out / c.header: constants_header(c) for classes in declared.values() for c in classes if c.id is None}
    by_name = sorted(everything, key=lambda c: c.name)
    for namespace in {c.namespace for c in everything}:
        headers[out / namespace.replace("::", "/") / "Forward.h"] = forward_header(namespace, by_name)
    for path, text in (sources | headers).items():
        if not path.exists() or path.read_text(encoding="utf-8") != text:
            path.parent.mkdir(parents=True, exist_ok=True)
            path.write_text(text, encoding="utf-8")
    print(*sources, sep="\n")


if __name__ == "__main__":
    main(*map(Path, sys.argv[1:]))
