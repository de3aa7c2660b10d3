/*
 * Shows the history of one channel as a scrolling list. The window's service passes a channel name
 * and messages to Fill, which hands the list to the scroll rect, whose cell class is set in
 * OnStart. Each cell receives its message in SetData, where it selects an emoji atlas, writes the
 * text and adapts its height.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The messages of one channel, oldest first.</summary>
[Layout("HistoryChatPanel")]
public sealed class HistoryChatPanel : IPanel
{
    [Child("Window/Close")]
    CButton mClose = null!;

    [Child("Window/PingDao")]
    CText PingDao = null!;

    [Child("Window/None")]
    SceneObject mNone = null!;

    [Child("Window/LoopVerticalScrollRect")]
    LoopVerticalScrollRect mLoopVerticalScrollRect = null!;

    public override void OnStart()
    {
        base.OnStart();
        mClose.Clicked.Add(Close);
        mLoopVerticalScrollRect.SetCellClass<HistoryItemCell>();
    }

    public void Fill(string channel, List<ChatData> messages)
    {
        PingDao.text = channel;
        mNone.SetActive(messages.Count == 0);
        mLoopVerticalScrollRect.Fill(messages);
    }
}

/// <summary>A message in the history of a channel.</summary>
[Layout("HistoryItemCell")]
public sealed class HistoryItemCell : ScrollCellBase
{
    const string TimeColor = "#A9A08E";
    const string SenderColor = "#F6E3B0";

    [Child("CText")]
    ImageText ctext = null!;

    /// <summary>
    /// The text's atlas as Init found it. SetData may replace the one on the text, so it chooses
    /// from this and not from what an earlier message left there.
    /// </summary>
    ImageAtlas? smallEmojiAtlas;

    public override void Init()
    {
        base.Init();
        smallEmojiAtlas = ctext.imageAtlas;
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        // A value that isn't a ChatData gives a null atlas here and an empty text below.
        var atlas = (value as ChatData)?.AtlasFor(smallEmojiAtlas);
        if (ctext.imageAtlas != atlas)
            ctext.imageAtlas = atlas;
        ctext.text = GetContext(value as ChatData);
        // Must follow the new text, which determines the preferred height. The width stays
        // unchanged.
        ResetItemSize(((CanvasRect)Transform).Size with { Y = ctext.GetPreferredHeightByRectSize(ctext.Box.Size) });
    }

    /// <summary>Returns the time, the sender and the text of a message, with colours.</summary>
    public static string GetContext(ChatData? message)
    {
        if (message is null)
            return "";
        var time = $"<color={TimeColor}>{Wording.Date(message.SentAt)}</color>";
        var sender = $"<color={SenderColor}>{message.Name}</color>";
        return $"{time}  {sender}  {message.Brief}";
    }
}
