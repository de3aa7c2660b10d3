using System.Globalization;
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment on a web page, in the editions Mian and Inner. The payment service creates the order, and its page opens in
/// the browser.
/// </summary>
public sealed class PcPay : BasePay
{
    const string OrderPath = "/api/v1/imprest/create";
    const string PagePath = "/payment/page";

    /// <summary>Products by order number, because several orders can be in progress.</summary>
    readonly Dictionary<string, PaymentConfigData> orders = [];

    public override PayResult Pay(PaymentConfigData data)
    {
        if (!API.Role.Inited)
            return PayResult.RoleNotBound;
        if (!HasPaymentService)
        {
            ShowNotNow();
            return PayResult.NotSold;
        }
        var body = new JsonObject
        {
            ["account"] = API.Role.Account,
            ["accountId"] = Account,
            ["issuerId"] = "1",
            ["roleUid"] = API.Role.UniqueId,
            ["gameId"] = Config.gameId,
            ["serverId"] = Server,
            ["productCode"] = data.ProductID,
            ["userLang"] = "en",
            ["country"] = "USA",
            ["ext"] = new JsonObject { ["productcode"] = data.ProductID }.ToJsonString(),
            ["productName"] = data.NameNow,
            ["webtype"] = "web",
        }.ToJsonString();
        var headers = new Dictionary<string, string>
        {
            ["accessId"] = Config.accessId,
            ["accessType"] = Config.accessType,
            ["accessPasswd"] = Config.accessPassword,
            ["second"] = GameTime.GetServerTimestamp.ToString(CultureInfo.InvariantCulture),
            ["signVersion"] = "1.0",
            ["Content-Type"] = "application/json",
        };
        headers["accessVerify"] = API.Tools.signature(OrderPath, "POST", body, headers, param: null, Config.accessKey);
        API.Tools.StartVexaWebRequestPost(Config.uscloudUrl + OrderPath, body, headers, (isDone, answer) =>
            OnOrder(data, isDone, answer)
        );
        return PayResult.SUCCESS;
    }

    void OnOrder(PaymentConfigData data, bool isDone, string text)
    {
        var answer = isDone ? Json.Read(text) : null;
        var order = answer?["data"];
        if (Json.Text(answer, "code") == "success" && Json.Text(order, "orderno") is { Length: > 0 } number)
        {
            orders[number] = data;
            SendOrder(data, number, PayOrders.WithPage, order!.ToJsonString(), more: [Config.payCallBackURL]);
        }
        else if (PlatformReply.GetMessage(answer) is { Length: > 0 } reason)
            API.CommonUI.ShowSystemText(reason);
        else
            ShowNotNow();
    }

    /// <summary>
    /// Asks the player to confirm, then opens the payment page. Its address needs the parameters from the payment
    /// service, which the server has returned with the order.
    /// </summary>
    public override void OnOrderRecorded(RecordedOrder order)
    {
        if (!orders.Remove(order.Number, out var data) || Json.Read(order.ProductOrPage) is not JsonObject page)
            return;
        var parameters = page.Select(static entry =>
            $"{entry.Key}={System.Net.WebUtility.UrlEncode(entry.Value?.ToString())}&"
        );
        var address = $"{Config.cashierUrl}{PagePath}?{string.Concat(parameters)}";
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("UI_Shop_Cashier", data.NameNow, data.PriceNow),
            MessageBoxType.OK_CANCEL,
            _ => Helper.Sdk.Aided.OpenBrowser(address),
            titleContent: "UI_Buy"
        );
    }
}
