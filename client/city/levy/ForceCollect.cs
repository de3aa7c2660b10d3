namespace Ordovan.Logic.InnerCity;

/// <summary>How the next forced collection can be had.</summary>
public enum ForceCollectState { Free = 1, Hurried = 2, Paid = 3, Over = 4 }

/// <summary>Hours of a city's production at once: some a day for free, with a pause that silver skips, then each for its own price.</summary>
public static class ForceCollect
{
    /// <summary>In hundredths, as all rates.</summary>
    const int Whole = 100;

    /// <summary>In the order in which windows show them.</summary>
    public static readonly ResType[] Kinds = [ResType.RESOURCE_TYPE_CROP, ResType.RESOURCE_TYPE_WOOD, ResType.RESOURCE_TYPE_STONE, ResType.RESOURCE_TYPE_METAL];

    /// <summary>How many are free, how many there are in all, and what it costs not to wait.</summary>
    public static int mMaxFreeGetTime => Tolerant.Int(API.Text.GetGameConfigString("ForceCollectFree"));
    public static int mMaxGetTime => Tolerant.Int(API.Text.GetGameConfigString("ForceCollectAll"));
    public static int mNeedDiamondSum => Tolerant.Int(API.Text.GetGameConfigString("ForceCollectCost"));
    static float mRatio => Tolerant.Float(API.Text.GetGameConfigString("ForceCollectRatio"));
    /// <summary>Price and rate of each one beyond the free ones.</summary>
    static IEnumerable<(int Price, int Rate)> ImportCostList =>
        API.Text.GetGameConfigString("ForceCollectImportCost").Split(',', StringSplitOptions.RemoveEmptyEntries)
            .Select(term => term.Split(':')).Where(parts => parts.Length == 2).Select(parts => (Tolerant.Int(parts[0]), Tolerant.Int(parts[1])));

    /// <summary>Taken today.</summary>
    public static int mHadTimes => API.Role.ForceCollectSum;
    /// <summary>When the next free one may be taken.</summary>
    public static long mCdTime => API.Role.GetNextForceCollectTime;

    public static ForceCollectState State =>
        mHadTimes >= mMaxGetTime ? ForceCollectState.Over
        : mHadTimes >= mMaxFreeGetTime ? ForceCollectState.Paid
        : mCdTime > GameTime.GetServerTimestamp ? ForceCollectState.Hurried : ForceCollectState.Free;

    /// <summary>What the next collection costs in silver, and how much of a free one it brings.</summary>
    public static (int Price, int Rate) Next => State switch
    {
        ForceCollectState.Paid => ImportCostList.Skip(mHadTimes - mMaxFreeGetTime).DefaultIfEmpty((0, Whole)).First(),
        ForceCollectState.Hurried => (mNeedDiamondSum, Whole),
        _ => (0, Whole),
    };

    /// <summary>Nothing is collected into a full store, and only what the city yields.</summary>
    public static bool HasRoom(VirtualCityObject city) => Kinds.Any(kind => city.CityBaseResRecord?.GetNumByType(kind) > 0 && RoomFor(kind) > 0);
    static long RoomFor(ResType kind) =>
        API.DataService.Running<ResourceInfoService>()?.GetResource(kind) is { } store ? Math.Max(0, store.lMaxNum - store.lNum) : 0;

    /// <summary>What the next one brings. Of a free one only so much arrives as the stores take; what silver was paid for comes whole.</summary>
    public static long Brings(ResType kind, long gain) =>
        State == ForceCollectState.Free ? Math.Min(gain, RoomFor(kind)) : ForcedCollection.Paid(gain, Next.Rate);

    /// <summary>What a city and its land yield of a kind in an hour, and what a free collection of it brings.</summary>
    public static (long Yield, long Gain) GetItemNums(VirtualCityObject city, ResType kind)
    {
        var yields = city.CityBaseResRecord;
        var land = API.DataService.Get<ResourceInfoService>()?.GetResource(kind)?.mLandIncrement ?? 0;
        var hour = ForcedCollection.PerHour(yields?.GetNumByType(kind) ?? 0, GetSbuildBuffValueAdd(city, kind), land);
        return (hour, ForcedCollection.Gain(mRatio, hour));
    }

    /// <summary>What the mill of a kind adds, in ten-thousandths.</summary>
    static int GetSbuildBuffValueAdd(VirtualCityObject city, ResType kind)
    {
        var type = API.Serial.GetSerializer<ResPercentBuildSerializer>()?.GetFuncBuildType((int)kind) ?? 0;
        if (city.GetBuildingRecord?.GetBuildInfoByType(type) is not { mBuildLevel: > 0 } mill) return 0;
        return API.Serial.GetSerializer<PercentBuildSerializer>()?.GetPercent(mill.mBuildType, mill.mBuildLevel) ?? 0;
    }

    /// <summary>Asks the server for the next one, after the player has agreed to its price.</summary>
    public static void GetSameFunc(ResType kind, SceneObject button)
    {
        var price = Next.Price;
        // Nobody is asked for silver that the server wouldn't take.
        if (RoomFor(kind) == 0) API.CommonUI.ShowSystemText(API.Text.GetSysString("ui_resTrade_desMaxUpLimit"));
        else if (price < 1) OnSureCost();
        else TaxationMessage.PaySilver(price, AskFirst);

        void AskFirst()
        {
            var question = State == ForceCollectState.Paid ? "UI_CostImpress_GetRes" : "UI_CostMoney_GetRes";
            Spending.Ask(API.Text.GetUIString(question, price), static () => (mHadTimes, State), OnSureCost);
        }

        // Time alone changes the state too, and is no answer.
        void OnSureCost() => Spending.Send(button, static () => mHadTimes,
            () => Helper.Net.Send(CS_UNLOCK_SUB_MSG.CS_SUB_MSG_FORCE_COLLECT, kind, BuildingWindows.CityUID));
    }
}
