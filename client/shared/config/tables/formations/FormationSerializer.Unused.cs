namespace Ordovan.Lanuch.Serializer;

// Members that nothing calls yet.
public sealed partial class FormationSerializer
{
    Dictionary<int, FormationInfo>? byID;

    public FormationInfo? GetFormationById(int Id) => mArrays.Find(ref byID, Id, static row => row.ID);

    /// <summary>Returns the name of a position in a formation, or an empty text if there is no such position.</summary>
    public string GetFormationStationName(int Id, int Position) =>
        Position < 0
            ? ""
            : GetFormationById(Id)?.Arrays.LastOrDefault(station => station.type == Position)?.StationName ?? "";
}
