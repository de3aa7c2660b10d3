/*
 * Pay checks that the role is ready and starts GetOrder, which asks the payment service for an
 * order number over the web. With that number, GetOrder calls SendOrder, passing the product's id
 * along. OnOrderRecorded later uses the id in the recorded order to find the product and hands the
 * purchase to the host program.
 */
namespace Ordovan.Core.Helpers;

/// <summary>
/// Payment through the Windows store. The payment service creates the order, and the host program asks for the money.
/// </summary>
public sealed class UWPPay : BasePay
{
    const string OrderPath = "/passport/login/createImprestOrder.do";
    const string Partner = "803";
    const string ReturnType = "json";

    public override PayResult Pay(PaymentConfigData data)
    {
        if (!API.Role.Inited)
            return PayResult.RoleNotBound;
        // SUCCESS only means that the request was passed on; later failures reach the player as
        // messages from GetOrder.
        API.UpdateFrame.StartRoutine?.Invoke(GetOrder(data));
        return PayResult.SUCCESS;
    }

    IEnumerator<Wait?> GetOrder(PaymentConfigData data)
    {
        if (!HasPaymentService)
        {
            ShowNotNow();
            yield break;
        }
        var address = LoginPanelService.GetMacAddress();
        // The digest joins the values sent in the query below with accessKey, which itself isn't
        // sent. A value changed in one place must change in the other.
        var verify = LaunchUtils.GetStringMd5(
            $"{Config.accessId}{Config.accessPassword}{Config.accessType}{Account}{Partner}{Server}{address}{ReturnType}{Config.accessKey}"
        );
        var request = Web.Get(
            $"{Config.uscloudUrl}{OrderPath}?accessId={Config.accessId}&accessPasswd={Config.accessPassword}&accessType={Config.accessType}"
                + $"&aid={Account}&nPartnerId={Partner}&gserverId={Server}&sClientIp={address}&extends=&extendInfo="
                + $"&paymentId=&returnType={ReturnType}&sVerifyStr={verify}"
        );
        yield return Wait.For(request);
        // A failed request leaves a null answer, so Result is only read when there is no error.
        var answer =
            request.Error.Length > 0 ? null : Json.Read(System.Text.Encoding.UTF8.GetString((byte[])request.Result!));
        if (PlatformReply.HasSucceeded(answer) && Json.Text(answer, "orderNo") is { Length: > 0 } order)
            // This store has no payment page. It needs the id of the product.
            SendOrder(data, order, PayOrders.WithPage, data.ID, more: [Config.payCallBackURL]);
        else if (PlatformReply.GetMessage(answer) is { Length: > 0 } reason)
            API.CommonUI.ShowSystemText(reason);
        else
            ShowNotNow();
    }

    public override void OnOrderRecorded(RecordedOrder order)
    {
        // Unknown products and those without a UWPID end here without a message.
        if (Helper.shopHelper.FindProduct(order.ProductOrPage) is { UWPID.Length: > 0 } data)
            Helper.Sdk.Pay.UWPDoPay($"{order.Number},{data.UWPID},{data.MoneyCost}");
    }
}
