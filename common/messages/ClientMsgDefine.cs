namespace Common;

/// <summary>
/// Numbers of the custom messages that the client sends. Two names have the number 327, but only the one for talent
/// books is in use.
/// </summary>
public static class ClientMsgDefine
{
    // If an enum has [Orders] with one of these numbers, its members list what the message can ask for.

    /// <summary>Says that the client is ready to enter the game. This server needs no such message.</summary>
    public const int CLIENT_CUSTOMMSG_CONTINUE_ON_READY = 20;
    public const int CLIENT_CUSTOMMSG_MAP = 101;
    public const int CLIENT_CUSTOMMSG_REGION = 102;

    /// <summary>Orders about the land of a city and what it yields.</summary>
    public const int CLIENT_CUSTOMMSG_AREA_UNLOCK = 103;
    public const int CLIENT_CUSTOMMSG_BUILDING = 104;

    /// <summary>Orders about the reserves of a city, which are trained soldiers without an army.</summary>
    public const int CLIENT_CUSTOMMSG_REDIF = 105;

    /// <summary>Orders by which a client asks to see a city and all later changes.</summary>
    public const int CLIENT_CUSTOMMSG_CITY_SYN = 106;
    public const int CLIENT_CUSTOMMSG_PUB = 107;

    /// <summary>
    /// Orders about fights between armies at the same place, and about whether the player's armies defend their city.
    /// </summary>
    public const int CLIENT_CUSTOMMSG_BATTLE_QUEUE = 108;
    public const int CLIENT_CUSTOMMSG_TAXATION = 109;
    public const int CLIENT_CUSTOMMSG_MARKET = 110;
    public const int CLIENT_CUSTOMMSG_CHAT_ROOM = 111;

    /// <summary>Orders about buffs.</summary>
    public const int CLIENT_CUSTOMMSG_BUFFER = 112;
    public const int CLIENT_CUSTOMMSG_TASK_MSG = 113;

    /// <summary>Orders about ports and bridges.</summary>
    public const int CLIENT_CUSTOMMSG_LINK = 114;
    public const int CLIENT_CUSTOMMSG_DAILY_AFFAIRS = 115;

    /// <summary>Orders about the eras of the world.</summary>
    public const int CLIENT_CUSTOMMSG_WORLD_TREND = 116;
    public const int CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY = 118;

    /// <summary>Orders about the armies, the stores and the log of a fort.</summary>
    public const int CLIENT_CUSTOMMSG_UNION = 119;
    public const int CLIENT_CUSTOMMSG_GUIDE = 120;
    public const int CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE = 122;
    public const int CLIENT_CUSTOMMSG_CITY_MIGRATION = 123;
    public const int CLIENT_CUSTOMMSG_MARCH = 124;
    public const int CLIENT_CUSTOMMSG_PLAYER = 125;

    /// <summary>Messages of a client that finds routes for the server. This server finds its own.</summary>
    public const int CLIENT_CUSTOMMSG_GM_MARCH = 127;
    public const int CLIENT_CUSTOMMSG_LOGIN_REWARD = 128;

    /// <summary>Orders about the rewards for strong armies.</summary>
    public const int CLIENT_CUSTOMMSG_ARMY_CAPACITY_REWARD = 129;
    public const int CLIENT_CUSTOMMSG_ARENA_CHALLENGE = 131;
    public const int CLIENT_CUSTOMMSG_ARENA_REPORT = 132;
    public const int CLIENT_CUSTOMMSG_RUINS = 133;

    /// <summary>Orders about the small treasures around the player's city.</summary>
    public const int CLIENT_CUSTOMMSG_PLAYER_RES = 134;
    public const int CLIENT_CUSTOMMSG_DAILY_VITALITY = 135;

    /// <summary>Asks when the contests of the current era begin and end.</summary>
    public const int CLIENT_CUSTOMMSG_HEGEMONY = 136;

    /// <summary>Asks for the reward for a confirmed phone number. Values: always 1.</summary>
    public const int CLIENT_CUSTOMMSG_PHONE_BIND = 137;

    /// <summary>Orders about the purchase that immediately raises one hero to a high level.</summary>
    public const int CLIENT_CUSTOMMSG_SPEED_UPGRADE = 138;

    /// <summary>Orders about idle rewards, which accumulate by themselves.</summary>
    public const int CLIENT_CUSTOMMSG_BATTLE_FIELD = 143;
    public const int CLIENT_CUSTOMMSG_TRADE_HOUSE = 140;
    public const int CLIENT_CUSTOMMSG_SINGULARITY = 141;
    public const int CLIENT_CUSTOMMSG_BOND = 142;
    public const int CLIENT_CUSTOMMSG_ARMY_MGT = 201;

    /// <summary>Messages of a client that helps to check battles.</summary>
    public const int CLIENT_CUSTOMMSG_CLIENTFIGHT = 205;
    public const int CLIENT_CUSTOMMSG_QUERY_BATTLE_REPORT = 210;
    public const int CLIENT_CUSTOMMSG_GUILD = 301;
    public const int CLIENT_CUSTOMMSG_HERO_CULTIVATE = 302;
    public const int CLIENT_CUSTOMMSG_FORT = 303;
    public const int CLIENT_CUSTOMMSG_TALENT_TREE = 304;
    public const int CLIENT_CUSTOMMSG_SYSTEM_MAIL = 305;
    public const int CLIENT_CUSTOMMSG_TRANSPORT = 307;
    public const int CLIENT_CUSTOMMSG_NOBILITY = 308;
    public const int CLIENT_CUSTOMMSG_CHALLENGE = 309;

    /// <summary>Orders about battles that the player can watch as soon as they have taken place.</summary>
    public const int CLIENT_CUSTOMMSG_DELAY_BT_REWARD = 310;

    /// <summary>Collects the reward of an achievement. Values: achievement.</summary>
    public const int CLIENT_CUSTOMMSG_RECEIVE_AWARD = 312;
    public const int CLIENT_CUSTOMMSG_FRIEND = 313;

    /// <summary>Orders about the rewards for the stages of the hero challenge.</summary>
    public const int CLIENT_CUSTOMMSG_GENERAL_REWARD = 314;
    public const int CLIENT_CUSTOMMSG_STYLE = 315;
    public const int CLIENT_CUSTOMMSG_HEAD_FRAME = 316;
    public const int CLIENT_CUSTOMMSG_HERO_EVOLUTION = 317;
    public const int CLIENT_CUSTOMMSG_LOTTERY = 318;
    public const int CLIENT_CUSTOMMSG_HERO_WELFARE = 319;
    public const int CLIENT_CUSTOMMSG_HERO_TRAIN = 320;
    public const int CLIENT_CUSTOMMSG_WAR_STRATAGEM = 321;

    /// <summary>
    /// Asks whether a great treasure is waiting near the player's city, and whether scouts could find another one.
    /// </summary>
    public const int CLIENT_CUSTOMMSG_ASK_BIGT_COUNT = 322;

    /// <summary>Orders about the effects with which beacons help an alliance.</summary>
    public const int CLIENT_CUSTOMMSG_WAR_WARN_EFFECT = 323;

    /// <summary>Shoots at a city with a catapult: <see cref="MapPoint"/>.</summary>
    public const int CLIENT_CUSTOMMSG_CATAPULT = 324;

    /// <summary>Orders about the effects of war forts, and about actions for all armies in a fort.</summary>
    public const int CLIENT_CUSTOMMSG_WAR_FORT_EFFECT = 325;

    /// <summary>Asks whether a catapult can shoot at a city: <see cref="MapPoint"/>.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO = 326;

    /// <summary>Orders about the war between two alliances.</summary>
    public const int CLIENT_CUSTOMMSG_SCITY_WAR = 328;
    public const int CLIENT_CUSTOMMSG_TALENT_BOOK = 327;

    /// <summary>
    /// Asks where the player's great treasure lies. If there is none and the message has no values, scouts look for
    /// another one, and the player pays them.
    /// </summary>
    public const int CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH = 330;

    /// <summary>Exchanges goods for others. Values: row of the offer.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_EXCHANGE = 331;
    public const int CLIENT_CUSTOMMSG_PERSONAL_BUILDING = 332;

    /// <summary>Buys something in the conquerors' shop. Values: offer.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY = 333;

    /// <summary>Starts a treasure hunt of the alliance.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE = 334;

    /// <summary>Asks how many treasure hunts the alliance can still have.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA = 335;

    /// <summary>Sends scouts to the west for treasures.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_TRANSFER_WW = 336;

    /// <summary>Sends scouts to the south for treasures.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_TRANSFER_TP = 337;

    /// <summary>Asks which alliances have held wonders for the longest time.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK = 338;

    /// <summary>
    /// Says that the player has opened the window with the growth packs. This server does nothing then.
    /// </summary>
    public const int CLIENT_CUSTOMMSG_ASK_OPENUI_SUPER_WELFARE = 342;

    /// <summary>Removes a red point, because the player has looked at what is new.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE = 343;
    public const int CLIENT_CUSTOMMSG_CANCEL_NEWNOTIFY = 344;

    /// <summary>Orders about saved armies.</summary>
    public const int CLIENT_CUSTOMMSG_FORMATION_ARYM = 345;
    public const int CLIENT_CUSTOMMSG_HERO_EQUIPMENT = 346;
    public const int CLIENT_CUSTOMMSG_EQUIPMENT_MERGE = 347;
    public const int CLIENT_CUSTOMMSG_GET_SERVERTIME = 503;
    public const int CLIENT_CUSTOMMSG_CREATE_ROLE = 556;
    public const int CLIENT_CUSTOMMSG_ITEM_CONTAINER = 558;
    public const int CLIENT_CUSTOMMSG_SET_PHOTO = 557;
    public const int CLIENT_CUSTOMMSG_PAY = 600;
    public const int CLIENT_CUSTOMMSG_SHOP = 601;

    /// <summary>Orders about silver that some purchases bring back.</summary>
    public const int CLIENT_CUSTOMMSG_REQUEST_GIFT = 602;

    /// <summary>Changes the player's own name. Values: name.</summary>
    public const int CLIENT_CUSTOMMSG_CHANGE_NAME = 603;

    /// <summary>Asks for the level of a city on the world map, and for its current upgrade. Values: city id.</summary>
    public const int CLIENT_CUSTOMMSG_CCG_ASK_INFO = 703;

    /// <summary>Begins to upgrade a city on the world map. Values: city id.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL = 701;

    /// <summary>Cancels the upgrade of a city on the world map.</summary>
    public const int CLIENT_CUSTOMMSG_CANCEL_UPLEVEL = 702;

    /// <summary>Lets a hero learn a first profession: <see cref="LearnProfession"/>.</summary>
    public const int CLIENT_CUSTOMMSG_SELECT_ASSIST = 705;

    /// <summary>Gives a hero a post in the city: <see cref="AppointOfficer"/>.</summary>
    public const int CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE = 706;

    /// <summary>Takes the post from a hero: <see cref="RelieveOfficer"/>.</summary>
    public const int CLIENT_CUSTOMMSG_OM_ASK_RELIEVE = 707;

    /// <summary>Gives an officer some work: <see cref="BeginOfficerWork"/>.</summary>
    public const int CLIENT_CUSTOMMSG_PROC_EVENT = 708;

    /// <summary>Collects the reward of an officer's work. Values: hero slot.</summary>
    public const int CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT = 709;

    /// <summary>Lets a hero change to another profession: <see cref="LearnProfession"/>.</summary>
    public const int CLIENT_CUSTOMMSG_CHANGE_JOB = 710;

    // Gifts of the partner's game hall. Those with QQ are for all its users, the others for paying members.
    public const int CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW = 721;
    public const int CLIENT_CUSTOMMSG_BJ_EVERYDAY_GIFT = 722;
    public const int CLIENT_CUSTOMMSG_BJ_LUXURY_GIFT = 723;
    public const int CLIENT_CUSTOMMSG_BJ_YEARCARD_GIFT = 724;
    public const int CLIENT_CUSTOMMSG_BJ_LEVEL_GIFT = 725;
    public const int CLIENT_CUSTOMMSG_BJ_NEW_HAND_DRAW_FORQQ = 726;
    public const int CLIENT_CUSTOMMSG_BJ_NEW_EVERYDAY_FORQQ = 727;
    public const int CLIENT_CUSTOMMSG_BJ_LEVEL_DRAW_FORQQ = 728;

    public const int CLIENT_CUSTOMMSG_MEDAL = 348;
    public const int CLIENT_CUSTOMMSG_PUSH = 349;

    /// <summary>Asks what stands in a part of the map.</summary>
    public const int CLIENT_CUSTOMMSG_NEW_MAP_GRIDS = 1200;

    /// <summary>Asks who holds the areas of a province. Values: province.</summary>
    public const int CLIENT_CUSTOMMSG_NEW_REGION = 1300;

    /// <summary>The number of the orders about the battle on the island.</summary>
    public static class ISLAND_MSG
    {
        /// <summary>Orders about the island, where players fight until only one is left or the time is over.</summary>
        public const int CLIENT_CUSTOMMSG_ISLAND_SURVIVE = 139;
    }

    // ---------- not in use

    public const int CLIENT_CUSTOMMSG_SERVER_STATUS = 10;

    /// <summary>Not in use: asks for the state of a war fort.</summary>
    public const int CLIENT_CUSTOMMSG_ASK_WAR_FORT_INFO = 327;

    /// <summary>
    /// Asks for a property of the player's alliance. Values: its name. This server only knows the alliance's points
    /// from treasures.
    /// </summary>
    public const int CLIENT_CUSTOMMSG_ASK_GUILD_PRO = 339;
}
