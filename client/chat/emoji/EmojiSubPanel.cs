namespace Ordovan.GameLogic.UI;

/// <summary>One of the emojis that players can use in chats and mails.</summary>
/// <param name="Flag"><see cref="Small"/> for an emoji inside a text, <see cref="Big"/> for one that is a message of
/// its own.</param>
public sealed record EmojiCellData(string Emoji, int Flag, string AtlasName)
{
    /// <summary>An emoji inside a text.</summary>
    public const int Small = 3;

    /// <summary>An emoji that is a message of its own.</summary>
    public const int Big = 4;

    const int SmallCount = 90;
    const int BigCount = 35;
    const int BigOnFirstSheet = 21;

    public static readonly List<EmojiCellData> Smalls =
    [
        .. Enumerable
            .Range(1, SmallCount)
            .Select(static number => new EmojiCellData(ChatText.NameEmoji(number), Small, "EmojiAtlas")),
    ];
    public static readonly List<EmojiCellData> Bigs =
    [
        .. Enumerable
            .Range(1, BigCount)
            .Select(static number => new EmojiCellData(
                $"BigEj{number}-1",
                Big,
                number <= BigOnFirstSheet ? "EmojiBigAtlas1" : "EmojiBigAtlas2"
            )),
    ];

    /// <summary>
    /// The code that stands for this emoji in a message. For a big one, it leaves out the picture's number, because an
    /// animated emoji has several pictures.
    /// </summary>
    public string Code =>
        Flag == Small ? API.UITools.BuildEmoji(Emoji) : ChatText.WriteBigEmoji(AtlasName, Emoji.TrimEnd('1'));
}

/// <summary>
/// The list of emojis, in any window whose layout has an object of the style "emojis". The window itself handles the
/// choice: it adds small ones to the text that is being written, and sends big ones immediately.
/// </summary>
/// <param name="hasBigEmojis">Whether to offer big emojis, too. False where the player can only write text.</param>
public sealed class EmojiSubPanel(SceneObject go, bool hasBigEmojis = true) : ISubUI(go)
{
    const int SmallEmojiTab = 0;

    [Child("Frame/Tabs")]
    CustomToggleGroup mTabs = null!;

    [Child("Frame/EmojiScrollRect")]
    LoopVerticalScrollRect mEmojiSrollRect = null!;

    [Child("Frame/BigEmojiScrollRect")]
    LoopVerticalScrollRect mBigEmojiSrollRect = null!;

    [Child("ColseBg")]
    CButton mCloseBg = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBg.Clicked.Add(Close);
        mTabs.Register(ShowTab);
        mTabs.Owner.SetActive(hasBigEmojis);
        FillList<EmojiCell>(mEmojiSrollRect, EmojiCellData.Smalls);
        FillList<BigEmojiCell>(mBigEmojiSrollRect, EmojiCellData.Bigs);
        Active = false;
    }

    /// <summary>Opens the panel with the small emojis.</summary>
    public override void Open(VarStore? store)
    {
        base.Open(store);
        mTabs.SetIndex(SmallEmojiTab);
        ShowTab(SmallEmojiTab);
    }

    void FillList<T>(LoopVerticalScrollRect list, List<EmojiCellData> emoji)
        where T : EmojiCell
    {
        list.SetCellClass<T>();
        list.SetObjectsToFill(emoji);
        Forward(list, EmojiCell.ONCLICKEMOJI);
    }

    void ShowTab(int tab)
    {
        var showsSmall = tab == SmallEmojiTab;
        mEmojiSrollRect.Owner.SetActive(showsSmall);
        mBigEmojiSrollRect.Owner.SetActive(!showsSmall);
        (showsSmall ? mEmojiSrollRect : mBigEmojiSrollRect).RefillCells();
    }
}

/// <summary>A big emoji, which is sent as a message of its own.</summary>
[Layout("BigEmojiCell")]
public sealed class BigEmojiCell : EmojiCell;

/// <summary>A small emoji, which is added to the text.</summary>
[Layout("EmojiCell")]
public class EmojiCell : ScrollCellBase
{
    /// <summary>The event for a click on an emoji. It carries the <see cref="EmojiCellData"/>.</summary>
    public const int ONCLICKEMOJI = 10001;

    [Child("CImage")]
    CImage mEmojiSprite = null!;

    [Child("CImage")]
    CButton mEmojiBtn = null!;

    public override void Init()
    {
        base.Init();
        mEmojiBtn.Clicked.Add(() => Raise(ONCLICKEMOJI, m_data));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is EmojiCellData emoji)
            mEmojiSprite.ChangeAtlasSprite(emoji.AtlasName, emoji.Emoji);
    }
}
