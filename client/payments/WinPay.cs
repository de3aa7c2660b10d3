using System.Globalization;
using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment through the game hall. The server creates the order there, and the hall opens its own payment page.
/// </summary>
public sealed class WinPay : BasePay
{
    const int UnitsPerPrice = 10;
    const int ServerPrefixLength = 4;

    /// <summary>The product of the current order, because the hall's answers don't contain it.</summary>
    PaymentConfigData? asked;

    public override PayResult Pay(PaymentConfigData data)
    {
        if (Helper.mQQMsgHelper is not { } hall)
        {
            ShowNotNow();
            return PayResult.NotSold;
        }
        asked = data;
        var price = (Tolerant.Int(data.MoneyCost) * UnitsPerPrice).ToString(CultureInfo.InvariantCulture);
        var name = string.Concat(data.NameNow.Where(static letter => !char.IsWhiteSpace(letter)));
        var server =
            Config.serverId.Length > ServerPrefixLength ? Tolerant.Int(Config.serverId[ServerPrefixLength..]) : 0;
        Helper.Net.Send(
            ChargeNetStateType.CS_GET_QQ_ORDER,
            hall.openID,
            hall.openKey,
            "qqgame",
            hall.pfkey,
            price,
            $"{data.ID}*{price}*1",
            new WideText($"{name}*{name}"),
            Config.GetUpdaterConfig("LogoUrl"),
            server.ToString(CultureInfo.InvariantCulture)
        );
        return PayResult.SUCCESS;
    }

    public override void Pay_OrderBack(VarStore var)
    {
        if (
            asked is not { } data
            || Json.Read(Text(var, First)) is not JsonObject order
            || Json.Text(order, "ret") is not { Length: > 0 } result
        )
            return;
        asked = null;
        if (result == "0")
            Helper.Net.Send(
                ChargeNetStateType.CS_PAY_SAVE_TRACE_ORDER,
                data.ID,
                Json.Text(order, "token"),
                PayOrders.WithPage,
                data.Name,
                Json.Text(order, "url_params")
            );
        else
            API.CommonUI.ShowSystemText(API.Text.GetSysString("QQ_ErrorCode", result));
    }

    public override void Pay_PamentSerial(VarStore var)
    {
        if (Text(var, First + 1) is not { Length: > 0 } goods || Helper.mQQMsgHelper is not { } hall)
            return;
        hall.OpenPayUrl(
            Uri.EscapeDataString(
                new JsonObject
                {
                    ["action"] = "buy",
                    ["appid"] = Config.ChannelAppID,
                    ["goodstokenurl"] = goods,
                    ["openid"] = hall.openID,
                    ["openkey"] = hall.openKey,
                    ["sandbox"] = Config.ChannelDebugMode,
                }.ToJsonString()
            )
        );
    }
}
