"""What the shop sells, and for how much. 120 gold are worth a diamond."""
import re
from datetime import datetime, timedelta

from tables import CONTENT, change, compact, rows, save, write

# ---- for real money, by the products' keys. The larger a pack, the more a yuan buys. A first purchase gives "first" more.
PACKS = rows("""
key kind         yuan dollars scale diamond gold  token first rwd             extra
100 Diamond      6    0.99    1     60      -     -     60    -               -
101 Diamond      30   4.99    1     320     -     -     320   -               -
102 Diamond      68   9.99    1     750     -     -     750   -               -
103 Diamond      128  19.99   1     1480    -     -     1480  -               -
104 Diamond      328  49.99   1     4000    -     -     4000  -               -
105 Diamond      648  99.99   1     8400    -     -     8400  -               -
200 MonthlyCard  30   4.99    1     300     -     -     -     -               -
300 NoviceOffer  6    0.99    0.5   60      10000 -     -     DJ_2:2          VIP_3:1
301 NoviceOffer  30   4.99    0.5   320     50000 -     -     powerShard:60   VIP_7:1
302 NoviceOffer  68   9.99    0.5   750     90000 -     -     powerCrystal:60 VIP_30:1
303 DailyOffer   6    0.99    0.6   60      6000  -     -     keyC:2          -
400 WeekendOffer 12   1.99    0.7   -       30000 -     -     DJ_13:2         -
401 WeekendOffer 12   1.99    0.7   -       -     -     -     powerFragment:900 powerShard:110
402 WeekendOffer 12   1.99    0.7   -       -     -     -     powerCrystal:40 -
403 WeekendOffer 12   1.99    0.7   -       -     -     -     keyC:20         -
404 WeekendOffer 12   1.99    0.7   -       -     -     -     DJ_3:5          DJ_13:5
405 WeekendOffer 12   1.99    0.7   -       -     -     -     darkCrystal:15  -
500 HolidayOffer 68   9.99    0.5   750     60000 -     -     keyC:20         VIP_30:1
501 HolidayOffer 198  29.99   0.6   600     -     -     -     FJ_406:1        -
600 TeamOffer    30   4.99    1     300     -     -     -     -               -
601 TeamOffer    68   9.99    1     700     -     -     -     -               -
602 TeamOffer    128  19.99   1     1380    -     -     -     -               -
700 Token        6    0.99    1     -       -     60    60    -               -
701 Token        30   4.99    1     -       -     320   320   -               -
702 Token        68   9.99    1     -       -     750   750   -               -
703 Token        128  19.99   1     -       -     1480  1480  -               -
""")
MONTHLY = "30_50"  # days, and diamonds on each
RED_PACKETS = {600: "10_5", 601: "10_12", 602: "20_12"}  # how many, and the diamonds in each
FIRST_AGAIN = "2024-01-01 00:00:00"

# ---- holiday offers of four weeks, one after the other: by month what they are called
OFFERS = ["CNNewYear", "CNNewYear", "NewVersion", "NewVersion", "NewVersion", "PeaceMission", "PeaceMission", "PeaceMission",
          "MiddleAutumn", "MiddleAutumn", "MiddleAutumn", "Christmas"]
OFFER_PACKS = ["501", "500"]
WEEKS, FIRST_DAY, LAST_DAY = 4, datetime(2024, 1, 1), datetime(2045, 1, 1)

# ---- one kind of money for another. What stands at place 3 or before is a pack of one size, of the rest the player says how much he wants.
EXCHANGES = rows("""
ord fromRes      fromAmount toRes         toAmount discount
1   diamond      10         gold          1200     0
2   diamond      100        gold          12500    0.9
3   diamond      1000       gold          135000   0.8
4   diamond      12         darkCrystal   1        0
5   diamond      10         keyC          1        0
3   diamond      10         powerFragment 100      0
7   powerFragment 10        powerShard    1        0
8   powerShard   5          powerCrystal  1        0
9   powerCrystal 3          darkCrystal   1        0
10  gold         1800       darkCrystal   1        0
""")

# ---- things for the depot. The first four share their ids, and so their money, with the days of VIP.
PROPS = rows("""
toRes fromRes fromAmount
VIP_1  diamond 12
VIP_3  diamond 30
VIP_7  diamond 50
VIP_30 diamond 180
DJ_2   diamond 10
DJ_12  diamond 10
DJ_22  diamond 10
DJ_32  diamond 10
GMK_1  diamond 50
GMK_2  diamond 100
DJ_3   diamond 18
DJ_13  diamond 18
DJ_23  diamond 18
DJ_33  diamond 18
YG_1   gold    500
YG_3   diamond 5
YG_5   diamond 5
YG_7   diamond 5
YG_9   diamond 5
YG_11  diamond 5
""")
VIP = {7: 50, 30: 180, 90: 480, 365: 1500}  # days, and their price in diamonds

# ---- for the coins that chests give besides their rewards. Nobody pays for a plane that the sign-in gives him: see `SIGN_IN`.
LUCKY = rows("""
toRes         toAmount fromAmount
FJ_405        1        3000
FJ_306        1        1200
FJ_305        1        1000
FJ_206        1        400
FJ_203        1        360
FJ_108        1        120
TZ_20101      1        200
darkCrystal   5        60
powerCrystal  20       80
keyC          5        50
VIP_90        1        600
VIP_365       1        2000
""")

# ---- chests: one draw and ten for each kind. A free draw comes after some hours, the next one costs half. "coins" are the
# lucky coins that a draw gives besides its reward.
CHESTS = rows("""
id money price half hours scale coins
1  gold  3000  1500 24    1     0
2  gold  27000 0    -1    0.9   0
3  keyC  4     2    48    1     2
4  keyC  28    0    -1    0.7   20
5  keyC  8     4    72    1     5
6  keyC  72    0    -1    0.9   50
""")
# How often each plane comes, by the chest of ten draws. The chest is advertised with those whose ids begin with the same digit as the last one's.
CHEST_PLANES = {2: {105: 6, 108: 6, 203: 3, 206: 3}, 4: {203: 8, 206: 8, 305: 2, 306: 3}, 6: {206: 9, 305: 6, 306: 7, 403: 1, 405: 2}}
# The other rewards: how many, and how often.
CHEST_REWARDS = {
    2: "gold:5000x220 powerFragment:60x150 powerShard:8x120 powerCrystal:2x60 DJ_1:1x90 DJ_11:1x90 DJ_21:1x60 DJ_31:1x60 YG_2:3x80 YG_12:3x40 "
       "YG_6:3x80 keyC:1x60 S0_1:1x60",
    4: "gold:20000x150 powerFragment:300x110 powerShard:40x120 powerCrystal:10x120 darkCrystal:2x60 DJ_2:2x90 DJ_12:2x90 DJ_22:2x60 DJ_32:2x60 "
       "YG_4:9x60 VIP_3:1x50 GMK_1:1x20 S0_3:1x30 S0_5:1x10",
    6: "gold:50000x150 powerShard:120x120 powerCrystal:30x150 darkCrystal:6x110 DJ_3:3x90 DJ_13:3x90 DJ_23:3x60 DJ_33:3x60 YG_8:20x50 YG_10:20x50 "
       "VIP_7:1x50 GMK_2:1x20 S0_5:1x30",
}

GIFT_CODE = "diamond:50,gold:5000,keyC:1"  # what each of them is worth


def festivals():
    made, day = {}, FIRST_DAY
    while day < LAST_DAY:
        middle = day + timedelta(weeks=WEEKS / 2)
        made[len(made) + 1] = {"tag": OFFERS[middle.month - 1], "s": f"{day:%Y-%m-%d}", "h": WEEKS * 7 * 24, "g": OFFER_PACKS[len(made) % 2]}
        day += timedelta(weeks=WEEKS)
    return made


def products():
    made, count = {}, {}
    for pack in PACKS:
        key, kind = pack["key"], pack["kind"]
        names = {"diamond": "diamond", "gold": "gold", "token": "token", "rwd": "rwd", "extra": "extraRwd"}
        row = {"iapType": kind, "primaryKey": str(key), "index": count.get(kind, 0), "scale": pack["scale"], "price_CN": pack["yuan"], "price_EN": pack["dollars"]}
        row |= {name: pack[column] for column, name in names.items() if pack[column]}
        if pack["first"]:
            row |= {"firstRwd": pack["first"], "firstTime": FIRST_AGAIN}
        if kind == "MonthlyCard":
            row["monthly"] = MONTHLY
        if key in RED_PACKETS:
            row["teamOffer"] = RED_PACKETS[key]
        count[kind] = count.get(kind, 0) + 1
        made[key] = row
    return made


def numbered(offers, **more):
    return {id: {"ord": id} | more | {name: value for name, value in offer.items() if value != 0} for id, offer in enumerate(offers, 1)}


def chests():
    write("luckyChest", {chest["id"]: {"priT": chest["money"], "priV": chest["price"], "priV2": chest["half"], "sca": chest["scale"], "rst": chest["hours"],
                                       "rwd": chest["coins"]} for chest in CHESTS})
    write("luckyChestPlaneProb", CHEST_PLANES)
    for chest, rewards in CHEST_REWARDS.items():
        made = {}
        for reward in rewards.split():
            id, amount, often = re.fullmatch(r"(\w+):(\d+)x(\d+)", reward).groups()
            made[id] = {"a": int(amount), "w": int(often)}
        write(f"luckyChestRwd_{chest}", made)


def make():
    chests()
    write("iapData", products())
    names = {str(pack["key"]): f"com.game.pack{pack['key']}" for pack in PACKS}
    settings = CONTENT / "encrypted/scriptableconfig/ProductIdData.settings.json"
    save(settings, compact({"PlatformProductId": {"Default": names}}).replace(",", ",\n ") + "\n")
    write("iapFestivalGift", festivals())
    write("storeResExchange", numbered(EXCHANGES))
    write("storeProp", numbered(PROPS, toAmount=1))
    write("luckyCoinExchange", numbered(LUCKY, fromRes="coinL"))
    write("vipData", {"vipData": {str(id): {"t": str(days), "p": f"diamond:{price}"} for id, (days, price) in enumerate(VIP.items(), 1)}})
    write("giftCodeExchange", [{"id": 1, "s": f"{FIRST_DAY:%Y-%m-%d}", "h": (LAST_DAY - FIRST_DAY).days * 24, "rwd": GIFT_CODE}])
    change("miscCfg", {"FirstPayDiamod": 200, "MaxStoreExchangeAmt": 9999})
