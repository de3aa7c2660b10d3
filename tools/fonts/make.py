#!/usr/bin/python3
"""Makes the smaller fonts in content/fonts. Run this again after many texts in Chinese or Japanese were added.

    apt-get install fonttools fonts-noto-cjk fonts-noto-core
    /usr/bin/python3 tools/fonts/make.py

The fonts contain every character of the game's texts, and common ones that players write. Any other character is taken
from the fonts that follow them in fonts.txt.
"""
from pathlib import Path

from fontTools import subset
from fontTools.ttLib import TTFont

content = Path(__file__).resolve().parents[2] / "content"
installed = Path("/usr/share/fonts")
SIMPLIFIED = 2                      # the font for simplified Chinese; all texts use its shapes unless their language has others
LANGUAGES = ["JAN ", "ZHT "]        # Japanese and traditional Chinese have shapes of their own for some characters


def common(encoding, rows):
    """Returns the characters in some rows of an encoding. The first rows of these encodings have the most common ones."""
    return {c for row in rows for cell in range(0xA1, 0xFF) for c in bytes([row, cell]).decode(encoding, "ignore")}


def written():
    """Returns the characters of Chinese, Japanese and related scripts that occur in the game's texts."""
    files = [f for folder in ("texts", "translations", "contracts", "local") for f in (content / folder).rglob("*")
             if f.is_file() and "filter" not in f.parts]
    return {c for f in files for c in f.read_text("utf-8", "ignore") if c >= "\u2E80"}


def shrink(font, characters, file, features):
    options = subset.Options(hinting=False, glyph_names=False, notdef_outline=True, layout_features=features)
    options.drop_tables += ["vhea", "vmtx", "VORG", "BASE", "DSIG"]
    maker = subset.Subsetter(options)
    maker.populate(unicodes=[ord(c) for c in characters])
    maker.subset(font)
    font.save(content / "fonts" / file)
    print(file, len(characters), "characters")


def shrink_squares(collection, characters, file):
    font = TTFont(installed / "opentype/noto" / collection, fontNumber=SIMPLIFIED, lazy=True)
    for record in font["GSUB"].table.ScriptList.ScriptRecord:
        record.Script.LangSysRecord = [system for system in record.Script.LangSysRecord if system.LangSysTag in LANGUAGES]
        record.Script.LangSysCount = len(record.Script.LangSysRecord)
    del font["GPOS"]
    shrink(font, characters, file, ["locl"])


marks = {chr(c) for first, last in [(0x20, 0x20), (0x3000, 0x30FF), (0xFF01, 0xFF5E), (0xFFE0, 0xFFE6)] for c in range(first, last + 1)} | {"…", "—"}
usual = written() | marks | common("gb2312", range(0xB0, 0xD8)) | common("euc_jp", range(0xB0, 0xD0))
shrink_squares("NotoSerifCJK-Bold.ttc", usual, "NotoSerifCJK-Bold.otf")
shrink_squares("NotoSansCJK-Bold.ttc", usual, "NotoSansCJK-Bold.otf")
korean = common("euc_kr", [0xA4]) | {chr(c) for c in range(0xAC00, 0xD7A4)}    # for names of players; only the last fallback font has them
shrink_squares("NotoSansCJK-Regular.ttc", usual | korean, "NotoSansCJK-Regular.otf")

persian = {chr(c) for first, last in [(0x20, 0x20), (0x600, 0x6FF), (0x200B, 0x200F), (0xFB50, 0xFDFF), (0xFE70, 0xFEFF)] for c in range(first, last + 1)}
naskh = TTFont(installed / "truetype/noto/NotoNaskhArabic-Bold.ttf")
naskh["head"].unitsPerEm = round(naskh["head"].unitsPerEm / 1.2)    # enlarge its letters, which are smaller than those of other title fonts
shrink(naskh, persian, "NotoNaskhArabic-Bold.ttf", ["*"])
