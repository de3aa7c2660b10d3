using Common;

namespace Server;

// The rows of tables in content/tables/rewards. Comments in the .xml files there explain the less obvious columns.

/// <summary>The drop groups: random rewards, each made up of groups of items.</summary>
[Table("DropGroupConf")]
public sealed class DropGroupConf : PlainRow
{
    public IEnumerable<(string Name, long Value)> ItemGroupList => Pairs("ItemGroupList");
}

/// <summary>Groups of items. The player gets some of them always, and one of the others at random.</summary>
[Table("ItemGroupConf")]
public sealed class ItemGroupConf : PlainRow;

/// <summary>Fixed rewards. Each column has the form "id:count,id:count".</summary>
[Table("Reward")]
public sealed class RewardConfig : PlainRow
{
    public string Capital => this["Capital"];
    public string Item => this["Item"];
    public string Resource => this["Resource"];
}
