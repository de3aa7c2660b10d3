namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The player's next levy. A levy immediately brings what a city produces of one resource in several hours. Some per
/// day are free, with a waiting time that can be skipped for silver. Each further one has its own price.
/// </summary>
public static partial class NextLevy
{
    /// <summary>The number of free levies per day.</summary>
    public static int FreePerDay => API.Text.GetGameConfigInt(LevyRules.FreePerDaySetting);

    /// <summary>The largest number of levies per day, free and paid ones together.</summary>
    public static int MaxPerDay => API.Text.GetGameConfigInt(LevyRules.MaxPerDaySetting);

    /// <summary>How many levies the player has raised today.</summary>
    public static int RaisedToday => API.Role.ForceCollectSum;

    /// <summary>The time from which the next free levy is possible.</summary>
    public static long FreeFrom => API.Role.GetNextForceCollectTime;

    public static LevyState State => Terms.State;

    public static LevyTerms Terms =>
        LevyRules.FindTerms(
            RaisedToday,
            mustWait: FreeFrom > GameTime.GetServerTimestamp,
            API.Text.GetGameConfigString
        );

    /// <summary>
    /// Returns whether a levy would bring anything: the city must produce a resource that still has room in the store.
    /// </summary>
    public static bool HasRoom(VirtualCityObject city) =>
        ResTradeHelper.Kinds.Any(kind => city.CityBaseResRecord?.GetNumByType(kind) > 0 && GetFreeCapacity(kind) > 0);

    static long GetFreeCapacity(ResType kind) =>
        API.DataService.Running<ResourceInfoService>()?.GetResource(kind) is { } stock
            ? Math.Max(0, stock.lMaxNum - stock.lNum)
            : 0;

    /// <summary>
    /// Returns how much of a resource a city and the player's land produce per hour, and how much the next levy brings.
    /// </summary>
    public static (long Yield, long Gain) GetYieldAndGain(VirtualCityObject city, ResType kind)
    {
        var yields = city.CityBaseResRecord;
        var landYield = API.DataService.Running<ResourceInfoService>()?.GetResource(kind)?.mLandIncrement ?? 0;
        var yieldPerHour = LevyRules.PerHour(yields?.GetNumByType(kind) ?? 0, GetMillBonus(city, kind), landYield);
        var terms = Terms;
        var gain = LevyRules.Gain(API.Text.GetGameConfigFloat(LevyRules.HoursSetting), yieldPerHour, terms.Rate);
        return (yieldPerHour, terms.State == LevyState.Free ? Math.Min(gain, GetFreeCapacity(kind)) : gain);
    }

    /// <summary>
    /// Returns the bonus from the building that increases the yield of a resource, in ten-thousandths.
    /// </summary>
    static int GetMillBonus(VirtualCityObject city, ResType kind)
    {
        if (city.GetBuildingRecord?.GetBuildInfoByType(MillOf(kind)) is not { mBuildLevel: > 0 } mill)
            return 0;
        return Tables.Get<PercentBuildSerializer>()?.GetPercent(mill.mBuildType, mill.mBuildLevel) ?? 0;
    }

    /// <summary>Returns the kind of building that increases the yield of a resource, such as the sawmill.</summary>
    public static int MillOf(ResType kind) => Tables.Get<ResPercentBuildSerializer>()?.GetFuncBuildType((int)kind) ?? 0;

    /// <summary>
    /// Raises the next levy. If it costs silver, the player is asked first. If the store is full, the player only sees
    /// a message.
    /// </summary>
    public static void Raise(ResType kind, SceneObject button)
    {
        var price = Terms.Price;
        // Don't ask the player for silver if the store is full, because the server would refuse the levy.
        if (GetFreeCapacity(kind) == 0)
            API.CommonUI.ShowSystemText(API.Text.GetSysString(LevyRules.StoresAreFull));
        else if (price < 1)
            OnSureCost();
        else
            CapitalService.PaySilver(price, AskToPay);

        void AskToPay()
        {
            var question = State == LevyState.Paid ? "UI_CostImpress_GetRes" : "UI_CostMoney_GetRes";
            SingleRequest.Ask(
                "BuildFunc_ForceRes",
                API.Text.GetUIString(question, price),
                static () => (RaisedToday, State),
                OnSureCost
            );
        }

        // Block the button until the number of levies changes. The state isn't enough, because it also changes when
        // time passes.
        void OnSureCost() =>
            SingleRequest.Send(
                button,
                static () => RaisedToday,
                () =>
                    Helper.Net.Send(
                        CS_UNLOCK_SUB_MSG.CS_SUB_MSG_FORCE_COLLECT,
                        new RaiseLevy { Resource = kind, City = BuildingWindows.CityUID }
                    )
            );
    }
}
