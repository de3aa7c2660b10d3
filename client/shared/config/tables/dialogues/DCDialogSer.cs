namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>The steps of the dialogues with people and buildings. There is one file per city style.</summary>
public sealed partial class DCDialogSer : XmlSerializer<DCDialogInfo>, ITableFile
{
    public static string FileName => CityStyleFile(GetXMLName("CDialog"));

    Dictionary<int, DCDialogInfo>? byID;

    protected override DCDialogInfo Read(XMLNode row) => new(row);

    /// <summary>Returns a copy of the step with this id, so that the caller can change its texts.</summary>
    public DCDialogInfo? GetByID(int id) => mArrays.Find(ref byID, id, static row => row.ID)?.Clone();
}

/// <summary>A step of a dialogue.</summary>
public sealed class DCDialogInfo(XMLNode row) : DInfoBase
{
    public int ID { get; set; } = Int(row, "@ID");

    /// <summary>The function of this step of the dialogue, for example to let the player choose.</summary>
    public NodeType nodeType { get; set; } = (NodeType)Int(row, "@NodeType");

    /// <summary>1 if players don't see the step. The code carries it out and decides what follows.</summary>
    public int ExecuteContinusly { get; set; } = Int(row, "@ExecuteContinusly");

    public bool IsHidden => ExecuteContinusly == TableFlag.Yes;

    /// <summary>1 to show the reward that the dialogue gives.</summary>
    public int ShowReward { get; set; } = Int(row, "@ShowReward");

    public bool ShowsReward => ShowReward == TableFlag.Yes;

    /// <summary>The name of the picture behind the dialogue; empty for none.</summary>
    public string BG { get; set; } = Text(row, "@BG");

    /// <summary>The tint of the background picture. Always white, because the table has no such column.</summary>
    public Color BGColor { get; set; } = Tint(row, "@BGColor");

    /// <summary>
    /// The background colour of the window that the step opens. Always white, because the table has no such column.
    /// </summary>
    public Color SubPanelBGColor { get; set; } = Tint(row, "@SubPanelBGColor");

    /// <summary>
    /// Which text the code shows instead of the one in the table, for example the description of a task.
    /// </summary>
    public SpecialContentType SpecialContent { get; set; } = (SpecialContentType)Int(row, "@SpecialContent");

    /// <summary>The text keys of what the speaker says, one per line.</summary>
    public List<string> Content { get; set; } = ParseStringList(Text(row, "@Content"), ';');

    /// <summary>The alignment of the text. It is always 3 (left), because the table has no such column.</summary>
    public int ContentAli { get; set; } = Int(row, "@ContentAli", fallback: 3);

    /// <summary>The text key of the speaker's name.</summary>
    public string NPCName { get; set; } = Text(row, "@NPCName");

    /// <summary>The picture of the speaker. A name without a folder is in the folder of background pictures.</summary>
    public string NPCImg { get; set; } = Text(row, "@NPCImg");

    /// <summary>
    /// The steps that can follow, each with the text key of the player's answer; 0 ends the dialogue. A single one
    /// follows after a click, without an answer.
    /// </summary>
    public List<SI_ItemInfo> Options { get; set; } = ParseListII<SI_ItemInfo>(Text(row, "@Options"), ';');

    /// <summary>The window that the step opens; empty for none.</summary>
    public string OpenPanel { get; set; } = Text(row, "@OpenPanel");

    /// <summary>
    /// The windows that are hidden during the step. Always empty, because the table has no such column.
    /// </summary>
    public List<string> HidePanelList { get; set; } = ParseStringList(Text(row, "@HidePanel"), ',');

    /// <summary>
    /// The buttons of the opened window that count as answers, each with the next step. Always empty, because the table
    /// has no such column.
    /// </summary>
    public List<SI_ItemInfo> PanelBtnID { get; set; } = ParseListII<SI_ItemInfo>(Text(row, "@PanelBtnID"), ';');

    /// <summary>
    /// 1 if the player speaks, 0 if the other person does. Always 0, because the table has no such column.
    /// </summary>
    public int SelfDialog { get; set; } = Int(row, "@SelfDialog");

    public bool IsPlayerSpeaking => SelfDialog == TableFlag.Yes;

    /// <summary>
    /// The position of the speaker: x from 0 (left) to 1 (right); y raises them by up to half their height.
    /// </summary>
    public Vector2 NPCPivot { get; set; } = Vec2(row, "@NPCPivot");

    /// <summary>The rotation of the speaker's picture. Always zero, because the table has no such column.</summary>
    public Vector3 NPCModelRotation { get; set; } = Vec3(row, "@NPCModelRotation");

    /// <summary>
    /// Arguments for the opened window, which replace those of the dialogue. Always empty, because the table has no
    /// such column.
    /// </summary>
    public List<SS_ItemInfo> OverrideParams { get; set; } = ParseListII<SS_ItemInfo>(Text(row, "@OverrideParams"), ',');

    /// <summary>The next step for each result of a step that the code decides.</summary>
    public Dictionary<string, int> SpecialOptions { get; set; } =
        ToDictionary(ParseListII<SI_ItemInfo>(Text(row, "@SpecialOptions"), ';'));

    /// <summary>The texts that the code can show instead of the one in the table.</summary>
    public enum SpecialContentType
    {
        None = 0,

        /// <summary>The welcome to a trade house.</summary>
        TradePrologue = 1,

        /// <summary>The description of the task that the trade house has for the player.</summary>
        SpecialTaskContent = 10,

        /// <summary>Not in use.</summary>
        TradeTreasure = -100,
    }

    /// <summary>Whether the step has any options. An option can also end the dialogue.</summary>
    public bool HasNextDialog => Options.Count > 0 || OpenPanel.Length > 0 && PanelBtnID.Count > 0;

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

    // ---------- not in use

    /// <summary>Whether the player has several answers.</summary>
    public bool HasMoreOptions => Options.Count > 1 || PanelBtnID.Count > 1;

    // ---------- not in use: the table has no such columns

    public Vector2 NPCPos { get; set; } = Vec2(row, "@NPCPos");
}

/// <summary>
/// The functions that a dialogue step can have. Each from 101 on has a class of its own in client/dialogues, which
/// explains it.
/// </summary>
public enum NodeType
{
    /// <summary>Somebody speaks, and the player chooses an answer or continues with a click.</summary>
    ActiveSelectorNode = 0,

    /// <summary>Not in use: the conversation goes on with one of several steps, chosen at random.</summary>
    RandomNode = 1,
    TradeSelectorNode = 101,
    AutoSelectorHaveTradeNode = 201,
    ActionQueryTaskNode = 400,
    ActionAcceptTaskNode = 401,
    ActionSubmitTaskNode = 402,
    ActionGoToTaskNode = 410,
    ActionTradeExchangeCond = 420,
}
