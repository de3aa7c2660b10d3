/*
 * Turns the server's message about map grids into tile and building entries of WorldMapManager.
 * OnNewMapGridsHandler, registered in Start and unregistered in Stop, reads one flat list of
 * values strictly in order: two rectangles, counts, players, alliances, held tiles, treasures,
 * buildings. Its local functions share the read position of args, so adding, dropping or moving
 * one read shifts the meaning of what follows. Tiles and buildings name their holder by a number
 * that starts at 1 and points into the tables read earlier.
 */
using TileInfo = Ordovan.GameLogic.Scene.World.TileInfo;

namespace Ordovan.GameLogic.Service;

/// <summary>What the server says of the tiles around the middle of the view.</summary>
public sealed partial class WorldSceneService
{
    readonly record struct GridPlayerRelationClass(int mAllianceID, string mPlayerName, string mPlayerUID);
    readonly record struct GridAllianceRelationClass(string mAllianceFullName, string mAllianceShortName, TileAds mAds);

    public void OnNewMapGridsHandler(VarStore? args)
    {
        const int corners = 2, treasureValues = 3;
        if (args is null) return;
        // Reading starts at index 2; the two values before it are not used here.
        args.Position = corners;
        var (from, to, from2, to2) = (Place(), Place(), Place(), Place());
        var (playerCount, allianceCount, heldCount) = (Count(), Count(), Count());
        // Both treasure blocks have entries of three values and are only skipped, so one sum is
        // enough: counts of 2 and 5 later move the position by 7 * 3 = 21.
        var treasures = Count() + Count();
        var buildingCount = Count();
        args.Position += 3;

        var players = new GridPlayerRelationClass[playerCount];
        for (var i = 0; i < playerCount; i++) players[i] = new(args.GetInt(), args.GetWideStr(), args.GetString());
        var alliances = new GridAllianceRelationClass[allianceCount];
        for (var i = 0; i < allianceCount; i++) alliances[i] = new(args.GetWideStr(), args.GetWideStr(), (TileAds)args.GetInt());

        var map = WorldMapManager.Instance;
        // Both rectangles are emptied before the held tiles are added, so a tile that the message
        // no longer lists loses its former holder.
        map.WorldTile.Remove(from, to);
        map.WorldTile.Remove(from2, to2);
        for (var i = 0; i < heldCount; i++)
        {
            var at = Place();
            map.WorldTile.AddTileInfo(Owned(new() { ServerX = at.x, ServerY = at.y }, args.GetInt()), 0);
        }
        args.Position += treasures * treasureValues;

        var told = new HashSet<uint>();
        for (var i = 0; i < buildingCount; i++) told.Add(ReadBuilding());
        // A building inside either rectangle that the message didn't list is gone; those outside
        // stay, as the message says nothing of them. ToList completes the search before the loop
        // starts to remove entries.
        foreach (var gone in map.WorldBuild.All.Where(old => !told.Contains(old.Coord) &&
            (WorldTileInfoManager.Within(old.Coord, from, to) || WorldTileInfoManager.Within(old.Coord, from2, to2))).ToList())
        {
            map.WorldBuild.RemoveBuildInfo(gone.Coord);
            map.RefreshBuild(gone.ServerX, gone.ServerY);
        }

        // No block holds more entries than the message has values.
        int Count() => Math.Clamp(args.GetInt(), 0, args.GetCount());
        // One value holds both coordinates: 0x00640032 gives x = 100 and y = 50. The unsigned
        // shift keeps x from turning negative when the top bit is set.
        IntVector2 Place() => args.GetInt() is var packed ? new(packed >>> 16, packed & 0xFFFF) : default;

        uint ReadBuilding()
        {
            const int weak = 20;
            var at = Place();
            var coord = WorldTileInfoManager.Pack(at.x, at.y);
            var owner = args.GetInt();
            var type = (CityType)args.GetInt();
            var tile = new TileInfo { ServerX = at.x, ServerY = at.y, CityType = type, BuildId = coord };
            // For these types the owner number points into the alliances; for the others it points
            // into the players.
            var ofAlliance = type is CityType.CONF_CITY_TYPE_S or CityType.CONF_CITY_TYPE_WONDER or >= CityType.CONF_CITY_TYPE_WONDER_1 and <= CityType.CONF_CITY_TYPE_WONDER_30;
            if (ofAlliance) OwnedByAlliance(tile, owner);
            else Owned(tile, owner);
            map.WorldTile.AddTileInfo(tile, type is CityType.CONF_CITY_TYPE_ISLAND or CityType.CONF_CITY_TYPE_BRIDGE or CityType.CONF_CITY_TYPE_PORT ? 0 : 1);
            // Fetched before AddBuildInfo stores the new entry, so that the two can be compared
            // below.
            var old = map.WorldBuild.GetBuildInfo(coord);
            // Initializers run in the order written, which has to stay the order of the values in
            // the message.
            var building = new WorldBuildInfo
            {
                Coord = coord, CityType = type, PlayerName = tile.PlayerName, PlayerUID = tile.PlayerUID, AllianceName = tile.AllianceName, AllianceShort = tile.AllianceShort,
                Level = args.GetInt(), CitySort = (eCitySort)args.GetInt(), Style = args.GetInt(), bShowLowDurationEffect = args.GetInt() <= weak, NativeName = args.GetWideStr(),
                lDeclareRestTime = args.GetInt64(), AvoidState = args.GetInt(), AvoidWarTime = args.GetInt64(), lAbandonTime = args.GetInt64(),
            };
            map.WorldBuild.AddBuildInfo(building);
            // The building is refreshed only if it is new or its level, style or native name
            // differs, so a repeated message causes no needless work.
            if (old is null || (old.Level, old.Style, old.NativeName) != (building.Level, building.Style, building.NativeName)) map.RefreshBuild(at.x, at.y);
            return coord;
        }

        // Number 1 is players[0]. Zero or a number past the table leaves the tile without a
        // holder.
        TileInfo Owned(TileInfo tile, int number)
        {
            if (number < 1 || number > players.Length) return tile;
            var player = players[number - 1];
            // The alliance comes first because it sets Ads, which the check for the player's own
            // name then overrides.
            OwnedByAlliance(tile, player.mAllianceID);
            (tile.PlayerName, tile.PlayerUID) = (player.mPlayerName, player.mPlayerUID);
            if (player.mPlayerName.Length > 0 && player.mPlayerName == API.Role.Name) tile.Ads = TileAds.GRID_BELONG_SELF;
            return tile;
        }

        void OwnedByAlliance(TileInfo tile, int number)
        {
            // This stays for a number outside the table. Otherwise the alliance's own value
            // replaces it, and a match with the player's guild replaces that in turn.
            tile.Ads = TileAds.GRID_BELONG_NEUTRAL_ALLIANCE;
            if (number < 1 || number > alliances.Length) return;
            (tile.AllianceName, tile.AllianceShort, tile.Ads) = alliances[number - 1];
            if (tile.AllianceName.Length > 0 && tile.AllianceName == API.Role.GuildName) tile.Ads = TileAds.GRID_BELONG_ALLIANCE;
        }
    }
}
