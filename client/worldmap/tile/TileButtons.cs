using static Ordovan.GameLogic.UI.PlaceKind;
using static Ordovan.GameLogic.UI.TileCommand;

namespace Ordovan.GameLogic.UI;

/// <summary>Decides which buttons the tile card shows. <see cref="TileCommands"/> says what they do.</summary>
static class TileButtons
{
    /// <summary>Returns the buttons for a place, from top to bottom.</summary>
    public static List<TileCommand> For(ClickedPlace place)
    {
        var buttons = GetButtonsOfKind(place)
            .Union(place.MarchesFromWarFort)
            .Where(button => IsPossible(button, place))
            .ToList();
        // The first button is highlighted. Where a normal attack isn't possible, a group march often isn't either,
        // because it needs a fort nearby.
        if (!buttons.Contains(Attack) && buttons.Remove(AttackTogether))
            buttons.Add(AttackTogether);
        return buttons;
    }

    /// <summary>
    /// The buttons for each kind of place. Estates and the buildings of alliances aren't listed, because tables have
    /// their buttons.
    /// </summary>
    public static readonly Dictionary<PlaceKind, TileCommand[]> ButtonsByKind = new()
    {
        [OwnMainCity] =
        [
            EnterCity,
            Station,
            Watch,
            MoveIn,
            CarryGoods,
            Truce,
            EndTruce,
            DefendTogether,
            StrengthenCity,
            Help,
            Effects,
        ],
        [OwnBranchCity] =
        [
            EnterCity,
            Station,
            Watch,
            MoveIn,
            CarryGoods,
            MakeMainCity,
            MakeOutpost,
            Rename,
            Truce,
            EndTruce,
            DefendTogether,
            StrengthenCity,
            ReleaseCity,
            RevokeRelease,
            Effects,
        ],
        [OwnOutpost] =
        [
            Station,
            Watch,
            MakeMainCity,
            MakeBranchCity,
            Truce,
            EndTruce,
            GiveUp,
            Keep,
            DefendTogether,
            StrengthenCity,
            ReleaseCity,
            RevokeRelease,
            Effects,
        ],
        [StrangersCity] = [Attack, AttackTogether, DeclareWar, Storm, Catapult, Passage],
        [AllysCity] =
        [
            Attack,
            Station,
            Watch,
            CarryGoods,
            Duel,
            Truce,
            EndTruce,
            DefendTogether,
            ReleaseCity,
            RevokeRelease,
        ],
        [FamousCityOfAlliance] =
        [
            Station,
            Sweep,
            KeepSweeping,
            Watch,
            Stratagem,
            CarryGoods,
            Gains,
            UpgradeFamousCity,
            DefendTogether,
            Effects,
        ],
        [FreeTown] = [Attack, AttackTogether, MoveCityHere],
        [FreeMidsizeTown] = [MoveToRuins, Attack, AttackTogether],
        [FreeFamousCity] = [Attack, AttackTogether, Gains, KeepMarching, Effects],
        [OtherWonder] = [Attack, AttackTogether, KeepMarching],
        [WonderOfAlliance] = [Station, Sweep, KeepSweeping, Watch, CarryGoods, UpgradeFamousCity, DefendTogether],
        [OwnCrossing] = [Station, Watch, DefendTogether],
        [OwnField] = [Sweep, KeepSweeping, Station, Watch, Gather, Train, BuildEstateHere, GiveUp, Keep],
        [AllysField] = [Station, Watch, Train],
        [StrangersField] = [Attack, AttackTogether, Passage],
        [OtherPlace] = [Attack, AttackTogether, Search, Salvage, HuntTreasure, UncoverSecrets, Survey, Scout, Passage],
        [LandForForts] =
        [
            Attack,
            AttackTogether,
            Search,
            Salvage,
            HuntTreasure,
            UncoverSecrets,
            Survey,
            Scout,
            SeaWatch,
            BuildFortHere,
        ],
        [FieldOfAlliance] = [Sweep, KeepSweeping, Station, Watch, GiveUp, Keep],
        [RiverOrLake] = [SeaWatch],
    };

    static IEnumerable<TileCommand> GetButtonsOfKind(ClickedPlace place) =>
        place.Kind switch
        {
            FortOfAlliance => GetButtonsOfFort(place).Select(static id => (TileCommand)id),
            EstateOrTradeHouse => GetButtonsOfEstate(place).Select(static id => (TileCommand)id),
            var kind => ButtonsByKind.GetValueOrDefault(kind) ?? [],
        };

    /// <summary>Returns whether the player can use a button at this place now.</summary>
    static bool IsPossible(TileCommand button, ClickedPlace place) =>
        button switch
        {
            // Armies
            Attack => place.IsAllowed(TileState.GRID_STATUS_BATTLE),
            KeepMarching => place is { Building.AllianceName: "" } && place.IsAllowed(TileState.GRID_STATUS_BATTLE),
            AttackTogether => AdvancedOrders.CanSendTogether && CanAttackFromFort(place),
            DefendTogether or RecruitTogether => AdvancedOrders.CanSendTogether,
            Storm => place.Building is { CityType: not CityType.CONF_CITY_TYPE_S } && HasStorm(place),
            Duel => !IsPeace && IsInRuins(place),
            Sweep => CanSweep(place),
            KeepSweeping => AdvancedOrders.AreUnlocked && CanSweep(place) && IsSwitchedOn("OpenAutoSaoDang"),
            Station => place.IsAllowed(TileState.GRID_STATUS_DEFEND),
            Watch => AdvancedOrders.AreUnlocked && !IsPeace && place.IsAllowed(TileState.GRID_STATUS_SEC_DEFEND),
            SeaWatch => IsSettingOn("ShowSeaDefend")
                && API.Role.GuildName.Length > 0
                && place is { Building: null, Tile: var tile }
                && tile.GetTerrainType() == LayerSetting.TypeEnum.DepthSea
                && WorldMapManager.Instance.GetArea(tile.dataX, tile.dataY) is not null,
            // The player's own city shows these two only if armies or goods can come from another place.
            MoveIn => !place.IsOwnBuilding || HasOtherCities || HasArmiesInForts,
            CarryGoods => place.IsOwnBuilding ? HasOtherCities : place.Building?.CitySort != eCitySort.FuShuCity,
            Gather => place.IsAllowed(TileState.GRID_STATUS_COLLECT),
            Train => place.IsAllowed(TileState.GRID_STATUS_TRAIN),
            Search => place.IsAllowed(TileState.GRID_STATUS_SEARCH),
            Salvage => place.IsAllowed(TileState.GRID_STATUS_SALVAGE),
            HuntTreasure => place.IsAllowed(TileState.GRID_STATUS_SINGULARITY_HUNT),
            UncoverSecrets => place.IsAllowed(TileState.GRID_STATUS_SINGULARITY_SECRETS),
            Survey => place.IsAllowed(TileState.GRID_STATUS_SINGULARITY_ADDRESSING),
            Scout => place.IsAllowed(TileState.GRID_STATUS_SINGULARITY_PROBE),

            // Land and cities
            GiveUp => CanGiveUp(place) && place.AbandonTime == 0,
            Keep => CanGiveUp(place) && place.AbandonTime > 0,
            Truce => GetTruceCity(place) is { } city
                && city.CanManualOpenProtect()
                && !IsInRuins(place)
                && !Island.IsHidden(city.ServerX, city.ServerY),
            EndTruce => GetTruceCity(place) is { AvoidState: AvoidWarState.AVOID_WAR_MANUAL },
            MoveCityHere => CanMoveHere(place),
            MoveToRuins => CanMoveToRuins(place),
            MakeMainCity or StrengthenCity => place.OwnCity is not null,
            Gains => place.Detail?.Obstacle != MarchRefusals.ForNewcomers,

            // Forts and estates
            BuildFortHere => HasRight(EAllianceRight.GUILD_AUZ_BUILD_GUILD_BUILD)
                && Tables
                    .Get<DAllianceBuildSer>()
                    ?.GetOffered(place.Tile)
                    .Exists(kind => kind.IsSuitableLand(place.Tile)) == true,
            BuildEstateHere => !IsPeace
                && Tables.Get<DPersonalBuildInfoSer>()?.GetAllBuildConfig()?.Any(kind => kind.IsOfferedOn(place.Tile))
                    == true,
            HelpBuildFort or HelpBuildOwnEstate or HelpBuildAllysEstate => place.Building is not null
                && place.IsAllowed(TileState.GRID_STATUS_BUILD),
            PullDownFort => place.IsBuildingOfAlliance,
            PullDownEstate => place.OwnEstate is { lAbandonTime: 0 },
            KeepEstate => place.OwnEstate is { lAbandonTime: > 0 },

            // Alliances and wars
            Passage => HasRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP) && CanHavePassage(place),
            Rally => !place.IsRallyPoint,
            EndRally => place.IsRallyPoint,
            DeclareWar => WarDeclaration.IsPossibleNow(place.Building),
            Stratagem => place.Building is { IsAtWar: true } && HasRight(EAllianceRight.GUILD_AUZ_HANDLE_RELATIONSHIP),
            Catapult => place.Catapult
                is {
                    Result: not (
                        ThrowToneErrCode.CATE_NOT_GUILD
                        or ThrowToneErrCode.CATE_POWER_NOTFILL
                        or ThrowToneErrCode.CATE_NOTCAN_SELF
                    )
                },
            ReleaseCity => place.ReleaseChoice?.Choice == ReleaseOption.Release,
            RevokeRelease => place.ReleaseChoice?.Choice == ReleaseOption.Revoke,

            // Trade
            Trade => TradePlaces.FindFleetAt(place.Position.x, place.Position.y) is not null,
            BuyGoods => place.UnpaidTrade is not null,

            // All others are always possible.
            _ => true,
        };

    /// <summary>Returns whether a button looks disabled. A click on it then tells the player why.</summary>
    public static bool LooksDisabled(TileCommand button, ClickedPlace place) =>
        button == Catapult && place.Catapult is not { Result: ThrowToneErrCode.CATE_SUCCEED }
        || button == Storm && place.HasTruce;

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
            ?.GetArmies()
            .Exists(static army => army.ArmyPos == ARMY_POS.GUILD_FORT) == true;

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
        var province = countries.GetLandType(WorldMapManager.ProvinceOf(place.Tile.areaID), out var land);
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
        return place.Info?.HeldBy switch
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
        IEnumerable<int> buttons = place.Info?.HeldBy is not (TileAds.GRID_BELONG_ALLIANCE or TileAds.GRID_BELONG_NULL)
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
            buttons = buttons.Where(static id => id != (int)DefendTogether);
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
