namespace Ordovan.GameLogic.Scene.World;

/// <summary>Not in use. The buildings of a city at each level, with their cells around its middle.</summary>
public sealed class CityConfig
{
    public readonly record struct Builder(int x, int y, byte id);

    public readonly record struct DataItem(byte level, int type, Builder[] builds)
    {
        public static readonly DataItem NONE = new(0, 0, []);
    }

    public DataItem[] datas = [];
}

/// <summary>Not in use. The buildings of a fort at each level, with their cells around its middle.</summary>
public sealed class FortressConfig
{
    public readonly record struct Builder(int x, int y, byte id);

    public readonly record struct DataItem(byte level, Builder[] builds);

    public DataItem[] datas = [];
}
