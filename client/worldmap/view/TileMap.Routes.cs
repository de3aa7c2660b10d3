namespace Ordovan.GameLogic.Scene.World;

/// <summary>Which areas a march may pass.</summary>
public sealed partial class TileMap
{
    public void LoadNavMeshData() => BuildOceanConnection();

    public void BuildOceanConnection()
    {
        foreach (var area in mapData.areas.Values) if (area.type == AreaType.J) area.linkOcean = true;
    }

    public void SetOceanLink(ushort index, bool block)
    {
        if (mapData.GetAreaByIndex(index) is { } area) area.linkOcean = !block;
    }
    public void SetAreaForceLink(ushort index, bool link)
    {
        if (mapData.GetAreaByIndex(index) is { } area) area.forceLink = link;
    }
    public void SetAreaBlock(ushort index, bool block)
    {
        if (mapData.GetAreaByIndex(index) is not { } area) return;
        area.link = !block;
        if (area.type == AreaType.N) area.linkOcean = !block;
    }
    public bool IsNeightbor(ushort lhd, ushort rhd) => mapData.GetAreaByIndex(lhd)?.IsNeightbor(rhd) ?? false;
}
