namespace Ordovan.GameLogic.Service;

/// <summary>
/// What the windows for work on a building of the alliance need to know: the state of the building, and what the
/// alliance has to pay for the next level.
/// </summary>
/// <param name="Fort">The building. A new one has level 0.</param>
/// <param name="Stock">The amount and the capacity of each kind of goods in the building's stores.</param>
/// <param name="BuiltCount">The number of buildings of this kind that the alliance has. Only known if the building is
/// new.</param>
public sealed record FortWork(
    FortLevel Fort,
    AllianceOverview Alliance,
    IReadOnlyDictionary<int, (long Amount, long Capacity)> Stock,
    int BuiltCount
)
{
    public DAllianceBuildInfo? Kind => Tables.Get<DAllianceBuildSer>()?.GetByType((int)Fort.Kind);

    /// <summary>The table's row for the current level, or null for a new building.</summary>
    public DGuidBuildLevelConfInfo? CurrentLevel => GetLevel(Fort.Level);

    /// <summary>The table's row for the next level, or null at the highest one.</summary>
    public DGuidBuildLevelConfInfo? NextLevel => GetLevel(Fort.Level + 1);

    DGuidBuildLevelConfInfo? GetLevel(int level) =>
        Tables.Get<DGuidBuildLevelConfSer>()?.GetByLevel((int)Fort.Kind, level);

    /// <summary>
    /// Starts work on a building, or shows what prevents it. If work is in progress, asks whether to stop it.
    /// </summary>
    /// <param name="workEnd">The end of the current work; 0 if there is none. The question closes when this
    /// changes.</param>
    /// <param name="obstacle">The text that says why work can't start, or null if it can.</param>
    public static void StartOrStop(Func<long> workEnd, string? obstacle, Action start, Action stop)
    {
        if (workEnd() > 0)
            // "Stop the work? You won't get back what it cost."
            SingleRequest.Ask("UIEstate_Stop", API.Text.GetUIString("AllianceFortInfoPanel9"), workEnd, stop);
        else if (obstacle is not null)
            API.CommonUI.ShowSystemText(obstacle);
        else
            start();
    }
}
