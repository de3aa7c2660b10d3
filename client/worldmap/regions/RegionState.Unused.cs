namespace Ordovan.GameLogic.Service;

// Members that nothing uses yet.
public sealed partial class RegionState
{
    /// <summary>The same as <see cref="HeldBy"/>.</summary>
    public RegionAds Adscrip => HeldBy;

    /// <summary>The tile in the middle of the area.</summary>
    public IntVector2 centerPos =>
        MapResInitManager.INSTANCE.GetTileMapData()?.GetAreaByIndex((ushort)AreaID)?.center ?? default;

    /// <summary>
    /// The relation of the alliance in <see cref="GuildName"/> to the player's. <see
    /// cref="eGuideRelation.GUILD_RELATION_NULL"/> if there is none.
    /// </summary>
    public eGuideRelation eRelation =>
        API.DataService.Running<WorldRegionService>()?.GetRelationByAllianceName(GuildName)
        ?? eGuideRelation.GUILD_RELATION_NULL;
}
