namespace Ordovan.GameLogic.UI;

public enum UPGRADEITEM_STATE
{
    NONE,
    SATISFY,
    SPEED_UP,
    GET_MORE,
    PRE_BUILD,
}

/// <summary>
/// A condition of an upgrade: resources, alliance orders, a level of the alliance, or an era that must have begun.
/// </summary>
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

    /// <summary>Sets the resource that is needed, and how much of it the player has.</summary>
    public ResLoopScrollItemData SetResCellData(int mResType, long mNum, long mHasCount)
    {
        var isEnough = mHasCount >= mNum;
        strIconName = API.Text.GetUIString("UIResTypeIcon" + mResType);
        strName = API.Text.GetUIString("UIResType" + mResType);
        IsBuild = false;
        State = isEnough ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.GET_MORE;
        mCondition = Wording.Cost(mHasCount, mNum);
        if (!isEnough)
            mCondition += API.Text.GetUIString("UIResNotEnough");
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

    /// <summary>Sets the era that must have begun.</summary>
    public ResLoopScrollItemData SetEraLimt(int limtEra)
    {
        IsBuild = true;
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return this;
        // Add the word "era", because names such as "war" could be mistaken for another condition.
        var name = API.Text.GetUIString("AllianceNation300", eras.GetTrendName(limtEra));
        var hasBegun = (int)eras.CurAgeId >= limtEra;
        State = hasBegun ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.GET_MORE;
        mCondition = hasBegun ? name : API.Text.GetUIString("StaticsFontColorRed", name);
        return this;
    }
}

/// <summary>The row of a condition. Missing resources have a button that shows how to get more.</summary>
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
