namespace Common;

/// <summary>Numbers of the custom messages that the server sends.</summary>
public static class ServerMsgDefine
{
    // If an enum has [Answers] with one of these numbers, its members list what the message can say.
    public const int SERVER_CUSTOMMSG_SYSINFO = 1;

    // A virtual table is a list that is sent on request, such as that of all alliances.
    public const int SERVER_CUSTOMMSG_VIRTUALREC_ADD = 3;
    public const int SERVER_CUSTOMMSG_VIRTUALREC_CLEAR = 4;

    /// <summary>The server is shutting down.</summary>
    public const int SERVER_CUSTOMMSG_CLOSE_SERVER = 14;

    /// <summary>Answers a client that was in the background, to show that the connection still works.</summary>
    public const int SERVER_CUSTOMMSG_BACKGROUND = 29;

    /// <summary>Says which functions of the game are switched off.</summary>
    public const int SERVER_CUSTOMMSG_SWITCH_STATE = 31;

    /// <summary>The player has won a hero in the pub.</summary>
    public const int SERVER_CUSTOMMSG_ITEM_INFO = 32;

    /// <summary>The player has received rewards, such as items.</summary>
    public const int SERVER_CUSTOMMSG_DROP_ITEM = 33;

    /// <summary>Says which additional parts of the game this server has.</summary>
    public const int SERVER_CUSTOMMSG_SWITCH_MODULE_QUERY = 34;

    /// <summary>
    /// Not in use by this server: ends the session, for example because somebody else has logged in to the account.
    /// </summary>
    public const int SERVER_CUSTOMMSG_EXIT_GAME = 35;

    /// <summary>The player has got a reward. Values: its id in the table "Reward".</summary>
    public const int SERVER_CUSTOMMSG_GET_AWARDID = 36;
    public const int SERVER_CUSTOMMSG_MAP = 201;
    public const int SERVER_CUSTOMMSG_REGION = 202;
    public const int SERVER_CUSTOMMSG_AREA_UNLOCK = 203;
    public const int SERVER_CUSTOMMSG_BUILDING = 204;
    public const int SERVER_CUSTOMMSG_CITY_SYN = 205;
    public const int SERVER_CUSTOMMSG_PUB = 206;

    /// <summary>Answers about an army at the same place as armies of opponents.</summary>
    public const int SERVER_CUSTOMMSG_BATTLE_QUEUE = 207;
    public const int SERVER_CUSTOMMSG_CHATROOM = 208;
    public const int SERVER_CUSTOMMSG_BUFFER = 209;
    public const int SERVER_CUSTOMMSG_TASK_MSG = 210;

    /// <summary>Answers about ports and bridges.</summary>
    public const int SERVER_CUSTOMMSG_LINK = 211;
    public const int SERVER_CUSTOMMSG_DAILY_AFFAIRS = 212;
    public const int SERVER_CUSTOMMSG_WORLD_TREND = 213;
    public const int SERVER_CUSTOMMSG_DYNAMIC_ACTIVITY = 215;

    /// <summary>Answers about the armies, the stores and the log of a fort.</summary>
    public const int SERVER_CUSTOMMSG_UNION = 216;
    public const int SERVER_CUSTOMMSG_SUBCITY_NAME_CHANGE = 217;
    public const int SERVER_CUSTOMMSG_MARKET = 218;
    public const int SERVER_CUSTOMMSG_SERVER_PLAYER = 220;
    public const int SERVER_CUSTOMMSG_GM_MARCH = 221;

    /// <summary>The player has gained prestige.</summary>
    public const int SERVER_CUSTOMMSG_PRESTIGE = 222;
    public const int SERVER_CUSTOMMSG_MARCH = 225;
    public const int SERVER_CUSTOMMSG_LOGIN_REWARD = 223;
    public const int SERVER_CUSTOMMSG_ARMY_CAPACITY_REWARD = 224;
    public const int SERVER_CUSTOMMSG_ARENA_CHALLENGE = 226;
    public const int SERVER_CUSTOMMSG_ARENA_REPORT = 227;

    /// <summary>Answers about the small treasures around the player's city.</summary>
    public const int SERVER_CUSTOMMSG_PLAYER_RES = 229;
    public const int SERVER_CUSTOMMSG_DAILY_VITALITY = 230;

    /// <summary>Says when the contests of the current era begin and end.</summary>
    public const int SERVER_CUSTOMMSG_HEGEMONY = 231;

    /// <summary>The player has combined fragments into a hero or a card.</summary>
    public const int SERVER_CUSTOMMSG_HERO_CARD_FRAGMENT = 232;

    /// <summary>A hero has evolved.</summary>
    public const int SERVER_CUSTOMMSG_HERO_EVOLUTION = 233;
    public const int SERVER_CUSTOMMSG_HERO_WELFARE = 234;

    /// <summary>The player's main city has moved, or another city has become the main one.</summary>
    public const int SERVER_CUSTOMMSG_MIGRATE = 235;
    public const int SERVER_CUSTOMMSG_BIG_TREASURE = 236;

    /// <summary>Answers about the purchase that raises one hero to a high level.</summary>
    public const int SERVER_CUSTOMMSG_SPEED_UPGRADE = 238;
    public const int SERVER_CUSTOMMSG_TRADE_HOUSE = 239;
    public const int SERVER_CUSTOMMSG_SINGULARITY = 240;

    /// <summary>Answers about idle rewards, which accumulate by themselves.</summary>
    public const int SERVER_CUSTOMMSG_BATTLE_FIELD = 244;
    public const int SERVER_CUSTOMMSG_ARMY_MGT = 301;
    public const int SERVER_CUSTOMMSG_CLIENTFIGHT = 305;
    public const int SERVER_CUSTOMMSG_REPORT = 310;

    /// <summary>The player has taken a small treasure.</summary>
    public const int SERVER_CUSTOMMSG_DYNAMIC_RES_BATTLE_RESULT = 312;

    /// <summary>Says where the player's great treasure lies.</summary>
    public const int SERVER_CUSTOMMSG_BIGTREASURE_SEARCH = 313;

    /// <summary>An exchange of items was carried out.</summary>
    public const int SERVER_CUSTOMMSG_EXCHANGE_SUCCEED = 314;
    public const int SERVER_CUSTOMMSG_PERSONAL_BUILDING = 315;

    /// <summary>The player has bought something in the conquerors' shop.</summary>
    public const int SERVER_CUSTOMMSG_CSSHOP_BUY_SUCCEED = 316;

    /// <summary>The player has got a talent book. Values: its item id.</summary>
    public const int SERVER_CUSTOMMSG_GET_TALENTBOOK = 317;
    public const int SERVER_CUSTOMMSG_GUILD = 401;
    public const int SERVER_CUSTOMMSG_HERO_CULTIVATE = 402;
    public const int SERVER_CUSTOMMSG_FORT = 403;
    public const int SERVER_CUSTOMMSG_TALENT_TREE = 404;
    public const int SERVER_CUSTOMMSG_SYSTEM_MAIL = 405;
    public const int SERVER_CUSTOMMSG_TRANSPORT = 406;
    public const int SERVER_CUSTOMMSG_NOBILITY = 407;
    public const int SERVER_CUSTOMMSG_CHALLENGE = 408;
    public const int SERVER_CUSTOMMSG_NEW_NOTIFY = 409;

    /// <summary>Answers about battles that the player can watch as soon as they have taken place.</summary>
    public const int SERVER_CUSTOMMSG_INNER_FIGHT = 411;
    public const int SERVER_CUSTOMMSG_GENERAL_REWARD = 412;
    public const int SERVER_CUSTOMMSG_FRIEND = 413;
    public const int SERVER_CUSTOMMSG_WAR_STRATAGEM = 414;

    /// <summary>
    /// Says whether a great treasure is waiting near the player's city, and whether scouts could find another one.
    /// </summary>
    public const int SERVER_CUSTOMMSG_BIGT_COUNT = 415;
    public const int SERVER_CUSTOMMSG_WAR_WARN = 416;
    public const int SERVER_CUSTOMMSG_WAR_FORT = 417;

    /// <summary>Says whether the alliance's catapult can shoot at a city, or why not.</summary>
    public const int SERVER_CUSTOMMSG_CATAPULT = 418;

    /// <summary>Not in use by this server: says whether the alliance has a war fort nearby.</summary>
    public const int SERVER_CUSTOMMSG_WAR_FORT_INFO = 430;

    /// <summary>The places at which a catapult has just shot.</summary>
    public const int SERVER_CUSTOMMSG_CATAPULT_RESULT = 419;
    public const int SERVER_CUSTOMMSG_TALENT_BOOK = 421;
    public const int SERVER_CUSTOMMSG_SCITY_WAR = 422;

    /// <summary>Says how many treasure hunts the alliance can still have.</summary>
    public const int SERVER_CUSTOMMSG_GUILD_TRE_DATA = 423;

    /// <summary>
    /// Says how many treasure hunts the alliance has had, and how many alliance orders it has. Sent at each login
    /// and after each change.
    /// </summary>
    public const int SERVER_CUSTOMMSG_GUILD_TRE_DAYANDWEEK_COUNTCHANGE = 424;

    /// <summary>Lists the alliances that have held wonders for the longest time.</summary>
    public const int SERVER_CUSTOMMSG_WONDERWAR_RANKINFO = 425;

    /// <summary>Alarms for all members of an alliance.</summary>
    public const int SERVER_CUSTOMMSG_NOTICE = 429;

    /// <summary>Not in use by this server: says whether the platform has failed to confirm a purchase.</summary>
    public const int SERVER_CUSTOMMSG_QQ_PRO = 427;
    public const int SERVER_CUSTOMMSG_PAY = 500;
    public const int SERVER_CUSTOMMSG_SHOP = 501;
    public const int SERVER_CUSTOMMSG_REQUEST_GIFT = 602;
    public const int SERVER_CUSTOMMSG_SERVER_TIME = 1003;
    public const int SERVER_CUSTOMMSG_CREATE_ROLE = 1004;

    public const int SERVER_CUSTOMMSG_SET_PHOTO = 1006;
    public const int SERVER_CUSTOMMSG_ITEM_CONTAINER = 1007;

    /// <summary>The level of a city on the world map, and the end of its current upgrade.</summary>
    public const int SERVER_CUSTOMMSG_CCG_CITYINFO = 1010;

    /// <summary>The upgrade of a city on the world map has begun.</summary>
    public const int SERVER_CUSTOMMSG_CCG_UPLEVEL_REC = 1011;

    /// <summary>The upgrade of a city on the world map was cancelled.</summary>
    public const int SERVER_CUSTOMMSG_CCG_CANCEL_UPLEVEL = 1012;

    /// <summary>A hero has learned a first profession. Values: hero slot.</summary>
    public const int SERVER_CUSTOMMSG_AJ_SEL_JOB_SUCCEED = 1021;

    /// <summary>
    /// A skill that a hero has in their profession has gained a level: <see cref="RaisedProfessionSkill"/>.
    /// </summary>
    public const int SERVER_CUSTOMMSG_AJ_SKILL_UPDATE = 1022;

    /// <summary>A hero has changed to another profession. Values: hero slot.</summary>
    public const int SERVER_CUSTOMMSG_CHANGE_JOB_SUCCEED = 1023;

    /// <summary>Lists what stands in a part of the map.</summary>
    public const int SERVER_CUSTOMMSG_NEW_MAP_GRIDS = 1200;

    /// <summary>Lists the holders of the areas of a province.</summary>
    public const int SERVER_CUSTOMMSG_NEW_REGION = 1300;

    /// <summary>The number of the answers about the battle on the island, and the values in them.</summary>
    public static class ISLAND_MSG
    {
        /// <summary>Answers about the island, where players fight until only one is left or the time is over.</summary>
        public const int SERVER_CUSTOMMSG_ISLAND_SERVIVE = 428;

        /// <summary>The phases of the battle on the island.</summary>
        public enum IsLandSurviveState
        {
            /// <summary>
            /// No battle on the island is announced or taking place. There can still be one later today.
            /// </summary>
            IS_NONE,

            /// <summary>The battle is announced, but players can't move to the island yet.</summary>
            IS_PREPARE,

            /// <summary>Players can move to the island.</summary>
            IS_ENTER,

            /// <summary>The time of the battle has begun. It can be decided before this time is over.</summary>
            IS_BEGIN,

            /// <summary>The time of the battle is over. This phase lasts five minutes.</summary>
            IS_END,
        }

        /// <summary>The player's part in the battle on the island.</summary>
        public enum IsLandSurvivePlayerState
        {
            /// <summary>The island isn't open to the player.</summary>
            ISP_CLOSED,

            /// <summary>
            /// The player isn't on the island: they haven't moved there yet, or have returned after the end of the
            /// battle.
            /// </summary>
            ISP_NULL,

            /// <summary>The player's city is on the island.</summary>
            ISP_ENTER,

            /// <summary>
            /// The player has left the island before the end of the battle, or was sent home after a defeat.
            /// </summary>
            ISP_DROP,
        }
    }

    // ---------- not in use

    public const int SERVER_CUSTOMMSG_SPEECH = 2;
    public const int SERVER_CUSTOMMSG_VIRTUALREC_UPDATE = 5;
    public const int SERVER_CUSTOMMSG_VIRTUALREC_UPDATE_ROW = 6;
    public const int SERVER_CUSTOMMSG_VIRTUALREC_REMOVE_ROW = 7;
    public const int SERVER_CUSTOMMSG_VIRTUALREC_ADD_ROW = 8;
    public const int SERVER_CUSTOMMSG_SERVER_COMPLETE = 20;
    public const int SERVER_CUSTOMMSG_CONNECT_CLOSE = 28;
    public const int SERVER_CUSTOMMSG_RUINS = 228;
    public const int SERVER_CUSTOMMSG_BOND = 243;
    public const int SERVER_CUSTOMMSG_BATTLE_RESULT = 311;

    /// <summary>A property of the player's alliance.</summary>
    public const int SERVER_CUSTOMMSG_GUILD_PRO = 426;

    /// <summary>Not in use: says what the player's soldiers consume.</summary>
    public const int SERVER_CUSTOMMSG_SERVER_SOLDIER_CONSUME = 1005;
    public const int SERVER_CUSTOMMSG_MEDAL = 1111;
}
