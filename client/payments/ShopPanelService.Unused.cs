/*
 * Both methods only forward, so changes in behaviour belong in ListOffers and OnCardTimes.
 */
namespace Ordovan.GameLogic.Service;

// Older names.
public sealed partial class ShopPanelService
{
    List<PaymentConfigData> InitShopItem() => ListOffers();

    void OnGamePayCallBack(CardTimes times) => OnCardTimes(times);
}
