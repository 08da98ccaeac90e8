"""Festivals with all that they bring, the small gifts of each day, notices, and a player's first week."""
from tables import CONTENT, TABLES, compact, rows, save, write
from tasks import blocks

# Festivals last four weeks and take turns. Each has a token of its own, for its vouchers, beside that of them all, DB_105.
FESTIVALS = {"NewVersion": "DB_101", "NationalDay": "DB_103", "ChineseAirForce": "DB_104"}
WEEKS, FIRST_DAY, LAST_DAY = 4, "2024-01-01", "2045-01-01"

# By table: the kind that its tags end with, and for each festival its tasks: what counts (see `local/Deeds.cpp`), how often, and the reward, where
# TOKEN is the festival's own one. Real money stands in yuan, with the price of the same pack in dollars.
TASKS = {
    "dailyFFRwd": ("DailyFight", [
        "C:2=gold:500 K:10=TOKEN:1 VC:1=gold:800 W:3=TOKEN:2 K:30=diamond:5",
        "W:1=gold:500 VK:5=TOKEN:1 C:5=powerFragment:10 W:4=TOKEN:2 K:40=diamond:5",
        "K:5=gold:500 C:3=TOKEN:1 TC:1=gold:800 VW:1=TOKEN:2 W:5=diamond:5"]),
    "sumFFRwd": ("SumFight", [
        "C:10=gold:1500 K:80=TOKEN:5 VC:10=powerShard:5 TW:5=DB_105:1 W:60=diamond:50",
        "W:10=gold:1500 C:40=TOKEN:5 AK:30=powerShard:5 VW:10=DB_105:1 K:500=diamond:50",
        "K:50=gold:1500 W:20=TOKEN:5 TK:30=powerShard:5 AW:10=DB_105:1 C:150=diamond:50"]),
    "dailyConsumeRwd": ("DailyConsume", [
        "CJB:1000=powerFragment:5 UTC:1=TOKEN:1 OLC:1=gold:1000 CZS:50=TOKEN:3",
        "CJB:1000=powerFragment:5 UEP:1=TOKEN:1 CK:3=gold:1000 CZS:50=TOKEN:3",
        "CJB:1000=powerFragment:5 CPS:10=TOKEN:1 CT:5=gold:1000 CZS:50=TOKEN:3"]),
    "sumConsumeRwd": ("SumConsume", [
        "CJB:20000=powerShard:5 UTC:10=TOKEN:3 OLC:20=keyC:3 GTZ:1=TOKEN:5 CZS:500=DB_105:2 CZS:1000=VIP_7:1",
        "CPS:300=powerShard:5 CEP:1=TOKEN:3 CJB:50000=keyC:3 GFJ:1=TOKEN:8 CZS:500=DB_105:2 CZS:1000=VIP_7:1",
        "UEP:10=powerShard:5 AEP:1=TOKEN:3 CT:50=keyC:3 GTZ:1=TOKEN:5 CZS:500=DB_105:2 CLC:50=VIP_7:1"]),
    "dailyRechargeRwd": ("DailyRecharge", ["6=TOKEN:3 30=powerCrystal:3 68=DB_105:1 128=VIP_3:1"] * 3),
    "sumRechargeRwd": ("SumRecharge", ["30=TOKEN:10 68=keyC:10 128=DB_105:3 328=darkCrystal:5 648=VIP_30:1"] * 3)}
DOLLARS = {6: .99, 30: 4.99, 68: 9.99, 128: 19.99, 328: 49.99, 648: 99.99}
BIG_FIGHTS = {"GoldBigFight": "K:20=gold:2000 K:60=gold:3000 K:150=gold:5000 K:300=gold:8000",
              "DiamondBigFight": "K:30=diamond:5 K:100=diamond:10 K:250=diamond:15 K:500=diamond:30"}

LOGIN = ["gold:1000", "TOKEN:2", "powerFragment:20,gold:500", "TOKEN:3", "keyC:2", "DB_105:1", "diamond:30,TOKEN:5"]
SHARES, SHARE = 1, "TOKEN:1"
# How often, what it takes and what it gives. A player who doesn't pay gets four of DB_105 in a festival.
VOUCHERS = """
most takes             gives
10   TOKEN:3           gold:1500
5    TOKEN:5           powerShard:5
5    TOKEN:10          keyC:3
3    TOKEN:15,DB_105:1 powerCrystal:5
1    TOKEN:30,DB_105:3 FJ_206:1
"""

# By the hours in which there is something.
WINDOWS = {1: (12, 2, "gold:500"), 2: (18, 4, "powerFragment:10")}

# Number and look: what it gives, or the product that it leads to, and how many hours later it goes.
NOTICES = """
id tag     layout    rwd                 ext    hideAfterCheck
1  Welcome Text      -                   -      -
2  Gift    Reward    gold:1000,diamond:5 -      -
3  Wings   Reward    powerFragment:30    -      48
4  Studio  Promotion -                   studio -
"""

# ---- the first week: seven kinds, one task of each a day. The second is the player's level, the last his time in the air.
FIRST_WEEK = rows("""
kind type extra page amounts                           reward        gives
1    1    0     0    1,2,3,4,5,6,7                     gold          300,400,500,600,700,800,1000
2    52   0     0    2,3,4,5,6,7,8                     diamond       5,5,5,5,10,10,15
3    201  903   1007 2,5,8,12,16,20,25                 powerFragment 5,5,8,8,10,10,15
4    203  0     1001 10,30,60,100,150,200,300          gold          300,400,500,600,700,800,1000
5    202  0     1001 1,3,5,8,11,15,20                  powerShard    1,1,2,2,3,3,4
6    14   0     1023 1,2,3,4,6,8,10                    gold          300,400,500,600,700,800,1000
7    262  0     0    600,1800,3600,5400,7200,9000,10800 keyC         1,1,1,1,1,1,2
""")
WEEK_BOXES = {10: "gold:3000", 20: "powerCrystal:2", 30: "keyC:5", 40: "darkCrystal:3", 49: "FJ_310:1"}
FUND = {2: 80, 4: 100, 6: 120, 8: 150, 10: 200, 12: 300}  # diamonds by level
FUND_YUAN = 30
CARNIVAL = {1: "gold:200", 2: "powerShard:4", 3: "keyC:1"}  # victories in a group in a day
MEDALS = {100: 108, 400: 210, 1000: 312}                  # planes

# ---- texts, each in all languages. What a festival is called:
THEMES = """
NewVersion
New skies|Neue Himmel|Nouveaux cieux|Cielos nuevos|Nuovi cieli|Novos céus|Новое небо|新たな空|새로운 하늘|全新天空|全新天空

NationalDay
Great parade|Große Parade|Grande parade|Gran desfile|Grande parata|Grande desfile|Большой парад|大パレード|대퍼레이드|盛大阅兵|盛大閱兵

ChineseAirForce
Pilots' days|Pilotentage|Fête des pilotes|Días del piloto|Festa dei piloti|Dias do piloto|Дни пилота|パイロットの日|조종사의 날|飞行员节|飛行員節
"""
# What each kind of its events is called, and what there is to do.
EVENTS = """
DailyFight
Daily battles|Tägliche Kämpfe|Combats du jour|Combates diarios|Sfide del giorno|Batalhas diárias|Бои дня|デイリー戦闘|일일 전투|每日战斗|每日戰鬥
Win rewards in battles. The tasks start over each day.|Hol dir Belohnungen in Gefechten. Die Aufgaben beginnen jeden Tag neu.|Gagne des récompenses au combat. Les tâches recommencent chaque jour.|Gana recompensas en combate. Las tareas empiezan de nuevo cada día.|Vinci ricompense in battaglia. Gli incarichi ricominciano ogni giorno.|Ganhe recompensas em batalhas. As tarefas recomeçam todo dia.|Получай награды в боях. Задания обновляются каждый день.|戦闘で報酬を獲得しましょう。任務は毎日更新されます。|전투에서 보상을 얻으세요. 임무는 매일 새로 시작됩니다.|参加战斗赢取奖励，任务每天更新。|參加戰鬥贏取獎勵，任務每天更新。

SumFight
Great battles|Große Kämpfe|Grands combats|Grandes combates|Grandi sfide|Grandes batalhas|Большие бои|累計戦闘|누적 전투|累计战斗|累計戰鬥
All your battles count until the event ends.|Alle deine Gefechte zählen, bis das Event endet.|Tous tes combats comptent jusqu'à la fin de l'événement.|Todos tus combates cuentan hasta que termine el evento.|Tutte le tue battaglie contano fino alla fine dell'evento.|Todas as suas batalhas contam até o fim do evento.|Все твои бои считаются до конца события.|イベント終了まで、すべての戦闘が累計されます。|이벤트가 끝날 때까지 모든 전투가 집계됩니다.|活动期间的所有战斗都会累计。|活動期間的所有戰鬥都會累計。

Login
Log in|Anmelden|Connexion|Acceso|Accesso|Login|Вход|ログイン|접속 보상|登录奖励|登入獎勵
Every day you log in brings a reward. Missing a day costs you nothing.|Jeder Tag mit Anmeldung bringt eine Belohnung. Keine geht verloren.|Chaque jour de connexion donne une récompense. Aucune n'est perdue.|Cada día que entras te da una recompensa. No pierdes ninguna.|Ogni giorno in cui accedi ricevi una ricompensa. Non ne perdi nessuna.|Cada dia de login dá uma recompensa. Nenhuma se perde.|Награда за каждый день входа в игру. Ни одна не пропадёт.|ログインした日数分の報酬がもらえます。休んだ日があっても損はしません。|접속하는 날마다 보상을 받습니다. 놓치는 보상은 없습니다.|每登录一天领取一份奖励，不会错过。|每登入一天領取一份獎勵，不會錯過。

DailyRecharge
Daily top-up|Tägliche Aufladung|Recharge du jour|Recarga diaria|Ricarica del giorno|Recarga diária|Пополнение дня|デイリーチャージ|일일 충전|每日充值|每日儲值
What you pay today brings you rewards. The count starts over each day.|Was du heute zahlst, bringt Belohnungen. Jeden Tag wird neu gezählt.|Tes achats du jour rapportent des récompenses. Tout recommence chaque jour.|Lo que pagas hoy te da recompensas. El recuento empieza de nuevo cada día.|Ciò che paghi oggi ti dà ricompense. Il conto riparte ogni giorno.|O que você paga hoje dá recompensas. A contagem recomeça todo dia.|За сегодняшние платежи дают награды. Каждый день счёт начинается заново.|今日の支払いで追加報酬がもらえます。毎日リセットされます。|오늘 결제하면 보상이 더해집니다. 매일 새로 시작됩니다.|今日充值可获额外奖励，每天重新计算。|今日儲值可獲額外獎勵，每天重新計算。

SumRecharge
Big top-up|Große Aufladung|Grande recharge|Gran recarga|Grande ricarica|Grande recarga|Все пополнения|累計チャージ|누적 충전|累计充值|累計儲值
Everything you pay counts until the event ends.|Alles, was du zahlst, zählt, bis das Event endet.|Tout ce que tu paies compte jusqu'à la fin de l'événement.|Todo lo que pagas cuenta hasta que termine el evento.|Tutto ciò che paghi conta fino alla fine dell'evento.|Tudo o que você paga conta até o fim do evento.|Все платежи считаются до конца события.|イベント終了まで、すべての支払いが累計されます。|이벤트가 끝날 때까지 모든 결제가 집계됩니다.|活动期间的充值都会累计。|活動期間的儲值都會累計。

DailyConsume
Daily shopping|Tageseinkauf|Achats du jour|Compras diarias|Spese del giorno|Compras diárias|Траты дня|デイリー消費|일일 소비|每日消耗|每日消耗
Spend and upgrade to earn rewards. The tasks start over each day.|Kauf ein, rüste auf und hol dir Belohnungen. Die Aufgaben beginnen jeden Tag neu.|Dépense et améliore pour gagner des récompenses. Les tâches recommencent chaque jour.|Gasta y mejora para ganar recompensas. Las tareas empiezan de nuevo cada día.|Spendi e potenzia per avere ricompense. Gli incarichi ricominciano ogni giorno.|Gaste e melhore para ganhar recompensas. As tarefas recomeçam todo dia.|Трать и улучшай ради наград. Задания обновляются каждый день.|消費と強化で報酬を獲得しましょう。任務は毎日更新されます。|소비하고 강화해 보상을 얻으세요. 임무는 매일 새로 시작됩니다.|消耗与升级可获得奖励，任务每天更新。|消耗與升級可獲得獎勵，任務每天更新。

SumConsume
Shopping spree|Großeinkauf|Grands achats|Grandes compras|Grandi spese|Grandes compras|Большие траты|累計消費|누적 소비|累计消耗|累計消耗
Everything you spend counts until the event ends.|Alles, was du ausgibst, zählt, bis das Event endet.|Tout ce que tu dépenses compte jusqu'à la fin de l'événement.|Todo lo que gastas cuenta hasta que termine el evento.|Tutto ciò che spendi conta fino alla fine dell'evento.|Tudo o que você gasta conta até o fim do evento.|Все траты считаются до конца события.|イベント終了まで、すべての消費が累計されます。|이벤트가 끝날 때까지 모든 소비가 집계됩니다.|活动期间的消耗都会累计。|活動期間的消耗都會累計。

Share
Festival picture|Festbild|Photo de fête|Foto de fiesta|Foto di festa|Foto do festival|Праздничный снимок|イベントシェア|축제 공유|节日分享|節日分享
Share a picture of your plane each day of the event.|Teile an jedem Tag des Events ein Bild deines Flugzeugs.|Partage une image de ton avion chaque jour de l'événement.|Comparte una imagen de tu avión cada día del evento.|Condividi un'immagine del tuo aereo ogni giorno dell'evento.|Compartilhe uma imagem do seu avião em cada dia do evento.|Делись снимком самолёта в каждый день события.|イベント中は毎日、機体の画像をシェアしましょう。|이벤트 기간 매일 전투기 사진을 공유하세요.|活动期间每天分享你的战机图片。|活動期間每天分享你的戰機圖片。

Exchange
Exchange|Tausch|Échange|Canje|Scambio|Troca|Обмен|交換所|교환|兑换|兌換
The other events give tokens. Exchange them here.|Die anderen Events bringen Marken. Tausche sie hier ein.|Les autres événements donnent des jetons. Échange-les ici.|Los otros eventos dan fichas. Cámbialas aquí.|Gli altri eventi danno gettoni. Scambiali qui.|Os outros eventos dão fichas. Troque-as aqui.|Другие события дают жетоны. Обменяй их здесь.|ほかのイベントでもらえるトークンを、ここで交換しましょう。|다른 이벤트에서 얻은 토큰을 여기서 교환하세요.|其他活动可获得奖章，在此兑换。|其他活動可獲得獎章，在此兌換。
"""
# Events that belong to no festival: title, a line below it, what there is to do.
OTHERS = """
GoldBigFight
Gold rush|Goldrausch|Ruée vers l'or|Fiebre del oro|Corsa all'oro|Corrida do ouro|Золотая охота|ゴールド大作戦|골드 대작전|金币大作战|金幣大作戰
Big fight|Große Schlacht|Grande bataille|Gran batalla|Grande battaglia|Grande batalha|Большая битва|大作戦|대작전|大作战|大作戰
Shoot down planes for gold. All battles count.|Schieß Flugzeuge ab und hol dir Gold. Alle Gefechte zählen.|Abats des avions pour de l'or. Tous les combats comptent.|Derriba aviones y gana oro. Todos los combates cuentan.|Abbatti aerei per avere oro. Tutte le battaglie contano.|Abata aviões e ganhe ouro. Todas as batalhas contam.|Сбивай самолёты за золото. Считаются все бои.|敵機を撃墜してゴールドを稼ぎましょう。全戦闘が対象です。|전투기를 격추해 골드를 얻으세요. 모든 전투가 집계됩니다.|击落敌机赢取金币，所有战斗均有效。|擊落敵機贏取金幣，所有戰鬥均有效。

DiamondBigFight
Diamond hunt|Diamantenjagd|Chasse aux diamants|Caza de diamantes|Caccia ai diamanti|Caça aos diamantes|Охота за алмазами|ダイヤ大作戦|다이아 대작전|钻石大作战|鑽石大作戰
Big fight|Große Schlacht|Grande bataille|Gran batalla|Grande battaglia|Grande batalha|Большая битва|大作戦|대작전|大作战|大作戰
Shoot down planes for diamonds. All battles count.|Schieß Flugzeuge ab und hol dir Diamanten. Alle Gefechte zählen.|Abats des avions pour des diamants. Tous les combats comptent.|Derriba aviones y gana diamantes. Todos los combates cuentan.|Abbatti aerei per avere diamanti. Tutte le battaglie contano.|Abata aviões e ganhe diamantes. Todas as batalhas contam.|Сбивай самолёты за алмазы. Считаются все бои.|敵機を撃墜してダイヤを稼ぎましょう。全戦闘が対象です。|전투기를 격추해 다이아를 얻으세요. 모든 전투가 집계됩니다.|击落敌机赢取钻石，所有战斗均有效。|擊落敵機贏取鑽石，所有戰鬥均有效。

DailyPeriod
Happy hours|Happy Hour|Happy hour|Horas felices|Ore felici|Horas felizes|Счастливые часы|ハッピーアワー|해피 아워|在线福利|線上福利
Every day|Jeden Tag|Tous les jours|Todos los días|Ogni giorno|Todo dia|Каждый день|毎日|매일|每天|每天
A gift waits for you at noon and in the evening.|Mittags und abends wartet ein Geschenk auf dich.|Un cadeau t'attend à midi et le soir.|Un regalo te espera al mediodía y por la tarde.|Un regalo ti aspetta a mezzogiorno e la sera.|Um presente espera por você ao meio-dia e à noite.|В полдень и вечером тебя ждёт подарок.|お昼と夜にプレゼントが待っています。|낮과 저녁에 선물이 기다립니다.|中午和晚上都有礼物等你领取。|中午和晚上都有禮物等你領取。

DailyShare
Daily picture|Tagesbild|Photo du jour|Foto del día|Foto del giorno|Foto do dia|Снимок дня|毎日シェア|일일 공유|每日分享|每日分享
Every day|Jeden Tag|Tous les jours|Todos los días|Ogni giorno|Todo dia|Каждый день|毎日|매일|每天|每天
Show your plane to your friends once a day.|Zeig deinen Freunden einmal am Tag dein Flugzeug.|Montre ton avion à tes amis une fois par jour.|Enseña tu avión a tus amigos una vez al día.|Mostra il tuo aereo agli amici una volta al giorno.|Mostre seu avião aos amigos uma vez por dia.|Показывай самолёт друзьям раз в день.|1日1回、友だちに機体を見せましょう。|하루에 한 번 친구에게 전투기를 보여 주세요.|每天向好友展示一次你的战机。|每天向好友展示一次你的戰機。

GiftCode
Gift codes|Geschenkcodes|Codes cadeaux|Códigos de regalo|Codici regalo|Códigos de presente|Подарочные коды|ギフトコード|선물 코드|礼包码|禮包碼
Every day|Jeden Tag|Tous les jours|Todos los días|Ogni giorno|Todo dia|Каждый день|毎日|매일|每天|每天
Each code works once.|Jeder Code gilt einmal.|Chaque code ne sert qu'une fois.|Cada código vale una vez.|Ogni codice vale una volta.|Cada código vale uma vez.|Каждый код действует один раз.|各コードは1回のみ有効です。|각 코드는 한 번만 쓸 수 있습니다.|每个礼包码只能使用一次。|每個禮包碼只能使用一次。
"""
# Title, a line below it, the headline, the text.
NEWS = """
Welcome
Welcome|Willkommen|Bienvenue|Bienvenida|Benvenuto|Boas-vindas|Привет!|ようこそ|환영합니다|欢迎|歡迎
For all pilots|Für alle Piloten|Pour tous les pilotes|Para todos los pilotos|Per tutti i piloti|Para todos os pilotos|Всем пилотам|全パイロットへ|모든 조종사에게|致所有飞行员|致所有飛行員
Welcome to the squadron!|Willkommen in der Staffel!|Bienvenue dans l'escadron !|¡Bienvenido al escuadrón!|Benvenuto in squadriglia!|Boas-vindas ao esquadrão!|Добро пожаловать в эскадрилью!|飛行隊へようこそ！|비행대에 오신 것을 환영합니다!|欢迎加入飞行中队！|歡迎加入飛行中隊！
New festivals begin every four weeks, and each day has its tasks. Check here for news.|Alle vier Wochen beginnt ein neues Fest, und jeder Tag hat seine Aufgaben. Neuigkeiten findest du hier.|Une nouvelle fête commence toutes les quatre semaines, et chaque jour a ses tâches. Les actus sont ici.|Cada cuatro semanas empieza una fiesta nueva, y cada día tiene sus tareas. Aquí verás las noticias.|Ogni quattro settimane inizia una nuova festa, e ogni giorno ha i suoi incarichi. Qui trovi le novità.|Um novo festival começa a cada quatro semanas, e cada dia tem suas tarefas. As novidades ficam aqui.|Каждые четыре недели начинается новый праздник, и у каждого дня свои задания. Новости ищи здесь.|4週間ごとに新しいイベントが始まり、毎日の任務もあります。お知らせはここで確認しましょう。|4주마다 새 축제가 시작되고 매일 임무가 있습니다. 소식은 여기에서 확인하세요.|每四周都有新的节日活动，每天都有任务。最新消息请看这里。|每四週都有新的節日活動，每天都有任務。最新消息請看這裡。

Gift
A gift|Ein Geschenk|Un cadeau|Un regalo|Un regalo|Um presente|Подарок|贈り物|선물|礼物|禮物
From the ground crew|Von der Bodencrew|De l'équipe au sol|Del equipo de tierra|Dalla squadra di terra|Da equipe de solo|От техников|地上クルーより|지상 요원 드림|来自地勤|來自地勤
Something to start with|Etwas für deinen Start|Un coup de pouce au départ|Algo para tu despegue|Qualcosa per il decollo|Algo para a sua decolagem|Кое-что для взлёта|出発の記念に|이륙을 위한 선물|起飞礼物|起飛禮物
The ground crew has left something in your hangar. Have a good flight!|Die Bodencrew hat dir etwas in den Hangar gelegt. Guten Flug!|L'équipe au sol a laissé quelque chose dans ton hangar. Bon vol !|El equipo de tierra te ha dejado algo en el hangar. ¡Buen vuelo!|La squadra di terra ti ha lasciato qualcosa nell'hangar. Buon volo!|A equipe de solo deixou algo no seu hangar. Bom voo!|Наземная команда оставила кое-что в ангаре. Хорошего полёта!|地上クルーが格納庫に贈り物を届けました。よい飛行を！|지상 요원이 격납고에 선물을 두었습니다. 즐거운 비행 되세요!|地勤人员在机库里为你准备了礼物。祝飞行愉快！|地勤人員在機庫裡為你準備了禮物。祝飛行愉快！

Wings
Better wings|Bessere Flügel|De meilleures ailes|Mejores alas|Ali migliori|Asas melhores|Лучшие крылья|もっと強い翼|더 강한 날개|更强的机翼|更強的機翼
From the workshop|Aus der Werkstatt|De l'atelier|Del taller|Dall'officina|Da oficina|Из мастерской|工房より|정비소에서|来自工坊|來自工坊
The workshop needs you|Die Werkstatt braucht dich|L'atelier a besoin de toi|El taller te necesita|L'officina ha bisogno di te|A oficina precisa de você|Мастерской нужен ты|工房が待っています|정비소가 기다립니다|工坊需要你|工坊需要你
Take these fragments and build better equipment for your plane.|Nimm diese Fragmente und baue bessere Ausrüstung für dein Flugzeug.|Prends ces fragments et construis un meilleur équipement pour ton avion.|Toma estos fragmentos y fabrica mejor equipamiento para tu avión.|Prendi questi frammenti e costruisci un equipaggiamento migliore per il tuo aereo.|Pegue estes fragmentos e fabrique um equipamento melhor para o seu avião.|Возьми эти частицы и собери лучшее снаряжение для самолёта.|このかけらで、機体の装備をもっと強くしましょう。|이 조각으로 전투기에 더 좋은 장비를 만드세요.|用这些碎片为战机打造更好的装备。|用這些碎片為戰機打造更好的裝備。

Studio
Studio news|Studio-News|Actus du studio|Noticias del estudio|Notizie dallo studio|Notícias do estúdio|Новости студии|スタジオ通信|스튜디오 소식|工作室动态|工作室動態
See more|Mehr davon|En savoir plus|Ver más|Scopri di più|Saiba mais|Узнай больше|もっと見る|더 보기|了解更多|了解更多
What else we build|Was wir sonst noch bauen|Nos autres créations|Qué más creamos|Che altro creiamo|O que mais criamos|Что ещё мы делаем|ほかの作品|우리의 다른 작품|我们的其他作品|我們的其他作品
Have a look at our page: there is more to fly.|Schau auf unserer Seite vorbei: Es gibt noch mehr zu fliegen.|Visite notre page : d'autres vols t'y attendent.|Visita nuestra página: hay más para volar.|Visita la nostra pagina: c'è altro da pilotare.|Visite nossa página: há mais para voar.|Загляни на нашу страницу: там есть на чём полетать.|公式ページをご覧ください。空を飛べる作品がほかにもあります。|저희 페이지를 방문해 보세요. 하늘을 나는 게임이 더 있습니다.|访问我们的页面，还有更多飞行乐趣。|造訪我們的頁面，還有更多飛行樂趣。
"""

# What the pages of these events say.
WORDS = """
FirstDays
First days|Erste Tage|Premiers jours|Primeros días|Primi giorni|Primeiros dias|Первые дни|ビギナー|신규 조종사|新手活动|新手活動

Events
Events|Events|Événements|Eventos|Eventi|Eventos|События|イベント|이벤트|活动|活動

Notices
News|Neuigkeiten|Actus|Noticias|Notizie|Notícias|Новости|お知らせ|소식|公告|公告

OpenPage
Open the page|Seite öffnen|Ouvrir la page|Abrir la página|Apri la pagina|Abrir a página|Открыть страницу|ページを開く|페이지 열기|打开页面|打開頁面

LimitedTime
Limited|Befristet|Limité|Limitado|Limitato|Limitado|Временно|期間限定|기간 한정|限时|限時

ActivityTimeInfo
Dates|Zeitraum|Dates|Plazo|Periodo|Período|Период|期間|기간|活动时间|活動時間

CanReceive
Collect|Abholen|Récupérer|Recoger|Ritira|Coletar|Забрать|受け取る|받기|领取|領取

ToComplete
Go|Los|Y aller|Ir|Vai|Ir|Вперёд|移動|이동|前往|前往

NotTime
Not yet|Noch nicht|Pas encore|Aún no|Non ancora|Ainda não|Ещё рано|未解放|대기 중|未到时间|未到時間

TimeUnavailable
Missed|Verpasst|Manqué|Perdido|Perso|Perdido|Пропущено|終了|놓침|已过时间|已過時間

Synthesis
Exchange|Tauschen|Échanger|Canjear|Scambia|Trocar|Обменять|交換|교환|兑换|兌換

Exchanged
All used|Aufgebraucht|Épuisé|Agotado|Esaurito|Esgotado|Всё обменяно|交換済み|모두 교환함|已兑完|已兌完

ActTarget_C
Fly {0} battles|Bestreite {0} Gefechte|Dispute {0} combats|Disputa {0} combates|Combatti {0} battaglie|Dispute {0} batalhas|Проведи боёв: {0}|{0}回出撃する|전투 {0}번 치르기|参加{0}场战斗|參加{0}場戰鬥

ActTarget_W
Win {0} battles|Gewinne {0} Gefechte|Gagne {0} combats|Gana {0} combates|Vinci {0} battaglie|Vença {0} batalhas|Выиграй боёв: {0}|{0}回勝つ|전투 {0}번 이기기|赢得{0}场战斗|贏得{0}場戰鬥

ActTarget_W_One
Win a battle|Gewinne ein Gefecht|Gagne un combat|Gana un combate|Vinci una battaglia|Vença uma batalha|Выиграй бой|1回勝つ|전투 1번 이기기|赢得1场战斗|贏得1場戰鬥

ActTarget_K
Shoot down {0} planes|Schieß {0} Flugzeuge ab|Abats {0} avions|Derriba {0} aviones|Abbatti {0} aerei|Derrube {0} aviões|Сбей самолётов: {0}|敵機を{0}機撃墜する|적기 {0}대 격추하기|击落{0}架飞机|擊落{0}架飛機

ActTarget_VC
Fly {0} ranked battles|Bestreite {0} Rangkämpfe|Dispute {0} combats classés|Disputa {0} combates clasificatorios|Combatti {0} battaglie classificate|Dispute {0} batalhas ranqueadas|Проведи рейтинговых боёв: {0}|ランク戦に{0}回出撃する|랭크전 {0}번 치르기|参加{0}场排位赛|參加{0}場排位賽

ActTarget_VC_One
Fly a ranked battle|Bestreite einen Rangkampf|Dispute un combat classé|Disputa un combate clasificatorio|Combatti una battaglia classificata|Dispute uma batalha ranqueada|Проведи рейтинговый бой|ランク戦に1回出撃する|랭크전 1번 치르기|参加1场排位赛|參加1場排位賽

ActTarget_VW
Win {0} ranked battles|Gewinne {0} Rangkämpfe|Gagne {0} combats classés|Gana {0} combates clasificatorios|Vinci {0} battaglie classificate|Vença {0} batalhas ranqueadas|Выиграй рейтинговых боёв: {0}|ランク戦で{0}回勝つ|랭크전 {0}번 이기기|赢得{0}场排位赛|贏得{0}場排位賽

ActTarget_VW_One
Win a ranked battle|Gewinne einen Rangkampf|Gagne un combat classé|Gana un combate clasificatorio|Vinci una battaglia classificata|Vença uma batalha ranqueada|Выиграй рейтинговый бой|ランク戦で1回勝つ|랭크전 1번 이기기|赢得1场排位赛|贏得1場排位賽

ActTarget_VK
Shoot down {0} planes in ranked battles|Schieß in Rangkämpfen {0} Flugzeuge ab|Abats {0} avions en combat classé|Derriba {0} aviones en clasificatorios|Abbatti {0} aerei in battaglie classificate|Derrube {0} aviões em batalhas ranqueadas|Сбей в рейтинговых боях: {0}|ランク戦で{0}機撃墜する|랭크전에서 {0}대 격추하기|排位赛击落{0}架飞机|排位賽擊落{0}架飛機

ActTarget_AC
Fly {0} event battles|Bestreite {0} Event-Gefechte|Dispute {0} combats d'événement|Disputa {0} combates de evento|Combatti {0} battaglie evento|Dispute {0} batalhas de evento|Проведи боёв в событиях: {0}|イベント戦に{0}回出撃する|이벤트전 {0}번 치르기|参加{0}场活动战斗|參加{0}場活動戰鬥

ActTarget_AC_One
Fly an event battle|Bestreite ein Event-Gefecht|Dispute un combat d'événement|Disputa un combate de evento|Combatti una battaglia evento|Dispute uma batalha de evento|Проведи бой в событии|イベント戦に1回出撃する|이벤트전 1번 치르기|参加1场活动战斗|參加1場活動戰鬥

ActTarget_AW
Win {0} event battles|Gewinne {0} Event-Gefechte|Gagne {0} combats d'événement|Gana {0} combates de evento|Vinci {0} battaglie evento|Vença {0} batalhas de evento|Выиграй боёв в событиях: {0}|イベント戦で{0}回勝つ|이벤트전 {0}번 이기기|赢得{0}场活动战斗|贏得{0}場活動戰鬥

ActTarget_AK
Shoot down {0} planes in event battles|Schieß in Event-Gefechten {0} Flugzeuge ab|Abats {0} avions en combat d'événement|Derriba {0} aviones en eventos|Abbatti {0} aerei in battaglie evento|Derrube {0} aviões em eventos|Сбей в событиях: {0}|イベント戦で{0}機撃墜する|이벤트전에서 {0}대 격추하기|活动战斗击落{0}架飞机|活動戰鬥擊落{0}架飛機

ActTarget_TC
Fly {0} battles in a group|Bestreite {0} Gefechte in einer Gruppe|Dispute {0} combats en groupe|Disputa {0} combates en grupo|Combatti {0} battaglie in gruppo|Dispute {0} batalhas em grupo|Проведи боёв в группе: {0}|グループで{0}回出撃する|그룹으로 전투 {0}번 치르기|组队参加{0}场战斗|組隊參加{0}場戰鬥

ActTarget_TC_One
Fly a battle in a group|Bestreite ein Gefecht in einer Gruppe|Dispute un combat en groupe|Disputa un combate en grupo|Combatti una battaglia in gruppo|Dispute uma batalha em grupo|Проведи бой в группе|グループで1回出撃する|그룹으로 전투 1번 치르기|组队参加1场战斗|組隊參加1場戰鬥

ActTarget_TW
Win {0} battles in a group|Gewinne {0} Gefechte in einer Gruppe|Gagne {0} combats en groupe|Gana {0} combates en grupo|Vinci {0} battaglie in gruppo|Vença {0} batalhas em grupo|Выиграй боёв в группе: {0}|グループで{0}回勝つ|그룹으로 전투 {0}번 이기기|组队赢得{0}场战斗|組隊贏得{0}場戰鬥

ActTarget_TK
Shoot down {0} planes in a group|Schieß in einer Gruppe {0} Flugzeuge ab|Abats {0} avions en groupe|Derriba {0} aviones en grupo|Abbatti {0} aerei in gruppo|Derrube {0} aviões em grupo|Сбей в группе: {0}|グループで{0}機撃墜する|그룹으로 {0}대 격추하기|组队击落{0}架飞机|組隊擊落{0}架飛機

ActTarget_DailyCASH
Pay ¥{0} today|Zahle heute {0} ¥|Paie {0} ¥ aujourd'hui|Paga hoy {0} ¥|Paga oggi {0} ¥|Pague ¥ {0} hoje|Заплати сегодня {0} ¥|今日{0}元支払う|오늘 {0}위안 결제하기|今日充值{0}元|今日儲值{0}元

ActTarget_DailyCASHGlobal
Pay ${0} today|Zahle heute {0} $|Paie {0} $ aujourd'hui|Paga hoy {0} $|Paga oggi {0} $|Pague US$ {0} hoje|Заплати сегодня {0} $|今日{0}ドル支払う|오늘 {0}달러 결제하기|今日充值{0}美元|今日儲值{0}美元

ActTarget_SumCASH
Pay ¥{0} in all|Zahle insgesamt {0} ¥|Paie {0} ¥ en tout|Paga {0} ¥ en total|Paga {0} ¥ in tutto|Pague ¥ {0} no total|Заплати в сумме {0} ¥|合計{0}元支払う|누적 {0}위안 결제하기|累计充值{0}元|累計儲值{0}元

ActTarget_SumCASHGlobal
Pay ${0} in all|Zahle insgesamt {0} $|Paie {0} $ en tout|Paga {0} $ en total|Paga {0} $ in tutto|Pague US$ {0} no total|Заплати в сумме {0} $|合計{0}ドル支払う|누적 {0}달러 결제하기|累计充值{0}美元|累計儲值{0}美元

Target_Daily
Today ·|Heute ·|Aujourd'hui ·|Hoy ·|Oggi ·|Hoje ·|Сегодня ·|今日・|오늘 ·|今日·|今日·

Target_Sum
In all ·|Insgesamt ·|En tout ·|En total ·|In tutto ·|No total ·|Всего ·|合計・|누적 ·|累计·|累計·

ActTarget_Online
From {0} to {1}|Von {0} bis {1} Uhr|De {0} à {1}|De {0} a {1}|Dalle {0} alle {1}|Das {0} às {1}|С {0} до {1}|{0}～{1}|{0}부터 {1}까지|{0} 至 {1}|{0} 至 {1}

ActTarget_Share
Share {0} pictures today|Teile heute {0} Bilder|Partage {0} images aujourd'hui|Comparte hoy {0} imágenes|Condividi oggi {0} immagini|Compartilhe {0} imagens hoje|Поделись сегодня снимками: {0}|今日、画像を{0}枚シェアする|오늘 사진 {0}장 공유하기|今天分享{0}张图片|今天分享{0}張圖片

ActTarget_Share_One
Share a picture today|Teile heute ein Bild|Partage une image aujourd'hui|Comparte hoy una imagen|Condividi oggi un'immagine|Compartilhe uma imagem hoje|Поделись сегодня снимком|今日、画像を1枚シェアする|오늘 사진 1장 공유하기|今天分享1张图片|今天分享1張圖片

CanExchangeTip
Limit: {0}|Höchstens {0}-mal|{0} fois au plus|Límite: {0}|Limite: {0}|Limite: {0}|Лимит: {0}|最大{0}回|최대 {0}번|最多兑换{0}次|最多兌換{0}次

NotEnoughItems
You don't have enough tokens yet.|Du hast noch nicht genug Marken.|Tu n'as pas encore assez de jetons.|Aún no tienes suficientes fichas.|Non hai ancora abbastanza gettoni.|Você ainda não tem fichas suficientes.|Жетонов пока не хватает.|トークンが足りません。|토큰이 아직 부족합니다.|奖章还不够。|獎章還不夠。

ConfirmExchange
Exchange|Tausch|Échange|Canje|Scambio|Troca|Обмен|交換|교환|兑换|兌換

ConfirmExchangeTip
You get: {0}. Exchange?|Du bekommst: {0}. Tauschen?|Tu reçois : {0}. Échanger ?|Recibes: {0}. ¿Canjear?|Ricevi: {0}. Scambiare?|Você recebe: {0}. Trocar?|Ты получишь: {0}. Обменять?|{0}と交換しますか？|{0}(으)로 교환할까요?|兑换为{0}？|兌換為{0}？

NewbieName_0
Growth fund|Wachstumsfonds|Fonds de croissance|Fondo de crecimiento|Fondo crescita|Fundo de crescimento|Фонд роста|成長ファンド|성장 펀드|成长基金|成長基金

NewbieName_1
First medals|Erste Medaillen|Premières médailles|Primeras medallas|Prime medaglie|Primeiras medalhas|Первые медали|最初のメダル|첫 메달|勋章好礼|勳章好禮

NewbieName_2
Group carnival|Gruppenfest|Fête en groupe|Fiesta en grupo|Festa in gruppo|Festa em grupo|Карнавал групп|グループカーニバル|그룹 카니발|组队狂欢|組隊狂歡

NewbieInfo_0
Diamonds for levels|Diamanten für Stufen|Diamants par niveau|Diamantes por nivel|Diamanti per livello|Diamantes por nível|Алмазы за уровни|レベルでダイヤ|레벨 다이아|升级得钻石|升級得鑽石

NewbieInfo_1
Planes for medals|Jets für Medaillen|Avions par médailles|Aviones por medallas|Aerei per medaglie|Aviões por medalhas|Самолёты за медали|メダルで機体|메달 전투기|勋章换战机|勳章換戰機

NewbieInfo_2
Win together|Gemeinsam siegen|Gagner ensemble|Ganar juntos|Vincere insieme|Vencer juntos|Побеждай вместе|共に勝利|함께 승리|一起获胜|一起獲勝

NewbieContextInfo_1
Pay ¥30 in your first week, and each of these levels that you reach in that week gives diamonds.|Zahle in der ersten Woche 30 ¥, und jede dieser Stufen, die du in dieser Woche erreichst, bringt Diamanten.|Paie 30 ¥ la première semaine : chacun de ces niveaux atteint cette semaine-là donne des diamants.|Paga 30 ¥ en tu primera semana y cada uno de estos niveles que alcances en ella dará diamantes.|Paga 30 ¥ nella prima settimana: ognuno di questi livelli che raggiungi in quella settimana dà diamanti.|Pague ¥ 30 na primeira semana, e cada um destes níveis que você alcançar nela dará diamantes.|Заплати 30 ¥ в первую неделю, и каждый из этих уровней, взятый за эту неделю, даст алмазы.|最初の週に30元支払うと、その週に到達したレベルごとにダイヤがもらえます。|첫 주에 30위안을 결제하면 그 주에 달성한 레벨마다 다이아를 받습니다.|首周充值满30元，首周内每达到一个等级即可领取钻石。|首週儲值滿30元，首週內每達到一個等級即可領取鑽石。

NewbieContextInfo_1Global
Pay $4.99 in your first week, and each of these levels that you reach in that week gives diamonds.|Zahle in der ersten Woche 4,99 $, und jede dieser Stufen, die du in dieser Woche erreichst, bringt Diamanten.|Paie 4,99 $ la première semaine : chacun de ces niveaux atteint cette semaine-là donne des diamants.|Paga 4,99 $ en tu primera semana y cada uno de estos niveles que alcances en ella dará diamantes.|Paga 4,99 $ nella prima settimana: ognuno di questi livelli che raggiungi in quella settimana dà diamanti.|Pague US$ 4,99 na primeira semana, e cada um destes níveis que você alcançar nela dará diamantes.|Заплати 4,99 $ в первую неделю, и каждый из этих уровней, взятый за эту неделю, даст алмазы.|最初の週に4.99ドル支払うと、その週に到達したレベルごとにダイヤがもらえます。|첫 주에 4.99달러를 결제하면 그 주에 달성한 레벨마다 다이아를 받습니다.|首周充值满4.99美元，首周内每达到一个等级即可领取钻石。|首週儲值滿4.99美元，首週內每達到一個等級即可領取鑽石。

NewbieContextInfo_2
Win enough medals in your first {0} days to get a plane.|Genug Medaillen in den ersten {0} Tagen bringen dir ein Flugzeug.|Gagne assez de médailles les {0} premiers jours pour obtenir un avion.|Con suficientes medallas en tus primeros {0} días ganas un avión.|Con abbastanza medaglie nei primi {0} giorni ottieni un aereo.|Junte medalhas nos primeiros {0} dias e ganhe um avião.|Набери медали за первые {0} дн. и получи самолёт.|最初の{0}日間にメダルを集めると機体がもらえます。|첫 {0}일 동안 메달을 모으면 전투기를 받습니다.|前{0}天获得足够勋章即可领取战机。|前{0}天獲得足夠勳章即可領取戰機。

NewbieContextInfo_3
Win in a group in your first {0} days. The count starts over each day.|Siege in den ersten {0} Tagen in einer Gruppe. Jeden Tag wird neu gezählt.|Gagne en groupe les {0} premiers jours. Tout recommence chaque jour.|Gana en grupo en tus primeros {0} días. El recuento empieza de nuevo cada día.|Vinci in gruppo nei primi {0} giorni. Ogni giorno si ricomincia.|Vença em grupo nos primeiros {0} dias. A contagem recomeça todo dia.|Побеждай в группе первые {0} дн. Каждый день счёт начинается заново.|最初の{0}日間、グループで勝利しましょう。毎日リセットされます。|첫 {0}일 동안 함께 승리하세요. 매일 새로 시작됩니다.|前{0}天组队获胜可得奖励，每天重新计算。|前{0}天組隊獲勝可得獎勵，每天重新計算。

ChargeMoney
Paid so far: ¥{0}|Bisher gezahlt: {0} ¥|Payé jusqu'ici : {0} ¥|Pagado hasta ahora: {0} ¥|Pagato finora: {0} ¥|Pago até agora: ¥ {0}|Уже оплачено: {0} ¥|これまでの支払い：{0}元|지금까지 결제: {0}위안|已充值：{0}元|已儲值：{0}元

ChargeMoney_Global
Paid so far: ${0}|Bisher gezahlt: {0} $|Payé jusqu'ici : {0} $|Pagado hasta ahora: {0} $|Pagato finora: {0} $|Pago até agora: US$ {0}|Уже оплачено: {0} $|これまでの支払い：{0}ドル|지금까지 결제: {0}달러|已充值：{0}美元|已儲值：{0}美元

ToTheShop
To the store|Zum Shop|À la boutique|A la tienda|Al negozio|Ir à loja|В магазин|ショップへ|상점으로|前往商店|前往商店

NewbieGrowInfo
Reach level {0}|Erreiche Stufe {0}|Atteins le niveau {0}|Alcanza el nivel {0}|Raggiungi il livello {0}|Alcance o nível {0}|Достигни уровня {0}|レベル{0}に到達する|레벨 {0} 달성하기|达到{0}级|達到{0}級

NewbieCarnival
Win {0} battles in a group today|Gewinne heute {0} Gefechte in einer Gruppe|Gagne {0} combats en groupe aujourd'hui|Gana hoy {0} combates en grupo|Vinci oggi {0} battaglie in gruppo|Vença {0} batalhas em grupo hoje|Выиграй сегодня боёв в группе: {0}|今日、グループで{0}回勝つ|오늘 그룹으로 {0}번 이기기|今天组队赢得{0}场战斗|今天組隊贏得{0}場戰鬥

NewbieCarnival_One
Win a battle in a group today|Gewinne heute ein Gefecht in einer Gruppe|Gagne un combat en groupe aujourd'hui|Gana hoy un combate en grupo|Vinci oggi una battaglia in gruppo|Vença uma batalha em grupo hoje|Выиграй сегодня бой в группе|今日、グループで1回勝つ|오늘 그룹으로 1번 이기기|今天组队赢得1场战斗|今天組隊贏得1場戰鬥

UnFinish
Not done|Nicht geschafft|Pas fait|Sin terminar|Incompleto|Incompleto|Не выполнено|未達成|미완료|未完成|未完成

Uncompleted
Not yet|Noch nicht|Pas encore|Aún no|Non ancora|Ainda não|Ещё нет|受取不可|수령 불가|暂不可领|暫不可領

LevelUpFundTip1
Your first payments unlock the fund.|Der Fonds öffnet sich mit deinen ersten Zahlungen.|Le fonds s'ouvre avec tes premiers paiements.|El fondo se abre con tus primeros pagos.|Il fondo si apre con i tuoi primi pagamenti.|O fundo abre com seus primeiros pagamentos.|Фонд откроется после первых платежей.|支払いをするとファンドが解放されます。|결제하면 펀드가 열립니다.|充值后可开启基金。|儲值後可開啟基金。

LevelUpFundTip2
Your level is still too low.|Deine Stufe ist noch zu niedrig.|Ton niveau est encore trop bas.|Tu nivel aún es muy bajo.|Il tuo livello è ancora troppo basso.|Seu nível ainda é baixo.|Уровень пока слишком низкий.|レベルが足りません。|레벨이 아직 낮습니다.|等级还不够。|等級還不夠。

SignTip
Available on day {0}.|Verfügbar ab Tag {0}.|Disponible le jour {0}.|Se abre el día {0}.|Si apre il giorno {0}.|Abre no dia {0}.|Откроется в день {0}.|{0}日目に解放されます。|{0}일째에 열립니다.|第{0}天开放。|第{0}天開放。

SevenDayTitle_1
Back again|Wieder da|De retour|De vuelta|Di nuovo qui|De volta|Снова здесь|連日参加|다시 왔어요|天天报到|天天報到

SevenDayInfo_1
Log in on {0} days|Melde dich an {0} Tagen an|Connecte-toi {0} jours|Entra {0} días|Accedi per {0} giorni|Faça login por {0} dias|Заходи в игру {0} дн.|{0}日ログインする|{0}일 접속하기|登录{0}天|登入{0}天

SevenDayInfo_1_One
Log in today|Melde dich heute an|Connecte-toi aujourd'hui|Entra hoy|Accedi oggi|Faça login hoje|Зайди в игру сегодня|今日ログインする|오늘 접속하기|今天登录|今天登入

SevenDayTitle_2
Promotion|Beförderung|Promotion|Ascenso|Promozione|Promoção|Повышение|昇進|승진|步步高升|步步高升

SevenDayInfo_2
Reach level {0}|Erreiche Stufe {0}|Atteins le niveau {0}|Alcanza el nivel {0}|Raggiungi il livello {0}|Alcance o nível {0}|Достигни уровня {0}|レベル{0}に到達する|레벨 {0} 달성하기|达到{0}级|達到{0}級

SevenDayTitle_3
Solo flights|Soloflüge|Vols en solo|Vuelos en solitario|Voli in solitaria|Voos solo|Одиночные полёты|ソロ飛行|단독 비행|单人战斗|單人戰鬥

SevenDayInfo_3
Fly {0} solo battles|Bestreite {0} Solo-Gefechte|Dispute {0} combats en solo|Disputa {0} combates en solitario|Combatti {0} battaglie in solitaria|Dispute {0} batalhas solo|Проведи одиночных боёв: {0}|ソロ戦に{0}回出撃する|싱글 전투 {0}번 치르기|参加{0}场单人战斗|參加{0}場單人戰鬥

SevenDayTitle_4
Young hunter|Junger Jäger|Jeune chasseur|Joven cazador|Giovane cacciatore|Jovem caçador|Юный охотник|新米ハンター|신예 사냥꾼|新锐猎手|新銳獵手

SevenDayInfo_4
Shoot down {0} planes|Schieß {0} Flugzeuge ab|Abats {0} avions|Derriba {0} aviones|Abbatti {0} aerei|Derrube {0} aviões|Сбей самолётов: {0}|敵機を{0}機撃墜する|적기 {0}대 격추하기|击落{0}架飞机|擊落{0}架飛機

SevenDayTitle_5
On the way up|Auf dem Weg nach oben|En pleine ascension|Hacia la cima|Verso l'alto|Rumo ao topo|Путь наверх|上昇気流|상승세|节节胜利|節節勝利

SevenDayInfo_5
Win {0} battles|Gewinne {0} Gefechte|Gagne {0} combats|Gana {0} combates|Vinci {0} battaglie|Vença {0} batalhas|Выиграй боёв: {0}|{0}回勝つ|전투 {0}번 이기기|赢得{0}场战斗|贏得{0}場戰鬥

SevenDayInfo_5_One
Win a battle|Gewinne ein Gefecht|Gagne un combat|Gana un combate|Vinci una battaglia|Vença uma batalha|Выиграй бой|1回勝つ|전투 1번 이기기|赢得1场战斗|贏得1場戰鬥

SevenDayTitle_6
Workshop visit|Werkstattbesuch|Visite à l'atelier|Visita al taller|Visita in officina|Visita à oficina|Визит в мастерскую|工房見学|정비소 방문|科技研究|科技研究

SevenDayInfo_6
Research {0} technologies|Erforsche {0} Technologien|Termine {0} recherches|Investiga {0} tecnologías|Completa {0} ricerche|Conclua {0} pesquisas|Изучи технологий: {0}|技術を{0}回強化する|기술 {0}개 개발하기|升级{0}次科技|升級{0}次科技

SevenDayInfo_6_One
Research a technology|Erforsche eine Technologie|Termine une recherche|Investiga una tecnología|Completa una ricerca|Conclua uma pesquisa|Изучи технологию|技術を1回強化する|기술 1개 개발하기|升级1次科技|升級1次科技

SevenDayTitle_7
Up in the air|In der Luft|En l'air|En el aire|In volo|No ar|В воздухе|空の上で|하늘 위에서|翱翔天际|翱翔天際

SevenDayInfo_7
Fly in battles for {0} minutes|Flieg {0} Minuten in Gefechten|Vole {0} minutes en combat|Vuela {0} minutos en combate|Vola {0} minuti in battaglia|Voe {0} minutos em batalhas|Проведи в боях {0} мин|戦闘で{0}分間飛ぶ|전투에서 {0}분 비행하기|战斗飞行{0}分钟|戰鬥飛行{0}分鐘
"""


def rota(table, turns):
    """One row for each festival, which the packer writes out with their dates."""
    opening = compact({"from": FIRST_DAY, "until": LAST_DAY, "h": WEEKS * 7 * 24})[:-1]
    save(TABLES / f"{table}.rota.json", f'{opening},"turns":[\n  ' + ",\n  ".join(map(compact, turns)) + "\n]}\n")


def task(text):
    """ "K:10=gold:5", and for real money "30=gold:5"."""
    target, reward = text.split("=")
    if target.isdigit():
        return {"tgt": "CASH", "CNY": int(target), "USD": DOLLARS[int(target)], "rwd": reward}
    code, amount = target.split(":")
    return {"tgt": code, "amt": int(amount), "rwd": reward}


def festivals():
    for table, (kind, turns) in TASKS.items():
        rota(table, [{"tag": festival + kind, "task": [task(text.replace("TOKEN", token)) for text in turn.split()]}
                     for (festival, token), turn in zip(FESTIVALS.items(), turns, strict=True)])
    rota("bigFightRwd", [{"tag": tag, "task": [task(text) for text in turn.split()]} for tag, turn in BIG_FIGHTS.items()])
    vouchers = rows(VOUCHERS)
    rota("festivalLoginRwd", [{"tag": f"{festival}Login", "rwd": [day.replace("TOKEN", token) for day in LOGIN]} for festival, token in FESTIVALS.items()])
    rota("festivalShareRwd", [{"tag": f"{festival}Share", "amt": SHARES, "rwd": SHARE.replace("TOKEN", token)} for festival, token in FESTIVALS.items()])
    rota("festivalExchange", [{"tag": f"{festival}Exchange", "vc": [
        {"vid": number, "m": row["most"], "f": row["takes"].replace("TOKEN", token), "t": row["gives"]} for number, row in enumerate(vouchers, 1)]}
        for festival, token in FESTIVALS.items()])


def first_week():
    write("newBieData", {"h": 168, "task": {row["kind"]: {"tt": row["type"], "te": row["extra"], "targetAmount": row["amounts"], "reward": row["reward"],
                                                         "rewardNum": row["gives"], "toPage": row["page"]} for row in FIRST_WEEK}})
    write("newBieSumData", {number: {"targetAmount": tasks, "reward": reward.split(":")[0], "rewardNum": int(reward.split(":")[1])}
                            for number, (tasks, reward) in enumerate(WEEK_BOXES.items(), 1)})
    write("growFund", {"h": 168, "tgt_CNY": FUND_YUAN, "tgt_USD": DOLLARS[FUND_YUAN],
                       "task": [{"tgt": "LEV", "amt": level, "rwd": f"diamond:{diamonds}"} for level, diamonds in FUND.items()]})
    write("teamCarnival", {"h": 168, "task": {number: {"tt": 202, "te": 904, "ta": wins, "rwd": reward}
                                              for number, (wins, reward) in enumerate(CARNIVAL.items(), 1)}})
    write("medalOfHonor", {"h": 168, "task": {number: {"ta": medals, "rwd": f"FJ_{plane}:1"} for number, (medals, plane) in enumerate(MEDALS.items(), 1)}})


def texts():
    made = {key: text for (key,), (text,) in blocks(WORDS)}
    themes = {festival: name for (festival,), (name,) in blocks(THEMES)}
    for (kind,), (title, task) in blocks(EVENTS):
        for festival, name in themes.items():
            made |= {f"ActTitle_{festival}{kind}": title, f"ActTheme_{festival}{kind}": name, f"ActDes_{festival}{kind}": task}
    for (tag,), (title, theme, task) in blocks(OTHERS):
        made |= {f"ActTitle_{tag}": title, f"ActTheme_{tag}": theme, f"ActDes_{tag}": task}
    for (tag,), (title, theme, head, text) in blocks(NEWS):
        made |= {f"ActTitle_{tag}": title, f"ActTheme_{tag}": theme, f"ActHead_{tag}": head, f"ActSubHead_{tag}": text}
    write("events.texts", made, CONTENT / "languages")


def make():
    festivals()
    write("dailyPeriodRwd", [{"id": number, "tag": "DailyPeriod", "s": start, "h": hours, "rwd": reward} for number, (start, hours, reward) in WINDOWS.items()])
    days = 366 * 21
    write("bulletin", [{name: value for name, value in row.items() if value is not None} | {"s": FIRST_DAY, "h": days * 24} for row in rows(NOTICES)])
    first_week()
    texts()
