namespace Ordovan.GameLogic.UI;

/// <summary>The confirmation of purchases in the conquerors' shop.</summary>
public sealed class ConquerShopConfirmPurchaseSubUI(SceneObject root) : ConfirmPurchaseBySprite<ConquerShopItem>(root);
