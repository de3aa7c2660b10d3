using static Ordovan.GameLogic.UI.RedeployButtonStyle;
using static Ordovan.GameLogic.UI.RedeployPanel.ShowButtonType;

namespace Ordovan.GameLogic.UI;

/// <summary>Decides which buttons the tile card shows. <see cref="TileCommands"/> says what they do.</summary>
static class TileButtons
{
    /// <summary>Returns the buttons for a place, from top to bottom.</summary>
    public static List<RedeployButtonStyle> For(ClickedPlace place) =>
        [.. GetButtonsOfKind(place).Union(place.WarFortCommands).Where(button => IsPossible(button, place))];

    /// <summary>
    /// The buttons for each kind of place. Estates and the buildings of alliances aren't listed, because tables have
    /// their buttons.
    /// </summary>
    public static readonly Dictionary<RedeployPanel.ShowButtonType, RedeployButtonStyle[]> ButtonsByKind = new()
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

    static IEnumerable<RedeployButtonStyle> GetButtonsOfKind(ClickedPlace place) =>
        place.Kind switch
        {
            Alliance_Build => GetButtonsOfFort(place).Select(static id => (RedeployButtonStyle)id),
            Personal_Build => GetButtonsOfEstate(place).Select(static id => (RedeployButtonStyle)id),
            var kind => ButtonsByKind.GetValueOrDefault(kind) ?? [],
        };

    /// <summary>Returns whether the player can use a button at this place now.</summary>
    static bool IsPossible(RedeployButtonStyle button, ClickedPlace place) =>
        button switch
        {
            // Armies
            Battle => place.IsAllowed(TileState.GRID_STATUS_BATTLE),
            AutoExpedition => place is { Building.AllianceName: "" } && place.IsAllowed(TileState.GRID_STATUS_BATTLE),
            GroupAttack => AdvancedOrders.CanSendTogether && CanAttackFromFort(place),
            GroupDefense or GroupConscript => AdvancedOrders.CanSendTogether,
            ForceAttack => place.Building is { CityType: not CityType.CONF_CITY_TYPE_S } && HasStorm(place),
            PVP => !IsPeace && IsInRuins(place),
            SaoDang => CanSweep(place),
            AutoSaoDang => AdvancedOrders.AreUnlocked && CanSweep(place) && IsSwitchedOn("OpenAutoSaoDang"),
            ZhuJun => place.IsAllowed(TileState.GRID_STATUS_DEFEND),
            AutoZhuJun => AdvancedOrders.AreUnlocked && !IsPeace && place.IsAllowed(TileState.GRID_STATUS_SEC_DEFEND),
            Sea_Defend => IsSettingOn("ShowSeaDefend")
                && API.Role.GuildName.Length > 0
                && place is { Building: null, Tile: var tile }
                && tile.GetTerrainType() == LayerSetting.TypeEnum.DepthSea
                && WorldMapManager.Instance.GetArea(tile.dataX, tile.dataY) is not null,
            // The player's own city shows these two only if armies or goods can come from another place.
            DiaoDong => !place.IsOwnBuilding || HasOtherCities || HasArmiesInForts,
            YunShu => place.IsOwnBuilding ? HasOtherCities : place.Building?.CitySort != eCitySort.FuShuCity,
            CaiJi => place.IsAllowed(TileState.GRID_STATUS_COLLECT),
            YanLian => place.IsAllowed(TileState.GRID_STATUS_TRAIN),
            SouXun => place.IsAllowed(TileState.GRID_STATUS_SEARCH),
            DaLao => place.IsAllowed(TileState.GRID_STATUS_SALVAGE),
            SearchTreasure => place.IsAllowed(TileState.GRID_STATUS_SINGULARITY_HUNT),
            Secrets => place.IsAllowed(TileState.GRID_STATUS_SINGULARITY_SECRETS),
            Address => place.IsAllowed(TileState.GRID_STATUS_SINGULARITY_ADDRESSING),
            Probe => place.IsAllowed(TileState.GRID_STATUS_SINGULARITY_PROBE),

            // Land and cities
            Abandon => CanGiveUp(place) && place.AbandonTime == 0,
            CancelAbandon => CanGiveUp(place) && place.AbandonTime > 0,
            Avoid => GetTruceCity(place) is { } city
                && city.CanManualOpenProtect()
                && !IsInRuins(place)
                && !Island.IsHidden(city.ServerX, city.ServerY),
            CancelAvoid => GetTruceCity(place) is { AvoidState: AvoidWarState.AVOID_WAR_MANUAL },
            MoveCity => CanMoveHere(place),
            ActivityMoveCity => CanMoveToRuins(place),
            SetMainCity or CityDefendUpgrade => place.OwnCity is not null,
            OccupationEffect => place.Detail?.Obstacle != MarchRefusals.ForNewcomers,

            // Forts and estates
            JianShe => HasRight(EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD)
                && AllianceBuildPanelService
                    .GetKinds(place.Tile)
                    .Exists(kind => AllianceBuildPanelService.IsSuitableLand(kind, place.Tile)),
            NewPersonal => !IsPeace
                && Tables.Get<DPersonalBuildInfoSer>()?.GetAllBuildConfig()?.Any(kind => kind.IsOfferedOn(place.Tile))
                    == true,
            BuildAlliance or BuildPersonal or HelpBuildPersonal => place.Building is not null
                && place.IsAllowed(TileState.GRID_STATUS_BUILD),
            Delete => place.IsBuildingOfAlliance,
            DeletePersonal => place.OwnEstate is { lAbandonTime: 0 },
            CancelDeletePersonal => place.OwnEstate is { lAbandonTime: > 0 },

            // Alliances and wars
            BuyPass => HasRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP) && CanHavePassage(place),
            mMarshall => !place.IsRallyPoint,
            mCancelMarshall => place.IsRallyPoint,
            DeclareWar => WarDeclaration.IsPossibleNow(place.Building),
            Stratagem => place.Building is { IsAtWar: true } && HasRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
            ThrowTone => place.Catapult
                is {
                    Result: not (
                        ThrowToneErrCode.CATE_NOT_GUILD
                        or ThrowToneErrCode.CATE_POWER_NOTFILL
                        or ThrowToneErrCode.CATE_NOTCAN_SELF
                    )
                },
            Declare => place.ReleaseChoice?.Choice == ReleaseOption.Release,
            CancelDeclare => place.ReleaseChoice?.Choice == ReleaseOption.Revoke,

            // Trade
            Trade_Trade => TradePlaces.FindFleetAt(place.Position.x, place.Position.y) is not null,
            Trade_Repay => HasFleetWithoutMoney(place),

            // Not in use
            Detail or AllianceArmy or Extend or AllianceWonderUpgrade or Reborn or Vargant => false,

            // All others are always possible.
            _ => true,
        };

    /// <summary>Returns whether a button looks disabled. A click on it then tells the player why.</summary>
    public static bool LooksDisabled(RedeployButtonStyle button, ClickedPlace place) =>
        button == ThrowTone && place.Catapult is not { Result: ThrowToneErrCode.CATE_SUCCEED }
        || button == ForceAttack && place.HasTruce;

    // ---------- armies

    /// <summary>
    /// Returns whether armies can sweep the place. Settings decide about cities and about the land of alliances.
    /// Wonders can't be swept during the peace of the first era.
    /// </summary>
    static bool CanSweep(ClickedPlace place) =>
        place.Building is { } city
            ? IsSwitchedOn("OpenFamousCitySaoDang") && !(IsPeace && city.isWonder())
            : place.Tile.resId > 0 && (!place.IsForAlliances || IsSwitchedOn("OpenGoldSaoDang"));

    /// <summary>
    /// Returns whether an attack is possible, at least for armies that march from a fort and so can go farther.
    /// </summary>
    static bool CanAttackFromFort(ClickedPlace place) =>
        place.IsAllowed(TileState.GRID_STATUS_BATTLE)
        || place.Detail?.Obstacle is MarchRefusals.TooFar or MarchRefusals.NeedsFort;

    /// <summary>Returns whether a stratagem of the alliance allows it to storm the city.</summary>
    static bool HasStorm(ClickedPlace place) =>
        API.DataService.Running<StratagemDataService>()
            ?.GetActiveStratagems(place.Position.x, place.Position.y)
            .Any(static stratagem =>
                stratagem.stragemID == StratagemRules.Storm && stratagem.allianceName == API.Role.GuildName
            ) == true;

    static bool HasOtherCities => API.DataService.Running<CityInfoService>()?.CityList.Count > 1;

    static bool HasArmiesInForts =>
        API.DataService.Running<ArmyInfoService>()
            ?.GetArmyGeneralsUID()
            .Exists(static army => army.ArmyPos == ARMY_POS.GUILD_FORT) == true;

    /// <summary>
    /// Returns whether a fleet of the player is at this trade house and couldn't pay for the goods of its voyage.
    /// </summary>
    static bool HasFleetWithoutMoney(ClickedPlace place) =>
        API.DataService.Running<ArmyInfoService>()
            ?.GetArmyBySeaborneTradePos(place.Position.x, place.Position.y)
            ?.Exists(static army =>
                API.DataService.Running<VivuzovedTradeDataService>()
                    ?.tradeHouseTaskRecord.GetDataByArmyUID(army.strUID)
                    ?.TaskState == TaskState.TH_TASK_STATE_NO_MONEY
            ) == true;

    // ---------- land and cities

    /// <summary>
    /// Returns whether the player can give the place up. Fields that they have just won from another player must be
    /// kept for a while. The land of the alliance can only be given up by officers.
    /// </summary>
    static bool CanGiveUp(ClickedPlace place) =>
        place.OwnField is { } land
            ? land.ProtectedUntil <= GameTime.GetServerTimestamp
            : place.IsOutpost || HasRight(EAllianceRight.GUILD_AUZ_DROP_GUILD_GRID);

    /// <summary>
    /// Returns the city if the player can ask for a truce for it, or null. It must be their own or, for an officer, one
    /// of their alliance.
    /// </summary>
    static WorldBuildInfo? GetTruceCity(ClickedPlace place) =>
        place.IsOwnBuilding
        || place is { IsBuildingOfAlliance: true, Building.PlayerUID.Length: > 0 }
            && HasRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD)
            ? place.Building
            : null;

    /// <summary>
    /// Returns whether the player's city can move to the place. This must be a small town that nobody holds, not even a
    /// player who is away and will return. Its province must be open to the player.
    /// </summary>
    static bool CanMoveHere(ClickedPlace place)
    {
        if (place.Building is not { PlayerUID: "" } town || !CityMoves.IsSmallTown(town.CityType))
            return false;
        if (Away.IsAway || place.Detail is not { Holder: "" })
            return false;
        if (WorldMapManager.Instance.GetArea(town.ServerX, town.ServerY)?.link != true)
            return false;
        if (Tables.Get<AncientCountrySerializer>() is not { } countries)
            return true;
        var province = countries.GetLandType(WorldMapManager.GetRegionProvinceId(place.Tile.areaID), out var land);
        return LandTypes.CanSettle(API.Role.AncientID, land, province?.AncientID ?? []);
    }

    /// <summary>Returns whether the player's city can move to this town of the ruins now.</summary>
    static bool CanMoveToRuins(ClickedPlace place) =>
        place.Building is { PlayerUID: "" } town
        && RuinsHours.CanCityMoveTo((int)town.CityType)
        && Ruins.CanJoin
        && !Away.IsAway
        && IsInRuins(place);

    static bool IsInRuins(ClickedPlace place) =>
        place.Building is { } city && Ruins.Contains(city.ServerX, city.ServerY);

    /// <summary>
    /// Returns whether the alliance needs a passage through this land, or has bought one. Enemies don't sell any.
    /// </summary>
    static bool CanHavePassage(ClickedPlace place) =>
        API.DataService.Running<WorldRegionService>() is { } land
        && (land.NeedsPassage(place.Tile.areaID) || land.HasBoughtPassage(place.Tile.areaID))
        && land.GetRelationByAllianceName(place.Building?.AllianceName ?? "") != eGuideRelation.GUILD_RELATION_ENEMY;

    // ---------- buttons from tables

    static List<int> GetButtonsOfEstate(ClickedPlace place)
    {
        if (
            place.Building is not { } build
            || Tables.Get<DPersonalBtnFunSer>()?.GetByCityType((int)build.CityType) is not { } row
        )
            return [];
        var isBuilt = build.Level > 0;
        return place.Info?.Adscription switch
        {
            TileAds.GRID_BELONG_SELF => isBuilt ? row.FSelfBtnFun : row.USelfBtnFun,
            TileAds.GRID_BELONG_ALLIANCE => isBuilt ? row.FGuildBtnFun : row.UGuildBtnFun,
            TileAds.GRID_BELONG_FRIEND_ALLIANCE => row.NeutralBtnFun,
            _ => row.EnemyBtnFun,
        };
    }

    static IEnumerable<int> GetButtonsOfFort(ClickedPlace place)
    {
        if (
            place.Building is not { } build
            || Tables.Get<DAllianceBtnFunSer>()?.GetByCityType((int)build.CityType) is not { } row
        )
            return [];
        var isBuilt = build is { Level: > 0, buildingState: not BuildingState.Building };
        var canManage = HasRight(EAllianceRight.GUILD_AUZ_MANAGE_GUILD_BUILD);
        IEnumerable<int> buttons = place.Info?.Adscription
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
        return HasRight(EAllianceRight.GUILD_AUZ_DESTORY_GUILD_BUILD)
            ? buttons.Concat(row.DestroyGuildBtnFun)
            : buttons;
    }

    // ---------- conditions that many buttons share

    public static bool IsPeace => API.DataService.Running<WorldTrendDataService>()?.InPeaceWorld() == true;

    static bool HasRight(EAllianceRight right) => API.Role.HasGuildRight(right);

    static bool IsSettingOn(string setting) => API.Text.GetGameConfigString(setting) == "1";

    /// <summary>Returns whether a kind of sweep is available. A console command can enable all of them.</summary>
    static bool IsSwitchedOn(string setting) => IsSettingOn(setting) || API.Setting.OpenAutoSaoDang;
}
