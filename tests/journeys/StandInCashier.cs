using System.Net;
using System.Text;
using System.Text.Json.Nodes;

/// <summary>
/// A stand-in for the cashier of the game's maker, with a web page for clients and orders from servers. It takes the
/// money when the test says so.
/// </summary>
sealed class StandInCashier : ICashier, IDisposable
{
    readonly HttpListener listener = new();
    readonly List<(string Order, string Product)> orders = [];

    public StandInCashier()
    {
        using (var free = new System.Net.Sockets.TcpListener(IPAddress.Loopback, port: 0))
        {
            free.Start();
            Address = $"http://127.0.0.1:{((IPEndPoint)free.LocalEndpoint).Port}";
        }
        listener.Prefixes.Add(Address + "/");
        listener.Start();
        _ = Listen();
    }

    public string Address { get; }
    public IReadOnlyDictionary<string, string> Services =>
        new Dictionary<string, string>
        {
            ["uscloudUrl"] = Address,
            ["cashierUrl"] = "https://pay.example",
            ["accessID"] = "7",
            ["accessType"] = "game",
            // Clients receive these values in an XML file, but don't decode entities. This one has characters that are
            // usually escaped there, to test that it arrives unchanged.
            ["accessPwd"] = "<a> & \"b\"",
            ["accessKey"] = "key",
        };

    public void Dispose() => listener.Close();

    async Task Listen()
    {
        try
        {
            while (true)
            {
                var context = await listener.GetContextAsync();
                using var request = new StreamReader(context.Request.InputStream);
                var answer = Encoding.UTF8.GetBytes(
                    Answer(context.Request.Url!.AbsolutePath, await request.ReadToEndAsync())
                );
                await context.Response.OutputStream.WriteAsync(answer);
                context.Response.Close();
            }
        }
        catch (Exception e) when (e is HttpListenerException or ObjectDisposedException or InvalidOperationException)
        {
            // The test is over, and has closed the listener.
        }
    }

    string Answer(string path, string body) =>
        path switch
        {
            "/api/v1/imprest/create" =>
                $$$"""{"code":"success","data":{"orderno":"{{{AddOrder(JsonNode.Parse(body)!["productCode"]!.ToString())}}}","for":"Anna & co"}}""",
            "/passport/login/createImprestOrder.do" => $$"""{"msgcode":"1","orderNo":"{{AddOrder("")}}"}""",
            _ => "{}",
        };

    string AddOrder(string product)
    {
        lock (orders)
            orders.Add(($"W{orders.Count + 1}", product));
        return $"W{orders.Count}";
    }

    public Task<string?> Order(PartnerAccount player, IReadOnlyDictionary<string, string> product) =>
        Task.FromResult<string?>(AddOrder(product["ProductID"]));

    public Task<string?> UserInfo(PartnerAccount player) =>
        Task.FromResult<string?>("""{"response":{"result":"OK","params":{"currency":"USD"}}}""");

    /// <summary>Reports the latest order to the server as paid.</summary>
    /// <param name="product">The product that was paid for, if the order doesn't name it.</param>
    public bool TakeMoney(LocalServer server, string? product = null)
    {
        var (order, orderedProduct) = orders[^1];
        return server.Paid(order, product ?? orderedProduct);
    }

    public int Orders => orders.Count;
}
