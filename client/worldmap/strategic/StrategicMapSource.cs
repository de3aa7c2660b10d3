namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The source of the strategic map's pieces, which are made from the world's seed when they come into view, and of the
/// materials that colour them.
/// </summary>
public sealed class StrategicMapSource : IBackgroundSource
{
    internal const string Clouds = "Textures/Map/Effect/Fog";
    internal const string World = "Textures/CreatRoleMap/World";
    internal const string Land = "Textures/CreatRoleMap/Land";

    const string PaintedWorldName = "MapCreateRoleMat";

    /// <summary>The material that shows the painted world, coloured by the state of its land.</summary>
    internal static readonly string PaintedWorld = ResourceDefine.WorldMap_Material + PaintedWorldName;

    /// <summary>The table that says which areas are covered by fog.</summary>
    internal static readonly string FogTable = ResourceDefine.WorldMap_StateTexture + "MapNormalFog";

    /// <summary>Not in use: the table for the colours of the nations.</summary>
    internal static readonly string ProvinceTable = ResourceDefine.WorldMap_StateTexture + "ProvinceIndexInfo";

    public object? Open(string path, Type type)
    {
        if (path == PaintedWorld && type.IsAssignableFrom(typeof(Material)))
            return new LateAsset(CreateRoleMaterial, static () => [World, Land]);
        if (!type.IsAssignableFrom(typeof(Texture)))
            return null;
        if (path == Clouds)
            return new LateAsset(static () => Repeated(Assets.Load<Texture>("Textures/Map/Terrain/Variation")));
        if (path == ProvinceTable)
            return MapTools.NewTable();
        if (path == FogTable)
            return CreateFogTable();
        return OpenPiece(path, ResourceDefine.AREA_BIG_SIDE_FRAGINDEX, ProvincePiece.Create)
            ?? OpenPiece(path, ResourceDefine.AREAFRAGINDEX, AreaPiece.Create);
    }

    /// <summary>
    /// Creates a piece if the path is that of one. Such a path ends with two digits for the column and two for the row.
    /// </summary>
    static Texture? OpenPiece(string path, string head, Func<int, int, Texture?> make)
    {
        if (!path.StartsWith(head, StringComparison.Ordinal) || path.Length != head.Length + 4)
            return null;
        return int.TryParse(path.AsSpan(head.Length), out var place) ? make(place / 100, place % 100) : null;
    }

    static Texture CreateFogTable()
    {
        var table = MapTools.NewTable();
        var white = new Color32[table.Width * table.Height];
        Array.Fill(white, new Color32(255, 255, 255));
        // Id 0 is sea without an area, which has no fog. Sea that belongs to an area has fog like land.
        white[0] = default;
        table.SetAll(white);
        return table;
    }

    static Texture? Repeated(Texture? texture)
    {
        if (texture is not null)
            texture.Wrap = Wrapping.Repeat;
        return texture;
    }

    static Material CreateRoleMaterial()
    {
        var material = new Material(Shader.Named("Map/CreateRole")!) { Name = PaintedWorldName };
        material.Set(Shader.IdOf("_World"), Assets.Load<Texture>(World));
        material.Set(Shader.IdOf("_Land"), Assets.Load<Texture>(Land));
        return material;
    }
}
