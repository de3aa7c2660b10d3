namespace Common;

/// <summary>Names of the records that a single hero or item of a view carries.</summary>
public static class ItemRecordNameDef
{
    public const string HeroSkillRec = "skill_rec";
    public const string AssistSkillRec = "AssistSkillRec";
    public const string AssistEventRec = "EventRec";
    public const string HeroEquipRec = "equipment_rec";
    public const string TalentTreeRec = "TalentTreeRec";
    public const string FreeTalentTreeRec = "TalentBookRec";
    public const string HeroSoldierTypeRec = "soldier_type_rec";
    public const string HeroBondRec = "bond_rec";
}

/// <summary>The numbers of the views in which clients receive a player's heroes, armies and items.</summary>
public static class DataViewNameDefine
{
    public const int VIEWPORT_HERO = 1;
    public const int VIEWPORT_ARMY = 2;
    public const int VIEWPORT_MATERIAL = 3;
}
