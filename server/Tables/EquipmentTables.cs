using Common;

namespace Server;

// The rows of tables in content/tables/equipment. Comments in the .xml files there explain the less obvious columns.

/// <summary>The recipes of the forge.</summary>
[Table("EquItemComprise")]
public sealed class EquItemCompriseConfig : PlainRow
{
    const int MaxItems = 5;

    public int Copper => Int("Copper");

    /// <summary>The first era in which the recipe can be used.</summary>
    public int Era => Int("Era");

    /// <summary>The piece that the recipe makes.</summary>
    public string GetItem => this["GetItem"];

    /// <summary>The first of the items that the recipe uses up.</summary>
    public string Item1 => this["Item1"];

    /// <summary>All items that the recipe uses up.</summary>
    public IEnumerable<(string Id, long Count)> Items
    {
        get
        {
            for (var number = 1; number <= MaxItems; number++)
                if (this[$"Item{number}"] is { Length: > 0 } item)
                    yield return (item, Int($"Num{number}"));
        }
    }

    public int Silver => Int("Silver");
}

/// <summary>The bonuses of equipment for the hero who wears it.</summary>
[Table("EquipmentEffect")]
public sealed class EquipmentEffectConfig : PlainRow
{
    /// <summary>The bonuses, as an id in the table HeroPropPack.</summary>
    public int Packages => Int("Packages");

    public int WearLevel => Int("WearLevel");
}
