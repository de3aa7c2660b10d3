namespace Ordovan.GameLogic.Scene.World;

/// <summary>Not in use. The buildings of a city at each level, with their cells around its middle.</summary>
public sealed class CityConfig
{
    /// <summary>A building, with its cell relative to the middle of the city.</summary>
    public readonly record struct Builder(int x, int y, byte id);

    /// <summary>The buildings of a city at one level.</summary>
    public readonly record struct DataItem(byte level, int type, Builder[] builds)
    {
        public static readonly DataItem NONE = new(0, 0, []);
    }

    public DataItem[] datas = [];
}

/// <summary>Not in use. The buildings of a fort at each level, with their cells around its middle.</summary>
public sealed class FortressConfig
{
    /// <summary>A building, with its cell relative to the middle of the fort.</summary>
    public readonly record struct Builder(int x, int y, byte id);

    /// <summary>The buildings of a fort at one level.</summary>
    public readonly record struct DataItem(byte level, Builder[] builds);

    public DataItem[] datas = [];
}
