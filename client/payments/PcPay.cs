using System.Globalization;
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment on a desktop without a store. The payment service creates the order, and its page opens in the browser.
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
        if (!HasCashier)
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
        headers["accessVerify"] = API.Tools.signature(OrderPath, "POST", body, headers, null, Config.accessKey);
        API.Tools.StartVexaWebRequestPost(Config.uscloudUrl + OrderPath, body, headers, (worked, answer) =>
            OnOrder(data, worked, answer)
        );
        return PayResult.SUCCESS;
    }

    void OnOrder(PaymentConfigData data, bool worked, string text)
    {
        var answer = worked ? Json.Read(text) : null;
        var order = answer?["data"];
        if (Json.Text(answer, "code") == "success" && Json.Text(order, "orderno") is { Length: > 0 } number)
        {
            orders[number] = data;
            Helper.Net.Send(
                ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
                data.ID,
                number,
                PayOrders.WithPage,
                data.Name,
                order!.ToJsonString(),
                Config.payCallBackURL
            );
        }
        else if (Json.Text(answer, "message") is { Length: > 0 } reason)
            API.CommonUI.ShowSystemText(PlainText.From(reason));
        else
            ShowNotNow();
    }

    /// <summary>
    /// Asks the player to confirm, then opens the payment page. The server's answer contains the parameters for its
    /// address.
    /// </summary>
    public override void Pay_PamentSerial(VarStore var)
    {
        if (!orders.Remove(Text(var, First), out var data) || Json.Read(Text(var, First + 1)) is not JsonObject page)
            return;
        var values = page.Select(static entry =>
            $"{entry.Key}={System.Net.WebUtility.UrlEncode(entry.Value?.ToString())}&"
        );
        var address = $"{Config.cashierUrl}{PagePath}?{string.Concat(values)}";
        API.CommonUI.ShowMsgBox(
            API.Text.GetUIString("UI_Shop_Cashier", data.NameNow, data.PriceNow),
            MessageBoxType.OK_CANCEL,
            _ => Helper.Sdk.Aided.OpenBrowser(address)
        );
    }
}
