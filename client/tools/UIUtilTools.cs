namespace Ordovan.GameLogic.Tools;

public sealed partial class UIUtilTools
{
    static readonly TimeSpan ServerZone = TimeSpan.FromHours(8);

    /// <summary>The server names cities with markers that stand for a word in the player's language.</summary>
    public string GetCityName(string name)
    {
        foreach (var marker in new[] { "BRANCH_CITY", "EXTRA_CITY" })
            if (name.Contains(marker)) return name.Replace(marker, API.Text.GetNameString(marker));
        return name;
    }

    /// <summary>Today, in days since the end of 1899, as the server counts them.</summary>
    public double GetCurrentEncodeDate2() => (DateTime.UnixEpoch + ServerZone).AddSeconds(GameTime.GetServerTimestamp).Date.ToOADate();

    /// <summary>Typed values, each written as type:value. Unknown types add nothing.</summary>
    public VarStore ParseParams(List<SS_ItemInfo> list)
    {
        var store = VarStore.CreateVarStore();
        foreach (var pair in list)
            switch (pair.ItemName)
            {
                case "bool": store.AddBool(Tolerant.Bool(pair.ItemVaule)); break;
                case "byte": store.AddByte(Tolerant.Byte(pair.ItemVaule)); break;
                case "int": store.AddInt(Tolerant.Int(pair.ItemVaule)); break;
                case "long" or "int64": store.AddInt64(Tolerant.Long(pair.ItemVaule)); break;
                case "wstring": store.AddWideStr(pair.ItemVaule); break;
                case "string": store.AddString(pair.ItemVaule); break;
            }
        return store;
    }
}
