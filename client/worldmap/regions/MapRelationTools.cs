using static Ordovan.GameLogic.Service.RegionRelationLogic;
using RegionState = Ordovan.GameLogic.Service.RegionState;

namespace Ordovan.GameLogic.Tools;

/// <summary>
/// The relation of the holder of an area, a tile, a building or a march to the player, and the colour that shows it.
/// </summary>
public sealed partial class MapRelationTools
{
    // The colours of areas on the small map and on the map of the whole world, by the relation of their holder to the
    // player.
    public readonly Color MINIMAP_COLOR_REGION_MINE = Rgba(0, 255, 0, 180);
    public readonly Color MINIMAP_COLOR_REGION_ALLY = Rgba(38, 38, 227, 200);
    public readonly Color MINIMAP_COLOR_REGION_FRIEND = Rgba(0, 170, 255, 100);
    public readonly Color MINIMAP_COLOR_REGION_NEUTRAL = Rgba(255, 205, 0, 50);
    public readonly Color MINIMAP_COLOR_REGION_ENEMY = Rgba(168, 0, 0, 180);

    /// <summary>The colour of land that alliances or their members hold, while the player has no alliance.</summary>
    public readonly Color MINIMAP_COLOR_REGION_ENEMY_ALL = Rgba(255, 90, 0, 90);
    public readonly Color MINIMAP_COLOR_REGION_NULL = Rgba(0, 0, 0, 0);

    // The colours of names on the map, by the relation of the holder to the player.
    public readonly Color SCENE_COLOR_REGION_MINE = Rgba(80, 209, 57);
    public readonly Color SCENE_COLOR_REGION_ALLY = Rgba(83, 192, 237);
    public readonly Color SCENE_COLOR_REGION_FRIEND = Rgba(200, 150, 71);
    public readonly Color SCENE_COLOR_REGION_NEUTRAL = Rgba(191, 177, 112);
    public readonly Color SCENE_COLOR_REGION_ENEMY = Rgba(255, 59, 59);
    public readonly Color SCENE_COLOR_REGION_NPC = Rgba(217, 217, 217);

    static WorldRegionService? Regions => API.DataService.Running<WorldRegionService>();
    static bool IsInAlliance => API.Role.GuildName.Length > 0;

    // ---------- relations

    public RegionRelationLogic GetRelationByAlliance(string GuildName) =>
        Regions?.GetRelationByAllianceName(GuildName) switch
        {
            eGuideRelation.GUILD_RELATION_SELF => GUILD_RELATION_SAME,
            eGuideRelation.GUILD_RELATION_FRIEND
            or eGuideRelation.GUILD_RELATION_AFFILIATED
            or eGuideRelation.GUILD_RELATION_GET_AFFILIATE => GUILD_RELATION_FRIEND,
            eGuideRelation.GUILD_RELATION_ENEMY => GUILD_RELATION_ENEMY,
            _ => GUILD_RELATION_NULL,
        };

    /// <summary>Returns the relation between the player and the holder of an area.</summary>
    public RegionRelationLogic GetRegionRelationLogic(int regionId) =>
        Regions?.HolderOf(regionId) is { } state ? GetRegionRelationLogic(state) : GUILD_RELATION_NPC;

    /// <summary>Returns the relation between the player and the holder of an area.</summary>
    public RegionRelationLogic GetRegionRelationLogic(RegionState region) =>
        GetRegionAds(region) switch
        {
            RegionAds.None => GUILD_RELATION_NPC,
            RegionAds.Mine => GUILD_RELATION_SELF,
            _ when Island.IsAreaHidden(region.AreaID) => GUILD_RELATION_ENEMY,
            _ when region.GuildName.Length == 0 => GUILD_RELATION_NEUTRALITY,
            _ when !IsInAlliance => GUILD_RELATION_ENEMY_GROUP_NOGUILD,
            _ => GetRelationByAlliance(region.GuildName),
        };

    /// <summary>Returns the relation between the player and the holder of a tile.</summary>
    /// <param name="tileAds">The relation that the server has sent for the tile. If it has sent none, or if holders on
    /// the island are secret, the names decide.</param>
    public RegionRelationLogic GetRegionRelationLogic(
        int posX,
        int posY,
        string allianceName,
        string playerName,
        string playerUID,
        TileAds tileAds
    )
    {
        if (tileAds != TileAds.GRID_BELONG_NULL && !Island.IsHidden(posX, posY))
            return tileAds switch
            {
                TileAds.GRID_BELONG_SELF => GUILD_RELATION_SELF,
                TileAds.GRID_BELONG_ALLIANCE => GUILD_RELATION_SAME,
                TileAds.GRID_BELONG_FRIEND_ALLIANCE => GUILD_RELATION_FRIEND,
                TileAds.GRID_BELONG_EMENY_ALLIANCE => GUILD_RELATION_ENEMY,
                _ => GUILD_RELATION_NEUTRALITY,
            };
        if (playerUID.Length > 0 && playerUID == API.Role.UniqueId)
            return GUILD_RELATION_SELF;
        return GetRegionRelationLogic(playerName, allianceName);
    }

    /// <summary>
    /// Returns the relation between the player and a holder, by the names of the holder and their alliance.
    /// </summary>
    public RegionRelationLogic GetRegionRelationLogic(string playerName, string allianceName)
    {
        if (playerName.Length > 0 && playerName == API.Role.Name)
            return GUILD_RELATION_SELF;
        if (playerName.Length == 0 && allianceName.Length == 0)
            return GUILD_RELATION_NPC;
        return IsInAlliance ? GetRelationByAlliance(allianceName) : GUILD_RELATION_ENEMY_GROUP_NOGUILD;
    }

    /// <summary>
    /// Returns the relation to a building's holder. The building's own data decides: it can be newer than that of its
    /// area, and a port can stand on the land of somebody else.
    /// </summary>
    public RegionRelationLogic GetRegionRelationLogic(WorldBuildInfo build)
    {
        if (
            build.CityType
            is CityType.CONF_CITY_TYPE_BIG_TREASURE
                or >= CityType.CONF_CITY_TYPE_MIN
                and <= CityType.CONF_CITY_TYPE_PERSONAL_Max
        )
            return GetRegionRelationLogic(
                build.ServerX,
                build.ServerY,
                build.AllianceName,
                build.PlayerName,
                build.PlayerUID,
                TileAds.GRID_BELONG_NULL
            );
        if (WorldMapManager.Instance.GetArea(build.ServerX, build.ServerY) is not { } area)
            return GUILD_RELATION_NPC;
        return GetRegionRelationLogic(new RegionState(area.index, build.PlayerUID, build.AllianceName));
    }

    /// <summary>Returns whether an area belongs to the player, their alliance, somebody else or nobody.</summary>
    public RegionAds GetRegionAds(RegionState region)
    {
        if (region.PlayerUID.Length > 0 && region.PlayerUID == API.Role.UniqueId)
            return RegionAds.Mine;
        if (region.GuildName.Length == 0)
            return region.PlayerUID.Length > 0 ? RegionAds.Other : RegionAds.None;
        return region.GuildName == API.Role.GuildName ? RegionAds.Ally : RegionAds.Other;
    }

    /// <summary>Returns the relation between the player and the owner of an army.</summary>
    public MarchInfo.Relation GetMarchRelation(string playerName, string allianceName)
    {
        if (playerName.Length > 0 && playerName == API.Role.Name)
            return MarchInfo.Relation.REL_TYPE_MINE;
        if (!IsInAlliance || playerName.Length == 0 && allianceName.Length == 0)
            return MarchInfo.Relation.REL_TYPE_STRANGER;
        // Use the same relations as the server does for marches.
        return GetRelationByAlliance(allianceName) switch
        {
            GUILD_RELATION_SAME => MarchInfo.Relation.REL_TYPE_GUILD,
            GUILD_RELATION_ENEMY => MarchInfo.Relation.REL_TYPE_ENEMY,
            _ => MarchInfo.Relation.REL_TYPE_STRANGER,
        };
    }

    /// <summary>
    /// Returns the relation to an army that stands somewhere. On the island every other player counts as an enemy,
    /// because alliances are secret there.
    /// </summary>
    public MarchInfo.Relation GetMarchRelation(ArmyPosBase army) =>
        Island.IsHidden(army)
            ? MarchInfo.Relation.REL_TYPE_ALERT_ENEMY
            : GetMarchRelation(army.playerName, army.allianceName);

    // ---------- colours and icons

    public Color GetSceneRelationColor(RegionRelationLogic eRelation) =>
        eRelation switch
        {
            GUILD_RELATION_SELF => SCENE_COLOR_REGION_MINE,
            GUILD_RELATION_NULL or GUILD_RELATION_NEUTRALITY => SCENE_COLOR_REGION_NEUTRAL,
            GUILD_RELATION_SAME => SCENE_COLOR_REGION_ALLY,
            GUILD_RELATION_FRIEND => SCENE_COLOR_REGION_FRIEND,
            GUILD_RELATION_ENEMY or GUILD_RELATION_ENEMY_GROUP_NOGUILD => SCENE_COLOR_REGION_ENEMY,
            _ => SCENE_COLOR_REGION_NPC,
        };

    public Color GetSceneRelationColor(
        int posX,
        int posY,
        string allianceName,
        string playerName,
        string playerUID,
        TileAds tileAds
    ) => GetSceneRelationColor(GetRegionRelationLogic(posX, posY, allianceName, playerName, playerUID, tileAds));

    /// <summary>Returns the colour that shows the relation between the player and the holder of a building.</summary>
    public Color GetSceneRelationColor(WorldBuildInfo? build) =>
        build is null ? SCENE_COLOR_REGION_NPC : GetSceneRelationColor(GetRegionRelationLogic(build));

    /// <summary>
    /// Returns the colour of an area. The land of the player, their alliance and its enemies has fixed colours. Other
    /// land has the colour of its holder's nation, if there is one.
    /// </summary>
    public Color GetMinimapColorByRegionState(RegionState info)
    {
        var relation = GetRegionRelationLogic(info);
        return
            relation is not (GUILD_RELATION_SELF or GUILD_RELATION_SAME or GUILD_RELATION_ENEMY)
            && info.GuildName.Length > 0
            && API.DataService.Running<AllianceService>() is { } allianceService
            && allianceService.NationUsedClr.TryGetValue(info.GuildName, out var colorId)
            ? allianceService.GetAllianceClrByID(colorId)
            : GetMinimapColor(relation);
    }

    Color GetMinimapColor(RegionRelationLogic relation) =>
        relation switch
        {
            GUILD_RELATION_SELF => MINIMAP_COLOR_REGION_MINE,
            GUILD_RELATION_SAME => MINIMAP_COLOR_REGION_ALLY,
            GUILD_RELATION_ENEMY => MINIMAP_COLOR_REGION_ENEMY,
            GUILD_RELATION_FRIEND => MINIMAP_COLOR_REGION_FRIEND,
            GUILD_RELATION_ENEMY_GROUP_NOGUILD => MINIMAP_COLOR_REGION_ENEMY_ALL,
            GUILD_RELATION_NPC => MINIMAP_COLOR_REGION_NULL,
            _ => MINIMAP_COLOR_REGION_NEUTRAL,
        };

    /// <summary>
    /// Returns the name of the sprite for a city, which shows the relation of its holder to the player.
    /// </summary>
    /// <param name="ownSprite">The first part of the sprite's name, for cities that have their own sprite for each
    /// relation. Empty for the usual sprites.</param>
    public string GetRegionRelationIcon(int regionId, string ownSprite = "")
    {
        var relation = GetRegionRelationLogic(regionId);
        if (ownSprite.Length > 0)
        {
            // The player's own cities have the same sprite as those of their alliance.
            var shownRelation = relation == GUILD_RELATION_SELF ? GUILD_RELATION_SAME : relation;
            return $"{ownSprite}_{(int)shownRelation}";
        }
        return relation switch
        {
            GUILD_RELATION_SELF or GUILD_RELATION_SAME => "UI_WorldMap_City_Self",
            GUILD_RELATION_NPC => "UI_WorldMap_City_NoOwner",
            GUILD_RELATION_FRIEND => "UI_WorldMap_City_Ally",
            GUILD_RELATION_ENEMY or GUILD_RELATION_ENEMY_GROUP_NOGUILD => "UI_WorldMap_City_Enemy",
            _ => "UI_WorldMap_City_Neutrality",
        };
    }

    static Color Rgba(int red, int green, int blue, int alpha = 255) =>
        new(red / 255f, green / 255f, blue / 255f, alpha / 255f);
}
