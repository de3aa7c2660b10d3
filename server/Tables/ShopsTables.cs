using Common;

namespace Server;

// The rows of tables in content/tables/shops. The .xml files there explain the columns.

[Table("ConquerShop")]
public sealed class ConquerShopConfig : PlainRow
{
    public CSType CSType => (CSType)Int("CSType");
    public int ID => Int("ID");
    public int MaxCount => Int("MaxCount");
    public int NeedAmount => Int("NeedAmount");
    public int RewardId => Int("RewardId");
}

[Table("MarketGoods")]
public sealed class MarketGoodsConfig : PlainRow
{
    public int Level => Int("Level");
}
