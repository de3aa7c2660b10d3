/*
 * Turns the building entries of one server reply into records in Map.WorldBuild and draws them.
 * The Show methods each take one kind of entry, work out its owner, add the record through
 * AddBuilding and fill in what that kind carries. Drawing comes after that, because
 * WorldCityLogic.RefreshBuild reads level, style, names and times from the record. The buildings
 * collection notes the coordinates added here, and ShowAllianceBuilding uses it to recognise a
 * city, so cities have to be shown before alliance buildings.
 */
using static Ordovan.GameLogic.Scene.World.WorldBuildInfo;

namespace Ordovan.GameLogic.Service;

// The display of the buildings in an answer of the server with a part of the map.
public sealed partial class WorldSceneService
{
    sealed partial class GridReply
    {
        /// <summary>
        /// Callers fill in the remaining fields of the returned record before they draw it. The
        /// time stamp matters later: WorldCityLogic.ShowAgain looks up a newer style only when the
        /// record is at least 6 seconds old.
        /// </summary>
        WorldBuildInfo AddBuilding(uint coord, CityType type, string name, int level, Owner owner)
        {
            buildings.Add(coord);
            var build = Map.WorldBuild.AddBuildInfo(
                coord,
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

        /// <summary>
        /// Call this only when the record is complete. RefreshBuild compares the player's and
        /// alliance's names with the role's, and sets the progress times and army counts to 0 if
        /// neither matches. The details are refreshed even when mWorldCity is null.
        /// </summary>
        void ShowBuilding(WorldBuildInfo build)
        {
            scene.mWorldCity?.RefreshBuild(build);
            scene.RefreshDetails(build.Coord);
        }

        void ShowGreatTreasure(MapGrids.GreatTreasure treasure)
        {
            var coord = (uint)treasure.Tile;
            // A treasure without a table row is still shown, with type 0, level 0 and whatever
            // name the table has for type 0, or an empty one.
            var row = Tables.Get<DBigTreasureSerializer>()?.GetBigTreasureInfo(treasure.Id);
            var type = row?.TreasureType ?? 0;
            var name = Tables.Get<DBigTreasureTypeSer>()?.GetInfoByTreasureType(type)?.Name ?? "";
            var tile = AddTile(coord, Owner.Nobody, CityType.CONF_CITY_TYPE_BIG_TREASURE, treasure.Health);
            tile.bigtreasureType = type;
            tile.bigtreasureID = treasure.Id;
            var build = AddBuilding(coord, CityType.CONF_CITY_TYPE_BIG_TREASURE, name, row?.Level ?? 0, Owner.Nobody);
            build.bigtreasureType = type;
            build.bigtreasureID = treasure.Id;
            // The treasure type serves as the style, which TryCreateCity hands on to choose the
            // picture.
            build.Style = type;
            build.bShowLowDurationEffect = treasure.Health <= WallHealth.Low;
            ShowBuilding(build);
        }

        void ShowCity(MapGrids.City city)
        {
            var coord = (uint)city.Tile;
            var type = city.Kind;
            // The type decides whether Holder is looked up as an alliance or as a player, so a new
            // type held by alliances has to be added here.
            var isOfAlliance = type is CityType.CONF_CITY_TYPE_S or CityType.CONF_CITY_TYPE_WONDER || type.IsWonder();
            var owner = isOfAlliance ? GetAllianceOwner(city.Holder) : GetPlayerOwner(city.Holder);
            AddTile(coord, owner, type, city.Health);
            var build = AddBuilding(coord, type, city.Name, city.Level, owner);
            build.CitySort = city.Sort;
            build.Style = city.Style;
            build.bShowLowDurationEffect = city.Health <= WallHealth.Low;
            build.WarEnds = city.WarEnds;
            // This is worked out once, at the time of the reply. A war that ends exactly now no
            // longer counts.
            build.IsAtWar = city.WarEnds > now;
            build.AvoidState = city.Truce;
            build.AvoidWarTime = city.TruceEnds;
            build.lAbandonTime = city.LostAt;
            // TryAdd keeps the style that is already there, so with several cities of one player
            // the first one counts. A city without a player's id adds none.
            if (owner.PlayerUID.Length > 0)
                styles.TryAdd(owner.PlayerUID, build.Style);
            ShowBuilding(build);
        }

        /// <summary>
        /// The tile is added last here, unlike in ShowCity, because the player's own record can
        /// still replace the owner.
        /// </summary>
        void ShowEstate(MapGrids.Estate estate)
        {
            var coord = (uint)estate.Tile;
            var (x, y) = PackedTile.Unpack(coord);
            var type = estate.Kind;
            var owner = GetPlayerOwner(estate.Holder);
            // The name that a player gave to a building is only in their own records.
            var record = PersonalBuildings?.GetPersonalData(x, y);
            // Only null moves on to the next source: an empty name in the record is kept and hides
            // the name from the table.
            var name = record?.BuildName ?? Tables.Get<DPersonalBuildInfoSer>()?.GetBuildConfig((int)type)?.Name ?? "";
            var build = AddBuilding(coord, type, name, estate.Level, owner);
            if (type == CityType.CONF_CITY_TYPE_TRADE_HOUSE && TradePlaces.FindAt(new(x, y)) is { } house)
            {
                build.Name = TradePlaces.HouseName(house);
                build.TranslatableName = TradePlaces.HouseNameKeys(house);
            }
            // With this sort GetDrawnLevel goes by the building's configuration, where level 0 is
            // drawn as SiteLevel, 31.
            build.CitySort = eCitySort.PersonalBuild;
            // An estate at level 0 is still a building site, so low health sets no fire on it.
            // From level 1 the same health does.
            build.bShowLowDurationEffect = estate.Health <= WallHealth.Low && estate.Level > 0;
            // This is set before CopyRecord, so that the state in the player's own record wins if
            // there is one.
            if (estate.Level == 0)
                build.buildingState = BuildingState.Building;
            if (record is not null)
            {
                // A record means that the estate is the player's own, whatever Holder led to. The
                // copy made by "with" keeps the alliance's names. Without the player's name on the
                // building, RefreshBuild could take it for a stranger's and clear the times copied
                // below.
                owner = owner with
                {
                    PlayerName = API.Role.Name,
                    PlayerUID = API.Role.UniqueId,
                    Ads = TileAds.GRID_BELONG_SELF,
                };
                build.PlayerName = owner.PlayerName;
                build.PlayerUID = owner.PlayerUID;
                CopyRecord(record, build);
            }
            AddTile(coord, owner, type, estate.Health);
            ShowBuilding(build);
        }

        /// <summary>Copies what only the player's own records say about their building.</summary>
        static void CopyRecord(PersonalBuildRecordData record, WorldBuildInfo build)
        {
            build.buildingState = (BuildingState)record.BuildState;
            build.Style = record.BuildingStyle;
            build.lAbandonTime = record.lAbandonTime;
            build.lOccupyBeginTime = record.lOccupyBeginTime;
            build.lOccupyEndTime = record.lOccupyEndTime;
            build.lBuildFinishTime = record.lBuildFinishTime;
            build.UpgradeTime = record.lUpgradeTime;
            // If this is above 0, TryCreateFortBuildEffect shows armies at work on the building.
            // At 0 it removes that effect.
            build.nCurBuildArmyCount = record.nBuildCurArmyCount;
            build.nMaxBuildArmyCount = record.nBuildMaxArmyCount;
        }

        void ShowAllianceBuilding(MapGrids.AllianceBuilding building)
        {
            var coord = (uint)building.Tile;
            // A city has already been added with its truce and its war. This entry only adds the work on it.
            if (buildings.Contains(coord) && Map.WorldBuild.GetBuildInfo(coord) is { } city)
            {
                // The entry's own level, owner and health are ignored here, and the tile stays as
                // the city left it. A record whose coordinate is not in buildings doesn't get here
                // and is added anew below.
                city.UpgradeTime = building.WorkEnds;
                city.buildingState = BuildingState.Upgrading;
                ShowBuilding(city);
                return;
            }
            var type = building.Kind;
            var owner = GetAllianceOwner(building.Holder);
            AddTile(coord, owner, type, building.Health);
            var build = AddBuilding(coord, type, building.Name, building.Level, owner);
            build.CitySort = eCitySort.PersonalBuild;
            build.nCurBuildArmyCount = building.Builders;
            // The level decides what WorkEnds means. With now at 1000 and WorkEnds at 1600, level
            // 0 gives a construction that finishes at 1600, and level 3 an upgrade that ends at
            // 1600. With WorkEnds at 1000 or less the state is Normal in both cases.
            var isBusy = building.WorkEnds > now;
            if (building.Level > 0)
            {
                build.bShowLowDurationEffect = building.Health <= WallHealth.Low;
                build.UpgradeTime = building.WorkEnds;
                build.buildingState = isBusy ? BuildingState.Upgrading : BuildingState.Normal;
            }
            else
            {
                build.lBuildFinishTime = building.WorkEnds;
                build.buildingState = isBusy ? BuildingState.Building : BuildingState.Normal;
            }
            ShowBuilding(build);
        }

        void ShowSingularity(MapGrids.Singularity singularity)
        {
            var coord = (uint)singularity.Tile;
            // The service has to store the entry first, because RefreshBuild asks it for the same
            // singularity to set the progress of the study. If it is not running or returns null,
            // neither tile nor building is added.
            if (API.DataService.Running<SingularityDataService>()?.AddFromMap(singularity) is not { } info)
                return;
            AddTile(coord, Owner.Nobody, CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY);
            var build = AddBuilding(
                coord,
                CityType.CONF_CITY_TYPE_PERSONAL_SINGULARITY,
                info.nickName,
                info.lv,
                Owner.Nobody
            );
            build.CitySort = eCitySort.PersonalBuild;
            build.nSubType = (ushort)info.subType;
            scene.mWorldCity?.RefreshBuild(build);
            // The event goes out last, so that a receiver that looks up the building finds it
            // already recorded.
            API.Event.Send(EventDefine.Singularity_Received, VarStores.Of(info));
        }
    }
}
