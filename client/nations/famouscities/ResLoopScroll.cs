namespace Ordovan.GameLogic.UI;

/// <summary>The row of a condition for the upgrade of a famous city or a wonder.</summary>
[Layout("ResLoopScroll")]
public sealed class ResLoopScroll : ScrollCellBase
{
    [Child("ResIcon")]
    CImage mResIcon = null!;

    [Child("BuildIcon")]
    CImage mBuildIcon = null!;

    [Child("Text")]
    CText mText = null!;

    [Child("State")]
    CStateImage mState = null!;

    public override void Init()
    {
        base.Init();
        mButton.Clicked.Add(OnClickItem);
    }

    public override void SetData(object? value)
    {
        base.SetData(value);
        if (value is not ResLoopScrollItemData data)
            return;
        mResIcon.Owner.SetActive(!data.IsBuild);
        mBuildIcon.Owner.SetActive(data.IsBuild);
        if (!data.IsBuild)
            mResIcon.ChangeSprite(data.strIconName);
        mText.text = data.mCondition;
        mState.ShowCondition(data.State == UPGRADEITEM_STATE.SATISFY);
        mButton.Owner.SetActive(false);
        if (data.State == UPGRADEITEM_STATE.GET_MORE)
            mButtonText.text = API.Text.GetUIString("UIGetMore");
    }

    public override void Destroy()
    {
        mButton.Clicked.Remove(OnClickItem);
        base.Destroy();
    }

    // ---------- not in use: the button to get more of a resource, which stays hidden

    public const int UpgradeItemClick = 1001;

    [Child("CButton")]
    CButton mButton = null!;

    [Child("CButton/Text")]
    CText mButtonText = null!;

    void OnClickItem()
    {
        Selected = true;
        Raise(UpgradeItemClick, m_data);
    }
}
