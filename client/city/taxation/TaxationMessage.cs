namespace Ordovan.Logic.InnerCity;

/// <summary>Constants and helpers for collecting taxes.</summary>
public static class TaxationMessage
{
    public enum TAXATION_TYPE { TAXATION_TYPE_FREE = 1, TAXATION_TYPE_NOW = 2 }

    /// <summary>Runs the action if the player has enough silver. Otherwise opens the shop, or shows a message if there is none.</summary>
    public static void PaySilver(int price, Action pay)
    {
        if (API.DataService.Running<CapitalService>() is not { } capital || capital.Silver >= price) pay();
        else if (Helper.shopHelper.Sells) API.UIService.Open<ShopPanelService>();
        else API.CommonUI.ShowSystemText(API.Text.GetSysString("UISpeedUpLessMoney"));
    }
}
