namespace Ordovan.GameLogic.UI;

/// <summary>Not in use. A page of servers as a toggle, of which only one is on at a time.</summary>
[Layout("ChooseServerPageCell")]
public sealed class ChooseServerLoopScrollBtnItem : ScrollCellBase
{
    /// <summary>Raised with the row's data when the player clicks it.</summary>
    public const int ChooseServerPanel_ServerItemBtn = 2001;

    [Child("Text")]
    CText mText = null!;

    [Child("Servers")]
    CToggle mServers = null!;

    ChooseServerPanel.ServerItem? mItem;

    public override void Init()
    {
        base.Init();
        mServers.onValueChanged.Add(_ => OnChanged());
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        mItem = value as ChooseServerPanel.ServerItem;
        if (mItem is null)
            return;
        mText.text = mItem.Text;
        mServers.SetToogleIndex(mItem.Page);
    }

    void OnChanged() => Raise(ChooseServerPanel_ServerItemBtn, mItem);
}

/// <summary>Not in use. A menu entry that expands into ranges of servers.</summary>
public sealed class ChooseServerMenuLoopScrollItem : ScrollCellBase
{
    public CImage? mCheckMark { get; set; }
    public CText? mRangeTitle { get; set; }
    public SceneObject? mRanges { get; set; }
    public SceneObject? mRange { get; set; }

    public override void Init() { }
}
