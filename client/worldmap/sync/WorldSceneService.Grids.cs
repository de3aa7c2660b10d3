using static Ordovan.GameLogic.Scene.World.WorldBuildInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>
/// The reader for what the server sends about one or two rectangles of the map. Whatever it leaves out no longer
/// exists.
/// </summary>
public sealed partial class WorldSceneService
{
    const int Percent = 100;
    const int WeakPercent = 20;
    const string ArmyOnGridTimer = "OnUpdateArmyOnGridHandler";
    const float ArmyOnGridSeconds = 0.2f;

    readonly record struct GridPlayerRelationClass(int mAllianceID, string mPlayerName, string mPlayerUID);

    readonly record struct GridAllianceRelationClass(string mAllianceFullName, string mAllianceShortName, TileAds mAds);

    /// <summary>The owner of a tile or a building.</summary>
    readonly record struct Owner(
        string PlayerName,
        string PlayerUID,
        string AllianceName,
        string AllianceShort,
        TileAds Ads
    )
    {
        public static readonly Owner Nobody = new("", "", "", "", TileAds.GRID_BELONG_NULL);
    }

    public void OnNewMapGridsHandler(VarStore? args)
    {
        if (args is null)
            return;
        new GridReply(this, args).Read();
        UpdateArmyOnGrid();
        Map.RepeatPendingClick();
    }

    sealed class GridReply(WorldSceneService scene, VarStore args)
    {
        const int Corners = 2;

        readonly long now = GameTime.GetServerTimestamp;
        readonly HashSet<uint> tiles = [];
        readonly HashSet<uint> buildings = [];
        readonly Dictionary<string, int> styles = [];
        GridPlayerRelationClass[] players = [];
        GridAllianceRelationClass[] alliances = [];

        public void Read()
        {
            args.Position = Corners;
            var from = Corner();
            var to = Corner();
            var from2 = Corner();
            var to2 = Corner();
            LogHelper.Log("Receive TopLeft1: ", from, "  BotRight1: ", to);
            LogHelper.Log("Receive TopLeft2: ", from2, "  BotRight2: ", to2);
            players = new GridPlayerRelationClass[Count()];
            alliances = new GridAllianceRelationClass[Count()];
            var held = Count();
            var treasures = Count();
            var bigTreasures = Count();
            var cities = Count();
            var personal = Count();
            var allied = Count();
            var singularities = Count();
            for (var i = 0; i < players.Length; i++)
                players[i] = new(args.GetInt(), args.GetWideStr(), args.GetString());
            for (var i = 0; i < alliances.Length; i++)
                alliances[i] = new(args.GetWideStr(), args.GetWideStr(), (TileAds)args.GetInt());
            Repeat(held, ReadHeldTile);
            Repeat(treasures, Treasure);
            Repeat(bigTreasures, BigTreasure);
            Repeat(cities, City);
            Repeat(personal, ReadPersonalBuilding);
            Repeat(allied, ReadAlliedBuilding);
            Repeat(singularities, Singularity);
            ResetTiles(from, to);
            if (to2 != default)
                ResetTiles(from2, to2);
            if (API.DataService.Get<WorldRegionService>() is { } regions)
                foreach (var (player, style) in styles)
                    regions.SetPlayerStyleData(player, style);

            static void Repeat(int count, Action read)
            {
                for (; count > 0; count--)
                    read();
            }
        }

        // Limit wrong counts: no list can have more entries than the message has values.
        int Count() => Math.Clamp(args.GetInt(), 0, args.GetCount());

        uint Place() => (uint)args.GetInt();

        IntVector2 Corner()
        {
            MathTools.SplitShort(Place(), out IntVector2 at);
            return at;
        }

        // ---------- owners

        Owner OfPlayer(int number)
        {
            if (number < 1 || number > players.Length)
                return Owner.Nobody;
            var player = players[number - 1];
            var owner = OfAlliance(player.mAllianceID) with
            {
                PlayerName = player.mPlayerName,
                PlayerUID = player.mPlayerUID,
            };
            return player.mPlayerName.Length > 0 && player.mPlayerName == API.Role.Name
                ? owner with
                {
                    Ads = TileAds.GRID_BELONG_SELF,
                }
                : owner;
        }

        Owner OfAlliance(int number)
        {
            if (number < 1 || number > alliances.Length)
                return Owner.Nobody with { Ads = TileAds.GRID_BELONG_NEUTRAL_ALLIANCE };
            var (name, shortName, ads) = alliances[number - 1];
            return new(
                "",
                "",
                name,
                shortName,
                name.Length > 0 && name == API.Role.GuildName ? TileAds.GRID_BELONG_ALLIANCE : ads
            );
        }

        // ---------- tiles

        TileInfo Keep(
            uint at,
            Owner owner,
            CityType type,
            int health = Percent,
            short treasure = 0,
            int treasureLevel = 0
        )
        {
            var free = type == CityType.CONF_CITY_TYPE_BLOCK;
            var tile = new TileInfo(
                at,
                (float)health / Percent,
                treasure,
                treasureLevel,
                buildID: free ? 0 : at,
                type,
                owner.PlayerName,
                owner.PlayerUID,
                owner.AllianceName,
                owner.AllianceShort,
                owner.Ads
            )
            {
                lUpdateTimeStamp = now,
            };
            var onOneTile = free || OnOneTile(type);
            tiles.UnionWith(
                Map.WorldTile.AddTileInfo(
                    tile,
                    onOneTile ? WorldTileInfoManager.OneTile : WorldTileInfoManager.NineTiles
                )
            );
            return tile;
        }

        void ShowTile(TileInfo tile)
        {
            if (API.DataService.Get<PlayerGridInfoService>()?.GetGridInfoByPos(tile.ServerX, tile.ServerY) is { } own)
                (tile.AbandonTime, tile.OccupiedRestTime) = (own.mAbandonTime, own.mDelayedTime);
            scene.mWorldCity?.RefreshTile(tile);
        }

        void ReadHeldTile()
        {
            const int allianceGold = -2;
            var at = Place();
            var number = args.GetInt();
            var owner = Map.GetTileByDataCoord(at)?.resId == allianceGold ? OfAlliance(number) : OfPlayer(number);
            ShowTile(Keep(at, owner, CityType.CONF_CITY_TYPE_BLOCK));
            scene.RefreshDetails(at);
        }

        void Treasure()
        {
            var at = Place();
            var kind = (short)args.GetInt();
            var level = (short)args.GetInt();
            ShowTile(Keep(at, Owner.Nobody, CityType.CONF_CITY_TYPE_BLOCK, treasure: kind, treasureLevel: level));
            scene.RefreshDetails(at);
        }

        // ---------- buildings

        WorldBuildInfo Building(uint at, CityType type, string name, int level, Owner owner)
        {
            buildings.Add(at);
            var build = Map.WorldBuild.AddBuildInfo(
                at,
                type,
                name,
                owner.AllianceName,
                level,
                owner.PlayerUID,
                owner.AllianceShort
            );
            build.PlayerName = owner.PlayerName;
            build.lUpdateTimeStamp = now;
            return build;
        }

        void Show(WorldBuildInfo build)
        {
            scene.mWorldCity?.RefreshBuild(build);
            scene.RefreshDetails(build.Coord);
            API.UIService.Running<FamousCityUpgradePanelService>()?.OnBuilding(build);
        }

        void BigTreasure()
        {
            var at = Place();
            var id = args.GetInt();
            var health = args.GetInt();
            var row = Tables.Get<DBigTreasureSerializer>()?.GetBigTreasureInfo(id);
            var type = row?.TreasureType ?? 0;
            var name = Tables.Get<DBigTreasureTypeSer>()?.GetInfoByTreasureType(type)?.Name ?? "";
            var tile = Keep(at, Owner.Nobody, CityType.CONF_CITY_TYPE_BIG_TREASURE, health);
            var build = Building(at, CityType.CONF_CITY_TYPE_BIG_TREASURE, name, row?.Level ?? 0, Owner.Nobody);
            tile.bigtreasureType = type;
            tile.bigtreasureID = id;
            build.bigtreasureType = type;
            build.bigtreasureID = id;
            build.Style = type;
            build.bShowLowDurationEffect = health <= WeakPercent;
            Show(build);
        }

        void City()
        {
            var at = Place();
            var number = args.GetInt();
            var type = (CityType)args.GetInt();
            var level = args.GetInt();
            var sort = (eCitySort)args.GetInt();
            var style = args.GetInt();
            var health = args.GetInt();
            var name = args.GetWideStr();
            var ofAlliance =
                type
                is CityType.CONF_CITY_TYPE_S
                    or CityType.CONF_CITY_TYPE_WONDER
                    or >= CityType.CONF_CITY_TYPE_WONDER_1
                    and <= CityType.CONF_CITY_TYPE_WONDER_30;
            var owner = ofAlliance ? OfAlliance(number) : OfPlayer(number);
            Keep(at, owner, type, health);
            var build = Building(at, type, name, level, owner);
            // Towns that nobody holds have the style of their province.
            if (
                owner == Owner.Nobody
                && type <= CityType.CONF_CITY_TYPE_C_4
                && Map.GetArea(build.ServerX, build.ServerY) is { } area
            )
                style = Tables.Get<RegionStyleSerializer>()?.getRegionStyleId(area.parent) ?? style;
            build.CitySort = sort;
            build.Style = style;
            build.bShowLowDurationEffect = health <= WeakPercent;
            build.lDeclareRestTime = args.GetInt64();
            build.DeclareType = build.lDeclareRestTime > now ? DeclareTypeEnum.IsDeclaring : DeclareTypeEnum.None;
            build.AvoidState = (AvoidWarState)args.GetInt();
            (build.AvoidWarTime, build.lAbandonTime) = (args.GetInt64(), args.GetInt64());
            if (owner.PlayerUID.Length > 0)
                styles.TryAdd(owner.PlayerUID, style);
            Show(build);
        }

        void ReadPersonalBuilding()
        {
            var at = Place();
            var number = args.GetInt();
            var type = (CityType)args.GetInt();
            var level = args.GetInt();
            var health = args.GetInt();
            var owner = OfPlayer(number);
            // The name that a player gave to a building is only in their own records.
            var own = PersonalBuildings?.GetPersonalData((int)(at >> 16), (int)(at & 0xFFFF));
            var name = own?.BuildName ?? Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig((int)type)?.Name ?? "";
            var build = Building(at, type, name, level, owner);
            if (
                type == CityType.CONF_CITY_TYPE_TRADE_HOUSE
                && TradePlaces.At(new((int)(at >> 16), (int)(at & 0xFFFF))) is { } harbour
            )
                (build.Name, build.Called) = (TradePlaces.House(harbour), TradePlaces.Key(harbour));
            build.CitySort = eCitySort.PersonalBuild;
            build.bShowLowDurationEffect = health <= WeakPercent && level > 0;
            if (level == 0)
                build.buildingState = BuildingState.Building;
            if (own is not null)
            {
                owner = owner with
                {
                    PlayerName = API.Role.Name,
                    PlayerUID = API.Role.UniqueId,
                    Ads = TileAds.GRID_BELONG_SELF,
                };
                (build.PlayerName, build.PlayerUID) = (owner.PlayerName, owner.PlayerUID);
                build.buildingState = (BuildingState)own.BuildState;
                build.Style = own.BuildingStyle;
                build.lAbandonTime = own.lAbandonTime;
                build.lOccupyBeginTime = own.lOccupyBeginTime;
                build.lOccupyEndTime = own.lOccupyEndTime;
                build.lBuildFinishTime = own.lBuildFinishTime;
                build.UpgradeTime = own.lUpgradeTime;
                build.nCurBuildArmyCount = own.nBuildCurArmyCount;
                build.nMaxBuildArmyCount = own.nBuildMaxArmyCount;
            }
            Keep(at, owner, type, health);
            Show(build);
        }

        void ReadAlliedBuilding()
        {
            var at = Place();
            var number = args.GetInt();
            var type = (CityType)args.GetInt();
            var level = args.GetInt();
            var health = args.GetInt();
            var name = args.GetWideStr();
            var end = args.GetInt64();
            var armies = args.GetInt();
            // A city has already been read with its truce and its war. This entry only adds the work on it.
            if (buildings.Contains(at) && Map.WorldBuild.GetBuildInfo(at) is { } city)
            {
                city.UpgradeTime = end;
                city.buildingState = BuildingState.Upgrading;
                Show(city);
                return;
            }
            var owner = OfAlliance(number);
            Keep(at, owner, type, health);
            var build = Building(at, type, name, level, owner);
            build.CitySort = eCitySort.PersonalBuild;
            build.nCurBuildArmyCount = armies;
            if (level > 0)
            {
                build.bShowLowDurationEffect = health <= WeakPercent;
                build.UpgradeTime = end;
                build.buildingState = end > now ? BuildingState.Upgrading : BuildingState.Normal;
            }
            else
                (build.lBuildFinishTime, build.buildingState) = (
                    end,
                    end > now ? BuildingState.Building : BuildingState.Normal
                );
            Show(build);
        }

        void Singularity()
        {
            var at = Place();
            var info = new SingularityDataService.SingularityInfo
            {
                x = (int)(at >> 16),
                y = (int)(at & 0xFFFF),
                subType = args.GetInt(),
                lv = args.GetInt(),
                curPeople = args.GetInt(),
                maxPeople = args.GetInt(),
                curStudyValue = args.GetInt(),
                finishTimeStamp = args.GetInt64(),
            };
            if (Tables.Get<Dbase_configSer>()?.GetByType(info.subType, info.lv) is { } row)
                info.Take(row, now);
            API.DataService.Get<SingularityDataService>()?.SetSingularityInfo(info.x, info.y, info);
            Keep(at, Owner.Nobody, CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY);
            var build = Building(
                at,
                CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY,
                info.nickName,
                info.lv,
                Owner.Nobody
            );
            build.CitySort = eCitySort.PersonalBuild;
            build.lStudyFinishTime = info.finishTimeStamp;
            build.nSubType = (ushort)info.subType;
            scene.mWorldCity?.RefreshBuild(build);
            API.Event.Send(EventDefine.Singularity_Received, VarStores.Of(info));
        }

        // ---------- removal

        void ResetTiles(IntVector2 from, IntVector2 to)
        {
            (from, to) = Map.LimitToView(from, to);
            // Remove buildings first, because that frees the other tiles that they cover.
            for (var x = from.x; x <= to.x; x++)
            for (var y = from.y; y <= to.y; y++)
                if (Map.WorldBuild.StandingAt(x, y) is { } build && !buildings.Contains(build.Coord))
                    scene.RemoveBuild(build);
            for (var x = from.x; x <= to.x; x++)
            for (var y = from.y; y <= to.y; y++)
            {
                var at = MathTools.SpellInt((ushort)x, (ushort)y);
                if (
                    tiles.Contains(at)
                    || Map.WorldTile.GetTileInfo(at) is { } known
                        && (known.Coord == at && Natural(known) || Covered(known))
                )
                    continue;
                var tile = new TileInfo(at);
                Map.WorldTile.AddTileInfo(at, tile);
                scene.mWorldCity?.RefreshTile(tile);
                scene.RefreshDetails(at);
            }
        }

        /// <summary>
        /// Returns whether the tile is covered by a building whose middle may lie outside of the rectangle.
        /// </summary>
        static bool Covered(TileInfo tile) => tile.BuildId > 0 && Map.WorldBuild.GetBuildInfo(tile.BuildId) is not null;

        static bool Natural(TileInfo tile) =>
            tile
                is {
                    BuildId: 0,
                    CityType: CityType.CONF_CITY_TYPE_BLOCK,
                    Adscription: TileAds.GRID_BELONG_NULL,
                    SmallTreasureResID: 0,
                    CoolArmyCount: 0,
                };
    }

    void RemoveBuild(WorldBuildInfo build)
    {
        if (mWorldCity is { } city)
            city.RemoveAllianceFort(build.ServerX, build.ServerY);
        else
            Map.WorldBuild.RemoveBuildInfo(build.Coord);
        RefreshDetails(build.Coord);
    }

    /// <summary>
    /// Requests the details of a changed tile again if the player is looking at it, and notifies the windows about it.
    /// </summary>
    void RefreshDetails(uint coord)
    {
        var x = (int)(coord >> 16);
        var y = (int)(coord & 0xFFFF);
        if (coord == mLastRequestDetailInfoCoord)
            Helper.worldTileCache.RequestTileDedailInfo(x, y);
        API.Event.Send(EventDefine.Place_Change, VarStores.Of(x, y));
    }

    /// <summary>Updates the armies on tiles, but only once for all answers that arrive within a short time.</summary>
    void UpdateArmyOnGrid()
    {
        if (Helper.Timer.ResetDuration(ArmyOnGridTimer, ArmyOnGridSeconds))
            return;
        Helper.Timer.CreateNormalTimer(ArmyOnGridTimer, ArmyOnGridSeconds, OnUpdateArmyOnGridHandler);
    }
}
