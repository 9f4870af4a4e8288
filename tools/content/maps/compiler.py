"""From the files of assets/maps to the resources that the game loads."""

from ..output import write_file
from ..sources import files
from .battle_map import read_map
from .lands import read_lands
from .template import navigation, template
from .thumbnail import thumbnail


def read_maps(assets, problems):
    lands = read_lands(assets, problems)
    if problems.found:
        return []
    maps = [read_map(path, lands, problems) for path in files(assets / "maps", "*.map")]
    return [battle_map for battle_map in maps if battle_map]


def resources(battle_map):
    """The texts of all files of a map, by their paths."""
    text, pictures = template(battle_map)
    if battle_map.kind in ("tiny", "boss"):
        pictures[f"new/icon/map/{battle_map.kind}_land_{battle_map.number}"] = thumbnail(battle_map)
    return {
        f"templates/{battle_map.folder}/{battle_map.number}.xml": text,
        f"navigation/{battle_map.folder}/nav/{battle_map.number}.xml": navigation(battle_map),
    } | {f"pictures/{name}.svg": picture for name, picture in pictures.items()}


def write(maps, folder):
    """Fills the folder, and takes out what earlier maps left there."""
    list_file = folder / "made_from_maps.txt"
    made = {path: text for battle_map in maps for path, text in resources(battle_map).items()}
    for path, text in made.items():
        write_file(folder / path, text)
    before = list_file.read_text().splitlines() if list_file.exists() else []
    for path in set(before) - made.keys():
        (folder / path).unlink(missing_ok=True)
    write_file(list_file, "\n".join(sorted(made)))
