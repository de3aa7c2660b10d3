namespace Ordovan.GameLogic.Service;

public sealed class MainCitySceneService : ShellService
{
    /// <summary>The city that is shown.</summary>
    public string CityUID => "";

    /// <summary>Whether it is the main city.</summary>
    public bool bMainCity => true;

    public void FreshBounds() { }

    /// <summary>Where a building of the city stands in the world; null when there is none of that number.</summary>
    public Vector3? GetBuildingPosition(int buildingId) => null;
    /// <summary>Where a walker that a script put there stands.</summary>
    public Vector3? GetPathingPosition(string script, int id) => null;
}
