namespace Common;

/// <summary>The names of the records that belong to a single hero or item.</summary>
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
