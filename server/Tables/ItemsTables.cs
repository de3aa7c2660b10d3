using Common;

namespace Server;

// The rows of tables in content/tables/items. Comments in the .xml files there explain the less obvious columns.

/// <summary>How items can be used.</summary>
[Table("ItemPropConfig")]
public sealed class ItemPropConfig : PlainRow
{
    /// <summary>0 not usable, 1 usable one at a time, 2 many at once.</summary>
    public int UsingType => Int("UsingType");
}
