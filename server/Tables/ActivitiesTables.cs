using Common;

namespace Server;

// The rows of tables in content/tables/activities. Comments in the .xml files there explain the less obvious columns.

/// <summary>An activity. In most of them, players get prizes for doing something often enough.</summary>
[Table("Activity")]
public sealed class ActivityConfig : PlainRow
{
    /// <summary>The length of a round in days. Afterwards the activity starts again.</summary>
    public int Days => Int("Days");

    /// <summary>The text key of the description.</summary>
    public string Desc => this["Desc"];

    public int ID => Int("ID");

    /// <summary>The text key of the name.</summary>
    public string Name => this["Name"];

    /// <summary>
    /// The kind of the activity. It decides what the activity counts, such as victories or minutes online, if anything.
    /// </summary>
    public ActivityKind Type => (ActivityKind)Int("Type");

    public IReadOnlyList<PrizeConfig> Prizes => field ??= [.. Inner.Select(static row => new PrizeConfig(row))];
}

/// <summary>A prize of an activity.</summary>
public sealed class PrizeConfig(PlainRow row)
{
    /// <summary>The number of the prize in its activity.</summary>
    public int Award { get; } = row.Int("Award");

    /// <summary>The count at which players get the prize.</summary>
    public int Count { get; } = row.Int("Count");

    /// <summary>The text key of the title.</summary>
    public string Title { get; } = row["Title"];

    /// <summary>The player's reward, as a row of the table "Reward".</summary>
    public int Reward { get; } = row.Int("Reward");
}
