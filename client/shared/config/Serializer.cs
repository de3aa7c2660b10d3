using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>A table class names its file. Several depend on the player's world or language, so the name is asked at each fetch.</summary>
public interface ITableFile
{
    static abstract string FileName { get; }
}

/// <summary>A table that each city style keeps for itself, in the folder of its name.</summary>
public interface ICityStyleFile : ITableFile;

/// <summary>A table that newer worlds may have anew: the build gives each world the last one that was written.</summary>
public interface IWorldFile : ITableFile
{
    const int FirstNew = 2;

    static string NameIn(int world, string name) => world < FirstNew ? name : $"{name}_NewWorld{world}";
}

/// <summary>
/// A configuration table stored in binary form. The table manager owns it and drops it after a while without a fetch;
/// rows that a caller still holds stay valid. Many tables wait for the feature that will read them.
/// </summary>
public abstract class Serializer
{
    /// <summary>Seconds without a fetch after which the table is dropped.</summary>
    protected float DESTROY_TIME = 120;
    float m_time;
    int frame = -1;

    public bool Destroyed { get; private set; }

    /// <summary>Notes the time of a fetch. There may be thousands in a frame, and reading the clock takes longer than the fetch.</summary>
    public void Reset()
    {
        if (frame == Time.Frame) return;
        frame = Time.Frame;
        m_time = Time.RealNow;
    }

    public bool Check(float currentTime) => DESTROY_TIME < currentTime - m_time;
    public virtual void Destroy() => Destroyed = true;

    internal abstract Type RowType { get; }
    internal abstract void Unpack(ReadOnlySpan<byte> rows);
}

/// <summary>The rows of a binary table, in stored order.</summary>
public abstract class Serializer<TRow> : Serializer where TRow : class, IMemoryPackable<TRow>
{
    public TRow[]? mArrays { get; set; }

    public override void Destroy()
    {
        mArrays = null;
        base.Destroy();
    }

    internal override Type RowType => typeof(TRow);

    internal override void Unpack(ReadOnlySpan<byte> rows)
    {
        // Reads rows by their own code; the library's usual door would first look up each row class by reflection.
        using var state = MemoryPackReaderOptionalStatePool.Rent(null);
        var reader = new MemoryPackReader(rows, state);
        mArrays = reader.ReadPackableArray<TRow>()!;
        reader.Dispose();
    }
}
