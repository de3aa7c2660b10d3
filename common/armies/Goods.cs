namespace Common;

/// <summary>
/// The goods that armies bring to cities and forts: resources, numbered from 1 as in <see cref="ResType"/>, and
/// reserves of soldiers, numbered from 101.
/// </summary>
public static class Goods
{
    /// <summary>The numbers of all kinds. Windows and logs list them in this order.</summary>
    public static readonly IReadOnlyList<int> Kinds =
    [
        (int)ResType.RESOURCE_TYPE_CROP,
        (int)ResType.RESOURCE_TYPE_WOOD,
        (int)ResType.RESOURCE_TYPE_METAL,
        (int)ResType.RESOURCE_TYPE_STONE,
        .. Recruits.Classes.Select(Recruits.ReserveOf),
    ];

    /// <summary>
    /// Returns whether an army can bring goods to a place. Armies that live in a fort can't supply players' cities.
    /// </summary>
    public static bool CanBring(ARMY_POS home, bool toCityOfPlayer) => !toCityOfPlayer || home != ARMY_POS.GUILD_FORT;

    /// <summary>
    /// Returns how much of an army's load one unit of a kind takes. A soldier takes twice as much as anything else.
    /// </summary>
    public static int WeightOf(long kind) => Recruits.ClassOfReserve(kind) is null ? 1 : 2;
}
