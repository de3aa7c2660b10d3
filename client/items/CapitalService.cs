namespace Ordovan.GameLogic.Service;

/// <summary>The player's money.</summary>
public sealed class CapitalService : RecordService<CapitalRecord, CapitalData>
{
    public long Copprer => Record.Copprer;
    public long Silver => Record.Silver;

    /// <summary>The player's copper.</summary>
    public static long OwnCopper => API.DataService.Running<CapitalService>()?.Copprer ?? 0;

    /// <summary>The player's silver.</summary>
    public static long OwnSilver => API.DataService.Running<CapitalService>()?.Silver ?? 0;

    /// <summary>Returns how much the player has of a kind of money, which is a <see cref="CapitalType"/>.</summary>
    public static long Count(int kind) =>
        (CapitalType)kind switch
        {
            CapitalType.CAPITAL_COPPRE => OwnCopper,
            CapitalType.CAPITAL_SILVER => OwnSilver,
            _ => 0,
        };

    /// <summary>Returns how much of a kind of money the player has, or null if it isn't known.</summary>
    public CapitalData? GetCapitalData(CapitalType capitalType) => Rows.Find(row => row.CapitalType == capitalType);

    /// <summary>Returns the translated name of a kind of money.</summary>
    public static string GetCapitalName(CapitalType capitalType) =>
        API.Text.GetNameString(Currencies.IdOf(capitalType));

    /// <summary>
    /// Runs an action that costs silver if the player has enough. Otherwise opens the shop, or shows a message if the
    /// game has no shop.
    /// </summary>
    public static void PaySilver(int price, Action pay)
    {
        if (OwnSilver >= price)
            pay();
        else if (Helper.shopHelper.HasStore)
            API.UIService.Open<ShopPanelService>();
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString(Currencies.TooLittleSilver));
    }

    protected override void OnChange(RecordMode mode, CapitalData? item)
    {
        if (mode is RecordMode.ADD or RecordMode.UPDATE)
            API.Event.Send(EventDefine.CapitalRecord_Change, VarStores.Of(item));
    }

    // ---------- not in use

    public long GetCapitalNum(CapitalType capitalType) => GetCapitalData(capitalType)?.CapitalValue ?? 0;
}
