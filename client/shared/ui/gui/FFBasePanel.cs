namespace Ordovan.GameLogic.UI;

/// <summary>
/// Base of the windows in the standard frame with a title, which is the object "FF" in their layouts. If a conversation
/// has opened such a window, the window can add something to its text.
/// </summary>
public abstract class FFBasePanel : IPanel
{
    CanvasRect? mFFRectTrans;

    /// <inheritdoc cref="IPanel()"/>
    protected FFBasePanel() { }

    /// <summary>The text that an open conversation shows in addition to its own; null for none.</summary>
    public virtual string? mAdditionalDialogContent { get; protected set; }

    /// <summary>The standard frame, or null if the layout has none.</summary>
    public CanvasRect? FFRectTrans
    {
        get => mFFRectTrans ??= GetChild("FF")?.Transform as CanvasRect;
        protected set => mFFRectTrans = value;
    }

    public override void OnStart()
    {
        base.OnStart();
        mFFRectTrans = GetChild("FF")?.Transform as CanvasRect;
    }

    public void SetTitle(string titleContent)
    {
        if (GetChild<CText>("FF/Title/Text") is { } title)
            title.text = titleContent;
    }

    public void SetBgColor(Color color)
    {
        if (GetChild<CImage>("FF/ImageBg") is { } image)
            image.Color = color;
    }

    /// <summary>Adds a line to the text that the panel provides for an open conversation.</summary>
    /// <param name="cleanPrevContent">Whether the line replaces the previous text.</param>
    protected void InsertDialogContent(string? content, bool cleanPrevContent)
    {
        if (cleanPrevContent || string.IsNullOrEmpty(mAdditionalDialogContent))
            mAdditionalDialogContent = content;
        else if (!string.IsNullOrEmpty(content))
            mAdditionalDialogContent += "\n" + content;
        OnRefreshAdditionalDialogContent();
    }

    /// <summary>Sends the panel's text to an open conversation, and returns it.</summary>
    public virtual string? OnRefreshAdditionalDialogContent()
    {
        var text = VarStore.CreateVarStore();
        text.AddString(mAdditionalDialogContent);
        API.Event.Send(EventDefine.Dialogue_Text, text);
        return mAdditionalDialogContent;
    }

    // ---------- not in use

    protected CText? mTitleTxt;

    public const float MIN_MATCH_WIDTH_RATIO = 1;

    /// <inheritdoc cref="IPanel(string, bool)"/>
    protected FFBasePanel(string strPrefabId, bool fadeOut)
        : base(strPrefabId, fadeOut) { }
}
