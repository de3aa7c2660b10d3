namespace Ordovan.GameLogic.UI;

/// <summary>The window for choosing an effect of a war fort.</summary>
[Layout("WarFortSelPanel")]
public sealed class WarFortSelPanel() : WarSelPanel(CityType.CONF_CITY_TYPE_WAR_FORT, "UI_WarSelPanel10"); // "Next effect in {0}"
