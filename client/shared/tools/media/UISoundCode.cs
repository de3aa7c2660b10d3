namespace Ordovan.GameLogic.Define;

/// <summary>The ids of sounds that panels play. An id that the sound table doesn't contain makes no sound.</summary>
public static class UISoundCode
{
    public const string
        NormalClick = "NormalClick", ViewClosed = "ViewClosed", Login = "Login", Award = "Award", RANDOM = "RANDOM", SKILL = "SKILL",
        Button = "Button", GameButton = "GameButton", ViewEject = "ViewEject", TipsEject = "TipsEject", Dropdown = "Dropdown",
        Putaway = "Putaway", FunctionEject = "FunctionEject", FunctionIncome = "FunctionIncome", FunctionSwitch = "FunctionSwitch",
        ForGold = "ForGold", DressUp = "DressUp", Strengthen = "Strengthen", JewelSet = "JewelSet", JewelSynthesis = "JewelSynthesis",
        EquipRemove = "EquipRemove", Smelting = "Smelting", SkillUpgrade = "SkillUpgrade", SoulUpgrade = "SoulUpgrade",
        ScreenOPen = "ScreenOPen", ScreenClose = "ScreenClose", createshow_yijian = "createshow_yijian", AddMoney = "AddMoney",
        system_button_all_8 = "system_button_all_8", system_button_all_9 = "system_button_all_9",
        createshow_yijian_1 = "createshow_yijian_1", createshow_bahuang = "createshow_bahuang",
        createshow_bahuang_1 = "createshow_bahuang_1", createshow_taiqing = "createshow_taiqing",
        createshow_taiqing_1 = "createshow_taiqing_1", Button_Arrange = "Button_Arrange", Button_Bottle_of_HP = "Button_Bottle_of_HP",
        Button_Draw = "Button_Draw", Button_Mix = "Button_Mix", Button_Strengthen = "Button_Strengthen", Button_Horse = "Button_Horse",
        Button_Country = "Button_Country", Button_Skill = "Button_Skill", Button_TenDraw = "Button_TenDraw", EquipUp = "EquipUp",
        taskcomplete = "taskcomplete", scene_Fail = "scene_Fail", Arena_01 = "Arena_01", system_remind_all_18 = "system_remind_all_18",
        system_remind_all_19 = "system_remind_all_19", system_remind_all_20 = "system_remind_all_20",
        system_remind_all_21 = "system_remind_all_21", system_remind_all_22 = "system_remind_all_22", system_buy_sure = "system_buy_sure",
        system_huoban_001 = "system_huoban_001", system_remind_shen = "system_remind_shen", system_remind_001 = "system_remind_001",
        system_remind_002 = "system_remind_002", system_remind_003 = "system_remind_003", system_remind_004 = "system_remind_004",
        system_remind_005 = "system_remind_005", system_remind_006 = "system_remind_006", Playertalk_01_m = "Playertalk_01_m",
        Playertalk_01_f = "Playertalk_01_f", Playertalk_02_m = "Playertalk_02_m", Playertalk_02_f = "Playertalk_02_f",
        Playertalk_03_m = "Playertalk_03_m", Playertalk_03_f = "Playertalk_03_f", system_remind_all_30 = "system_remind_all_30",
        system_remind_all_31 = "system_remind_all_31", system_remind_all_32 = "system_remind_all_32",
        system_remind_all_33 = "system_remind_all_33", system_remind_all_34 = "system_remind_all_34",
        system_remind_all_35 = "system_remind_all_35", system_remind_all_36 = "system_remind_all_36",
        system_remind_all_37 = "system_remind_all_37", system_remind_all_38 = "system_remind_all_38",
        system_remind_all_39 = "system_remind_all_39", system_remind_all_40 = "system_remind_all_40",
        system_remind_all_41 = "system_remind_all_41", Npctalk0007 = "Npctalk0007", Npctalk0008 = "Npctalk0008", Npctalk0009 = "Npctalk0009",
        Npctalk0010 = "Npctalk0010", Npctalk0011 = "Npctalk0011", Npctalk0012 = "Npctalk0012", Npctalk0013 = "Npctalk0013",
        Npctalk0014 = "Npctalk0014", Npctalk0015 = "Npctalk0015", system_remind_item_18 = "system_remind_item_18",
        system_remind_all_43 = "system_remind_all_43", system_remind_all_44 = "system_remind_all_44",
        system_remind_all_45 = "system_remind_all_45", system_remind_all_47 = "system_remind_all_47",
        system_remind_all_48 = "system_remind_all_48", system_remind_all_49 = "system_remind_all_49",
        system_remind_all_50 = "system_remind_all_50", system_remind_all_51 = "system_remind_all_51",
        GuildTrainingClick = "GuildTrainingClick", GuildTrainingBGM = "GuildTrainingBGM";
}
