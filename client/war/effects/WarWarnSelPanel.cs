namespace Ordovan.GameLogic.UI;

/// <summary>The window for choosing an effect of a beacon.</summary>
[Layout("WarWarnSelPanel")]
public sealed class WarWarnSelPanel() : WarSelPanel(CityType.CONF_CITY_TYPE_WAR_WARNNING, "UI_WarSelPanel09"); // "Next effect in {0}"
