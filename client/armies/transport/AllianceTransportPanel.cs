namespace Ordovan.GameLogic.UI;

/// <summary>
/// The window in which the player loads an army with goods for a fort or a city. All kinds of goods share the army's
/// capacity.
/// </summary>
[Layout("AllianceTransportPanel")]
public sealed class AllianceTransportPanel : IPanel
{
    /// <summary>Raised when the player sends the army with the chosen goods.</summary>
    public const int CLICK_SURE = 1001;

    /// <summary>Raised when the player clicks the army's home, to see it on the map.</summary>
    public const int GoHome = 1002;

    [Child("Mask")]
    CButton mMask = null!;

    [Child("Close")]
    CButton mClose = null!;

    [Child("BtnSure")]
    CButton mBtnSure = null!;

    [Child("value")]
    CText mTextValue = null!;

    [Child("Res/{0}", From = 1, To = 7)]
    SceneObject[] mRows = null!;

    [Child("ArmyHeroItem/BaseHero")]
    SceneObject mHeroPlace = null!;

    [Child("ArmyHeroItem/CityName")]
    CText mCityName = null!;

    [Child("ArmyHeroItem/Location")]
    CButton mGoTo = null!;

    [Child("ArmyHeroItem/Location/txtPosition")]
    CText mPosition = null!;

    [Child("Frame/imgResTitleBg/txtEndPoint")]
    CText mTargetPos = null!;

    [Child("InfoArea/ArmyNum/ArmyNum")]
    CText ArmyNum = null!;

    [Child("InfoArea/ArmySpeed/ArmySpeed")]
    CText ArmySpeed = null!;

    [Child("InfoArea/PowerCost/PowerCost")]
    CText PowerCost = null!;

    /// <summary>The army's siege value, not a distance.</summary>
    [Child("InfoArea/Distance/Distance")]
    CText mArmyDis = null!;

    [Child("InfoArea/CostTime/CostTime")]
    CText mArmyCostTime = null!;

    [Child("InfoArea/ReachTime/ReachTime")]
    CText mArmyReachTime = null!;

    [Child("Tip")]
    CText mNothing = null!;

    TransportItem[] mObjItem = [];
    HeroItem? mArmyHeroItem;
    long lMaxRes;

    /// <summary>Whether the army can load at least one kind of goods for which the target has room.</summary>
    bool canLoad;

    public SceneObject SendButton => mBtnSure.Owner;

    public List<GoodsAmount> ChosenGoods =>
        [
            .. mObjItem
                .Where(static row => row.lChooseValue > 0)
                .Select(static row => new GoodsAmount { Kind = row.nType, Amount = row.lChooseValue }),
        ];

    public override void OnStart()
    {
        base.OnStart();
        mMask.Clicked.Add(Close);
        mClose.Clicked.Add(Close);
        mBtnSure.Clicked.Add(() =>
        {
            if (mBtnSure.LooksDisabled)
                API.CommonUI.ShowSystemText(API.Text.GetUIString(ResourceExchangeRules.NothingChosen));
            else
                Raise(CLICK_SURE);
        });
        mGoTo.Clicked.Add(() => Raise(GoHome));
        mObjItem = [.. mRows.Select((row, i) => new TransportItem(row, Goods.Kinds[i], ShowLoad))];
        ShowLoad();
    }

    public void ShowArmy(ArmyItem row, General? hero, string target)
    {
        mArmyHeroItem ??= API.CommonUI.PopHeroItem(mHeroPlace.Transform);
        if (hero is not null)
            mArmyHeroItem?.SetData(hero, showPhotoByGained: false);
        var army = row.army;
        mArmyHeroItem?.SetTextGeneralState(army.StateText);
        mArmyHeroItem?.SetTime(army.StateEnds - GameTime.GetServerTimestamp, army.IsAtHome);
        mPosition.text = army.HomePlace;
        mCityName.text = row.ArmyPos;
        mTargetPos.text = Wording.Place(target, row.TargetPos.x, row.TargetPos.y);
        ArmyNum.text = Wording.FullAmount(army.nSoldiers);
        ArmySpeed.text = Wording.Decimal(army.Speed);
        PowerCost.text = MarchKind.FormatCost(MarchKind.GetStaminaCost(row), army.Stamina);
        mArmyDis.text = Wording.FullAmount(row.Siege);
        mArmyCostTime.text = row.Way.TimeText;
        ShowArrival(row.Way.Seconds);
    }

    /// <summary>
    /// Shows when the army would arrive if it marched now. The time moves on while the window is open.
    /// </summary>
    /// <param name="timer">The travel time in seconds.</param>
    public void ShowArrival(long timer) => mArmyReachTime.text = Wording.Clock(GameTime.GetServerTimestamp + timer);

    /// <param name="limits">The available amount and the free room at the target, for each kind that the target
    /// accepts. Null until the server has sent it.</param>
    public void ShowResource(long capacity, IReadOnlyDictionary<int, (long Own, long Room)>? limits)
    {
        lMaxRes = capacity;
        canLoad = limits?.Values.Any(static limit => Math.Min(limit.Own, limit.Room) > 0) == true;
        foreach (var row in mObjItem)
        {
            row.Show(canLoad && limits!.ContainsKey(row.nType));
            var (available, space) = limits?.GetValueOrDefault(row.nType) ?? default;
            row.SetLimits(capacity, available, space);
        }
        mNothing.Owner.SetActive(limits is not null && !canLoad);
        if (limits is not null)
            mNothing.text = API.Text.GetUIString(GetReasonForEmptyList(limits));
        ShowLoad();
    }

    /// <summary>Returns the text key of the reason why the army can't load anything for the target.</summary>
    static string GetReasonForEmptyList(IReadOnlyDictionary<int, (long Own, long Room)> limits)
    {
        if (limits.Values.Any(static limit => limit.Own > 0))
            return "UITransport_Nothing";
        // Between the player's own cities only reserves can be moved.
        var acceptsOnlyReserves = limits.Keys.All(static kind => Recruits.ClassOfReserve(kind) is not null);
        return acceptsOnlyReserves ? "UITransport_NoReserves" : "UITransport_HasNothing";
    }

    void ShowLoad()
    {
        var load = mObjItem.Sum(static row => row.UsedCapacity);
        foreach (var row in mObjItem)
            row.SetForbidSilderValue(lMaxRes - load);
        mTextValue.text = API.Text.GetUIString("AllianceTransportPanel8", load, lMaxRes); // "Load: {0} of {1}"
        // If nothing can be sent at all, the window already says so, and the button is off.
        mBtnSure.LooksDisabled = load == 0;
        mBtnSure.Interactable = canLoad;
    }

    public override void OnDestroy()
    {
        API.CommonUI.PushHeroItem(mArmyHeroItem);
        mArmyHeroItem = null;
        base.OnDestroy();
    }
}
