namespace Ordovan.GameLogic.Scene.World;

/// <summary>Not in use. Fields of the map as tools keep them: in lists, each for a part of the world.</summary>
public sealed class ResData : EngineObject
{
    public List<SerializableList> data { get; } = [];
}

public sealed class SerializableList
{
    public List<ResItem> data { get; } = [];

    public int Count => data.Count;
    public void Add(ResItem item) => data.Add(item);
    public ResItem Get(int index) => data[index];
}
