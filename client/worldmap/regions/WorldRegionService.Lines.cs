namespace Ordovan.GameLogic.Service;

// Colours the border of each held area by the relation between its holder and the player.
public sealed partial class WorldRegionService
{
    readonly Dictionary<string, Atlas?> mAreaUIAtlas = [];

    static string? GetLineName(RegionRelationLogic relation) =>
        relation switch
        {
            RegionRelationLogic.GUILD_RELATION_SELF => "LineGreen",
            RegionRelationLogic.GUILD_RELATION_SAME => "LineBlue",
            RegionRelationLogic.GUILD_RELATION_FRIEND => "LineMazarine",
            RegionRelationLogic.GUILD_RELATION_ENEMY or RegionRelationLogic.GUILD_RELATION_ENEMY_GROUP_NOGUILD =>
                "LineLightRed",
            RegionRelationLogic.GUILD_RELATION_NULL or RegionRelationLogic.GUILD_RELATION_NEUTRALITY => "LineYellow",
            // Land without a holder keeps the map's usual lines.
            _ => null,
        };

    /// <summary>Colours the borders of all held areas by the relation between the holder and the player.</summary>
    public void SetAreaUIAtlas()
    {
        foreach (var state in Holders.Values)
            SetAreaUIAtlas(state);
        Tile.RepaintLine();
    }

    /// <summary>Colours the borders of an area by the relation between its holder and the player.</summary>
    public void SetAreaUIAtlas(RegionState region)
    {
        if (GetArea(region.AreaID) is { } area)
            area.lineAtlas = GetLineName(API.MapRelationTools.GetRegionRelationLogic(region)) is { } lineName
                ? GetLineAtlas(lineName)
                : null;
    }

    Atlas? GetLineAtlas(string name)
    {
        if (!mAreaUIAtlas.TryGetValue(name, out var atlas))
            mAreaUIAtlas[name] = atlas = Assets
                .Load<SceneObject>(ResourceDefine.Map_LineAtlas_Path + name)
                ?.Get<Atlas>();
        return atlas;
    }
}
