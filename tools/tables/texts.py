"""Texts that differ only in a name. What another file says by hand is left alone."""
import json
import re

from planes import PLANES, coats
from tables import CONTENT, write

LANGUAGES = CONTENT / "languages"

ENEMY = {"en": "Enemy {0}", "de": "Feindliche {0}", "fr": "{0} ennemi", "es": "{0} enemigo", "it": "{0} nemico", "pt": "{0} inimigo", "ru": "Вражеский {0}",
         "ja": "敵機 {0}", "ko": "적 {0}", "zh": "敌方 {0}", "zh-TW": "敵方 {0}"}
REWARD = {"en": "The {0} for your hangar.", "de": "Die {0} für deinen Hangar.", "fr": "Le {0} pour ton hangar.", "es": "El {0} para tu hangar.",
          "it": "L'aereo {0} per il tuo hangar.", "pt": "O {0} para o seu hangar.", "ru": "{0} для твоего ангара.", "ja": "{0}が格納庫に加わる。",
          "ko": "격납고의 새 전투기: {0}.", "zh": "机库新成员：{0}。", "zh-TW": "機庫新成員：{0}。"}
PAINT = {"en": "A skin for the {0}.", "de": "Eine Lackierung für die {0}.", "fr": "Une livrée pour le {0}.", "es": "Una pintura para el {0}.",
         "it": "Una livrea per l'aereo {0}.", "pt": "Uma pintura para o {0}.", "ru": "Окраска для {0}.", "ja": "{0}用の塗装。", "ko": "{0} 전용 도색입니다.",
         "zh": "{0} 的涂装。", "zh-TW": "{0} 的塗裝。"}
AS_IT_IS = dict.fromkeys(ENEMY, "{0}")


def code(model):
    """ "KD5" is the KD-5."""
    return re.sub(r"^([A-Z]+)(\d)", r"\1-\2", model)


def make():
    own = "catalogue"
    written = {key for file in LANGUAGES.glob("*.texts.json") if file.name != f"{own}.texts.json" for key in json.loads(file.read_text())}
    texts = {}
    for plane in PLANES:
        name = code(plane["model"])
        keys = {f"planeCode_{plane['model']}": AS_IT_IS, f"ENEMY_{plane['id']}": ENEMY, f"FJ_{plane['id']}_Des": REWARD}
        keys |= {f"TZ_{coat}_Des": PAINT for coat, (row, _) in coats(plane).items() if row["typ"]}
        texts |= {key: {language: text.format(name) for language, text in pattern.items()} for key, pattern in keys.items() if key not in written}
    write(f"{own}.texts", texts, LANGUAGES)
