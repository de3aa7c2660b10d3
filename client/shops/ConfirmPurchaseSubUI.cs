namespace Ordovan.GameLogic.UI;

/// <summary>The confirmation of purchases in the nation's shop.</summary>
public sealed class ConfirmPurchaseSubUI(SceneObject root) : ConfirmPurchaseBySprite<CountryShopItem>(root);
