using Common;

namespace Server;

// The rows of tables in content/tables/rewards. The .xml files there explain the columns.

/// <summary>The item groups of a drop.</summary>
[Table("DropGroupConf")]
public sealed class DropGroupConf : PlainRow
{
    public IEnumerable<(string Name, long Value)> ItemGroupList => Pairs("ItemGroupList");
}

[Table("ItemGroupConf")]
public sealed class ItemGroupConf : PlainRow;

[Table("Reward")]
public sealed class RewardConfig : PlainRow
{
    public string Capital => this["Capital"];
    public string Item => this["Item"];
    public string Resource => this["Resource"];
}
