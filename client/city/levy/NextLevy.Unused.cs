namespace Ordovan.Logic.InnerCity;

// Older names.
public static partial class NextLevy
{
    public static int mMaxFreeGetTime => FreePerDay;
    public static int mMaxGetTime => MaxPerDay;

    /// <summary>The price in silver for skipping the waiting time.</summary>
    public static int mNeedDiamondSum => API.Text.GetGameConfigInt("ForceCollectCost");

    /// <summary>The prices in silver of the levies beyond the free ones.</summary>
    public static List<int> ImportCostList =>
        [
            .. API
                .Text.GetGameConfigString("ForceCollectImportCost")
                .Split(',')
                .Select(static terms => Tolerant.Int(terms.Split(':')[0])),
        ];

    static float mRatio => API.Text.GetGameConfigFloat(LevyRules.HoursSetting);
    public static int mHadTimes => RaisedToday;
    public static long mCdTime => FreeFrom;

    public static (long Yield, long Gain) GetItemNums(VirtualCityObject city, ResType kind) =>
        GetYieldAndGain(city, kind);

    static int GetSbuildBuffValueAdd(VirtualCityObject city, ResType kind) => GetMillBonus(city, kind);

    public static void GetSameFunc(ResType kind, SceneObject button) => Raise(kind, button);
}
