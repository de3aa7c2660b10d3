namespace Common;

/// <summary>The names of the records that belong to a single hero or item.</summary>
public static class ItemRecordNameDef
{
    /// <summary>The skills that a hero has in their profession.</summary>
    public const string AssistSkillRec = "AssistSkillRec";

    /// <summary>The work that the player can give to an officer.</summary>
    public const string AssistEventRec = "EventRec";
    public const string HeroBondRec = "bond_rec";
    public const string HeroEquipRec = "equipment_rec";
    public const string TalentTreeRec = "TalentTreeRec";

    /// <summary>The talents that a hero has learned from books.</summary>
    public const string FreeTalentTreeRec = "TalentBookRec";

    /// <summary>The types of soldiers that a hero can lead.</summary>
    public const string HeroSoldierTypeRec = "soldier_type_rec";

    // ---------- not in use

    public const string HeroSkillRec = "skill_rec";
}

/// <summary>
/// The numbers of the lists in which clients receive a player's heroes, armies and items. Messages call such a list a
/// view.
/// </summary>
public static class DataViewNameDefine
{
    public const int VIEWPORT_HERO = 1;
    public const int VIEWPORT_ARMY = 2;
    public const int VIEWPORT_MATERIAL = 3;
}
