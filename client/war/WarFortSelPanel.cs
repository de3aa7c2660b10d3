namespace Ordovan.GameLogic.UI;

/// <summary>The window for choosing an effect of a war fort.</summary>
[Layout("WarFortSelPanel")]
public sealed class WarFortSelPanel() : WarSelPanel("WarFortSelPanel", "UI_WarSelPanel10") // "Next effect in {0}"
{
    protected override IEnumerable<WarEffect> Effects =>
        Tables
            .Get<WarFortEffectSer>()
            ?.GetData()
            ?.Select(static row => new WarEffect(
                row.EffectID,
                row.Name,
                row.Desc,
                row.LimitLevel,
                row.Consume,
                row.Params,
                row.CDTime
            ))
        ?? [];
}
