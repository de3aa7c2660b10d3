/*
 * Keeps the figures for resources, money and the era up to date, and starts and ends the clock
 * corner and the minimap. OnStart binds clicks and subscribes to changes, OnShow fills in the
 * current values and starts the corner's timers, and OnDestroy stops those timers and releases the
 * minimap. The first values and later changes share the same display methods, so both look alike.
 */
namespace Ordovan.GameLogic.UI;

/// <summary>The part with the player's resources, the era and, on the world map, the minimap.</summary>
[Layout("MainPanel", "RightTopPart")]
public sealed partial class RightTopMainPart : BaseMainPart
{
    /// <summary>
    /// Sets the length of both label arrays and the range that ShowOneResInfo accepts. The layout
    /// needs a numbered node, 0 to 3, for each.
    /// </summary>
    const int ResourceCount = 4;

    [Child("Resources/Damon/Add", Optional = true)]
    CButton? mBtnShop;

    /// <summary>
    /// The node is called Gold, but ShowCopper writes the copper here; the Damon node takes the
    /// silver.
    /// </summary>
    [Child("Resources/Gold/Text", Optional = true)]
    CText? mCopper;

    [Child("Resources/Damon/Text", Optional = true)]
    CText? mSilver;

    [Child("Resources/{0}/asset", From = 0, To = ResourceCount - 1)]
    CText[] mTextResourceList = null!;

    [Child("Resources/{0}/output", From = 0, To = ResourceCount - 1)]
    CText[] mTextResourceIncrement = null!;

    [Child("ResourcesBtn")]
    CButton mBtnResources = null!;

    [Child("RightTopCorner/WorldTrend/Text")]
    CText mTrendName = null!;

    [Child("RightTopCorner/WorldTrend/BtnWorldTrend")]
    CButton mBtnTrend = null!;

    public override void OnStart(Transform? node, Canvas? canvas)
    {
        base.OnStart(node, canvas);
        Click(mBtnShop, MainPanel.CLICK_SHOP);
        mBtnShop?.Owner.SetActive(Helper.shopHelper.HasStore);
        Click(mBtnResources, MainPanel.CLICK_ResInfo);
        Click(mBtnTrend, MainPanel.CLICK_Trend);
        mBtnTrend.Owner.SetActive(API.GameFunc.GetGameFuncSate(SWITCH_FUNCTION.SWITCH_FUNCTION_WORLD_TREND));
        Listen<ResourceInfo>(EventDefine.ResourceRecord_Change, SetResourceInfo);
        Listen<CapitalData>(EventDefine.CapitalRecord_Change, SetCapital);
        StartCorner();
        StartMap();
        Listen(EventDefine.OnWorldTrendChange, _ => ShowCurTrendName());
        // InitMiniMap applies the same rule at the start on the world map; this repeats it when
        // the state changes.
        Follow(RolePropertyManager.ISLAND_SURVIVE_STATE, ShowMapUnlessOnIsland);
    }

    public override void OnShow(bool isWorldScene)
    {
        base.OnShow(isWorldScene);
        InitResource();
        InitCapital();
        ShowCurTrendName();
        // Replaces timers of the same name, so showing the part again doesn't add a second set.
        StartShowTopRight();
    }

    public override void OnDestroy()
    {
        // The timers are found by name and their callbacks write to this part's labels, so they
        // must end with it.
        EndCorner();
        mMiniMapUI?.OnDestroy();
        // The map methods test for null, so later calls do nothing.
        mMiniMapUI = null;
        base.OnDestroy();
    }

    // ---------- resources and money

    void InitResource()
    {
        // Without the service the labels keep their text until a change event arrives.
        if (API.DataService.Running<ResourceInfoService>() is not { } stock)
            return;
        foreach (var resource in stock.ResourceList)
            SetResourceInfo(resource);
    }

    void InitCapital()
    {
        ShowCopper(CapitalService.OwnCopper);
        ShowSilver(CapitalService.OwnSilver);
    }

    public void SetResourceInfo(ResourceInfo? info)
    {
        // The rate is net of consumption: 500 gained and 620 used gives -120. Resource types count
        // from 1, labels from 0.
        if (info is not null)
            ShowOneResInfo(info.lNum, info.lMaxNum, info.nIncrement - info.mHourConsume, (int)info.sType - 1);
    }

    /// <summary>Shows the stock, the limit and the hourly change of a resource.</summary>
    /// <param name="arrayIndex">The number of the resource, starting at 0.</param>
    void ShowOneResInfo(long hasVal, long maxVal, int addVal, int arrayIndex)
    {
        // Kinds without a label are skipped, for example type 5, which becomes index 4.
        if (arrayIndex is < 0 or >= ResourceCount)
            return;
        var limit = Wording.Amount(maxVal);
        // Amounts above the limit are red, because such stores take in nothing from the harvest.
        RollingNumber.Show(mTextResourceList[arrayIndex], hasVal, value =>
        {
            // The colour follows the value being drawn, not the final stock. With a limit of 1000,
            // 1000 stays plain and 1001 is red.
            var amount = Wording.Amount(value);
            return value > maxVal ? $"<color=#ff0000ff>{amount}</color>/{limit}" : $"{amount}/{limit}";
        });
        // ResCost gets the amount without its sign; zero counts as a gain.
        mTextResourceIncrement[arrayIndex].text =
            addVal < 0 ? API.UITools.ResCost(-addVal) : API.UITools.ResInc(addVal);
    }

    /// <summary>Shows the player's silver or copper. Other kinds of money have no place here.</summary>
    public void SetCapital(CapitalData? data)
    {
        // Null data matches neither kind, so nothing changes.
        if (data?.CapitalType == CapitalType.CAPITAL_SILVER)
            ShowSilver(data.CapitalValue);
        else if (data?.CapitalType == CapitalType.CAPITAL_COPPRE)
            ShowCopper(data.CapitalValue);
    }

    void ShowCopper(long amount)
    {
        if (mCopper is not null)
            RollingNumber.Show(mCopper, amount, static value => Wording.Amount(value));
    }

    void ShowSilver(long amount)
    {
        if (mSilver is not null)
            RollingNumber.Show(mSilver, amount, static value => Wording.FullAmount(value));
    }

    // ---------- era

    void ShowCurTrendName() =>
        mTrendName.text = API.DataService.Running<WorldTrendDataService>() is { } era ? era.GetTrendName() : "";

    void ShowMapUnlessOnIsland() => ShowMap(!Island.IsInside && !Island.HasLeft);
}
