namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The lines that heroes say during the battles of the tutorials.</summary>
public sealed class DGuideBattleDialogSer : XmlSerializer<DGuideBattleDialogInfo>, ITableFile
{
    public static string FileName => GetXMLName("GuideBattleDialog");

    Dictionary<(string ID, int Style), DGuideBattleDialogInfo>? byIDStyle;

    protected override DGuideBattleDialogInfo Read(XMLNode row) => new(row);

    public DGuideBattleDialogInfo? GetData(string id, int style) =>
        mArrays.Find(ref byIDStyle, (id, style), static row => (row.ID, row.Style));

    // ---------- not in use

    public DGuideBattleDialogInfo? GetByStyle(int style) => mArrays.First(style, static (row, key) => row.Style == key);

    public DGuideBattleDialogInfo? GetByHeroDialog(List<SS_ItemInfo> list) =>
        mArrays.First(list, static (row, own) => ReferenceEquals(row.HeroDialog, own));
}

/// <summary>The lines of the heroes in one battle of the tutorials.</summary>
public sealed class DGuideBattleDialogInfo(XMLNode row) : DInfoBase
{
    /// <summary>The name of the battle.</summary>
    public string ID { get; } = Text(row, "@ID");

    /// <summary>The style of the player's city for which the lines are.</summary>
    public int Style { get; } = Int(row, "@Style");

    /// <summary>The heroes who speak, each with the text key of their line.</summary>
    public List<SS_ItemInfo> HeroDialog { get; } = ParseListII<SS_ItemInfo>(Text(row, "@HeroDialog"), ';');

    /// <summary>How many seconds players see each line.</summary>
    public float ShowSeconds { get; } = Int(row, "@ShowSeconds");

    /// <summary>Returns the hero's line, or an empty text if the hero says nothing.</summary>
    public string GetDialogByHero(string heroName) =>
        HeroDialog.Find(line => line.ItemName == heroName)?.ItemVaule ?? "";
}
