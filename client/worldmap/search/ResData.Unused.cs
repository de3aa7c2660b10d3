namespace Ordovan.GameLogic.Scene.World;

/// <summary>Not in use. Fields of the map in lists, one for each part of the world, as tools store them.</summary>
public sealed class ResData : EngineObject
{
    public List<SerializableList> data { get; } = [];
}

/// <summary>Not in use. The fields in one part of the world.</summary>
public sealed class SerializableList
{
    public List<ResItem> data { get; } = [];

    public int Count => data.Count;

    public void Add(ResItem item) => data.Add(item);

    public ResItem Get(int index) => data[index];
}
