namespace SysUtils;

/// <summary>Compares ids, so that dictionaries can use them as keys.</summary>
public sealed class UniqueIDComparer : IEqualityComparer<UniqueID>
{
    public static readonly UniqueIDComparer defaultComparer = new();

    public bool Equals(UniqueID x, UniqueID y) => x.EqualTo(y);

    public int GetHashCode(UniqueID id) => id.GetHashCode();
}
