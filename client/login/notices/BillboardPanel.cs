/*
 * Displays the notices that BillboardPanelService hands over and reports clicks back to it. A
 * click in an ActivityCellItem raises ClickActivity, the panel forwards it, and the service
 * responds with SetCurrent for the right side and SetList for the cells. The panel stores no
 * selection: each cell reads Select from its own entry, so the flags must be set before SetList.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The window with all notices on the left, and the chosen one on the right.</summary>
[Layout("BillboardPanel")]
public sealed class BillboardPanel : IPanel
{
    [Child("LeftScroll")]
    LoopVerticalScrollRect loopVerticalScroll = null!;

    [Child("RightPart/ScrollView")]
    ScrollView mScroll = null!;

    [Child("RightPart/ScrollView/Viewport/Content")]
    ImageText Content = null!;

    [Child("RightPart/imgTitle/Title")]
    CText Name = null!;

    [Child("btnClose")]
    CButton CloseBtn = null!;

    [Child("RightPart")]
    SceneObject mNotice = null!;

    [Child("None")]
    SceneObject mNone = null!;

    public override void OnStart()
    {
        base.OnStart();
        loopVerticalScroll.SetCellClass<ActivityCellItem>();
        Forward(loopVerticalScroll, ActivityCellItem.ClickActivity);
        Content.onHrefClick.Add(static (address, _) => Host.OpenLink(address));
        CloseBtn.Clicked.Add(Close);
    }

    public void SetCurrent(Config.ActivityInfo info)
    {
        // Compared before Name.text is overwritten: a different title scrolls back to the top,
        // while a refresh of the same notice keeps the reading position.
        if (Name.text != info.Name)
            mScroll.NormalizedPosition = ScrollView.UpperLeft;
        Name.text = info.Name;
        Content.text = PlainText.WithOwnDirection(info.Text);
    }

    public void SetList(List<Config.ActivityInfo> entries)
    {
        // With 0 entries, the list and the right part are hidden and mNone is shown instead.
        var hasEntries = entries.Count > 0;
        loopVerticalScroll.Owner.SetActive(hasEntries);
        mNotice.SetActive(hasEntries);
        mNone.SetActive(!hasEntries);
        loopVerticalScroll.Fill(entries);
    }
}

/// <summary>A notice in the list.</summary>
[Layout("ActivityCellItem")]
public sealed class ActivityCellItem : ScrollCellBase
{
    /// <summary>Raised with the notice that was clicked.</summary>
    public const int ClickActivity = 10001;

    [Child("BtnActivity")]
    CButton mBtnActivity = null!;

    [Child("BtnActivity/imgSelected")]
    CImage mImgSelected = null!;

    [Child("BtnActivity/imgTextBg")]
    CImage mImgTextBg = null!;

    [Child("BtnActivity/Text")]
    CText mText = null!;

    [Child("BtnActivity/New")]
    SceneObject mNew = null!;

    public override void Init()
    {
        base.Init();
        // Added here and not in SetData, so that filling the cell again adds no second handler.
        mBtnActivity.Clicked.Add(OnClick);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not Config.ActivityInfo info)
            return;
        mImgSelected.Owner.SetActive(info.Select);
        mImgTextBg.ChangeSprite(info.Icon);
        mText.text = info.Name;
        // The mark needs both conditions: a new notice that was already read shows none.
        mNew.SetActive(info.IsNew && !info.IsRead);
    }

    void OnClick() => Raise(ClickActivity, m_data);
}
