/*
 * Converts climates to paint colours and back through one array, in which a colour's position is
 * the number of its climate.
 */
namespace Generation;

/// <summary>The colours of a painted climate map.</summary>
public static class ClimateColor
{
    public static readonly Color32 C_Tropical = new(250, 250, 0);
    public static readonly Color32 C_Subtropical = new(150, 250, 0);
    public static readonly Color32 C_Temperate = new(0, 250, 0);
    public static readonly Color32 C_Polar = new(0, 0, 250);
    static readonly Color32[] all = [C_Tropical, C_Subtropical, C_Temperate, C_Polar];

    public static Climate GetClimate(Color32 c)
    {
        // Each channel may be off by one, so (1, 249, 0) still gives index 2.
        var index = Array.FindIndex(all, color => PaintedMap.Same(c, color));
        return index < 0 ? Climate.None : (Climate)index;
    }

    public static Color32 Of(Climate climate) => all[(int)climate];
}
