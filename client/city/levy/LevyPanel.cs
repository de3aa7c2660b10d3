namespace Ordovan.GameLogic.UI;

/// <summary>
/// The common part of both windows for levies: four resources to choose from, and the animation of the gain.
/// </summary>
public abstract class LevyPanel : FFBasePanel, IFollowsPurse
{
    /// <summary>
    /// Raised when the player raises a levy. Values: the resource, and the button, which is blocked until the answer.
    /// </summary>
    public const int OnCollect = 1002;

    [Child("FF/txtCountNum")]
    protected CText mCount = null!;

    [Child("FF/ResChoose/Ali/TabFood")]
    SceneObject mTabFood = null!;

    [Child("FF/ResChoose/Ali/TabWood")]
    SceneObject mTabWood = null!;

    [Child("FF/ResChoose/Ali/TabStone")]
    SceneObject mTabStone = null!;

    [Child("FF/ResChoose/Ali/TabMetal")]
    SceneObject mTabMetal = null!;

    [Child("FF/Item")]
    EffectWatcher mEffect = null!;

    [Child("FF/Item/imgIcon")]
    CRawImage rawImage = null!;

    [Child("FF/Item/NumText")]
    NumText numText = null!;

    ResTradeHelper.ForceResItem[] mShowArr = [];

    protected ResType mNowChooseType { get; private set; } = ResType.None;

    static VirtualCityObject? City => BuildingWindows.Data?.GetVirtualCityObject();

    /// <summary>
    /// Returns the preferred resource if the city produces it, otherwise the first one that it produces, or None.
    /// </summary>
    static ResType GetFirstShowType(ResType preferredKind) =>
        GetYield(preferredKind) > 0
            ? preferredKind
            : ResTradeHelper.Kinds.FirstOrDefault(kind => GetYield(kind) > 0, ResType.None);

    static int GetYield(ResType kind) => City?.CityBaseResRecord?.GetNumByType(kind) ?? 0;

    public override void OnStart()
    {
        base.OnStart();
        SceneObject[] tabs = [mTabFood, mTabWood, mTabStone, mTabMetal];
        mShowArr =
        [
            .. ResTradeHelper.Kinds.Zip(tabs, (kind, tab) =>
                new ResTradeHelper.ForceResItem(tab, kind, ClickChooseItem)
            ),
        ];
        mEffect.Owner.SetActive(false);
    }

    /// <summary>
    /// Shows the panel. Argument: the resource to select. If the city doesn't produce it, the first one that it does
    /// produce is selected.
    /// </summary>
    public override void OnShow(VarStore? varStore)
    {
        base.OnShow(varStore);
        SelectResource(GetFirstShowType(varStore?.GetCount() > 0 ? varStore.Get<ResType>() : ResType.None));
        Fresh();
    }

    void IFollowsPurse.Refresh() => Fresh();

    public void Fresh()
    {
        if (City is not { } city)
            return;
        // A city without any production may start to produce something while the window is open.
        if (mNowChooseType == ResType.None)
            SelectResource(GetFirstShowType(ResType.None));
        foreach (var tab in mShowArr)
        {
            var (yield, gain) = NextLevy.GetYieldAndGain(city, tab.mResType);
            tab.SetAndShowValue(yield, gain);
        }
        ShowBtnInfo(NextLevy.State);
    }

    /// <summary>Shows the buttons and texts that fit the next levy: free, paid, or none left today.</summary>
    protected abstract void ShowBtnInfo(LevyState state);

    /// <summary>Raises a levy of the selected resource, or says that the city produces none.</summary>
    protected void Collect(CButton button)
    {
        if (mNowChooseType == ResType.None)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(LevyRules.NothingToLevy));
        else
            Raise(OnCollect, mNowChooseType, button.Owner);
    }

    /// <summary>Lets the gain fly from the resource's tab to the player's stock on the main screen.</summary>
    public void PlayEffect(ResType kind, int amount)
    {
        API.UITools.SetRawImage(
            rawImage,
            ResourceDefine.ItemIcon,
            kind switch
            {
                ResType.RESOURCE_TYPE_CROP => "liangshi",
                ResType.RESOURCE_TYPE_WOOD => "mu",
                ResType.RESOURCE_TYPE_METAL => "tiekuang",
                _ => "shitou",
            }
        );
        new FlyingAmount(mEffect, numText).Play(
            amount,
            Array.Find(mShowArr, tab => tab.mResType == kind)?.Position,
            (int)kind,
            "UI_Produce"
        );
    }

    void ClickChooseItem(ResType kind)
    {
        if (GetYield(kind) > 0)
            SelectResource(kind);
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString(LevyRules.NothingToLevy));
    }

    void SelectResource(ResType kind)
    {
        mNowChooseType = kind;
        foreach (var tab in mShowArr)
            tab.SetSelectObjShow(tab.mResType == kind);
    }
}
