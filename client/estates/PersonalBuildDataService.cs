namespace Ordovan.GameLogic.Service;

/// <summary>The player's estates. The map shows those of other players by itself.</summary>
public sealed partial class PersonalBuildDataService : RecordService<PersonalBuildRecord, PersonalBuildRecordData>
{
    public PersonalBuildRecord? perBuildRecord => Record;

    /// <summary>Returns the player's own building on a tile, or null.</summary>
    public PersonalBuildRecordData? GetPersonalData(int x, int y) =>
        Rows.Find(build => (uint)build.Coord == PackedTile.Pack(x, y));

    /// <summary>Returns how many buildings of this group the player owns on the map.</summary>
    public int GetBuildCountByPersonalBuildType(PersonalBuildingType type) =>
        Tables.Get<DPersonalBuildInfoSer>() is { } buildingTable
            ? Rows.Count(build => buildingTable.GetBuildConfig(build.Type)?.BuildingType == type)
            : 0;
}
