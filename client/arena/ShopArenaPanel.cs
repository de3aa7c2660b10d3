namespace Ordovan.GameLogic.UI;

/// <summary>The shop for arena points.</summary>
[Layout("ShopArenaPanel")]
public sealed class ShopArenaPanel() : PointShopPanel(NewGoodsTerms.ArenaShop, "UI_ShopAthletics_03") // "New goods at {0}"
{
    protected override int Points => API.Role.ArenaScorePoint;
    public override int NewGoodsBoughtToday => API.Role.ArenaRefCount;
}
