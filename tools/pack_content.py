#!/usr/bin/env python3
"""Checks the game's tables and texts and packs them into the files that the game loads.

    tools/pack_content.py                    check everything, write nothing
    tools/pack_content.py --out build/content
    tools/pack_content.py --columns quest    the header line of a sheet
"""

import argparse
import os
import sys
from pathlib import Path

from content.checks import check
from content.content import Content
from content.output import write
from content.sheets import SHEETS
from content.sources import Problems


def main():
    parser = argparse.ArgumentParser(
        description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("--root", type=Path, default=Path(__file__).resolve().parent.parent,
                        help="the folder that holds hosted/ and assets/")
    parser.add_argument("--out", type=Path, help="where to write the packed files")
    parser.add_argument("--columns", choices=SHEETS, metavar="SHEET",
                        help="print the header line of a sheet and end")
    options = parser.parse_args()
    root = Path(os.path.relpath(options.root))  # short names in messages

    if options.columns:
        print(",".join(SHEETS[options.columns].columns))
        return 0

    problems = Problems()
    content = Content(root, problems)
    if not problems.found:  # what is missing now would only be missed hundreds of times
        check(content, problems)
    for problem in problems.summary():
        print(problem, file=sys.stderr)
    if problems.found:
        print("Nothing was packed.", file=sys.stderr)
        return 1

    if options.out:
        write(content, options.out)
    rows = sum(len(table) for table in content.tables.values())
    print(f"content is sound: {rows} rows in {len(content.tables)} sheets, "
          f"{len(content.texts)} texts")
    return 0


if __name__ == "__main__":
    sys.exit(main())
