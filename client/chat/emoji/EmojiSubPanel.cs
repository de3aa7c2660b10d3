namespace Ordovan.GameLogic.UI;

/// <summary>One emoji of the two sheets that chats and letters share.</summary>
/// <param name="Flag">Whether it is typed into a text or is a line of its own.</param>
public sealed record EmojiCellData(string Emoji, int Flag, string AtlasName)
{
    public const int Small = 3, Big = 4;
    const int SmallCount = 90, BigCount = 35, BigOnFirstSheet = 21;

    public static readonly List<EmojiCellData> Smalls =
        [.. Enumerable.Range(1, SmallCount).Select(static number => new EmojiCellData($"bq{number:D2}", Small, "EmojiAtlas"))];
    public static readonly List<EmojiCellData> Bigs = [.. Enumerable.Range(1, BigCount).Select(static number =>
        new EmojiCellData($"BigEj{number}-1", Big, number <= BigOnFirstSheet ? "EmojiBigAtlas1" : "EmojiBigAtlas2"))];

    /// <summary>What a player writes who chose it.</summary>
    public string Written => Flag == Small
        ? API.UITools.BuildEmoji(Emoji)
        : $"BigEmojiHead_AtalsName:{AtlasName}{ChatText.Mark}{API.UITools.EmojiStr(Emoji.Replace("-1", "-"), 100, 1)}";
}

/// <summary>
/// Lets the player choose an emoji, in any window whose layout has an object of the style "emojis". It only tells which one: small ones
/// go into the text that is being written, big ones are sent.
/// </summary>
/// <param name="big">False where nothing but text can be written.</param>
public sealed class EmojiSubPanel(SceneObject go, bool big = true) : ISubUI(go)
{
    [Child("Frame/Tabs")] CustomToggleGroup mTabs = null!;
    [Child("Frame/EmojiScrollRect")] LoopVerticalScrollRect mEmojiSrollRect = null!;
    [Child("Frame/BigEmojiScrollRect")] LoopVerticalScrollRect mBigEmojiSrollRect = null!;
    [Child("ColseBg")] CButton mCloseBg = null!;

    public override void OnStart()
    {
        base.OnStart();
        mCloseBg.Clicked.Add(Close);
        mTabs.Register(Show);
        mTabs.Owner.SetActive(big);
        Fill<EmojiCell>(mEmojiSrollRect, EmojiCellData.Smalls);
        Fill<BigEmojiCell>(mBigEmojiSrollRect, EmojiCellData.Bigs);
        Active = false;
    }

    /// <summary>The small ones show first.</summary>
    public override void Open(VarStore? store)
    {
        base.Open(store);
        mTabs.SetIndex(0);
        Show(0);
    }

    void Fill<T>(LoopVerticalScrollRect list, List<EmojiCellData> emoji) where T : EmojiCell
    {
        list.SetCellClass<T>();
        list.SetObjectsToFill(emoji);
        list.AddEventListener(EmojiCell.ONCLICKEMOJI, e => DispatchEvent(e));
    }

    void Show(int tab)
    {
        var list = tab == 0 ? mEmojiSrollRect : mBigEmojiSrollRect;
        mEmojiSrollRect.Owner.SetActive(tab == 0);
        mBigEmojiSrollRect.Owner.SetActive(tab != 0);
        list.RefillCells();
    }
}

[Layout("BigEmojiCell")]
public sealed class BigEmojiCell : EmojiCell;

[Layout("EmojiCell")]
public class EmojiCell : ScrollCellBase
{
    /// <summary>Carries the <see cref="EmojiCellData"/>.</summary>
    public const int ONCLICKEMOJI = 10001;

    [Child("CImage")] CImage mEmojiSprite = null!;
    [Child("CImage")] CButton mEmojiBtn = null!;

    public override void Init()
    {
        base.Init();
        mEmojiBtn.Clicked.Add(() => DispatchEvent(new BubbleEvent(ONCLICKEMOJI, VarStores.Of(m_data))));
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is EmojiCellData emoji) mEmojiSprite.ChangeAtlasSprite(emoji.AtlasName, emoji.Emoji);
    }
}
