"""What players are asked to do: each day, in the long run, on their way up, and in the season pass."""
import json
from datetime import date, timedelta

from planes import COAT_PRICES, PLANES, diamonds
from tables import CONTENT, TABLES, change, rows, write

LANGUAGES = "en de fr es it pt ru ja ko zh zh-TW".split()

# By a name for the lists below: what counts (see `DeedType`) and its qualifier, the page where it can be done, an icon; then title and task, in all
# languages, and the task for an amount of 1.
KINDS = """
login 1 0 1001 Calendar
Roll call|Appell|Appel|Pase de lista|Appello|Chamada|Перекличка|点呼|출석 점호|飞行点名|飛行點名
Log in on {0} days|Melde dich an {0} Tagen an|Connecte-toi {0} jours|Entra {0} días|Accedi per {0} giorni|Faça login por {0} dias|Заходи в игру {0} дн.|{0}日ログインする|{0}일 접속하기|登录{0}天|登入{0}天
Log in today|Melde dich heute an|Connecte-toi aujourd'hui|Entra hoy|Accedi oggi|Faça login hoje|Зайди в игру сегодня|今日ログインする|오늘 접속하기|今天登录|今天登入

share 2 0 1024 Share
Show-off|Angeber|Frimeur|Presumido|Vanitoso|Exibido|Похвастайся|自慢の機体|자랑하기|秀出战机|秀出戰機
Share {0} pictures|Teile {0} Bilder|Partage {0} images|Comparte {0} imágenes|Condividi {0} immagini|Compartilhe {0} imagens|Поделись снимками: {0}|画像を{0}枚シェアする|사진 {0}장 공유하기|分享{0}张图片|分享{0}張圖片
Share a picture|Teile ein Bild|Partage une image|Comparte una imagen|Condividi un'immagine|Compartilhe uma imagem|Поделись снимком|画像を1枚シェアする|사진 1장 공유하기|分享1张图片|分享1張圖片

chest 5 0 1003 Chest
Lucky hand|Glückshand|Main heureuse|Mano de suerte|Mano fortunata|Mão de sorte|Лёгкая рука|強運|행운의 손|手气正旺|手氣正旺
Open {0} lucky chests|Öffne {0} Glückstruhen|Ouvre {0} coffres de la chance|Abre {0} cofres de la suerte|Apri {0} forzieri della fortuna|Abra {0} baús da sorte|Открой сундуков удачи: {0}|ラッキーチェストを{0}個開ける|행운 상자 {0}개 열기|打开{0}个幸运宝箱|打開{0}個幸運寶箱
Open a lucky chest|Öffne eine Glückstruhe|Ouvre un coffre de la chance|Abre un cofre de la suerte|Apri un forziere della fortuna|Abra um baú da sorte|Открой сундук удачи|ラッキーチェストを1個開ける|행운 상자 1개 열기|打开1个幸运宝箱|打開1個幸運寶箱

battles 201 0 1001 Plane
Never grounded|Nie am Boden|Jamais au sol|Siempre en vuelo|Mai a terra|Nunca no chão|Всегда в небе|飛び続けろ|쉼 없는 비행|战斗不止|戰鬥不止
Fly {0} battles|Bestreite {0} Gefechte|Dispute {0} combats|Disputa {0} combates|Combatti {0} battaglie|Dispute {0} batalhas|Проведи боёв: {0}|{0}回出撃する|전투 {0}번 치르기|参加{0}场战斗|參加{0}場戰鬥

wins 202 0 1001 Trophy
Winner|Sieger|Vainqueur|Ganador|Vincitore|Vencedor|Победитель|勝者|승리자|常胜将军|常勝將軍
Win {0} battles|Gewinne {0} Gefechte|Gagne {0} combats|Gana {0} combates|Vinci {0} battaglie|Vença {0} batalhas|Выиграй боёв: {0}|{0}回勝つ|전투 {0}번 이기기|赢得{0}场战斗|贏得{0}場戰鬥
Win a battle|Gewinne ein Gefecht|Gagne un combat|Gana un combate|Vinci una battaglia|Vença uma batalha|Выиграй бой|1回勝つ|전투 1번 이기기|赢得1场战斗|贏得1場戰鬥

kills 203 0 1001 Target
Hunter|Jäger|Chasseur|Cazador|Cacciatore|Caçador|Охотник|ハンター|사냥꾼|空中猎手|空中獵手
Shoot down {0} planes|Schieß {0} Flugzeuge ab|Abats {0} avions|Derriba {0} aviones|Abbatti {0} aerei|Derrube {0} aviões|Сбей самолётов: {0}|敵機を{0}機撃墜する|적기 {0}대 격추하기|击落{0}架飞机|擊落{0}架飛機

crits 204 0 1001 Aim
Sharp eye|Scharfes Auge|Œil de lynx|Vista de lince|Occhio di lince|Olho de águia|Острый глаз|鋭い眼|날카로운 눈|火眼金睛|火眼金睛
Land {0} critical hits|Lande {0} kritische Treffer|Réussis {0} coups critiques|Logra {0} impactos críticos|Metti a segno {0} colpi critici|Faça {0} acertos críticos|Добейся критических попаданий: {0}|クリティカルを{0}回当てる|치명타 {0}번 맞히기|打出{0}次暴击|打出{0}次暴擊

ranked 201 901 1008 Versus
Ranked pilot|Ranglistenpilot|Pilote classé|Piloto clasificado|Pilota classificato|Piloto ranqueado|Боец рейтинга|ランクパイロット|랭크전 조종사|排位竞技|排位競技
Fly {0} ranked battles|Bestreite {0} Rangkämpfe|Dispute {0} combats classés|Disputa {0} combates clasificatorios|Combatti {0} battaglie classificate|Dispute {0} batalhas ranqueadas|Проведи рейтинговых боёв: {0}|ランク戦に{0}回出撃する|랭크전 {0}번 치르기|参加{0}场排位赛|參加{0}場排位賽
Fly a ranked battle|Bestreite einen Rangkampf|Dispute un combat classé|Disputa un combate clasificatorio|Combatti una battaglia classificata|Dispute uma batalha ranqueada|Проведи рейтинговый бой|ランク戦に1回出撃する|랭크전 1번 치르기|参加1场排位赛|參加1場排位賽

rankedkills 203 901 1008 Missile
Rank breaker|Ranglistenschreck|Terreur des classés|Terror del ranking|Terrore dei ranghi|Terror do ranking|Гроза рейтинга|ランク戦の狩人|랭크전 파괴자|排位粉碎者|排位粉碎者
Shoot down {0} planes in ranked battles|Schieß in Rangkämpfen {0} Flugzeuge ab|Abats {0} avions en combat classé|Derriba {0} aviones en clasificatorios|Abbatti {0} aerei in battaglie classificate|Derrube {0} aviões em batalhas ranqueadas|Сбей в рейтинговых боях: {0}|ランク戦で{0}機撃墜する|랭크전에서 {0}대 격추하기|排位赛击落{0}架飞机|排位賽擊落{0}架飛機

events 201 902 1009 Flag
Team player|Teamspieler|Esprit d'équipe|Jugador de equipo|Uomo squadra|Jogador de equipe|Командный игрок|チームプレーヤー|팀플레이어|活动竞技|活動競技
Fly {0} event battles|Bestreite {0} Event-Gefechte|Dispute {0} combats d'événement|Disputa {0} combates de evento|Combatti {0} battaglie evento|Dispute {0} batalhas de evento|Проведи боёв в событиях: {0}|イベント戦に{0}回出撃する|이벤트전 {0}번 치르기|参加{0}场活动战斗|參加{0}場活動戰鬥
Fly an event battle|Bestreite ein Event-Gefecht|Dispute un combat d'événement|Disputa un combate de evento|Combatti una battaglia evento|Dispute uma batalha de evento|Проведи бой в событии|イベント戦に1回出撃する|이벤트전 1번 치르기|参加1场活动战斗|參加1場活動戰鬥

solo 201 903 1007 Radio
Lone wolf|Einzelkämpfer|Loup solitaire|Lobo solitario|Lupo solitario|Lobo solitário|Одинокий волк|一匹狼|외로운 늑대|独狼|獨狼
Fly {0} solo battles|Bestreite {0} Solo-Gefechte|Dispute {0} combats en solo|Disputa {0} combates en solitario|Combatti {0} battaglie in solitaria|Dispute {0} batalhas solo|Проведи одиночных боёв: {0}|ソロ戦に{0}回出撃する|싱글 전투 {0}번 치르기|参加{0}场单人战斗|參加{0}場單人戰鬥

solokills 203 903 1007 Gun
One against many|Einer gegen viele|Seul contre tous|Uno contra muchos|Uno contro molti|Um contra muitos|Один против всех|一騎当千|일당백|以一敌百|以一敵百
Shoot down {0} planes in solo battles|Schieß in Solo-Gefechten {0} Flugzeuge ab|Abats {0} avions en solo|Derriba {0} aviones en solitario|Abbatti {0} aerei in solitaria|Derrube {0} aviões em batalhas solo|Сбей в одиночных боях: {0}|ソロ戦で{0}機撃墜する|싱글 전투에서 {0}대 격추하기|单人战斗击落{0}架飞机|單人戰鬥擊落{0}架飛機

survival 201 1 1007 Survive
Survivor|Überlebender|Survivant|Superviviente|Superstite|Sobrevivente|Выживший|生存者|생존자|适者生存|適者生存
Fly {0} survival battles|Bestreite {0} Überlebensgefechte|Dispute {0} combats de survie|Disputa {0} combates de supervivencia|Combatti {0} battaglie di sopravvivenza|Dispute {0} batalhas de sobrevivência|Проведи боёв на выживание: {0}|サバイバルに{0}回出撃する|서바이벌 {0}번 치르기|参加{0}场生存战斗|參加{0}場生存戰鬥
Fly a survival battle|Bestreite ein Überlebensgefecht|Dispute un combat de survie|Disputa un combate de supervivencia|Combatti una battaglia di sopravvivenza|Dispute uma batalha de sobrevivência|Проведи бой на выживание|サバイバルに1回出撃する|서바이벌 1번 치르기|参加1场生存战斗|參加1場生存戰鬥

boss 201 2 1007 Boss
Dark legion|Dunkle Legion|Légion noire|Legión oscura|Legione oscura|Legião sombria|Тёмный легион|闇の軍団|어둠의 군단|黑暗军团|黑暗軍團
Fight against {0} bosses|Kämpfe gegen {0} Bosse|Affronte {0} boss|Enfréntate a {0} jefes|Affronta {0} boss|Enfrente {0} chefes|Проведи боёв с боссами: {0}|ボスと{0}回戦う|보스와 {0}번 싸우기|与首领战斗{0}次|與首領戰鬥{0}次

scuffle 201 5 1007 Four
In the thick of it|Mittendrin|Au cœur de la mêlée|En plena refriega|Nella mischia|No meio da briga|В гуще боя|乱戦の達人|난투의 달인|混战高手|混戰高手
Fly {0} scuffles|Kämpfe {0}-mal jeder gegen jeden|Participe à {0} bagarres|Participa en {0} refriegas|Combatti {0} zuffe|Participe de {0} escaramuças|Проведи боёв в «Свалке»: {0}|乱戦に{0}回出撃する|난투 {0}번 치르기|参加{0}场混战|參加{0}場混戰
Fly a scuffle|Kämpfe einmal jeder gegen jeden|Participe à une bagarre|Participa en una refriega|Combatti una zuffa|Participe de uma escaramuça|Проведи бой в «Свалке»|乱戦に1回出撃する|난투 1번 치르기|参加1场混战|參加1場混戰

cannon 201 4 1007 Cannon
Old school|Alte Schule|Vieille école|Vieja escuela|Vecchia scuola|Velha guarda|Старая школа|機関砲一筋|옛날 방식|机炮达人|機砲達人
Fly {0} cannon-only battles|Bestreite {0} Gefechte nur mit Kanone|Dispute {0} combats au canon seul|Disputa {0} combates solo con cañón|Combatti {0} battaglie solo cannone|Dispute {0} batalhas só com canhão|Проведи боёв с одной пушкой: {0}|機関砲限定戦に{0}回出撃する|기관포 전용 전투 {0}번 치르기|参加{0}场机炮对决|參加{0}場機砲對決
Fly a cannon-only battle|Bestreite ein Gefecht nur mit Kanone|Dispute un combat au canon seul|Disputa un combate solo con cañón|Combatti una battaglia solo cannone|Dispute uma batalha só com canhão|Проведи бой с одной пушкой|機関砲限定戦に1回出撃する|기관포 전용 전투 1번 치르기|参加1场机炮对决|參加1場機砲對決

naval 201 8 1007 Ship
Ship breaker|Schiffsschreck|Briseur de navires|Terror de los barcos|Affondanavi|Terror dos navios|Гроза кораблей|艦船キラー|함선 파괴자|战舰杀手|軍艦殺手
Fly {0} naval missions|Flieg {0} Marinemissionen|Effectue {0} missions navales|Haz {0} misiones navales|Affronta {0} missioni navali|Faça {0} missões navais|Выполни морских миссий: {0}|対艦ミッションに{0}回出撃する|해상 미션 {0}번 수행하기|执行{0}次海战任务|執行{0}次海戰任務
Fly a naval mission|Flieg eine Marinemission|Effectue une mission navale|Haz una misión naval|Affronta una missione navale|Faça uma missão naval|Выполни морскую миссию|対艦ミッションに1回出撃する|해상 미션 1번 수행하기|执行1次海战任务|執行1次海戰任務

minutes 257 0 1001 Clock
Airborne|Abgehoben|En l'air|En el aire|In volo|No ar|В воздухе|空の住人|하늘의 사람|资深飞行员|資深飛行員
Fly in battles for {0} minutes|Flieg {0} Minuten in Gefechten|Vole {0} minutes en combat|Vuela {0} minutos en combate|Vola {0} minuti in battaglia|Voe {0} minutos em batalhas|Проведи в боях {0} мин|戦闘で{0}分間飛ぶ|전투에서 {0}분 비행하기|战斗飞行{0}分钟|戰鬥飛行{0}分鐘

hours 257 101 1001 Wait
Long haul|Langstrecke|Long-courrier|Largo recorrido|Lungo raggio|Longo curso|Дальний рейс|長距離飛行|장거리 비행|长途飞行|長途飛行
Fly in battles for {0} hours|Flieg {0} Stunden in Gefechten|Vole {0} heures en combat|Vuela {0} horas en combate|Vola {0} ore in battaglia|Voe {0} horas em batalhas|Проведи в боях {0} ч|戦闘で{0}時間飛ぶ|전투에서 {0}시간 비행하기|战斗飞行{0}小时|戰鬥飛行{0}小時

solominutes 207 0 1007 FreeFlight
Alone up there|Allein da oben|Seul là-haut|Solo allá arriba|Solo lassù|Sozinho lá em cima|Один в небе|孤独な空|홀로 하늘에|独行侠|獨行俠
Fly solo battles for {0} minutes|Flieg {0} Minuten in Solo-Gefechten|Vole {0} minutes en combat solo|Vuela {0} minutos en solitario|Vola {0} minuti in solitaria|Voe {0} minutos em batalhas solo|Проведи в одиночных боях {0} мин|ソロ戦で{0}分間飛ぶ|싱글 전투에서 {0}분 비행하기|单人战斗飞行{0}分钟|單人戰鬥飛行{0}分鐘

stunts 521 0 1001 Smoke
Stunt pilot|Kunstflieger|Voltigeur|Piloto acrobático|Pilota acrobatico|Piloto acrobático|Пилотажник|曲技飛行士|곡예비행사|特技表演|特技表演
Fly {0} maneuvers|Flieg {0} Manöver|Exécute {0} manœuvres|Realiza {0} maniobras|Esegui {0} manovre|Faça {0} manobras|Выполни манёвров: {0}|機動を{0}回決める|기동 {0}번 수행하기|完成{0}次机动|完成{0}次機動

rolls 501 0 1001 Again
Roll call of honor|Rollenspiel|Tonneaux|Toneles|Tonneau|Giro atrás de giro|Бочка за бочкой|ロール三昧|롤 기동|横滚高手|橫滾高手
Fly {0} rolls|Flieg {0} Rollen|Exécute {0} tonneaux|Realiza {0} toneles|Esegui {0} tonneau|Faça {0} giros|Выполни бочек: {0}|ロールを{0}回決める|롤 {0}번 수행하기|完成{0}次横滚|完成{0}次橫滾

climbs 503 0 1001 ArrowUp
Straight up|Steil hinauf|À la verticale|Hacia arriba|Dritto in su|Direto para cima|Свечой вверх|急上昇|수직 상승|一飞冲天|一飛沖天
Fly {0} climb-outs|Flieg {0} Steigmanöver|Exécute {0} chandelles|Realiza {0} ascensos|Esegui {0} cabrate|Faça {0} subidas|Выполни горок: {0}|上昇機動を{0}回決める|상승 기동 {0}번 수행하기|完成{0}次爬升机动|完成{0}次爬升機動

tech 14 0 1023 Bolt
Inventor|Erfinder|Inventeur|Inventor|Inventore|Inventor|Изобретатель|発明家|발명가|科技升级|科技升級
Research {0} technologies|Erforsche {0} Technologien|Termine {0} recherches|Investiga {0} tecnologías|Completa {0} ricerche|Conclua {0} pesquisas|Изучи технологий: {0}|技術を{0}回強化する|기술 {0}개 개발하기|升级{0}次科技|升級{0}次科技
Research a technology|Erforsche eine Technologie|Termine une recherche|Investiga una tecnología|Completa una ricerca|Conclua uma pesquisa|Изучи технологию|技術を1回強化する|기술 1개 개발하기|升级1次科技|升級1次科技

equipment 12 0 1022 Wrench
Mechanic|Mechaniker|Mécano|Mecánico|Meccanico|Mecânico|Механик|整備士|정비사|装备强化|裝備強化
Upgrade equipment {0} times|Verbessere {0}-mal Ausrüstung|Améliore ton équipement {0} fois|Mejora tu equipamiento {0} veces|Potenzia l'equipaggiamento {0} volte|Melhore equipamentos {0} vezes|Сделай улучшений снаряжения: {0}|装備を{0}回強化する|장비 {0}번 강화하기|强化{0}次装备|強化{0}次裝備
Upgrade equipment|Verbessere Ausrüstung|Améliore un équipement|Mejora un equipamiento|Potenzia un equipaggiamento|Melhore um equipamento|Улучши снаряжение|装備を1回強化する|장비 1번 강화하기|强化1次装备|強化1次裝備

gold 4 1 1011 Coin
Big spender|Spendierhosen|Dépensier|Manirroto|Spendaccione|Gastador|Транжира|大盤振る舞い|큰손|千金散尽|千金散盡
Spend {0} gold|Gib {0} Gold aus|Dépense de l'or : {0}|Gasta {0} de oro|Spendi oro: {0}|Gaste {0} de ouro|Потрать золота: {0}|ゴールドを{0}使う|골드 {0} 쓰기|消耗{0}金币|消耗{0}金幣

weapons 6 0 1011 Missiles
Arms deal|Waffenkauf|Marché d'armes|Compra de armas|Affare d'armi|Compra de armas|Закупка|武器調達|무기 구매|军火交易|軍火交易
Buy {0} packs of weapons|Kauf {0} Waffenpakete|Achète {0} lots d'armes|Compra {0} packs de armas|Acquista {0} pacchi di armi|Compre {0} pacotes de armas|Купи наборов оружия: {0}|武器パックを{0}個買う|무기 팩 {0}개 구매하기|购买{0}个武器包|購買{0}個武器包
Buy a pack of weapons|Kauf ein Waffenpaket|Achète un lot d'armes|Compra un pack de armas|Acquista un pacco di armi|Compre um pacote de armas|Купи набор оружия|武器パックを1個買う|무기 팩 1개 구매하기|购买1个武器包|購買1個武器包

boosts 7 0 1020 Faster
Full power|Volle Kraft|Pleine puissance|A toda potencia|Piena potenza|Força total|Полная мощь|全力全開|전력 가동|火力全开|火力全開
Use {0} items|Benutze {0}-mal Zubehör|Utilise {0} objets|Usa {0} objetos|Usa {0} oggetti|Use {0} itens|Используй предметов: {0}|アイテムを{0}個使う|아이템 {0}개 사용하기|使用{0}个道具|使用{0}個道具
Use an item|Benutze Zubehör|Utilise un objet|Usa un objeto|Usa un oggetto|Use um item|Используй предмет|アイテムを1個使う|아이템 1개 사용하기|使用1个道具|使用1個道具
"""

# The first four come each day, the last one is one from 2000 on. `level` is that of the players who get it.
DAILY = """
id   kind        amount level score reward
10   login       1      1     10    gold:300
20   chest       1      1     10    powerFragment:5
30   battles     3      1     10    gold:500
40   share       1      3     10    gold:300
1011 ranked      2      5     10    gold:600
1021 events      2      9     10    gold:600
1031 solo        3      1     10    gold:500
1041 rankedkills 3      5     10    powerFragment:8
1061 solokills   10     1     10    gold:500
1071 tech        1      3     10    gold:600
1081 equipment   1      3     10    gold:600
1101 survival    1      1     10    gold:500
1111 scuffle     1      4     10    powerFragment:5
1131 naval       1      7     10    powerFragment:8
1151 gold        1000   1     10    gold:400
1161 weapons     1      1     10    gold:300
1171 cannon      1      4     10    powerFragment:5
1191 stunts      15     1     10    gold:400
2011 minutes     900    1     20    diamond:5
2021 boss        2      4     20    diamond:5
2031 wins        3      1     20    diamond:5
2041 battles     6      1     20    diamond:5
2051 boosts      1      1     20    diamond:3
2061 kills       30     1     20    diamond:5
"""

BOXES = ["gold:500,powerFragment:5", "gold:800,coinF:2", "gold:1000,powerShard:2", "gold:1500,keyC:1", "diamond:10,powerCrystal:1"]

# Three rungs each: what has to be reached. Hours, levels and stars of equipment are written as such. Then name and task, and that for an amount of 1.
ACHIEVEMENTS = """
Start 10 50 130
Conqueror|Eroberer|Conquérant|Conquistador|Conquistatore|Conquistador|Завоеватель|征服者|정복자|征服者|征服者
Earn {0} career stars|Hol dir {0} Karrieresterne|Gagne {0} étoiles de carrière|Consigue {0} estrellas de carrera|Ottieni {0} stelle carriera|Ganhe {0} estrelas de carreira|Собери звёзд карьеры: {0}|キャリアの星を{0}個集める|커리어 별 {0}개 모으기|获得{0}颗生涯星|獲得{0}顆生涯星

Career 1 2 4
Perfect career|Makellose Karriere|Carrière parfaite|Carrera perfecta|Carriera perfetta|Carreira perfeita|Безупречная карьера|完璧なキャリア|완벽한 커리어|完美生涯|完美生涯
Earn a star in each mission of {0} career stages|Hol in {0} Abschnitten je Mission einen Stern|Gagne une étoile par mission dans {0} étapes|Gana una estrella en cada misión de {0} etapas|Ottieni una stella in ogni missione di {0} tappe|Ganhe uma estrela em cada missão de {0} etapas|Получи звезду во всех миссиях {0} частей|{0}つの章の全ミッションで星を取る|{0}개 장의 모든 미션에서 별 얻기|在{0}个阶段的每个任务中得星|在{0}個階段的每個任務中得星
Earn a star in each mission of a career stage|Hol in einem Abschnitt je Mission einen Stern|Gagne une étoile par mission dans une étape|Gana una estrella en cada misión de una etapa|Ottieni una stella in ogni missione di una tappa|Ganhe uma estrela em cada missão de uma etapa|Получи звезду в каждой миссии одной части|1つの章の全ミッションで星を取る|1개 장의 모든 미션에서 별 얻기|在1个阶段的每个任务中得星|在1個階段的每個任務中得星

BossKill 3 10 24
End of the dark|Ende der Finsternis|Fin des ténèbres|Fin de la oscuridad|Fine delle tenebre|Fim das trevas|Конец тьмы|闇を断つ者|어둠의 종결자|黑暗终结者|黑暗終結者
Defeat {0} bosses in your career|Besiege {0} Bosse der Karriere|Bats {0} boss en carrière|Vence a {0} jefes en la carrera|Sconfiggi {0} boss in carriera|Vença {0} chefes na carreira|Победи боссов в карьере: {0}|キャリアでボスを{0}体倒す|커리어에서 보스 {0}명 물리치기|生涯击败{0}个首领|生涯擊敗{0}個首領

PVP1Kill 5 50 300
Duelist|Duellant|Duelliste|Duelista|Duellante|Duelista|Дуэлянт|決闘の達人|결투 달인|1V1 狂人|1V1 狂人
Shoot down {0} planes one on one|Schieß eins gegen eins {0} Flugzeuge ab|Abats {0} avions en un contre un|Derriba {0} aviones uno contra uno|Abbatti {0} aerei uno contro uno|Derrube {0} aviões um contra um|Сбей один на один: {0}|1対1で{0}機撃墜する|1 대 1에서 {0}대 격추하기|1V1 击落{0}架飞机|1V1 擊落{0}架飛機

PVP2Kill 5 50 300
Wingmate|Rottenflieger|Ailier|Compañero de ala|Gregario|Ala|Ведомый|名コンビ|최고의 짝|2V2 狂人|2V2 狂人
Shoot down {0} planes two on two|Schieß zwei gegen zwei {0} Flugzeuge ab|Abats {0} avions en deux contre deux|Derriba {0} aviones dos contra dos|Abbatti {0} aerei due contro due|Derrube {0} aviões dois contra dois|Сбей два на два: {0}|2対2で{0}機撃墜する|2 대 2에서 {0}대 격추하기|2V2 击落{0}架飞机|2V2 擊落{0}架飛機

PVPWinCount 5 50 300
Ruler of the air|Herr der Lüfte|Maître du ciel|Amo del cielo|Signore dei cieli|Senhor dos céus|Властелин неба|空の覇者|하늘의 지배자|空中霸主|空中霸主
Win {0} ranked battles|Gewinne {0} Rangkämpfe|Gagne {0} combats classés|Gana {0} combates clasificatorios|Vinci {0} battaglie classificate|Vença {0} batalhas ranqueadas|Выиграй рейтинговых боёв: {0}|ランク戦で{0}回勝つ|랭크전 {0}번 이기기|赢得{0}场排位赛|贏得{0}場排位賽
Win a ranked battle|Gewinne einen Rangkampf|Gagne un combat classé|Gana un combate clasificatorio|Vinci una battaglia classificata|Vença uma batalha ranqueada|Выиграй рейтинговый бой|ランク戦で1回勝つ|랭크전 1번 이기기|赢得1场排位赛|贏得1場排位賽

VSPoint 500 1500 4000
Decorated hero|Medaillenträger|Héros décoré|Héroe condecorado|Eroe decorato|Herói condecorado|Герой с орденами|空戦の英雄|공중전 영웅|空战英豪|空戰英豪
Win {0} medals|Gewinne {0} Medaillen|Gagne {0} médailles|Gana {0} medallas|Vinci {0} medaglie|Ganhe {0} medalhas|Заработай медалей: {0}|メダルを{0}個獲得する|메달 {0}개 얻기|获得{0}枚勋章|獲得{0}枚勳章

CritCount 5 50 250
Where it hurts|Wo es wehtut|Là où ça fait mal|Donde más duele|Dove fa male|Onde dói|В больное место|急所の達人|급소 전문가|暴击专家|暴擊專家
Land {0} critical hits|Lande {0} kritische Treffer|Réussis {0} coups critiques|Logra {0} impactos críticos|Metti a segno {0} colpi critici|Faça {0} acertos críticos|Добейся критических попаданий: {0}|クリティカルを{0}回当てる|치명타 {0}번 맞히기|打出{0}次暴击|打出{0}次暴擊

TotleFlyTime 5 25 100
Ace pilot|Fliegerass|As de l'aviation|As de la aviación|Asso dell'aria|Ás da aviação|Воздушный ас|エースパイロット|에이스 조종사|王牌飞行员|王牌飛行員
Fly in battles for {0} hours|Flieg {0} Stunden in Gefechten|Vole {0} heures en combat|Vuela {0} horas en combate|Vola {0} ore in battaglia|Voe {0} horas em batalhas|Проведи в боях {0} ч|戦闘で{0}時間飛ぶ|전투에서 {0}시간 비행하기|战斗飞行{0}小时|戰鬥飛行{0}小時

Exp 10 20 40
Veteran|Veteran|Vétéran|Veterano|Veterano|Veterano|Ветеран|ベテラン|베테랑|老兵|老兵
Reach level {0}|Erreiche Stufe {0}|Atteins le niveau {0}|Alcanza el nivel {0}|Raggiungi il livello {0}|Alcance o nível {0}|Достигни уровня {0}|レベル{0}に到達する|레벨 {0} 달성하기|达到{0}级|達到{0}級

Tech 1 3 8
Engineer|Ingenieur|Ingénieur|Ingeniero|Ingegnere|Engenheiro|Инженер|技術の達人|기술의 달인|科技达人|科技達人
Research all technologies of {0} planes|Erforsche alle Technologien von {0} Flugzeugen|Termine toutes les recherches de {0} avions|Investiga toda la tecnología de {0} aviones|Completa le tecnologie di {0} aerei|Pesquise toda a tecnologia de {0} aviões|Изучи все технологии {0} самолётов|{0}機の技術をすべて強化する|전투기 {0}대의 기술 모두 개발하기|将{0}架战机的科技升满|將{0}架戰機的科技升滿
Research all technologies of a plane|Erforsche alle Technologien eines Flugzeugs|Termine toutes les recherches d'un avion|Investiga toda la tecnología de un avión|Completa le tecnologie di un aereo|Pesquise toda a tecnologia de um avião|Изучи все технологии самолёта|1機の技術をすべて強化する|전투기 1대의 기술 모두 개발하기|将1架战机的科技升满|將1架戰機的科技升滿

A 1 3 5
Strong squadron|Starke Staffel|Escadron solide|Escuadrón fuerte|Squadriglia forte|Esquadrão forte|Сильный состав|強力な布陣|강력한 편대|阵容强大|陣容強大
Own {0} class A planes|Besitze {0} Flugzeuge der Klasse A|Possède {0} avions de classe A|Ten {0} aviones de clase A|Possiedi {0} aerei di classe A|Tenha {0} aviões de classe A|Собери самолётов класса A: {0}|Aクラス機を{0}機そろえる|A등급 전투기 {0}대 모으기|拥有{0}架A级战机|擁有{0}架A級戰機
Own a class A plane|Besitze ein Flugzeug der Klasse A|Possède un avion de classe A|Ten un avión de clase A|Possiedi un aereo di classe A|Tenha um avião de classe A|Получи самолёт класса A|Aクラス機を1機手に入れる|A등급 전투기 1대 얻기|拥有1架A级战机|擁有1架A級戰機

S 1 3 6
All stars|Lauter Stars|Que des stars|Todo estrellas|Tutte stelle|Só estrelas|Сплошь звёзды|オールスター|올스타|全明星|全明星
Own {0} class S planes|Besitze {0} Flugzeuge der Klasse S|Possède {0} avions de classe S|Ten {0} aviones de clase S|Possiedi {0} aerei di classe S|Tenha {0} aviões de classe S|Собери самолётов класса S: {0}|Sクラス機を{0}機そろえる|S등급 전투기 {0}대 모으기|拥有{0}架S级战机|擁有{0}架S級戰機
Own a class S plane|Besitze ein Flugzeug der Klasse S|Possède un avion de classe S|Ten un avión de clase S|Possiedi un aereo di classe S|Tenha um avião de classe S|Получи самолёт класса S|Sクラス機を1機手に入れる|S등급 전투기 1대 얻기|拥有1架S级战机|擁有1架S級戰機

SurvivalMaxWave 5 15 30
Die hard|Unverwüstlich|Increvable|Duro de pelar|Duro a morire|Duro de matar|Крепкий орешек|生存の達人|생존 전문가|生存专家|生存專家
Clear {0} survival waves in one battle|Schaff {0} Überlebenswellen in einem Gefecht|Survis à {0} vagues en un combat|Supera {0} oleadas en un combate|Supera {0} ondate in una battaglia|Supere {0} ondas em uma batalha|Переживи волн за один бой: {0}|1戦で{0}ウェーブ生き残る|한 전투에서 웨이브 {0}개 버티기|单场坚持{0}波|單場堅持{0}波

X 1 2 4
Dream team|Traumteam|Équipe de rêve|Equipo de ensueño|Squadra da sogno|Time dos sonhos|Команда мечты|ドリームチーム|드림팀|梦之队|夢之隊
Own {0} class X planes|Besitze {0} Flugzeuge der Klasse X|Possède {0} avions de classe X|Ten {0} aviones de clase X|Possiedi {0} aerei di classe X|Tenha {0} aviões de classe X|Собери самолётов класса X: {0}|Xクラス機を{0}機そろえる|X등급 전투기 {0}대 모으기|拥有{0}架X级战机|擁有{0}架X級戰機
Own a class X plane|Besitze ein Flugzeug der Klasse X|Possède un avion de classe X|Ten un avión de clase X|Possiedi un aereo di classe X|Tenha um avião de classe X|Получи самолёт класса X|Xクラス機を1機手に入れる|X등급 전투기 1대 얻기|拥有1架X级战机|擁有1架X級戰機

SurvivalKill 30 300 2000
Machine|Maschine|Machine|Máquina|Macchina|Máquina|Машина|撃墜マシーン|격추 기계|杀戮机器|殺戮機器
Shoot down {0} planes in survival|Schieß im Überlebensmodus {0} Flugzeuge ab|Abats {0} avions en survie|Derriba {0} aviones en supervivencia|Abbatti {0} aerei in sopravvivenza|Derrube {0} aviões na sobrevivência|Сбей в выживании: {0}|サバイバルで{0}機撃墜する|서바이벌에서 {0}대 격추하기|生存模式击落{0}架飞机|生存模式擊落{0}架飛機

Engine 2 5 10
Engine expert|Triebwerksprofi|Pro des réacteurs|Experto en motores|Esperto di motori|Perito em motores|Знаток двигателей|エンジンの達人|엔진 전문가|引擎专家|引擎專家
Equip a plane with: {0}|Rüste ein Flugzeug aus mit: {0}|Équipe un avion de : {0}|Equipa un avión con: {0}|Equipaggia un aereo con: {0}|Equipe um avião com: {0}|Установи на самолёт: {0}|機体に装備：{0}|전투기에 장착: {0}|为战机装备：{0}|為戰機裝備：{0}

Airfoil 2 5 10
Sky dancer|Himmelstänzer|Danseur du ciel|Bailarín del cielo|Danzatore del cielo|Dançarino do céu|Небесный танцор|空の踊り手|하늘의 무용수|天空舞者|天空舞者
Equip a plane with: {0}|Rüste ein Flugzeug aus mit: {0}|Équipe un avion de : {0}|Equipa un avión con: {0}|Equipaggia un aereo con: {0}|Equipe um avião com: {0}|Установи на самолёт: {0}|機体に装備：{0}|전투기에 장착: {0}|为战机装备：{0}|為戰機裝備：{0}

Armor 2 5 10
Unbreakable|Unzerstörbar|Incassable|Irrompible|Indistruttibile|Inquebrável|Несокрушимый|鉄壁|난공불락|坚不可摧|堅不可摧
Equip a plane with: {0}|Rüste ein Flugzeug aus mit: {0}|Équipe un avion de : {0}|Equipa un avión con: {0}|Equipaggia un aereo con: {0}|Equipe um avião com: {0}|Установи на самолёт: {0}|機体に装備：{0}|전투기에 장착: {0}|为战机装备：{0}|為戰機裝備：{0}

Mission 1 2 4
New horizons|Neue Horizonte|Nouveaux horizons|Nuevos horizontes|Nuovi orizzonti|Novos horizontes|Новые горизонты|新たな航路|새로운 여정|新征程|新征程
Win all levels at sea: {0}|Gewinne alle Stufen auf See: {0}|Gagne tous les niveaux en mer : {0}|Gana todos los niveles en el mar: {0}|Vinci tutti i livelli in mare: {0}|Vença todos os níveis no mar: {0}|Пройди все этапы на море: {0}|対艦ミッションの全ステージに勝利：{0}|해상 미션의 모든 스테이지 승리: {0}|赢得海战任务的所有关卡：{0}|贏得海戰任務的所有關卡：{0}
"""
DIAMONDS = (10, 25, 60)

# What opens at a level, by the numbers that `LocalizeUtils::GetFunctionName` knows.
OPENS = {2: 1015, 3: 1001, 4: 1003, 5: 1016, 6: 1004, 7: 1005, 8: 1012, 9: 1009, 10: 1013, 11: 1010, 12: 1011, 13: 1006, 14: 1014}

SIGN_IN = [
    """gold:300 gold:500 powerFragment:10 diamond:5 gold:800 powerShard:3 FJ_105:1
       gold:500 gold:800 powerFragment:15 diamond:10 gold:1200 powerShard:5 keyC:1
       gold:800 gold:1000 powerFragment:20 diamond:10 gold:1500 powerShard:5 powerCrystal:1
       gold:1000 gold:1500 powerFragment:25 diamond:15 gold:2000 keyC:1 diamond:50""",
    """gold:500 powerFragment:10 gold:800 diamond:5 powerShard:3 gold:1000 keyC:1
       gold:800 powerFragment:15 gold:1000 diamond:10 powerShard:5 gold:1500 powerCrystal:1
       gold:1000 powerFragment:20 gold:1500 diamond:10 powerShard:5 gold:2000 keyC:1
       gold:1500 powerFragment:25 gold:2000 diamond:15 powerCrystal:2 gold:3000 diamond:60"""]

# The season pass: in each of its ten weeks four tasks for everybody and two for those with a ticket.
WEEKS = [
    "battles:10 solokills:30 login:3 stunts:40 | wins:8 minutes:3600",
    "solo:10 crits:5 chest:2 rolls:30 | kills:50 gold:5000",
    "minutes:3600 wins:6 tech:3 survival:3 | solokills:60 stunts:80",
    "battles:15 climbs:20 login:4 cannon:3 | crits:10 solo:15",
    "kills:40 boss:4 equipment:3 solominutes:3600 | hours:7200 chest:5",
    "wins:10 rolls:60 weapons:5 scuffle:3 | battles:25 kills:80",
    "solokills:60 login:5 naval:3 gold:6000 | survival:6 minutes:7200",
    "hours:7200 stunts:80 chest:3 solo:15 | crits:15 wins:15",
    "crits:10 survival:5 tech:5 battles:20 | boss:8 climbs:60",
    "kills:80 wins:12 login:3 hours:10800 | solokills:120 battles:30"]  # the last one has four days
# A player who does five of six tasks that are for everybody reaches the last level.
TASK_SCORE, LEVEL_SCORE, LEVELS = 150, 100, 50
DAYS, PAUSE = 70, 3  # from one season to the next, and the last ones of them: then players collect what they have earned
FIRST_SEASON, LAST_DAY = date(2024, 1, 1), date(2045, 1, 1)
# By level: what one season has of its own, and the next. Then the first one's come again, for those who missed them.
BEST = {10: ["XK_4001", "XK_4003"], 25: ["TZ_20102", "TZ_10102"], 30: ["XK_4002", "XK_4004"], 40: ["FJ_307", "FJ_306"], 50: ["TZ_30202", "TZ_40102"]}
FRAME_WORTH = 60
PAID = ["gold:1500", "powerFragment:20", "diamond:20", "powerShard:8", "keyC:1", "gold:2500", "powerCrystal:1", "diamond:30", "darkCrystal:1"]
FREE = ["gold:800", "powerFragment:10", None, "powerShard:4", "diamond:10"]


def languages(text):
    words = dict(zip(LANGUAGES, text.split("|"), strict=True))
    return words | {"fr": words["fr"].replace(" :", "\u00a0:")}


def blocks(text):
    """Each one's first line as words, and the other lines in all languages."""
    for block in text.strip().split("\n\n"):
        head, *texts = block.split("\n")
        yield head.split(), [languages(words) for words in texts]


def worth(reward):
    """In lucky coins, as their store has it: a plane costs half as many as diamonds."""
    kind, id = reward.split("_")
    if kind == "XK":
        return FRAME_WORTH
    plane = next(plane for plane in PLANES if plane["id"] == int(id[:3]))
    return COAT_PRICES[plane["class"]] if kind == "TZ" else diamonds(plane["price"]) // 2


def golden(level):
    """The reward of the golden row. What seasons have of their own is worth coins to those who have it already."""
    if level not in BEST:
        return {"r2": PAID[level % len(PAID)]}
    return {"r2": f"{BEST[level][0]}:1", "best": [f"{reward}:1" for reward in BEST[level]], "own": [f"coinL:{worth(reward)}" for reward in BEST[level]]}


def put(texts, name, task, words):
    """The title and the task, with its form for one."""
    texts |= dict(zip((name, task, task + "_One"), words))


def kinds():
    """By name: numbers, page and icon; title and task in all languages."""
    made = {}
    for (name, what, extra, page, icon), texts in blocks(KINDS):
        made[name] = (int(what), int(extra), int(page), f"Sign_{icon}", texts)
    return made


def make():
    everything = kinds()
    icons = {name: number for number, name in enumerate(everything, 1)}
    change("uiMisc", {"iconId2Name": {str(icons[name]): kind[3] for name, kind in everything.items()}})
    texts = {}

    daily = rows(DAILY)
    write("dailyTask", {row["id"]: {"tt": everything[row["kind"]][0], "te": everything[row["kind"]][1], "ta": row["amount"], "lev": row["level"],
                                    "sc": row["score"], "rwd": row["reward"]} for row in daily})
    write("dailyTaskUI", {row["id"]: {"redir": everything[row["kind"]][2], "icon": icons[row["kind"]]} for row in daily})
    for row in daily:
        put(texts, f"DTT_{row['id']:04}", f"DTD_{row['id']:04}", everything[row["kind"]][4])
    write("scoreBox", {number: {"sc": 20 * number, "rwd": reward} for number, reward in enumerate(BOXES, 1)})

    levels = json.loads((TABLES / "expData.json").read_text())
    units = {"TotleFlyTime": lambda hours: 3600 * hours, "Exp": lambda level: levels[str(level)]["exp"]}
    achievements = {}
    for ladder, ((tag, *rungs), words) in enumerate(blocks(ACHIEVEMENTS), 1):
        for rung, (amount, diamonds) in enumerate(zip(rungs, DIAMONDS, strict=True), 1):
            achievements[10 * ladder + rung] = {"tag": tag, "cond": units.get(tag, int)(int(amount)), "rwd": diamonds}
        put(texts, f"AchievementName_{tag}", f"AchievementDesc_{tag}", words)
    write("achievementData", achievements)
    write("growUp", {level: {"func": str(OPENS.get(level, "")), "rwd": f"gold:{500 + 100 * level}" + (f",diamond:{5 + level}" if level % 5 == 0 else "")}
                     for level in range(1, 41)})
    write("dailySignRwd", [scheme.split() for scheme in SIGN_IN])

    write("goldenHelmetRwd", {level: {"sc": LEVEL_SCORE * (level - 1), "r1": FREE[level % len(FREE)] or ""} | golden(level)
                              for level in range(1, LEVELS + 1)})
    tasks = {}
    for week, line in enumerate(WEEKS):
        for paid, part in enumerate(line.split("|")):
            for task in part.split():
                name, amount = task.split(":")
                what, extra, page, _, words = everything[name]
                tasks[len(tasks) + 1] = {"cd": paid, "tt": what, "te": extra, "ta": int(amount), "sc": TASK_SCORE, "tm": week * 7 * 86400, "ui": page}
                put(texts, f"TopGunMission_{1000 * what + extra}", f"TopGunMissionDes_{1000 * what + extra}", words)
    write("goldenHelmetTask", tasks)
    starts = [FIRST_SEASON + timedelta(days) for days in range(0, (LAST_DAY - FIRST_SEASON).days, DAYS)]
    turns = len(BEST[LEVELS])
    write("goldenHelmetMisc", {"diamondPerLev": 30, "ticket": [{"id": 1, "pri": 600, "lev": 0, "scale": 1}, {"id": 2, "pri": 1200, "lev": 25, "scale": .9, "each": 24}],
                               "season": [{"id": number, "nb": number, "look": 1 + number % turns, "s": f"{start} 00:00:00", "d": DAYS - PAUSE}
                                          for number, start in enumerate(starts, 1)]})
    write("tasks.texts", texts, CONTENT / "languages")
