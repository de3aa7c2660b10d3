using System.Globalization;
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment through the game hall. The server creates an order in the hall, which then opens its own payment page.
/// </summary>
public sealed class WinPay : BasePay
{
    /// <summary>
    /// How many of the game hall's currency units equal one unit of the prices in shop_item_full.xml.
    /// </summary>
    const int UnitsPerPrice = 10;

    /// <summary>The length of the prefix before the number in the server's id.</summary>
    const int ServerPrefixLength = 4;

    /// <summary>The product of the current order, because the hall's answers don't contain it.</summary>
    PaymentConfigData? orderedProduct;

    public override PayResult Pay(PaymentConfigData data)
    {
        if (Helper.mQQMsgHelper is not { } hall)
        {
            ShowNotNow();
            return PayResult.NotSold;
        }
        orderedProduct = data;
        var price = (Tolerant.Int(data.MoneyCost) * UnitsPerPrice).ToString(CultureInfo.InvariantCulture);
        var name = string.Concat(data.NameNow.Where(static letter => !char.IsWhiteSpace(letter)));
        var server =
            Config.serverId.Length > ServerPrefixLength ? Tolerant.Int(Config.serverId[ServerPrefixLength..]) : 0;
        Helper.Net.Send(
            ChargeNetStateType.CS_GET_QQ_ORDER,
            new HallPurchase
            {
                Id = hall.openID,
                Key = hall.openKey,
                PaymentKey = hall.pfkey,
                Price = price,
                Goods = HallPurchase.WriteGoods(data.ID, price),
                Names = $"{name}*{name}",
                Picture = Config.GetUpdaterConfig("LogoUrl"),
                Server = server.ToString(CultureInfo.InvariantCulture),
            }
        );
        return PayResult.SUCCESS;
    }

    public override void OnHallOrder(string answer)
    {
        var order = Json.Read(answer) as JsonObject;
        var result = Json.Text(order, "ret");
        if (orderedProduct is not { } data || result.Length == 0)
            return;
        orderedProduct = null;
        if (result == "0")
            SendOrder(data, Json.Text(order, "token"), PayOrders.WithPage, Json.Text(order, "url_params"));
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString("QQ_ErrorCode", result));
    }

    public override void OnOrderRecorded(RecordedOrder order)
    {
        if (order.ProductOrPage.Length == 0 || Helper.mQQMsgHelper is not { } hall)
            return;
        hall.OpenPayUrl(
            Uri.EscapeDataString(
                new JsonObject
                {
                    ["action"] = "buy",
                    ["appid"] = Config.ChannelAppID,
                    ["goodstokenurl"] = order.ProductOrPage,
                    ["openid"] = hall.openID,
                    ["openkey"] = hall.openKey,
                    ["sandbox"] = Config.ChannelDebugMode,
                }.ToJsonString()
            )
        );
    }
}
