namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The expeditions of explorers, by skill level: how far they search, or how many secrets they find.</summary>
public sealed partial class Dskill_marchSer : XmlSerializer<Dskill_marchInfo>, ITableFile
{
    public static string FileName => GetXMLName("skill_march");

    protected override Dskill_marchInfo Read(XMLNode row) => new(row);

    /// <summary>
    /// Returns how far explorers search, in tiles, or how many secrets they find, at a level of their skill.
    /// </summary>
    public int GetRangeBySkillidAndSkillLv(int skillid, int skillLv) =>
        skillLv < 1
            ? 0
            : mArrays
                .First((skillid, skillLv), static (row, key) =>
                    row.Skillid == key.skillid && row.Range.Count >= key.skillLv
                )
                ?.Range[skillLv - 1]
                ?? 0;
}

/// <summary>The expeditions with one skill of explorers.</summary>
public sealed class Dskill_marchInfo(XMLNode row) : DInfoBase
{
    /// <summary>The skill's id in the table AJSkill.</summary>
    public int Skillid { get; } = Int(row, "@Skillid");

    /// <summary>For each skill level, the distance of the search in tiles, or how many secrets are found.</summary>
    public List<int> Range { get; } = ParseInt32List(Text(row, "@Range"), ',');

    // ---------- not in use

    /// <summary>The stamina that an expedition costs. The game uses the costs in GameConfig instead.</summary>
    public int Stamina { get; } = Int(row, "@Stamina");

    /// <summary>The drop group of each secret that is found.</summary>
    public int Article { get; } = Int(row, "@Article");

    public string Desc { get; } = Text(row, "@Desc");
}
