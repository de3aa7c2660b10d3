namespace Ordovan.Logic.InnerCity;

/// <summary>Not in use. The client's orders about taxes are in <see cref="TaxationOrders"/>.</summary>
public static class TaxationMessage
{
    public static void PaySilver(int price, Action pay) => CapitalService.PaySilver(price, pay);
}
