namespace Ordovan.Logic.InnerCity;

/// <summary>A helper for everything in the city that costs silver.</summary>
public static class TaxationMessage
{
    /// <summary>
    /// Runs the action if the player has enough silver. Otherwise opens the shop, or shows a message if there is none.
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
