namespace Ordovan.GameLogic.UI;

/// <summary>The newest chat message on the main screen. A click opens the chat.</summary>
public sealed class MainPanelChat(SceneObject go) : ISubUI(go)
{
    const string Ellipsis = "\u2026";
    const string ChannelColor = "#D9B36A";
    const string SenderColor = "#F6E3B0";

    [Child("Text")]
    CText mHint = null!;

    [Child("View/Content")]
    ImageText mContentTxt = null!;

    CButton? mButton;
    ImageAtlas? smallEmojiAtlas;

    public override void OnStart()
    {
        mButton = GetComponent<CButton>();
        mButton?.Clicked.Add(OnClick);
        smallEmojiAtlas = mContentTxt.imageAtlas;
        // Refresh in the next frame, because the message is stored only after this event.
        Subscriptions.ListenToAll(
            Subscriptions.OncePerFrame(Refresh),
            EventDefine.OnReceiveNormalChatMsg,
            EventDefine.OnEnterChatRoom
        );
        Subscriptions.Listen(API.Chat.FiltersChanged, Refresh);
        base.OnStart();
    }

    public override void Open(VarStore? store)
    {
        base.Open(store);
        Refresh();
    }

    public override void OnDestroy()
    {
        mButton?.Clicked.Remove(OnClick);
        base.OnDestroy();
    }

    void Refresh()
    {
        var message = ChatHistoryDataManager.GetLastChat();
        mHint.Owner.SetActive(message is null);
        mContentTxt.Owner.SetActive(message is not null);
        if (message is null)
            return;
        var atlas = message.AtlasFor(smallEmojiAtlas);
        if (mContentTxt.imageAtlas != atlas)
            mContentTxt.imageAtlas = atlas;
        var channel = ChatTypeCellData.GetName(message.Channel);
        var text = message.System ? message.Brief : AddSender(message);
        mContentTxt.text = $"<color={ChannelColor}>{channel}</color>  {text}";
        CutToFit();
    }

    static string AddSender(ChatData message) =>
        Wording.Labelled($"<color={SenderColor}>{message.Name}</color>", AddDirectionMark(message.Brief));

    /// <summary>
    /// Shortens a message that is too long for its place. It is cut after a whole letter and ends with dots.
    /// </summary>
    void CutToFit()
    {
        var freeWidth = ((CanvasRect)mContentTxt.Transform.Parent!).Size.X;
        if (freeWidth <= 0 || mContentTxt.PreferredWidth <= freeWidth)
            return;
        freeWidth -= mContentTxt.Measure(Ellipsis, default).X;
        // There is one box for each character of VisibleText, so both have the same positions.
        var boxes = mContentTxt.Boxes;
        for (var i = 0; i < boxes.Length; i++)
        {
            // Add up the widths instead of comparing positions, because a message can contain both writing directions.
            freeWidth -= boxes[i].Max.X - boxes[i].Min.X;
            if (freeWidth >= 0 || boxes[i].Max == boxes[i].Min)
                continue;
            mContentTxt.text = mContentTxt.VisibleText[..i].TrimEnd() + Ellipsis;
            return;
        }
    }

    /// <summary>
    /// Adds a direction mark to the text. Without it, punctuation at the end would jump to the other side if the text
    /// runs the other way than the channel's name.
    /// </summary>
    static string AddDirectionMark(string text)
    {
        const char leftToRightMark = '\u200E';
        const char rightToLeftMark = '\u200F';
        const char firstRightToLeft = '\u0590';
        const char lastRightToLeft = '\u08FF';
        for (var i = text.Length - 1; i >= 0; i--)
        {
            if (text[i] == '>')
                i = Math.Max(0, text.LastIndexOf('<', i));
            else if (char.IsLetter(text[i]))
            {
                var isRightToLeft = text[i] is >= firstRightToLeft and <= lastRightToLeft;
                return text + (isRightToLeft ? rightToLeftMark : leftToRightMark);
            }
        }
        return text;
    }

    void OnClick() => Raise(MainPanel.CLICK_CHAT);
}
