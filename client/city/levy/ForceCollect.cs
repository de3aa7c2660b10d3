namespace Ordovan.Logic.InnerCity;

/// <summary>How the next forced collection can be had.</summary>
public enum ForceCollectState { Free = 1, Hurried = 2, Paid = 3, Over = 4 }

/// <summary>Hours of a city's production at once: some a day for free, with a pause that silver skips, then each for its own price.</summary>
public static class ForceCollect
{
    public const int CS_SUB_MSG_FORCE_COLLECT = 2, SC_SUB_MSG_FORCE_COLLECT = 2;
    /// <summary>In hundredths, as all rates.</summary>
    const int Whole = 100;

    /// <summary>In the order in which windows show them.</summary>
    public static readonly ResType[] Kinds = [ResType.RESOURCE_TYPE_CROP, ResType.RESOURCE_TYPE_WOOD, ResType.RESOURCE_TYPE_STONE, ResType.RESOURCE_TYPE_METAL];

    public static int MaxFree => Tolerant.Int(API.Text.GetGameConfigString("ForceCollectFree"));
    public static int Max => Tolerant.Int(API.Text.GetGameConfigString("ForceCollectAll"));
    public static int HurryCost => Tolerant.Int(API.Text.GetGameConfigString("ForceCollectCost"));
    public static int Done => API.Role.ForceCollectSum;

    public static ForceCollectState State =>
        Done >= Max ? ForceCollectState.Over
        : Done >= MaxFree ? ForceCollectState.Paid
        : API.Role.GetNextForceCollectTime > GameTime.GetServerTimestamp ? ForceCollectState.Hurried : ForceCollectState.Free;

    /// <summary>What the next collection costs in silver, and how much of a free one it brings.</summary>
    public static (int Price, int Rate) Next
    {
        get
        {
            if (State != ForceCollectState.Paid) return (State == ForceCollectState.Hurried ? HurryCost : 0, Whole);
            var terms = API.Text.GetGameConfigString("ForceCollectImportCost").Split(',', StringSplitOptions.RemoveEmptyEntries)
                .Select(term => term.Split(':')).Where(parts => parts.Length == 2).Select(parts => (Tolerant.Int(parts[0]), Tolerant.Int(parts[1])));
            return terms.Skip(Done - MaxFree).DefaultIfEmpty((0, Whole)).First();
        }
    }

    /// <summary>What a city yields of a kind in an hour, and what a free collection of it brings.</summary>
    public static (long Yield, long Gain) Reckon(VirtualCityObject city, ResType kind)
    {
        var yields = city.CityBaseResRecord;
        var type = API.Serial.GetSerializer<ResPercentBuildSerializer>()?.GetFuncBuildType((int)kind) ?? 0;
        var percent = city.GetBuildingRecord?.GetBuildInfoByType(type) is { mBuildLevel: > 0 } mill
            ? API.Serial.GetSerializer<PercentBuildSerializer>()?.GetPercent(mill.mBuildType, mill.mBuildLevel) ?? 0 : 0;
        var land = API.DataService.Get<ResourceInfoService>()?.GetResource(kind)?.mLandIncrement ?? 0;
        var hours = Tolerant.Float(API.Text.GetGameConfigString("ForceCollectRatio"));
        return (yields?.GetPreTotalNum(kind) ?? 0, ForcedCollection.Gain(hours, ForcedCollection.PerHour(yields?.GetNumByType(kind) ?? 0, percent, land)));
    }

    /// <summary>Asks the server for the next one, after the player has agreed to its price.</summary>
    public static void Ask(ResType kind)
    {
        var (price, _) = Next;
        if (price < 1) Send();
        else TaxationMessage.PaySilver(price, () => API.CommonUI.ShowMsgBox(
            API.Text.GetUIString(State == ForceCollectState.Paid ? "UI_CostImpress_GetRes" : "UI_CostMoney_GetRes", price), MessageBoxType.OK_CANCEL, _ => Send()));

        void Send() => Helper.Net.SendCustom(ClientMsgDefine.CLIENT_CUSTOMMSG_AREA_UNLOCK, VarStores.Of(CS_SUB_MSG_FORCE_COLLECT, kind));
    }
}
