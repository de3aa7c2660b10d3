using System.Text.Json.Nodes;

namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment through Steam. The server creates the order, and the Steam program then asks the player for the money.
/// </summary>
public sealed class SteamPay : BasePay
{
    string currency = "";

    public override string Currency => currency;

    public override void Init() => Helper.Net.Send(ChargeNetStateType.CS_STARM_GET_USERINFO);

    public override PayResult Pay(PaymentConfigData data)
    {
        Helper.Net.Send(ChargeNetStateType.CS_STARM_ORDER, data.ID);
        return PayResult.SUCCESS;
    }

    public override void ReadUserInfo(string answer)
    {
        var response = (Json.Read(answer) as JsonObject)?["response"] as JsonObject;
        if (Json.Text(response, "result") == "OK")
            currency = Json.Text(response?["params"], "currency");
    }
}
