using Outside.Sdk;

/// <summary>
/// A stand-in for a phone's store. It takes the money immediately, and reports it to the server as a real one would.
/// </summary>
sealed class StandInStore(IPlatformKit real, LocalServer server) : IPlatformKit
{
    // The positions of the arguments of "doPay", see PaySevice.ChannelDoPay.
    const int Product = 1;
    const int StoreNumber = 10;

    readonly List<(string Order, string Product)> orders = [];

    public IPlatformKit Real => real;
    public int Paid { get; private set; }

    public object? Call(string className, string method, IReadOnlyList<object?> arguments)
    {
        switch (method)
        {
            case "getSkuDetails":
                Send("OnGetSkuDetailsSucessful", """{"productId":"ordovan.silver.2","price":"€21.50"}""");
                return null;
            // The answer to a new order is its number, further data and an error, separated by commas.
            case "createOrderOverseaOffical":
                Send("onPaymentCreateOrderNo", $"ORDER{orders.Count},,");
                return null;
            // Some stores put the number between two other values.
            case "createOrder":
                Send("onPaymentCreateOrderNo", $"A|ORDER{orders.Count}|B,,");
                return null;
            case "doPay":
                orders.Add(((string)arguments[StoreNumber]!, (string)arguments[Product]!));
                Paid++;
                ReportPayment();
                Send("onPaySuccess", "");
                return null;
            default:
                return real.Call(className, method, arguments);
        }
    }

    /// <summary>Reports the latest payment to the server, which a store may do several times.</summary>
    public void ReportPayment() => Assert.True(server.Paid(orders[^1].Order, orders[^1].Product));

    /// <summary>Passes an answer of a store on to the game.</summary>
    public static void Send(string method, object data) =>
        SceneObject
            .Find("MessageName")!
            .Get<MessageListenner>()!
            .OnMessage(System.Text.Json.JsonSerializer.Serialize(new { method, data }));
}
