"""Lines and a picture of how the stages went."""

from collections import Counter
from pathlib import Path

from .stages import CHAPTER, STAGES

WIDTH, HEIGHT, LEFT, TOP, GAP = 1200, 260, 60, 40, 70
COLOURS = {"sensible": "#2B7A4B", "careless": "#D9822B"}


def name_of(kind, stage):
    return f"{'boss ' if kind == 'boss' else ''}{stage + 1}"


def lines(records, players):
    """One a stage."""
    yield "stage    " + " ".join(f"{player:>9}" for player in players) + \
        "  seconds  closest  points  towers  enemies  most  nobody  lost to; deck"
    for kind, stage in dict.fromkeys((kind, stage) for kind, stage, _ in records):
        each = [records[kind, stage, player] for player in players]
        wins = " ".join(f"{record.wins:>6}/{len(record.results)}" for record in each)
        best = each[-1]
        towers = sum(sum(result["built"].values()) for result in best.results) / len(best.results)
        killers = Counter(result["killer"] or result["outcome"]
                          for result in best.results if result["outcome"] != "won")
        lost_to = ", ".join(f"{killer} {count}" for killer, count in killers.most_common(2))
        yield (f"{name_of(kind, stage):<8} {wins}  {best.mean('seconds'):>7.0f}  {best.mean('closest'):>7.0f}"
               f"  {best.mean('earned'):>6.1f}"
               f"  {towers:>6.0f}  {best.mean('crowd'):>7.1f}  {best.mean('most'):>4.0f}  {best.mean('empty'):>6.0%}"
               f"  {lost_to or '-'}; {' '.join(best.results[0]['deck'])}")


def draw(records, players, path):
    """The share of battles won, a chart a map, as an SVG file: dots for stages, and lines for their course."""
    parts = []
    charts = [kind for kind in STAGES if any(key[0] == kind for key in records)]
    for row, kind in enumerate(charts):
        top = TOP + row * (HEIGHT + GAP)
        count = STAGES[kind]

        def x(stage, count=count):
            return LEFT + (stage + 0.5) / count * (WIDTH - LEFT - 20)

        def y(share, top=top):
            return top + (1 - share) * HEIGHT

        parts.append(f'<text x="{LEFT}" y="{top - 12}"><tspan font-weight="bold">'
                     f'{"Boss stages" if kind == "boss" else "Normal stages, by half chapters"}</tspan>: '
                     f'battles won; the sensible player should be in the green field</text>')
        parts.append(f'<rect x="{LEFT}" y="{y(0.9)}" width="{WIDTH - LEFT - 20}" '
                     f'height="{y(0.6) - y(0.9)}" fill="#2B7A4B" opacity="0.12"/>')
        for share in (0, 0.5, 1):
            parts.append(f'<path d="M{LEFT} {y(share)}H{WIDTH - 20}" stroke="#CCC"/>'
                         f'<text x="{LEFT - 8}" y="{y(share) + 5}" text-anchor="end">{share:.0%}</text>')
        step = CHAPTER if kind == "tiny" else 1
        for stage in range(0, count, step):
            parts.append(f'<path d="M{x(stage - 0.5)} {y(0)}V{y(1)}" stroke="#DDD"/>'
                         f'<text x="{x(stage)}" y="{y(0) + 20}" text-anchor="middle">{stage + 1}</text>')
        for place, player in enumerate(players):
            points = [(stage, record.share) for (its_kind, stage, its_player), record in records.items()
                      if (its_kind, its_player) == (kind, player)]
            colour = COLOURS[player]
            aside = 5 * place  # or one player's dots would hide the other's
            parts += [f'<circle cx="{x(stage):.1f}" cy="{y(share) + aside:.1f}" r="2.5" fill="{colour}" opacity="0.5"/>'
                      for stage, share in points]
            course = points if kind == "boss" else half_chapters(points)
            line = " ".join(f"{x(stage):.1f},{y(share):.1f}" for stage, share in course)
            parts.append(f'<polyline points="{line}" fill="none" stroke="{colour}" stroke-width="3"/>')
    for place, player in enumerate(players):
        parts.append(f'<text x="{WIDTH - 20 - 100 * place}" y="{TOP - 12}" text-anchor="end" '
                     f'fill="{COLOURS[player]}">{player}</text>')
    height = TOP + len(charts) * (HEIGHT + GAP)
    Path(path).parent.mkdir(parents=True, exist_ok=True)
    Path(path).write_text(
        f'<svg xmlns="http://www.w3.org/2000/svg" width="{WIDTH}" height="{height}" '
        f'font-family="sans-serif" font-size="14"><rect width="100%" height="100%" fill="white"/>'
        + "\n".join(parts) + "</svg>\n")


def half_chapters(points):
    """A level line for each: so few battles jump about, and a chapter is to get harder."""
    halves = {}
    for stage, share in sorted(points):
        halves.setdefault(2 * stage // CHAPTER, []).append(share)
    for half, shares in halves.items():
        mean, first = sum(shares) / len(shares), half * CHAPTER / 2
        yield first - 0.3, mean
        yield first + CHAPTER / 2 - 0.7, mean
