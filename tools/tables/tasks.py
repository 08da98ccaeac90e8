"""What players are asked to do: each day, in the long run, on their way up, and in the season pass."""
import json
from datetime import date, timedelta

from tables import CONTENT, TABLES, change, rows, write

LANGUAGES = "en de fr es it pt ru ja ko zh zh-TW".split()

# By a name for the lists below: what counts (see `DeedType`) and its qualifier, the page where it can be done, an icon; then title and task, in all
# languages.
KINDS = """
login 1 0 1001 Calendar
Roll call|Appell|Appel|Pase de lista|Appello|Chamada|Перекличка|点呼|출석 점호|飞行点名|飛行點名
Days logged in: {0}|Tage mit Anmeldung: {0}|Jours de connexion : {0}|Días de conexión: {0}|Giorni di accesso: {0}|Dias com login: {0}|Дней со входом: {0}|ログインした日数：{0}|접속한 날: {0}일|登录天数：{0}|登入天數：{0}

share 2 0 1024 Share
Show-off|Angeber|Frimeur|Presumido|Vanitoso|Exibido|Похвастайся|自慢の機体|자랑하기|秀出战机|秀出戰機
Pictures shared: {0}|Geteilte Bilder: {0}|Images partagées : {0}|Imágenes compartidas: {0}|Immagini condivise: {0}|Imagens compartilhadas: {0}|Показано снимков: {0}|シェアした画像：{0}|공유한 사진: {0}|分享图片：{0}|分享圖片：{0}

chest 5 0 1003 Chest
Lucky hand|Glückshand|Main heureuse|Mano de suerte|Mano fortunata|Mão de sorte|Лёгкая рука|強運|행운의 손|手气正旺|手氣正旺
Lucky chests opened: {0}|Geöffnete Glückstruhen: {0}|Coffres de la chance ouverts : {0}|Cofres de la suerte abiertos: {0}|Forzieri della fortuna aperti: {0}|Baús da sorte abertos: {0}|Открыто сундуков удачи: {0}|開けたラッキーチェスト：{0}|연 행운 상자: {0}|打开幸运宝箱：{0}|打開幸運寶箱：{0}

battles 201 0 1001 Plane
Never grounded|Nie am Boden|Jamais au sol|Siempre en vuelo|Mai a terra|Nunca no chão|Всегда в небе|飛び続けろ|쉼 없는 비행|战斗不止|戰鬥不止
Battles flown: {0}|Geflogene Gefechte: {0}|Combats livrés : {0}|Combates librados: {0}|Battaglie combattute: {0}|Batalhas travadas: {0}|Проведено боёв: {0}|出撃回数：{0}|치른 전투: {0}|参加战斗：{0}|參加戰鬥：{0}

wins 202 0 1001 Trophy
Winner|Sieger|Vainqueur|Ganador|Vincitore|Vencedor|Победитель|勝者|승리자|常胜将军|常勝將軍
Battles won: {0}|Gewonnene Gefechte: {0}|Combats gagnés : {0}|Combates ganados: {0}|Battaglie vinte: {0}|Batalhas vencidas: {0}|Выиграно боёв: {0}|勝利数：{0}|이긴 전투: {0}|赢得战斗：{0}|贏得戰鬥：{0}

kills 203 0 1001 Target
Hunter|Jäger|Chasseur|Cazador|Cacciatore|Caçador|Охотник|ハンター|사냥꾼|空中猎手|空中獵手
Planes shot down: {0}|Abgeschossene Flugzeuge: {0}|Avions abattus : {0}|Aviones derribados: {0}|Aerei abbattuti: {0}|Aviões abatidos: {0}|Сбито самолётов: {0}|撃墜数：{0}|격추한 전투기: {0}|击落飞机：{0}|擊落飛機：{0}

crits 204 0 1001 Aim
Sharp eye|Scharfes Auge|Œil de lynx|Vista de lince|Occhio di lince|Olho de águia|Острый глаз|鋭い眼|날카로운 눈|火眼金睛|火眼金睛
Critical hits: {0}|Kritische Treffer: {0}|Coups critiques : {0}|Impactos críticos: {0}|Colpi critici: {0}|Acertos críticos: {0}|Критических попаданий: {0}|クリティカル命中：{0}|치명타: {0}|暴击次数：{0}|暴擊次數：{0}

ranked 201 901 1008 Versus
Ranked pilot|Ranglistenpilot|Pilote classé|Piloto clasificado|Pilota classificato|Piloto ranqueado|Боец рейтинга|ランクパイロット|랭크전 조종사|排位竞技|排位競技
Ranked battles flown: {0}|Rangkämpfe: {0}|Combats classés : {0}|Combates clasificatorios: {0}|Battaglie classificate: {0}|Batalhas ranqueadas: {0}|Рейтинговых боёв: {0}|ランク戦の出撃：{0}|치른 랭크전: {0}|参加排位赛：{0}|參加排位賽：{0}

rankedkills 203 901 1008 Missile
Rank breaker|Ranglistenschreck|Terreur des classés|Terror del ranking|Terrore dei ranghi|Terror do ranking|Гроза рейтинга|ランク戦の狩人|랭크전 파괴자|排位粉碎者|排位粉碎者
Planes shot down in ranked battles: {0}|Abschüsse in Rangkämpfen: {0}|Avions abattus en combat classé : {0}|Derribos en combates clasificatorios: {0}|Abbattimenti in battaglie classificate: {0}|Abates em batalhas ranqueadas: {0}|Сбито в рейтинговых боях: {0}|ランク戦での撃墜数：{0}|랭크전 격추: {0}|排位击落飞机：{0}|排位擊落飛機：{0}

events 201 902 1009 Flag
Team player|Teamspieler|Esprit d'équipe|Jugador de equipo|Uomo squadra|Jogador de equipe|Командный игрок|チームプレーヤー|팀플레이어|活动竞技|活動競技
Event battles flown: {0}|Event-Gefechte: {0}|Combats d'événement : {0}|Combates de evento: {0}|Battaglie evento: {0}|Batalhas de evento: {0}|Боёв в событиях: {0}|イベント戦の出撃：{0}|치른 이벤트전: {0}|活动战斗：{0}|活動戰鬥：{0}

solo 201 903 1007 Radio
Lone wolf|Einzelkämpfer|Loup solitaire|Lobo solitario|Lupo solitario|Lobo solitário|Одинокий волк|一匹狼|외로운 늑대|独狼|獨狼
Solo battles flown: {0}|Solo-Gefechte: {0}|Combats en solo : {0}|Combates en solitario: {0}|Battaglie in solitaria: {0}|Batalhas solo: {0}|Одиночных боёв: {0}|ソロ戦の出撃：{0}|치른 싱글 전투: {0}|单人战斗：{0}|單人戰鬥：{0}

solokills 203 903 1007 Gun
One against many|Einer gegen viele|Seul contre tous|Uno contra muchos|Uno contro molti|Um contra muitos|Один против всех|一騎当千|일당백|以一敌百|以一敵百
Planes shot down in solo battles: {0}|Abschüsse in Solo-Gefechten: {0}|Avions abattus en solo : {0}|Derribos en solitario: {0}|Abbattimenti in solitaria: {0}|Abates em batalhas solo: {0}|Сбито в одиночных боях: {0}|ソロ戦での撃墜数：{0}|싱글 전투 격추: {0}|单人击落飞机：{0}|單人擊落飛機：{0}

survival 201 1 1007 Survive
Survivor|Überlebender|Survivant|Superviviente|Superstite|Sobrevivente|Выживший|生存者|생존자|适者生存|適者生存
Survival battles flown: {0}|Überlebensgefechte: {0}|Combats de survie : {0}|Combates de supervivencia: {0}|Battaglie di sopravvivenza: {0}|Batalhas de sobrevivência: {0}|Боёв на выживание: {0}|サバイバルの出撃：{0}|치른 서바이벌: {0}|生存战斗：{0}|生存戰鬥：{0}

boss 201 2 1007 Boss
Dark legion|Dunkle Legion|Légion noire|Legión oscura|Legione oscura|Legião sombria|Тёмный легион|闇の軍団|어둠의 군단|黑暗军团|黑暗軍團
Battles against bosses: {0}|Gefechte gegen Bosse: {0}|Combats contre des boss : {0}|Combates contra jefes: {0}|Battaglie contro i boss: {0}|Batalhas contra chefes: {0}|Боёв с боссами: {0}|ボス戦の出撃：{0}|치른 보스전: {0}|首领战斗：{0}|首領戰鬥：{0}

scuffle 201 5 1007 Four
In the thick of it|Mittendrin|Au cœur de la mêlée|En plena refriega|Nella mischia|No meio da briga|В гуще боя|乱戦の達人|난투의 달인|混战高手|混戰高手
Scuffles flown: {0}|Gefechte jeder gegen jeden: {0}|Bagarres livrées : {0}|Refriegas libradas: {0}|Zuffe combattute: {0}|Escaramuças travadas: {0}|Проведено свалок: {0}|乱戦の出撃：{0}|치른 난투: {0}|混战次数：{0}|混戰次數：{0}

cannon 201 4 1007 Cannon
Old school|Alte Schule|Vieille école|Vieja escuela|Vecchia scuola|Velha guarda|Старая школа|機関砲一筋|옛날 방식|机炮达人|機砲達人
Cannon-only battles: {0}|Gefechte nur mit Kanone: {0}|Combats au canon seul : {0}|Combates solo con cañón: {0}|Battaglie solo cannone: {0}|Batalhas só com canhão: {0}|Боёв с одной пушкой: {0}|機関砲限定の出撃：{0}|기관포 전용 전투: {0}|机炮对决：{0}|機砲對決：{0}

naval 201 8 1007 Ship
Ship breaker|Schiffsschreck|Briseur de navires|Terror de los barcos|Affondanavi|Terror dos navios|Гроза кораблей|艦船キラー|함선 파괴자|战舰杀手|軍艦殺手
Naval missions flown: {0}|Marinemissionen: {0}|Missions navales : {0}|Misiones navales: {0}|Missioni navali: {0}|Missões navais: {0}|Морских миссий: {0}|対艦ミッションの出撃：{0}|수행한 해상 미션: {0}|海战任务：{0}|海戰任務：{0}

minutes 257 0 1001 Clock
Airborne|Abgehoben|En l'air|En el aire|In volo|No ar|В воздухе|空の住人|하늘의 사람|资深飞行员|資深飛行員
Minutes in the air: {0}|Minuten in der Luft: {0}|Minutes de vol : {0}|Minutos en el aire: {0}|Minuti in volo: {0}|Minutos no ar: {0}|Минут в воздухе: {0}|飛行時間（分）：{0}|비행 시간(분): {0}|飞行时间（分钟）：{0}|飛行時間（分鐘）：{0}

hours 257 101 1001 Wait
Long haul|Langstrecke|Long-courrier|Largo recorrido|Lungo raggio|Longo curso|Дальний рейс|長距離飛行|장거리 비행|长途飞行|長途飛行
Hours in the air: {0}|Stunden in der Luft: {0}|Heures de vol : {0}|Horas en el aire: {0}|Ore in volo: {0}|Horas no ar: {0}|Часов в воздухе: {0}|飛行時間（時間）：{0}|비행 시간(시간): {0}|飞行时间（小时）：{0}|飛行時間（小時）：{0}

solominutes 207 0 1007 FreeFlight
Alone up there|Allein da oben|Seul là-haut|Solo allá arriba|Solo lassù|Sozinho lá em cima|Один в небе|孤独な空|홀로 하늘에|独行侠|獨行俠
Minutes in solo battles: {0}|Minuten in Solo-Gefechten: {0}|Minutes de combat en solo : {0}|Minutos de combate en solitario: {0}|Minuti di battaglia in solitaria: {0}|Minutos em batalhas solo: {0}|Минут в одиночных боях: {0}|ソロ戦の時間（分）：{0}|싱글 전투 시간(분): {0}|单人战斗（分钟）：{0}|單人戰鬥（分鐘）：{0}

stunts 521 0 1001 Smoke
Stunt pilot|Kunstflieger|Voltigeur|Piloto acrobático|Pilota acrobatico|Piloto acrobático|Пилотажник|曲技飛行士|곡예비행사|特技表演|特技表演
Maneuvers flown: {0}|Geflogene Manöver: {0}|Manœuvres exécutées : {0}|Maniobras realizadas: {0}|Manovre eseguite: {0}|Manobras feitas: {0}|Выполнено манёвров: {0}|機動の回数：{0}|수행한 기동: {0}|完成机动：{0}|完成機動：{0}

rolls 501 0 1001 Again
Roll call of honor|Rollenspiel|Tonneaux|Toneles|Tonneau|Giro atrás de giro|Бочка за бочкой|ロール三昧|롤 기동|横滚高手|橫滾高手
Rolls flown: {0}|Geflogene Rollen: {0}|Tonneaux exécutés : {0}|Toneles realizados: {0}|Tonneau eseguiti: {0}|Giros feitos: {0}|Выполнено бочек: {0}|ロールの回数：{0}|수행한 롤: {0}|完成横滚：{0}|完成橫滾：{0}

climbs 503 0 1001 ArrowUp
Straight up|Steil hinauf|À la verticale|Hacia arriba|Dritto in su|Direto para cima|Свечой вверх|急上昇|수직 상승|一飞冲天|一飛沖天
Climb-outs flown: {0}|Geflogene Steigmanöver: {0}|Chandelles exécutées : {0}|Ascensos realizados: {0}|Cabrate eseguite: {0}|Subidas feitas: {0}|Выполнено горок: {0}|上昇機動の回数：{0}|수행한 상승 기동: {0}|完成爬升机动：{0}|完成爬升機動：{0}

tech 14 0 1023 Bolt
Inventor|Erfinder|Inventeur|Inventor|Inventore|Inventor|Изобретатель|発明家|발명가|科技升级|科技升級
Technologies researched: {0}|Erforschte Technologien: {0}|Recherches terminées : {0}|Tecnologías investigadas: {0}|Ricerche completate: {0}|Pesquisas concluídas: {0}|Изучено технологий: {0}|強化した技術：{0}|개발한 기술: {0}|升级科技：{0}|升級科技：{0}

equipment 12 0 1022 Wrench
Mechanic|Mechaniker|Mécano|Mecánico|Meccanico|Mecânico|Механик|整備士|정비사|装备强化|裝備強化
Equipment upgrades: {0}|Ausrüstungsstufen: {0}|Améliorations d'équipement : {0}|Mejoras de equipamiento: {0}|Potenziamenti equipaggiamento: {0}|Melhorias de equipamento: {0}|Улучшений снаряжения: {0}|装備の強化：{0}|장비 강화: {0}|强化装备：{0}|強化裝備：{0}

gold 4 1 1016 Coin
Big spender|Spendierhosen|Dépensier|Manirroto|Spendaccione|Gastador|Транжира|大盤振る舞い|큰손|千金散尽|千金散盡
Gold spent: {0}|Ausgegebenes Gold: {0}|Or dépensé : {0}|Oro gastado: {0}|Oro speso: {0}|Ouro gasto: {0}|Потрачено золота: {0}|使ったゴールド：{0}|쓴 골드: {0}|消耗金币：{0}|消耗金幣：{0}

weapons 6 0 1011 Missiles
Arms deal|Waffenkauf|Marché d'armes|Compra de armas|Affare d'armi|Compra de armas|Закупка|武器調達|무기 구매|军火交易|軍火交易
Packs of weapons bought: {0}|Gekaufte Waffenpakete: {0}|Lots d'armes achetés : {0}|Packs de armas comprados: {0}|Pacchi di armi acquistati: {0}|Pacotes de armas comprados: {0}|Куплено наборов оружия: {0}|購入した武器パック：{0}|구매한 무기 팩: {0}|购买武器包：{0}|購買武器包：{0}

boosts 7 0 1020 Faster
Full power|Volle Kraft|Pleine puissance|A toda potencia|Piena potenza|Força total|Полная мощь|全力全開|전력 가동|火力全开|火力全開
Items used: {0}|Benutztes Zubehör: {0}|Objets utilisés : {0}|Objetos usados: {0}|Oggetti usati: {0}|Itens usados: {0}|Использовано предметов: {0}|使ったアイテム：{0}|사용한 아이템: {0}|使用道具：{0}|使用道具：{0}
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
2061 crits       40     1     20    diamond:5
"""

BOXES = ["gold:500,powerFragment:5", "gold:800,coinF:2", "gold:1000,powerShard:2", "gold:1500,keyC:1", "diamond:10,powerCrystal:1"]

# Three rungs each: what has to be reached. Hours, levels and stars of equipment are written as such. Then name and task.
ACHIEVEMENTS = """
Start 10 50 130
Conqueror|Eroberer|Conquérant|Conquistador|Conquistatore|Conquistador|Завоеватель|征服者|정복자|征服者|征服者
Career stars: {0}|Karrieresterne: {0}|Étoiles de carrière : {0}|Estrellas de carrera: {0}|Stelle carriera: {0}|Estrelas de carreira: {0}|Звёзд карьеры: {0}|キャリアの星：{0}|커리어 별: {0}|生涯星数：{0}|生涯星數：{0}

Career 1 2 4
Perfect career|Makellose Karriere|Carrière parfaite|Carrera perfecta|Carriera perfetta|Carreira perfeita|Безупречная карьера|完璧なキャリア|완벽한 커리어|完美生涯|完美生涯
Career stages with a star in each mission: {0}|Karriereabschnitte mit einem Stern in jeder Mission: {0}|Étapes de carrière avec une étoile par mission : {0}|Etapas con una estrella en cada misión: {0}|Tappe con una stella in ogni missione: {0}|Etapas com uma estrela em cada missão: {0}|Частей карьеры со звездой в каждой миссии: {0}|全ミッションで星を取った章：{0}|모든 미션에서 별을 얻은 장: {0}|每个任务都有星的阶段：{0}|每個任務都有星的階段：{0}

BossKill 3 10 24
End of the dark|Ende der Finsternis|Fin des ténèbres|Fin de la oscuridad|Fine delle tenebre|Fim das trevas|Конец тьмы|闇を断つ者|어둠의 종결자|黑暗终结者|黑暗終結者
Bosses defeated in the career: {0}|Besiegte Bosse der Karriere: {0}|Boss vaincus en carrière : {0}|Jefes vencidos en la carrera: {0}|Boss sconfitti in carriera: {0}|Chefes vencidos na carreira: {0}|Побеждено боссов в карьере: {0}|キャリアで倒したボス：{0}|커리어에서 물리친 보스: {0}|生涯击败首领：{0}|生涯擊敗首領：{0}

PVP1Kill 5 50 300
Duelist|Duellant|Duelliste|Duelista|Duellante|Duelista|Дуэлянт|決闘の達人|결투 달인|1V1 狂人|1V1 狂人
Planes shot down one on one: {0}|Abschüsse eins gegen eins: {0}|Avions abattus en un contre un : {0}|Derribos uno contra uno: {0}|Abbattimenti uno contro uno: {0}|Abates um contra um: {0}|Сбито один на один: {0}|1対1での撃墜数：{0}|1 대 1 격추: {0}|1V1 击落飞机：{0}|1V1 擊落飛機：{0}

PVP2Kill 5 50 300
Wingmate|Rottenflieger|Ailier|Compañero de ala|Gregario|Ala|Ведомый|名コンビ|최고의 짝|2V2 狂人|2V2 狂人
Planes shot down two on two: {0}|Abschüsse zwei gegen zwei: {0}|Avions abattus en deux contre deux : {0}|Derribos dos contra dos: {0}|Abbattimenti due contro due: {0}|Abates dois contra dois: {0}|Сбито два на два: {0}|2対2での撃墜数：{0}|2 대 2 격추: {0}|2V2 击落飞机：{0}|2V2 擊落飛機：{0}

PVPWinCount 5 50 300
Ruler of the air|Herr der Lüfte|Maître du ciel|Amo del cielo|Signore dei cieli|Senhor dos céus|Властелин неба|空の覇者|하늘의 지배자|空中霸主|空中霸主
Ranked battles won: {0}|Gewonnene Rangkämpfe: {0}|Combats classés gagnés : {0}|Combates clasificatorios ganados: {0}|Battaglie classificate vinte: {0}|Batalhas ranqueadas vencidas: {0}|Выиграно рейтинговых боёв: {0}|ランク戦の勝利：{0}|이긴 랭크전: {0}|赢得排位赛：{0}|贏得排位賽：{0}

VSPoint 500 1500 4000
Decorated hero|Medaillenträger|Héros décoré|Héroe condecorado|Eroe decorato|Herói condecorado|Герой с орденами|空戦の英雄|공중전 영웅|空战英豪|空戰英豪
Medals: {0}|Medaillen: {0}|Médailles : {0}|Medallas: {0}|Medaglie: {0}|Medalhas: {0}|Медалей: {0}|メダル：{0}|메달: {0}|勋章：{0}|勳章：{0}

CritCount 100 1000 10000
Where it hurts|Wo es wehtut|Là où ça fait mal|Donde más duele|Dove fa male|Onde dói|В больное место|急所の達人|급소 전문가|暴击专家|暴擊專家
Critical hits: {0}|Kritische Treffer: {0}|Coups critiques : {0}|Impactos críticos: {0}|Colpi critici: {0}|Acertos críticos: {0}|Критических попаданий: {0}|クリティカル命中：{0}|치명타: {0}|暴击次数：{0}|暴擊次數：{0}

TotleFlyTime 5 25 100
Ace pilot|Fliegerass|As de l'aviation|As de la aviación|Asso dell'aria|Ás da aviação|Воздушный ас|エースパイロット|에이스 조종사|王牌飞行员|王牌飛行員
Hours in the air: {0}|Stunden in der Luft: {0}|Heures de vol : {0}|Horas en el aire: {0}|Ore in volo: {0}|Horas no ar: {0}|Часов в воздухе: {0}|飛行時間（時間）：{0}|비행 시간(시간): {0}|飞行时间（小时）：{0}|飛行時間（小時）：{0}

Exp 10 20 40
Veteran|Veteran|Vétéran|Veterano|Veterano|Veterano|Ветеран|ベテラン|베테랑|老兵|老兵
Your level: {0}|Deine Stufe: {0}|Ton niveau : {0}|Tu nivel: {0}|Il tuo livello: {0}|Seu nível: {0}|Твой уровень: {0}|レベル：{0}|내 레벨: {0}|玩家等级：{0}|玩家等級：{0}

Tech 1 3 8
Engineer|Ingenieur|Ingénieur|Ingeniero|Ingegnere|Engenheiro|Инженер|技術の達人|기술의 달인|科技达人|科技達人
Planes with all technologies: {0}|Flugzeuge mit allen Technologien: {0}|Avions avec toutes les technologies : {0}|Aviones con toda la tecnología: {0}|Aerei con tutte le tecnologie: {0}|Aviões com todas as tecnologias: {0}|Самолётов со всеми технологиями: {0}|全技術を備えた機体：{0}|모든 기술을 갖춘 전투기: {0}|科技全满的战机：{0}|科技全滿的戰機：{0}

A 1 3 6
Strong squadron|Starke Staffel|Escadron solide|Escuadrón fuerte|Squadriglia forte|Esquadrão forte|Сильный состав|強力な布陣|강력한 편대|阵容强大|陣容強大
Class A planes: {0}|Flugzeuge der Klasse A: {0}|Avions de classe A : {0}|Aviones de clase A: {0}|Aerei di classe A: {0}|Aviões de classe A: {0}|Самолётов класса A: {0}|Aクラス機：{0}|A등급 전투기: {0}|A级战机：{0}|A級戰機：{0}

S 1 3 6
All stars|Lauter Stars|Que des stars|Todo estrellas|Tutte stelle|Só estrelas|Сплошь звёзды|オールスター|올스타|全明星|全明星
Class S planes: {0}|Flugzeuge der Klasse S: {0}|Avions de classe S : {0}|Aviones de clase S: {0}|Aerei di classe S: {0}|Aviões de classe S: {0}|Самолётов класса S: {0}|Sクラス機：{0}|S등급 전투기: {0}|S级战机：{0}|S級戰機：{0}

SurvivalMaxWave 5 15 30
Die hard|Unverwüstlich|Increvable|Duro de pelar|Duro a morire|Duro de matar|Крепкий орешек|生存の達人|생존 전문가|生存专家|生存專家
Survival waves in one battle: {0}|Überlebenswellen in einem Gefecht: {0}|Vagues de survie en un combat : {0}|Oleadas de supervivencia en un combate: {0}|Ondate di sopravvivenza in una battaglia: {0}|Ondas de sobrevivência em uma batalha: {0}|Волн выживания за бой: {0}|1戦で生き残ったウェーブ：{0}|한 전투에서 버틴 웨이브: {0}|单场生存波数：{0}|單場生存波數：{0}

X 1 2 4
Dream team|Traumteam|Équipe de rêve|Equipo de ensueño|Squadra da sogno|Time dos sonhos|Команда мечты|ドリームチーム|드림팀|梦之队|夢之隊
Class X planes: {0}|Flugzeuge der Klasse X: {0}|Avions de classe X : {0}|Aviones de clase X: {0}|Aerei di classe X: {0}|Aviões de classe X: {0}|Самолётов класса X: {0}|Xクラス機：{0}|X등급 전투기: {0}|X级战机：{0}|X級戰機：{0}

SurvivalKill 30 300 2000
Machine|Maschine|Machine|Máquina|Macchina|Máquina|Машина|撃墜マシーン|격추 기계|杀戮机器|殺戮機器
Planes shot down in survival: {0}|Abschüsse im Überlebensmodus: {0}|Avions abattus en survie : {0}|Derribos en supervivencia: {0}|Abbattimenti in sopravvivenza: {0}|Abates na sobrevivência: {0}|Сбито в выживании: {0}|サバイバルでの撃墜数：{0}|서바이벌 격추: {0}|生存模式击落飞机：{0}|生存模式擊落飛機：{0}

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
Win the naval mission: {0}|Gewinne die Marinemission: {0}|Gagne la mission navale : {0}|Gana la misión naval: {0}|Vinci la missione navale: {0}|Vença a missão naval: {0}|Выиграй морскую миссию: {0}|対艦ミッションに勝利：{0}|해상 미션 승리: {0}|赢得海战任务：{0}|贏得海戰任務：{0}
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
    "solo:10 crits:100 chest:2 rolls:30 | kills:50 gold:5000",
    "minutes:3600 wins:6 tech:3 survival:3 | solokills:60 stunts:80",
    "battles:15 climbs:20 login:4 cannon:3 | crits:250 solo:15",
    "kills:40 boss:4 equipment:3 solominutes:3600 | hours:7200 chest:5",
    "wins:10 rolls:60 weapons:5 scuffle:3 | battles:25 kills:80",
    "solokills:60 login:5 naval:3 gold:6000 | survival:6 minutes:7200",
    "hours:7200 stunts:80 chest:3 solo:15 | crits:400 wins:15",
    "crits:250 survival:5 tech:5 battles:20 | boss:8 climbs:60",
    "kills:80 wins:12 login:5 hours:10800 | solokills:120 battles:30"]
TASK_SCORE = LEVEL_SCORE = 100
LEVELS = 50
DAYS = 70
FIRST_SEASON, LAST_DAY = date(2024, 1, 1), date(2045, 1, 1)
BEST = {10: "XK_4001:1", 25: "TZ_20102:1", 40: "FJ_307:1", 50: "TZ_30202:1"}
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
        texts[f"DTT_{row['id']:04}"], texts[f"DTD_{row['id']:04}"] = everything[row["kind"]][4]
    write("scoreBox", {number: {"sc": 20 * number, "rwd": reward} for number, reward in enumerate(BOXES, 1)})

    levels = json.loads((TABLES / "expData.json").read_text())
    units = {"TotleFlyTime": lambda hours: 3600 * hours, "Exp": lambda level: levels[str(level)]["exp"]}
    achievements = {}
    for ladder, ((tag, *rungs), (name, task)) in enumerate(blocks(ACHIEVEMENTS), 1):
        for rung, (amount, diamonds) in enumerate(zip(rungs, DIAMONDS, strict=True), 1):
            achievements[10 * ladder + rung] = {"tag": tag, "cond": units.get(tag, int)(int(amount)), "rwd": diamonds}
        texts[f"AchievementName_{tag}"], texts[f"AchievementDesc_{tag}"] = name, task
    write("achievementData", achievements)
    write("growUp", {level: {"func": str(OPENS.get(level, "")), "rwd": f"gold:{500 + 100 * level}" + (f",diamond:{5 + level}" if level % 5 == 0 else "")}
                     for level in range(1, 41)})
    write("dailySignRwd", [scheme.split() for scheme in SIGN_IN])

    write("goldenHelmetRwd", {level: {"sc": LEVEL_SCORE * (level - 1), "r1": FREE[level % len(FREE)] or "", "r2": BEST.get(level, PAID[level % len(PAID)])}
                              for level in range(1, LEVELS + 1)})
    tasks = {}
    for week, line in enumerate(WEEKS):
        for paid, part in enumerate(line.split("|")):
            for task in part.split():
                name, amount = task.split(":")
                what, extra, page, _, (title, words) = everything[name]
                tasks[len(tasks) + 1] = {"cd": paid, "tt": what, "te": extra, "ta": int(amount), "sc": TASK_SCORE, "tm": week * 7 * 86400, "ui": page}
                texts[f"TopGunMission_{1000 * what + extra}"], texts[f"TopGunMissionDes_{1000 * what + extra}"] = title, words
    write("goldenHelmetTask", tasks)
    starts = [FIRST_SEASON + timedelta(days) for days in range(0, (LAST_DAY - FIRST_SEASON).days, DAYS)]
    write("goldenHelmetMisc", {"diamondPerLev": 30, "ticket": [{"id": 1, "pri": 600, "lev": 0, "scale": 1}, {"id": 2, "pri": 1200, "lev": 25, "scale": .9}],
                               "season": [{"id": 1 + number % 2, "nb": 1 + number % 2, "s": f"{start} 00:00:00", "d": DAYS} for number, start in enumerate(starts)]})
    write("tasks.texts", texts, CONTENT / "languages")
