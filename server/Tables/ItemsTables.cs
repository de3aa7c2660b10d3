using Common;

namespace Server;

// The rows of tables in content/tables/items. The .xml files there explain the columns.

[Table("ItemPropConfig")]
public sealed class ItemPropConfig : PlainRow
{
    public int UsingType => Int("UsingType");
}
