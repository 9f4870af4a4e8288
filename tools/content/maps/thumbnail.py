"""A card that shows a little scene of a map's land, for the stage map."""

import random

from .lands import PLUM, darker, lighter, mix

FRAME = 'x="6" y="6" width="468" height="288" rx="30"'
PEAKS = "M6 150 L70 84 L118 126 L180 70 L250 130 L318 76 L380 128 L430 90 L474 130 V230 H6 Z"
HILLS = "M6 160 C90 120 170 130 250 148 C330 122 420 128 474 152 V260 H6 Z"
LAWN = "M6 200 C120 166 300 170 474 198 V264 A30 30 0 0 1 444 294 H36 A30 30 0 0 1 6 264 Z"
PATH = "M170 294 C180 246 290 250 286 222 C284 200 216 204 222 176 H258 C258 194 352 192 350 228 " \
       "C346 268 262 262 272 294 Z"
POND = "M72 244 C76 220 130 214 166 220 C206 226 196 250 162 258 C130 274 68 270 72 244 Z"


def thumbnail(battle_map):
    """Maps of one land differ in their props and in the side that the pond lies on."""
    land, chance = battle_map.land, random.Random(battle_map.name)
    side = chance.choice((-1, 1))

    def stand(props, x, y, scale):
        place = f"translate({240 + side * (x - 240)} {y}) scale({scale})"
        return f'<g transform="{place}">{chance.choice(props).shapes}</g>'

    ground = f"""
<circle cx="390" cy="54" r="34" fill="#FFF6C8" fill-opacity="0.25"/>
<circle cx="390" cy="54" r="21" fill="#FFF6C8"/>
<path d="{PEAKS}" fill="{mix(land.sky, land.cliff, 0.55)}"/>
<path d="{HILLS}" fill="{land.wild}"/>
<path d="{LAWN}" fill="{land.lawn}"/>
<path d="{PATH}" fill="{land.trail}" stroke="{darker(land.trail, 0.12)}" stroke-width="3"/>
<path d="{POND}" fill="{land.water}" stroke="{darker(land.bank, 0.5)}" stroke-width="5"/>
<path d="M104 240 q9 8 18 0 q9 8 18 0 q9 8 18 0" fill="none" stroke="{land.foam}" stroke-width="4"/>"""
    props = "".join((
        stand(land.trees, 150, 164, 0.36), stand(land.trees, 336, 162, 0.36), stand(land.trees, 108, 178, 0.46),
        stand(land.trees, 376, 182, 0.48), stand(land.landmark, 240, 180, 0.58),
        stand(land.trees, 64, 212, 0.58), stand(land.trees, 412, 240, 0.62),
        stand(land.shrubs, 186, 204, 0.4), stand(land.shrubs, 50, 272, 0.5), stand(land.rocks, 372, 274, 0.5)))
    return f"""<svg xmlns="http://www.w3.org/2000/svg" width="480" height="300" viewBox="0 0 480 300">
<defs><linearGradient id="sky" gradientUnits="userSpaceOnUse" x1="0" y1="0" x2="0" y2="170">
<stop offset="0" stop-color="{land.sky}"/><stop offset="1" stop-color="{lighter(land.sky, 0.55)}"/>
</linearGradient></defs>
<rect {FRAME} fill="url(#sky)"/>
<g transform="translate({240 - side * 240} 0) scale({side} 1)">{ground}</g>
{props}
<rect x="24" y="13" width="432" height="8" rx="4" fill="#FFFFFF" fill-opacity="0.25"/>
<rect {FRAME} fill="none" stroke="{PLUM}" stroke-width="9"/>
</svg>
"""
