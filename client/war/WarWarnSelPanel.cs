namespace Ordovan.GameLogic.UI;

/// <summary>The window for choosing an effect of a beacon.</summary>
[Layout("WarWarnSelPanel")]
public sealed class WarWarnSelPanel() : WarSelPanel("WarWarnSelPanel", "UI_WarSelPanel09") // "Next effect in {0}"
{
    protected override IEnumerable<WarEffect> Effects =>
        Tables
            .Get<WarWarnEffectSer>()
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
