using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>
/// A table class that names its file. The name can depend on the player's world or language, so it is read again at
/// each fetch.
/// </summary>
public interface ITableFile
{
    /// <summary>The file's name, without folder and extension.</summary>
    static abstract string FileName { get; }
}

/// <summary>A table with one file per city style, in the folder with the style's name.</summary>
public interface ICityStyleFile : ITableFile;

/// <summary>
/// A table with one file for old worlds, and one per type of new world. If a type has no version of its own, the build
/// copies that of the previous type. The server only reads the file for old worlds, so others can't change its rules.
/// </summary>
public interface IWorldFile : ITableFile
{
    static string NameIn(int world, string name) => WorldTypes.IsOld(world) ? name : $"{name}_NewWorld{world}";
}

/// <summary>
/// A configuration table stored in binary form. The table manager owns it and drops it when it hasn't been fetched for
/// a while. Rows that a caller still holds stay valid.
/// </summary>
public abstract class Serializer
{
    /// <summary>Seconds without a fetch after which the table is dropped.</summary>
    protected float DESTROY_TIME = 120;

    float m_time;
    int frame = -1;

    /// <summary>Whether the table has been dropped and must be loaded again.</summary>
    public bool Destroyed { get; private set; }

    /// <summary>
    /// Stores the time of the last fetch. The clock is read only once per frame, because there can be thousands of
    /// fetches, and reading the clock takes longer than a fetch.
    /// </summary>
    public void Reset()
    {
        if (frame == Time.Frame)
            return;
        frame = Time.Frame;
        m_time = Time.RealNow;
    }

    /// <summary>Returns whether the table hasn't been used for so long that it can be dropped.</summary>
    public bool Check(float currentTime) => DESTROY_TIME < currentTime - m_time;

    public virtual void Destroy() => Destroyed = true;

    /// <summary>The class of the table's rows.</summary>
    internal abstract Type RowType { get; }
    internal abstract void Unpack(ReadOnlySpan<byte> rows);
}

/// <summary>
/// The rows of a binary table, in stored order. The columns are stored in the order in which the row class declares them,
/// so never move them, not even those that aren't in use.
/// </summary>
public abstract class Serializer<TRow> : Serializer
    where TRow : class, IMemoryPackable<TRow>
{
    /// <summary>The rows of the table, or null before they are loaded.</summary>
    public TRow[]? mArrays { get; set; }

    public override void Destroy()
    {
        mArrays = null;
        base.Destroy();
    }

    internal override Type RowType => typeof(TRow);

    internal override void Unpack(ReadOnlySpan<byte> rows)
    {
        // Read the rows with their generated code: the library's usual entry point would first look up each row class
        // by reflection.
        using var state = MemoryPackReaderOptionalStatePool.Rent(null);
        var reader = new MemoryPackReader(rows, state);
        mArrays = reader.ReadPackableArray<TRow>()!;
        reader.Dispose();
    }
}
