using static Ordovan.GameLogic.UI.RedeployButtonStyle;
using static Ordovan.GameLogic.UI.RedeployPanel.ShowButtonType;
using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.UI;

public sealed partial class RedeployPanel
{
    /// <summary>
    /// The kind of the clicked tile from the player's point of view, which decides the buttons on the card.
    /// </summary>
    public enum ShowButtonType
    {
        None = -1,

        /// <summary>The player's main city.</summary>
        MainCity_Mine = 0,

        /// <summary>
        /// A city that is held by somebody outside of the player's alliance. On the island, cities of fellow members
        /// count too.
        /// </summary>
        MainCity_Enemy = 1,

        /// <summary>A place that nobody holds, or a building of strangers.</summary>
        Tile_None = 2,

        /// <summary>A field of somebody outside of the player's alliance.</summary>
        Tile_Enemy = 3,

        /// <summary>A field of another member of the player's alliance.</summary>
        Tile_Ally = 4,

        /// <summary>A field of the player.</summary>
        Tile_Mine = 5,

        /// <summary>
        /// A free place at sea, or in an area of the player or their alliance, where alliances can build.
        /// </summary>
        Tile_Build = 6,

        /// <summary>
        /// A town or island that nobody holds, except for the towns of <see cref="NPC_City_Activity"/>.
        /// </summary>
        NPC_City = 7,

        /// <summary>Not in use: a fort that an alliance is building.</summary>
        Alliance_FortBuild = 8,

        /// <summary>Not in use: a fort of an alliance.</summary>
        Alliance_Fort = 9,

        /// <summary>A branch city of the player.</summary>
        SubCity_Mine = 10,

        /// <summary>An outpost of the player.</summary>
        FuShuCity_Mine = 11,

        /// <summary>A city of another member of the player's alliance.</summary>
        Alliance_City = 12,

        /// <summary>A famous city of the player's alliance.</summary>
        Alliance_CitySA = 13,

        /// <summary>A famous city that nobody holds.</summary>
        NPC_CitySA = 14,

        /// <summary>A river or a lake.</summary>
        Ocean = 15,

        /// <summary>A bridge or port that the player or their alliance holds.</summary>
        Port = 16,

        /// <summary>A field that only alliances can hold, and that belongs to the player's.</summary>
        AllianceGold = 17,

        /// <summary>A wonder that the player's alliance doesn't hold.</summary>
        Wonder = 18,

        // Product, Castle, Info, Arena, Guard and Base aren't in use.
        Product = 19,
        Castle = 20,
        Info = 21,
        Arena = 22,

        /// <summary>A wonder of the player's alliance.</summary>
        AllianceWonder = 23,
        Guard = 24,
        Base = 25,

        /// <summary>A town of middle size that nobody holds. In the ruins, players can move there.</summary>
        NPC_City_Activity = 26,

        // The kinds from BIGGuard to Res_BARRACKS aren't in use.
        BIGGuard = 27,
        Spring_Holy = 28,
        Res_Holy = 29,
        Res_131 = 30,
        Res_132 = 31,
        Res_133 = 32,
        Res_134 = 33,
        Res_BARRACKS = 34,

        /// <summary>A building of the player's alliance. A table contains its buttons.</summary>
        Alliance_Build = 40,

        /// <summary>
        /// An estate, or another building that belongs to no alliance, such as a trade house. A table contains its
        /// buttons.
        /// </summary>
        Personal_Build = 41,
    }

    /// <summary>
    /// The buttons for each kind of place, from top to bottom. Each button also has its own condition in its command.
    /// </summary>
    static readonly Dictionary<ShowButtonType, RedeployButtonStyle[]> ShowStyleList = new()
    {
        [MainCity_Mine] =
        [
            MainCity,
            ZhuJun,
            AutoZhuJun,
            DiaoDong,
            YunShu,
            Avoid,
            CancelAvoid,
            GroupDefense,
            CityDefendUpgrade,
            Help,
            CityStat,
        ],
        [SubCity_Mine] =
        [
            MainCity,
            ZhuJun,
            AutoZhuJun,
            DiaoDong,
            YunShu,
            SetMainCity,
            SetAffiliatedCity,
            ChangeName,
            Avoid,
            CancelAvoid,
            GroupDefense,
            CityDefendUpgrade,
            Declare,
            CancelDeclare,
            CityStat,
        ],
        [FuShuCity_Mine] =
        [
            ZhuJun,
            AutoZhuJun,
            SetMainCity,
            SetSubCity,
            Avoid,
            CancelAvoid,
            Abandon,
            CancelAbandon,
            GroupDefense,
            CityDefendUpgrade,
            Declare,
            CancelDeclare,
            CityStat,
        ],
        [MainCity_Enemy] = [Battle, GroupAttack, DeclareWar, ForceAttack, ThrowTone, BuyPass],
        [Alliance_City] =
        [
            Battle,
            ZhuJun,
            AutoZhuJun,
            YunShu,
            PVP,
            Avoid,
            CancelAvoid,
            GroupDefense,
            Declare,
            CancelDeclare,
        ],
        [Alliance_CitySA] =
        [
            ZhuJun,
            SaoDang,
            AutoSaoDang,
            AutoZhuJun,
            Stratagem,
            YunShu,
            OccupationEffect,
            AllianceCitySUpgrade,
            GroupDefense,
            CityStat,
        ],
        [NPC_City] = [Battle, GroupAttack, MoveCity],
        [NPC_City_Activity] = [ActivityMoveCity, Battle, GroupAttack],
        [NPC_CitySA] = [Battle, GroupAttack, OccupationEffect, AutoExpedition, CityStat],
        [Wonder] = [Battle, GroupAttack, AutoExpedition],
        [AllianceWonder] = [ZhuJun, SaoDang, AutoSaoDang, AutoZhuJun, YunShu, AllianceCitySUpgrade, GroupDefense],
        [Port] = [ZhuJun, AutoZhuJun, GroupDefense],
        [Tile_Mine] = [SaoDang, AutoSaoDang, ZhuJun, AutoZhuJun, CaiJi, YanLian, NewPersonal, Abandon, CancelAbandon],
        [Tile_Ally] = [ZhuJun, AutoZhuJun, YanLian],
        [Tile_Enemy] = [Battle, GroupAttack, BuyPass],
        [Tile_None] = [Battle, GroupAttack, SouXun, DaLao, SearchTreasure, Secrets, Address, Probe, BuyPass],
        [Tile_Build] =
        [
            Battle,
            GroupAttack,
            SouXun,
            DaLao,
            SearchTreasure,
            Secrets,
            Address,
            Probe,
            Sea_Defend,
            JianShe,
        ],
        [AllianceGold] = [SaoDang, AutoSaoDang, ZhuJun, AutoZhuJun, Abandon, CancelAbandon],
        [Ocean] = [Sea_Defend],
    };

    static string Alliance => API.Role.GuildName;

    static bool IsOwnAlliance(string alliance) => alliance.Length > 0 && alliance == Alliance;

    /// <summary>Returns the buttons for a kind of place. For some kinds of buildings they come from a table.</summary>
    IEnumerable<RedeployButtonStyle> GetButtons(ShowButtonType type) =>
        type switch
        {
            Alliance_Build => AllianceBuildButtons().Select(static id => (RedeployButtonStyle)id),
            Personal_Build => PersonalBuildButtons().Select(static id => (RedeployButtonStyle)id),
            _ => ShowStyleList.GetValueOrDefault(type) ?? [],
        };

    /// <summary>Returns what a tile is to the player, which decides the buttons that they get.</summary>
    ShowButtonType GetShowType(Tile tile, TileInfo? info)
    {
        if (mBuildInfo is null && tile.resId <= 1 && tile.resLevel <= 1)
        {
            var ground = tile.GetTerrainType();
            if (tile.areaID == 0 && ground != LayerSetting.TypeEnum.DepthSea || ground == LayerSetting.TypeEnum.Lake)
                return Ocean;
            if (ground == LayerSetting.TypeEnum.DepthSea)
                return Tile_Build;
        }
        return mBuildInfo?.CityType switch
        {
            >= CityType.CONF_CITY_TYPE_PERSONAL_MIN and <= CityType.CONF_CITY_TYPE_PERSONAL_Max => Personal_Build,
            >= CityType.CONF_CITY_TYPE_MIN and <= CityType.CONF_CITY_TYPE_ALLIANCE_MAX => IsOwnAlliance(
                mBuildInfo.AllianceName
            )
                ? Alliance_Build
                : Tile_None,
            >= CityType.CONF_CITY_TYPE_C_0 and <= CityType.CONF_CITY_TYPE_S or CityType.CONF_CITY_TYPE_ISLAND =>
                GetMainCityShowType(mBuildInfo),
            CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT => mBuildInfo.PlayerUID == API.Role.UniqueId
            || IsOwnAlliance(mBuildInfo.AllianceName)
                ? Port
                : Tile_None,
            >= CityType.CONF_CITY_TYPE_WONDER_1 and <= CityType.CONF_CITY_TYPE_WONDER_30 => IsOwnAlliance(
                mBuildInfo.AllianceName
            )
                ? AllianceWonder
                : Wonder,
            _ => GetAdscriptionShowType(tile, info),
        };
    }

    static ShowButtonType GetMainCityShowType(WorldBuildInfo city)
    {
        if (API.DataService.Running<CityInfoService>() is { } cities && city.PlayerUID == API.Role.UniqueId)
        {
            if (cities.GetCityByPos(city.ServerX, city.ServerY) is { } ownCity)
                return ownCity.nMainCity ? MainCity_Mine : SubCity_Mine;
            if (cities.GetExtraCityByPos(city.ServerX, city.ServerY) is not null)
                return FuShuCity_Mine;
        }
        var isFamous = city.CityType == CityType.CONF_CITY_TYPE_S;
        // On the island even members of the same alliance are enemies.
        if (IsOwnAlliance(city.AllianceName) && !Island.IsHidden(city.ServerX, city.ServerY))
            return isFamous ? Alliance_CitySA : Alliance_City;
        if (city.PlayerUID.Length > 0 || city.AllianceName.Length > 0)
            return MainCity_Enemy;
        if (isFamous)
            return NPC_CitySA;
        return RuinsHours.CanCityMoveTo((int)city.CityType) ? NPC_City_Activity : NPC_City;
    }

    /// <summary>Returns the kind of a tile without a building.</summary>
    ShowButtonType GetAdscriptionShowType(Tile tile, TileInfo? info)
    {
        if (OwnField is not null)
            return Tile_Mine;
        switch (info?.Adscription)
        {
            case TileAds.GRID_BELONG_SELF:
                return Tile_Mine;
            case TileAds.GRID_BELONG_ALLIANCE:
                return IsForAlliances(tile) && IsOwnAlliance(info.AllianceName) ? AllianceGold : Tile_Ally;
            case null or TileAds.GRID_BELONG_NULL:
                return bCanAllianceBuild(tile) ? Tile_Build : Tile_None;
            default:
                return Tile_Enemy;
        }
    }

    /// <summary>
    /// Returns whether only alliances can hold the tile, as with veins of gold and the yards where soldiers are
    /// trained.
    /// </summary>
    static bool IsForAlliances(Tile tile) =>
        Tables.Get<ResourcesBlockSerializer>()?.GetRessourceInfo(tile.resId, tile.resLevel)?.IsForAlliances == true;

    /// <summary>
    /// Returns whether a tile is in a place where the player's alliance can build. The whole sea is. On land, the area
    /// must belong to the player or the alliance, and its province must have no ruins, because battles take place
    /// there.
    /// </summary>
    static bool bCanAllianceBuild(Tile tile) =>
        tile.GetTerrainType() == LayerSetting.TypeEnum.DepthSea
        || API.DataService.Running<WorldRegionService>()?.bHasMyOrAllianceArea(tile.areaID) == true
            && !Ruins.ContainsInAnyEra(WorldMapManager.GetRegionProvinceId(tile.areaID));

    // ---------- buildings

    List<int> PersonalBuildButtons()
    {
        if (
            mBuildInfo is not { } build
            || Tables.Get<DPersonalBtnFunSer>()?.GetByCityType((int)build.CityType) is not { } row
        )
            return [];
        var isBuilt = build.Level > 0;
        return mTileInfo?.Adscription switch
        {
            TileAds.GRID_BELONG_SELF => isBuilt ? row.FSelfBtnFun : row.USelfBtnFun,
            TileAds.GRID_BELONG_ALLIANCE => isBuilt ? row.FGuildBtnFun : row.UGuildBtnFun,
            TileAds.GRID_BELONG_FRIEND_ALLIANCE => row.NeutralBtnFun,
            _ => row.EnemyBtnFun,
        };
    }

    IEnumerable<int> AllianceBuildButtons()
    {
        if (
            mBuildInfo is not { } build
            || Tables.Get<DAllianceBtnFunSer>()?.GetByCityType((int)build.CityType) is not { } row
        )
            return [];
        var isBuilt = build is { Level: > 0, buildingState: not BuildingState.Building };
        var canManage = API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD);
        IEnumerable<int> buttons = mTileInfo?.Adscription
            is not (TileAds.GRID_BELONG_ALLIANCE or TileAds.GRID_BELONG_NULL)
            ? row.EnemyBtnFun
            : (isBuilt, IsPeace) switch
            {
                (true, true) => [.. row.FPeaceGuildBtnFun, .. canManage ? row.FPeaceManageGuildBtnFun : []],
                (true, false) => [.. row.FGuildBtnFun, .. canManage ? row.FManageGuildBtnFun : []],
                (false, true) => row.UPeaceGuildBtnFun,
                (false, false) => [.. canManage ? row.UManageGuildBtnFun : [], .. row.UGuildBtnFun],
            };
        // The alliance's buildings offer a common defence only from this era on. Cities don't wait for it, and the
        // server has no such limit.
        if (
            API.DataService.Running<WorldTrendDataService>()
            is not { CurAgeId: >= WorldTrendHelper.EraIndex.ERA_INDEX_KINGDOM }
        )
            buttons = buttons.Where(static id => id != (int)GroupDefense);
        return API.Role.HasGuildRight(EAllianceRight.GUILD_AUZ_DESTORY_GUILD_BUILD)
            ? buttons.Concat(row.DestroyGuildBtnFun)
            : buttons;
    }
}
