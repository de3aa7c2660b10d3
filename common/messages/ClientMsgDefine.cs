namespace Common;

/// <summary>
/// Numbers of the custom messages that the client sends. Two names have the number 327, but only the one for talent
/// books is in use.
/// </summary>
public static class ClientMsgDefine
{
    public const int CLIENT_CUSTOMMSG_SERVER_STATUS = 10;
    public const int CLIENT_CUSTOMMSG_CONTINUE_ON_READY = 20;
    public const int CLIENT_CUSTOMMSG_MAP = 101;
    public const int CLIENT_CUSTOMMSG_REGION = 102;
    public const int CLIENT_CUSTOMMSG_AREA_UNLOCK = 103;
    public const int CLIENT_CUSTOMMSG_BUILDING = 104;
    public const int CLIENT_CUSTOMMSG_REDIF = 105;
    public const int CLIENT_CUSTOMMSG_CITY_SYN = 106;
    public const int CLIENT_CUSTOMMSG_PUB = 107;
    public const int CLIENT_CUSTOMMSG_BATTLE_QUEUE = 108;
    public const int CLIENT_CUSTOMMSG_TAXATION = 109;
    public const int CLIENT_CUSTOMMSG_MARKET = 110;
    public const int CLIENT_CUSTOMMSG_CHAT_ROOM = 111;
    public const int CLIENT_CUSTOMMSG_BUFFER = 112;
    public const int CLIENT_CUSTOMMSG_TASK_MSG = 113;
    public const int CLIENT_CUSTOMMSG_LINK = 114;
    public const int CLIENT_CUSTOMMSG_DAILY_AFFAIRS = 115;
    public const int CLIENT_CUSTOMMSG_WORLD_TREND = 116;
    public const int CLIENT_CUSTOMMSG_DYNAMIC_ACTIVITY = 118;
    public const int CLIENT_CUSTOMMSG_UNION = 119;
    public const int CLIENT_CUSTOMMSG_GUIDE = 120;
    public const int CLIENT_CUSTOMMSG_SUBCITY_NAME_CHANGE = 122;
    public const int CLIENT_CUSTOMMSG_CITY_MIGRATION = 123;
    public const int CLIENT_CUSTOMMSG_MARCH = 124;
    public const int CLIENT_CUSTOMMSG_PLAYER = 125;
    public const int CLIENT_CUSTOMMSG_GM_MARCH = 127;
    public const int CLIENT_CUSTOMMSG_LOGIN_REWARD = 128;
    public const int CLIENT_CUSTOMMSG_ARMY_CAPACITY_REWARD = 129;
    public const int CLIENT_CUSTOMMSG_ARENA_CHALLENGE = 131;
    public const int CLIENT_CUSTOMMSG_ARENA_REPORT = 132;
    public const int CLIENT_CUSTOMMSG_RUINS = 133;
    public const int CLIENT_CUSTOMMSG_PLAYER_RES = 134;
    public const int CLIENT_CUSTOMMSG_DAILY_VITALITY = 135;
    public const int CLIENT_CUSTOMMSG_HEGEMONY = 136;
    public const int CLIENT_CUSTOMMSG_PHONE_BIND = 137;
    public const int CLIENT_CUSTOMMSG_SPEED_UPGRADE = 138;
    public const int CLIENT_CUSTOMMSG_BATTLE_FIELD = 143;
    public const int CLIENT_CUSTOMMSG_TRADE_HOUSE = 140;
    public const int CLIENT_CUSTOMMSG_SINGULARITY = 141;
    public const int CLIENT_CUSTOMMSG_BOND = 142;
    public const int CLIENT_CUSTOMMSG_ARMY_MGT = 201;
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
    public const int CLIENT_CUSTOMMSG_DELAY_BT_REWARD = 310;
    public const int CLIENT_CUSTOMMSG_RECEIVE_AWARD = 312;
    public const int CLIENT_CUSTOMMSG_FRIEND = 313;
    public const int CLIENT_CUSTOMMSG_GENERAL_REWARD = 314;
    public const int CLIENT_CUSTOMMSG_STYLE = 315;
    public const int CLIENT_CUSTOMMSG_HEAD_FRAME = 316;
    public const int CLIENT_CUSTOMMSG_HERO_EVOLUTION = 317;
    public const int CLIENT_CUSTOMMSG_LOTTERY = 318;
    public const int CLIENT_CUSTOMMSG_HERO_WELFARE = 319;
    public const int CLIENT_CUSTOMMSG_HERO_TRAIN = 320;
    public const int CLIENT_CUSTOMMSG_WAR_STRATAGEM = 321;
    public const int CLIENT_CUSTOMMSG_ASK_BIGT_COUNT = 322;
    public const int CLIENT_CUSTOMMSG_WAR_WARN_EFFECT = 323;
    public const int CLIENT_CUSTOMMSG_CATAPULT = 324;
    public const int CLIENT_CUSTOMMSG_WAR_FORT_EFFECT = 325;
    public const int CLIENT_CUSTOMMSG_ASK_CATAPULT_INFO = 326;
    public const int CLIENT_CUSTOMMSG_ASK_WAR_FORT_INFO = 327;
    public const int CLIENT_CUSTOMMSG_SCITY_WAR = 328;
    public const int CLIENT_CUSTOMMSG_TALENT_BOOK = 327;
    public const int CLIENT_CUSTOMMSG_BIGTREASURE_SEARCH = 330;
    public const int CLIENT_CUSTOMMSG_ASK_EXCHANGE = 331;
    public const int CLIENT_CUSTOMMSG_PERSONAL_BUILDING = 332;
    public const int CLIENT_CUSTOMMSG_ASK_CSSHOP_BUY = 333;
    public const int CLIENT_CUSTOMMSG_ASK_FIND_GUILDTRE = 334;
    public const int CLIENT_CUSTOMMSG_ASK_UPDATE_GUILDTRE_DATA = 335;
    public const int CLIENT_CUSTOMMSG_ASK_TRANSFER_WW = 336;
    public const int CLIENT_CUSTOMMSG_ASK_TRANSFER_TP = 337;
    public const int CLIENT_CUSTOMMSG_ASK_WONDERWAR_RANK = 338;
    public const int CLIENT_CUSTOMMSG_ASK_GUILD_PRO = 339;
    public const int CLIENT_CUSTOMMSG_ASK_OPENUI_SUPER_WELFARE = 342;
    public const int CLIENT_CUSTOMMSG_ASK_ASK_DEL_REDNOTE = 343;
    public const int CLIENT_CUSTOMMSG_CANCEL_NEWNOTIFY = 344;
    public const int CLIENT_CUSTOMMSG_FORMATION_ARYM = 345;
    public const int CLIENT_CUSTOMMSG_HERO_EQUIPMENT = 346;
    public const int CLIENT_CUSTOMMSG_EQUIPMENT_MERGE = 347;
    public const int CLIENT_CUSTOMMSG_GET_SERVERTIME = 503;
    public const int CLIENT_CUSTOMMSG_CREATE_ROLE = 556;
    public const int CLIENT_CUSTOMMSG_ITEM_CONTAINER = 558;
    public const int CLIENT_CUSTOMMSG_SET_PHOTO = 557;
    public const int CLIENT_CUSTOMMSG_PAY = 600;
    public const int CLIENT_CUSTOMMSG_SHOP = 601;
    public const int CLIENT_CUSTOMMSG_REQUEST_GIFT = 602;
    public const int CLIENT_CUSTOMMSG_CHANGE_NAME = 603;
    public const int CLIENT_CUSTOMMSG_CCG_ASK_INFO = 703;
    public const int CLIENT_CUSTOMMSG_ASK_CCG_UPLEVEL = 701;
    public const int CLIENT_CUSTOMMSG_CANCEL_UPLEVEL = 702;
    public const int CLIENT_CUSTOMMSG_SELECT_ASSIST = 705;
    public const int CLIENT_CUSTOMMSG_OM_ASK_TAKEOFFICE = 706;
    public const int CLIENT_CUSTOMMSG_OM_ASK_RELIEVE = 707;
    public const int CLIENT_CUSTOMMSG_PROC_EVENT = 708;
    public const int CLIENT_CUSTOMMSG_DRAW_AJEVENT_GIFT = 709;
    public const int CLIENT_CUSTOMMSG_CHANGE_JOB = 710;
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
    public const int CLIENT_CUSTOMMSG_NEW_MAP_GRIDS = 1200;
    public const int CLIENT_CUSTOMMSG_NEW_REGION = 1300;

    /// <summary>The number of the orders about the battle on the island.</summary>
    public static class ISLAND_MSG
    {
        public const int CLIENT_CUSTOMMSG_ISLAND_SURVIVE = 139;
    }
}
