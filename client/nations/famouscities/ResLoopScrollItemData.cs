namespace Ordovan.GameLogic.UI;

/// <summary>
/// A condition for the upgrade of a famous city or a wonder: resources, or an era that must have begun. Other buildings
/// on the map have <see cref="BuildingWorkPanel.ResLoopScrollItemData"/>.
/// </summary>
public sealed record ResLoopScrollItemData : IRowAbout
{
    object IRowAbout.About => (strIconName, IsBuild);

    public UPGRADEITEM_STATE State { get; private set; }

    /// <summary>The name of the icon's sprite or picture.</summary>
    public string strIconName { get; private set; } = "";
    public string strName { get; private set; } = "";

    /// <summary>The text of the condition, such as the needed amount and how much there is.</summary>
    public string mCondition { get; private set; } = "";

    /// <summary>Whether the condition is an era, which has an icon of its own.</summary>
    public bool IsBuild { get; private set; }

    /// <summary>Sets the resource that is needed, and how much of it the building has.</summary>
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

    /// <summary>Sets the era that must have begun.</summary>
    public ResLoopScrollItemData SetEraLimt(int limtEra)
    {
        IsBuild = true;
        if (API.DataService.Running<WorldTrendDataService>() is not { } eras)
            return this;
        // Add the word "era", because names such as "war" could be mistaken for another condition.
        var name = API.Text.GetUIString("AllianceNation300", eras.GetTrendName(limtEra)); // "Era: {0}"
        var hasBegun = (int)eras.CurAgeId >= limtEra;
        State = hasBegun ? UPGRADEITEM_STATE.SATISFY : UPGRADEITEM_STATE.GET_MORE;
        mCondition = hasBegun ? name : API.Text.GetUIString("StaticsFontColorRed", name);
        return this;
    }
}
