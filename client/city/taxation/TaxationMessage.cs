namespace Ordovan.Logic.InnerCity;

/// <summary>What the server is asked about taxes.</summary>
public static class TaxationMessage
{
    public enum TAXATION_TYPE { TAXATION_TYPE_FREE = 1, TAXATION_TYPE_NOW = 2 }

    /// <summary>Does it when the player has so much silver; else leads to the shop, where there is one.</summary>
    public static void PaySilver(int price, Action pay)
    {
        if (API.DataService.Running<CapitalService>() is not { } capital || capital.Silver >= price) pay();
        else if (Helper.shopHelper.Sells) API.UIService.Open<ShopPanelService>();
        else API.CommonUI.ShowSystemText(API.Text.GetSysString("UISpeedUpLessMoney"));
    }
}
