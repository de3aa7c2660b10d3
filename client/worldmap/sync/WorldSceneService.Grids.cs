using static Ordovan.GameLogic.Scene.World.WorldBuildInfo;

namespace Ordovan.GameLogic.Service;

// The display of what the server sends about one or two rectangles of the map. Everything that an answer leaves out no
// longer exists.
public sealed partial class WorldSceneService
{
    const string ArmyOnGridTimer = "OnUpdateArmyOnGridHandler";
    const float ArmyOnGridSeconds = 0.2f;

    /// <summary>The owner of a tile or a building.</summary>
    readonly record struct Owner(
        string PlayerName,
        string PlayerUID,
        string AllianceName,
        string AllianceShort,
        TileAds Ads
    )
    {
        /// <summary>Stands for a place without an owner.</summary>
        public static readonly Owner Nobody = new(
            PlayerName: "",
            PlayerUID: "",
            AllianceName: "",
            AllianceShort: "",
            TileAds.GRID_BELONG_NULL
        );
    }

    public void OnNewMapGridsHandler(VarStore? args)
    {
        if (args is null)
            return;
        args.Position = FirstValue;
        new GridReply(this, MapGrids.Read(args)).Show();
        UpdateArmyOnGrid();
        Map.RepeatPendingClick();
    }

    /// <summary>An answer of the server with a part of the map, which <see cref="Show"/> displays.</summary>
    sealed partial class GridReply(WorldSceneService scene, MapGrids grids)
    {
        readonly long now = GameTime.GetServerTimestamp;

        /// <summary>The tiles that the answer mentions, including all tiles under its buildings.</summary>
        readonly HashSet<uint> tiles = [];

        readonly HashSet<uint> buildings = [];

        /// <summary>The styles of the players' cities by the players' uids.</summary>
        readonly Dictionary<string, int> styles = [];

        public void Show()
        {
            LogCorners(number: 1, grids.Rectangle);
            LogCorners(number: 2, grids.Second);
            foreach (var field in grids.Fields)
                ShowField(field);
            foreach (var treasure in grids.Treasures)
                ShowTreasure(treasure);
            foreach (var treasure in grids.GreatTreasures)
                ShowGreatTreasure(treasure);
            foreach (var city in grids.Cities)
                ShowCity(city);
            foreach (var estate in grids.Estates)
                ShowEstate(estate);
            foreach (var building in grids.AllianceBuildings)
                ShowAllianceBuilding(building);
            foreach (var singularity in grids.Singularities)
                ShowSingularity(singularity);
            RemoveMissing(grids.Rectangle);
            if (grids.Second != default)
                RemoveMissing(grids.Second);
            if (API.DataService.Running<WorldRegionService>() is { } regions)
                foreach (var (player, style) in styles)
                    regions.SetPlayerStyleData(player, style);
        }

        static void LogCorners(int number, MapRectangle rectangle) =>
            LogHelper.Log(
                $"Receive TopLeft{number}: ",
                new IntVector2(rectangle.Left, rectangle.Top),
                $"  BotRight{number}: ",
                new IntVector2(rectangle.Right, rectangle.Bottom)
            );

        // ---------- owners

        Owner GetPlayerOwner(int number)
        {
            if (number < 1 || number > grids.Players.Count)
                return Owner.Nobody;
            var player = grids.Players[number - 1];
            var owner = GetAllianceOwner(player.mAllianceID) with
            {
                PlayerName = player.mPlayerName,
                PlayerUID = player.mPlayerUID,
            };
            var isOwn = player.mPlayerName.Length > 0 && player.mPlayerName == API.Role.Name;
            return isOwn ? owner with { Ads = TileAds.GRID_BELONG_SELF } : owner;
        }

        Owner GetAllianceOwner(int number)
        {
            if (number < 1 || number > grids.Alliances.Count)
                return Owner.Nobody with { Ads = TileAds.GRID_BELONG_NEUTRAL_ALLIANCE };
            var alliance = grids.Alliances[number - 1];
            var isOwn = alliance.mAllianceFullName.Length > 0 && alliance.mAllianceFullName == API.Role.GuildName;
            return new(
                PlayerName: "",
                PlayerUID: "",
                alliance.mAllianceFullName,
                alliance.mAllianceShortName,
                isOwn ? TileAds.GRID_BELONG_ALLIANCE : alliance.mAds
            );
        }

        // ---------- tiles

        TileInfo AddTile(
            uint coord,
            Owner owner,
            CityType type,
            int health = WallHealth.Full,
            short treasure = 0,
            int treasureLevel = 0
        )
        {
            var hasBuilding = type != CityType.CONF_CITY_TYPE_BLOCK;
            var tile = new TileInfo(
                coord,
                (float)health / WallHealth.Full,
                treasure,
                treasureLevel,
                buildID: hasBuilding ? coord : 0,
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
            var coversNineTiles = hasBuilding && !CoversOneTile(type);
            tiles.UnionWith(
                Map.WorldTile.AddTileInfo(
                    tile,
                    coversNineTiles ? WorldTileInfoManager.NineTiles : WorldTileInfoManager.OneTile
                )
            );
            return tile;
        }

        void ShowTile(TileInfo tile)
        {
            if (
                API.DataService.Running<PlayerGridInfoService>()?.GetGridInfoByPos(tile.ServerX, tile.ServerY) is
                { } ownField
            )
            {
                tile.AbandonTime = ownField.mAbandonTime;
                tile.ProtectedUntil = ownField.ProtectedUntil;
            }
            scene.mWorldCity?.RefreshTile(tile);
        }

        void ShowField(MapGrids.Field field)
        {
            // Tiles with this resource are held by alliances instead of players. This server has none, but others can
            // send them as treasures.
            const int allianceGold = -2;
            var coord = (uint)field.Tile;
            var isOfAlliance = Map.GetTileByDataCoord(coord)?.resId == allianceGold;
            var owner = isOfAlliance ? GetAllianceOwner(field.Holder) : GetPlayerOwner(field.Holder);
            ShowTile(AddTile(coord, owner, CityType.CONF_CITY_TYPE_BLOCK));
            scene.RefreshDetails(coord);
        }

        void ShowTreasure(MapGrids.Treasure treasure)
        {
            var coord = (uint)treasure.Tile;
            ShowTile(
                AddTile(
                    coord,
                    Owner.Nobody,
                    CityType.CONF_CITY_TYPE_BLOCK,
                    treasure: (short)treasure.Kind,
                    treasureLevel: (short)treasure.Level
                )
            );
            scene.RefreshDetails(coord);
        }

        // ---------- removal

        /// <summary>Removes everything from a rectangle that the answer doesn't mention.</summary>
        void RemoveMissing(MapRectangle rectangle)
        {
            var (from, to) = Map.LimitToView(
                new(rectangle.Left, rectangle.Top),
                new(rectangle.Right, rectangle.Bottom)
            );
            // Remove buildings first, because that frees the other tiles that they cover.
            for (var x = from.x; x <= to.x; x++)
            for (var y = from.y; y <= to.y; y++)
                if (Map.WorldBuild.FindBuildingByMiddle(x, y) is { } build && !buildings.Contains(build.Coord))
                    scene.RemoveBuild(build);
            for (var x = from.x; x <= to.x; x++)
            for (var y = from.y; y <= to.y; y++)
            {
                var coord = PackedTile.Pack(x, y);
                if (tiles.Contains(coord))
                    continue;
                var tileInfo = Map.WorldTile.GetTileInfo(coord);
                if (tileInfo is not null && (tileInfo.Coord == coord && IsEmpty(tileInfo) || IsCovered(tileInfo)))
                    continue;
                var tile = new TileInfo(coord);
                Map.WorldTile.AddTileInfo(coord, tile);
                scene.mWorldCity?.RefreshTile(tile);
                scene.RefreshDetails(coord);
            }
        }

        /// <summary>
        /// Returns whether the tile is covered by a building whose middle may lie outside of the rectangle.
        /// </summary>
        static bool IsCovered(TileInfo tile) =>
            tile.BuildId > 0 && Map.WorldBuild.GetBuildInfo(tile.BuildId) is not null;

        /// <summary>Returns whether nobody holds the tile and nothing is there.</summary>
        static bool IsEmpty(TileInfo tile) =>
            tile
                is {
                    BuildId: 0,
                    CityType: CityType.CONF_CITY_TYPE_BLOCK,
                    HeldBy: TileAds.GRID_BELONG_NULL,
                    SmallTreasureResID: 0,
                    CoolArmyCount: 0,
                };
    }

    void RemoveBuild(WorldBuildInfo build)
    {
        if (mWorldCity is { } shownCities)
            shownCities.RemoveAllianceFort(build.ServerX, build.ServerY);
        else
            Map.WorldBuild.RemoveBuildInfo(build.Coord);
        RefreshDetails(build.Coord);
    }

    /// <summary>
    /// Requests the details of a changed tile again if the player is looking at it, and notifies the windows about it.
    /// </summary>
    void RefreshDetails(uint coord)
    {
        var (x, y) = PackedTile.Unpack(coord);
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
