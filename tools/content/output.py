"""Writes the packed content: what a server hands out, and the texts packed into the app."""

import base64
import gzip
import json
import os
import zlib

from .access_rules import firestore_rules
from .sheets import SHEETS
from .sources import LANGUAGES, files
from .texts import with_line_breaks

TABLE_VERSION = 7560

# What devices call the languages.
LANGUAGE_CODES = dict(zip(LANGUAGES, (
    "en", "ko", "ja", "zh-Hant", "zh", "th", "vi", "id", "es", "pt", "ru", "de", "fr"), strict=True))


def write(content, folder):
    """Fills `folder`/hosted with the hosted files, `folder`/texts with the packed texts and
    `folder`/include with their names."""
    hosted = folder / "hosted"
    data = table_file({name: table_rows(content, name) for name in SHEETS})
    language = table_file({"ui": text_rows(content.texts, "key")})
    for build in ("", "_test"):
        write_file(hosted / f"{TABLE_VERSION}_data{build}.json", data)
        write_file(hosted / f"{TABLE_VERSION}_language{build}.json", language)
    notices = text_rows(content.notices, "id", "date", "type", "version", "read_only")
    write_file(hosted / "notice/notice_last.json", table_file({"notice": notices}))
    for path in files(content.root / "hosted/server", "*.json"):
        text = store_file(content) if path.name == "store.json" else path.read_text(encoding="utf-8")
        write_file(hosted / "server" / path.name, text)
    write_file(hosted / "server/firestore.rules", firestore_rules(content))
    words = {row["english"]: {code: row[language] for language, code in LANGUAGE_CODES.items()}
             for row in content.page_words}
    write_file(hosted / "server/words.json", json_text(words))
    for name, text in content.configurations.items():
        write_file(hosted / f"server/seeds/config/{name}.json", text)

    write_text_names(folder / "include/data/texts/text.h", content.texts)

    write_app_texts(folder / "texts", content, content.build_flags)
    write_app_texts(folder / "texts_test", content, content.test_flags)


def store_file(content):
    """The shelves of the embedded store, with the prices of the products."""
    store = content.server["store"]
    prices = {row["code"]: row["price_base"] for row in content.rows("product")}
    products = [offer | {"price": prices[offer["id"]]} for offer in store["products"]]
    return json_text(store | {"products": products})


def write_app_texts(texts, content, flags):
    for path in files(content.root / "assets/texts", "settings.json"):
        write_file(texts / path.name, path.read_text(encoding="utf-8"))
    write_file(texts / "configs_sys.txt", packed(flags or "{}"))
    write_file(texts / "addresses.txt", content.addresses or "{}")
    system = text_rows(content.system_texts, "id", "btn_id")
    write_file(texts / "_json/language_system.txt", json_text({"system": system}))
    write_file(texts / "_json/nickname_limit.txt", ",".join(filter(None, content.nickname_words.splitlines())))


def write_text_names(path, rows):
    """A header that only gained names keeps its time: who asks for a new one is compiled anyway, and the other
    half of the game needn't be."""
    header = text_names(rows)
    grew = path.exists() and set(path.read_text().splitlines()) <= set(header.splitlines())
    time = path.stat().st_mtime_ns if grew else None
    write_file(path, header)
    if grew:
        os.utime(path, ns=(time, time))


def text_names(rows):
    """The header by which code names its texts. It holds no words, so rewording recompiles nothing."""
    names = "".join(f'    {row["name"]} = {row["key"]},\n' for row in rows if "name" in row)
    return ("// Made by the build from the columns \"name\" and \"key\" of hosted/texts/ui_*.csv.\n"
            "#pragma once\n\nnamespace orvanthal {\n\n"
            f"enum class text {{\n{names}}};\n"
            "using TextId = text;  // for declarations: many a variable is called text\n\n"
            "}  // namespace orvanthal\n")


def table_rows(content, name):
    columns = SHEETS[name].columns
    return [{column: row[column] for column in columns} for row in content.tables.get(name, [])]


def text_rows(rows, *columns):
    return [{column: row[column] for column in columns}
            | {language: with_line_breaks(row[language]) for language in LANGUAGES}
            for row in rows]


def json_text(value):
    return json.dumps(value, ensure_ascii=False, separators=(",", ":"))


def table_file(value):
    """The game keeps its copy of a file while the size stays the same, and 10 is as long as 12.

    So blanks follow, as many as the checksum says: nearly every change then shows in the size.
    """
    text = json_text(value)
    return text + " " * (zlib.crc32(text.encode()) % 4096)


def packed(text):
    """Base64 of gzip, the form in which the app reads its build flags."""
    return base64.b64encode(gzip.compress(text.encode(), mtime=0)).decode()


def write_file(path, text):
    """Leaves an unchanged file alone, so that nothing is built or downloaded again for it."""
    data = text.encode()
    if path.exists() and path.read_bytes() == data:
        return
    path.parent.mkdir(parents=True, exist_ok=True)
    path.write_bytes(data)
