namespace Ordovan.GameLogic.UI;

/// <summary>The window for choosing an effect of a war fort.</summary>
[Layout("WarFortSelPanel")]
public sealed class WarFortSelPanel() : WarSelPanel("WarFortSelPanel", "UI_WarSelPanel10") // "Next effect in {0}"
{
    protected override IEnumerable<WarEffect> Effects => Tables.Get<WarFortEffectSer>()?.GetData() ?? [];
}
