namespace Ordovan.GameLogic.Service;

/// <summary>A stratagem that an alliance uses in a war.</summary>
/// <param name="state">The city that the war is about: the position of its tile in one number, with x in the upper
/// half.</param>
public sealed record StratagemStateData(int stragemID, string allianceName, int state, long beginTime)
{
    DStratagemWarInfo? Row => Tables.Get<DStratagemWarSer>()?.GetDStratagemWarInfo(stragemID);

    public string Name => API.Text.GetUIString(Row?.Name ?? "");

    /// <summary>The time at which the stratagem ends, in server time.</summary>
    public long End
    {
        get
        {
            // The map may not know the war yet.
            var warEnd = WorldMapManager.Instance?.WorldBuild.GetBuildInfo((uint)state)?.WarEnds ?? 0;
            return StratagemRules.GetEnd(beginTime, Row?.Hours ?? 0, warEnd > 0 ? warEnd : long.MaxValue);
        }
    }
}
