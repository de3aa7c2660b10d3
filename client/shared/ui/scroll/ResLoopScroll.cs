namespace Ordovan.GameLogic.UI;

/// <summary>The row of a condition for the upgrade of a famous city or a wonder.</summary>
[Layout("ResLoopScroll")]
public sealed class ResLoopScroll : ScrollCellBase
{
    /// <summary>
    /// Not in use, because the button for it is always hidden: raised when the player wants to get more of a resource.
    /// </summary>
    public const int UpgradeItemClick = 1001;

    [Child("ResIcon")]
    CImage mResIcon = null!;

    [Child("BuildIcon")]
    CImage mBuildIcon = null!;

    [Child("Text")]
    CText mText = null!;

    [Child("State")]
    CStateImage mState = null!;

    [Child("CButton")]
    CButton mButton = null!;

    [Child("CButton/Text")]
    CText mButtonText = null!;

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
        mState.SetState(data.State == UPGRADEITEM_STATE.SATISFY ? 1 : 0);
        mButton.Owner.SetActive(false);
        if (data.State == UPGRADEITEM_STATE.GET_MORE)
            mButtonText.text = API.Text.GetUIString("UIGetMore");
    }

    public override void Destroy()
    {
        mButton.Clicked.Remove(OnClickItem);
        base.Destroy();
    }

    void OnClickItem()
    {
        Selected = true;
        Raise(UpgradeItemClick, m_data);
    }
}
