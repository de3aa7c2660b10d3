namespace Ordovan.GameLogic.UI;

public enum UPGRADEITEM_STATE
{
    NONE,
    SATISFY,
    SPEED_UP,
    GET_MORE,
    PRE_BUILD,
}

/// <summary>A condition of an upgrade: a resource in the stores, or an era that must have begun.</summary>
public sealed record ResLoopScrollItemData : IRowAbout
{
    object IRowAbout.About => (strIconName, IsBuild, IsOrders);

    public UPGRADEITEM_STATE State { get; private set; }
    public string strIconName { get; private set; } = "";
    public string strName { get; private set; } = "";
    public string mCondition { get; private set; } = "";

    /// <summary>Whether the condition is an era or an alliance level. These have an icon of their own.</summary>
    public bool IsBuild { get; private set; }
    public bool IsOrders { get; private set; }
    public bool LacksGoods => State == UPGRADEITEM_STATE.GET_MORE && !IsBuild && !IsOrders;

    public ResLoopScrollItemData SetResCellData(int mResType, long mNum, long mHasCount)
    {
        (strIconName, strName, IsBuild) = (
            API.Text.GetUIString("UIResTypeIcon" + mResType),
            API.Text.GetUIString("UIResType" + mResType),
            false
        );
        (State, mCondition) = (
            mHasCount >= mNum ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.GET_MORE,
            Wording.Cost(mHasCount, mNum) + (mHasCount >= mNum ? "" : API.Text.GetUIString("UIResNotEnough"))
        );
        return this;
    }

    /// <summary>Sets the number of alliance orders that are needed.</summary>
    public ResLoopScrollItemData SetOrders(int needed, int held)
    {
        IsOrders = true;
        State = held >= needed ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.GET_MORE;
        mCondition = $"{API.Text.GetUIString("UIAlliance_Orders")} {Wording.Cost(held, needed)}";
        return this;
    }

    /// <summary>Sets the level that the alliance has yet to reach.</summary>
    public ResLoopScrollItemData SetAllianceLevel(int needed)
    {
        IsBuild = true;
        State = UPGRADEITEM_STATE.GET_MORE;
        mCondition = API.Text.GetUIString("StaticsFontColorRed", API.Text.GetUIString("UI_AllianceLvUnlock", needed));
        return this;
    }

    public ResLoopScrollItemData SetEraLimt(int limtEra)
    {
        IsBuild = true;
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return this;
        // Add the word "era", because names such as "war" could be mistaken for another condition.
        var name = API.Text.GetUIString("AllianceNation300", eras.GetTrendName(limtEra));
        (State, mCondition) =
            (int)eras.CurAgeId >= limtEra
                ? (UPGRADEITEM_STATE.SATISFY, name)
                : (UPGRADEITEM_STATE.GET_MORE, API.Text.GetUIString("StaticsFontColorRed", name));
        return this;
    }
}

[Layout("ResLoopScroll")]
public sealed class ResLoopScroll : ScrollCellBase
{
    public const int UpgradeItemClick = 1001;

    [Child("ResIcon")]
    CImage mResIcon = null!;

    [Child("BuildIcon")]
    CImage mBuildIcon = null!;

    [Child("OrderIcon")]
    CRawImage mOrderIcon = null!;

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
        var isResource = !data.IsBuild && !data.IsOrders;
        mResIcon.Owner.SetActive(isResource);
        mBuildIcon.Owner.SetActive(data.IsBuild);
        mOrderIcon.Owner.SetActive(data.IsOrders);
        if (isResource)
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
