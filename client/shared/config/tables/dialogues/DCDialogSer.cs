namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The steps of the dialogues with people and buildings. There is one file per city style.</summary>
public sealed class DCDialogSer : XmlSerializer<DCDialogInfo>, ITableFile
{
    public static string FileName => CityStyleFile(GetXMLName("CDialog"));

    Dictionary<int, DCDialogInfo>? byID;

    protected override DCDialogInfo Read(XMLNode row) => new(row);

    /// <summary>Returns a copy of the step with this id, so that the caller can change its texts.</summary>
    public DCDialogInfo? GetByID(int id) => mArrays.Find(ref byID, id, static row => row.ID)?.Clone();

    // ---------- not in use

    public DCDialogInfo? GetByBG(string bg) => mArrays.First(bg, static (row, key) => row.BG == key);

    public DCDialogInfo? GetByPanel(string panel) => mArrays.First(panel, static (row, key) => row.OpenPanel == key);

    /// <summary>
    /// Returns the step to which this list of buttons belongs. An equal list isn't enough, it must be the same object.
    /// </summary>
    public DCDialogInfo? GetByPanelBtnID(List<SI_ItemInfo> buttons) =>
        mArrays.First(buttons, static (row, key) => ReferenceEquals(row.PanelBtnID, key));
}

public sealed class DCDialogInfo(XMLNode row) : DInfoBase
{
    public int ID { get; set; } = Int(row, "@ID");
    public NodeType nodeType { get; set; } = (NodeType)Int(row, "@NodeType");
    public int ExecuteContinusly { get; set; } = Int(row, "@ExecuteContinusly");
    public int ShowReward { get; set; } = Int(row, "@ShowReward");
    public string BG { get; set; } = Text(row, "@BG");
    public Color BGColor { get; set; } = Tint(row, "@BGColor");
    public Color SubPanelBGColor { get; set; } = Tint(row, "@SubPanelBGColor");
    public SpecialContentType SpecialContent { get; set; } = (SpecialContentType)Int(row, "@SpecialContent");
    public List<string> Content { get; set; } = ParseStringList(Text(row, "@Content"), ';');
    public int ContentAli { get; set; } = Int(row, "@ContentAli", 3);
    public string NPCName { get; set; } = Text(row, "@NPCName");
    public string NPCImg { get; set; } = Text(row, "@NPCImg");
    public List<SI_ItemInfo> Options { get; set; } = ParseListII<SI_ItemInfo>(Text(row, "@Options"), ';');
    public string OpenPanel { get; set; } = Text(row, "@OpenPanel");
    public List<string> HidePanelList { get; set; } = ParseStringList(Text(row, "@HidePanel"), ',');
    public List<SI_ItemInfo> PanelBtnID { get; set; } = ParseListII<SI_ItemInfo>(Text(row, "@PanelBtnID"), ';');
    public int SelfDialog { get; set; } = Int(row, "@SelfDialog");
    public Vector2 NPCPos { get; set; } = Vec2(row, "@NPCPos");
    public Vector2 NPCPivot { get; set; } = Vec2(row, "@NPCPivot");
    public Vector3 NPCModelRotation { get; set; } = Vec3(row, "@NPCModelRotation");
    public List<SS_ItemInfo> OverrideParams { get; set; } = ParseListII<SS_ItemInfo>(Text(row, "@OverrideParams"), ',');
    public Dictionary<string, int> SpecialOptions { get; set; } =
        ToDictionary(ParseListII<SI_ItemInfo>(Text(row, "@SpecialOptions"), ';'));

    public enum SpecialContentType
    {
        None = 0,
        TradePrologue = 1,
        SpecialTaskContent = 10,
        TradeTreasure = -100,
    }

    public bool HasNextDialog => Options.Count > 0 || OpenPanel.Length > 0 && PanelBtnID.Count > 0;
    public bool HasMoreOptions => Options.Count > 1 || PanelBtnID.Count > 1;

    /// <summary>Returns a copy of this step. The copy has its own texts, but shares the other lists.</summary>
    public DCDialogInfo Clone()
    {
        var copy = (DCDialogInfo)MemberwiseClone();
        copy.Content = [.. Content];
        return copy;
    }

    static Dictionary<string, int> ToDictionary(List<SI_ItemInfo> pairs)
    {
        var named = new Dictionary<string, int>();
        foreach (var pair in pairs)
            named[pair.ItemName ?? ""] = pair.ItemVaule;
        return named;
    }
}

/// <summary>What a dialogue step does.</summary>
public enum NodeType
{
    ActiveSelectorNode = 0,
    RandomNode = 1,
    TradeSelectorNode = 101,
    AutoSelectorHaveTradeNode = 201,
    ActionQueryTaskNode = 400,
    ActionAcceptTaskNode = 401,
    ActionSubmitTaskNode = 402,
    ActionGoToTaskNode = 410,
    ActionTradeExchangeCond = 420,
}
