namespace Ordovan.Logic.InnerCity;

/// <summary>
/// The check for enough silver before the player pays for a tax collection, a decree or a levy. Most other windows only
/// show a message if the player has too little.
/// </summary>
public static class TaxationMessage
{
    /// <summary>
    /// Runs the action if the player has enough silver. Otherwise opens the shop, or shows a message if the game has no
    /// shop.
    /// </summary>
    public static void PaySilver(int price, Action pay)
    {
        if (API.DataService.Running<CapitalService>() is not { } capital || capital.Silver >= price)
            pay();
        else if (Helper.shopHelper.HasStore)
            API.UIService.Open<ShopPanelService>();
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString("UISpeedUpLessMoney"));
    }
}
