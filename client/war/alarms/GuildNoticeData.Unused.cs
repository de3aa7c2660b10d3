namespace Ordovan.GameLogic.Service;

// Values that nothing reads.
public sealed partial class GuildNoticeData
{
    const float Percent = 100;

    public CityType cityType => alarm.Kind;

    /// <summary>
    /// The type of the great treasure. Always 0, because the server doesn't report attacks on treasures.
    /// </summary>
    public int nsubCityType => alarm.TreasureKind;

    /// <summary>The durability at the time of the notice, as a fraction of its maximum.</summary>
    public float fdurPercent => alarm.WallsPercent / Percent;

    /// <summary>The guards at the time of the notice, as a fraction of their maximum.</summary>
    public float fguardPercent => alarm.GuardsPercent / Percent;
}
