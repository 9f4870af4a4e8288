#!/usr/bin/env python3
"""Checks the battle's maps and makes their templates, walkable ground and pictures.

    tools/compile_maps.py                    check the maps, write nothing
    tools/compile_maps.py --out build/release/assets/generated
"""

import argparse
import os
import sys
from pathlib import Path

from content.maps.compiler import read_maps, write
from content.sources import Problems


def main():
    parser = argparse.ArgumentParser(
        description=__doc__, formatter_class=argparse.RawDescriptionHelpFormatter)
    parser.add_argument("--out", type=Path, help="where to write the resources")
    options = parser.parse_args()
    assets = Path(os.path.relpath(Path(__file__).resolve().parent.parent / "assets"))

    problems = Problems()
    maps = read_maps(assets, problems)
    for problem in problems.found:
        print(problem, file=sys.stderr)
    if problems.found:
        print(f"{len(problems.found)} problems; no map was made", file=sys.stderr)
        return 1
    if options.out:
        write(maps, options.out)
    print(f"{len(maps)} maps are sound")
    return 0


if __name__ == "__main__":
    sys.exit(main())
