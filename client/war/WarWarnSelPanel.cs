namespace Ordovan.GameLogic.UI;

/// <summary>The window for choosing an effect of a beacon.</summary>
[Layout("WarWarnSelPanel")]
public sealed class WarWarnSelPanel() : WarSelPanel("WarWarnSelPanel", "UI_WarSelPanel09") // "Next effect in {0}"
{
    protected override IEnumerable<WarEffect> Effects => Tables.Get<WarWarnEffectSer>()?.GetData() ?? [];
}
