namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The source of the strategic map's pieces, which are made from the world's seed when they come into view, and of the
/// materials that colour them.
/// </summary>
public sealed class StrategicMapSource : IBackgroundSource
{
    const string Provinces = "Textures/Map/ProvinceIndexs4444/AreaIndexMap";
    const string Materials = "Textures/Map/Material/";
    const string States = "Textures/Map/StateInfoTexture/";
    const string Clouds = "Textures/Map/Effect/Fog";
    internal const string World = "Textures/CreatRoleMap/World";
    internal const string Land = "Textures/CreatRoleMap/Land";

    public object? Open(string path, Type type)
    {
        if (path == Materials + "MapCreateRoleMat" && type.IsAssignableFrom(typeof(Material)))
            return new LateAsset(CreateRoleMaterial, static () => [World, Land]);
        if (!type.IsAssignableFrom(typeof(Texture)))
            return null;
        if (path == Clouds)
            return new LateAsset(static () => Repeated(Assets.Load<Texture>("Textures/Map/Terrain/Variation")));
        if (path == States + "ProvinceIndexInfo")
            return MapTools.NewTable();
        if (path == States + "MapNormalFog")
            return CreateFogTable();
        return OpenPiece(path, Provinces, ProvincePiece.Create)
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
        var material = new Material(Shader.Named("Map/CreateRole")!) { Name = "MapCreateRoleMat" };
        material.Set(Shader.IdOf("_World"), Assets.Load<Texture>(World));
        material.Set(Shader.IdOf("_Land"), Assets.Load<Texture>(Land));
        return material;
    }
}
