namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>
/// The skills of officers, merchants and explorers. The first row of the file is not a skill but contains rules for all
/// of them.
/// </summary>
public sealed class DAJSkillSer : XmlSerializer<DAJSkillInfo>, ITableFile
{
    public static string FileName => "AJSkill";

    DAJSkillConfInfo? config;

    protected override DAJSkillInfo Read(XMLNode row) => new(row);

    public override void OnLogicExportXml(int iMaxRows, int iRow, XMLNode table)
    {
        if (iRow == 0)
            config = new(table);
        else
            // The skills are counted without the first row.
            base.OnLogicExportXml(iMaxRows - 1, iRow - 1, table);
    }

    public DAJSkillInfo? Get(string id, int job) =>
        mArrays.First((id, job), static (row, key) => row.ID == key.id && (int)row.AssistJob == key.job);

    /// <summary>Returns the highest level that skills of this profession can reach.</summary>
    public int GetMaxLevel(int jobType) => config?.MaxLevel((HeroAssistDef.AssistJobType)jobType) ?? 1;

    // ---------- not in use

    public DAJSkillInfo[]? GetData() => mArrays;
}

/// <summary>A skill of officers, merchants or explorers.</summary>
public sealed class DAJSkillInfo(XMLNode row) : DInfoBase
{
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The profession that the skill belongs to.</summary>
    public HeroAssistDef.AssistJobType AssistJob { get; } = (HeroAssistDef.AssistJobType)Int(row, "@AssistJob");

    /// <summary>The text key of the skill's name.</summary>
    public string Name { get; } = Text(row, "@SkillName");
    public string Desc { get; } = Text(row, "@SkillDesc");
    public string Icon { get; } = Text(row, "@Icon");

    /// <summary>The posts where the skill counts twice, each with the skill's importance there.</summary>
    public List<II_ItemInfo> SuitableOfficer { get; } = ParseListII<II_ItemInfo>(Text(row, "@SuitableOfficer"), ';');
}

/// <summary>The rules for the skills of all professions.</summary>
public sealed class DAJSkillConfInfo(XMLNode row) : DInfoBase
{
    readonly List<int> levels = Text(row, "@ID") == "Base" ? ParseInt32List(Text(row, "@MaxLevel"), ',') : [];

    /// <summary>
    /// Returns the highest level of a profession's skills. These levels are in the order of the professions.
    /// </summary>
    public int MaxLevel(HeroAssistDef.AssistJobType jobType) => levels.ElementAtOrDefault((int)jobType - 1);

    // ---------- not in use

    /// <summary>How many skills a hero gets when they learn a profession.</summary>
    public int MaxSkillCount { get; } = Int(row, "@MaxSkillCount");
}
