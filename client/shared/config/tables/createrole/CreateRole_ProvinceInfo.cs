using MemoryPack;

namespace Ordovan.Lanuch.Serializer;

/// <summary>A province on the map where players choose one for their city.</summary>
[MemoryPackable]
public sealed partial class CreateRole_ProvinceInfo
{
    public int ProvinceID { get; set; }

    /// <summary>The x coordinate of the province on the map for new players.</summary>
    public int PosX { get; set; }

    /// <summary>The y coordinate of the province on the map for new players.</summary>
    public int PosY { get; set; }

    /// <summary>
    /// How much room the province has for new players: a <see cref="ProvinceRoom"/>, and the id of its colours in the
    /// table CreateRole_ProvinceState.
    /// </summary>
    public int mShowState { get; set; } = (int)ProvinceRoom.Free;
}
