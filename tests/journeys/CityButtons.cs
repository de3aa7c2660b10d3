/// <summary>The paths of buildings in the city, and of the buttons above them.</summary>
static class CityButtons
{
    public static readonly string Castle = Building(BuildType.BUILD_TYPE_CASTLE, plot: 1);

    // The buttons in the menu of a building. Their names contain the id from the table "InnerCityBuildFunc", and the
    // position in the menu.
    public const string Upgrade = "Func_2_0";
    public const string Details = "Func_3_1";
    public const string EditArmies = "Func_4_2";
    public const string Train = "Func_5_2";
    public const string OpenPub = "Func_6_2";
    public const string OpenAlliance = "Func_7_2";
    public const string CollectTaxes = "Func_8_2";
    public const string OpenMarket = "Func_9_2";
    public const string CancelTraining = "Func_14_2";
    public const string TradeAtSea = "Func_20_2";

    public static string Building(BuildType kind, int plot) => $"Build_{(int)kind}_{plot}";

    /// <summary>Returns the path of the bubble above a building in which something is waiting for the player.</summary>
    public static string Bubble(int plot) => $"BuildHeadItem_{plot}/Ani_UI_1/T/HeadIconBg";

    /// <summary>Opens the menu of a building, and clicks one of its buttons.</summary>
    public static void ClickInMenu(Driver player, string building, string button)
    {
        player.Tap(building);
        player.Until("BuildFunctionPanel/Root/" + button);
        player.Tap(button + "/Bg");
    }
}
