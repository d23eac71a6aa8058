#!/usr/bin/python3
"""Reduces the large Asian fonts to the characters in common use. Needs Debian's package python3-fonttools.

    tools/reduce-fonts.py FOLDER      FOLDER holds the full files, e.g. NotoSansJP_700Bold.ttf, at any depth
"""
import pathlib
import subprocess
import sys

FONTS = pathlib.Path(__file__).parent.parent / "assets" / "fonts"
WEIGHTS = {"700Bold": "Bold", "900Black": "Black"}


def characters(*ranges):
    return {chr(code) for first, last in ranges for code in range(first, last + 1)}


def table(encoding, rows, columns=range(0xA1, 0xFF)):
    """All characters that stand in these rows of a national table; the common ones come first there."""
    return {char for row in rows for column in columns for char in bytes([row, column]).decode(encoding, "ignore")}


EVERYWHERE = characters((0x20, 0x7E), (0xA0, 0x17F), (0x2010, 0x203A), (0x3000, 0x303F), (0xFF00, 0xFFEF))
KANA = characters((0x3040, 0x312F), (0x31F0, 0x31FF))
OWN = {
    "JP": KANA | table("euc_jp", range(0xA1, 0xD0)),
    "KR": characters((0x3130, 0x318F)) | table("euc_kr", range(0xA1, 0xC9)),
    "SC": table("gb2312", range(0xA1, 0xF8)),
    # The last three are less common, but the card album names a hedgehog, a badger and a mushroom.
    "TC": table("big5", range(0xA1, 0xC7), [*range(0x40, 0x7F), *range(0xA1, 0xFF)]) | set("蝟獾菇"),
}

for script, own in OWN.items():
    for original, weight in WEIGHTS.items():
        source = next(pathlib.Path(sys.argv[1]).rglob(f"NotoSans{script}_{original}.ttf"))
        subprocess.run(
            [
                "pyftsubset",
                source,
                "--text=" + "".join(sorted(EVERYWHERE | own)),
                "--layout-features=ccmp,locl,mark,mkmk,kern",
                "--no-hinting",
                f"--output-file={FONTS / f'NotoSans{script}-{weight}.ttf'}",
            ],
            check=True,
        )
