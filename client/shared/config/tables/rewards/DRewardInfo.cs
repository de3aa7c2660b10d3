namespace Ordovan.GameLogic.Xml.Serializer;

/// <summary>A reward as the panels show it.</summary>
public sealed class DRewardInfo
{
    readonly AwardItemGroup item;

    /// <summary>More items. Always empty, because the table "Reward" has no such column.</summary>
    readonly AwardItemGroup property;

    public string ID { get; }

    /// <summary>The currencies in the reward, with their amounts.</summary>
    public AwardItemGroup Capital { get; }
    public AwardItemGroup Resource { get; }

    /// <summary>
    /// The heroes whose trust in the player grows. Always empty, because the table "Reward" has no such column.
    /// </summary>
    public AwardItemGroup CardFavor { get; }
    public AwardItemGroup Hero { get; }

    /// <summary>The buffs in the reward, each with its duration in hours.</summary>
    public AwardItemGroup Buffer { get; }

    public DRewardInfo(RewardInfo row)
    {
        ID = row.ID;
        Name = row.Name;
        Capital = row.Capital;
        Resource = row.Resource;
        CardFavor = row.CardFavor;
        Hero = row.Hero;
        Buffer = row.Buffer;
        item = row.Item;
        property = row.Property;
    }

    /// <summary>Creates a reward from texts. Each group is written as id:count,id:count.</summary>
    public DRewardInfo(
        string ID = "",
        string Name = "",
        string Capital = "",
        string Resource = "",
        string CardFavor = "",
        string Hero = "",
        string Buffer = "",
        string Item = "",
        string Property = ""
    )
    {
        this.ID = ID;
        this.Name = Name;
        this.Capital = new(nameof(Capital), Capital);
        this.Resource = new(nameof(Resource), Resource);
        this.CardFavor = new(nameof(CardFavor), CardFavor);
        this.Hero = new(nameof(Hero), Hero);
        this.Buffer = new(nameof(Buffer), Buffer);
        item = new(nameof(Item), Item);
        property = new(nameof(Property), Property);
    }

    /// <summary>The items, reserves and heroes in the reward, with their numbers.</summary>
    public AwardItemGroup Item => new() { GroupName = nameof(Item), List = [.. item.List, .. property.List] };

    // ---------- not in use

    public string Name { get; }
}
